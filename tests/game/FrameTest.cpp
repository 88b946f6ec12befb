// The frame: what a redraw shows and in which order, what the start says, captions, hints, timed
// events, and the developer console.
#include <gtest/gtest.h>

#include <stdexcept>

#include "game/LayersTest.h"
#include "kvoCustomCode/General.h"
#include "main/core/Console.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/interface/Checklist.h"
#include "main/interface/Notes.h"
#include "main/views/Rooms.h"
#include "platform/stage/Node.h"
#include "platform/widgets/Dialogs.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

// Plays the game through taps, keys, typed commands and calls into its parts, then reads the
// outcome from the stage, the log and the state behind `tarnvel`. The fixture turns a picture's
// name or a stage object into an index among the root's children, so questions of what covers what
// become comparisons of numbers, with -1 for a layer that isn't there. Time passes by `wait`, so a
// test can look just before and just after a moment that matters. The console's tests build on the
// same fixture and add key presses and command lines.
class FrameTest : public LayersTest {
  protected:
    using GameTest::tap;
    // Declaring `tap` here would hide the inherited versions for coordinates and for objects; the
    // using-declaration above keeps them callable.
    void tap(stage::Point point) { tap(point.x, point.y); }

    static const Display& display() { return *tarnvel.display; }

    // Looks at the node itself, then depth first at what lies below it, so a picture deep inside a
    // group still counts for the group.
    static bool holds(const stage::Node& node, const stage::PictureRef& picture) {
        return node.picture == picture ||
               std::any_of(node.children.begin(), node.children.end(),
                           [&](const stage::Node* child) { return holds(*child, picture); });
    }
    // Returns the layer's place among the others, counted from the lowest, or -1 if it isn't there.
    static int height(const std::string& picture) {
        const stage::PictureRef wanted = stage::openPicture(picture, storage::resources);
        // Without this, an empty reference would match a node that has no picture, and a misspelt
        // name would seem to be on the stage.
        if (!wanted) return -1;
        // Runs from the top down, so if several layers hold the picture, the highest of them
        // counts.
        for (int i = stage::root().childCount() - 1; i >= 0; --i) {
            if (holds(*stage::Node::of(stage::root().child(i)), wanted)) return i;
        }
        return -1;
    }
    // Compares direct children of the root and doesn't look into groups: an object inside a group
    // gives -1.
    static int height(const stage::Object& object) {
        for (int i = 0; i < stage::root().childCount(); ++i) {
            if (stage::root().child(i) == object) return i;
        }
        return -1;
    }
    static std::string filterOf(const stage::Object& object) {
        const stage::Node& node = *stage::Node::of(object);
        return node.filter ? node.filter->name : "";
    }
};

TEST_F(FrameTest, TwoRoomsAreTappedThrough) {
    tap(display().buttons.rightView);
    expectView(nextRoom);
    const int below = height(display().viewBackImage);
    // Passes if the arrow lies beneath the background, and also if it has left the root, since -1
    // is below any index.
    EXPECT_LT(height(display().buttons.rightView), below) << "this room has no such arrow";
    EXPECT_GT(height(display().buttons.leftView), below);
    tap(display().buttons.backView);
    expectView(room);

    EXPECT_TRUE(display().overview.empty());
    tap(overlaysSpot);
    ASSERT_EQ(display().overview.size(), 2u);
    EXPECT_EQ(display().overview[0].bounds(), (stage::Bounds{250, 420, 460, 570}));
    tap(filterSpot);
    EXPECT_EQ(filterOf(display().viewBackImage), "contrast");
    // The filter has to reach the overlays too, or they would stand out from the background.
    EXPECT_EQ(filterOf(display().overview[1]), "contrast");
    tap(filterSpot);
    EXPECT_EQ(filterOf(display().viewBackImage), "");
    // A handle of its own, because the list may no longer hold this overlay after the tap, and the
    // test still has to ask whether it is gone from the stage.
    const stage::Object first = display().overview[0];
    tap(overlaysSpot);
    EXPECT_FALSE(first.exists());

    const double arrow = display().buttons.upView.y();
    tap(messageSpot);
    EXPECT_EQ(tarnvel.texts->message, "") << "the board has taken it";
    EXPECT_GT(display().buttons.upView.y(), arrow) << "it makes room for the board";
    tap(640, 600);
    // Compared exactly, so a shift that is not fully undone shows up here. The tap that puts the
    // board away must not lead to another room either.
    EXPECT_EQ(display().buttons.upView.y(), arrow);
    expectView(room);
}

TEST_F(FrameTest, LayersLieInTheirOrder) {
    tap(overlaysSpot);
    tap(captionSpot);
    tarnvel.console->showConsole();
    tarnvel.checklist->card.showCompletionCard(9597);
    tarnvel.notes->notesAdd(0, 0, 9433);
    tarnvel.texts->messageSet(9433);
    // Redraws once more with everything open, so that the order is checked among all these layers
    // together.
    tarnvel.frame->displayImages();

    const auto& buttons = display().buttons;
    const auto& masks = tarnvel.frame->masks;
    // Sorted from the lowest to the highest. A new layer needs its row at the place where it
    // should lie; the names serve the failure messages.
    const std::pair<const char*, int> layers[] = {
        {"view", height(display().viewBackImage)},
        {"overlay", height(display().overview[0])},
        {"later overlay", height(display().overview[1])},
        {"left arrow", height(buttons.leftView)},
        {"right arrow", height(buttons.rightView)},
        {"up arrow", height(buttons.upView)},
        {"back arrow", height(buttons.backView)},
        {"inventory icon", height(buttons.inventoryIcon)},
        {"message board", height("tarnvelflexibles/message.board.left.png")},
        {"drawer", height("tarnvelflexibles/swinventory.inventoryframe.png")},
        {"note", height("tarnvelflexibles/notes.background.png")},
        {"completion card", height("tarnvelflexibles/objective.popup.png")},
        {"heads-up display", height("tarnvelflexibles/ziridEVA.buttonPause.png")},
        {"objectives", height("tarnvelflexibles/ziridEVA.objectiveFrame.png")},
        {"upper mask", height(masks.top)},
        {"lower mask", height(masks.bottom)},
        {"right mask", height(masks.right)},
        {"left mask", height(masks.left)},
        {"caption", height(tarnvel.sound->caption)},
        {"console", height(tarnvel.console->consoleGroup)},
    };
    // Starts at -1, so that a missing first layer fails as well. Places may have gaps but must
    // rise: with 0, 3, -1, 5 the third fails, `below` falls back to -1, and the fourth passes, so
    // one missing layer gives one failure.
    int below = -1;
    for (const auto& [name, place] : layers) {
        EXPECT_GT(place, below) << name;
        below = place;
    }
}

// Without a motion sensor, the room's rocket is already built.
TEST_F(FrameTest, AHintShowsTheRoomAsItIsOnThisMachine) {
    constexpr int buildTrain = 1732;
    HintViewer hints;
    for (const bool hasSensor : {true, false}) {
        // Set before the hint opens, since the hint picks its picture by this flag.
        tarnvel.flags->set(flag::deviceHasAccelerometer, hasSensor);
        hints.doHints(buildTrain, 0);
        // Both pictures are checked in both rounds. A picture that can't be opened gives -1 too,
        // but would then fail in the round that expects it.
        EXPECT_EQ(height("tarnvel/hints/002756_Hint.jpg") >= 0, hasSensor);
        EXPECT_EQ(height("tarnvel/hints/002756_HintWithoutSensor.jpg") >= 0, !hasSensor);
        // Closes the hint; otherwise the first round's picture could still be found in the second.
        tap(440, 550);  // back
    }
}

TEST_F(FrameTest, TheStartTellsItsStatusInOrder) {
    restartProgram(Build{.downloadsPictures = true});
    const std::string& log = tarnvel.reports->debugMessagesLong;
    const std::string expected = R"(
================
GAME.START!
.. shortcode  -> VL.MOSK2
.. version   -> 70.1
.. market   -> GOOGLE
.. mode    -> PRODUCTION
.. scale    -> LETTERBOX
.. orientation -> LANDSCAPERIGHT
================


GAME.LOAD!

BOOT.LANGUAGE_SET!
.. name   -> English
.. local  -> English
.. language -> en
.. size   -> 1
MUSIC MANAGER - INITIALIZING - RESERVING 6 channels!

=====STATUS CHECK=====
BACKBONE: ON
FIREBASE ANALYTICS: ON
AGECHECK: ON
TARGET AUDIENCE: adults
.. PLAYER.MATURITY: children
.. BLOCK.CHILDREN: YES <- WARNING!
.. BLOCK.TEENS: YES <- WARNING!
.. BLOCK.ADULTS: NO
NEWS: OFF  <- :(
CAROUSEL: OFF  <- :(
ADS: OFF  <- :(
AD MEDIATION: ON
NOTES: ON
CAMERA: ON
PARTICLES: ON
GAME CENTER: ON
SWIPEABLE INVENTORY: ON
HEADS-UP DISPLAY: ON
EXTRA SPLASH MESSAGE: ON
NPC TEXT ANIMATION: ON
UTF-8 PLUGIN: ON
PERSISTENT PARTICLES: ON
VIEW FILTER EFFECTS: ON
HIDE ANDROID BUTTONS: ON
PREFER iOS GESTURES TO GAME: ON
TRACK IF HINTS USED: ON
CENTRED OBJECTIVES FORMAT: ON
REMOTE ASSET DOWNLOADS: ON
=======END=======
.. maturity level now: children
)";
    // Finds the block by its first 20 characters, the opening rule and the start of the next line.
    // If they are missing, `find` gives npos, for which `substr` would throw; the log's size gives
    // an empty text instead, and the comparison fails readably.
    const size_t start = std::min(log.find(expected.substr(0, 20)), log.size());
    EXPECT_EQ(log.substr(start, expected.size()), expected);
    EXPECT_NE(log.find("Tarnvel is 100% ready", start), std::string::npos);
}

TEST_F(FrameTest, TheLogTellsWhenTheGameWasAway) {
    application::suspend();
    application::resume();
    // The test lets no time pass before it reads the log, so both events have to be logged at
    // once.
    const std::string log = plainLog();
    EXPECT_LT(log.find("PHONE.EVENT -> applicationSuspend\n"),
              log.find("PHONE.EVENT -> applicationResume\n"));
}

TEST_F(FrameTest, ACaptionStaysForFourFifthsOfItsSound) {
    constexpr const char* line = "gameaudio/voices/do_you_know_me.mp3";
    const double time = 0.8 * tarnvel.sound->soundLoad(line).duration();
    // The waits below need this: `time - 350` has to be positive, and the second request has to
    // come while the first caption still stands.
    ASSERT_GT(time, 500);
    const stage::Object& caption = tarnvel.sound->caption;
    // A muted sound doesn't play, but its caption has to last just as long.
    for (bool muted : {false, true}) {
        SCOPED_TRACE(muted ? "muted" : "heard");
        tarnvel.flags->set(flag::_gameMuted, muted);
        const sound::Channel channel = sound::freeChannel();
        tarnvel.sound->soundFileCaptioned(line, 9433);
        EXPECT_EQ(sound::isPlaying(channel), !muted);
        // A copy, because `caption` is a reference to the member and would follow a replacement,
        // so comparing it with itself would prove nothing.
        const stage::Object shown = caption;
        wait(300);
        tarnvel.sound->soundFileCaptioned(line, 9266);
        EXPECT_EQ(caption, shown) << "one at a time";
        // Counted from the first request. If `time` is 1000, the caption is looked at after 950
        // ms, still full, after 1250, fading, and after 1550, gone. Had the second request begun
        // the time anew, it would stay full until 1300, and the check at 1250 would fail.
        wait(time - 350);
        EXPECT_EQ(caption.opacity(), 1);
        wait(300);
        EXPECT_GT(caption.opacity(), 0);
        EXPECT_LT(caption.opacity(), 1);
        wait(300);
        EXPECT_FALSE(caption.exists());
    }
}

TEST_F(FrameTest, ATimedEventSwallowsTapsAndLeavesTheRedrawToItsCallback) {
    General& general = *tarnvel.fns;
    for (bool redraws : {true, false}) {
        const stage::Object before = display().viewBackImage;
        general.PlayTimedEvent("gameaudio/AxeHittingStone.mp3", 1450, [&] {
            tarnvel.views->viewSet(nextRoom);
            if (redraws) tarnvel.frame->displayImages();
        });
        tarnvel.frame->displayImages();  // the redraw of the tap that began it
        // The event lasts 1450 ms: the tap comes at 1400, while taps are still swallowed, and the
        // next look at 1500, after the callback.
        wait(1400);
        tap(display().buttons.rightView);
        expectView(room);
        wait(100);
        EXPECT_FALSE(general.areTapsBlocked());
        expectView(nextRoom);
        // A new background object is the sign of a redraw. Without one from the callback, the
        // view's number has changed but the old background still stands, so the event itself adds
        // no redraw.
        EXPECT_EQ(display().viewBackImage == before, !redraws);
        tap(display().buttons.backView);
        expectView(room);
    }
    const int objects = stage::root().childCount();
    // Blocking doesn't count its calls: one release ends two blocks. If the second call left
    // something on the root, the number of children would have grown.
    general.BlockAllTapEvents();
    general.BlockAllTapEvents();
    general.AllowAllTapEvents();
    EXPECT_EQ(stage::root().childCount(), objects);
}

TEST_F(FrameTest, TapsAreBlockedAsLongAsTheLastOfSeveralEffectsLastsAndNoLonger) {
    restartProgram(Build{});  // which survives errors
    resume();
    Effects& effects = game->effects;
    // The first effect ends at 100 ms and begins the second, which lasts until about 400. At 200
    // something must still lie on top, though the first is over; at 450 nothing may.
    effects.DoZoomBlurShake(100, [&] { effects.DoZoomBlurShake(300, [] {}); });
    wait(200);
    EXPECT_FALSE(tarnvel.frame->onTop.empty());
    wait(250);
    EXPECT_TRUE(tarnvel.frame->onTop.empty());

    // An error in the callback must not leave the taps blocked, nor keep the next effect from
    // reaching its own callback.
    effects.DoZoomBlurShake(100, [] { throw std::runtime_error("a fault in a rule"); });
    wait(150);
    EXPECT_TRUE(tarnvel.frame->onTop.empty());
    bool goesOn = false;
    effects.DoZoomBlurShake(100, [&] { goesOn = true; });
    wait(150);
    EXPECT_TRUE(goesOn);
}

class ConsoleTest : public FrameTest {
  protected:
    static void press(const char* key) {
        input::key({key, true});
        input::key({key, false});
    }
    void type(const std::string& command) {
        tap(1175, 22);
        // Empties the field of an earlier command, which would otherwise run together with the new
        // one. Thirty is enough for the commands here, the longest of which has 17 characters.
        for (int i = 0; i < 30; ++i) input::edit(input::Edit::backspace);
        input::typed(command);
        input::edit(input::Edit::submit);
    }
};

TEST_F(ConsoleTest, OpensByTheVolumeKeysJumpsToAViewAndCloses) {
    const stage::Object& console = tarnvel.console->consoleGroup;
    // Counted before the console opens, so that the same number at the end shows that its text
    // field went with it, even after the keys were pressed again while it was open.
    const int fields = stage::overlay().childCount();
    // One press short of the sequence: these seven must not open the console.
    for (const char* key : {"volumeUp", "volumeUp", "volumeDown", "volumeUp", "volumeDown",
                            "volumeDown", "volumeUp"}) {
        press(key);
    }
    EXPECT_FALSE(console.isVisible());
    press("volumeDown");
    press("volumeDown");  // again, while it is open
    EXPECT_TRUE(console.isVisible());

    // Capitals and words after the number make no difference.
    type("GTV 9002 and more");
    expectView(nextRoom);
    // The jump redraws the room, and the console has to come out on top again.
    EXPECT_EQ(height(console), stage::root().childCount() - 1);
    // A command without its number, an empty one and an unknown one leave the view as it is.
    type("gtv");
    type("");
    type("nonsense");
    expectView(nextRoom);
    type("x");
    EXPECT_FALSE(console.isVisible());
    EXPECT_EQ(stage::overlay().childCount(), fields) << "a text field is left";

    tarnvel.console->showConsole();
    type("gtv nowhere");
    expectView(nextRoom);
}

TEST_F(ConsoleTest, AJumpFromEitherMenuOfANewGameShowsItsView) {
    for (const bool hasHeadsUpDisplay : {true, false}) {
        restartProgram();
        // Set after the restart and before the menu opens, so that it decides which of the two
        // menus comes up.
        tarnvel.switches->useZiridEVA = hasHeadsUpDisplay;
        tarnvel.flags->set(flag::isNewGame, true);
        tarnvel.pauseMenu->handleMenuIconTouchEvent();
        EXPECT_TRUE(tarnvel.frame->isViewCovered());
        tarnvel.console->showConsole();
        type("gtv 9002");
        wait(1000);
        expectView(nextRoom);
        EXPECT_FALSE(tarnvel.frame->isViewCovered());
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::isNewGame)) << "a jump changes nothing else";
    }
}

TEST_F(ConsoleTest, OnePressOfTheBackKeyAsksOnceWhetherToQuit) {
    // The press is taken but does nothing yet; the question comes with the release. If both acted,
    // one press of the key would ask twice.
    EXPECT_TRUE(input::key({"back", true}));
    EXPECT_FALSE(dialogs::isAlertOpen());
    EXPECT_TRUE(input::key({"back", false}));
    EXPECT_EQ(dialogs::alertTitle(), tarnvel.texts->messageGet(558));
    press("back");  // puts the question away
    wait(100);
    EXPECT_FALSE(dialogs::isAlertOpen());
    tarnvel.switches->build.market = "apple";
    // On this market the key is left to the system: the result is false, and no question opens.
    EXPECT_FALSE(input::key({"back", false}));
    EXPECT_FALSE(dialogs::isAlertOpen());
}

}  // namespace
