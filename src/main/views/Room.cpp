#include "main/views/Room.h"

#include "main/core/Display.h"
#include "main/views/Rooms.h"

namespace {

RoomPicture pictureIn(const RoomData& room, const std::string& name) {
    return {room.isPackaged ? "gameimages" : radView, name + ".jpg"};
}

}  // namespace

RoomPicture pictureOf(const RoomData& room) { return pictureIn(room, std::to_string(room.id)); }
RoomPicture pictureOf(const RoomData& room, const RoomData::Overlay& overlay) {
    return pictureIn(room, "overview_" + std::to_string(overlay.picture));
}

Room::Room(int id, const char* title) : data_(addRoom(id)) {
    data_.title = title;
    shows_ = &data_.title;
}

Room& Room::packaged() {
    data_.isPackaged = true;
    return *this;
}

Room& Room::arrow(RoomData::Arrow arrow, int target, rule::Actions actions) {
    data_.arrows[arrow] = {target, rule::keep(actions)};
    return *this;
}

Room& Room::left(int target, rule::Actions actions) {
    return arrow(RoomData::left, target, actions);
}
Room& Room::right(int target, rule::Actions actions) {
    return arrow(RoomData::right, target, actions);
}
Room& Room::up(int target, rule::Actions actions) { return arrow(RoomData::up, target, actions); }
Room& Room::leftShift(int target, rule::Actions actions) {
    return arrow(RoomData::leftShift, target, actions);
}
Room& Room::rightShift(int target, rule::Actions actions) {
    return arrow(RoomData::rightShift, target, actions);
}
Room& Room::back(int target, rule::Actions actions) {
    return arrow(RoomData::back, target, actions);
}

Room& Room::overlay(int picture, Centre centre, Size size, rule::Condition shownWhen) {
    data_.overlays.push_back({picture, centre, size, shownWhen, ++slots_});
    shows_ = &data_.overlays.back().shows;
    return *this;
}

Room& Room::overlay(int picture, Corner corner, Size size, rule::Condition shownWhen) {
    return overlay(picture, Centre{corner.x + size.width / 2, corner.y + size.height / 2}, size,
                   shownWhen);
}

Room& Room::emptySlot() {
    ++slots_;
    return *this;
}

Room& Room::spot(Rectangle place, rule::Actions actions) {
    data_.spots.push_back({place, std::nullopt, rule::keep(actions)});
    shows_ = &data_.spots.back().shows;
    return *this;
}

Room& Room::spot(Rectangle place, rule::Condition onlyWhen, rule::Actions actions) {
    spot(place, actions);
    data_.spots.back().guard = onlyWhen;
    return *this;
}

Room& Room::atRedraw(rule::Actions actions) {
    data_.atRedraw = rule::keep(actions);
    return *this;
}

Room& Room::sight(Rectangle place, const char* thing) {
    data_.sights.push_back({place, thing});
    return *this;
}

Room& Room::shows(const char* thing) {
    *shows_ = thing;
    return *this;
}
