// Every picture, sound and font that the code, the rooms and the tables name exists, and every
// picture has its right size.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "ProjectFolder.h"
#include "game/GameTest.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/interface/Hints.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "platform/sound/Sound.h"
#include "platform/storage/Files.h"

namespace fs = std::filesystem;

namespace {

class ResourcesCheck : public GameTest {
  protected:
    static void expectPicture(const std::string& path, double width, double height) {
        const stage::Object picture = stage::image(path);
        const std::string remedy = ": say build/play/make-resources build/resources " + path;
        ASSERT_TRUE(picture) << path << " is missing" << remedy;
        EXPECT_EQ(picture.width(), width) << path << remedy;
        EXPECT_EQ(picture.height(), height) << path << remedy;
    }
    static void expectSound(const std::string& path) {
        EXPECT_TRUE(sound::load(path))
            << path << " is missing: give it a row in tools/sounds/, build, and say "
            << "build/play/make-resources build/resources " << path;
    }
};

TEST_F(ResourcesCheck, WhatTheCodeNamesIsThere) {
    const fs::path resources = projectFolder + std::string("/build/resources");
    std::set<std::string> paths, names;
    for (const auto& entry : fs::recursive_directory_iterator(resources)) {
        paths.insert(fs::relative(entry.path(), resources).string());
        names.insert(entry.path().filename().string());
    }
    const std::regex file("\"([^\"\\n]*[^\"\\n/.]\\.(png|jpg|mp3|wav|ttf))\"");
    int found = 0;
    for (const auto& entry :
         fs::recursive_directory_iterator(projectFolder + std::string("/src"))) {
        const std::string source = entry.path().string();
        if (!entry.is_regular_file() || source.find("/platform/") != std::string::npos) continue;
        // The pages of hints are checked with their rooms.
        if (source.ends_with("ObjectiveTable.cpp")) continue;
        std::ostringstream text;
        text << std::ifstream(source).rdbuf();
        const std::string code = text.str();
        for (std::sregex_iterator at(code.begin(), code.end(), file), end; at != end; ++at) {
            const std::string name = (*at)[1];
            const bool isWhole = name.find('/') != std::string::npos;
            EXPECT_TRUE((isWhole ? paths : names).contains(name)) << source << " names " << name;
            ++found;
        }
    }
    EXPECT_GT(found, 50);
}

TEST_F(ResourcesCheck, RoomsHaveTheirPicturesAndSounds) {
    for (const auto& [id, room] : allRooms()) {
        expectPicture(pictureOf(room).path(), 1280, 720);
        for (const RoomData::Overlay& overlay : room.overlays) {
            expectPicture(pictureOf(room, overlay).path(), overlay.size.width, overlay.size.height);
        }
        visitRoom(room, [](const rule::Node& node) {
            const std::string name = node.text ? node.text : "";
            if (node.kind == rule::Kind::sound) expectSound("gameaudio/" + name + ".mp3");
            if (node.kind == rule::Kind::voice) expectSound("gameaudio/voices/" + name + ".mp3");
        });
    }
}

TEST_F(ResourcesCheck, ItemsAndHintsHaveTheirPicturesAndSounds) {
    for (const Item& item : *tarnvel.items) {
        if (&item == &(*tarnvel.items)[item::hand]) continue;
        expectPicture("tarnvel/items/" + std::string(item.key) + ".png", 1024, 576);
        if (!item.makesSound.empty()) expectSound("tarnvel/items/" + item.makesSound);
    }
    for (const Objective& objective : tarnvel.objectives->all()) {
        for (int id : objective.hints) {
            const Hint& hint = hintWithID(id);
            expectPicture("tarnvel/hints/" + hint.HintImage, 512, 288);
            if (hint.other) expectPicture("tarnvel/hints/" + hint.other->image, 512, 288);
        }
    }
}

}  // namespace
