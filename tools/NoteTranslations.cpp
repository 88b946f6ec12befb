// Records in texts/translations.sums which translations belong to which English text. Run it
// whenever texts have changed: note-translations [NUMBER...]. It rejects a text that has changed in
// English but not in its translations, unless you give its number to say that they still fit.
#include <iostream>
#include <set>

#include "ProjectFolder.h"
#include "Translations.h"

int main(int count, char** arguments) {
    const std::filesystem::path folder = std::filesystem::path(projectFolder) / "texts";
    const std::set<std::string> stillFit(arguments + 1, arguments + count);

    const std::map<TextId, translations::Sums> before = translations::noted(folder);
    std::ofstream file(folder / "translations.sums");
    file << "# Written by note-translations: what each translation was made from.\n";
    bool isWhole = true;
    for (const auto& [id, now] : translations::today(folder)) {
        translations::Sums sums = now;
        const auto old = before.find(id);
        if (old != before.end() && old->second.at("en") != now.at("en") &&
            !stillFit.contains(id.written())) {
            std::string stale;
            for (const auto& [language, sum] : now) {
                const auto was = old->second.find(language);
                if (was != old->second.end() && was->second == sum) stale += " " + language;
            }
            if (!stale.empty()) {
                std::cerr << "Text " << id.written() << " has changed in English, but not in"
                          << stale << "\n";
                sums = old->second;
                isWhole = false;
            }
        }
        file << id.written();
        for (const auto& [language, sum] : sums) file << " " << language << " " << sum;
        file << "\n";
    }
    if (isWhole) return 0;
    std::cerr << "Translate them, or name the numbers of those whose translations still fit.\n";
    return 1;
}
