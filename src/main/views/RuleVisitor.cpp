/*
 * Walks the tree of nodes depth first, handing each condition and action to a callback before the
 * nodes below it. visitRoom starts from a room's overlays, arrows, spots and redraw, while visit
 * follows both lists of an action and the endings of whatever it starts. No condition is tested
 * and no action run, so waysOut gathers where a room could lead, not where it leads now.
 */
#include "main/views/RuleVisitor.h"

#include "main/game/Game.h"
#include "main/views/Twins.h"

const EntryBase* startedBy(const rule::Node& node) {
    // Endings are then left out, so waysOut finds only what the rooms themselves say.
    if (game == nullptr) return nullptr;  // a program that only reads the rooms
    return node.entry ? &node.entry(*game) : nullptr;
}

void visitCondition(int index, const NodeVisitor& visitor) {
    const rule::Node& node = rule::node(index);
    visitor(node);
    if (node.left >= 0) visitCondition(node.left, visitor);
    if (node.right >= 0) visitCondition(node.right, visitor);
}

void visit(int list, const NodeVisitor& visitor) {
    for (rule::Action action : rule::list(list)) {
        const rule::Node& node = rule::node(action);
        visitor(node);
        if (node.kind == rule::Kind::when) visitCondition(node.condition, visitor);
        // Here left and right are lists, not conditions as in visitCondition. The empty list, -1,
        // ends the recursion.
        visit(node.left, visitor);
        visit(node.right, visitor);
        if (const EntryBase* entry = startedBy(node)) {
            for (int ending : entry->endings) visit(ending, visitor);
        }
    }
}

void visitRoom(const RoomData& room, const NodeVisitor& visitor) {
    for (const RoomData::Overlay& overlay : room.overlays) {
        visitCondition(overlay.condition.node, visitor);
    }
    for (const RoomData::Way& way : room.arrows) visit(way.actions, visitor);
    for (const RoomData::Spot& spot : room.spots) {
        if (spot.guard) visitCondition(spot.guard->node, visitor);
        visit(spot.actions, visitor);
    }
    visit(room.atRedraw, visitor);
}

// Compares structure, not meaning: a && b is not the same as b && a.
bool areSame(rule::Condition one, rule::Condition other) {
    const rule::Node &a = rule::node(one), &b = rule::node(other);
    const auto areSameSides = [](int x, int y) {
        return x < 0 || y < 0 ? x == y : areSame(rule::Condition(x), rule::Condition(y));
    };
    const auto textOf = [](const rule::Node& node) {
        // Compares characters instead of addresses, and takes null for empty text.
        return std::string(node.text ? node.text : "");
    };
    return a.kind == b.kind && a.flag == b.flag && a.number == b.number && a.id == b.id &&
           textOf(a) == textOf(b) && a.items == b.items && a.result == b.result &&
           a.question == b.question && areSameSides(a.left, b.left) &&
           areSameSides(a.right, b.right);
}

namespace {

void addWay(const rule::Node& node, std::set<int>& ways) {
    for (int view : {node.overview, node.view}) {
        // 0 means no room. With arrive, the result depends on the censor switch at this moment.
        if (view != 0) ways.insert(node.kind == rule::Kind::arrive ? twinIfCensored(view) : view);
    }
}

}  // namespace

std::set<int> waysOut(int list) {
    std::set<int> ways;
    visit(list, [&](const rule::Node& node) { addWay(node, ways); });
    return ways;
}

std::set<int> waysOut(const RoomData& room) {
    std::set<int> ways;
    // An arrow's target is kept apart from its actions, so visitRoom alone would miss it.
    for (const RoomData::Way& way : room.arrows) ways.insert(way.target);
    visitRoom(room, [&](const rule::Node& node) { addWay(node, ways); });
    ways.erase(0);  // no such arrow
    return ways;
}
