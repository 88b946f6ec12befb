// Finds the game's fonts: packaged files by name, or else a system font.
#pragma once

#include <SDL_ttf.h>
#include <hb.h>

#include <map>
#include <string>
#include <utility>

namespace stage {

// A font file, opened once for all sizes.
class Face {
  public:
    explicit Face(const std::string& path);
    Face(const Face&) = delete;

    explicit operator bool() const { return font_ != nullptr; }
    bool has(char32_t letter) const { return font_ && TTF_GlyphIsProvided32(font_, letter); }
    TTF_Font* at(double pixelSize);
    // What kerning adds to the distance between two letters, at size 1. Negative for "To", whose
    // letters move closer together.
    double kerning(char32_t letter, char32_t next) const;

    static constexpr int measuredSize = 100;

  private:
    TTF_Font* font_ = nullptr;
    hb_font_t* shapes_ = nullptr;
    double pixelSize_ = 0;
};

class Font {
  public:
    // Fonts are never destroyed. On a machine without any fonts, letters have no width.
    static Font& find(const std::string& name);

    // Both are for size 1; multiply them by the font size.
    double lineHeight() const { return lineHeight_; }
    double advance(char32_t letter, char32_t next);  // `next` 0: none follows

    // This font's own face, or the system font's for letters that it lacks.
    Face& faceOf(char32_t letter);
    Face& face() { return face_; }

  private:
    explicit Font(const std::string& path);

    Face face_;
    double lineHeight_ = 1;
    std::map<std::pair<char32_t, char32_t>, double> advances_;
};

}  // namespace stage
