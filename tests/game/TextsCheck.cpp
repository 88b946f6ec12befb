// Every text that the game shows is there, in every language that has a file.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <sstream>

#include "game/GameTest.h"
#include "main/core/Items.h"
#include "main/core/Texts.h"
#include "main/interface/HelpTutorial.h"
#include "main/interface/Objectives.h"
#include "platform/widgets/Dialogs.h"

namespace fs = std::filesystem;

namespace {

const fs::path project = PROJECT_DIRECTORY;

std::string contentOf(const fs::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

std::vector<std::string> findAll(const std::string& text, const std::regex& pattern) {
    std::vector<std::string> found;
    for (std::sregex_iterator at(text.begin(), text.end(), pattern), end; at != end; ++at) {
        found.push_back((*at)[at->size() - 1]);
    }
    return found;
}

class TextsCheck : public GameTest {
  protected:
    static void expectText(int id, const std::string& user) {
        EXPECT_TRUE(tarnvel.texts->has(id)) << user << " needs text " << id;
    }
};

TEST_F(TextsCheck, WhatTheCodeNamesIsThere) {
    // The argument of each operation that is a text's number.
    const std::regex users[] = {
        std::regex(R"(message(?:Text|Get|Set)\(([^()]*(?:\([^()]*\))?[^()]*)\))"),
        std::regex(R"(alertAbout\(([^()]*)\))"),
        std::regex(R"((?:addButton|askBefore|caption)\(([^,()]*),)"),
        std::regex(R"(notesAdd\([^,]*,[^,]*,\s*([^,()]*)[,)])"),
    };
    const std::regex number(R"(\b(\d+)\b)");
    std::map<const std::regex*, int> found;
    for (const auto& entry : fs::recursive_directory_iterator(project / "src")) {
        if (!entry.is_regular_file()) continue;
        const std::string code = contentOf(entry.path());
        for (const std::regex& user : users) {
            for (const std::string& argument : findAll(code, user)) {
                for (const std::string& id : findAll(argument, number)) {
                    expectText(std::stoi(id), entry.path().filename());
                    ++found[&user];
                }
            }
        }
    }
    for (const std::regex& user : users) {
        EXPECT_GT(found[&user], 0) << "nothing is called as pattern " << &user - users << " says";
    }
}

TEST_F(TextsCheck, WhatTheTablesNameIsThere) {
    for (int id = 0; id < static_cast<int>(ItemId::count); ++id) {
        const Item& item = (*tarnvel.items)[static_cast<ItemId>(id)];
        expectText(item.shortNameLanguageID, item.key);
        expectText(item.longNameLanguageID, item.key);
    }
    for (const Objective& objective : tarnvel.objectives->all()) {
        for (int id : objective.hints) {
            const Hint hint = hintWithID(id);
            if (hint.view == 0) continue;  // of an area that isn't built yet
            expectText(objective.descriptionLanguageID,
                       "objective " + std::to_string(objective.id));
            expectText(hint.HintDescriptionLanguageID, "hint " + std::to_string(id));
        }
    }
}

TEST_F(TextsCheck, TheHelpPagesHaveTheirTexts) {
    tarnvel.tutorial->generateTutorial();
    for (int page = 0; page < 10; ++page) {
        tap(640, 360);
        ASSERT_FALSE(dialogs::isAlertOpen()) << "on page " << page;
    }
}

// What a language's file holds, by number: for each text the marks that the game looks for in it.
std::map<std::string, std::vector<std::string>> marksIn(const fs::path& file) {
    const std::regex head(R"(^\[(\d+)\]\r?$)"), mark(R"((XXXX|YYYY|\*\*XX[A-Z]+XX(?:\*\*|\(\d)?))");
    std::map<std::string, std::vector<std::string>> texts;
    std::vector<std::string>* text = nullptr;
    std::istringstream lines(contentOf(file));
    for (std::string line; std::getline(lines, line);) {
        std::smatch match;
        if (std::regex_match(line, match, head)) {
            EXPECT_FALSE(texts.contains(match[1])) << file.filename() << ": " << line << " twice";
            text = &texts[match[1]];
        } else if (text != nullptr && line[0] != '#') {
            for (const std::string& each : findAll(line, mark)) text->push_back(each);
        }
    }
    return texts;
}

// A player never sees a gap, since the game only plays in languages that have a file.
TEST_F(TextsCheck, EveryTranslationIsWhole) {
    const auto english = marksIn(project / "texts/en.txt");
    ASSERT_GT(english.size(), 300u);
    for (const Language& language : Texts::supportedLanguagues()) {
        const fs::path file = project / "texts" / (language.code + ".txt");
        if (!fs::exists(file)) continue;
        const auto texts = marksIn(file);
        for (const auto& [id, marks] : english) {
            const auto text = texts.find(id);
            if (text == texts.end()) {
                ADD_FAILURE() << language.name << " lacks text " << id;
            } else {
                EXPECT_EQ(text->second, marks) << language.name << ", text " << id;
            }
        }
        for (const auto& [id, marks] : texts) {
            EXPECT_TRUE(english.contains(id)) << language.name << " has a text " << id << " alone";
        }
    }
}

}  // namespace
