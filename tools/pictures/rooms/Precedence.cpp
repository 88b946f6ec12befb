/*
 * Works out what is certain to have happened before a flag is set, a number is reached or an item
 * is found. The rules of all rooms that are no twins are turned into steps, each with the room it
 * starts in and the lasting facts known at that moment, grouped by the room or fact it leads to.
 * Flags that can be cleared have to be gathered before that, because they decide which facts are
 * kept. Then settle() follows the steps from rooms where nothing is known, and keeps for each
 * target what its reachable steps have in common. All this happens once, at the first call of
 * factsBefore(); later calls only look up the answer.
 */
#include "Precedence.h"

#include <algorithm>
#include <map>
#include <optional>

#include "config/Switches.h"
#include "kvoCustomCode/Scripts.h"
#include "main/Tarnvel.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/PianoWing.h"
#include "main/game/Elevators.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"

using rule::Kind;

namespace {

// Cuts off fractions and never goes below 1: 2.7 becomes 2, and 0 becomes 1. So a flag that is
// simply set and a number that has reached 1 are the same fact.
Fact factOf(FlagId flag, double atLeast = 1) {
    return {Fact::flag, static_cast<int>(flag), std::max(1, static_cast<int>(atLeast))};
}
Fact factOf(ItemId item) { return {Fact::item, static_cast<int>(item)}; }

// Follows everything that players can do, and notes what must have happened by then.
class Precedence {
  public:
    Precedence() {
        const auto originals = [&](const auto& take) {
            for (const auto& [id, room] : allRooms()) {
                if (room.twinOf == 0) take(room);
            }
        };
        // A flag that can be cleared again proves nothing.
        originals([&](const RoomData& room) {
            visitRoom(room, [&](const rule::Node& node) {
                // A variant that holds false doesn't equal one that holds 0.0, so both have to be
                // asked for.
                const bool isBack = node.kind == Kind::setFlag && (node.value == FlagValue(false) ||
                                                                   node.value == FlagValue(0.0));
                if (isBack) cleared_.insert(node.flag);
            });
        });
        originals([&](const RoomData& room) { readRoom(room); });
        // Has to come after the rooms are read, when these steps exist, and before settle(), which
        // gives every known fact the entry in facts_ that common() relies on.
        for (Step& step : steps_[factOf(flag::ringsAligned)]) {  // the puzzle asks for them itself
            for (const BoolFlag ring : {flag::ring1Unlocked, flag::ring2Unlocked,
                                        flag::ring3Unlocked, flag::ring4Unlocked})
                step.known.insert(factOf(ring));
        }
        for (const int stop : elevatorStops()) roots_.insert(originalOf(stop));
        settle();
    }

    // Also empty for a fact that no step leads to, or whose steps all start in rooms that were
    // never reached. The reference stays valid as long as this object.
    const Facts& before(const Fact& fact) const {
        static const Facts nothing;
        const auto found = facts_.find(fact);
        return found == facts_.end() || !found->second ? nothing : *found->second;
    }

  private:
    struct Step {  // from a room to another one or to a fact
        int from;
        // Only what the step itself adds; what is certain from being in the room is joined to it
        // in common().
        Facts known;
    };

    void readRoom(const RoomData& room) {
        for (const RoomData::Way& way : room.arrows) {
            if (way.target != 0) ways_[way.target].push_back({room.id, {}});
            read(way.actions, room.id, {});
        }
        for (const RoomData::Spot& spot : room.spots) {
            Facts known;
            // A tap does something only while the guard holds, so its actions may build on what
            // the guard proves.
            if (spot.guard) learn(spot.guard->node, true, known);
            read(spot.actions, room.id, known);
        }
        read(room.atRedraw, room.id, {});
    }

    // Takes `known` by value: what a nested list makes happen is not known to the actions after
    // it, since that list may belong to a branch or a scene that doesn't run.
    void read(int list, int room, Facts known) {
        const auto happens = [&](const Fact& fact) {
            // The step is noted before the fact joins `known`, so that a fact doesn't become its
            // own precondition. Later actions of this list do see it: of two items picked up
            // together, the second one's step knows the first.
            steps_[fact].push_back({room, known});
            if (isLasting(fact)) known.insert(fact);
        };
        for (const rule::Action action : rule::list(list)) {
            const rule::Node& it = rule::node(action);
            if (it.view != 0) ways_[originalOf(it.view)].push_back({room, known});
            switch (it.kind) {
                case Kind::setFlag:
                    if (const double* number = std::get_if<double>(&it.value)) {
                        // Setting a number to 3 also reaches 1 and 2, and each has its own step.
                        // Setting it to 0 reaches nothing.
                        for (int i = 1; i <= *number; ++i) happens(factOf(it.flag, i));
                    } else if (it.value != FlagValue(false)) {
                        happens(factOf(it.flag));
                    }
                    break;
                case Kind::addToFlag: {
                    // Looks for the first count that isn't certain yet: with 1 and 2 known, this
                    // action reaches 3, and 4 to 11 are noted as possible. If the flag can be
                    // cleared, no count is ever known and it stays at 1.
                    int reached = 1;
                    while (known.contains(factOf(it.flag, reached))) ++reached;
                    happens(factOf(it.flag, reached));
                    // If it isn't known how far it has counted, any higher number is possible, too.
                    for (int i = reached + 1; i < 12; ++i)
                        steps_[factOf(it.flag, i)].push_back({room, known});
                    break;
                }
                case Kind::pickUp:
                    for (const ItemId item : it.items) happens(factOf(item));
                    break;
                case Kind::overviewFade:
                    for (const BoolFlag flag : it.changed) happens(factOf(flag));
                    break;
                case Kind::tryCode:
                    read(Safes::numbered(it.id).opening, room, known);
                    break;
                case Kind::when: {
                    // Each branch starts with its own copy, as the condition proves different
                    // things in each.
                    Facts yes = known, no = known;
                    learn(it.condition, true, yes);
                    learn(it.condition, false, no);
                    read(it.left, room, yes);
                    read(it.right, room, no);
                    // Both branches have been read. Reading them again below, without what the
                    // condition proves, would add steps that know less, and common() would then
                    // lose those facts.
                    continue;
                }
                // These add no facts of their own, but the lists below them and the endings of
                // what they start are still read after the switch.
                case Kind::go:
                case Kind::arrive:
                case Kind::message:
                case Kind::remark:
                case Kind::sound:
                case Kind::voice:
                case Kind::setResult:
                case Kind::drop:
                case Kind::hold:
                case Kind::takeOut:
                case Kind::objective:
                case Kind::mandatoryComplete:
                case Kind::optionalComplete:
                case Kind::milestone:
                case Kind::achievement:
                case Kind::note:
                case Kind::removeNotes:
                case Kind::pullBook:
                case Kind::paintingFlipAndCheck:
                case Kind::start:
                case Kind::after:
                case Kind::timed:
                case Kind::zoomBlurShake:
                case Kind::blurShake:
                case Kind::surge:
                case Kind::pourLiquid:
                case Kind::particles:
                case Kind::redraw:
                case Kind::together:
                case Kind::call:
                case Kind::log:
                    break;
                    ALL_JOINTS(RULE_CASE)
                    ALL_QUESTIONS(RULE_CASE)
                    break;
            }
            read(it.left, room, known);
            read(it.right, room, known);
            if (const EntryBase* entry = startedBy(it)) {
                for (const int ending : entry->endings) read(ending, room, known);
            }
        }
    }

    // Adds what is known if the condition holds, or if it doesn't.
    void learn(int condition, bool holds, Facts& known) const {
        const rule::Node& it = rule::node(condition);
        const auto add = [&](const Fact& fact) {
            if (isLasting(fact)) known.insert(fact);
        };
        switch (it.kind) {
            case Kind::negation:
                // For "not (A or not B)" to hold, the inner condition must fail, and so must both
                // of its sides. That "not B" fails means that B holds, so B is learned, while the
                // failing A adds nothing.
                return learn(it.left, !holds, known);
            case Kind::both:
            case Kind::either: {
                if ((it.kind == Kind::both) != holds) break;  // one of them, but which?
                learn(it.left, holds, known);
                learn(it.right, holds, known);
                break;
            }
            case Kind::isSet:
                // Being set proves that a step has set it only if the flag starts as false.
                if (holds && Flags::info(it.flag).start == FlagValue(false)) add(factOf(it.flag));
                break;
            case Kind::found:
            case Kind::holding:
                // With several items nothing is noted, rather than naming one that may not have
                // been found.
                if (holds && it.items.size() == 1) add(factOf(it.items.front()));
                break;
            case Kind::equal:
            case Kind::atLeast:
            case Kind::more:
                if (!holds) break;
                // "More than 2" proves 1, 2 and 3, "at least 2" only 1 and 2. Counting from 1
                // matters, because factOf() would turn a 0 into a 1.
                for (int i = 1; i <= it.number + (it.kind == Kind::more); ++i)
                    add(factOf(it.flag, i));
                break;
            case Kind::less:
                if (holds) break;
                // Not less than 3 means at least 3, so 1, 2 and 3 are certain.
                for (int i = 1; i <= it.number; ++i) add(factOf(it.flag, i));
                break;
            case Kind::unequal:
            case Kind::atMost:
            case Kind::textIs:
            case Kind::noMessagePending:
            case Kind::languageIs:
            case Kind::censored:
            case Kind::developer:
            case Kind::digitsTyped:
            case Kind::result:
            case Kind::question:
                break;
                ALL_ACTIONS(RULE_CASE)
                break;
        }
    }

    bool isLasting(const Fact& fact) const {
        // An item stays a fact even if it is dropped later, for what counts is that it was found.
        return fact.kind == Fact::item || !cleared_.contains(static_cast<FlagId>(fact.id));
    }

    // Empty until at least one step has been followed back to its start.
    using Past = std::optional<Facts>;

    // What must have happened whichever of these steps was taken.
    template <typename From>
    Past common(const std::vector<Step>& steps, const From& pastOf) const {
        Past result;
        for (const Step& step : steps) {
            const Past& room = pastOf(step.from);
            // An unreached room says nothing yet. If it counted as one without any past, two rooms
            // that lead to each other would wipe out what is known in both.
            if (!room) continue;
            Facts past = *room;
            for (const Fact& fact : step.known) {
                past.insert(fact);
                const Past& earlier = facts_.at(fact);
                // Takes over what came before the fact, too. If a step knows B, and B needs C, a
                // room with past {A} yields {A, B, C}; a second step with {A, C} leaves {A, C} in
                // common.
                if (earlier) past.insert(earlier->begin(), earlier->end());
            }
            if (!result) {
                result = past;
            } else {
                std::erase_if(*result, [&](const Fact& fact) { return !past.contains(fact); });
            }
        }
        return result;
    }

    void settle() {
        // Makes an entry for every fact that a step leads to or knows, still without an answer,
        // because common() looks them up with at(), which throws if one is missing.
        for (const auto& [fact, steps] : steps_) facts_[fact];
        for (const auto& [to, steps] : steps_) {
            for (const Step& step : steps) {
                for (const Fact& fact : step.known) facts_[fact];
            }
        }
        for (const auto& [to, steps] : ways_) {
            for (const Step& step : steps) {
                for (const Fact& fact : step.known) facts_[fact];
            }
        }
        for (const auto& [id, room] : allRooms()) {
            // The starting points: here nothing is certain, which differs from not being reached.
            // Without them common() would skip every step and all answers would stay empty.
            if (!ways_.contains(id) || roots_.contains(id)) rooms_[id] = Facts();
        }
        const auto pastOf = [&](int room) -> const Past& { return rooms_[room]; };
        // One round isn't enough: a room reached late may open another way to one that has its
        // answer already, and shrink it. Results are stored at once, so the rest of a round
        // already builds on them.
        for (bool isMoving = true; isMoving;) {
            isMoving = false;
            const auto update = [&](Past& known, const Past& now) {
                isMoving |= known != now;
                known = now;
            };
            for (const auto& [to, steps] : ways_) {
                // Roots keep their empty past, since the steps noted for them aren't the only ways
                // in.
                if (!roots_.contains(to)) update(rooms_[to], common(steps, pastOf));
            }
            for (const auto& [fact, steps] : steps_) update(facts_[fact], common(steps, pastOf));
        }
    }

    std::set<FlagId> cleared_;
    std::set<int> roots_;  // can be entered from anywhere
    // By the room they lead to.
    std::map<int, std::vector<Step>> ways_;
    std::map<Fact, std::vector<Step>> steps_;
    std::map<int, Past> rooms_;
    std::map<Fact, Past> facts_;
};

}  // namespace

const Facts& factsBefore(const Fact& fact) {
    // Just enough of the game to tell what scenes and puzzles end with.
    struct Rules {
        Switches switches{Build{}};
        Game game;
        // Optional so that it can be created in the constructor's body, after the globals are set;
        // a plain member would be built before that.
        std::optional<Scripts> scripts;
        Rules() {
            tarnvel.switches = &switches;
            ::game = &game;
            scripts.emplace();
        }
    };
    // Must come before `precedence`, which asks for the endings of scenes while it is built. Being
    // static, it also keeps alive what the globals now point to.
    static const Rules rules;
    static const Precedence precedence;
    return precedence.before(fact);
}
