// Everything that the player reads, by message ID, in the chosen language; and the message that the
// next redraw will show.
//
// The texts are in texts/, one file per language. TextFile.h describes their format.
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

    // Never fails: if the text is missing, it returns a placeholder with the ID.
    std::string messageGet(int id, int view = 0);
    bool has(int id, const std::string& languageCode = "en") const;
    std::string expression(int id) const;  // the speaker's face on the message board, "1" or "2"

    // The pending message, which the next redraw puts on the board.
    void messageSet(int id);  // with the wording of the current view, if it has its own
    std::string message;      // "" for none
    int messageID = 0;        // the ID of the last message set
    // Keeps the pending message, whatever the view's rules want to say at the next redraw.
    void keepMessage() { keepsMessage_ = true; }

    std::string language = "en";
    // All languages that the game knows. Only those with texts can be played (isTranslated).
    static const std::vector<Language>& supportedLanguagues();
    bool isTranslated(const std::string& languageCode) const;
    // The game's code for a device's language, which systems name differently.
    static std::string codeOfLocale(const std::string& locale);
    void setBestMatchLanguage();
    double fontGetSizeScale(double size) const;

    std::string gameGetName() const { return current().title; }

  private:
    using Table = std::map<TextId, std::string>;

    const Language& current() const;

    bool keepsMessage_ = false;
    bool hasWarned_ = false;               // about rebranding without the UTF-8 plugin
    std::map<std::string, Table> tables_;  // by language
    std::vector<int> frightened_;          // messages that are shown with the frightened face
};
