/*
 * Gives puzzles optional aids for building and testing, each governed by a switch except the
 * notice of a win. Drawing functions are collected by mark and run again on every frame into one
 * group of marks. In building mode, layOut makes pieces draggable and remembers them, so that
 * logPlaces can print where they were put. All this is kept per opening and reset by open.
 */
#include "kvoCustomCode/Puzzles/Workbench.h"

#include "config/Switches.h"
#include "kvoCustomCode/Puzzles/Puzzle.h"
#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "platform/stage/Stage.h"

void Workbench::open() {
    draw_.clear();
    pieces_.clear();
    hasWon_ = false;
    mark(tarnvel.switches->showHybridView, [](Workbench& on) {
        constexpr stage::Color green{0.2, 1, 0.3};
        for (const auto& outline : on.puzzle_.world.outlines())
            on.marks_.insert(stage::line(outline, 2, green));
    });
}

// The first function registers the frame handler that serves all later ones, so the test for an
// empty list has to come before the push. That is also why open clears the list before it marks
// anything.
void Workbench::mark(bool isOn, std::function<void(Workbench&)> draw) {
    if (!isOn) return;
    if (draw_.empty()) puzzle_.time().onFrame([this] { drawMarks(); });
    draw_.push_back(std::move(draw));
}

// Everything is drawn afresh so that marks follow moving bodies. A drawing function must put its
// objects into marks_, or they would pile up frame by frame.
void Workbench::drawMarks() {
    marks_.remove();
    marks_ = stage::group();
    puzzle_.layer().insert(marks_);
    for (const auto& draw : draw_) draw(*this);
}

void Workbench::label(const std::string& text, stage::Point place, const stage::Color& color,
                      stage::Point size) {
    constexpr double tinted = 0.3, shadow = 2;
    // A width of 0 gives text without a tinted field.
    if (size.x > 0) {
        stage::Object field = stage::rectangle(place.x, place.y, size.x, size.y, color);
        field.setOpacity(tinted);
        marks_.insert(field);
    }
    // The black copy, offset by 2, goes in first, so that the coloured text lies over its shadow.
    for (const auto& [offset, ink] : {std::pair{shadow, stage::black}, {0.0, color}}) {
        marks_.insert(stage::text({.text = text,
                                   .x = place.x + offset,
                                   .y = place.y + offset,
                                   .size = 30,
                                   .color = ink}));
    }
}

// False means that building mode is off and nothing was set up for the piece.
bool Workbench::layOut(const stage::Object& grip, const physics::Body& body) {
    constexpr double damping = 10;
    if (!tarnvel.switches->puzzleBuildingMode) return false;
    // Must come before the piece is added: only the first one finds the list empty, so the numbers
    // are drawn once. The function goes through pieces_ at each frame and so covers later pieces
    // too.
    mark(pieces_.empty(), [](Workbench& on) {
        int number = 0;
        for (const Piece& piece : on.pieces_)
            on.label(std::to_string(++number), piece.body.position());
    });
    // The callbacks keep the index, not a reference, because adding pieces can move the others in
    // memory.
    const size_t which = pieces_.size();
    pieces_.push_back({body});
    pieces_.back().body.setDamping(damping, damping);
    auto lift = [=, this](stage::Point) {
        pieces_[which].pin.remove();
        // The force grows with the mass, so heavy and light pieces follow the finger alike.
        return puzzle_.world.touch(body, body.position(),
                                   {.maxForce = 150 * body.mass(), .frequency = 3, .damping = 1});
    };
    auto drop = [=, this](stage::Point) {
        const stage::Point place = body.position();
        physics::Body& pin = pieces_[which].pin;
        // The pin is fixed and its mask of 0 lets it collide with nothing; welded to the piece, it
        // holds it where it was dropped until the next lift.
        pin = puzzle_.world.addUnseen(
            place, {.shapes = {physics::Circle{1}}, .isFixed = true, .filter = {.mask = 0}});
        puzzle_.world.weld(pin, body, place);
    };
    puzzle_.letDrag(grip, {.lift = lift, .drop = drop});
    return true;
}

// Prints them as rows for the board's data.
bool Workbench::logPlaces() const {
    int number = 0;
    for (const Piece& piece : pieces_) {
        const stage::Point place = piece.body.position();
        printToConsole("[" + std::to_string(++number) + "] = {x=" + tostringsafe(place.x) +
                       ", y=" + tostringsafe(place.y) + "}");
    }
    return !pieces_.empty();
}

void Workbench::sayThatItIsWon(const std::string& text) {
    // The exchange sets the flag and yields its old value, so the alert comes once per opening
    // however often this is called.
    if (!std::exchange(hasWon_, true)) tarnvel.reports->showAlert("YOU WON!", text);
}

void Workbench::letTilt(double gravity) {
    if (!tarnvel.switches->requiresAccelerometer) return;
    puzzle_.onMotion([=, this](const MotionEvent& event) {
        // The downward pull stays constant and only the sideways one follows the tilt: a gravity
        // of 10 and a yGravity of 0.5 give -5 across and 10 down.
        puzzle_.world.setGravity({-gravity * event.yGravity, gravity});
    });
}
