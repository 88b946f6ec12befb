// The elevator cars, which the player leaves by using the panel, and the views shown during a ride.
#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "main/flags/Morgue.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

namespace {

// Every third tap in a car brings a note that explains the panel.
Action countTap() {
    // Taps one and two raise the counter to 1 and 2; the third finds it no longer below 2, shows
    // the note and starts again at 0. Both cars share the counter, so taps in one count in the
    // other.
    return when(numElevatorDoorTaps < 2, {add(numElevatorDoorTaps)},
                {note(10974, 90, 270, NoteArrow::up), set(numElevatorDoorTaps, 0)});
}

// The order is left, right, top, bottom, as in the areas of the rooms.
constexpr Rectangle doors{430, 850, 40, 690};  // during a ride

// What is seen during a ride: the doors, and beside them the panel that was just used.
void whileMoving(Room& car) {
    car.sight(doors, "car doors").sight({322, 384, 92, 372}, "button plate");
    // Each button is 34 high and the next starts 43 lower, leaving a gap of 9. The six tops run
    // from 105 to 320, so the last ends at 354, inside the plate's 92 to 372. The list of names
    // must therefore follow the panel from top to bottom.
    int top = 105;
    for (const char* button : {"floor button 3", "floor button 2", "floor button 1",
                               "floor button 0", "floor button B1", "floor button B2"}) {
        car.sight({336, 370, top, top + 34}, button);
        top += 43;
    }
}

// These four give call() plain functions without arguments. The game pointer is read when the step
// runs, not while the rooms are being built.
void addButtons() { game->AddElevatorHandlers(); }
void removeButtons() { game->RemoveElevatorHandlers(); }
void unlockNotepad() { game->UnLockScrollers(); }
void offerCheckMark() { game->AddHelperHandlers(true); }

}  // namespace

// clang-format off
void addElevatorCars() {
    beginArea("red elevator car");

    // Lit buttons are placed by their centre, so odd sizes need half values: 99.5 with height 119
    // gives y 40 to 159. Each picture is larger than the button's own sight and spills over its
    // edges.
    Room(4072, "the red elevator car").packaged()
        .sight({1010, 1900, -300, 740}, "car doors")
        .sight({780, 925, 25, 705}, "button plate")
        .sight({802, 882, 60, 144}, "floor button 3")
        .sight({802, 882, 170, 254}, "floor button 2")
        .sight({802, 882, 278, 362}, "floor button 1")
        .sight({802, 882, 381, 465}, "floor button 0")
        .sight({802, 882, 489, 573}, "floor button B1")
        .sight({802, 882, 588, 672}, "floor button B2")
        .overlay(22568, Centre{861, 99.5}, {246, 119}, red3lit).shows("floor button 3, lit")
        .overlay(22571, Centre{853, 421.5}, {188, 105}, red0lit).shows("floor button 0, lit")
        .overlay(22569, Centre{873, 210}, {206, 108}, red2lit).shows("floor button 2, lit")
        .overlay(22570, Centre{871.5, 320.5}, {203, 105}, red1lit).shows("floor button 1, lit")
        .overlay(22573, Centre{860.5, 530.5}, {203, 105}, redB1lit).shows("floor button B1, lit")
        .overlay(22574, Centre{861, 633}, {188, 108}, redB2lit).shows("floor button B2, lit")
        .atRedraw({call(&Game::enterCorrectElevator)})
        .spot(everywhere, {countTap(), remark(9460)});

    beginArea("blue elevator car");

    // Each redraw runs at most one tutorial step, the first whose flag is still clear, so the
    // order of the cases is the order of the lessons. Steps 13 and 15 set their own flag here; 14,
    // 16 and 17 don't, and repeat at each redraw until theirs is set. Until tutorial18done, the
    // first three areas are off and the empty last one takes the click without effect.
    Room(4073, "the blue elevator car").packaged()
        .sight({1010, 1900, -300, 740}, "car doors")
        .sight({776, 920, 25, 705}, "button plate")
        .sight({802, 882, 60, 144}, "floor button 3")
        .sight({802, 882, 170, 254}, "floor button 2")
        .sight({802, 882, 278, 362}, "floor button 1")
        .sight({802, 882, 381, 465}, "floor button 0")
        .sight({802, 882, 489, 573}, "floor button B1")
        .sight({802, 882, 588, 672}, "floor button B2")
        .overlay(20597, Centre{855, 99.5}, {120, 111}, blue3lit).shows("floor button 3, lit")
        .overlay(22575, Centre{864.5, 315}, {159, 94}, blue1lit).shows("floor button 1, lit")
        .overlay(20598, Centre{849, 210}, {120, 112}, blue2lit).shows("floor button 2, lit")
        .overlay(20589, Centre{841, 420}, {110, 104}, blue0lit).shows("floor button 0, lit")
        .overlay(20599, Centre{837.5, 531.5}, {117, 105}, blueB1lit).shows("floor button B1, lit")
        .overlay(20594, Centre{835, 626.5}, {108, 99}, blueB2lit).shows("floor button B2, lit")
        .atRedraw({call(&Game::enterCorrectElevator),
                   when(!tutorial13done,
                        {note(10970, 0, 0), set(tutorial13done), log("TUTORIAL: ELEVATOR INTRO")})
                   .orWhen(!tutorial14done,
                        {call(addButtons), note(10971, -200, 200, NoteArrow::up, NoteArrow::right),
                         log("TUTORIAL: ELEVATOR BUTTONS")})
                   .orWhen(!tutorial15done,
                        {call(removeButtons), note(10972, -85, 200, NoteArrow::up, NoteArrow::left),
                         set(tutorial15done),
                         log("TUTORIAL: ELEVATOR HELPER, SHOW REGISTERED BUTTON PRESS")})
                   .orWhen(!tutorial16done,
                        {call(unlockNotepad), note(10973, -280, 160, NoteArrow::up),
                         log("TUTORIAL: ELEVATOR ELEVATOR HELPER (ENTER CODE)")})
                   .orWhen(!tutorial17done,
                        {call(offerCheckMark), note(10974, 90, 220, NoteArrow::up),
                         log("TUTORIAL: EXIT ELEVATOR, SAVING...")})})
        .spot({880, 1050, 25, 675}, tutorial18done, {countTap(), remark(9750)})
        .spot({730, 1280, 0, 720}, tutorial18done, {countTap(), remark(9460)})
        .spot(everywhere, tutorial18done, {countTap(), remark(9460)})
        .spot(everywhere, {});

    // The empty action makes clicks do nothing during the ride. whileMoving needs a Room& that a
    // bare temporary can't bind to, so it takes the reference returned by the chained calls.
    whileMoving(Room(4659, "the blue elevator in motion, by code").packaged().spot(everywhere, {}));
    whileMoving(Room(4670, "the blue elevator in motion").packaged().spot(everywhere, {}));

    // Named a second time so that the two red rides are listed under the red car and not under the
    // blue one.
    beginArea("red elevator car");

    whileMoving(Room(4657, "the red elevator in motion, by code").packaged().spot(everywhere, {}));
    whileMoving(Room(4671, "the red elevator in motion").packaged().spot(everywhere, {}));

    beginArea("elevator cars");

    // Nothing leads to these two.
    Room(4664, "a second way into the intro").spot(everywhere, {start(&Game::csIntro)});
    // Has no turns and no areas, so it offers the player no way out.
    Room(5725, "an empty corner");
}
