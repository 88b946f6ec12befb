// Where a machine has game services, the menu offers to sign in to them.
#include "LongTexts.h"
#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Flags.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "platform/services/Services.h"
#include "platform/widgets/Dialogs.h"

namespace {

// Plays the part of the machine's game services and writes down what the game asks of them, in
// order, so that a test can compare the whole course as one string. It registers itself when it is
// made, and the game has to be restarted after that to find it. The tests call `stop` at their end
// because the recorder is destroyed before the fixture, and the game must not outlive the services
// it uses.
struct Recorder : services::GameServices {
    Recorder() { services::replacements().googleGameServices = this; }
    ~Recorder() override { services::replacements().googleGameServices = nullptr; }

    void initialise(std::function<void(const services::GameServicesEvent&)> heard) override {
        listener = std::move(heard);
        // Posted, so the game hears of it after `initialise` has returned.
        application::post([this] { listener({"init"}); });  // as real ones do
    }
    void signIn(bool userInitiated) override {
        calls += userInitiated ? "signIn by player, " : "signIn, ";
        // Set before the listener is told, so that a game which asks `isConnected` in reply gets
        // the new state.
        isSignedIn = true;
        listener({"login"});
    }
    void signOut() override {
        calls += "signOut, ";
        isSignedIn = false;
        listener({"logout"});
    }
    bool isConnected() override { return isSignedIn; }
    void unlockAchievement(const std::string& id) override { calls += id + ", "; }
    void showAchievements() override { calls += "show, "; }

    std::function<void(const services::GameServicesEvent&)> listener;
    std::string calls;
    bool isSignedIn = false;
};

struct GameCenterTest : GameTest {
    // The banner at the upper right.
    static bool isOffered() { return written(tarnvel.texts->messageGet(6794)).exists(); }
    void answer(int button) {
        tap(dialogs::alertButton(button));
        // Gives the answer time to take effect before the next check.
        wait(300);
    }
};

TEST_F(GameCenterTest, OffersToSignInUntilThePlayerHasAndSignsHimInAtTheNextStart) {
    restartProgram(Build{});
    EXPECT_FALSE(isOffered()) << "there is no service";
    Recorder recorder;
    restartProgram(Build{});
    EXPECT_TRUE(isOffered());
    // Without a sign-in, the achievement must not reach the service.
    tarnvel.online->gmCenterUnlockAchievement(2);
    EXPECT_EQ(recorder.calls, "") << "nobody is signed in";
    tap(1010, 110);
    answer(2);
    EXPECT_FALSE(isOffered());
    for (const BoolFlag book : BooksPuzzle::books) game->books.pullBook(book);
    EXPECT_EQ(recorder.calls, "signIn by player, velmarch_achievement_07, ")
        << "all books at the first attempt";

    recorder.calls.clear();
    // Starts from the same saved game: the sign-in has to be remembered, and this time it isn't
    // marked as the player's.
    restartProgram(Build{});
    EXPECT_EQ(recorder.calls, "signIn, ");
    tarnvel.online->handleGameCenterButtonPress();
    answer(3);
    restartProgram(Build{});
    // The restart after signing out adds no further "signIn, ", so that choice is remembered too.
    EXPECT_EQ(recorder.calls, "signIn, signOut, ");
    EXPECT_TRUE(isOffered());
    stop();
}

TEST_F(GameCenterTest, TheOfferHasRoomBetweenALongFirstRowAndTheScreensEdge) {
    makeLongTexts(packaged, home.path / "long", "en");
    packaged = home.path / "long";
    restartProgram(Build{});
    // Leaves a saved game that is no longer new, which the next start's menu then opens with.
    resume();
    Recorder recorder;
    restartProgram(Build{});
    const auto seen = [](int text) { return written(tarnvel.texts->messageGet(text)); };
    // Measures the banner around the text, which may reach further than the text itself.
    const stage::Bounds offer = seen(6794).parent().bounds();
    EXPECT_GE(offer.xMin, seen(200).bounds().xMax);
    EXPECT_LE(offer.xMax, 1280);
    stop();
}

TEST_F(GameCenterTest, TheLandingPagesBannerSignsInWithoutAQuestion) {
    restartProgram(Build{});
    Recorder recorder;
    restartProgram(Build{});
    // Changed after the start, and put into effect by `gameRestart`, which begins again within the
    // running program.
    tarnvel.switches->bypassLandingPage = tarnvel.switches->forceToMenuOnLoad = false;
    tarnvel.restart->gameRestart();
    wait(7000);
    // The same spot as the menu's banner, where a tap asks a question first.
    tap(1010, 110);
    EXPECT_FALSE(dialogs::isAlertOpen());
    EXPECT_EQ(recorder.calls, "signIn by player, ");
    EXPECT_TRUE(tarnvel.flags->isTrue(flag::_gameCenterAutoLoginAllowed));
    stop();
}

}  // namespace
