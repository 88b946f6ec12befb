/*
 * Finds the text for a message number in the current language, and chooses that language. The
 * constructor fills a table for each supported language whose file can be read, and a language
 * without a table counts as untranslated. messageGet looks in the current table and returns a
 * placeholder if the text is missing, while messageSet keeps its result for the redraw.
 * setBestMatchLanguage goes by the device's locale, unless language selection is on and the
 * player's flag names a translated language.
 */
#include "main/core/Texts.h"

#include <algorithm>
#include <sstream>
#include <utility>

#include "config/Switches.h"
#include "config/Version.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/Views.h"
#include "main/flags/Engine.h"
#include "main/views/Twins.h"
#include "platform/data/Utf8.h"
#include "platform/services/Device.h"
#include "platform/storage/Files.h"

namespace {

std::vector<int> readNumbers(const std::string& file) {
    std::vector<int> numbers;
    std::istringstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        if (line.empty() || line[0] == '#') continue;
        std::istringstream words(line);
        for (int number; words >> number;) numbers.push_back(number);
    }
    return numbers;
}

// Names the publisher instead of the studio. The period of "Inc." may be any character.
std::string rebranded(std::string text) {
    // The long form must be replaced before the bare name below, which would otherwise break it up
    // so that it is no longer found.
    constexpr std::string_view incorporated = "Kestwold Inc";
    for (size_t at = text.find(incorporated); at != std::string::npos;
         at = text.find(incorporated)) {
        // A UTF-8 character has at most four bytes, so four are enough to find the whole character
        // after the phrase. At the end of the text there is none, and the loop stops.
        const size_t end = at + incorporated.size();
        const std::vector<std::string> next =
            utf8::characters(std::string_view(text).substr(end, 4));
        if (next.empty()) break;
        text.replace(at, incorporated.size() + next[0].size(), "Palvanti");
    }
    text = utf8::replaceAll(std::move(text), "Kestwold", "Palvanti");
    text = utf8::replaceAll(std::move(text), "kestwold", "Palvanti");
    return utf8::replaceAll(std::move(text), "KESTWOLD", "PALVANTI");
}

}  // namespace

// Goes by the first two letters, in lower case: "nb-NO" gives "no", and "de_AT" gives "de". A
// locale shorter than that gives "en".
std::string Texts::codeOfLocale(const std::string& locale) {
    static const std::map<std::string, std::string> otherNames = {
        {"id", "ido"}, {"in", "ido"}, {"mo", "ro"}, {"nb", "no"}, {"nn", "no"}, {"vn", "vi"}};
    const std::string all = utf8::lower(locale);
    const std::string code = all.substr(0, 2);
    const auto names = [&](const char* part) { return all.find(part) != std::string::npos; };
    if (code == "zh") {
        // A sign of simplified script wins over the region, so "zh-Hans-TW" gives "zhs" and
        // "zh-TW" gives "zht". A bare "zh" gives "zhs".
        const bool isSimplified = names("hans") || names("cn") || names("rsg");
        return !isSimplified && (names("hant") || names("tw")) ? "zht" : "zhs";
    }
    const auto other = otherNames.find(code);
    return other != otherNames.end() ? other->second : code.size() == 2 ? code : "en";
}

const std::vector<Language>& Texts::supportedLanguagues() {
    static const std::vector<Language> all = {
        {"en", "English", "English", 1, "Velmarch: A Horror Adventure Puzzle Game"},
        {"de", "German", "Deutsch", 0.85, "Velmarch: Ein Horror-Abenteuer-Puzzle-Spiel"},
        {"fr", "French", "Français", 0.8, "\u00A0Velmarch: énigmes, aventure et horreur"},
        {"ru", "Russian", "Русский", 0.75, "Velmarch: Сюжетная игра в жанре хоррор"},
        {"es", "Spanish", "Español", 0.9, "Velmarch: Una Aventura de Lógica y Terror"},
        {"pt", "Portuguese", "Português", 0.8, "Velmarch: Uma Aventura de Terror e Lógica"},
    };
    return all;
}

Texts::Texts() {
    for (const Language& each : supportedLanguagues()) {
        if (const auto file = storage::read("texts/" + each.code + ".txt", storage::resources)) {
            tables_[each.code] = readTexts(*file);
        }
    }
    frightened_ = readNumbers(storage::read("texts/faces.txt", storage::resources).value_or(""));
}

bool Texts::isTranslated(const std::string& code) const { return tables_.count(code) != 0; }

// The number alone converts to a TextId with view 0, so a text that exists only as the wording of
// one view doesn't count.
bool Texts::has(int id, const std::string& code) const {
    const auto table = tables_.find(code);
    return table != tables_.end() && table->second.count(id) != 0;
}

std::string Texts::messageGet(int id, int view) {
    auto report = [](const std::string& text) {
        tarnvel.reports->displayEpicErrorToNoneClients(text);
    };
    if (id < 1) {
        report("ERROR: receivd an invalid id " + std::to_string(id) + " in tarnvel.messageGet");
        return "[No valid ID provided]";
    }
    if (!has(id, language)) {
        report("ERROR: Failed to load message with " + std::to_string(id) + " for language " +
               language + " in tarnvel.messageGet");
        return "[No text found for ID=" + std::to_string(id) + "]";
    }
    const Table& texts = tables_[language];
    const auto own = texts.find({id, view});
    // at() can't throw here, since has() has already found the entry for view 0.
    const std::string& text = own == texts.end() ? texts.at(id) : own->second;
    if (!tarnvel.switches->isPalvantiGame) return text;
    // std::exchange returns the old value and sets the new one, so the report appears only once.
    if (!tarnvel.switches->includedUTF8Plugins && !std::exchange(hasWarned_, true)) {
        report("ERROR: Dangerous re-brand to Palvanti. ShortCode=" +
               std::string(gameGetShortcode()) + " but tarnvel.includedUTF8Plugins is FALSE!");
    }
    return rebranded(text);
}

std::string Texts::expression(int id) const {
    return std::count(frightened_.begin(), frightened_.end(), id) != 0 ? "2" : "1";
}

void Texts::messageSet(int id) {
    // A kept message wins over the new one, and messageID stays as it is too. If nothing is
    // pending, the request to keep is dropped and the new message is set.
    if (keepsMessage_ && !message.empty()) return;
    keepsMessage_ = false;
    message = messageGet(id, originalOf(tarnvel.views->viewGet()));
    messageID = id;
}

const Language& Texts::current() const {
    const auto& all = supportedLanguagues();
    const auto found = std::find_if(all.begin(), all.end(),
                                    [this](const Language& each) { return each.code == language; });
    // An unknown code gets the first entry, English, so the list must never be empty.
    return found == all.end() ? all.front() : *found;
}

// A size of 20 becomes 17 in German and 15 in Russian.
double Texts::fontGetSizeScale(double size) const { return size * current().fontscale; }

void Texts::setBestMatchLanguage() {
    const Device& machine = device();
    const bool isApple = tarnvel.switches->build.market == "apple";
    std::string wanted = codeOfLocale(isApple ? machine.interfaceLanguage : machine.localeLanguage);
    // Traditional Chinese falls back on simplified, and then on English if that has no table
    // either.
    if (wanted == "zht" && !isTranslated(wanted)) wanted = "zhs";
    language = isTranslated(wanted) ? wanted : "en";
    if (tarnvel.switches->useLanguageSelection) {
        // The flag must already hold the saved choice by now. If it names no translated language,
        // the match for the device is stored in its place.
        const std::string& chosen = tarnvel.flags->text(flag::_selectedLanguage);
        if (isTranslated(chosen)) {
            language = chosen;
        } else {
            tarnvel.flags->set(flag::_selectedLanguage, language);
        }
    }
    printToConsole("\nBOOT.LANGUAGE_SET!");
    printToConsole(".. name   -> " + current().name);
    printToConsole(".. local  -> " + current().nameLocalized);
    printToConsole(".. language -> " + language);
    printToConsole(".. size   -> " + tostringsafe(current().fontscale));
}
