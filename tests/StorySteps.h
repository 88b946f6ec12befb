// The taps of the whole story, each with the state of the game before it. WholeStoryTest.cpp writes
// them down while it plays, so that other programs can replay them one by one.
#pragma once

#include <fstream>
#include <string>
#include <variant>

#include "ProjectFolder.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Items.h"
#include "platform/data/Json.h"

namespace story {

using data::Json;

inline std::string stepsFile() { return projectFolder + std::string("/build/StorySteps.txt"); }

// All flags and items by name.
inline Json state() {
    Json all;
    for (const FlagInfo& flag : Flags::all()) {
        Json& noted = all[flag.name];
        const FlagValue& value = tarnvel.flags->value(flag.id);
        if (const auto* yes = std::get_if<bool>(&value)) noted = *yes;
        if (const auto* number = std::get_if<double>(&value)) noted = *number;
        if (const auto* words = std::get_if<std::string>(&value)) noted = *words;
    }
    for (const Item& item : *tarnvel.items) {
        all["items"][item.key] = {item.found, item.presentInInventory};
    }
    return all;
}

// Flags and items that the file doesn't know yet stay as they are.
inline void restore(const Json& state) {
    for (const FlagInfo& flag : Flags::all()) {
        if (!state.contains(flag.name)) continue;
        const Json& noted = state.at(flag.name);
        FlagValue value;
        if (noted.is_boolean()) value = noted.get<bool>();
        if (noted.is_number()) value = noted.get<double>();
        if (noted.is_string()) value = noted.get<std::string>();
        tarnvel.flags->setValue(flag.id, value);
    }
    for (Item& item : *tarnvel.items) {
        if (!state.at("items").contains(item.key)) continue;
        const Json& noted = state.at("items").at(item.key);
        item.found = noted[0];
        item.presentInInventory = noted[1];
    }
}

// Writes a line for each step: what has changed since the last one, and where the finger goes down.
class StepWriter {
  public:
    void add(double x, double y) {
        Json now = state();
        file_ << Json{{"x", x}, {"y", y}, {"changes", Json::diff(last_, now)}} << '\n';
        last_ = std::move(now);
    }

  private:
    std::ofstream file_{stepsFile()};
    Json last_;
};

class StepReader {
  public:
    bool next() {  // false after the last one
        std::string line;
        if (!std::getline(file_, line)) return false;
        const Json step = Json::parse(line);
        x = step["x"];
        y = step["y"];
        before = before.patch(step["changes"]);
        return true;
    }

    double x = 0, y = 0;
    Json before;  // the game's state before this tap

  private:
    std::ifstream file_{stepsFile()};
};

}  // namespace story
