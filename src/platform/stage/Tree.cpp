/*
 * Owns the stage's nodes in numbered slots and links them into one tree with plain pointers.
 * make() fills a slot and gives the node an Object with the slot's index and generation, which
 * Node::of() turns back into the node or into null. remove() and clear() go through takeOut(),
 * which empties the slots before the nodes are destroyed. Changes set one shared flag, which
 * takeChange() reads and resets.
 */
#include "platform/stage/Tree.h"

#include <algorithm>

namespace stage {

namespace {

struct Slot {
    std::unique_ptr<Node> node;
    uint32_t generation = 1;  // grows with each node that leaves, to keep old handles dead
};

struct Slots {
    std::vector<Slot> all;
    std::vector<uint32_t> free;
    Node* screen = nullptr;
    bool hasChanged = false;
};

Slots& slots() {
    static auto& slots = *new Slots;
    return slots;
}

bool isWithin(const Node* node, const Node& outer) {
    while (node && node != &outer) node = node->parent;
    return node != nullptr;
}

// True for the screen itself and for what lies directly in it, such as the root and the overlay.
bool isFixed(const Node& node) { return !node.parent || !node.parent->parent; }

void detach(Node& node) {
    // Searches from the end, since it's usually one of the last.
    auto& siblings = node.parent->children;
    auto found = std::find(siblings.rbegin(), siblings.rend(), &node);
    // A reverse iterator's base() lies one element further on, so it takes a step first to erase
    // the node itself.
    siblings.erase(std::next(found).base());
}

}  // namespace

Node* Node::of(const Object& object) {
    auto& all = slots().all;
    if (object.slot_ >= all.size()) return nullptr;
    Slot& slot = all[object.slot_];
    return slot.generation == object.generation_ ? slot.node.get() : nullptr;
}

Node& Tree::make(Kind kind, Node* parent) {
    auto& [all, free, screen, hasChanged] = slots();
    hasChanged = true;
    if (free.empty()) {
        free.push_back(static_cast<uint32_t>(all.size()));
        all.emplace_back();
    }
    uint32_t index = free.back();
    free.pop_back();
    Slot& slot = all[index];
    slot.node = std::make_unique<Node>();
    slot.node->kind = kind;
    slot.node->self = Object(index, slot.generation);
    slot.node->parent = parent;
    if (parent) parent->children.push_back(slot.node.get());
    return *slot.node;
}

Node& Tree::screen() {
    Node*& screen = slots().screen;
    if (!screen) {
        screen = &make(Kind::group, nullptr);
        make(Kind::group, screen);
        make(Kind::group, screen);
    }
    return *screen;
}

Node& Tree::root() { return *screen().children[0]; }
Node& Tree::overlay() { return *screen().children[1]; }

Node& Tree::add(Kind kind) { return make(kind, &root()); }

void Tree::takeOut(Node& node, std::vector<std::unique_ptr<Node>>& taken) {
    for (Node* child : node.children) takeOut(*child, taken);
    uint32_t index = node.self.slot_;
    Slot& slot = slots().all[index];
    // A handle to slot 3, generation 1, finds nothing from here on: the slot is now at 2, and so
    // is the next node that make() puts there.
    ++slot.generation;
    slots().free.push_back(index);
    taken.push_back(std::move(slot.node));
}

void Tree::remove(Node& node) {
    if (isFixed(node)) return;
    markChanged();
    detach(node);
    // Destroyed last, since destroying what their listeners hold may call back into the stage.
    std::vector<std::unique_ptr<Node>> taken;
    takeOut(node, taken);
}

void Tree::insert(Node& group, size_t index, Node& node) {
    if (group.kind != Kind::group && group.kind != Kind::snapshot) return;
    if (isFixed(node) || isWithin(&group, node)) return;
    markChanged();
    detach(node);
    auto& children = group.children;
    // The index counts without the node, which is already detached: in [a, b, c], moving a to 1
    // gives [b, a, c]. Larger ones mean the top.
    children.insert(children.begin() + std::min(index, children.size()), &node);
    node.parent = &group;
}

void Tree::clear() {
    Node* screen = std::exchange(slots().screen, nullptr);
    if (!screen) return;
    std::vector<std::unique_ptr<Node>> taken;
    takeOut(*screen, taken);
}

void Tree::markChanged() { slots().hasChanged = true; }

bool Tree::takeChange() { return std::exchange(slots().hasChanged, false); }

}  // namespace stage
