// The player's interface, used by touch in the game as shipped.
#include <SDL_image.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <memory>

#include "LongTexts.h"
#include "game/GameTest.h"
#include "game/Shown.h"
#include "game/SystemRecorder.h"
#include "main/core/Cover.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/game/Game.h"
#include "main/interface/Checklist.h"
#include "main/interface/Inventory.h"
#include "main/interface/MessageBoard.h"
#include "platform/data/Utf8.h"
#include "platform/sound/Sound.h"
#include "platform/stage/Stage.h"
#include "platform/widgets/Dialogs.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

// Plays the interface with touches at screen coordinates and judges it by the texts on the stage,
// the current view and the flags. The fixture turns touches into swipes, taps on a text and
// choices in the menu, while textsOnStage walks the tree of objects to find what can be read. Most
// tests call startPlaying first, which leaves the menu and draws a view. Time passes only where a
// test waits, so the length and place of each wait matter. The camera tests at the end also draw
// offscreen and compare pixels.
struct SeenText {
    std::string text;
    stage::Bounds place;
};

// Collects all texts on the stage that aren't transparent, the lowest layer first.
void collectTexts(const stage::Object& object, std::vector<SeenText>& texts) {
    // Returning here skips the children too, so a text inside a hidden or transparent parent
    // doesn't count as seen.
    if (!object.isVisible() || object.opacity() == 0) return;
    if (!object.text().empty()) texts.push_back({object.text(), object.bounds()});
    for (int i = 0; i < object.childCount(); ++i) collectTexts(object.child(i), texts);
}
std::vector<SeenText> textsOnStage() {
    std::vector<SeenText> texts;
    collectTexts(stage::root(), texts);
    return texts;
}

// Runs without output unless a derived fixture asks for it, as CameraTest does to get real pixels.
class InterfaceTest : public GameTest {
  protected:
    explicit InterfaceTest(application::Output output = application::Output::none)
        : GameTest(Build{}, output) {}

    // The program starts in its menu, so resume has to come before the view can take touches.
    void startPlaying(int view) {
        resume();
        standAt(view);
    }
    void standAt(int view) {
        tarnvel.views->viewSet(view);
        tarnvel.frame->displayImages();
    }
    // Nothing waits between the three touches, so the swipe takes no game time. The finger lifts
    // where it last moved.
    void swipe(double x1, double x2, double y) {
        touch(TouchPhase::began, x1, y);
        touch(TouchPhase::moved, x2, y);
        touch(TouchPhase::ended, x2, y);
    }
    // Places are 122 apart: place 0 is tapped at y 100, place 1 at 222.
    void tapInDrawer(int place) { tap(110, 100 + 122 * place); }
    void answer(int button) {
        tap(dialogs::alertButton(button));
        wait(300);
    }
    void tapText(const std::string& text) {
        // Taps the middle of the first match. Since the lowest layer comes first, a text that is
        // there twice is tapped where the lower one lies.
        for (const SeenText& each : textsOnStage()) {
            if (each.text != text) continue;
            tap((each.place.xMin + each.place.xMax) / 2, (each.place.yMin + each.place.yMax) / 2);
            return;
        }
        // This marks the test as failed but lets it run on.
        ADD_FAILURE() << "nobody sees " << text;
    }
    // In the menu, changes from the language in use to one beside it in the list.
    void chooseLanguage(const std::string& current, const std::string& next) {
        // The button shows the current language in capitals, the list shows names as they are
        // written. All three texts are fetched before the first tap, so the last one is in the
        // language used until then.
        for (const std::string& step :
             {utf8::upper(current), next, tarnvel.texts->messageGet(17770)}) {
            tapText(step);
            wait(300);
        }
    }
    // Compares whole texts in the language now in use. A message that is still being typed letter
    // by letter isn't found.
    bool isSeen(int messageID) const {
        const std::string text = tarnvel.texts->messageGet(messageID);
        const std::vector<SeenText> texts = textsOnStage();
        return std::any_of(texts.begin(), texts.end(),
                           [&](const SeenText& each) { return each.text == text; });
    }
    bool isSet(FlagId flag) const { return tarnvel.flags->isSet(flag); }
    const Display::Buttons& arrows() const { return tarnvel.display->buttons; }
};

TEST_F(InterfaceTest, LeadsFromTheMenuThroughTheTutorial) {
    ASSERT_TRUE(tarnvel.pauseMenu->isOpen());
    resume();
    EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
    expectView(5614);

    tarnvel.flags->set(flag::isNewGame, false);
    standAt(4654);
    tap(arrows().rightView);
    expectView(4655);
    tap(900, 400);  // the way to the sink opens later
    expectView(4655);
    tap(300, 500);
    expectView(4020);
    tap(arrows().backView);
    expectView(4655);

    tap(170, 670);  // the hint button
    wait(600);
    EXPECT_TRUE(tarnvel.checklist->isChecklistShowing);
    tap(640, 20);
    wait(300);
    EXPECT_FALSE(tarnvel.checklist->isChecklistShowing);
    // The same tap led nowhere before. Now that the list of hints has been opened and closed, it
    // leads to the sink.
    tap(900, 400);
    expectView(4653);

    tap(550, 450);
    wait(500);
    tap(640, 360);
    wait(500);
    // Picking up the plunger doesn't equip it: the hand stays in use until the plunger is chosen
    // in the drawer.
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
    swipe(10, 200, 600);
    wait(400);
    tap(640, 360);  // puts the drawer away
    wait(600);
    EXPECT_TRUE(isSeen(10963)) << "it is to be opened again";
    swipe(10, 200, 600);
    wait(400);
    tapInDrawer(0);
    wait(600);
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::plunger);

    tap(50, 670);
    ASSERT_TRUE(tarnvel.pauseMenu->isOpen());
    constexpr sound::Channel stepsChannel = 3;
    for (int step = 0; step < 3; ++step) {
        // Checked before each tap, so the flag may not be set before the third one.
        EXPECT_FALSE(isSet(flag::tutorial12done));
        tap(640, 110);  // the next step of the tutorial: the menu's buttons are off
    }
    // This has to come before the wait, while the sound of steps begun by the last tap would still
    // be playing.
    EXPECT_FALSE(sound::isPlaying(stepsChannel)) << "the player stays at the sink";
    wait(600);
    EXPECT_TRUE(isSet(flag::tutorial12done));
    EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
    expectView(3953);
    tap(arrows().backView);
    expectView(3994);
}

TEST_F(InterfaceTest, ThePauseButtonForgivesAFingerThatTrembles) {
    startPlaying(3994);
    // The long way comes first: it leaves the menu closed, whereas the short one opens it and
    // would spoil a second round. The limit of 20 stands for a bound somewhere between 5 and 25.
    for (double distance : {25.0, 5.0}) {
        touch(TouchPhase::began, 60, 690);
        touch(TouchPhase::moved, 60, 690 - distance);
        touch(TouchPhase::ended, 60, 690 - distance);
        EXPECT_EQ(tarnvel.pauseMenu->isOpen(), distance < 20) << distance;
    }
}

TEST_F(InterfaceTest, ASwipeFromTheLeftEdgeOpensTheDrawerAndAShortTouchActsWhereItBegan) {
    struct {
        double from, to;
        bool opens;
        // These are the bounds of the swipe. From 40 to 91 is 51 and opens the drawer, from 40 to
        // 90 is 50 and counts as a tap. A touch that begins at 41 is no swipe, however far it
        // goes.
        int view;  // where the player ends up; a touch on the left half leads on
    } const cases[] = {{40, 91, true, 5614}, {40, 90, false, 5619}, {41, 300, false, 5619}};
    startPlaying(5614);
    for (const auto& each : cases) {
        // A case that ends as a tap leads to 5619, so each one starts again from 5614.
        standAt(5614);
        swipe(each.from, each.to, 150);
        wait(400);
        EXPECT_EQ(tarnvel.inventory->isListShowing, each.opens) << each.from << " to " << each.to;
        expectView(each.view);
        if (each.opens) tap(900, 300);  // beside the drawer: only closes it
        wait(600);
        expectView(each.view);
    }
    tap(15, 324);  // the tab
    EXPECT_TRUE(tarnvel.inventory->isListShowing);
    wait(400);
    tap(900, 300);
    wait(600);
    // At x 20 the finger is within the strip where swipes begin, yet the button has to get the
    // tap.
    tap(20, 670);  // the left part of the pause button
    EXPECT_TRUE(tarnvel.pauseMenu->isOpen());
}

// A wide screen is black beside the picture.
TEST_F(InterfaceTest,
       ASwipeFromBesideThePictureOpensTheDrawerAndAThumbThatRestsThereHindersNobody) {
    startPlaying(5614);
    // Closes the drawer again if it is open, so that the next touch starts from the bare view.
    const auto expectDrawer = [](bool isOpen) {
        EXPECT_EQ(tarnvel.inventory->isListShowing, isOpen);
        if (!isOpen) return;
        wait(400);
        tap(900, 300);  // beside it
        wait(600);
    };
    touch(TouchPhase::began, 1300, 300, 2);  // one thumb holds the phone
    for (const double y : {150, 324}) {      // the other one swipes, once as far as onto the tab
        SCOPED_TRACE(y);
        // From -40 to 30 is 70, enough for a swipe though it begins outside the picture and
        // reports no movement in between. At y 324 it ends on the tab, which must not count as a
        // second touch that closes the drawer.
        touch(TouchPhase::began, -40, y);
        touch(TouchPhase::ended, 30, y);
        expectDrawer(true);
    }
    touch(TouchPhase::began, -20, 324);
    // From -20 to 20 is 40, too short for a swipe. It ends on the tab, but a tap on the tab has to
    // begin there as well.
    touch(TouchPhase::ended, 20, 324);  // it only rolled
    expectDrawer(false);
    // The second finger stays down beside the picture while the first one taps, and must not take
    // that tap away.
    touch(TouchPhase::began, -20, 324, 2);
    tap(0, 324);  // the tab's outermost pixel
    expectDrawer(true);
    touch(TouchPhase::began, -20, 324, 2);
    tap(1200, 600);
    expectView(5618);
    // The resting finger has gone from -20 to 150, far enough for a swipe. It still opens nothing,
    // since the other finger has meanwhile led the player to another view.
    touch(TouchPhase::ended, 150, 324, 2);
    expectDrawer(false);
}

// As when a scene ends under the finger.
TEST_F(InterfaceTest, AFingerThatWentDownOnSomethingElseMeansNothingAtTheLeftEdge) {
    startPlaying(5614);
    // A swipe, a short touch, and the tab.
    for (const auto& [x, y] : {std::pair{120, 150}, {20, 150}, {30, 324}}) {
        // The finger goes down while the cover is open and lifts after it has gone. Without the
        // cover, going from 20 to 120 would be a swipe of 100, and the short touch would lead to
        // another view. The touch has to be judged by what lay under it when it began.
        Cover scene;
        scene.open();
        touch(TouchPhase::began, 20, y);
        scene.drop();
        touch(TouchPhase::ended, x, y);
        wait(400);
        EXPECT_FALSE(tarnvel.inventory->isListShowing) << "to " << x << ", " << y;
        expectView(5614);
    }
}

TEST_F(InterfaceTest, APullOfTheTabOutlivesARedrawAndAnotherFinger) {
    startPlaying(5614);
    input::setMultitouch(true);  // as the toy blocks leave it
    touch(TouchPhase::began, 20, 324);
    // The redraw comes between the finger's going down and its lifting, so the pull may not depend
    // on the picture that was there at first.
    tarnvel.frame->displayImages();
    // A second finger in the far corner must not end or replace the first one's pull.
    touch(TouchPhase::began, 1279, 1, 2);
    touch(TouchPhase::ended, 150, 324);
    EXPECT_TRUE(tarnvel.inventory->isListShowing);
}

// It may be a scene that starts by itself, or something that another finger has opened.
TEST_F(InterfaceTest, AThumbThatRestsOnTheTabOpensNothingOverWhatHasComeUp) {
    startPlaying(5614);
    touch(TouchPhase::began, 20, 324);
    // The cover opens while the finger is down. Lifting on the same spot would otherwise be a tap
    // on the tab and open the drawer over the scene.
    Cover scene;
    scene.open();
    touch(TouchPhase::ended, 20, 324);
    EXPECT_FALSE(tarnvel.inventory->isListShowing);
}

// The drawer is out of sight before it has finished closing.
TEST_F(InterfaceTest, ADrawerThatClosesCanBeOpenedAgainAtOnce) {
    startPlaying(5614);
    tap(15, 324);  // the tab
    wait(400);
    tap(900, 300);
    // Other tests give the drawer 600 to close. Here the finger goes down 350 after the closing
    // tap and lifts at 590, so the whole swipe falls into the closing.
    wait(350);
    touch(TouchPhase::began, 30, 200);
    wait(240);
    touch(TouchPhase::ended, 230, 200);
    EXPECT_TRUE(tarnvel.inventory->isListShowing);
    expectView(5614);
}

TEST_F(InterfaceTest, TheListShowsWhatIsToBeDoneNowWithItsHints) {
    constexpr int findPlunger = 9554, clearDrain = 9556, hint = 9557;
    startPlaying(3994);
    tarnvel.flags->set(flag::playerOutOfCubbie, true);
    auto openList = [&] {
        tarnvel.checklist->bringListToFront();
        tarnvel.checklist->checklistShow();
        wait(600);
    };
    openList();
    EXPECT_TRUE(isSeen(findPlunger));
    EXPECT_FALSE(isSeen(clearDrain));
    tap(640, 20);
    wait(300);
    // Finding the plunger ends the first task and brings up the next, which the list has to show
    // when it is opened again.
    tarnvel.flags->set(flag::plungerFound, true);
    openList();
    EXPECT_FALSE(isSeen(findPlunger));
    tapText(tarnvel.texts->messageGet(clearDrain));
    wait(300);
    EXPECT_TRUE(isSeen(hint));
    EXPECT_TRUE(isSet(flag::_wasHintUsed));
    // The redraw must not bury the open hint, or the tap on the text below would miss it.
    tarnvel.frame->displayImages();  // as if a timer ran out just now
    tapText(tarnvel.texts->messageGet(58));
    wait(300);
    EXPECT_FALSE(isSeen(hint));
    tap(arrows().leftView);  // the view beneath takes touches again
    expectView(3983);
}

TEST_F(InterfaceTest, TheBoardTypesWholeLettersAndKeepsWordsTogether) {
    startPlaying(3994);
    std::string text;
    // Twenty short and twenty long words alternate. Each Cyrillic letter takes two bytes in UTF-8,
    // so typing byte by byte would tear letters apart.
    for (int i = 0; i < 40; ++i) text += i % 2 ? "длиннющее " : "слово ";
    text += "конец";
    tarnvel.texts->messageSet(9442);
    // Replaces the text of the message just set, so the board types this one instead.
    tarnvel.texts->message = text;
    tarnvel.frame->displayImages();
    wait(1000);
    tarnvel.texts->message = text;  // the same again: typing goes on
    tarnvel.frame->displayImages();
    // The text has 20 times 16 letters and spaces plus 5, which is 325, and at 17 each takes 5525.
    // With the 1000 before, 5625 have passed, just enough. Had the redraw started the typing
    // afresh, only 4625 would count and the end would be missing.
    wait(17.0 * utf8::length(text) - 900);

    std::string typed;
    double wordY = 0;
    bool startsWord = true;
    for (const SeenText& letter : textsOnStage()) {
        // Each typed letter is a text object of its own, so longer texts belong to something else
        // on the stage.
        if (utf8::length(letter.text) != 1) continue;
        // Within a word each letter must lie as high as the one before. After a space the next
        // word may start on a new line.
        if (!startsWord && letter.text != " ") {
            EXPECT_EQ(letter.place.yMin, wordY) << typed;
        }
        typed += letter.text;
        wordY = letter.place.yMin;
        startsWord = letter.text == " ";
        EXPECT_LE(letter.place.xMax, 1280);
        EXPECT_LE(letter.place.yMax, tarnvel.messageBoard->bubbleHeight());
    }
    EXPECT_EQ(typed, text);

    tarnvel.frame->displayImages();  // nothing to say: the view covers the board
    tap(arrows().leftView);
    expectView(3983);
}

TEST_F(InterfaceTest, TheMenuLeadsOutOfTheGameAfterAQuestion) {
    SystemRecorder system;
    // The first round of answers leads to the rating, the second to a text that holds message
    // 3295, and the globe to a web address.
    tapText(tarnvel.texts->messageGet(17829));
    answer(4);
    answer(1);  // thanks
    tapText(tarnvel.texts->messageGet(17829));
    answer(2);
    answer(1);
    tap(655, 675);  // the globe
    answer(2);      // no
    tap(655, 675);
    answer(1);
    // Six answers hand over three things, so the no to the globe's question hands over nothing.
    // The size is asserted because the lines below use the indices.
    ASSERT_EQ(system.handedOver.size(), 3u);
    EXPECT_EQ(system.handedOver[0], "rating");
    EXPECT_NE(system.handedOver[1].find(tarnvel.texts->messageGet(3295)), std::string::npos);
    EXPECT_EQ(system.handedOver[2].substr(0, 8), "https://");
    EXPECT_TRUE(tarnvel.pauseMenu->isOpen());
}

TEST_F(InterfaceTest, WhatIsSetInTheMenuLastsThoughTheGameEndsThere) {
    tapText(tarnvel.texts->messageGet(10594));
    EXPECT_TRUE(isSet(flag::_gameMuted));
    // The program starts anew without a return to the game, so the setting must have been saved in
    // the menu itself.
    restartProgram(Build{});
    EXPECT_TRUE(isSet(flag::_gameMuted));
    EXPECT_EQ(sound::masterVolume(), 0);
}

TEST_F(InterfaceTest, ARedrawThatComesLateDoesNotCoverTheMenu) {
    startPlaying(3994);
    game->books.pullBook(flag::farLeftBookPulled);
    tap(50, 670);
    // Opens the picker and confirms it with the language unchanged, so the late redraw meets a
    // menu that has itself been redrawn.
    tapText("ENGLISH");
    wait(300);
    tapText(tarnvel.texts->messageGet(17770));
    wait(19000);  // the book goes back, and the view is redrawn
    // Proves that the book has gone back during the wait. Otherwise the checks below would say
    // nothing about a late redraw.
    EXPECT_FALSE(isSet(flag::farLeftBookPulled));
    tap(640, 110);
    EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
    expectView(3994);
}

TEST_F(InterfaceTest, ARedrawThatComesLateLeavesWhatWasPickedUpOnTop) {
    startPlaying(3953);
    game->books.pullBook(flag::farLeftBookPulled);
    tap(550, 450);
    EXPECT_TRUE(tarnvel.inventory->isItemShowing);
    wait(19000);  // the book goes back, and the view is redrawn
    EXPECT_TRUE(tarnvel.inventory->isItemShowing);
    // The arrow would lead to another view if the redraw had laid the view over the item. Instead
    // the tap is spent on closing it.
    tap(arrows().backView);  // only puts the item away
    wait(600);
    EXPECT_FALSE(tarnvel.inventory->isItemShowing);
    expectView(3953);
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
    EXPECT_TRUE((*tarnvel.items)[item::plunger].isCarried());
}

TEST_F(InterfaceTest, WhoReturnsToTheTutorialSeesItsNote) {
    startPlaying(4655);
    wait(300);
    ASSERT_TRUE(isSeen(10959));
    restartProgram(Build{});
    tap(640, 110);
    wait(600);
    EXPECT_TRUE(isSeen(10959));
}

// The surge covers the board with a picture of the screen, on which no typing goes on.
TEST_F(InterfaceTest, WhatIsSaidBeforeASurgeIsTypedOutAtOnce) {
    startPlaying(5759);
    tap(750, 250);
    std::string typed;
    // Nothing waits after the tap, so a message still being typed would lack its end here.
    for (const SeenText& letter : textsOnStage()) {
        if (utf8::length(letter.text) == 1) typed += letter.text;
    }
    EXPECT_EQ(typed, tarnvel.texts->messageGet(9976));
}

// Closing them must not redraw: the tutorial counts redraws, and would lose one of its steps.
TEST_F(InterfaceTest, HintsAndMenuTakeTheNoteOfTheTutorialAwayUntilTheNextTap) {
    constexpr int findPlunger = 9554, back = 58, note = 10959;
    startPlaying(4655);
    tarnvel.flags->set(flag::playerOutOfCubbie, true);
    const auto openList = [this] {
        tarnvel.checklist->checklistShow();
        wait(600);
    };
    const auto expectNoteGone = [&](const std::function<void()>& visit) {
        wait(300);
        EXPECT_TRUE(isSeen(note));
        // Keeps hold of the picture of the view. A redraw replaces it, so if it still exists after
        // the visit, closing the list or menu hasn't redrawn anything.
        const stage::Object view = tarnvel.display->viewBackImage;
        visit();
        wait(600);
        EXPECT_TRUE(view.exists());
        EXPECT_FALSE(isSeen(note));
        // The next tap brings the note back, which the following visit expects to see at its
        // start.
        tap(1200, 200);
    };
    expectNoteGone([&] {
        openList();
        tap(640, 20);
    });
    expectNoteGone([&] {
        openList();
        tapText(tarnvel.texts->messageGet(findPlunger));
        wait(600);
        tapText(tarnvel.texts->messageGet(back));
    });
    expectNoteGone([&] {
        tap(50, 670);  // the menu
        tap(640, 110);
    });
}

// Finds the topmost picture of this size.
stage::Bounds placeOf(double width, double height, const stage::Object& in = stage::root()) {
    // Only objects without children can match. Children are searched from the last to the first,
    // as the last lies on top, and a width of 0 means that nothing was found.
    if (in.childCount() == 0 && in.width() == width && in.height() == height) return in.bounds();
    for (int i = in.childCount() - 1; i >= 0; --i) {
        const stage::Bounds place = placeOf(width, height, in.child(i));
        if (place.width() > 0) return place;
    }
    return {};
}

// The lamp stands further to the right the longer the objective is.
TEST_F(InterfaceTest, TheTipAboutHintsPointsAtALampInEachLanguage) {
    constexpr double tip = 101;  // from the arrow's left edge
    startPlaying(4020);
    tarnvel.flags->set(flag::playerOutOfCubbie, true);
    tap(arrows().backView);
    for (const Language& language : Texts::supportedLanguagues()) {
        if (!tarnvel.texts->isTranslated(language.code)) continue;
        tarnvel.texts->language = language.code;
        // The flag is cleared in each round so that the tip comes up again for the next language.
        tarnvel.flags->set(flag::tutorial10done, false);
        tap(170, 670);
        wait(800);
        const stage::Bounds arrow = placeOf(130, 240), lamp = placeOf(75, 50);
        // An arrow that begins at 300 points at 401. A lamp from 370 to 445 has its middle at
        // 407.5, which is 6.5 away and passes.
        EXPECT_NEAR(arrow.xMin + tip, (lamp.xMin + lamp.xMax) / 2, 20) << language.code;
        tap(640, 20);
        wait(600);
    }
}

// No text of the menu leaves the screen or lies over another one.
void expectRoomForAllTexts() {
    const std::vector<SeenText> texts = textsOnStage();
    // An empty stage would pass all checks below, so some texts have to be there.
    EXPECT_GE(texts.size(), 8u);
    for (const SeenText& each : texts) {
        if (each.place.yMin >= 720) continue;  // parked below the screen
        EXPECT_GE(each.place.xMin, 0) << each.text;
        EXPECT_LE(each.place.xMax, 1280) << each.text;
        for (const SeenText& other : texts) {
            if (&other == &each) continue;
            const double width = std::min(each.place.xMax, other.place.xMax) -
                                 std::max(each.place.xMin, other.place.xMin);
            const double height = std::min(each.place.yMax, other.place.yMax) -
                                  std::max(each.place.yMin, other.place.yMin);
            // Two texts overlap only if they do so both ways. From 100 to 300 and from 250 to 400
            // share a width of 50, but if one ends 10 above the other, the height is -10 and the
            // smaller value passes.
            EXPECT_LT(std::min(width, height), 0.01)  // they may touch
                << each.text << " overlaps " << other.text;
        }
    }
}

TEST_F(InterfaceTest, TheMenuHasRoomForLongWordsOfAnotherLanguage) {
    makeLongTexts(packaged, home.path / "long", "de");
    // The program reads its texts from the package, so the new path takes effect with the restart
    // that follows.
    packaged = home.path / "long";
    restartProgram(Build{});
    chooseLanguage("English", "Deutsch");
    EXPECT_EQ(tarnvel.texts->language, "de");
    expectRoomForAllTexts();
    restartProgram(Build{});
    EXPECT_EQ(tarnvel.texts->language, "de") << "the choice lasts";
    expectRoomForAllTexts();
}

TEST_F(InterfaceTest, ARemarkOutlastsHintsAndMenuButNotAnotherLanguage) {
    startPlaying(4041);
    // Taken before there is a remark, as the measure for all later checks.
    const double edge = arrows().upView.y();
    // The arrow makes room for the remark.
    const auto isThere = [&] { return arrows().upView.y() > edge; };
    tap(640, 360);  // knocks at the window
    EXPECT_TRUE(isThere());
    wait(300);
    tarnvel.checklist->checklistShow();
    wait(600);
    tap(640, 20);
    wait(300);
    EXPECT_TRUE(isThere());
    // The first round opens and closes the menu with the language unchanged and must keep the
    // remark, for the second round needs it.
    for (bool isTranslated : {false, true}) {
        tap(50, 670);
        if (isTranslated) chooseLanguage("English", "Deutsch");
        EXPECT_TRUE(isThere()) << "nothing is drawn beneath the menu";
        tap(640, 110);
        wait(600);
        EXPECT_EQ(isThere(), !isTranslated);
    }
}

// Chosen one after the other in the picker, each beside the one in use.
TEST_F(InterfaceTest, TheMenuHasRoomForEveryLanguage) {
    restartProgram(Build{});
    std::string current = "English";
    for (const Language& each : Texts::supportedLanguagues()) {
        const std::string& language = each.nameLocalized;
        if (language == current) continue;
        SCOPED_TRACE(language);
        // The picker is opened by the name of the language in use, so current has to follow each
        // choice.
        chooseLanguage(current, language);
        current = language;
        const std::vector<SeenText> texts = textsOnStage();
        EXPECT_TRUE(std::any_of(
            texts.begin(), texts.end(),
            [name = utf8::upper(language)](const SeenText& seen) { return seen.text == name; }));
        expectRoomForAllTexts();
    }
}

class CameraTest : public InterfaceTest {
  protected:
    CameraTest() : InterfaceTest(application::Output::offscreen) {}

    // The average difference between the pixels of two pictures in this part, from 0 to 255.
    static double difference(const std::string& one, const std::string& other,
                             const SDL_Rect& part) {
        const auto load = [](const std::string& path) {
            // RGB24 gives both pictures three bytes per pixel, whatever their files hold. The
            // loaded surface is freed here, the converted one by its pointer.
            SDL_Surface* loaded = IMG_Load(path.c_str());
            SDL_Surface* surface = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGB24, 0);
            SDL_FreeSurface(loaded);
            return std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>(surface, SDL_FreeSurface);
        };
        const auto a = load(one), b = load(other);
        // Pictures that are missing or differ in size count as wholly different.
        if (!a || !b || a->w != b->w || a->h != b->h) return 255;
        double sum = 0;
        for (int y = part.y; y < part.y + part.h; ++y) {
            // Rows may be padded, so the step from one to the next is the pitch and not three
            // times the width.
            const auto* rowA = static_cast<const Uint8*>(a->pixels) + y * a->pitch;
            const auto* rowB = static_cast<const Uint8*>(b->pixels) + y * b->pitch;
            // Counts bytes, not pixels: a part that starts at 50 and is 1180 wide runs from 150 up
            // to 3690.
            for (int x = 3 * part.x; x < 3 * (part.x + part.w); ++x) {
                sum += std::abs(rowA[x] - rowB[x]);
            }
        }
        return sum / (3.0 * part.w * part.h);
    }
};

TEST_F(CameraTest, TakesThePictureOfTheViewWithoutInterfaceAndOffersToShareIt) {
    SystemRecorder system;
    restartProgram(Build{});  // asks what the system can share
    chooseLanguage("English", "Deutsch");
    startPlaying(3994);
    tarnvel.texts->messageSet(9442);
    tarnvel.frame->displayImages();  // the board lies over the view
    swipe(10, 200, 600);
    wait(400);
    tapInDrawer(0);
    wait(300);
    EXPECT_TRUE(isSeen(15419)) << "the caption is in the language that was chosen";
    wait(400);

    const std::string picture = storage::pathOf("caps_3994.jpg", storage::caches);
    const SDL_Rect insideTheFrame{50, 50, 1180, 500}, captions{300, 580, 680, 80};
    const std::string view = packaged + "/gameimages/3994.jpg";
    // A small difference is allowed, as JPEG loses detail. Keep this check beside the next one: a
    // missing picture gives 255, which fails here but would pass there.
    EXPECT_LT(difference(picture, view, insideTheFrame), 6);
    EXPECT_GT(difference(picture, view, captions), 20);

    EXPECT_TRUE(isScreenUpToDate());
    tap(arrows().leftView);  // the question waits for an answer
    expectView(3994);
    answer(1);
    EXPECT_EQ(system.handedOver, std::vector<std::string>{"caps_3994.jpg"});
    tap(arrows().leftView);
    expectView(3983);
}

}  // namespace
