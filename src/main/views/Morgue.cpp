// The morgue: the first level, and the tutorial that leads through its first steps.
#include "main/flags/Morgue.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/ItemList.h"
#include "main/core/Reports.h"
#include "main/online/Online.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"
#include "tarnvel/swipeInventory/SwipeInventory.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// Leaving the drain view 4020 during the tutorial calls this. Without the heads-up display,
// tutorial10done is set at once, so room 4655 skips note 10966 and opens the way to the plunger.
// With it, that flag stays unset here, and 4655 keeps pointing to the button until it is set.
void showHintButton() {
    tarnvel.ziridEVA->ShowHintButton();
    // Only the heads-up display has one.
    if (!tarnvel.switches->useZiridEVA) tarnvel.flags->set(tutorial10done, true);
}

// Runs when the player takes an item in hand from the drawer, after drawerShown() has attached it.
void itemEquipped() {
    printToConsole("TUTORIAL: FIRING ITEM EQUIPPED LISTENER");
    tarnvel.flags->set(tutorial7done, true);
    tarnvel.flags->set(tutorial8done, true);
    // The redraw comes after the flags, because room 4653 picks its next note from them. With
    // tutorial7done set it moves on to showHeldItem(); without it, it would call teachDrawer()
    // again.
    tarnvel.frame->displayImages();
}

// The second step of the drawer lesson: the drawer is open, and the note now points to the item in
// it.
void drawerShown() {
    const bool left = tarnvel.swinventory->sideOfScreen == -1;
    // Clears the note that asked for the drawer to be opened, which would otherwise stay beside
    // the new one.
    tarnvel.notes->deleteNotes();
    // The note is mirrored to suit the drawer's side: at -50 with an arrow to the left when
    // sideOfScreen is -1, otherwise at 50 with an arrow to the right.
    tarnvel.notes->notesAdd(left ? -50 : 50, -250, 10964, NoteArrow::none,
                            left ? NoteArrow::left : NoteArrow::right);
    printToConsole(left ? "TUTORIAL: DISPLAYING NOTE FOR INVENTORY ITEM (LEFT)"
                        : "TUTORIAL: DISPLAYING NOTE FOR INVENTORY ITEM (RIGHT)");
    tarnvel.notes->displayNotes();
    // Attached here and not in teachDrawer(), so taking an item counts for the lesson once the
    // drawer has been shown.
    tarnvel.swinventory->itemEquippedPublicListener = itemEquipped;
}

// If the drawer is closed with nothing taken in hand, the lesson starts over: the redraw of room
// 4653 finds tutorial7done unset and calls teachDrawer() again.
void drawerHidden() {
    // Once an item is in hand the lesson has moved on, and closing the drawer must not wipe the
    // note that showHeldItem() put up.
    if (tarnvel.flags->isSet(tutorial7done)) return;
    tarnvel.notes->deleteNotes();
    printToConsole("TUTORIAL: FIRING INVENTORY HIDDEN LISTENER");
    tarnvel.frame->displayImages();
}

void showHeldItem() {
    tarnvel.notes->notesAdd(130, -50, 10965, NoteArrow::down, NoteArrow::right);
    printToConsole("TUTORIAL: DISPLAYING NOTE FOR EQUIPPED ITEM");
    // The drawer lesson ends here, so opening or closing the drawer later no longer brings up
    // tutorial notes.
    tarnvel.swinventory->clearPublicListeners();
    tarnvel.notes->displayNotes();
    // With this set, the next redraw of room 4653 goes past this note to the one for the pause
    // button.
    tarnvel.flags->set(tutorial9done, true);
}

// The player has to open the drawer and take the plunger in hand.
void teachDrawer() {
    if (!tarnvel.switches->useSwipeInventory) {
        // Without the drawer, the item in hand opens a list, and the next note points to that item.
        tarnvel.flags->set(tutorial7done, true);
        // These are the same two flags that itemEquipped() sets, so both kinds of inventory leave
        // the tutorial in the same state.
        tarnvel.flags->set(tutorial8done, true);
        return showHeldItem();
    }
    tarnvel.notes->notesAdd(-190, 0, 10963, NoteArrow::none, NoteArrow::left);
    // From here the lesson is driven by the drawer: showing it leads to drawerShown(), and hiding
    // it too early leads back to this function by way of a redraw.
    tarnvel.swinventory->inventoryHiddenPublicListener = drawerHidden;
    tarnvel.swinventory->inventoryShownPublicListener = drawerShown;
    printToConsole("TUTORIAL: DISPLAYING NOTE FOR INVENTORY");
}

// Room 3934 runs this through call() in the same step that sets tutorial19done, so it isn't
// repeated on later redraws of that room.
void endTutorial() { tarnvel.online->endTutorial(); }

// Takes the message number first, while notesAdd() takes the position first and the number third.
const auto pointLeftDown = [](int id, double x, double y) {
    return note(id, x, y, NoteArrow::down, NoteArrow::left);
};

}  // namespace

// clang-format off
void addMorgueRooms() {
    // The tutorial runs through these rooms by numbered flags: 4655 to the drain 4020, back to
    // 4655, on to the plunger in 4653, and later from 5602 to its end in 3934. A condition between
    // a spot's area and its actions makes the spot count just while it holds, which is how the
    // tutorial keeps the player on this path.
    beginArea("morgue");

    // The drawer is unlocked, opened and emptied in 4004; this view just mirrors its state. The
    // crowbar's patch 22405 also covers the token's place, which works because 4004 hands out the
    // token before the crowbar.
    Room(3932, "the locked cubbie").packaged().rightShift(3999).back(3998)
        .overlay(20186, Corner{0, 379}, {597, 341}, cubbieOpen)
            .shows("drawer 41, open with crowbar and zodiacAries")
        .overlay(22404, Corner{369, 535}, {54, 51}, found(zodiacAries))
        .overlay(22405, Corner{184, 499}, {322, 163}, found(crowbar))
        .spot({283, 548, 395, 640}, {go(4004)})
        .spot({1165, 1280, 0, 720}, {go(3999)})
        .spot(everywhere, {when(cubbieOpen, {message(9448)}, {message(9266)})})
        .sight({300, 470, 499, 566}, "crowbar")
        .sight({377, 415, 545, 583}, "zodiacAries");

    // From tutorial17done until tutorial19done the normal spots are off, and the empty one at the
    // end takes the taps instead. The two conditions are exact opposites and must be changed
    // together. The redraw that finds tutorial18done set ends the tutorial, and by setting
    // tutorial19done it both frees the spots and keeps the achievement from being given again.
    Room(3934, "the morgue's instrument side").packaged().left(3994).right(3998)
        .atRedraw({when(tutorial18done && !tutorial19done,
                        {removeNotes(), note(10975, 0, 0), set(tutorial19done), achievement(1),
                         call(endTutorial), log("TUTORIAL: COMPLETED")})})
        .spot({128, 465, 235, 378}, !tutorial17done || tutorial19done, {go(3939)})
        .spot({0, 148, 0, 720}, !tutorial17done || tutorial19done, {go(3994)})
        .spot({1115, 1280, 0, 720}, !tutorial17done || tutorial19done, {go(3998)})
        .spot(everywhere, !tutorial17done || tutorial19done, {remark(9448)})
        .spot(everywhere, tutorial17done && !tutorial19done, {});

    Room(3939, "the instruments").packaged().back(3934)
        .atRedraw({remark(9245)})
        .spot(everywhere, {remark(9245)});

    // Room 4653 shows the same plunger during the tutorial. Both test found(plunger), so it can be
    // taken once, in whichever view comes first.
    Room(3953, "the plunger").packaged().back(3994)
        .overlay(20156, Corner{441, 367}, {30, 46}, found(plunger))
            .shows("plunger in the sink, gone")
        .overlay(20157, Corner{427, 345}, {169, 222}, found(plunger))
            .shows("plunger in the sink, gone")
        .overlay(30059, Corner{440, 330}, {240, 225}, found(plunger))
            .shows("plunger in the sink, gone")
        .spot({483, 635, 353, 570},
              {when(!found(plunger), {pickUp(plunger), set(plungerFound), objective(1689)},
                    {message(9443)})})
        .spot({293, 1280, 218, 628}, {message(9443)})
        .spot(everywhere, {remark(9442)});

    // Each spot waits for tutorial2done, which room 4655 sets when it is drawn. Until then taps in
    // this view lead nowhere.
    Room(3983, "the morgue, towards the elevator").packaged().left(3998).right(3994)
        .overlay(20207, Corner{1126, 647}, {154, 73}, boodDrained)
            .shows("basin in the floor, empty, key in the drain")
        .overlay(20201, Corner{129, 573}, {23, 15}, morgueElevatorOpened)
            .shows("elevator of the morgue, open")
        .overlay(20203, Corner{0, 97}, {282, 475}, morgueElevatorOpened)
            .shows("elevator of the morgue, open")
        .spot({995, 1280, 495, 720}, tutorial2done, {go(3994)})
        .spot({998, 1280, 0, 493}, tutorial2done, {go(3985)})
        .spot({0, 298, 78, 588}, tutorial2done, {go(3999)})
        .spot({0, 180, 493, 720}, tutorial2done, {go(3998)})
        .spot(everywhere, tutorial2done, {remark(9265)});

    // This overlay tests bloodDrained, while 3983, 3994 and 4020 test boodDrained. They are two
    // separate flags, and 4020 sets both in one action so that the views agree; setting just one
    // would leave the basin full in some of them.
    Room(3985, "the corner by the drain").packaged().rightShift(3994)
        .overlay(20190, Corner{835, 245}, {415, 292}, bloodDrained)
            .shows("basin in the floor, empty, key in the drain")
        .spot({0, 805, 0, 720}, {remark(9446)})
        .spot({800, 1280, 0, 720}, {remark(9243)});

    // The small patch 22402 lies inside the drained basin's picture 20204 and removes the key from
    // it, so it has to stay after it in the list.
    Room(3994, "the morgue, towards the drain").packaged().left(3983).right(3934)
        .overlay(20204, Corner{81, 358}, {465, 278}, boodDrained)
            .shows("basin in the floor, empty, key in the drain")
        .overlay(22401, Corner{868, 369}, {123, 40}, found(plunger))
            .shows("plunger in the sink, gone")
        .overlay(22402, Corner{485, 376}, {50, 44}, found(morgueKey))
            .shows("basin in the floor, empty")
        .spot({0, 148, 0, 490}, {go(3985)})
        .spot({778, 1095, 158, 720}, {go(3953)})
        .spot({115, 785, 165, 720}, {go(4020)})
        .spot(everywhere, {remark(9442)});

    Room(3998, "the wall of cubbies and the elevator").packaged().left(3934).right(3983)
        .overlay(20166, Corner{782, 172}, {176, 443}, morgueElevatorOpened)
            .shows("elevator of the morgue, open")
        .overlay(20200, Corner{301, 392}, {289, 292}, cubbieOpen)
            .shows("drawer 41, open with crowbar and zodiacAries")
        .overlay(22406, Corner{383, 434}, {156, 65}, found(crowbar))
        .spot({348, 755, 148, 538}, {go(3932)})
        .spot({778, 1010, 140, 630}, {go(3999)})
        .spot(everywhere, {remark(9265)})
        .sight({388, 478, 440, 497}, "crowbar");

    // The button's spot overlaps the door's between x 828 and 898 and comes first, so a tap there
    // presses the button. Forcing the door needs the crowbar in hand, not just found. The flag,
    // the objective and the loss of the crowbar are handed to the blur effect as its actions, and
    // a further tap on the open door goes to 4073.
    Room(3999, "the elevator door").packaged().leftShift(3932).back(3998)
        .overlay(20198, Corner{359, 0}, {453, 720}, morgueElevatorOpened)
            .shows("elevator of the morgue, open")
        .spot({0, 205, 0, 720}, {go(3932)})
        .spot({828, 988, 500, 688}, {play("ElevatorButtonUpDown"), message(9440)})
        .spot({365, 898, 0, 720},
              {when(morgueElevatorOpened, {go(4073)},
                    {when(holding(crowbar),
                          {play("MorgeElevatorOpening"),
                           zoomBlurShake(1000, {set(morgueElevatorOpened), objective(1695),
                                                drop(crowbar)})},
                          {message(9440)})})})
        .spot(everywhere, {remark(9265)});

    // One spot carries the whole sequence, one step per tap. With the key in hand, the first tap
    // unlocks the drawer and uses up the key, the second opens it, the third takes the token and
    // the fourth the crowbar, which also completes the mandatory goal; after that she says 9448.
    // Dropping the key matters: while it is held, its branch is tried before cubbieUnlocked, and
    // the drawer would be unlocked again instead of opened.
    Room(4004, "the locked cubbie, close").packaged().back(3932)
        .overlay(20238, Corner{0, 143}, {1004, 577}, cubbieOpen)
            .shows("drawer 41, open with crowbar and zodiacAries")
        .overlay(20246, Corner{0, 143}, {1004, 577}, found(zodiacAries))
        .overlay(20161, Corner{0, 143}, {1004, 577}, found(crowbar))
        .atRedraw({when(cubbieUnlocked && !cubbieOpen, {message(11132)})})
        .spot({298, 865, 260, 718},
              {when(cubbieOpen,
                    {when(!found(zodiacAries),
                          {pickUp(zodiacAries), set(shape1Found), objective(1693)},
                          {when(!found(crowbar),
                                {pickUp(crowbar), set(crowbarTaken), objective(1694),
                                 mandatoryCompleteQuietly()},
                                {message(9448)})})},
                    {when(holding(morgueKey),
                          {play("DoorLockUnlockGeneral"), set(cubbieUnlocked), message(11132),
                           drop(morgueKey)},
                          {when(cubbieUnlocked,
                                {set(cubbieOpen), objective(1692), play("Cubbie_Open_2"),
                                 blurShake(10, 1000)},
                                {staysLocked()})})})})
        .spot({0, 1280, 0, 725}, {remark(9265)})
        .sight({359, 799, 420, 680}, "crowbar")
        .sight({545, 665, 585, 705}, "zodiacAries");

    // Until tutorial12done, going back leads to 4655 instead of 3994 and brings up the hint
    // button. Drawing the view sets tutorial3done, which turns off the spot in 4655 that led here.
    // The drain's spot lies inside the wide one, so it must come first: the plunger works there,
    // and beside it just makes a sound. Draining sets both flags and takes the plunger away, and
    // the next tap on the drain takes the key.
    Room(4020, "the drain").packaged()
        .back(3994,
              {when(!tutorial12done, {go(4655), set(tutorial5done), call(showHintButton)})})
        .overlay(20237, Corner{0, 213}, {1088, 432}, boodDrained)
            .shows("basin in the floor, empty, key in the drain")
        .overlay(20239, Corner{0, 213}, {1088, 432}, found(morgueKey))
            .shows("basin in the floor, empty")
        .atRedraw({set(tutorial3done), when(!tutorial5done && !tutorial10done,
                                            {note(10961, 290, -60, NoteArrow::down)})})
        .spot({833, 1013, 360, 483},
              {when(boodDrained,
                    {when(!found(morgueKey),
                          {pickUp(morgueKey), set(morgueKeyFound), objective(1691)},
                          {message(9445)})},
                    {when(holding(plunger),
                          {set(boodDrained), drop(plunger), play("PlungerinMorgue"),
                           set(bloodDrained), objective(1690)},
                          {message(9246)})})})
        .spot({0, 1135, 198, 653},
              {when(holding(plunger), {message(10386), play("PlungerinMorgue_noDrain")},
                    {when(boodDrained, {message(10440)}, {message(9246)})})})
        .spot(everywhere, {remark(9265)});

    // Each redraw shows the lesson for the first flag still unset: 6 to take the plunger, 7 to
    // open the drawer and equip it, 9 for the item in hand, 12 for the pause button. Taking the
    // plunger sets 6; 7 and 9 are set by the functions above; 12 isn't set in this view.
    Room(4653, "the plunger, during the tutorial").packaged()
        .overlay(22788, Corner{427, 345}, {169, 222}, found(plunger))
            .shows("plunger in the sink, gone")
        .overlay(30060, Corner{440, 330}, {240, 225}, found(plunger))
            .shows("plunger in the sink, gone")
        .atRedraw({when(!tutorial6done,
                        {pointLeftDown(10962, 300, -200),
                         log("TUTORIAL: DISPLAYING NOTE FOR PLUNGER")},
                        {when(!tutorial7done, {call(teachDrawer)},
                              {when(!tutorial9done, {call(showHeldItem)},
                                    {when(!tutorial12done,
                                          {pointLeftDown(10967, -200, 80),
                                           log("TUTORIAL: DISPLAYING NOTE FOR PAUSE BUTTON")})})})})})
        .spot({400, 698, 303, 613},
              {when(!found(plunger), {pickUp(plunger), set(tutorial6done), set(plungerFound),
                                      objectiveQuietly(1689)})})
        .spot(everywhere, {});

    // The spot to the drain closes at tutorial3done and the one to the plunger opens at
    // tutorial10done. In between, after the drain has been seen, neither leads on, and note 10966
    // asks for the objectives button. Note 10960 then follows until tutorial4done is set.
    Room(4655, "the morgue at the tutorial's start").packaged()
        .atRedraw({set(tutorial2done),
                   when(!tutorial3done && !tutorial10done,
                        {note(10959, -230, -200, NoteArrow::down)},
                        {when(!tutorial10done,
                              {pointLeftDown(10966, -90, 80),
                               log("TUTORIAL: DISPLAYING NOTE FOR OBJECTIVES/HINTS BUTTON")},
                              {when(!tutorial4done, {note(10960, -120, -250, NoteArrow::down,
                                                          NoteArrow::right)})})})})
        .spot({0, 560, 290, 710}, !tutorial3done, {go(4020)})
        .spot({785, 1058, 300, 485}, tutorial10done, {go(4653)})
        .spot(everywhere, {});

    // Where the player is after leaving the first elevator panel. Here the tutorial asks for the
    // notepad to be opened again.
    Room(5602, "in front of the elevator, after the first panel").packaged()
        .atRedraw({when(tutorial17done && !tutorial18done, {pointLeftDown(11135, 10, 80)})})
        .spot(everywhere, {})
        .sight(everywhere, "elevator of the morgue, open");
}
