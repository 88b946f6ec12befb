// The atrium by night.
#include "main/core/ItemList.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Dormitories.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// True once all six items have been found. It asks found() about the items themselves, not the map
// and shard flags that the pickups set beside them. The result is a Condition rather than a bool,
// so it can be built into a rule once and tested at the time of the tap. openShardPlace tests it
// twice: before anything else, and again right after a pickup.
Condition allShardsTaken() {
    return found(shard2) && found(shard3) && found(shard4) && found(picBottLeft) &&
           found(picBottRight) && found(picTopLeft);
}

// Resets the button flags, since the bright atrium uses them for its own buttons. A saved game may
// have all shards taken although the scene hasn't ended. Then a tap where any shard was starts it
// again, and the elevator trip still counts only once.
Action completeAtrium() {
    // The check on darkAtriumComplete has to come before the line that sets it, or
    // elevatorCompletionCount would not rise even the first time. On a first run the count goes up
    // by one and the flag is set; on a repeat the flag is already set, so the add is skipped. The
    // solved flag and the button count are reset together to keep them in step.
    // darkButtonPuzzleComplete isn't touched, so it still records that the puzzle was solved here.
    return together({start(&Game::csAtrium),
                     when(!darkAtriumComplete, {add(elevatorCompletionCount)}),
                     set(darkAtriumComplete), clear(buttonPuzzleComplete), set(atriumButtons, 0)});
}

// Each shard lies in a cabinet or drawer that one of the three puzzles unlocks.
Action openShardPlace(BoolFlag isSolved, BoolFlag isOpen, Action open, Action close, ItemId shard,
                      Actions taking, int locked) {
    // The first matching branch runs. The test for all shards must precede the one for isSolved:
    // completeAtrium clears buttonPuzzleComplete, so with the order swapped the places that depend
    // on that flag would count as locked and couldn't restart the scene. Otherwise, for a solved
    // puzzle and a closed place, the first tap opens it, the second takes the shard and the third
    // closes it. The last check sits after pickUp so that it counts the shard just taken: with
    // five found before, the tap on the sixth also ends the area.
    return when(allShardsTaken(), {completeAtrium()})
        .orWhen(!isSolved, {staysLocked(locked)})
        .orWhen(!isOpen, {open})
        .orWhen(found(shard), {close})
        .otherwise({pickUp(shard), together(taking), when(allShardsTaken(), {completeAtrium()})});
}
// The cabinet form of openShardPlace. The same flag is passed as the state to test and as the flag
// that openCabinet and closeCabinet work on, so the two can't drift apart. The locked number only
// reaches staysLocked; callers that pass another one should give the same number to the larger
// door spot beside the shard, so both spots answer alike.
Action openShardCabinet(BoolFlag isSolved, BoolFlag isOpen, ItemId shard, Actions taking,
                        int locked = 9447) {
    return openShardPlace(isSolved, isOpen, openCabinet(isOpen), closeCabinet(isOpen), shard,
                          taking, locked);
}
// Same steps as for a cabinet, but with the drawer actions. A room should use one family
// throughout: its shard spot, its toggle spot and the action on its way back all work on the same
// open flag.
Action openShardDrawer(BoolFlag isSolved, BoolFlag isOpen, ItemId shard, Actions taking,
                       int locked = 9447) {
    return openShardPlace(isSolved, isOpen, openDrawer(isOpen), closeDrawer(isOpen), shard, taking,
                          locked);
}

// For the second and third buttons. The first can't be wrong, and the fourth solves the puzzle.
Action pressButton(int number) {
    // The branches depend on atriumButtons being the number of buttons pressed correctly so far.
    // With a count of 1, button 2 matches the second branch and makes it 2, while button 3 fails
    // both tests (1 >= 3 and 1 == 2) and goes to pressWrongButton. With a count of 2, button 2 is
    // already down and only gives message 9516. The test on buttonPuzzleComplete stands before the
    // last branch so that a solved puzzle can't be sent to pressWrongButton.
    return when(atriumButtons >= number, {message(9516)})
        .orWhen(atriumButtons == number - 1, {play("ButtonClick"), add(atriumButtons)})
        .orWhen(buttonPuzzleComplete, {message(10367)})
        .otherwise({play("ButtonClick"), pressWrongButton()});
}

// Puts back the books of an attempt that was cut short.
Action putBooksBack() {
    // The lambdas put off both calls until the rule runs, so the state of the books is read at
    // that moment and not while the rooms are being built. Views that use this do so at redraw,
    // among them the close views of all six books, so an old attempt is cleared when the player
    // comes to pull the next book.
    return when(isTrue([] { return game->books.shouldBooksReset(); }),
                {call([] { game->books.resetPulledBooks(); })});
}

// A key of the great clock's keypad.
Action clockKey(int digit) {
    // Keys reach tryCode only while keypadCombination is below 4. At 4 the code is complete, and
    // any further key just answers with message 10097, so a finished code can't be disturbed by
    // more taps.
    return when(keypadCombination < 4, {tryCode(4, digit)}, {message(10097)});
}

}  // namespace

// clang-format off
void addDarkAtrium() {
    // Builds the rooms once; conditions and actions given here are kept as rules and run later,
    // during play. A spot lists left, right, top and bottom on a 1280 by 720 picture. Narrow spots
    // stand before the broad ones that cover them, so an earlier spot has to win where two
    // overlap, and a new spot must go above any broader one. Turning is symmetrical throughout: if
    // A has B on its left, B has A on its right. Keep both ends in step when changing a link.
    beginArea("dark atrium");

    // The spot to 4072 leads out of the rooms built in this function. The two spots overlap
    // between 968 and 973, where the first listed one counts.
    Room(4457).left(4463).right(4478)
        .atRedraw({remark(15964)})
        .spot({0, 973, 0, 720}, {go(4072)})
        .spot({968, 1280, 0, 720}, {remark(10292)});

    Room(4463).left(4478).right(4457)
        .spot({325, 923, 0, 720}, {go(4452)})
        .spot(everywhere, {remark(10292)});

    // A Corner overlay is placed by its top left point: at 288, 216 with a size of 104 by 88 it
    // covers 288 to 392 across and 216 to 304 down. The open clock cabinet is drawn here, far from
    // the cabinet itself, because the player can walk away from 4461 and leave it open.
    Room(4470).left(4450).right(4452)
        .overlay(29874, Corner{288, 216}, {104, 88}, leftClockCabOpen).shows("clock of four faces, open")
        .spot({168, 1075, 0, 720}, {go(4497)})
        .spot({0, 1275, 0, 720}, {remark(10269)});

    Room(4450).left(4456).right(4470)
        .atRedraw({remark(15964)})
        .spot({173, 975, 0, 720}, {go(4457)})
        .spot({0, 1280, 0, 718}, {remark(10264)});

    Room(4452).left(4470).right(4456)
        .spot(everywhere, {go(4443)});

    Room(4456).left(4452).right(4450)
        .spot({145, 705, 0, 663}, {remark(10003)})
        .spot({0, 1275, 0, 720}, {remark(10292)});

    Room(4497).left(4533).right(4533)
        .overlay(29892, Corner{752, 144}, {112, 104}, leftClockCabOpen).shows("clock of four faces, open")
        .spot({250, 1045, 0, 720}, {go(4491)})
        .spot(everywhere, {remark(10269)});

    Room(4533).left(4497).right(4497)
        .spot({180, 1120, 0, 718}, {go(4456)})
        .spot(everywhere, {remark(10092)});

    Room(4443, "dark atrium").left(4445).right(4445)
        .spot({283, 1008, 0, 720}, {go(4479)})
        .spot({0, 295, 0, 720}, {remark(10092)})
        .spot({975, 1280, 0, 720}, {remark(10092)});

    // The spot to 4474 partly lies inside the wide one that leads on to 4450, so it has to stay
    // above it. A tap at 300, 300 fits both and opens the close view; below the other it could
    // only be reached along its left edge, from 175 to 275.
    Room(4445, "dark atrium").left(4443).right(4443)
        .spot({175, 468, 188, 443}, {go(4474)})
        .spot({275, 1150, 0, 720}, {go(4450)})
        .spot(everywhere, {remark(10292)});

    Room(4491).left(4530).right(4532)
        .overlay(29887, Corner{504, 304}, {192, 176}, leftClockCabOpen).shows("clock of four faces, open")
        .spot({250, 1280, 0, 718}, {go(4454)})
        .spot({0, 270, 0, 715}, {go(4530)});

    Room(4530).left(4492).right(4491)
        .spot({660, 925, 0, 490}, {go(4518)})
        .spot({823, 1280, 0, 720}, {go(4447)})
        .spot({0, 835, 0, 718}, {remark(10266)});

    // The pictures for buttons and books mirror shared state and hold no state of their own. Test
    // the same condition in each view that shows an object, or it will seem to change as the
    // player walks around.
    Room(4532).left(4491).right(4492)
        .overlay(21676, Centre{358, 398}, {50, 28}, atriumButtons >= 3).shows("third pressed button")
        .overlay(29902, Corner{104, 240}, {36, 56}, rightStairBookPulled).shows("fourth pulled book")
        .spot({233, 935, 0, 720}, {go(4499)})
        .spot({920, 1280, 0, 720}, {remark(10269)})
        .spot({0, 248, 0, 720}, {remark(10270)});

    // The missing key is drawn wherever the mask can be seen, always on found(atriumDarkKey). That
    // still fits after the key has been used on the door in 4465, where it is dropped: the mask
    // must not get its key back.
    Room(4492).left(4532).right(4530)
        .overlay(29070, Centre{340, 407}, {50, 54}, found(atriumDarkKey)).shows("key on the mask, gone")
        .spot({375, 1085, 0, 720}, {go(4533)})
        .spot({0, 385, 278, 720}, {go(4526)})
        .spot({1085, 1280, 0, 720}, {remark(10292)})
        .spot({0, 388, 0, 298}, {remark(10269)});

    Room(4479).left(4481).right(4481)
        .spot({330, 1280, 0, 720}, {go(4472)})
        .spot({0, 363, 0, 720}, {remark(10269)});

    Room(4481).left(4479).right(4479)
        .spot({248, 943, 0, 720}, {go(4445)})
        .spot({935, 1280, 0, 713}, {remark(10264)})
        .spot({0, 260, 0, 720}, {remark(10266)});

    Room(4474).back(4445)
        .spot({238, 1073, 0, 720}, {remark(10268)})
        .spot(everywhere, {remark(10292)});

    // The upper strip stands above the spots for walking, so taps high in the picture give a
    // remark even where a walking spot begins a little higher. At 600, 178 both the strip and the
    // spot to 4464 match, and the strip is listed first.
    Room(4454).left(4447).right(4462)
        .overlay(21441, Centre{558.5, 261.5}, {17, 35}, farRightBookPulled).shows("second pulled book")
        .overlay(21443, Centre{1081, 300.5}, {40, 27}, farLeftBookPulled).shows("third pulled book")
        .overlay(29865, Corner{0, 528}, {376, 192}, leftClockCabOpen).shows("clock of four faces, open")
        .atRedraw({putBooksBack()})
        .spot({0, 418, 170, 720}, {go(4461)})
        .spot({0, 1280, 0, 180}, {remark(10266)})
        .spot({420, 785, 183, 495}, {go(4460)})
        .spot({420, 1150, 175, 720}, {go(4464)})
        .spot({1140, 1280, 153, 720}, {go(4462)});

    Room(4447, "dark atrium").left(4448).right(4454)
        .overlay(21439, Centre{996, 459}, {36, 56}, leftStairBookPulled).shows("first pulled book")
        .atRedraw({putBooksBack()})
        .spot({543, 1133, 140, 718}, {go(4455)})
        .spot({198, 585, 108, 720}, {go(4518)})
        .spot({0, 210, 373, 720}, {remark(10266)})
        .spot({630, 1280, 0, 720}, {remark(10292)})
        .spot({0, 648, 0, 473}, {remark(10092)});

    // Button pictures use >= because each shows a single button: at a count of 2, the first and
    // second are both drawn and the third is not. With == an earlier button would seem to pop out
    // again at the next press.
    Room(4462).left(4454).right(4448)
        .overlay(21445, Centre{688.5, 474}, {27, 16}, atriumButtons >= 1).shows("first pressed button")
        .overlay(29503, Centre{414, 369}, {60, 40}, atriumButtons >= 2).shows("second pressed button")
        .overlay(29504, Centre{1171, 379}, {64, 44}, atriumButtons >= 3).shows("third pressed button")
        .overlay(29867, Corner{612, 188}, {36, 44}, rightStairBookPulled).shows("fourth pulled book")
        .overlay(29868, Corner{8, 180}, {40, 60}, farLeftBookPulled).shows("third pulled book")
        .spot({555, 818, 405, 610}, {go(4476)})
        .spot({0, 160, 0, 720}, {go(4464)})
        .spot({1100, 1280, 0, 718}, {go(4499)})
        .spot({905, 1055, 233, 465}, {go(4499)})
        .spot({155, 1108, 0, 720}, {remark(10270)});

    Room(4448, "dark atrium").left(4462).right(4447)
        .spot({420, 898, 195, 720}, {go(4492)})
        .spot({0, 438, 323, 718}, {go(4526)})
        .spot(everywhere, {remark(10269)});

    Room(4518).back(4530)
        .spot({373, 1033, 0, 718}, {go(4506)})
        .spot({0, 1280, 0, 718}, {remark(9987)});

    Room(4499).left(4483).right(4526)
        .overlay(29894, Corner{80, 200}, {32, 56}, rightStairBookPulled).shows("fourth pulled book")
        .spot({0, 700, 0, 720}, {go(4534)})
        .spot({698, 1280, 570, 720}, {remark(10092)})
        .spot({683, 1280, 0, 588}, {remark(10269)});

    // The spots for the two close views overlap. A tap at 600, 500 lies in both, and goes to 4501
    // with its button rather than to 4500 with its drawer, because 4501 is listed first. Both in
    // turn stand above the broad remark that covers most of the statue's area.
    Room(4483).left(4505).right(4499)
        .overlay(21472, Centre{682.5, 502}, {37, 26}, atriumButtons >= 3).shows("third pressed button")
        .overlay(29508, Centre{424, 106}, {30, 46}, farRightBookPulled).shows("second pulled book")
        .overlay(29509, Centre{979, 135}, {28, 42}, farLeftBookPulled).shows("third pulled book")
        .overlay(29510, Centre{381, 299}, {58, 40}, atriumButtons >= 1).shows("first pressed button")
        .overlay(29511, Centre{1000, 300}, {60, 40}, atriumButtons >= 4).shows("fourth pressed button")
        .overlay(29882, Corner{0, 192}, {100, 180}, leftClockCabOpen).shows("clock of four faces, open")
        .spot({573, 808, 450, 718}, {go(4501)})
        .spot({188, 635, 183, 555}, {go(4500)})
        .spot({623, 1063, 205, 508}, {remark(10279)})
        .spot({250, 1030, 0, 718}, {remark(10269)})
        .spot({0, 255, 0, 720}, {go(4454)})
        .spot({1023, 1280, 0, 720}, {go(4498)});

    Room(4526).left(4499).right(4505)
        .overlay(29071, Centre{694.5, 311}, {43, 58}, found(atriumDarkKey)).shows("key on the mask, gone")
        .spot({258, 1010, 0, 720}, {go(4451)})
        .spot({945, 1280, 350, 720}, {go(4458)})
        .spot(everywhere, {remark(10279)});

    Room(4505).left(4526).right(4483)
        .spot({543, 1280, 0, 720}, {go(4530)})
        .spot({0, 555, 0, 388}, {remark(10269)})
        .spot({0, 208, 393, 683}, {go(4458)})
        .spot({0, 560, 368, 720}, {remark(10279)});

    Room(4472).left(4459).right(4466)
        .spot({220, 1110, 0, 720}, {go(4490)})
        .spot({0, 1280, 0, 718}, {remark(10269)});

    Room(4459).left(4466).right(4472)
        .spot({333, 1020, 0, 720}, {go(4481)})
        .spot({0, 408, 70, 538}, {remark(10003)})
        .spot(everywhere, {remark(10266)});

    Room(4466).left(4472).right(4459)
        .spot(everywhere, {remark(10266)});

    // One of the two places that clockPuzzleComplete unlocks; the other is in 4458. The way back
    // closes the cabinet, but the spots to 4469 and 4444 don't run that action, so it can stay
    // open while the player walks on. Both overlays share the same frame: when the item is gone
    // both conditions hold, and the second has to be drawn over the first. The small spot goes
    // through the shard steps, while the larger door spot below it just toggles, so the cabinet
    // can be shut with the item still inside.
    Room(4461).back(4454, {closeCabinet(leftClockCabOpen)})
        .overlay(21449, Centre{696.5, 600.5}, {335, 239}, leftClockCabOpen).shows("clock of four faces, open with picTopLeft")
        .overlay(21447, Centre{696.5, 600.5}, {335, 239}, leftClockCabOpen && found(picTopLeft))
        .overlay(29866, Corner{1084, 264}, {36, 52}, farLeftBookPulled).shows("third pulled book")
        .spot({498, 850, 0, 283}, {go(4469)})
        .spot({613, 780, 533, 663},
              {openShardCabinet(clockPuzzleComplete, leftClockCabOpen, picTopLeft,
                                {set(map3Found), objective(1781)})})
        .spot({500, 850, 475, 720},
              {when(clockPuzzleComplete, {toggleCabinet(leftClockCabOpen)},
                    {staysLocked()})})
        .spot({508, 893, 248, 518}, {play("CabinetLocked_mixed2"), remark(10006)})
        .spot({1023, 1280, 0, 530}, {go(4444)})
        .spot({0, 1025, 0, 508}, {remark(9900)})
        .spot({0, 1280, 493, 720}, {remark(10092)})
        .sight({640, 755, 608, 673}, "picTopLeft");

    // Three pictures together show this one pulled book, all on the same flag; changing the
    // condition of one means changing all three. The way back is fixed to 4454, even for a player
    // who came in from 4442.
    Room(4460).back(4454)
        .overlay(21454, Centre{333.5, 174}, {11, 28}, farRightBookPulled).shows("second pulled book")
        .overlay(21452, Centre{315, 152.5}, {18, 27}, farRightBookPulled).shows("second pulled book")
        .overlay(21453, Centre{234, 168.5}, {138, 141}, farRightBookPulled).shows("second pulled book")
        .atRedraw({putBooksBack()})
        .spot({123, 360, 68, 280}, {pullBook(farRightBookPulled)})
        .spot(everywhere, {remark(10279)});

    Room(4464).left(4477).right(4453)
        .overlay(21457, Centre{199, 306}, {92, 66}, farLeftBookPulled).shows("third pulled book")
        .overlay(21450, Centre{953.5, 275}, {27, 28}, rightStairBookPulled).shows("fourth pulled book")
        .atRedraw({putBooksBack()})
        .spot({0, 425, 108, 720}, {go(4444)})
        .spot({568, 1280, 160, 720}, {go(4534)})
        .spot({0, 1275, 0, 718}, {remark(10266)});

    Room(4477).left(4442).right(4464)
        .spot({270, 1025, 0, 720}, {go(4465)})
        .spot(everywhere, {remark(10292)});

    // The spot to 4494 comes last and overlaps the broad remark above it from 200 to 225 across,
    // so that strip gives the remark. The spot to 4446 stands first and wins over the one to 4475
    // where they meet, for example at 500, 400.
    Room(4453).left(4464).right(4442)
        .overlay(21459, Centre{617, 347}, {28, 18}, atriumButtons >= 2).shows("second pressed button")
        .overlay(29501, Centre{843, 290}, {50, 34}, atriumButtons >= 1).shows("first pressed button")
        .overlay(29502, Centre{325, 301}, {52, 36}, atriumButtons >= 4).shows("fourth pressed button")
        .spot({0, 523, 375, 720}, {go(4446)})
        .spot({485, 783, 195, 468}, {go(4475)})
        .spot({200, 1088, 0, 593}, {remark(10270)})
        .spot({1093, 1280, 0, 720}, {go(4448)})
        .spot({250, 1098, 0, 720}, {remark(10269)})
        .spot({0, 225, 0, 398}, {go(4494)});

    Room(4442, "dark atrium").left(4453).right(4477)
        .overlay(21446, Centre{1003, 238}, {40, 46}, farRightBookPulled).shows("second pulled book")
        .atRedraw({putBooksBack()})
        .spot({858, 1280, 0, 720}, {go(4460)})
        .spot({0, 610, 0, 720}, {go(4447)})
        .spot({580, 893, 163, 500}, {go(4461)})
        .spot({583, 880, 0, 720}, {remark(10094)});

    Room(4455).back(4447)
        .overlay(22652, Centre{1058, 615}, {264, 196}, leftStairBookPulled).shows("first pulled book")
        .atRedraw({putBooksBack()})
        .spot({870, 1145, 505, 720}, {pullBook(leftStairBookPulled)})
        .spot({0, 1280, 0, 713}, {remark(10274)});

    // The first button of the order. Its press needs no branch for a wrong turn: either the count
    // is still 0 and becomes 1, or the button is already down and message 9516 answers. A solved
    // puzzle leaves the count at 4, so it falls under the same first test.
    Room(4476).back(4462)
        .overlay(21458, Centre{673.5, 410}, {61, 60}, atriumButtons >= 1).shows("first pressed button")
        .overlay(29878, Corner{274, 146}, {36, 32}, atriumButtons >= 2).shows("second pressed button")
        .overlay(29879, Corner{1246, 146}, {34, 32}, atriumButtons >= 3).shows("third pressed button")
        .spot({555, 773, 325, 523},
              {when(atriumButtons >= 1, {message(9516)},
                    {play("ButtonClick"), add(atriumButtons)})})
        .spot({0, 1280, 0, 435}, {remark(10270)})
        .spot({0, 1280, 425, 720}, {remark(10292)});

    // Start of a chain of views: 4506, 4512 and 4523 follow each other, then 4536, 4509 and 4524
    // lead to the gallery with the upstairs books. The return runs through 4538, 4488, 4514, 4531
    // and 4540 to 4462. Steps along the chain are paired with an opposite view, so the player can
    // turn round midway.
    Room(4506).left(4540).right(4540)
        .spot(everywhere, {go(4512)});

    Room(4534).left(4498).right(4494)
        .overlay(21499, Centre{459, 266}, {64, 60}, rightStairBookPulled).shows("fourth pulled book")
        .atRedraw({putBooksBack()})
        .spot({560, 855, 0, 550}, {go(4525)})
        .spot({0, 585, 0, 618}, {go(4503)})
        .spot({823, 1280, 248, 660}, {remark(10007)})
        .spot(everywhere, {remark(10092)});

    // This is where the close view of the third book leads back to, although 4461 and 4464 open
    // that view as well. A player who came from there ends up here instead.
    Room(4498).left(4508).right(4534)
        .overlay(21474, Centre{727.5, 303}, {51, 36}, farLeftBookPulled).shows("third pulled book")
        .atRedraw({putBooksBack()})
        .spot({620, 928, 203, 493}, {go(4444)})
        .spot({400, 620, 185, 420}, {go(4477)})
        .spot({248, 398, 400, 668}, {go(4446)})
        .spot({0, 570, 163, 720}, {go(4442)})
        .spot(everywhere, {remark(10092)});

    Room(4494).left(4534).right(4508)
        .overlay(30250, Centre{931.5, 375}, {25, 34}, found(atriumDarkKey)).shows("key on the mask, gone")
        .spot({393, 805, 0, 590}, {go(4485)})
        .spot({808, 1280, 243, 720}, {go(4526)})
        .spot({0, 418, 335, 720}, {remark(10266)})
        .spot(everywhere, {remark(10269)});

    // Two pictures show the fourth button, one on == 4 and one on >= 4. They agree because the
    // presses stop at 4. The smaller one covers 568 to 598 across and lies wholly inside the
    // larger, which covers 562 to 610.
    Room(4508).left(4494).right(4498)
        .overlay(21500, Centre{583, 453.5}, {30, 17}, atriumButtons == 4).shows("fourth pressed button")
        .overlay(29515, Centre{883, 252}, {70, 48}, atriumButtons >= 2).shows("second pressed button")
        .overlay(29900, Corner{1188, 0}, {44, 52}, farRightBookPulled).shows("second pulled book")
        .overlay(29901, Corner{562, 434}, {48, 48}, atriumButtons >= 4).shows("fourth pressed button")
        .spot({513, 645, 430, 558}, {go(4484)})
        .spot({335, 763, 225, 493}, {go(4516)})
        .spot({0, 198, 0, 720}, {go(4505)})
        .spot({1143, 1280, 0, 720}, {go(4442)})
        .spot({155, 358, 195, 448}, {go(4505)})
        .spot({995, 1153, 158, 485}, {go(4442)})
        .spot({160, 1143, 85, 578}, {message(10264)})
        .spot({198, 1145, 0, 720}, {remark(10269)});

    // The third button: it counts only when the second is already down. The spot to 4500 ends at
    // 605 across and 358 down, just clear of the button, so a miss to the upper left moves the
    // view to the drawer.
    Room(4501).back(4483)
        .overlay(21483, Centre{670.5, 407.5}, {55, 49}, atriumButtons >= 3).shows("third pressed button")
        .overlay(29896, Corner{326, 114}, {32, 28}, atriumButtons >= 1).shows("first pressed button")
        .overlay(29897, Corner{970, 110}, {36, 28}, atriumButtons >= 4).shows("fourth pressed button")
        .overlay(29898, Corner{0, 8}, {48, 168}, leftClockCabOpen).shows("clock of four faces, open")
        .spot({605, 730, 368, 475}, {pressButton(3)})
        .spot({0, 605, 0, 358}, {go(4500)})
        .spot(everywhere, {remark(10266)});

    // buttonPuzzleComplete unlocks this drawer and the cabinet in 4516. There is no spot that
    // walks on from here, so the way back, which closes the drawer, is the only exit and no
    // distant view has to draw it open. The toggle spot holds the shard spot almost entirely and
    // must stay below it, or a tap on the item would close the drawer.
    Room(4500).back(4483, {closeDrawer(midCenterpieceCabOpen)})
        .overlay(21480, Centre{690.5, 474.5}, {589, 263}, midCenterpieceCabOpen).shows("drawer under the statue, open with picBottLeft")
        .overlay(21484, Centre{690.5, 474.5}, {589, 263},
                 midCenterpieceCabOpen && found(picBottLeft))
        .overlay(29895, Corner{150, 190}, {44, 44}, atriumButtons >= 1).shows("first pressed button")
        .spot({595, 843, 368, 480},
              {openShardDrawer(buttonPuzzleComplete, midCenterpieceCabOpen, picBottLeft,
                               {set(map1Found), objective(1775)})})
        .spot({468, 933, 370, 520},
              {when(buttonPuzzleComplete, {toggleDrawer(midCenterpieceCabOpen)},
                    {staysLocked()})})
        .spot({420, 930, 135, 388}, {play("CabinetLocked_mixed2"), remark(10006)})
        .spot({270, 1280, 0, 573}, {remark(10279)})
        .spot({0, 1275, 0, 720}, {remark(10264)})
        .sight({625, 765, 404, 464}, "picBottLeft");

    Room(4451).left(4473).right(4480)
        .overlay(29069, Centre{925, 283.5}, {28, 61}, found(atriumDarkKey)).shows("key on the mask, gone")
        .spot({260, 525, 475, 645}, {go(4471)})
        .spot({0, 520, 75, 485}, {go(4467)})
        .spot({758, 1280, 100, 443}, {go(4449)})
        .spot({495, 1280, 305, 720}, {remark(10292)})
        .spot(everywhere, {remark(10292)});

    Room(4473).left(4468).right(4451)
        .spot({0, 810, 298, 720}, {remark(9446)})
        .spot(everywhere, {remark(9486)});

    Room(4480).left(4451).right(4468)
        .spot({548, 1193, 228, 555}, {go(4458)})
        .spot({523, 1280, 443, 710}, {remark(9446)})
        .spot(everywhere, {remark(10094)});

    // The strip along the bottom stands first, so taps from 493 down give a remark even where the
    // spots to 4483 reach lower. Those three spots share one target and together span the width of
    // the picture.
    Room(4468).left(4480).right(4473)
        .overlay(21470, Centre{517, 347.5}, {22, 15}, atriumButtons >= 1).shows("first pressed button")
        .overlay(21471, Centre{829, 347.5}, {22, 15}, atriumButtons >= 4).shows("fourth pressed button")
        .overlay(21468, Centre{672.5, 372.5}, {29, 15}, atriumButtons >= 3).shows("third pressed button")
        .overlay(29505, Centre{494, 248}, {22, 34}, farRightBookPulled).shows("second pulled book")
        .overlay(29506, Centre{874, 268}, {22, 32}, farLeftBookPulled).shows("third pulled book")
        .overlay(29507, Centre{1188, 292}, {30, 46}, rightStairBookPulled).shows("fourth pulled book")
        .overlay(29872, Corner{192, 296}, {144, 116}, leftClockCabOpen).shows("clock of four faces, open")
        .spot({0, 1280, 493, 720}, {remark(10292)})
        .spot({398, 935, 0, 568}, {go(4483)})
        .spot({0, 408, 0, 508}, {go(4483)})
        .spot({923, 1280, 0, 513}, {go(4483)});

    // Unlike the other shard places, the two pictures here exclude each other: one needs shard4
    // still there, the other needs it found. Their order therefore doesn't matter, but a change to
    // one condition has to be matched in the other, or the open drawer could show nothing.
    Room(4458).back(4480, {closeDrawer(backRightFloorCabOpen)})
        .overlay(21442, Centre{850, 542.5}, {860, 355}, backRightFloorCabOpen && !found(shard4)).shows("dresser by the hearth, open with shard4")
        .overlay(21462, Centre{850, 542.5}, {860, 355}, found(shard4) && backRightFloorCabOpen)
        .spot({838, 993, 405, 508},
              {openShardDrawer(clockPuzzleComplete, backRightFloorCabOpen, shard4,
                               {set(shard4Found), objective(1780)})})
        .spot({643, 1280, 355, 580},
              {when(clockPuzzleComplete, {toggleDrawer(backRightFloorCabOpen)},
                    {staysLocked()})})
        .spot({135, 650, 375, 600}, {message(10006), play("CabinetLocked_mixed2")})
        .spot({0, 1280, 168, 658}, {remark(10028)})
        .spot(everywhere, {remark(10292)})
        .sight({850, 985, 436, 520}, "shard4");

    Room(4490).left(4489).right(4489)
        .overlay(29885, Corner{750, 292}, {36, 56}, rightStairBookPulled).shows("fourth pulled book")
        .overlay(29886, Corner{560, 264}, {32, 40}, farLeftBookPulled).shows("third pulled book")
        .spot(everywhere, {go(4493)});

    Room(4489).left(4490).right(4490)
        .spot(everywhere, {go(4459)});

    Room(4469).back(4461)
        .overlay(29873, Corner{1124, 676}, {40, 44}, farLeftBookPulled).shows("third pulled book")
        .spot({405, 958, 0, 720}, {remark(10268)})
        .spot(everywhere, {remark(10292)});

    // Leaves to 4498 whichever view it was opened from. The redraw check runs before the book can
    // be tapped, so a pull starts from books that have been put back if an earlier attempt was due
    // for it.
    Room(4444, "the far left book, close view").back(4498)
        .overlay(22651, Centre{457.5, 378.5}, {409, 257}, farLeftBookPulled).shows("third pulled book")
        .atRedraw({putBooksBack()})
        .spot({348, 505, 263, 488}, {pullBook(farLeftBookPulled)})
        .spot({0, 1280, 0, 713}, {remark(10274)});

    // The door takes several taps. Without the key it only rattles. With the key held, a tap
    // unlocks it and drops the key, so the next tap no longer matches that branch and opens the
    // door; one more starts the scene. Once fakeDoorCutsceneOver is set, the first branch answers
    // every tap with message 15845. Going back shuts the door but keeps fakeDoorUnlock, so a
    // returning player needs no key. The picture of the unlocked door is held back while it is
    // open, since the open one shows it already.
    Room(4465).back(4477, {when(fakeDoorOpen, {play("DoorClose"), clear(fakeDoorOpen)})})
        .overlay(21448, Centre{718, 360}, {1084, 720}, fakeDoorOpen).shows("lit door, open")
        .overlay(30900, Corner{796, 304}, {84, 100}, fakeDoorUnlock && !fakeDoorOpen)
            .shows("lit door, unlocked")
        .spot({0, 1280, 0, 718},
              {when(fakeDoorCutsceneOver, {message(15845)})
                   .orWhen(holding(atriumDarkKey),
                           {play("DoorLockUnlockGeneral"), set(fakeDoorUnlock),
                            drop(atriumDarkKey)})
                   .orWhen(fakeDoorUnlock && !fakeDoorOpen, {play("DoorOpen"), set(fakeDoorOpen)})
                   .orWhen(fakeDoorOpen,
                           {start(&Game::csAtriumDarkDoor),
                            milestone("Jump Scare - Dark Atrium Door")})
                   .otherwise({message(9591), play("CabinetLocked_mixed2")})});

    // bookPuzzleComplete unlocks this cabinet and the one in 4467. A Centre overlay is placed by
    // its middle: 640, 389 with a size of 1280 by 662 covers the full width and 58 to 720 down.
    // The taken picture has the same frame and is listed second, so it hides the item in the
    // first.
    Room(4446, "the floor cabinet, close view").back(4453, {closeCabinet(farFloorCabOpen)})
        .overlay(21455, Centre{640, 389}, {1280, 662}, farFloorCabOpen).shows("cabinet by the table, open with picBottRight")
        .overlay(21440, Centre{640, 389}, {1280, 662}, farFloorCabOpen && found(picBottRight))
        .overlay(29862, Corner{1038, 30}, {36, 36}, atriumButtons >= 2).shows("second pressed button")
        .spot({313, 550, 413, 600},
              {openShardCabinet(bookPuzzleComplete, farFloorCabOpen, picBottRight,
                                {set(map2Found), objective(1778)})})
        .spot({275, 980, 98, 608},
              {when(bookPuzzleComplete, {toggleCabinet(farFloorCabOpen)},
                    {staysLocked()})})
        .spot(everywhere, {remark(10264)})
        .sight({330, 530, 430, 560}, "picBottRight");

    // The second button, which counts only while exactly one is down. The views of the first and
    // fourth buttons appear at the edges as distant pictures, drawn from the same count.
    Room(4475).back(4453)
        .overlay(21465, Centre{627, 404}, {60, 58}, atriumButtons >= 2).shows("second pressed button")
        .overlay(29876, Corner{1026, 154}, {36, 32}, atriumButtons >= 1).shows("first pressed button")
        .overlay(29877, Corner{154, 162}, {36, 32}, atriumButtons >= 4).shows("fourth pressed button")
        .spot({563, 700, 348, 480}, {pressButton(2)})
        .spot({0, 1280, 0, 420}, {remark(10292)})
        .spot({0, 1280, 420, 720}, {remark(10292)});

    Room(4512).left(4531).right(4531)
        .spot({0, 1280, 0, 718}, {go(4523)});

    Room(4525).back(4495)
        .spot({275, 1058, 0, 718}, {go(4510)})
        .spot({0, 1280, 0, 718}, {remark(10264)});

    Room(4503).back(4534)
        .overlay(22650, Centre{985, 409}, {322, 290}, rightStairBookPulled).shows("fourth pulled book")
        .atRedraw({putBooksBack()})
        .spot({888, 1045, 325, 488}, {pullBook(rightStairBookPulled)})
        .spot({0, 1280, 0, 718}, {remark(10274)});

    Room(4485).left(4495).right(4507)
        .spot({270, 1030, 0, 720}, {go(4489)})
        .spot({1025, 1280, 0, 720}, {go(4526)})
        .spot({0, 280, 0, 720}, {remark(9900)});

    Room(4495).left(4493).right(4485)
        .spot({348, 620, 0, 495}, {go(4525)})
        .spot({0, 393, 0, 493}, {go(4503)})
        .spot({448, 1175, 265, 720}, {remark(10266)})
        .spot({0, 1280, 0, 713}, {remark(10092)});

    Room(4507).left(4485).right(4493)
        .overlay(21677, Centre{844, 382.5}, {54, 29}, atriumButtons >= 3).shows("third pressed button")
        .spot({325, 935, 0, 718}, {go(4505)})
        .spot({0, 343, 198, 645}, {go(4526)})
        .spot({920, 1280, 0, 720}, {remark(10270)})
        .spot({0, 338, 0, 205}, {remark(10266)})
        .spot({0, 333, 638, 720}, {remark(10292)});

    // Shows the second, third and fourth books at once, and so has the redraw check as well:
    // without it, books put back elsewhere could still be due for a reset while this view drew
    // them pulled.
    Room(4493).left(4507).right(4495)
        .overlay(21679, Centre{360, 394.5}, {40, 21}, atriumButtons == 4).shows("fourth pressed button")
        .overlay(21475, Centre{1111, 317}, {54, 42}, rightStairBookPulled).shows("fourth pulled book")
        .overlay(29514, Centre{809, 252}, {28, 42}, farLeftBookPulled).shows("third pulled book")
        .overlay(29889, Corner{256, 196}, {36, 52}, farRightBookPulled).shows("second pulled book")
        .atRedraw({putBooksBack()})
        .spot({0, 285, 245, 578}, {go(4516)})
        .spot({283, 455, 248, 588}, {go(4484)})
        .spot({375, 983, 208, 720}, {go(4498)})
        .spot({983, 1280, 160, 718}, {go(4534)})
        .spot({0, 1280, 0, 718}, {remark(10092)});

    // The solved test must come first: after solving, the count is 4, which is not 3, and the tap
    // would otherwise end in pressWrongButton. At a count of 3 the press makes it 4 and sets
    // buttonPuzzleComplete, which unlocks the drawer in 4500 and the cabinet in 4516.
    // darkButtonPuzzleComplete is set beside it and outlasts the reset in completeAtrium. At any
    // lower count the button clicks but is wrong.
    Room(4484).back(4508)
        .overlay(21481, Centre{650, 384}, {64, 62}, atriumButtons == 4).shows("fourth pressed button")
        .overlay(29883, Corner{894, 98}, {36, 34}, atriumButtons >= 2).shows("second pressed button")
        .spot({575, 720, 320, 458},
              {when(buttonPuzzleComplete, {message(10097)})
                   .orWhen(atriumButtons == 3,
                           {play("ButtonClick"), add(atriumButtons), set(buttonPuzzleComplete),
                            set(darkButtonPuzzleComplete), objective(1773),
                            play("DoorLockUnlockGeneral"), message(10097)})
                   .otherwise({play("ButtonClick"), pressWrongButton()})})
        .spot({0, 693, 0, 360}, {go(4516)})
        .spot({693, 1280, 0, 368}, {remark(9900)})
        .spot({0, 1280, 333, 718}, {remark(10292)});

    // The shard spot and the door spot both pass 10233, so a locked door answers the same wherever
    // it is tapped. The spot at the upper right plays its locked sound only while the door is
    // shut; the picture of the open door spreads over nearly the whole view, that corner included.
    Room(4516).back(4508, {closeCabinet(rightCenterpieceCabOpen)})
        .overlay(21479, Centre{630.5, 370.5}, {1261, 699}, rightCenterpieceCabOpen).shows("door under the statue, open with shard2")
        .overlay(21488, Centre{630.5, 370.5}, {1261, 699}, rightCenterpieceCabOpen && found(shard2))
        .spot({488, 613, 225, 395},
              {openShardCabinet(buttonPuzzleComplete, rightCenterpieceCabOpen, shard2,
                                {set(shard2Found), objective(1774)}, 10233)})
        .spot({288, 873, 48, 498},
              {when(buttonPuzzleComplete, {toggleCabinet(rightCenterpieceCabOpen)},
                    {staysLocked(10233)})})
        .spot({805, 1250, 28, 150},
              {when(!rightCenterpieceCabOpen, {message(10006), play("CabinetLocked_mixed2")})})
        .spot(everywhere, {remark(10092)})
        .sight({490, 612, 300, 390}, "shard2");

    Room(4471).back(4451)
        .spot({0, 1275, 228, 718}, {remark(10268)})
        .spot({0, 1275, 0, 250}, {remark(10292)});

    // Second of the two places behind the book puzzle. The shard spot, 583 to 700 across, lies
    // inside the door spot, 338 to 918, and has to stay above it; otherwise each tap would only
    // toggle the door and shard3 could not be taken.
    Room(4467).back(4451, {closeCabinet(backClockLeftCabOpen)})
        .overlay(21438, Centre{634.5, 434}, {1185, 570}, backClockLeftCabOpen).shows("cabinet by the hearth, open with shard3")
        .overlay(21466, Centre{634.5, 434}, {1185, 570}, backClockLeftCabOpen && found(shard3))
        .spot({583, 700, 418, 553},
              {openShardCabinet(bookPuzzleComplete, backClockLeftCabOpen, shard3,
                                {set(shard3Found), objective(1777)}, 10233)})
        .spot({338, 918, 168, 548},
              {when(bookPuzzleComplete, {toggleCabinet(backClockLeftCabOpen)},
                    {staysLocked(10233)})})
        .spot({0, 1275, 0, 718}, {remark(10094)})
        .sight({585, 698, 430, 545}, "shard3");

    // The key can be picked up once: after that, found(atriumDarkKey) turns the same spot into a
    // plain refusal. Taking it here also changes the pictures in the other views that show the
    // mask, and makes the locked door in 4465 open to the player.
    Room(4449, "the dark atrium key, close view").back(4451)
        .overlay(29068, Centre{566, 373}, {54, 144}, found(atriumDarkKey)).shows("key on the mask, gone")
        .spot({503, 630, 273, 473},
              {when(found(atriumDarkKey), {message(10040), play("CabinetLocked_mixed2")},
                    {pickUp(atriumDarkKey)})})
        .spot({350, 980, 80, 603}, {play("CabinetLocked_mixed2"), remark(10040)})
        .spot(everywhere, {remark(10266)});

    Room(4488).left(4514).right(4523)
        .spot({0, 305, 0, 720}, {go(4514)})
        .spot(everywhere, {remark(10092)});

    Room(4536).left(4523).right(4514)
        .spot(everywhere, {go(4509)});

    // Part of the second way between the floors. 4525, 4510, 4527 and 4504 lead one way; 4486,
    // 4487, 4539 and 4508 lead the other. Turning round at 4510 or 4527 switches from one
    // direction to the other.
    Room(4510).left(4539).right(4539)
        .spot({0, 1280, 0, 718}, {go(4527)});

    Room(4539).left(4510).right(4510)
        .spot(everywhere, {go(4508)});

    Room(4509).left(4538).right(4538)
        .spot(everywhere, {go(4524)});

    Room(4538).left(4509).right(4509)
        .spot(everywhere, {go(4488)});

    Room(4527).left(4487).right(4487)
        .spot(everywhere, {go(4504)});

    Room(4524).left(4515).right(4528)
        .overlay(29518, Centre{1095, 308}, {32, 52}, upstairsLeftBookPulled).shows("sixth pulled book")
        .spot({0, 1023, 0, 720}, {go(4519)})
        .spot({1020, 1280, 0, 720}, {go(4521)});

    // The sight covers the whole picture, and 4535 carries the same text, so the numbers can be
    // read from either view. Keep the two texts alike.
    Room(4515).left(4520).right(4524)
        .spot({508, 895, 0, 525}, {go(4986)})
        .spot(everywhere, {remark(9509)})
        .sight(everywhere, "numbers of the great clock: code of safe 4");

    // Keypad pictures use ==, not >= as the buttons do, because each one shows the full number of
    // lights: at 3 only the picture with three is chosen. A combination of 0 draws none, unless
    // atriumKeyPadLightReset is 1, which calls for the picture with one light by itself.
    Room(4528).left(4524).right(4520)
        .overlay(22584, Centre{606, 251.5}, {54, 47},
                 keypadCombination == 1 || atriumKeyPadLightReset == 1).shows("keypad of the great clock, one lit")
        .overlay(22585, Centre{620, 251.5}, {62, 39}, keypadCombination == 2).shows("keypad of the great clock, two lit")
        .overlay(22586, Centre{627, 249.5}, {76, 51}, keypadCombination == 3).shows("keypad of the great clock, three lit")
        .overlay(22587, Centre{631, 251.5}, {104, 55}, keypadCombination == 4).shows("keypad of the great clock, four lit")
        .spot({418, 845, 213, 620}, {go(4482)})
        .spot({0, 1280, 0, 718}, {remark(10260)});

    Room(4520).left(4528).right(4515)
        .overlay(29516, Centre{280, 363}, {26, 40}, upstairsRightBookPulled).shows("fifth pulled book")
        .spot({393, 1280, 0, 718}, {go(4538)})
        .spot({0, 405, 0, 720}, {go(4517)});

    Room(4504).left(4513).right(4537)
        .spot({0, 225, 0, 720}, {go(4513)})
        .spot(everywhere, {remark(10266)});

    Room(4513).left(4486).right(4504)
        .spot(everywhere, {go(4529)});

    Room(4537).left(4504).right(4486)
        .spot({1093, 1280, 0, 720}, {go(4486)})
        .spot(everywhere, {remark(10266)});

    Room(4519).left(4529).right(4529)
        .spot({0, 1280, 0, 715}, {go(4537)});

    Room(4529).left(4519).right(4519)
        .spot(everywhere, {go(4520)});

    // The gallery ends here on one side, so there is a turn to the left only, and 4511 has just
    // the matching turn to the right.
    Room(4521).left(4511)
        .overlay(22654, Centre{989, 143}, {286, 242}, upstairsLeftBookPulled).shows("sixth pulled book")
        .atRedraw({putBooksBack()})
        .spot({930, 1045, 88, 243}, {pullBook(upstairsLeftBookPulled)})
        .spot({0, 1280, 0, 718}, {remark(10279)});

    Room(4511).right(4521)
        .spot({483, 975, 0, 715}, {go(4502)})
        .spot({970, 1280, 0, 720}, {go(4521)})
        .spot({0, 493, 0, 720}, {remark(10269)});

    Room(4986).back(4515)
        .spot(everywhere, {remark(10268)});

    // The keys form three columns and three rows with a wide 0 below. A tap at 640, 250 falls in
    // the middle column of the top row and runs clockKey(2). Neighbouring keys overlap by a few
    // points, where the earlier one listed counts: 610, 320 lies in both 5 and 4 and gives 5. The
    // spot around the keypad catches taps beside the keys and must stay below them, or no digit
    // could be entered. It tells a finished code from an open one by the same limit of 4 as
    // clockKey.
    Room(4482).left(4522).right(4502).back(4528)
        .overlay(22648, Centre{616.5, 157.5}, {213, 119}, keypadCombination == 3).shows("keypad of the great clock, three lit")
        .overlay(22646, Centre{580.5, 164.5}, {127, 105}, keypadCombination == 1).shows("keypad of the great clock, one lit")
        .overlay(22647, Centre{584, 155.5}, {178, 131}, keypadCombination == 2).shows("keypad of the great clock, two lit")
        .overlay(22649, Centre{640, 157}, {304, 134}, keypadCombination == 4).shows("keypad of the great clock, four lit")
        .overlay(29881, Corner{184, 352}, {32, 64}, rightStairBookPulled).shows("fourth pulled book")
        .spot({538, 608, 210, 288}, {clockKey(1)})
        .spot({608, 683, 288, 360}, {clockKey(5)})
        .spot({683, 760, 360, 433}, {clockKey(9)})
        .spot({535, 613, 288, 363}, {clockKey(4)})
        .spot({608, 683, 213, 285}, {clockKey(2)})
        .spot({683, 760, 213, 295}, {clockKey(3)})
        .spot({685, 768, 293, 358}, {clockKey(6)})
        .spot({535, 608, 368, 430}, {clockKey(7)})
        .spot({600, 685, 363, 438}, {clockKey(8)})
        .spot({523, 773, 430, 513}, {clockKey(0)})
        .spot({523, 768, 105, 718},
              {when(keypadCombination >= 4, {message(10097)}, {message(9792)})})
        .spot({0, 1280, 0, 480}, {remark(10260)})
        .spot({0, 1280, 480, 720}, {remark(9987)});

    Room(4522).left(4535).right(4482)
        .overlay(29517, Corner{624, 168}, {32, 56}, upstairsLeftBookPulled).shows("sixth pulled book")
        .spot({270, 963, 0, 715}, {go(4521)})
        .spot({0, 275, 0, 713}, {go(4519)})
        .spot({950, 1280, 0, 720}, {remark(10264)});

    Room(4502).left(4482).right(4535)
        .overlay(21675, Centre{691, 269.5}, {36, 47}, upstairsRightBookPulled).shows("fifth pulled book")
        .overlay(29899, Corner{134, 616}, {36, 48}, leftStairBookPulled).shows("first pulled book")
        .spot({385, 1063, 0, 720}, {go(4517)})
        .spot({1058, 1280, 0, 720}, {go(4538)})
        .spot({0, 395, 0, 720}, {remark(10269)});

    Room(4535).left(4502).right(4522)
        .spot(everywhere, {go(4515)})
        .sight(everywhere, "numbers of the great clock: code of safe 4");

    // The other end of the gallery, with a turn to the right only. The fifth book is pulled here,
    // and the redraw check runs first as in the other close views of books.
    Room(4517).right(4496)
        .overlay(22653, Centre{408.5, 617}, {297, 206}, upstairsRightBookPulled).shows("fifth pulled book")
        .atRedraw({putBooksBack()})
        .spot({305, 460, 488, 685}, {pullBook(upstairsRightBookPulled)})
        .spot(everywhere, {remark(10274)});

    Room(4496).left(4517)
        .overlay(29890, Corner{748, 300}, {26, 38}, upstairsLeftBookPulled).shows("sixth pulled book")
        .spot({418, 908, 0, 720}, {go(4522)})
        .spot({0, 430, 0, 720}, {go(4517)})
        .spot({898, 1280, 0, 720}, {remark(10092)});

    // The brackets are needed, since && binds tighter than ||. terminalFound7 is required together
    // with at least one of the other three: 2 and 7 give message 11002, while 1, 2 and 3 without 7
    // give 10260.
    Room(4478).left(4457).right(4463)
        .overlay(29880, Corner{232, 356}, {116, 96}, leftClockCabOpen).shows("clock of four faces, open")
        .atRedraw({remark(11001)})
        .spot({875, 1280, 350, 630}, {go(4470)})
        .spot(everywhere,
              {when((terminalFound1 || terminalFound2 || terminalFound3) && terminalFound7,
                    {message(11002)}, {message(10260)})});

    Room(4540).left(4506).right(4506)
        .spot(everywhere, {go(4462)});

    Room(4531).left(4512).right(4512)
        .spot(everywhere, {go(4540)});

    // The right edge leads to the same view as turning right, so both ways of moving on agree.
    // Change the spot and the link together. The two spots overlap from 1068 to 1083, where
    // walking on wins.
    Room(4523).left(4488).right(4536)
        .spot({1068, 1280, 0, 720}, {go(4536)})
        .spot({0, 1083, 0, 720}, {remark(10292)});

    Room(4514).left(4536).right(4488)
        .spot({0, 1275, 0, 718}, {go(4531)});

    Room(4487).left(4527).right(4527)
        .spot(everywhere, {go(4539)});

    // The mask is seen from the gallery too, so its picture hangs on the same found test as the
    // views below. Walking on from here starts the way down through 4487 and 4539 to 4508.
    Room(4486).left(4537).right(4513)
        .overlay(21678, Centre{542, 402.5}, {36, 25}, found(atriumDarkKey)).shows("pale mask, gone")
        .spot(everywhere, {go(4487)});
}
