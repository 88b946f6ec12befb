// Every text that the game shows exists in every language that has a file, and the long ones have
// the form that the code which shows them expects.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <optional>
#include <regex>
#include <set>
#include <sstream>

#include "ProjectFolder.h"
#include "Translations.h"
#include "game/GameTest.h"
#include "kvoCustomCode/TextMarkup.h"
#include "main/core/Items.h"
#include "main/core/Texts.h"
#include "main/game/Codes.h"
#include "main/game/Safes.h"
#include "main/interface/HelpTutorial.h"
#include "main/interface/Hints.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "platform/stage/TextLayout.h"
#include "platform/widgets/Dialogs.h"

namespace fs = std::filesystem;

namespace {

const fs::path project = projectFolder;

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
    // Each pattern finds the argument that is a text's number.
    const std::regex users[] = {
        std::regex(R"(message(?:Text|Get|Set)\(([^(),]*(?:\([^()]*\))?[^(),]*)[,)])"),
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
    for (const Item& item : *tarnvel.items) {
        expectText(item.shortNameLanguageID, item.key);
        expectText(item.longNameLanguageID, item.key);
    }
    for (const Objective& objective : tarnvel.objectives->all()) {
        for (int id : objective.hints) {
            expectText(hintWithID(id).HintDescriptionLanguageID, "hint " + std::to_string(id));
        }
        expectText(objective.descriptionLanguageID, "objective " + std::to_string(objective.id));
    }
}

TEST_F(TextsCheck, WhatSheSaysFrightenedIsThere) {
    std::ifstream faces(project / "texts/faces.txt");
    for (std::string line; std::getline(faces, line);) {
        std::istringstream words(line);
        for (int id = 0; words >> id;) expectText(id, "faces.txt");
    }
}

// Where an objective's last hint tells a code, it must be the one that the game asks for.
TEST_F(TextsCheck, HintsTellTheRightCodes) {
    const auto joined = [](const auto& parts) {
        std::ostringstream code;
        for (const auto& part : parts) code << (code.tellp() > 0 ? ", " : "") << part;
        return code.str();
    };
    const auto textOf = [](int hint) {
        return tarnvel.texts->messageGet(hintWithID(hint).HintDescriptionLanguageID);
    };
    const auto expectCode = [&](int hint, const std::string& code) {
        EXPECT_NE(textOf(hint).find(code + "."), std::string::npos)
            << "hint " << hint << " in " << tarnvel.texts->language << ": " << textOf(hint);
    };
    // The objectives to leave an area, each with its elevator trip.
    const std::map<int, int> trips = {{1696, 1}, {1706, 2}, {1712, 3}, {1722, 4}, {1736, 5},
                                      {1750, 6}, {1759, 7}, {1768, 8}, {1792, 10}};
    std::map<int, int> hints;
    for (const Objective& objective : tarnvel.objectives->all()) {
        const auto trip = trips.find(objective.id);
        if (trip != trips.end()) hints[trip->second] = objective.hints.back();
    }
    ASSERT_EQ(hints.size(), trips.size());
    // Hints name signs by their looks. The first code has one of each, so its hint tells all names.
    for (const Language& language : Texts::supportedLanguagues()) {
        tarnvel.texts->language = language.code;
        std::string list = textOf(hints[1]);
        list = list.substr(list.find(": ") + 2);
        list.pop_back();
        std::map<std::string, std::string> names;
        for (const char* sign : codes::elevators[0]) {
            const size_t end = std::min(list.find(", "), list.size());
            names[sign] = list.substr(0, end);
            list.erase(0, end + 2);
        }
        for (const auto& [trip, hint] : hints) {
            std::vector<std::string> code;
            for (const char* sign : codes::elevators[trip - 1]) code.push_back(names[sign]);
            expectCode(hint, joined(code));
        }
    }
    tarnvel.texts->language = "en";
    const int safes[] = {2526, 2561, 2573, 2674};
    for (int i = 0; i < 4; ++i) expectCode(safes[i], joined(Safes::numbered(i + 1).code));
}

TEST_F(TextsCheck, TheHelpPagesHaveTheirTexts) {
    tarnvel.tutorial->generateTutorial();
    for (int page = 0; page < 10; ++page) {
        tap(640, 360);
        ASSERT_FALSE(dialogs::isAlertOpen()) << "on page " << page;
    }
}

// The texts of a language, for the checks of their form.
class TextForms : public GameTest, public testing::WithParamInterface<std::string> {
  protected:
    TextForms() { tarnvel.texts->language = GetParam(); }

    static std::string textOf(int id) { return tarnvel.texts->messageGet(id); }

    // Returns the lines as the game reads them. None may be lost at the end, and the end marker may
    // not be one of them.
    static std::vector<std::string> linesOf(int id) {
        const std::string text = textOf(id);
        EXPECT_TRUE(text.ends_with(std::string("\n") + markup::endMarker)) << "text " << id;
        std::vector<std::string> lines = markup::cutIntoLines(text);
        EXPECT_EQ(std::count(lines.begin(), lines.end(), markup::endMarker), 0) << "text " << id;
        return lines;
    }

    // The width in the letters of the terminals and of the computer.
    static double widthOf(const std::string& line) {
        return stage::layOut(line, "FSEX300.ttf", 40, 0).width;
    }
};

TEST_P(TextForms, ReadersFindTheEndOfEachText) {
    const int papers[] = {9513, 9891, 9892, 9893, 9894, 9895, 9896, 9897, 10437, 10438};
    const int terminals[] = {10174, 10175, 10176, 10177, 10178, 10179, 10180, 10809, 11036, 11113};
    const int files[] = {10241, 10248, 10249, 10250, 10251, 15752, 15755,
                         15756, 15758, 10253, 10257, 10259, 10255};
    for (int id : files) EXPECT_FALSE(linesOf(id).empty()) << "text " << id;
    for (const auto& ids : {std::vector<int>(std::begin(papers), std::end(papers)),
                            std::vector<int>(std::begin(terminals), std::end(terminals))}) {
        for (int id : ids) {
            const std::vector<std::string> lines = linesOf(id);
            EXPECT_GT(lines.size(), 2u) << "text " << id;
            // Only the computer turns pages there; the others would show the mark.
            EXPECT_EQ(std::count(lines.begin(), lines.end(), markup::pageBreak), 0)
                << "text " << id;
        }
    }
}

TEST_P(TextForms, TalksOfferEveryReplyOnce) {
    for (const auto& [id, replies] : {std::pair(10809, 7), std::pair(11113, 6)}) {
        const std::vector<std::string> lines = linesOf(id);
        int expected = 1;
        for (const std::string& line : lines) {
            if (const std::optional<int> reply = markup::replyPoint(line)) {
                EXPECT_EQ(*reply, expected++) << "text " << id;
            }
        }
        EXPECT_EQ(expected, replies + 1) << "text " << id;
        EXPECT_FALSE(markup::replyPoint(lines.back())) << "text " << id << " ends with a reply";
    }
    // Two lines of the last talk come with a power surge.
    const std::vector<std::string> last = linesOf(11113);
    ASSERT_GT(last.size(), 23u);
    EXPECT_FALSE(markup::replyPoint(last[5]));
    EXPECT_FALSE(markup::replyPoint(last[22]));
}

// The intro reads each line's seconds, and counts lines to know when the bomb goes off.
TEST_P(TextForms, TheAttackLogIsStampedAndFitsOnItsLines) {
    const std::vector<std::string> lines = linesOf(10241);
    ASSERT_GE(lines.size(), 3u + 75u);
    ASSERT_LE(lines.size(), 3u + 80u);
    int last = -1;
    for (size_t i = 0; i < lines.size(); ++i) {
        EXPECT_EQ(lines[i].find("**"), std::string::npos) << lines[i];
        EXPECT_LE(widthOf(lines[i]), 1230) << lines[i];
        if (i < 3) continue;
        const std::string seconds = lines[i].size() < 14 ? "" : lines[i].substr(10, 4);
        ASSERT_TRUE(std::regex_match(seconds, std::regex("[0-9]{4}"))) << lines[i];
        EXPECT_GT(std::stoi(seconds), last) << lines[i];
        last = std::stoi(seconds);
    }
}

TEST_P(TextForms, TheComputersMenusFitOnTheirLines) {
    const int titles[] = {9902,  9903,  9904,  9905,  9906,  9907,  9908,  9909,  9912,
                          9913,  9914,  9915,  9916,  9917,  9918,  9932,  9933,  9934,
                          9935,  9936,  9937,  9938,  10242, 10244, 10245, 10246, 10247,
                          10252, 10254, 10256, 10258, 15753, 15754, 15757, 15759};
    for (int id : titles) EXPECT_LE(widthOf("1. " + textOf(id)), 1230) << textOf(id);
    std::istringstream menu(textOf(9940));
    for (std::string line; std::getline(menu, line);) EXPECT_LE(widthOf(line), 1230) << line;
    EXPECT_TRUE(textOf(10282).ends_with(' ')) << "its value follows without a space";
}

std::vector<std::string> writtenLanguages() {
    std::vector<std::string> codes;
    for (const Language& each : Texts::supportedLanguagues()) {
        if (fs::exists(project / "texts" / (each.code + ".txt"))) codes.push_back(each.code);
    }
    return codes;
}

INSTANTIATE_TEST_SUITE_P(Languages, TextForms, testing::ValuesIn(writtenLanguages()),
                         [](const auto& each) { return each.param; });

// The texts of a language's file by number, each with the marks that the game looks for in it.
std::map<std::string, std::vector<std::string>> marksIn(const fs::path& file) {
    const std::regex head(R"(^\[(\d+(?:@\d+)?)\]\r?$)"),
        mark(R"((XXXX|YYYY|\*\*XX[A-Z]+XX(?:\*\*|\[\d)?))");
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

TEST_F(TextsCheck, TheGameKnowsEveryLanguageThatHasAFile) {
    std::set<std::string> known;
    for (const Language& language : Texts::supportedLanguagues()) {
        EXPECT_FALSE(language.title.empty()) << language.name << " lacks the game's title";
        known.insert(language.code + ".txt");
    }
    for (const auto& entry : fs::directory_iterator(project / "texts")) {
        const std::string name = entry.path().filename().string();
        const bool isLanguage = entry.path().stem().string().size() == 2;
        EXPECT_TRUE(!isLanguage || known.contains(name))
            << "texts/" << name << " needs its row in Texts.cpp";
    }
}

// The game only plays in languages that have a file. If each file is whole, no player sees a gap.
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

// Many people work in these six files. Two versions of a text must not both reach the player.
TEST_F(TextsCheck, NoMergeIsLeftUnfinished) {
    for (const Language& language : Texts::supportedLanguagues()) {
        std::ifstream file(project / "texts" / (language.code + ".txt"));
        for (std::string line; std::getline(file, line);) {
            EXPECT_FALSE(line.starts_with("<<<<<<<") || line.starts_with(">>>>>>>"))
                << language.name << ": " << line;
        }
    }
}

// The player can tell his texts by that, and by what he calls her.
TEST_F(TextsCheck, HeAloneNeverContracts) {
    EXPECT_EQ(tarnvel.texts->messageGet(11113).find('\''), std::string::npos);
    EXPECT_NE(tarnvel.texts->messageGet(10809).find("It's your mother."), std::string::npos);
}

// A view's own words for a remark, "[9255@4012]", are only read there.
TEST_F(TextsCheck, EveryWordingIsSaidInItsView) {
    int found = 0;
    for (const auto& [id, text] : readTexts(contentOf(project / "texts/en.txt"))) {
        if (id.view == 0) continue;
        ++found;
        const RoomData* room = findRoom(id.view);
        ASSERT_NE(room, nullptr) << id.written() << " names no view";
        EXPECT_EQ(room->twinOf, 0) << id.written() << ": name the original";
        bool isSaid = false;
        for (const auto& [view, form] : allRooms()) {  // the twin may say what the original doesn't
            if (view != id.view && form.twinOf != id.view) continue;
            visitRoom(form, [&, number = id.number](const rule::Node& node) {
                using rule::Kind;
                isSaid |= (node.kind == Kind::message || node.kind == Kind::remark) &&
                          node.message == number;
            });
        }
        EXPECT_TRUE(isSaid) << "nothing in the view says " << id.written();
    }
    EXPECT_GT(found, 0);
}

// If an English text changes alone, the players of the other five languages keep the old one.
TEST_F(TextsCheck, NoTranslationIsOlderThanItsText) {
    const auto noted = translations::noted(project / "texts");
    ASSERT_GT(noted.size(), 300u);
    std::string changed;
    for (const auto& [id, sums] : translations::today(project / "texts")) {
        const auto old = noted.find(id);
        if (old == noted.end() || old->second != sums) changed += " " + id.written();
    }
    EXPECT_EQ(changed, "") << "These texts have changed. Once they are translated, too, say: "
                              "build/play/note-translations";
}

}  // namespace
