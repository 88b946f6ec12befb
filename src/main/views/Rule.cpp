/*
 * Builds the conditions and actions of rooms as nodes in one shared store, and later evaluates or
 * performs them. Functions such as isSet() and go() only add a node and hand back its index;
 * nothing happens in the game yet. Lists of actions lie in a second store and are referred to by
 * number, with -1 for an empty one. run() takes such a number and hands each node to perform(),
 * which acts on the game, asks holds() at a when, and comes back to run() for nested lists. So the
 * state at the time of running counts, not that of building.
 */
#include "main/views/Rule.h"

#include <algorithm>
#include <array>
#include <memory>
#include <mutex>
#include <stdexcept>

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/game/Game.h"
#include "main/interface/Objectives.h"
#include "main/online/Online.h"
#include "main/views/CurrentRoom.h"
#include "main/views/Twins.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace rule {
namespace {

// Nodes never move in memory, since more may be added at any time: the programs that draw the rooms
// add some on all cores, while other threads read.
class Nodes {
  public:
    // Block and place follow from the count: with blocks of 1024, node 2500 goes to block 2, place
    // 452. The lock keeps two threads from taking the same index. When all 65536 blocks are full,
    // at() throws std::out_of_range.
    int add(Node node) {
        const std::lock_guard lock(mutex_);
        std::unique_ptr<Node[]>& block = blocks_.at(count_ / blockSize);
        if (!block) block = std::make_unique<Node[]>(blockSize);
        block[count_ % blockSize] = std::move(node);
        return static_cast<int>(count_++);
    }
    // Takes no lock. It relies on the index coming from add(), since the block of any other index
    // may not exist, and on blocks staying where they are. The node is writable, which
    // When::otherwise() needs.
    Node& operator[](int index) const {
        const auto place = static_cast<size_t>(index);
        return blocks_[place / blockSize][place % blockSize];
    }

  private:
    static constexpr size_t blockSize = 1024;
    std::array<std::unique_ptr<Node[]>, 1 << 16> blocks_;
    size_t count_ = 0;
    std::mutex mutex_;
};
Nodes& nodes() {
    static Nodes all;
    return all;
}

std::vector<std::vector<Action>>& lists() {
    static std::vector<std::vector<Action>> all;
    return all;
}

int add(Node node) { return nodes().add(std::move(node)); }

Condition condition(Node node) { return Condition(add(std::move(node))); }
Action action(Node node) { return {add(std::move(node))}; }

Condition compare(Kind kind, NumberFlag flag, double number) {
    return condition({.kind = kind, .flag = flag, .number = number});
}

}  // namespace

const Node& node(int index) { return nodes()[index]; }
const Node& node(Condition condition) { return node(condition.node); }
const Node& node(Action action) { return node(action.node); }

// Numbers run from 0 in the order of keeping, and an equal list is stored again under a new
// number. An empty list takes no entry but gives -1, which list() turns back into an empty one.
int keep(const std::vector<Action>& actions) {
    if (actions.empty()) return -1;
    lists().push_back(actions);
    return static_cast<int>(lists().size()) - 1;
}
int keep(Actions actions) { return keep(std::vector(actions)); }

Action newAction(Node action) { return {add(std::move(action))}; }

// Makes a changed copy of a list and of the lists nested in it; the old nodes and lists stay as
// they are, since others may refer to them. Children come first, so change() gets a node whose
// left and right already name the new lists. The condition of a when is not visited. An empty list
// gives -1 again, which ends the recursion.
int rewritten(int listNumber, const std::function<Action(Node)>& change) {
    // A copy, because the calls below keep new lists, and the growing outer vector would leave a
    // reference to its element dangling.
    std::vector<Action> actions = list(listNumber);
    for (Action& each : actions) {
        Node it = node(each);
        it.left = rewritten(it.left, change);
        it.right = rewritten(it.right, change);
        each = change(std::move(it));
    }
    return keep(actions);
}

const std::vector<Action>& list(int number) {
    static const std::vector<Action> empty;
    return number < 0 ? empty : lists()[static_cast<size_t>(number)];
}

// ---- Conditions.

Condition::Condition(BoolFlag flag) : node(add({.kind = Kind::isSet, .flag = flag})) {}

Condition isSet(FlagId flag) { return condition({.kind = Kind::isSet, .flag = flag}); }

Condition operator!(Condition inner) {
    return condition({.kind = Kind::negation, .left = inner.node});
}
// As this is an overload, C++ evaluates both operands and both nodes get built. The right one is
// skipped only in holds().
Condition operator&&(Condition left, Condition right) {
    return condition({.kind = Kind::both, .left = left.node, .right = right.node});
}
Condition operator||(Condition left, Condition right) {
    return condition({.kind = Kind::either, .left = left.node, .right = right.node});
}

Condition operator==(NumberFlag flag, double number) { return compare(Kind::equal, flag, number); }
Condition operator!=(NumberFlag flag, double number) {
    return compare(Kind::unequal, flag, number);
}
Condition operator<(NumberFlag flag, double number) { return compare(Kind::less, flag, number); }
Condition operator>(NumberFlag flag, double number) { return compare(Kind::more, flag, number); }
Condition operator<=(NumberFlag flag, double number) { return compare(Kind::atMost, flag, number); }
Condition operator>=(NumberFlag flag, double number) {
    return compare(Kind::atLeast, flag, number);
}
Condition operator==(TextFlag flag, const char* text) {
    return condition({.kind = Kind::textIs, .flag = flag, .text = text});
}

Condition found(ItemId item) { return condition({.kind = Kind::found, .items = {item}}); }
Condition holding(std::initializer_list<ItemId> items) {
    return condition({.kind = Kind::holding, .items = items});
}
Condition noMessagePending() { return condition({.kind = Kind::noMessagePending}); }
Condition languageIs(const char* code) {
    return condition({.kind = Kind::languageIs, .text = code});
}
Condition censored() { return condition({.kind = Kind::censored}); }
Condition developer() { return condition({.kind = Kind::developer}); }
Condition digitsTyped(int atLeast) { return condition({.kind = Kind::digitsTyped, .id = atLeast}); }
// Keeps which member to read, not its value; holds() reads it from game each time.
Condition isTrue(bool UnsavedResults::*result) {
    return condition({.kind = Kind::result, .result = result});
}
Condition isTrue(bool (*question)()) {
    return condition({.kind = Kind::question, .question = question});
}

// Evaluates the tree of nodes from the top, against the present state of the game. Nothing is
// cached, so the same condition can change between two actions of one list.
bool holds(Condition condition) {
    const Node& it = node(condition);
    const Flags& flags = *tarnvel.flags;
    // Called only in the cases that compare numbers, since elsewhere flag need not name a number.
    auto number = [&] { return flags.number(NumberFlag{it.flag}); };
    switch (it.kind) {
        case Kind::isSet:
            return flags.isSet(it.flag);
        case Kind::negation:
            return !holds(Condition(it.left));
        case Kind::both:
            // The built-in && stops at a false left side, so the right one, which may be a
            // question() with code of its own, is then not asked.
            return holds(Condition(it.left)) && holds(Condition(it.right));
        case Kind::either:
            return holds(Condition(it.left)) || holds(Condition(it.right));
        case Kind::equal:
            return number() == it.number;
        case Kind::unequal:
            return number() != it.number;
        case Kind::less:
            return number() < it.number;
        case Kind::more:
            return number() > it.number;
        case Kind::atMost:
            return number() <= it.number;
        case Kind::atLeast:
            return number() >= it.number;
        case Kind::textIs:
            return flags.text(TextFlag{it.flag}) == it.text;
        case Kind::found:
            return (*tarnvel.items)[it.items[0]].found;
        case Kind::holding: {
            const ItemId held = tarnvel.items->itemEquipedGet();
            return std::find(it.items.begin(), it.items.end(), held) != it.items.end();
        }
        case Kind::noMessagePending:
            return tarnvel.texts->message.empty();
        case Kind::languageIs:
            return tarnvel.texts->language == it.text;
        case Kind::censored:
            return tarnvel.switches->censorVelmarch;
        case Kind::developer:
            return tarnvel.switches->build.developer;
        case Kind::digitsTyped:
            return game->safe.currentSafeCodeTry.size() >= static_cast<size_t>(it.id);
        case Kind::result:
            return game->*it.result;
        case Kind::question:
            return it.question();
            ALL_ACTIONS(RULE_CASE)
            break;
    }
    // Leaving the switch instead of returning ends here, so an action's node is reported rather
    // than counted as false.
    throw std::logic_error("an action was asked whether it holds");
}

// ---- Actions.

Action go(int view) { return action({.kind = Kind::go, .view = view}); }
// The view goes through twinIfCensored() when the action is performed, whereas go() sets the view
// as given.
Action arrive(int view) { return action({.kind = Kind::arrive, .view = view}); }
Action message(int id) { return action({.kind = Kind::message, .message = id}); }
// Unlike message(), gives way to a message that is already pending.
Action remark(int id) { return action({.kind = Kind::remark, .message = id}); }
// The node keeps the pointer, not the characters, so the name must live as long as the nodes do,
// as a literal does. The same goes for the other strings that are stored in text.
Action play(const char* name) { return action({.kind = Kind::sound, .text = name}); }
Action voice(const char* name, int caption) {
    return action({.kind = Kind::voice, .message = caption, .text = name});
}

Action set(BoolFlag flag, bool value) {
    return action({.kind = Kind::setFlag, .flag = flag, .value = value});
}
Action clear(BoolFlag flag) { return set(flag, false); }
Action set(NumberFlag flag, double number) {
    return action({.kind = Kind::setFlag, .flag = flag, .value = number});
}
Action set(TextFlag flag, const char* text) {
    // The std::string makes value hold text rather than a pointer, and copies the characters.
    return action({.kind = Kind::setFlag, .flag = flag, .value = std::string(text)});
}
Action add(NumberFlag flag, double amount) {
    return action({.kind = Kind::addToFlag, .flag = flag, .number = amount});
}
Action set(bool UnsavedResults::*result, bool value) {
    return action({.kind = Kind::setResult, .value = value, .result = result});
}
Action clear(bool UnsavedResults::*result) { return set(result, false); }

Action pickUp(std::initializer_list<ItemId> items) {
    return action({.kind = Kind::pickUp, .items = items});
}
Action drop(ItemId item) { return action({.kind = Kind::drop, .items = {item}}); }
Action hold(ItemId item) { return action({.kind = Kind::hold, .items = {item}}); }
Action takeOut(ItemId item) { return action({.kind = Kind::takeOut, .items = {item}}); }

Action objective(int id) { return action({.kind = Kind::objective, .id = id}); }
Action objectiveQuietly(int id) {
    return action({.kind = Kind::objective, .quiet = true, .id = id});
}
Action mandatoryComplete() { return action({.kind = Kind::mandatoryComplete}); }
Action mandatoryCompleteQuietly() {
    return action({.kind = Kind::mandatoryComplete, .quiet = true});
}
Action optionalComplete() { return action({.kind = Kind::optionalComplete}); }
Action milestone(const char* text) { return action({.kind = Kind::milestone, .text = text}); }
Action achievement(int number) { return action({.kind = Kind::achievement, .id = number}); }
Action note(int id, double x, double y, NoteArrow vertical, NoteArrow horizontal) {
    return action({.kind = Kind::note,
                   .vertical = vertical,
                   .horizontal = horizontal,
                   .message = id,
                   .x = x,
                   .y = y});
}
Action removeNotes() { return action({.kind = Kind::removeNotes}); }

Action tryCode(int safe, int digit) {
    Safes::numbered(safe);  // throws if there is no such safe
    // The two messages are only noted beside the action: perform() never runs the right list of a
    // tryCode.
    return saying({message(9540), message(10451)},
                  action({.kind = Kind::tryCode, .id = safe, .digit = digit}));
}
Action pullBook(BoolFlag book) {
    return saying({message(10273), message(10910)}, action({.kind = Kind::pullBook, .flag = book}));
}
Action paintingFlipAndCheck(BoolFlag painting) {
    return saying({message(10097)}, action({.kind = Kind::paintingFlipAndCheck, .flag = painting}));
}

Action start(Entry<> Game::*what) {
    // The node holds both entry and code, but perform() uses only code. The lambda captures what
    // and reads game when it runs, so it works on the game of that time.
    return action({.kind = Kind::start, .entry = what, .code = [=](To) { (game->*what)(); }});
}
Action overviewFade(int overview, int returnView, std::initializer_list<BoolFlag> changed,
                    const char* soundName) {
    return action({.kind = Kind::overviewFade,
                   .view = returnView,
                   .overview = overview,
                   .text = soundName,
                   .changed = changed});
}
// perform() passes these actions to runLater() without the redrawAfter() that it wraps round those
// of timed().
Action after(double milliseconds, Actions actions) {
    return action({.kind = Kind::after, .left = keep(actions), .milliseconds = milliseconds});
}
Action timed(const char* soundName, double milliseconds, Actions actions) {
    return action({.kind = Kind::timed,
                   .left = keep(actions),
                   .milliseconds = milliseconds,
                   .text = soundName});
}
Action zoomBlurShake(double milliseconds, Actions actions) {
    return action(
        {.kind = Kind::zoomBlurShake, .left = keep(actions), .milliseconds = milliseconds});
}
Action blurShake(double intensity, double milliseconds) {
    return action({.kind = Kind::blurShake, .milliseconds = milliseconds, .intensity = intensity});
}
Action surge(Actions actions) { return action({.kind = Kind::surge, .left = keep(actions)}); }
// The view is stored in id, not in the node's view, and perform() reads it from there; change both
// together.
Action pourLiquid(int view, const char* soundName, double x, double y, double scale, double opacity,
                  Actions actions) {
    return action({.kind = Kind::pourLiquid,
                   .id = view,
                   .left = keep(actions),
                   .x = x,
                   .y = y,
                   .scale = scale,
                   .opacity = opacity,
                   .text = soundName});
}
Action particles(const char* type, double x, double y, double milliseconds) {
    return action(
        {.kind = Kind::particles, .milliseconds = milliseconds, .x = x, .y = y, .text = type});
}
Action redraw() { return action({.kind = Kind::redraw}); }

When when(Condition condition, Actions yes, Actions no) {
    const int node = add(
        {.kind = Kind::when, .left = keep(yes), .right = keep(no), .condition = condition.node});
    return {{node}, node};
}
// Puts a new when into the else branch of the last one and returns the first node along with the
// new last. If the two whens are nodes 10 and 11, node 10 gets {11} as its right list and the
// result is {10, 11}: a later otherwise() fills the right of node 11, while the whole is still
// entered at 10.
When When::orWhen(Condition condition, Actions yes) const {
    const When next = when(condition, yes);
    return {{otherwise({next}).node}, next.last};
}
// Writes into a node that is already stored, so every copy of this action sees the change, and a
// no list given earlier is replaced. Complete the chain before anything runs it or another thread
// reads it.
Action When::otherwise(Actions no) const {
    nodes()[last].right = keep(no);
    return {node};
}
Action together(Actions actions) { return action({.kind = Kind::together, .left = keep(actions)}); }
Action together(const std::vector<Action>& actions) {
    return action({.kind = Kind::together, .left = keep(actions)});
}
Action call(std::function<void()> code) {
    return action({.kind = Kind::call, .code = [code = std::move(code)](To) { code(); }});
}
Action call(void (Game::*operation)()) {
    return call([operation] { (game->*operation)(); });
}
Action call(std::function<void(To)> code, To target) {
    return action({.kind = Kind::call, .view = target.view, .code = std::move(code)});
}
// Adds a copy of the node with the messages in right, which perform() reads only for a when. So
// code must not be a when: its else branch would be replaced. The node first built stays in the
// store unchanged.
Action saying(Actions messages, Action code) {
    Node it = node(code);
    it.right = keep(messages);
    return newAction(std::move(it));
}
Action log(const char* text) { return action({.kind = Kind::log, .text = text}); }

namespace {

std::string soundPath(const char* name) { return "gameaudio/" + std::string(name) + ".mp3"; }

// Carries out one node. Lists nested in it go back through run(), at once for when and together,
// or inside a function that is handed to a timer, a sound or an effect.
void perform(const Node& it) {
    // Captures only the list's number, by value, so the function stays usable after perform() has
    // returned.
    const auto runActions = [list = it.left] { run(list); };
    const auto runAndRedraw = [runActions] { tarnvel.frame->redrawAfter(runActions); };
    switch (it.kind) {
        case Kind::go:
            tarnvel.views->viewSet(it.view);
            break;
        case Kind::arrive:
            tarnvel.views->viewSet(twinIfCensored(it.view));
            break;
        case Kind::message:
            tarnvel.texts->messageSet(it.message);
            break;
        case Kind::remark:
            if (tarnvel.texts->message.empty()) tarnvel.texts->messageSet(it.message);
            break;
        case Kind::sound:
            tarnvel.sound->soundFile(soundPath(it.text));
            break;
        case Kind::voice:
            tarnvel.sound->soundFileCaptioned("gameaudio/voices/" + std::string(it.text) + ".mp3",
                                              it.message);
            break;
        case Kind::setFlag:
            tarnvel.flags->setValue(it.flag, it.value);
            break;
        case Kind::addToFlag:
            tarnvel.flags->add(NumberFlag{it.flag}, it.number);
            break;
        case Kind::setResult:
            game->*it.result = std::get<bool>(it.value);
            // std::get throws std::bad_variant_access for any other type; the set() for results
            // puts in only a bool.
            break;
        case Kind::pickUp:
            tarnvel.items->itemPickUp(it.items);
            break;
        case Kind::drop:
            tarnvel.items->itemDrop(it.items[0]);
            break;
        case Kind::hold:
            tarnvel.items->itemEquipedSet(it.items[0]);
            break;
        case Kind::takeOut:
            (*tarnvel.items)[it.items[0]].presentInInventory = false;
            break;
        case Kind::objective:
            tarnvel.objectives->objectiveShowCompleted(it.id, it.quiet);
            break;
        case Kind::mandatoryComplete:
            tarnvel.ziridEVA->SetMandatoryComplete(it.quiet);
            break;
        case Kind::optionalComplete:
            tarnvel.ziridEVA->SetOptionalComplete();
            break;
        case Kind::milestone:
            tarnvel.online->callHomeMilestone(it.text);
            break;
        case Kind::achievement:
            tarnvel.online->gmCenterUnlockAchievement(it.id);
            break;
        case Kind::note:
            tarnvel.notes->notesAdd(it.x, it.y, it.message, it.vertical, it.horizontal);
            break;
        case Kind::removeNotes:
            tarnvel.notes->deleteNotes();
            break;
        case Kind::tryCode:
            game->safe.tryCode(it.id, it.digit);
            break;
        case Kind::pullBook:
            game->books.pullBook(BoolFlag{it.flag});
            break;
        case Kind::paintingFlipAndCheck:
            game->paintingFlipAndCheck(BoolFlag{it.flag});
            break;
        case Kind::start:
        case Kind::call:
            it.code(To{it.view});
            break;
        case Kind::overviewFade:
            // An empty name stays empty, since soundPath("") would give "gameaudio/.mp3".
            game->csOverviewFade(it.overview, it.view, it.changed,
                                 *it.text ? soundPath(it.text) : "");
            break;
        case Kind::after:
            tarnvel.room->runLater(it.milliseconds, runActions);
            break;
        case Kind::timed:
            tarnvel.fns->PlayTimedEvent(soundPath(it.text), it.milliseconds, runAndRedraw);
            break;
        case Kind::zoomBlurShake:
            game->effects.DoZoomBlurShake(it.milliseconds, runAndRedraw);
            break;
        case Kind::blurShake:
            game->effects.DoBlurShake(it.intensity, it.milliseconds);
            break;
        case Kind::surge:
            game->effects.DoSurge({}, runAndRedraw);
            break;
        case Kind::pourLiquid:
            game->effects.DoPourLiquid(it.id, soundPath(it.text), it.x, it.y, it.scale, it.opacity,
                                       runAndRedraw);
            break;
        case Kind::particles:
            // The view is read now, so the particles belong to the view that is set when the
            // action runs.
            tarnvel.particles->SingleShot({.type = it.text,
                                           .viewList = {tarnvel.views->viewGet()},
                                           .xPos = it.x,
                                           .yPos = it.y},
                                          it.milliseconds);
            break;
        case Kind::redraw:
            tarnvel.frame->displayImages();
            break;
        case Kind::when:
            // Decided only now, so a flag set by an earlier action of the same list already
            // counts.
            run(holds(Condition(it.condition)) ? it.left : it.right);
            break;
        case Kind::together:
            run(it.left);
            break;
        case Kind::log:
            printToConsole(it.text);
            break;
            ALL_JOINTS(RULE_CASE)
            ALL_QUESTIONS(RULE_CASE)
            throw std::logic_error("a condition was to be performed");
    }
}

}  // namespace

// Performs the actions in the order of the list. A number below 0 does nothing. An exception from
// one action leaves the rest of the list undone.
void run(int listNumber) {
    for (Action each : list(listNumber)) perform(node(each));
}

}  // namespace rule
