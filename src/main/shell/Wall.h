// A panel that lets nothing past until it is answered: the questions at the start, the classic
// menu.
//
//     wall_.open();
//     wall_.addNotice(question, -15);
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

    struct Look {
        const char *backdrop, *panel;
    };
    static constexpr Look question{"tarnvelflexibles/tarnvel.optinwall.modal.jpg",
                                   "tarnvelflexibles/tarnvel.optinwall.bg.jpg"};
    static constexpr Look menu{"tarnvelflexibles/tarnvel.menu.modal.jpg",
                               "tarnvelflexibles/tarnvel.menu.bg.jpg"};

    // Closes an open wall first. `touched` is called when a finger goes down beside the panel, or
    // on a part of it that does nothing. Positions count from the panel's middle.
    void open(std::function<void(bool isBeside)> touched = {}, const Look& look = question);
    void close();
    bool isOpen() const { return group.exists(); }

    // The action runs as soon as a finger goes down.
    stage::Object addLink(const std::string& text, double y, double size,
                          std::function<void()> action);
    stage::Object addTitle(const std::string& text);
    stage::Object addNotice(const std::string& text, double y);
    // At the bottom, in capitals. The action runs as soon as a finger goes down.
    stage::Object addAnswer(const std::string& text, Side side, std::function<void()> action);

    stage::Object group;

  private:
    stage::Object addText(const std::string& text, double x, double y, double width, double size,
                          stage::Align align);

    OnTop place_;
};
