// What stands written on the screen, so that tests read and tap as a player does.
#pragma once

#include <string>
#include <vector>

#include "platform/stage/Stage.h"

// From the lowest up.
inline void addTexts(const stage::Object& object, std::vector<stage::Object>& texts) {
    if (!object.isVisible()) return;
    if (!object.text().empty()) texts.push_back(object);
    for (int i = 0; i < object.childCount(); ++i) addTexts(object.child(i), texts);
}

// The highest text that begins with this; a handle to nothing if there is none.
inline stage::Object written(const std::string& start) {
    std::vector<stage::Object> texts;
    addTexts(stage::root(), texts);
    for (auto text = texts.rbegin(); text != texts.rend(); ++text) {
        if (text->text().starts_with(start)) return *text;
    }
    return {};
}
