/*
 * Builds a button as a group: an invisible touch area, nine sheet pieces stretched to the wanted
 * size, and a label on top. The pieces' sizes come from the normal frames once, at creation. After
 * that the touch listener only swaps frames and label colour, through a shared record that it
 * keeps alive itself.
 */
#include "platform/widgets/Button.h"

#include <algorithm>
#include <array>
#include <memory>

namespace widgets {

namespace {

struct Look {
    ButtonSpec spec;
    std::array<stage::Object, 9> pieces;
    stage::Object label;

    void show(bool pressed) {
        // The nine frames of a state must follow one another in the sheet.
        const int first = pressed ? spec.firstPressedFrame : spec.firstNormalFrame;
        for (int i = 0; i < 9; ++i) pieces[i].setFrame(first + i);
        label.setTint(pressed ? spec.labelPressedColor : spec.labelColor);
    }
};

// Splits a length into three parts. The outer two keep their size as long as there is room.
struct Parts {
    double size[3], centre[3];
    // A length of 100 with outer parts of 20 and 30 gives sizes 20, 50, 30 and centres -40, -5,
    // 35, counted from the middle. At 40 there is too little room: the outer parts shrink to 16
    // and 24, and the middle one vanishes.
    Parts(double whole, double first, double last) {
        const double scale = std::min(1.0, whole / (first + last));
        size[0] = first * scale;
        size[2] = last * scale;
        size[1] = whole - size[0] - size[2];
        double edge = -whole / 2;
        for (int i = 0; i < 3; ++i) {
            centre[i] = edge + size[i] / 2;
            edge += size[i];
        }
    }
};

}  // namespace

stage::Object button(const ButtonSpec& spec) {
    stage::Object group = stage::group();
    group.setPosition(spec.x, spec.y);
    group.setAnchorsChildren(true);

    // The touch area, even where the sheet has gaps.
    group.insert(stage::rectangle(0, 0, spec.width, spec.height, {1, 1, 1, 0}));

    const auto look = std::make_shared<Look>();
    look->spec = spec;
    const size_t last = spec.firstNormalFrame + 8;
    // If the sheet doesn't hold all nine normal frames, the button has only its touch area and
    // label.
    if (last < spec.sheet.frames.size()) {
        const stage::SheetFrame& topLeft = spec.sheet.frames[spec.firstNormalFrame];
        const stage::SheetFrame& bottomRight = spec.sheet.frames[last];
        // Two opposite corners give all the outer sizes, so the frames of a row or column have to
        // match.
        const Parts columns(spec.width, topLeft.width, bottomRight.width);
        const Parts rows(spec.height, topLeft.height, bottomRight.height);
        for (int i = 0; i < 9; ++i) {
            stage::Object& piece = look->pieces[i];
            piece = stage::sheetImage(spec.sheet, spec.firstNormalFrame + i);
            // The remainder is the column and the quotient the row: piece 5 is at the right of the
            // middle row.
            piece.setWidth(columns.size[i % 3]);
            piece.setHeight(rows.size[i / 3]);
            piece.setPosition(columns.centre[i % 3], rows.centre[i / 3]);
            group.insert(piece);
        }
    }
    look->label = stage::text(
        {.text = spec.label, .font = spec.font, .size = spec.fontSize, .color = spec.labelColor});
    stage::shrinkToFit(look->label, 0.9 * spec.width, 0.9 * spec.height);
    group.insert(look->label);

    group.addTouchListener([look, group](const TouchEvent& event) mutable {
        if (event.phase == TouchPhase::began) {
            look->show(true);
            group.captureTouch(event.finger);
            // The action runs as the finger comes down, not when it's lifted.
            if (look->spec.action) look->spec.action();
        } else if (event.phase != TouchPhase::moved) {
            look->show(false);
            stage::Object::releaseTouch(event.finger);
        }
        return true;
    });
    group.addTapListener([](const TapEvent&) { return true; });
    return group;
}

}  // namespace widgets
