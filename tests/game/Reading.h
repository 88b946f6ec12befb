// Finds the texts on the screen, so that tests can read and tap as a player does.
#pragma once

#include <string>
#include <vector>

#include "platform/stage/Stage.h"

// Adds all visible texts, the lowest layer first.
inline void addTexts(const stage::Object& object, std::vector<stage::Object>& texts) {
    if (!object.isVisible()) return;
    if (!object.text().empty()) texts.push_back(object);
    for (int i = 0; i < object.childCount(); ++i) addTexts(object.child(i), texts);
}

// Returns the topmost text that begins with `start`, or an empty handle.
inline stage::Object written(const std::string& start) {
    std::vector<stage::Object> texts;
    addTexts(stage::root(), texts);
    for (auto text = texts.rbegin(); text != texts.rend(); ++text) {
        if (text->text().starts_with(start)) return *text;
    }
    return {};
}
