/*
 * Plays the game by planning over the rules of its rooms. Each call of explore() makes one tap: it
 * follows plan_, or lets wayToSomethingNew() search outward from the present view, where foresee()
 * predicts what a tap would do and worth() grades it. perform() then takes the item in hand, taps,
 * hands started puzzles to solve(), clears the view with settle() and notes news with remember().
 * The counter progress_ joins these steps: a tap that was tried becomes interesting again once the
 * counter has grown. wander() sends random choices through the same perform().
 */
#include "game/Explorer.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <functional>
#include <random>
#include <sstream>
#include <string_view>

#include "ElevatorSigns.h"
#include "game/Reading.h"
#include "kvoCustomCode/General.h"
#include "main/core/ItemList.h"
#include "main/core/Texts.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Morgue.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Codes.h"
#include "main/game/Game.h"
#include "main/interface/Inventory.h"
#include "main/interface/Objectives.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Shared.h"
#include "platform/widgets/Dialogs.h"

namespace {

// The elevator cars. Their rooms' rules don't tell where a ride ends.
bool isCar(int view) { return view == 4073 || view == 4072; }

// At most one of the three casts succeeds, so the text is that of the type the flag holds now. A
// number prints without needless decimals: 3.0 gives "3".
std::string valueOf(const FlagValue& value) {
    std::ostringstream text;
    if (const auto* yes = std::get_if<bool>(&value)) text << (*yes ? "yes" : "no");
    if (const auto* number = std::get_if<double>(&value)) text << *number;
    if (const auto* words = std::get_if<std::string>(&value)) text << *words;
    return text.str();
}
// This text is the key under which known_ keeps a value, so foresee() and remember() must both
// build it here. Each value has a key of its own: "yes" and "no" of one flag are two separate
// pieces of news.
std::string named(FlagId flag, const FlagValue& value) {
    return std::string(Flags::info(flag).name) + "=" + valueOf(value);
}
std::string named(ItemId item) { return std::string("item ") + Items::key(item); }

// Where the codes of the safes and of the four rings can be read, and what must be set for that.
struct Clue {
    // The key that goes into read_. isRight() puts together "code of safe " and the safe's number,
    // so the wording here must match that exactly.
    const char* what;
    // The number of the original view, because read() translates a twin back before it compares.
    int view;
    // All of these must be set. With an empty list the clue is read as soon as the view is
    // entered.
    std::vector<BoolFlag> conditions = {};
};
const Clue clues[] = {
    {"code of safe 1", 4028, {flag::sanctBookOpen}},
    {"code of safe 2", 4218},
    {"code of safe 3", 4662},
    {"code of safe 4", 4986},
    {"ring 1", 4558, {flag::atriumFireLit}},
    {"ring 2", 4581, {flag::chessPaperPlaced}},
    {"ring 3", 4597},
    {"ring 4", 4616, {flag::isRoofOpen, flag::gemPlaced}},
};

}  // namespace

bool Explorer::isRight(const rule::Node& step) const {
    const bool isSet = tarnvel.flags->isSet(step.flag);
    // A book is worth pulling only while its flag is unset.
    if (step.kind == rule::Kind::pullBook) return !isSet;
    if (step.kind == rule::Kind::paintingFlipAndCheck) {
        const std::set<FlagId> turned = {
            flag::leftPaintingLeftFlipped, flag::leftPaintingRightFlipped,
            flag::rightPaintingMidFlipped, flag::rightPaintingRightFlipped};
        // A step is right when the painting is not yet as it should be. One in the list that is
        // still unturned gives false != true, so turning it is right; once turned, true != true
        // makes another turn wrong. For a painting outside the list it is the other way round.
        return isSet != turned.contains(step.flag);
    }
    // A code that hasn't been read makes each digit wrong, so the player can't open a safe by
    // knowing the answer from the game's data.
    if (!read_.contains("code of safe " + std::to_string(step.id))) return false;
    const auto& code = Safes::numbered(step.id).code;
    // The number of digits typed so far is the index of the next one. After a full try it wraps
    // around: with 4 typed of 4, 4 % 4 = 0 asks for the first digit again.
    return code.at(game->safe.currentSafeCodeTry.size() % code.size()) == step.digit;
}

// Reads the rules without running them and adds to what the outcome already holds. Conditions are
// judged by the state before the tap, so a flag set early in a list doesn't influence a later
// condition here. Where several steps name a view, the last one stays.
void Explorer::foresee(int list, Outcome& outcome) const {
    using rule::Kind;
    const Flags& flags = *tarnvel.flags;
    for (rule::Action action : rule::list(list)) {
        const rule::Node& it = rule::node(action);
        switch (it.kind) {
            case Kind::go:
                outcome.view = it.view;
                break;
            case Kind::arrive:
                outcome.view = twinIfCensored(it.view);
                break;
            case Kind::setFlag:
                // Setting a flag to the value it already has is no change and must not make the
                // tap look useful.
                if (flags.value(it.flag) != it.value)
                    outcome.changes.insert(named(it.flag, it.value));
                break;
            case Kind::addToFlag:
                // Of the atrium's buttons only the next one counts; the others say "wrong".
                if (it.flag == flag::atriumButtons) outcome.isRight = true;
                // Kept apart from the changes, because a growing number has a new name after each
                // tap: 4 plus 1 gives "=5", then "=6".
                outcome.counts.insert(
                    named(it.flag, flags.number(NumberFlag{it.flag}) + it.number));
                break;
            case Kind::setResult:
                if (game->*it.result != std::get<bool>(it.value)) {
                    // A result has no name to show, so the node's number stands in. remember()
                    // never notes results, so one that would change counts as news whenever the
                    // tap may be tried.
                    outcome.changes.insert("result " + std::to_string(action.node));
                }
                break;
            case Kind::pickUp:
                // Items already found are listed too; worth() sorts them out by known_, where
                // remember() put them under the same name.
                for (ItemId item : it.items) outcome.changes.insert(named(item));
                break;
            case Kind::mandatoryComplete:
                if (!flags.isTrue(flag::isMandatoryCompleted)) {
                    outcome.changes.insert(named(flag::isMandatoryCompleted, true));
                }
                break;
            case Kind::when:
                // Follows only the branch that holds now. The other one is found by a later
                // search, when the state has changed.
                foresee(rule::holds(rule::Condition(it.condition)) ? it.left : it.right, outcome);
                break;
            // These kinds wrap a list of their own in left. Delays and effects don't matter for
            // the forecast, only what the list does in the end.
            case Kind::together:
            case Kind::after:
            case Kind::timed:
            case Kind::zoomBlurShake:
            case Kind::surge:
            case Kind::pourLiquid:
                foresee(it.left, outcome);
                break;
            case Kind::start:
                outcome.starts.insert(startedBy(it)->name() +
                                      (it.id != 0 ? std::to_string(it.id) : ""));
                break;
            case Kind::overviewFade:
                outcome.starts.insert("overview " + std::to_string(action.node));
                outcome.view = it.view;
                break;
            case Kind::tryCode:
            case Kind::pullBook:
            case Kind::paintingFlipAndCheck:
                outcome.isRight = isRight(it);
                break;
            case Kind::call:
                outcome.starts.insert("call " + std::to_string(action.node));
                break;
            default:
                break;
        }
    }
}

Explorer::Outcome Explorer::foresee(const RoomData& room, int place) const {
    Outcome outcome;
    if (place < RoomData::arrowCount) {
        // The arrow's target comes first, so that a rule in its list can still lead elsewhere.
        outcome.view = room.arrows[place].target;
        foresee(room.arrows[place].actions, outcome);
    } else {
        foresee(room.spots[static_cast<size_t>(place - RoomData::arrowCount)].actions, outcome);
    }
    // A tap that leads back into the same room counts as staying, which Outcome writes as 0.
    if (outcome.view == room.id) outcome.view = 0;
    return outcome;
}

// The items that the room's rules ask for and the player carries.
std::set<ItemId> Explorer::itemsFor(const RoomData& room) const {
    std::set<ItemId> items;
    visitRoom(room, [&](const rule::Node& node) {
        if (node.kind != rule::Kind::holding) return;
        for (ItemId item : node.items) {
            if ((*tarnvel.items)[item].isCarried()) items.insert(item);
        }
    });
    // A rule may ask for the bare hand, but that is no item from the drawer, and itemsToTry() adds
    // it by itself.
    items.erase(item::hand);
    return items;
}
// Those items, and a hand that holds none of them.
std::vector<ItemId> Explorer::itemsToTry(const RoomData& room) const {
    std::vector<ItemId> all = {item::hand};
    for (ItemId item : itemsFor(room)) all.push_back(item);
    return all;
}

// Takes an item out of the drawer. What is held can only be exchanged: for an empty hand, the
// player takes something that the room doesn't ask for.
void Explorer::takeInHand(ItemId item, const RoomData& room) {
    const ItemId held = tarnvel.items->itemEquipedGet();
    std::vector<ItemId> inDrawer = tarnvel.items->carried();
    std::erase_if(inDrawer, [](ItemId each) { return each == item::hand; });
    // The camera goes to the end and the others keep their order. This has to match the order of
    // the pictures in the drawer, since an index in this list picks the picture below.
    std::ranges::stable_partition(inDrawer, [](ItemId each) { return each != item::cameraItem; });
    if (item == item::hand) {
        const std::set<ItemId> asked = itemsFor(room);
        // What is held means nothing to this room, so it serves as an empty hand already.
        if (!asked.contains(held)) return;
        const auto other = std::ranges::find_if(inDrawer, [&](ItemId each) {
            return !asked.contains(each) && each != item::cameraItem;
        });
        // With nothing harmless to exchange it for, the held item stays in hand and the tap is
        // made with it.
        if (other == inDrawer.end()) return;
        item = *other;
    }
    if (item == held) return;
    const auto place = std::ranges::find(inDrawer, item);
    if (place == inDrawer.end()) return;  // used up since the way was planned
    constexpr double left = 110, top = 150, foot = 600, sizeInDrawer = 0.18;
    tap(20, 324);
    wait(400);
    std::vector<stage::Object> pictures;
    const std::function<void(const stage::Object&)> search = [&](const stage::Object& object) {
        // The pictures are told from everything else on the stage by their scale alone. Another
        // object of exactly this scale would shift the indices, which the count below is there to
        // notice.
        if (object.xScale() == sizeInDrawer) pictures.push_back(object);
        for (int i = 0; i < object.childCount(); ++i) search(object.child(i));
    };
    search(stage::root());
    // A failure leaves only this function. perform() still finishes its tap, and the next
    // explore() stops.
    ASSERT_EQ(pictures.size(), inDrawer.size()) << "in the drawer, in view " << room.id;
    const stage::Object& picture = pictures[static_cast<size_t>(place - inDrawer.begin())];
    // Drags the list up from 600 to 150, ten times at most, until the picture's lower edge is at
    // 660 or higher and it can be tapped.
    for (int i = 0; i < 10 && picture.bounds().yMax > foot + 60; ++i) {
        touch(TouchPhase::began, left, foot);
        for (double y = foot; y >= top; y -= 50) touch(TouchPhase::moved, left, y);
        wait(100);
        touch(TouchPhase::ended, left, top);
        wait(500);
    }
    tap(picture);
    wait(600);
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item) << Items::key(item) << " in the drawer";
}

int Explorer::worth(const Choice& choice, const Outcome& outcome) const {
    // Written in rising order and multiplied by 1000: a ride is worth 1000, an unseen room 4000, a
    // solution 6000. The repeated taps of a restless search lie between 1 and 1000 and so never
    // beat a right step.
    enum { nothing, ride, change, start, room, news, solution, step = 1000 };
    const auto found = tried_.find(choice);
    const bool isUntried = found == tried_.end();
    const int times = isUntried ? 0 : found->second.first;
    // Comes before the check of earlier tries, because the same button may be needed several times
    // in a row. The limit of 20 keeps a step that never helps from being repeated forever. A wrong
    // step is worth nothing, even when restless.
    if (outcome.isRight) return *outcome.isRight && times < 20 ? solution * step : nothing;
    // Once nothing else is left, earlier taps are repeated, the rarest first.
    if (isRestless_)
        return outcome.changes.empty() && outcome.counts.empty() ? 0 : std::max(1, step - times);
    // Nothing new has come since the last try, so the same tap would bring the same result.
    if (!isUntried && found->second.second == progress_) return nothing;
    if (isCar(outcome.view)) return ride * step;
    const auto isNew = [&](const std::string& what) { return !known_.contains(what); };
    if (std::any_of(outcome.changes.begin(), outcome.changes.end(), isNew) ||
        std::any_of(outcome.counts.begin(), outcome.counts.end(), isNew)) {
        return news * step;
    }
    // The rules don't tell what a started entry leads to, so its first try ranks with news. Later
    // tries rank below an unseen room.
    if (!outcome.starts.empty()) return (isUntried ? news : start) * step;
    if (outcome.view != 0 && !seen_.contains(outcome.view)) return room * step;
    // What remains only sets values that were seen before. That can still be needed, for instance
    // to turn something back.
    return outcome.changes.empty() ? nothing : change * step;
}

// Finds a point where a tap reaches the place, and nothing that covers it or is tried before it.
std::optional<stage::Point> Explorer::pointIn(const RoomData& room, int place) const {
    const Display::Buttons& buttons = tarnvel.display->buttons;
    // In the order of the room's arrows, since one index is used for both.
    const stage::Object arrows[] = {buttons.leftView,       buttons.rightView,
                                    buttons.upView,         buttons.leftShiftView,
                                    buttons.rightShiftView, buttons.backView};
    if (place < RoomData::arrowCount) {
        return stage::Point{arrows[place].x(), arrows[place].y()};
    }
    const auto index = static_cast<size_t>(place - RoomData::arrowCount);
    const Rectangle& whole = room.spots[index].place;
    // Follows the way a tap finds its target: the fixed controls and the arrows shown come first,
    // then the spots in their order.
    const auto answers = [&](double x, double y) {
        if (x < 30 && y > 230 && y < 420) return false;  // the drawer's tab
        if (x < 110 && y > 610) return false;            // pause
        if (x > 1100 && y > 610) return false;           // the item in hand
        for (int arrow = 0; arrow < RoomData::arrowCount; ++arrow) {
            if (room.arrows[arrow].target != 0 &&
                Display::isImageInTapLocation(arrows[arrow], x, y)) {
                return false;
            }
        }
        for (size_t i = 0; i < room.spots.size(); ++i) {
            const RoomData::Spot& spot = room.spots[i];
            if (!spot.place.contains(x, y) || (spot.guard && !rule::holds(*spot.guard))) continue;
            // The first spot that contains the point and whose guard holds takes the tap, so a
            // later one beneath it can't be reached here.
            return i == index;
        }
        return false;
    };
    constexpr int steps = 12;
    std::optional<stage::Point> found;
    double nearest = 1e9;
    for (int i = 0; i < steps; ++i) {
        for (int j = 0; j < steps; ++j) {
            // Tries the centres of 12 by 12 cells, never the very edge: a spot from 100 to 220 is
            // tried at 105, 115 and so on up to 215.
            const double x = whole.x1 + (i + 0.5) * (whole.x2 - whole.x1) / steps;
            const double y = whole.y1 + (j + 0.5) * (whole.y2 - whole.y1) / steps;
            // Points near the middle are preferred. The extra 300 lets a point above 150 win only
            // if the others don't answer or are much farther off.
            const double distance = std::hypot(x - (whole.x1 + whole.x2) / 2.0,
                                               y - (whole.y1 + whole.y2) / 2.0) +
                                    (y < 150 ? 300 : 0);  // better not beneath the message board
            if (distance < nearest && answers(x, y)) {
                nearest = distance;
                found = stage::Point{x, y};
            }
        }
    }
    return found;
}

// Returns the choices that lead to the nearest one of the greatest worth, which comes last.
std::vector<Explorer::Choice> Explorer::wayToSomethingNew() {
    // Remembers for each view the choice that first led there and the view it was made in, so that
    // the way can be traced back.
    struct Arrival {
        Choice by;
        int from;
    };
    std::map<int, Arrival> reached;
    std::deque<int> next;
    const int start = tarnvel.views->viewGet();
    reached[start] = {};
    next.push_back(start);
    int best = 0;
    Choice goal;
    // The rules look at the item in hand, so the search really equips one after the other. This
    // one has to be put back before anything is tapped.
    const ItemId inHand = tarnvel.items->itemEquipedGet();
    while (!next.empty()) {
        const int view = next.front();
        next.pop_front();
        const RoomData* room = findRoom(view);
        if (room == nullptr) continue;
        const auto consider = [&](Choice choice) {
            const Outcome outcome = foresee(*room, choice.place);
            // The expected effects become part of the choice and thereby of its key in tried_. The
            // same spot counts as untried once it would do something else. Counts are left out, or
            // a growing number would make its tap look untried each time.
            for (const auto& effects : {outcome.starts, outcome.changes}) {
                for (const std::string& effect : effects) choice.what += effect + ";";
            }
            const int value = worth(choice, outcome);
            // Views are visited in order of their distance, and only a greater worth replaces the
            // goal, so among equals the nearest one wins.
            if (value > best && pointIn(*room, choice.place)) {
                best = value;
                goal = choice;
            }
            // The search doesn't pass through a car, as the rules don't tell where it stops. A
            // view is entered only once, by a tap that can really be made.
            if (outcome.view != 0 && !isCar(outcome.view) && !reached.contains(outcome.view) &&
                findRoom(outcome.view) != nullptr && pointIn(*room, choice.place)) {
                reached[outcome.view] = {choice, view};
                next.push_back(outcome.view);
            }
        };
        for (int arrow = 0; arrow < RoomData::arrowCount; ++arrow) {
            if (room->arrows[arrow].target != 0) consider({view, arrow, item::hand});
        }
        for (ItemId item : itemsToTry(*room)) {
            tarnvel.items->itemEquipedSet(item);
            for (size_t i = 0; i < room->spots.size(); ++i) {
                const RoomData::Spot& spot = room->spots[i];
                if (spot.guard && !rule::holds(*spot.guard)) continue;
                consider({view, RoomData::arrowCount + static_cast<int>(i), item});
            }
        }
    }
    tarnvel.items->itemEquipedSet(inHand);
    // No reachable tap is worth anything. explore() takes the empty way as the sign to become
    // restless or stop.
    if (best == 0) return {};
    std::vector<Choice> way = {goal};
    // Goes back from the goal to the start. With the goal in view 3, reached from 1 through 2,
    // this collects the goal, 2 to 3 and 1 to 2, and the reversal puts them in walking order.
    for (int view = goal.view; view != start; view = reached[view].from) {
        way.push_back(reached[view].by);
    }
    std::reverse(way.begin(), way.end());
    return way;
}

// The choice must belong to the present view, and that view must have a room.
void Explorer::perform(const Choice& choice) {
    const RoomData& room = *findRoom(choice.view);
    takeInHand(choice.item, room);
    // Notes the try with the progress before the tap. If the tap brings news, progress_ is greater
    // afterwards, and the same choice may be tried again.
    auto& [times, since] = tried_[choice];
    ++times;
    since = progress_;
    const std::optional<stage::Point> point = pointIn(room, choice.place);
    // The spot may have lost its guard, or the item in hand may differ from the plan. The try has
    // been counted by now, so the planner doesn't choose it again at once.
    if (!point) return;
    std::ostringstream line;
    line << choice.view << " " << point->x << "," << point->y;
    if (choice.item != item::hand) line << " with " << Items::key(choice.item);
    // Has to be worked out before the tap, which changes the very flags that the rules look at.
    const std::set<std::string> started = foresee(room, choice.place).starts;
    beforeTap(*point);
    tap(point->x, point->y);
    // Puzzles get their turn before settle(), which would otherwise tap at the exits of whatever
    // is open.
    for (const std::string& each : started) solve(each);
    settle();
    remember();
    line << " -> " << tarnvel.views->viewGet();
    diary.push_back(line.str());
}

// Closes whatever has come over the view: items, papers, scenes.
void Explorer::settle() {
    // Each pass deals with the first thing that matches, then looks again, as closing one thing
    // may uncover another. The limit ends a loop in which nothing helps.
    for (int i = 0; i < 250; ++i) {
        if (hasEnded) return;
        if (dialogs::isAlertOpen()) {
            tap(dialogs::alertButton(1));
        } else if (tarnvel.inventory->isItemShowing) {
            wait(500);
            tap(640, 360);
        } else if (tarnvel.fns->areTapsBlocked()) {
            // Taps would be lost now, so a pass only waits; a scene may block for up to 250 × 300
            // ms, or 75 s.
            wait(300);
            continue;
        } else if (!tarnvel.frame->onTop.empty() && isCar(tarnvel.views->viewGet())) {
            ride();
        } else if (const stage::Object key = written("ENTER")) {  // the old computer
            tap(written("9"));
            wait(300);
            tap(key);
            wait(3000);
            continue;
        } else if (const stage::Object answer =
                       written(tarnvel.texts->messageGet(10839))) {  // calmly
            tap(answer);
            wait(500);
            continue;
        } else if (!tarnvel.frame->onTop.empty()) {
            // The last one is the cross of the elevator's notepad.
            constexpr stage::Point exits[] = {
                {640, 360}, {1216, 630}, {1250, 695}, {50, 580}, {311, 437}};
            // Nothing tells which exit fits, so the passes take turns: pass 7 uses index 7 % 5 =
            // 2, the point (1250, 695).
            const stage::Point& exit = exits[static_cast<size_t>(i) % std::size(exits)];
            tap(exit.x, exit.y);
            wait(1000);
            continue;
        } else {
            // Nothing lies over the view any more.
            wait(50);
            return;
        }
        wait(500);
    }
    ADD_FAILURE() << "nothing closes what lies over view " << tarnvel.views->viewGet()
                  << ": if it is a puzzle, solvePuzzle (Solutions.cpp) has to know it";
}

void Explorer::ride() {
    wait(1500);
    // Until this flag is set the tutorial's own steps are due. This branch doesn't wait for the
    // arrival; settle() calls again if the car is still covered.
    if (!isSet(flag::tutorial17done)) {
        for (int i = 0; i < 3; ++i) press("3");
        setTheNotepadOfTheTutorial();
        wait(100);
        tap(756, 257);
        wait(1500);
        return;
    }
    // The number of trips made is also the index of the next code. at() throws if there are more
    // trips than codes.
    const auto tripsMade =
        static_cast<size_t>(tarnvel.flags->number(flag::elevatorCompletionCount));
    const codes::ElevatorCode& code = codes::elevators.at(tripsMade);
    if (code[0] == std::string("x")) {  // no code leads out of here
        tap(756, 307);                  // the notepad's check mark
        wait(1500);
        return;
    }
    // The first trip's code needn't be read: the tutorial has set it on the notepad.
    for (const ElevatorSigns& signs : elevatorSigns) {
        // The signs count trips from 1: after two trips made, those of trip 3 are needed. A
        // missing one is reported, but the ride goes on.
        if (signs.trip == static_cast<int>(tripsMade) + 1) {
            EXPECT_TRUE(read_.contains(signs.name())) << signs.name() << " haven't been read";
        }
    }
    enterCode(code);
    // One ride halts on its way, and takes 20 s.
    for (int i = 0; i < 220 && isCar(tarnvel.views->viewGet()); ++i) wait(100);
}

void Explorer::remember() {
    for (const FlagInfo& flag : Flags::all()) {
        if (flag.name[0] == '_') continue;  // the engine's own
        const FlagValue& value = tarnvel.flags->value(flag.id);
        const double* number = std::get_if<double>(&value);
        // Each new value is stored, but numbers from 10 on don't count as progress. Otherwise a
        // counter that grows with each tap would make all earlier tries look worth repeating:
        // reaching 9 counts, reaching 10 doesn't.
        if (known_.insert(named(flag.id, value)).second && (!number || *number < 10)) ++progress_;
    }
    for (int i = 0; i < static_cast<int>(ItemId::count); ++i) {
        // Asks whether the item was found, not whether it is carried, so one that was used up at
        // once still counts.
        if ((*tarnvel.items)[ItemId(i)].found && known_.insert(named(ItemId(i))).second)
            ++progress_;
    }
    if (seen_.insert(tarnvel.views->viewGet()).second) ++progress_;
    read();
}

// Notes what can be read in the present view.
void Explorer::read() {
    // A twin shows the same clues as its original, so both lead to the same entry.
    const int view = originalOf(tarnvel.views->viewGet());
    for (const Clue& clue : clues) {
        // The insertion must come last, so that a clue is noted only when its view and conditions
        // fit, and counts as progress only the first time.
        if (clue.view == view &&
            std::ranges::all_of(clue.conditions,
                                [](BoolFlag each) { return tarnvel.flags->isSet(each); }) &&
            read_.insert(clue.what).second)
            ++progress_;
    }
    for (const ElevatorSigns& signs : elevatorSigns) {
        // Signs don't raise progress_, unlike a clue, which can turn the digits of a safe into
        // right steps.
        if (signs.view == view) read_.insert(signs.name());
    }
}

bool Explorer::explore() {
    if (HasFailure()) return false;
    // Notes the state at the start, so that the values a game begins with aren't taken for news.
    if (known_.empty()) remember();
    // A plan holds only as long as each tap leads where it was foreseen. If the player is
    // elsewhere, a new one is made.
    if (plan_.empty() || plan_.front().view != tarnvel.views->viewGet())
        plan_ = wayToSomethingNew();
    // Repeats earlier taps only when the ordinary search finds nothing, and gives up after 300
    // taps without news. The switch is on just for this search, because worth() reads it.
    if (plan_.empty() && tapsSinceNews_ < 300) {
        isRestless_ = true;
        plan_ = wayToSomethingNew();
        isRestless_ = false;
    }
    if (plan_.empty()) return false;
    const size_t before = progress_;
    const Choice next = plan_.front();
    // Removed before the tap, so that the next call goes on with the following step.
    plan_.erase(plan_.begin());
    perform(next);
    tapsSinceNews_ = progress_ > before ? 0 : tapsSinceNews_ + 1;
    return true;
}

void Explorer::wander(int taps, unsigned seed) {
    std::minstd_rand random(seed);
    // The same seed gives the same walk, so a failure can be repeated. The count must not be 0,
    // which the check for empty choices below ensures.
    const auto below = [&](size_t count) { return random() % count; };
    for (int i = 0; i < taps && !hasEnded; ++i) {
        const int view = tarnvel.views->viewGet();
        const RoomData* room = findRoom(view);
        if (room == nullptr) break;
        std::vector<Choice> choices;
        for (int arrow = 0; arrow < RoomData::arrowCount; ++arrow) {
            if (room->arrows[arrow].target != 0) choices.push_back({view, arrow, item::hand});
        }
        for (ItemId item : itemsToTry(*room)) {
            // Guards aren't checked here; perform() makes no tap where pointIn() finds no point.
            for (size_t spot = 0; spot < room->spots.size(); ++spot)
                choices.push_back({view, RoomData::arrowCount + static_cast<int>(spot), item});
        }
        if (choices.empty()) break;
        perform(choices[below(choices.size())]);
    }
}

void Explorer::solvePuzzlesAtOnce() {
    const auto finish = [](int story) {
        // Runs the rules of an ending as if the puzzle had been solved by hand, then shows the
        // images they changed.
        rule::run(story);
        tarnvel.frame->displayImages();
    };
    for (EntryBase* entry : EntryBase::all()) {
        auto* puzzle = dynamic_cast<Entry<>*>(entry);
        // The cast fails for entries that take arguments. Those puzzles are replaced one by one
        // below.
        if (puzzle == nullptr || !std::string_view(puzzle->name()).starts_with("puzzle")) continue;
        *puzzle = [=] {
            for (int story : puzzle->endings) finish(story);
        };
    }
    // From here on the replacements must follow the loop, which may already have given the puzzles
    // without arguments a general one.
    game->puzzleBomb = [] { game->allPegsCorrect = game->allWiresCorrect = true; };
    game->puzzleGears = [=](bool) { finish(game->puzzleGears.endings.at(0)); };
    // Boxes, like the boards below, count from 1 and the endings from 0: box 1 runs endings.at(0).
    game->puzzleSliding = [=](int box, BoolFlag) {
        finish(game->puzzleSliding.endings.at(static_cast<size_t>(box - 1)));
    };
    game->puzzleBlocks = [=](int board) {
        finish(game->puzzleBlocks.endings.at(static_cast<size_t>(board - 1)));
    };
    game->PlaySequence = [](int) {};
    game->puzzlePiano = [finish] {
        // The flag's number chooses the ending of the present round. Without the button pushed,
        // opening the piano does nothing.
        const auto round = static_cast<size_t>(tarnvel.flags->number(flag::pianoRoofMoved));
        if (tarnvel.flags->isSet(flag::songButtonPushed))
            finish(game->puzzlePiano.endings.at(round));
    };
    // The credits don't play; they only set the mark that makes settle() and wander() stop.
    game->credits = [this](bool) { hasEnded = true; };
}

std::string Explorer::report() const {
    std::ostringstream text;
    text << "in view " << tarnvel.views->viewGet() << " after " << diary.size() << " taps, "
         << seen_.size() << " rooms seen. The last taps:\n";
    // With 30 taps this starts at 5. The comparison keeps a shorter diary from wrapping around
    // below zero.
    for (size_t i = diary.size() > 25 ? diary.size() - 25 : 0; i < diary.size(); ++i) {
        text << "  " << diary[i] << "\n";
    }
    text << "Carried:";
    for (ItemId item : tarnvel.items->carried()) text << " " << Items::key(item);
    text << "\nUsed:";
    for (const Item& item : *tarnvel.items) {
        // Found but no longer carried means used.
        if (item.found && !item.isCarried()) text << " " << item.key;
    }
    text << "\nSet:";
    for (const FlagInfo& flag : Flags::all()) {
        if (tarnvel.flags->isTrue(flag.id)) text << " " << flag.name;
    }
    return text.str();
}
