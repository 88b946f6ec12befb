// What the player reads, by message id, in the chosen language; and the message that waits for the
// next redraw. The texts themselves lie in texts/, a file a language.
#pragma once

#include <memory>
#include <string>
#include <vector>

struct Language {
    std::string code, name, nameLocalized;
    double fontscale;
};

class Texts {
  public:
    Texts();
    ~Texts();

    // Never fails: a placeholder with the id stands for a missing text.
    std::string messageGet(int id);
    bool has(int id) const;
    std::string expression(int id) const;  // the speaker's face on the message board, "1" or "2"

    // The pending message, which the next redraw puts on the board.
    void messageSet(int id);
    std::string message;  // "" for none
    int messageID = 0;    // whose text it is

    std::string language = "en";
    static const std::vector<Language>& supportedLanguagues();
    void setBestMatchLanguage();
    double fontGetSizeScale(double size) const;

    std::string gameGetName() const;
    std::string gameGetNameNoSeries() const;

  private:
    struct Tables;
    std::unique_ptr<Tables> tables_;
};
