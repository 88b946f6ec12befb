/*
 * Plays the credits as a chain of timed steps on one cover: a card is laid out behind a black
 * curtain, the curtain fades away, waits and returns, the card is emptied, and the next index
 * follows. After the last card, or when the skip label is lifted, the credits either restart the
 * game or fade back to the menu. The steps share the text group, the curtain and the running
 * bottom of the text, so a card must be emptied and its bottom reset before the next is laid out.
 */
#include "kvoCustomCode/EndCredits.h"

#include <vector>

#include "config/Switches.h"
#include "kvoCustomCode/BetaFeedback.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "tarnvel/musicmanager/MusicManager.h"

namespace {

struct Card {
    const char* role;
    std::vector<const char*> names;
};
// Cards appear in this order. RollNextCredit takes the end from the size of the array, so entries
// can be added or removed without other changes.
const Card roles[] = {
    {"Design", {"Tobin Aldermoor", "Hesper Lindqvale"}},
    {"Programming & Sounds Effects", {"Jorun Pellerby"}},
    {"Story/Writing", {"Hesper Lindqvale", "Ruta Marchbank", "Tobin Aldermoor"}},
    {"Ambience Composer", {"Casimir Oldroyde (oldroyde.example)"}},
    {"Custom 3D Art", {"Pella Wintersgill (wintersgill.example)"}},
    {"Custom 2D Art", {"Anouk Stennerby (stennerby.example)"}},
    {"Custom Puzzle Design", {"Ivo Tarrowmere"}},
    {"Translations",
     {"Célie Vaubrun (Fr)", "Lin Yueqiao / Tam Weishan (Zhs)", "Darya Kolesnitsyna (Ru)",
      "Inés Valdemora (Es)", "Rui Fontanelas (Pt)", "Gesa Hollerbek (De)"}},
    {"Testers", {"Everybody who played it in the dark"}},
    {"Special Thanks", {"Nona Aldermoor", "Bertil Pellerby", "Greta Marchbank"}},
};

constexpr const char* font = "Oswald-Regular.ttf";
// The negative spacing pulls each name after a card's first one 5 up into the box of the line
// above.
constexpr double roleSize = 40, nameSize = 30, nameSpacing = -5;
// One card takes 5500 ms: visible at 1000, fading from 3500, black at 4500, and the next one is
// laid out at 5500.
constexpr double fadeTime = 1000, showTime = 2500, timeBetweenText = 1000;
constexpr double centreX = screen::contentWidth / 2, centreY = screen::contentHeight / 2;

}  // namespace

EndCredits::EndCredits() {
    game->credits = [this](bool isEndOfGame) { Play(isEndOfGame); };
}

void EndCredits::Play(bool isEndOfGame) {
    constexpr double untilThanks = 1000;
    if (!cover_.open()) return;
    cover_.hold(tarnvel.online->withoutAdverts);
    cover_.hold(tarnvel.frame->keepsAwake);
    isEndOfGame_ = isEndOfGame;
    textBottom_ = 0;
    Online& online = *tarnvel.online;
    online.callHomeMilestone(isEndOfGame ? "Credits Watched (End of Game)"
                                         : "Credits Watched (From Menu)");
    tarnvel.musicManager->StartScene("Credits");
    grpText_ = stage::group();
    curtain_ = stage::fullScreen(stage::black);
    // From back to front: the black ground, the text, the curtain. The skip label is inserted
    // later and so stays visible above the closed curtain.
    for (const stage::Object& each : {stage::fullScreen(stage::black), grpText_, curtain_})
        cover_.layer.insert(each);
    addSkipButton();
    if (!isEndOfGame) return RollNextCredit(0);

    // Reported twice, as always, so that the figures of old and new versions stay comparable.
    for (int i = 0; i < 2; ++i) online.callHomeEndOfGameReached();
    online.gmCenterUnlockAchievement(18);
    if (tarnvel.switches->trackIfAnyHintsWereUsed && tarnvel.flags->isFalse(flag::_wasHintUsed)) {
        online.gmCenterUnlockAchievement(19);
    }
    // This card isn't in the list of roles. It passes index 0 to ShowText, so that the first role
    // follows it.
    RenderText("Thanks for playing!", roleSize, 0);
    cover_.time.after(untilThanks, [this] { ShowText(0); });
}

void EndCredits::addSkipButton() {
    constexpr double size = 25, opacity = 0.5, appearTime = 5000, margin = 24;
    stage::Object skip =
        stage::text({.text = tarnvel.texts->messageGet(11069), .font = font, .size = size});
    skip.setPosition(screen::contentWidth - skip.width() / 2 - margin,
                     screen::contentHeight - skip.height());
    skip.setOpacity(0);
    cover_.time.to(skip, {.opacity = opacity, .time = appearTime});
    // The label's centre is one label height above the lower edge, so an area twice as high ends
    // exactly at that edge.
    stage::Object area =
        stage::rectangle(skip.x(), skip.y(), 1.5 * skip.width(), 2 * skip.height());
    // The area works from the start, while the label itself takes five seconds to appear.
    area.setOpacity(0);
    area.setHitWhileInvisible(true);
    Display::whenLifted(area, [this, area](const TouchEvent& event) mutable {
        // A finger that slides off before it is lifted doesn't skip.
        if (!General::IsEventWithinBounds(area, event.x, event.y)) return;
        area.remove();
        FadeToDestroy();
    });
    cover_.layer.insert(skip);
    cover_.layer.insert(area);
}

// Stacks a line below the previous one, in coordinates of the group. After a role 50 high, a first
// name 40 high sits at 50 and a second one at 85.
void EndCredits::RenderText(const char* text, double size, double space) {
    stage::Object line = stage::text({.text = text, .font = font, .size = size});
    line.setAnchor(0.5, 0);
    line.setPosition(centreX, textBottom_ + space);
    textBottom_ = line.y() + line.height();
    grpText_.insert(line);
}

void EndCredits::RollNextCredit(size_t card) {
    printToConsole("CREDITS: Rolling Next Credit");
    if (card == std::size(roles)) return FadeToDestroy();
    RenderText(roles[card].role, roleSize, 0);
    double space = 0;
    for (const char* name : roles[card].names) {
        RenderText(name, nameSize, space);
        space = nameSpacing;
    }
    ShowText(card + 1);
}

void EndCredits::ShowText(size_t nextCard) {
    printToConsole("CREDITS: Showing Text");
    // The lines start at 0 within the group, so moving it up by half the card's height centres the
    // card on the screen.
    grpText_.setY(centreY - textBottom_ / 2);
    cover_.time.to(curtain_, {.opacity = 0, .time = fadeTime});
    cover_.time.after(fadeTime + showTime, [this] {
        printToConsole("CREDITS: Hiding Text");
        cover_.time.to(curtain_, {.opacity = 1, .time = fadeTime});
    });
    cover_.time.after(2 * fadeTime + showTime + timeBetweenText, [this, nextCard] {
        printToConsole("CREDITS: Cleaning Text");
        while (grpText_.childCount() > 0) grpText_.child(0).remove();
        // Otherwise the next card would start below the place where this one ended.
        textBottom_ = 0;
        RollNextCredit(nextCard);
    });
}

void EndCredits::FadeToDestroy() {
    if (isEndOfGame_) {
        if (tarnvel.switches->build.beta) betaFeedback::ShowFeedback("*ENDING");
        return tarnvel.restart->gameRestart();  // closes the credits, too
    }
    tarnvel.musicManager->StartScene("Menu");
    // A skip can come in the middle of a card, while ShowText's steps are still pending on this
    // scope, so it is closed before the final fade starts.
    cover_.time.close();
    cover_.time.to(cover_.layer, {.opacity = 0, .time = fadeTime, .onComplete = [this] {
                                      printToConsole("CREDITS: Destroying everything");
                                      cover_.drop();
                                  }});
}
