/*
 * Shows other games as icons that cross the screen in turn, and opens one up close when it is
 * tapped. drawCarousel() takes the games from the unpacked package, builds the screen and starts a
 * loop in which moveNextGameIcontoCenter() and moveGameIconOffScreen() set each other off, with
 * next_ as the icon whose turn it is. showcaseGame() stops the loop and closeShowcase() resumes
 * it. The loop's movements and the showcase's buttons belong to conveyor_, which is closed
 * whenever a showcase opens, changes or closes; what must outlast that, such as the fading of an
 * old showcase, belongs to cover_.time.
 */
#include "main/shell/Carousel.h"

#include <algorithm>
#include <random>

#include "config/Version.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Reports.h"
#include "main/core/Restart.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/online/Online.h"
#include "main/shell/Promotion.h"
#include "main/shell/Shell.h"
#include "platform/stage/Screen.h"

namespace {

constexpr double middleX = screen::contentWidth / 2, middleY = screen::contentHeight / 2;
constexpr double iconWidth = 500, iconHeight = 300, smallWidth = 100, smallHeight = 60;
constexpr double offLeft = -500, offRight = screen::contentWidth + 500, faint = 0.2;
// An icon takes 720 to arrive, and its departure is then ordered with a pause of 900. The next
// icon starts 1380 after that order, so they follow each other every 720 + 1380 = 2100, and the
// old one has been leaving for 480 by then.
constexpr double arrival = 720, rest = 900, departure = 1380;
// Also the time after which closeShowcase() removes the old showcase. The wait in step(), 300,
// must stay longer than this, or the frame vanishes before it has faded.
constexpr double frameFade = 200;

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }
void play(const char* name) {
    tarnvel.sound->soundFile("tarnvel/carousel." + std::string(name) + ".mp3");
}

struct Label {
    std::string text;
    double x, y, size;
    double width = 0;
    stage::Align align = stage::Align::centre;
    stage::Color color = stage::white;
};
stage::Object add(stage::Object group, const Label& label) {
    const stage::Object text = stage::text({.text = label.text,
                                            .x = label.x,
                                            .y = label.y,
                                            .width = label.width,
                                            .size = label.size,
                                            .align = label.align,
                                            .color = label.color});
    group.insert(text);
    return text;
}

// Runs the action on every touch until the scope closes; then touches go to what lies beneath.
void whenTouched(stage::Object object, const Scope& scope, std::function<void()> action) {
    // Returning true for every phase keeps the touch from what lies beneath, not just its
    // beginning.
    object.addTouchListener(scope.bind([action = std::move(action)](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) action();
        return true;
    }));
}

// A text whose touch area is larger than its letters.
stage::Object addButton(stage::Object group, const Scope& scope, const Label& label, double width,
                        double height, std::function<void()> action) {
    // The listener is on this nearly invisible rectangle and not on the text, so callers can
    // shrink or move the text they get back without changing the touch area.
    stage::Object place = stage::rectangle(label.x, label.y, width, height, stage::black);
    place.setOpacity(0.02);
    group.insert(place);
    const stage::Object text = add(group, label);
    stage::shrinkToFit(text, width);
    whenTouched(place, scope, [action = std::move(action)] {
        play("button");
        action();
    });
    return text;
}

}  // namespace

Carousel::Carousel() {
    tarnvel.shell->carouselShowNormal = [this] { carouselShowNormal(); };
    tarnvel.shell->setupCarouselInitial = [] {
        printToConsole("CAROUSEL: GENERATING/UPDATING SETTINGS");
        tarnvel.online->packages.useDefaultCarousel();
    };
}

// False means that nothing is shown. Then no restart comes from here either, since only the exit
// button asks for one.
bool Carousel::carouselShowEnding() { return drawCarousel(true); }

// The list is empty while there is no index. The running game and games whose icon can't be loaded
// are left out, so it can be shorter than the package's.
std::vector<Carousel::Game> Carousel::gamesInPackage() const {
    std::vector<Game> games;
    const ContentPackages& packages = tarnvel.online->packages;
    const std::string& id = packages.id(ContentPackages::carousel);
    printToConsole(id.empty() ? "CAROUSEL: Hasn't unpacked yet.... doing nothing."
                              : "CAROUSEL: loading carousel from " + id);
    const auto index = packages.index(ContentPackages::carousel);
    if (!index) return games;
    std::vector<stage::ImageFile> icons;
    for (const data::XmlElement& item : index->children) {
        Game game{.title = promotion::textOf(item, "title"),
                  .description = promotion::textOf(item, "description"),
                  .shortcode = promotion::valueOf(item, "shortcode")};
        if (game.shortcode == gameGetShortcode()) continue;
        for (const data::XmlElement& child : item.children) {
            const auto type = child.attributes.find("type");
            const std::string kind = type == child.attributes.end() ? "" : type->second;
            // Without a business entry isTrial stays unset, and the store buttons get no label. A
            // link of any type but "lite" counts as the full game, and the last of each kind wins.
            if (child.name == "business") game.isTrial = kind == "trial";
            if (child.name != "link") continue;
            (kind == "lite" ? game.lite : game.full) = child;
        }
        icons.push_back(
            {ContentPackages::pathOf(id, promotion::valueOf(item, "img")), storage::caches});
        game.icon = stage::image(icons.back().path, iconWidth, iconHeight, storage::caches);
        if (game.icon) games.push_back(game);
    }
    stage::prepareImages(icons);  // a newer package may remove this one while it is shown
    std::shuffle(games.begin(), games.end(), General::nonStoryDice());
    return games;
}

bool Carousel::drawCarousel(bool hasEnded) {
    constexpr size_t fewest = 3;
    // A carousel that is already open stays as it is, and that counts as success.
    if (cover_.isThere()) return true;
    games_ = gamesInPackage();
    if (games_.size() < fewest) {
        printToConsole("CAROUSEL: Needs at least 3 icons to work. Can't do it, bailing out!");
    }
    // The cover is opened only if there are enough games. On failure the icons have to be removed
    // one by one, as no layer holds them yet.
    if (games_.size() < fewest || !cover_.open(0)) {
        for (Game& game : games_) game.icon.remove();
        return false;
    }
    addFrame(hasEnded);
    for (size_t i = 0; i < games_.size(); ++i) {
        stage::Object& icon = games_[i].icon;
        icon.setPosition(offLeft, middleY);
        icon.setOpacity(0);
        // The listener keeps an index, so games_ must keep its order while the carousel is shown.
        Display::whenTouched(icon, [this, i] {
            if (showcase_ || ending_) return;
            play("button");
            showcaseGame(i);
        });
        cover_.layer.insert(icon);
    }
    hand_ = stage::image("tarnvel/carousel.hand.png");
    shade_ = stage::rectangle(middleX, middleY, 2 * screen::contentWidth, 2 * screen::contentHeight,
                              stage::black);
    for (stage::Object* hidden : {&hand_, &shade_}) {
        hidden->setOpacity(0);
        cover_.layer.insert(*hidden);
    }
    next_ = 0;
    isFirst_ = true;
    // Comes before the first icon moves, because moveNextGameIcontoCenter() raises the ending
    // above that icon.
    if (hasEnded) addEnding();
    moveNextGameIcontoCenter();
    return true;
}

void Carousel::addFrame(bool hasEnded) {
    stage::Object background = stage::image("tarnvel/carousel.back.jpg", 1424, 1040);
    background.setPosition(middleX, middleY);
    cover_.layer.insert(background);
    // Gets the taps that nothing in front has taken, and closes the open panel. The ending and a
    // showcase are never open together, as no game can be chosen while the ending is there.
    Display::whenTouched(background, [this] {
        if (!ending_ && !showcase_) {
            return printToConsole("CAROUSEL: Nothing was touched of interest!");
        }
        play("close");
        ending_ ? ending_.remove() : closeShowcase();
    });
    add(cover_.layer, {messageText(109), middleX, middleY - 240, 40});
    add(cover_.layer, {.text = messageText(118),
                       .x = middleX,
                       .y = middleY - 205,
                       .size = 20,
                       .color = {0.8, 0.8, 0.8}});
    addButton(cover_.layer, cover_.time,
              {messageText(hasEnded ? 38 : 111), middleX, middleY + 228, 26}, 320, 80,
              [this, hasEnded] {
                  if (ending_ || showcase_) return;
                  if (!hasEnded) printToConsole("CAROUSEL: Exit Carousel selected.");
                  // The conveyor has a scope of its own, so it is closed before the icons that it
                  // moves go with the cover.
                  conveyor_.close();
                  cover_.drop();
                  if (hasEnded) tarnvel.restart->gameRestart();
              });
}

void Carousel::addEnding() {
    play("end");
    ending_ = stage::group();
    cover_.layer.insert(ending_);
    stage::Object panel = stage::image("tarnvel/carousel.gameover.png", 958, 484);
    panel.setPosition(middleX, middleY);
    // Otherwise a tap on the panel could reach the background, which would close the ending.
    Display::swallowTouches(panel);
    ending_.insert(panel);
    stage::Object picture = stage::image("tarnvelflexibles/watermark.icon.png", 188, 188);
    picture.setPosition(middleX + 260, middleY);
    ending_.insert(picture);
    add(ending_, {messageText(107), middleX - 175, middleY - 180, 30, 515, stage::Align::left});
    add(ending_, {messageText(1631), middleX - 175, middleY - 60, 20, 515, stage::Align::left});
    addButton(ending_, cover_.time, {messageText(25), middleX - 160, middleY + 130, 26}, 300, 60,
              [this] {
                  ending_.remove();
                  tarnvel.shell->openRateAppPrompting();
              });
    addButton(ending_, cover_.time, {messageText(32), middleX + 160, middleY + 130, 26}, 300, 60,
              [this] {
                  ending_.remove();
                  tarnvel.shell->openKestwoldFacebookAfterPrompting();
              });
}

// ---- The conveyor: in from the left, a rest, out to the right, and back, small, for the next
// round.

void Carousel::moveNextGameIcontoCenter() {
    stage::Object& icon = games_[next_].icon;
    // Everything is set anew, since the icon may be back from its round, or may have been hidden
    // or moved by a showcase.
    icon.setPosition(offLeft, middleY - 15);
    icon.setWidth(smallWidth);
    icon.setHeight(smallHeight);
    icon.setOpacity(faint);
    icon.toFront();
    conveyor_.to(icon, {.x = middleX,
                        .width = iconWidth,
                        .height = iconHeight,
                        .opacity = 1,
                        .time = arrival,
                        .easing = easing::outQuad,
                        .onComplete = [this] { moveGameIconOffScreen(rest); }});
    // The hand points at the first icon for certain, and at later ones in one case out of four:
    // the numbers 0 to 3 are equally likely.
    if (std::exchange(isFirst_, false) ||
        std::uniform_int_distribution(0, 3)(General::nonStoryDice()) == 3) {
        pointAtIt();
    }
    ending_.toFront();
}

void Carousel::pointAtIt() {
    hand_.setPosition(2 * screen::contentWidth, 2 * screen::contentHeight);
    hand_.setOpacity(0);
    hand_.toFront();
    // The hand arrives with the icon at 720, waits 480 and fades for 240. It is gone at 1440,
    // before the icon leaves at 720 + 900 = 1620.
    conveyor_.to(hand_, {.x = 712, .y = 370, .opacity = 1, .time = arrival, .onComplete = [this] {
                             conveyor_.to(hand_, {.opacity = 0, .time = 240, .delay = 480});
                         }});
}

void Carousel::moveGameIconOffScreen(double pause) {
    const stage::Object icon = games_[next_].icon;
    // Time for the way back while the others have their turns. With three games it is 2166: the
    // icon is back 900 + 1380 + 2166 = 4446 after this call, and its next turn comes at 1380 + 2 *
    // 2100 = 5580. The subtraction needs at least two games; drawCarousel() demands three.
    const double back = 2166.0 * static_cast<double>(games_.size() - 2);
    conveyor_.to(icon, {.x = offRight,
                        .width = smallWidth,
                        .height = smallHeight,
                        .opacity = faint,
                        .time = departure,
                        .delay = pause,
                        .easing = easing::inQuad,
                        .onComplete = [this, icon, back] {
                            // Uses the copied handle, as next_ already stands for another icon by
                            // now.
                            conveyor_.to(icon, {.x = offLeft, .time = back});
                        }});
    next_ = (next_ + 1) % games_.size();
    conveyor_.after(departure, [this] { moveNextGameIcontoCenter(); });
}

// ---- One game up close.

void Carousel::showcaseGame(size_t chosen) {
    constexpr double growth = 600, dimTime = 200;
    conveyor_.close();
    hand_.setOpacity(0);
    // closeShowcase() sends off the icon at next_ and step() counts from it, so it must be the
    // game on show.
    next_ = chosen;
    for (size_t i = 0; i < games_.size(); ++i) {
        if (i != chosen) games_[i].icon.setOpacity(0);
    }
    // From back to front, the order has to be shade, showcase, icon, so each is raised or added
    // after the one before.
    shade_.toFront();
    conveyor_.to(shade_, {.opacity = 0.6, .time = dimTime});
    addShowcase(games_[chosen]);
    showcase_.setOpacity(0);
    conveyor_.to(showcase_, {.opacity = 1, .time = growth});
    stage::Object icon = games_[chosen].icon;
    icon.toFront();
    conveyor_.to(icon, {.x = middleX - 180,
                        .y = middleY - 15,
                        .width = iconWidth,
                        .height = iconHeight,
                        .opacity = 1,
                        .time = growth,
                        .easing = easing::inQuad});
}

void Carousel::addShowcase(const Game& game) {
    showcase_ = stage::group();
    cover_.layer.insert(showcase_);
    stage::Object frame = stage::group(), words = stage::group();
    // fadeShowcase() relies on this order: child 0 is the frame and child 1 the words.
    for (const stage::Object& part : {frame, words}) showcase_.insert(part);

    stage::Object panel = stage::image("tarnvel/carousel.showcase.png", 958, 524);
    panel.setPosition(middleX, middleY);
    whenTouched(panel, conveyor_, [this] {
        play("close");
        closeShowcase();
    });
    frame.insert(panel);
    // Each label keeps this distance from the outer side of its touch area, and isn't wide enough
    // to reach the other label.
    constexpr double steppingY = middleY + 178, margin = 50;
    // This touch area runs from middleX - 385 to middleX - 185, so the label starts at middleX -
    // 335 and is at most 150 wide. The other label ends at middleX + 28 - 50 = middleX - 22 and,
    // at most 130 wide, starts no further left than middleX - 152.
    stage::Object previous =
        addButton(frame, conveyor_, {messageText(116), middleX - 285, steppingY, 22}, 200, 80,
                  [this] { step(1); });
    stage::shrinkToFit(previous, 200 - margin);
    previous.setX(middleX - 335 + previous.width() / 2);
    stage::Object next =
        addButton(frame, conveyor_, {messageText(117), middleX - 62, steppingY, 22}, 180, 80,
                  [this] { step(games_.size() - 1); });
    stage::shrinkToFit(next, 180 - margin);
    next.setX(middleX - 22 - next.width() / 2);

    add(words, {game.title, middleX, middleY - 200, 30, 880, stage::Align::left});
    stage::Object description =
        add(words, {game.description, middleX + 273, middleY - 35, 20, 310, stage::Align::left});
    stage::shrinkToFit(description, 310, 230);
    // The text is placed by its center, so adding half its height, known only after shrinking,
    // keeps the top at middleY - 160.
    description.setY(middleY - 160 + description.height() / 2);
    const bool isTrial = game.isTrial.value_or(false);
    const auto label = [&](int ofTrial, int ofOthers) {
        return game.isTrial ? messageText(isTrial ? ofTrial : ofOthers) : "";
    };
    addButton(words, conveyor_, {label(112, 114), middleX + 268, middleY + 110, 26}, 300, 70,
              [this, game] {
                  printToConsole("CAROUSEL: PRESSED TOP BUTTON. FULL");
                  follow(game, false);
              });
    // For a trial this leads to the lite link, otherwise to the full game, like the button above.
    addButton(words, conveyor_, {label(113, 115), middleX + 268, middleY + 185, 26}, 300, 70,
              [this, game, isTrial] {
                  printToConsole(isTrial ? "CAROUSEL: PRESSED BOTTOM BUTTON. LITE"
                                         : "CAROUSEL: PRESSED BOTTOM BUTTON. FULL");
                  follow(game, isTrial);
              });
}

void Carousel::step(size_t by) {
    constexpr double iconFade = 100, untilNext = 300, beside = -200;
    conveyor_.close();
    fadeShowcase();
    conveyor_.to(games_[next_].icon, {.opacity = 0, .time = iconFade});
    // A step back is one of size - 1, which avoids negative numbers: with five games, 0 + 4 gives
    // 4, and 4 + 4 = 8 gives 3.
    const size_t target = (next_ + by) % games_.size();
    stage::Object icon = games_[target].icon;
    // Waits unseen and small at the left, from where showcaseGame() lets it grow into place.
    icon.setOpacity(0);
    icon.setX(beside);
    icon.setWidth(smallWidth);
    icon.setHeight(smallHeight);
    conveyor_.after(untilNext, [this, target] {
        showcase_.remove();  // only now, since it shields what lies beneath from taps
        showcaseGame(target);
    });
}

void Carousel::closeShowcase() {
    constexpr double dimTime = 200;
    conveyor_.close();
    fadeShowcase();
    // showcase_ is emptied at once, so that icons and the exit button respond again, while the
    // timer holds the old group until it has faded. On conveyor_, a quick tap on another icon
    // would cancel the removal.
    cover_.time.after(frameFade, [old = std::exchange(showcase_, {})]() mutable { old.remove(); });
    conveyor_.to(shade_, {.opacity = 0, .time = dimTime});
    // Resumes the loop with the game just shown, which leaves without a rest.
    moveGameIconOffScreen(0);
}

// Fades the words faster than their frame.
void Carousel::fadeShowcase() {
    constexpr double wordsFade = 100;
    cover_.time.to(showcase_.child(0), {.opacity = 0, .time = frameFade});
    cover_.time.to(showcase_.child(1), {.opacity = 0, .time = wordsFade});
}

void Carousel::follow(const Game& game, bool isLite) {
    const data::XmlElement& link = isLite ? game.lite : game.full;
    const std::string id = promotion::storeId(link);
    // Without an ID there is no store page to open, and no event is sent either.
    if (id.empty()) return promotion::sayNotAvailable();
    promotion::openStore(id);
    const std::string details = promotion::reportId(game.shortcode, link);
    printToConsole("CAROUSEL: Calling home to say that carousel image was taped!");
    tarnvel.reports->noteInSimulator("Market links only open on a device. You tried for " +
                                     details);
    tarnvel.online->sendEventAlways("kestwold_carousel_touched", {{"details", details}});
}
