/*
 * Keeps a single tutorial card, which is built transparent at the back and fades in when its
 * location is displayed. Adding a note discards the one before, shown or not. The wasDisplayed
 * mark steers the rest: it lets a note appear once, and it tells deleteNotes whether the player
 * has had the note on screen. With useNotes off, nothing is added or shown.
 */
#include "main/interface/Notes.h"

#include <optional>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "platform/stage/Screen.h"
#include "platform/time/Transition.h"

namespace {

// The arrow's direction, in degrees clockwise from up.
std::optional<double> rotationFor(NoteArrow vertical, NoteArrow horizontal) {
    if (vertical == NoteArrow::up) {
        if (horizontal == NoteArrow::none) return 0;
        if (horizontal == NoteArrow::right) return 45;
        if (horizontal == NoteArrow::left) return 315;
    }
    if (vertical == NoteArrow::none) {
        if (horizontal == NoteArrow::right) return 90;
        if (horizontal == NoteArrow::left) return 270;
    }
    if (vertical == NoteArrow::down) {
        if (horizontal == NoteArrow::right) return 135;
        if (horizontal == NoteArrow::none) return 180;
        if (horizontal == NoteArrow::left) return 225;
    }
    // Reached when a direction is passed in the wrong place, such as left as the vertical one. The
    // caller reports it and leaves the arrow unturned.
    return std::nullopt;
}

void fadeIn(stage::Object object, double opacity) {
    constexpr double fadeTime = 200;
    // Needed because add puts the parts at the back.
    object.toFront();
    Transition::to(object, {.opacity = opacity, .time = fadeTime});
}

}  // namespace

void Notes::remove() {
    note_.background.remove();
    note_.arrow.remove();
    note_.text.remove();
    // Marks the emptied note as used, so that displayNotes doesn't play the sound for a card that
    // is gone.
    note_.wasDisplayed = true;
}

void Notes::add(double x, double y, int messageID, NoteArrow vertical, NoteArrow horizontal,
                const std::string& location) {
    if (!tarnvel.switches->useNotes) return;
    remove();
    const double centreX = screen::contentWidth / 2 + x;
    const double centreY = screen::contentHeight / 2 + y;
    const std::string text = tarnvel.texts->messageGet(messageID);

    // keepQuiet is read now and stored with the note, so changing it later doesn't affect a note
    // that is waiting.
    note_ = {.location = location, .playSound = !keepQuiet, .wasDisplayed = false};
    note_.background = stage::image("tarnvelflexibles/notes.background.png");
    note_.background.setPosition(centreX, centreY);
    if (vertical != NoteArrow::none || horizontal != NoteArrow::none) {
        const double halfWidth = note_.background.width() / 2;
        const double halfHeight = note_.background.height() / 2;
        note_.arrow = stage::image("tarnvelflexibles/notes.arrow.png");
        // The foot of the arrow is its position, so it stands on the card's edge. For up and right
        // on a card of 400 by 200, it moves by 200 and -100 to the corner and is turned by 45
        // degrees.
        note_.arrow.setAnchor(0.5, 1);
        note_.arrow.setPosition(centreX, centreY);
        if (vertical == NoteArrow::up) note_.arrow.move(0, -halfHeight);
        if (vertical == NoteArrow::down) note_.arrow.move(0, halfHeight);
        if (horizontal == NoteArrow::left) note_.arrow.move(-halfWidth, 0);
        if (horizontal == NoteArrow::right) note_.arrow.move(halfWidth, 0);
        if (const auto rotation = rotationFor(vertical, horizontal)) {
            note_.arrow.setRotation(*rotation);
        } else {
            tarnvel.reports->displayEpicErrorToNoneClients(
                "ERROR: Trying to display NOTE with invalid arrow placement. Must follow this "
                "format: tarnvel.notesAdd(x,y,languageID,\"down\"|\"up\"|nil,\"left\"|"
                "\"right\"|nil);"
                ". Note with message: " +
                text);
        }
    }
    note_.text = stage::text({.text = text,
                              .x = centreX,
                              .y = centreY,
                              .width = 0.9 * note_.background.width(),
                              .font = tarnvel.display->font,
                              .size = tarnvel.texts->fontGetSizeScale(26)});
    // The text's own width is passed as the limit, so it is the height that makes it shrink: a
    // card 200 high leaves 152.
    stage::shrinkToFit(note_.text, note_.text.width(), 0.76 * note_.background.height());
    for (stage::Object* part : {&note_.background, &note_.arrow, &note_.text}) {
        part->setOpacity(0);
        part->toBack();
    }
}

void Notes::displayNotes(const std::string& location) {
    if (!tarnvel.switches->useNotes || note_.wasDisplayed || note_.location != location) return;
    note_.wasDisplayed = true;
    if (note_.playSound) tarnvel.sound->soundNote();
    // Each call brings its part to the front, so this order leaves the text on top of the arrow
    // and the background. raise keeps the same order.
    fadeIn(note_.background, 0.85);
    fadeIn(note_.arrow, 1);
    fadeIn(note_.text, 1);
}

void Notes::raise() {
    for (stage::Object* part : {&note_.background, &note_.arrow, &note_.text}) part->toFront();
}

// A note that is still waiting survives the deletion of its own location. When the list closes
// before its note was shown, that note can appear the next time. "*" removes it in either case.
void Notes::deleteNotes(const std::string& location) {
    if (location == "*" || (note_.wasDisplayed && note_.location == location)) remove();
}
