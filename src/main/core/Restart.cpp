/*
 * Replaces the running game with a new or a saved one inside the same process. Both ways go
 * through startOver(), which ends what is running, calls the given function to set the state, and
 * then rebuilds the interface up to the splash page. The confirming methods put an alert before
 * this, and forgetMe() surrounds a restart with the messages to the server and a notice that leads
 * to the program's end.
 */
#include "main/core/Restart.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Startup.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/game/Game.h"
#include "main/interface/Notes.h"
#include "main/online/Online.h"
#include "main/shell/Shell.h"
#include "main/views/CurrentRoom.h"
#include "platform/Application.h"
#include "platform/sound/Sound.h"
#include "platform/time/Timer.h"
#include "tarnvel/musicmanager/MusicManager.h"
#include "tarnvel/swipeInventory/SwipeInventory.h"
#include "tarnvel/ziridEVA/PauseMenu.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace {

void askBefore(int textID, std::function<void()> action) {
    Texts& texts = *tarnvel.texts;
    tarnvel.reports->showAlert(texts.messageGet(11), texts.messageGet(textID),
                               {texts.messageGet(29), texts.messageGet(10)},
                               [action = std::move(action)](const dialogs::AlertAnswer& answer) {
                                   // Buttons count from 1, so 2 is the one labelled with message
                                   // 10. The other button, or closing the alert without a click,
                                   // does nothing.
                                   if (answer.clicked && answer.button == 2) action();
                               });
}

// Tells players that they have been forgotten, or will be once the server can be reached. Waits
// until the new game has replaced theirs on the disk. If the disk is full, Store tells them.
void tellForgotten() {
    constexpr double pause = 1000;
    if (!tarnvel.db->isSaved()) {
        // Schedules itself again until the save is done, so the notice may come several pauses
        // later.
        Timer::after(pause, tellForgotten);
        return;
    }
    Texts& texts = *tarnvel.texts;
    // An empty flag selects messages 219 and 220, any other text 216 and 23886. Message 17787
    // follows in both cases.
    const bool isHeard = tarnvel.flags->text(flag::_toBeForgottenAs).empty();
    tarnvel.reports->showAlert(
        texts.messageGet(isHeard ? 219 : 216),
        texts.messageGet(isHeard ? 220 : 23886) + "\n\n" + texts.messageGet(17787),
        {texts.messageGet(558)}, [](const dialogs::AlertAnswer&) {
            tarnvel.musicManager->StopAll(application::quit, true);
        });
}

// Fades out what ended scenes leave playing. Music channels are left to the music manager.
void silenceWhatPlays() {
    constexpr double fadeTime = 300;
    // Channels count from 1 and the reserved ones come first: if 4 were reserved, the loop would
    // begin at 5.
    for (sound::Channel each = sound::reserved() + 1; each <= sound::channelCount; ++each) {
        sound::fadeOut(each, fadeTime);
    }
}

}  // namespace

// Changes the state alone and ends nothing that is running; gameRestart() wraps it in startOver()
// for that. Flags and items are reset before the save is requested, so that it is the new game
// that gets saved.
void Restart::resetGame() {
    printToConsole("\nGAME.RESET!");
    tarnvel.flags->reset();
    tarnvel.items->reset();
    game->afterRestart();
    tarnvel.db->beginAnew();
    tarnvel.db->gameSave();
}

void Restart::gameRestart() {
    printToConsole("\nGAME.RESTART!");
    startOver([this] { resetGame(); });
}

void Restart::goTo(const std::function<void()>& savedGame) {
    printToConsole("\nGAME.RETURN!");
    // Capturing by reference is possible because startOver() calls the function before it returns.
    // Unlike resetGame(), this path requests no save.
    startOver([&] {
        savedGame();
        tarnvel.texts->setBestMatchLanguage();
        game->afterRestart();
        game->afterLoad();
        sound::setMasterVolume(tarnvel.sound->soundIsMuted() ? 0 : 1);
    });
}

void Restart::startOver(const std::function<void()>& setState) {
    const Switches& switches = *tarnvel.switches;
    tarnvel.texts->message.clear();
    tarnvel.notes->deleteNotes("*");
    tarnvel.frame->endWhatIsOnTop();
    silenceWhatPlays();
    // Otherwise, what the old game has started would go on in the new one.
    tarnvel.room->forgetPendingActions();
    tarnvel.swinventory->clearPublicListeners();
    if (!switches.forceToMenuOnLoad) tarnvel.sound->soundBackgroundMusicFadeOut(0);
    // Has to stand between the two halves: what ran before was ended under the old state, and what
    // follows is set up from the new one.
    setState();
    if (switches.useZiridEVA) {
        if (switches.forceToMenuOnLoad) {
            tarnvel.ziridEVA->HideObjectiveIndicator();
        } else {
            tarnvel.pauseMenu->DestroyPauseMenu(false);
        }
        tarnvel.ziridEVA->Init(tarnvel.ziridEVA->useObjectiveIndicator);
        // Makes resuming redraw the view.
        tarnvel.display->viewBackImage.remove();
    }
    tarnvel.particles->removeAll();
    tarnvel.frame->disableNextDisplayImages.turnOff();
    tarnvel.shell->doSplashPage();
}

void Restart::gameRestartIfConfirmed(std::function<void()> action) {
    // An empty action means the normal restart. The condition is evaluated before the move, so the
    // test sees the caller's function.
    askBefore(
        22, action ? std::move(action) : [this] { gameRestart(); });
}

void Restart::gameForgetMeIfConfirmed(std::function<void()> action) {
    askBefore(
        217, action ? std::move(action) : [this] { forgetMe(); });
}

void Restart::forgetMe() {
    constexpr double untilNotice = 1000;
    const Switches& switches = *tarnvel.switches;
    // Read first, because the flag is overwritten below while callHomeForgetMe() needs the level
    // that applied until now.
    const std::string maturityLevel = tarnvel.flags->text(flag::_maturityLevel);
    tarnvel.online->sendEventAlways("kestwold_request_to_forget");
    if (switches.useGameCenter) tarnvel.online->requestLogout();
    tarnvel.flags->set(flag::_hasUserAlreadyOpttedIn, false);
    tarnvel.flags->set(flag::_hasUserAlreadyAgeChecked, false);
    tarnvel.flags->set(flag::_maturityLevel, switches.forceAgeCheckToPlay ? "children" : "adults");
    tarnvel.db->gameSave();
    tarnvel.online->callHomeForgetMe(maturityLevel);
    tarnvel.db->forget();
    // Comes after forget(), as the restart saves again through resetGame(), and tellForgotten()
    // waits for a finished save.
    gameRestart();
    Timer::after(untilNotice, [] {
        tarnvel.startup->stopPrivacySensativePlugins();
        // The notice waits until Online calls back, and then also for the save, before the
        // player's answer leads to quitting.
        tarnvel.online->whenSent(tellForgotten);
    });
}
