// Keeps pictures of letters together in one texture, so that a text is drawn in one go.
#pragma once

#include <cstdint>
#include <map>
#include <tuple>

#include "platform/stage/Fonts.h"

namespace stage {

struct Glyph {
    double u1 = 0, v1 = 0, u2 = 0, v2 = 0;  // in the texture
    double x = 0, y = 0;                    // pixels from the pen's place at the line's top
    double width = 0, height = 0;
};

class Glyphs {
  public:
    Glyphs();
    ~Glyphs();

    const Glyph& find(Font& font, double pixelSize, char32_t letter);
    uint32_t texture() const { return texture_; }
    // A white spot in the texture, for drawing shapes.
    static constexpr double whiteU = 0.0005, whiteV = 0.0005;

    // True when a letter no longer fits. Draw what you have found so far, then call clear(), which
    // makes it all void, and find the letter again.
    bool isFull() const { return isFull_; }
    void clear();

  private:
    static constexpr int side = 2048;

    std::map<std::tuple<const Font*, double, char32_t>, Glyph> glyphs_;
    uint32_t texture_ = 0;
    int x_ = 0, y_ = 0, rowHeight_ = 0;
    bool isFull_ = false;
};

}  // namespace stage
