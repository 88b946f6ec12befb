// Goes through all conditions and actions of a room.
#pragma once

#include <functional>

#include "main/views/Room.h"

using NodeVisitor = std::function<void(const rule::Node&)>;

inline void visit(int list, const NodeVisitor& visitor);

inline void visitCondition(int index, const NodeVisitor& visitor) {
    const rule::Node& node = rule::node(index);
    visitor(node);
    if (node.left >= 0) visitCondition(node.left, visitor);
    if (node.right >= 0) visitCondition(node.right, visitor);
}

inline void visit(int list, const NodeVisitor& visitor) {
    for (rule::Action action : rule::list(list)) {
        const rule::Node& node = rule::node(action);
        visitor(node);
        if (node.kind == rule::Kind::when) visitCondition(node.id, visitor);
        visit(node.left, visitor);
        visit(node.right, visitor);
    }
}

inline void visitRoom(const RoomData& room, const NodeVisitor& visitor) {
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
