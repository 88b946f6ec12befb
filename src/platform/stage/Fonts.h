// The game's fonts: packaged files by their name, and a system font in place of what isn't there.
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
    // How much further apart than their widths say two letters stand, at size 1: "To" stands
    // nearer.
    double kerning(char32_t letter, char32_t next) const;

    static constexpr int measuredSize = 100;

  private:
    TTF_Font* font_ = nullptr;
    hb_font_t* shapes_ = nullptr;
    double pixelSize_ = 0;
};

class Font {
  public:
    // Never destroyed. Without any font on the machine its letters have no width.
    static Font& find(const std::string& name);

    // At size 1; both grow with the size.
    double lineHeight() const { return lineHeight_; }
    double advance(char32_t letter, char32_t next);  // 0: none

    // For letters that the font lacks it is the system's.
    Face& faceOf(char32_t letter);
    Face& face() { return face_; }

  private:
    explicit Font(const std::string& path);

    Face face_;
    double lineHeight_ = 1;
    std::map<std::pair<char32_t, char32_t>, double> advances_;
};

}  // namespace stage
