// Shows over the whole game what a check for new pictures is doing; with buttons after an error.
#pragma once

#include <string>
#include <vector>

#include "main/core/Cover.h"
#include "platform/stage/Stage.h"

class BundleDialog {
  public:
    struct Button {
        std::string label;
        std::function<void()> action;
    };

    // A check in the background keeps its dialog out of sight, and play goes on.
    void show(bool isInFront);
    void close();

    void setWarning(const std::string& text);  // above the title, in yellow
    void setTitle(const std::string& text);
    void setProgress(const std::string& text);
    void setButtons(const std::vector<Button>& buttons);

  private:
    void setLine(stage::Object& line, const std::string& text, double y, const stage::Color& color);

    stage::Object group_, warning_, title_, progress_, buttons_;
    OnTop place_;
};
