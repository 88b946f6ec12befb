// A panel that nothing gets past until it is answered: the walls of the start.
//
//     wall_.open();
//     wall_.addText({.text = question, .y = -15, .width = 600});
//     wall_.addAnswer(messageText(11088), Wall::right, [this] { accept(); });
//     ...
//     wall_.close();
#pragma once

#include <functional>
#include <string>

#include "main/core/Cover.h"
#include "platform/stage/Stage.h"

class Wall {
  public:
    static constexpr double panelWidth = 742.5, panelHeight = 687.5;
    enum Side { left, right };

    // Places count from the panel's middle. A wall that is open already goes first.
    void open(std::function<void()> touchedBeside = {});
    void close();
    bool isOpen() const { return group.exists(); }

    stage::Object addTitle(const std::string& text);
    stage::Object addNotice(const std::string& text, double y);
    // Below, in capitals; answers when a finger goes down.
    stage::Object addAnswer(const std::string& text, Side side, std::function<void()> action);

    stage::Object group;

  private:
    stage::Object addText(const std::string& text, double x, double y, double width, double size,
                          stage::Align align);

    OnTop place_;
};
