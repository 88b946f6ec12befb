/*
 * Fills in the RoomData of a room and of its censored twin side by side through chained calls. The
 * constructor gets both records from the table of rooms; each call that adds a part writes it into
 * both and notes its kind in last_. The censored() and ...Only() calls read last_ to find the part
 * in which the two shall differ, so they must come before another part is written. Misuse throws
 * std::logic_error with the room's id.
 */
#include "main/views/Room.h"

#include <stdexcept>

#include "main/core/Display.h"
#include "main/views/Rooms.h"
#include "main/views/Twins.h"

namespace {

RoomPicture pictureIn(const RoomData& room, const std::string& name) {
    return {room.isPackaged ? "gameimages" : radView, name + ".jpg"};
}

}  // namespace

RoomPicture pictureOf(const RoomData& room) { return pictureIn(room, std::to_string(room.id)); }
// Overlay 20186 gives "overview_20186.jpg", and with isSeenFromHere in room 3932
// "overview_20186_from_3932.jpg".
RoomPicture pictureOf(const RoomData& room, const RoomData::Overlay& overlay) {
    return pictureIn(room, "overview_" + std::to_string(overlay.picture) +
                               (overlay.isSeenFromHere ? "_from_" + std::to_string(room.id) : ""));
}

// forms_ keeps references into the table, which hold because a std::map never moves its entries.
// The original stands first and the twin, if any, last; without a twin front() and back() are the
// same form.
Room::Room(int id, const char* title) : forms_{{addRoom(id)}} {
    if (const int twin = censoredTwin(id); twin != 0) {
        forms_.push_back({addRoom(twin)});
        forms_.back().data.twinOf = id;
    }
    for (Form& form : forms_) form.data.title = title;
}

Room& Room::packaged() {
    for (Form& form : forms_) form.data.isPackaged = true;
    return *this;
}

Room& Room::arrow(RoomData::Arrow arrow, int target, rule::Actions actions) {
    // Kept once, so both forms share one list number.
    const int list = rule::keep(actions);
    for (Form& form : forms_) form.data.arrows[arrow] = {target, list};
    last_ = Part::arrow;
    lastArrow_ = arrow;
    return *this;
}

Room& Room::left(int target) { return arrow(RoomData::left, target); }
Room& Room::right(int target) { return arrow(RoomData::right, target); }
Room& Room::up(int target) { return arrow(RoomData::up, target); }
Room& Room::leftShift(int target) { return arrow(RoomData::leftShift, target); }
Room& Room::rightShift(int target) { return arrow(RoomData::rightShift, target); }
Room& Room::back(int target, rule::Actions actions) {
    return arrow(RoomData::back, target, actions);
}

Room& Room::overlay(int picture, Centre centre, Size size, rule::Condition shownWhen) {
    // The pre-increment numbers slots from 1. Each form counts for itself, since ...Only() can
    // make the two counts differ.
    for (Form& form : forms_)
        form.data.overlays.push_back({picture, centre, size, shownWhen, ++form.slots});
    last_ = Part::overlay;
    return *this;
}

Room& Room::overlay(int picture, Corner corner, Size size, rule::Condition shownWhen) {
    // Corner {0, 379} with size {597, 341} becomes centre {298.5, 549.5}.
    return overlay(picture, Centre{corner.x + size.width / 2, corner.y + size.height / 2}, size,
                   shownWhen);
}

Room& Room::emptySlot() {
    for (Form& form : forms_) ++form.slots;
    return *this;
}

Room& Room::spot(Rectangle place, rule::Actions actions) {
    const int list = rule::keep(actions);
    for (Form& form : forms_) form.data.spots.push_back({place, std::nullopt, list});
    last_ = Part::spot;
    return *this;
}

Room& Room::spot(Rectangle place, rule::Condition onlyWhen, rule::Actions actions) {
    spot(place, actions);
    for (Form& form : forms_) form.data.spots.back().guard = onlyWhen;
    return *this;
}

Room& Room::atRedraw(rule::Actions actions) {
    const int list = rule::keep(actions);
    for (Form& form : forms_) form.data.atRedraw = list;
    last_ = Part::redraw;
    return *this;
}

Room& Room::sight(Rectangle place, const char* thing) {
    for (Form& form : forms_) form.data.sights.push_back({place, thing});
    last_ = Part::sight;
    return *this;
}

Room& Room::shows(const char* thing) {
    // The calls of back() below need such a part to exist; takeBackLast() resets last_ when it
    // removes one.
    if (last_ != Part::overlay && last_ != Part::spot)
        fail("shows(...) follows neither an overlay nor a spot");
    for (Form& form : forms_) {
        (last_ == Part::overlay ? form.data.overlays.back().shows : form.data.spots.back().shows) =
            thing;
    }
    return *this;
}

// ---- How the censored twin differs.

Room& Room::censored(rule::Actions actions) {
    (last_ == Part::redraw ? twin().atRedraw : twinWith(Part::spot).spots.back().actions) =
        rule::keep(actions);
    return *this;
}

Room& Room::censored(Rectangle place) {
    twinWith(Part::spot).spots.back().place = place;
    return *this;
}

Room& Room::censored(Centre centre, Size size) {
    RoomData::Overlay& overlay = twinWith(Part::overlay).overlays.back();
    overlay.centre = centre;
    overlay.size = size;
    return *this;
}

Room& Room::uncensoredOnly() {
    // Called for its check alone: without a twin, back() is the original, which would lose the
    // part.
    twin();
    takeBackLast(forms_.back());
    return *this;
}

Room& Room::censoredOnly() {
    twin();
    takeBackLast(forms_.front());
    return *this;
}

void Room::takeBackLast(Form& form) {
    switch (last_) {
        case Part::none:
            fail("nothing stands before ...Only()");
        case Part::overlay:
            form.data.overlays.pop_back();
            // Frees the slot again, so an uncensoredOnly() overlay and a censoredOnly() one
            // written next share a number: with none before them, the original has the first in
            // slot 1 and the twin has the second in slot 1.
            --form.slots;
            break;
        case Part::arrow:
            // A default Way has target 0, which means no arrow.
            form.data.arrows[lastArrow_] = {};
            break;
        case Part::spot:
            form.data.spots.pop_back();
            break;
        case Part::redraw:
            form.data.atRedraw = -1;
            break;
        case Part::sight:
            form.data.sights.pop_back();
            break;
    }
    last_ = Part::none;  // whatever else changes that part must come before ...Only()
}

RoomData& Room::twin() {
    if (forms_.size() < 2) fail("it has no censored twin");
    return forms_.back().data;
}

RoomData& Room::twinWith(Part part) {
    if (last_ != part) fail("censored(...) follows nothing that it can change");
    return twin();
}

void Room::fail(const char* why) const {
    throw std::logic_error("room " + std::to_string(forms_.front().data.id) + ": " + why);
}
