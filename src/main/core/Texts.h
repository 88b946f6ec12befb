// What the player reads, by message id, in the chosen language; and the message that waits for the
// next redraw.
//
// The texts lie in texts/, one file a language, which says how it is written.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "main/core/TextFile.h"

struct Language {
    std::string code, name, nameLocalized;
    double fontscale;   // long words need smaller letters
    std::string title;  // of the game
};

class Texts {
  public:
    Texts();

    // Never fails: a placeholder with the id stands for a missing text.
    std::string messageGet(int id, int view = 0);
    bool has(int id, const std::string& languageCode = "en") const;
    std::string expression(int id) const;  // the speaker's face on the message board, "1" or "2"

    // The pending message, which the next redraw puts on the board.
    void messageSet(int id);  // as it is said in the present view
    std::string message;      // "" for none
    int messageID = 0;        // whose text it is
    // The pending message stays, whatever the view says at the next redraw.
    void insist() { isInsisting_ = true; }

    std::string language = "en";
    // Those that the game knows; it plays only in one whose texts are there.
    static const std::vector<Language>& supportedLanguagues();
    bool isTranslated(const std::string& languageCode) const;
    // The code of a device's language, which systems call by different names.
    static std::string codeOfLocale(const std::string& locale);
    void setBestMatchLanguage();
    double fontGetSizeScale(double size) const;

    std::string gameGetName() const { return current().title; }

  private:
    using Table = std::map<TextId, std::string>;

    const Language& current() const;

    bool isInsisting_ = false;
    bool hasWarned_ = false;               // of names that it can't replace
    std::map<std::string, Table> tables_;  // by language
    std::vector<int> frightened_;          // ids that the second face speaks
};
