// Keeps the nodes of the stage and their order. For the platform's own files.
#pragma once

#include <memory>
#include <vector>

#include "platform/stage/Node.h"

namespace stage {

class Tree {
  public:
    // Holds the root and above it the overlay: everything on the screen.
    static Node& screen();
    static Node& root();
    static Node& overlay();

    static Node& add(Kind kind);  // on top of everything in the root
    static void remove(Node& node);
    // `index` counts from the lowest. Does nothing if the node can't go there, such as into itself.
    static void insert(Node& group, size_t index, Node& node);
    static void clear();

    // The screen isn't drawn again while nothing changes. Whatever changes without Object's
    // functions, or by time alone, has to call this in every frame.
    static void markChanged();
    static bool takeChange();  // whether there was one since the last call

  private:
    static Node& make(Kind kind, Node* parent);
    static void takeOut(Node& node, std::vector<std::unique_ptr<Node>>& taken);
};

enum class Sense { touch, tap };

// The objects that listen under a point of the content, from front to back.
std::vector<Object> listenersAt(Point point, Sense sense);

}  // namespace stage
