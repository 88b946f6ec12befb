/*
 * Draws letters once and packs them into one square texture, in rows from the top, each row as
 * high as its tallest letter. A lookup either returns the remembered place or renders the letter,
 * uploads it and moves the pen on. When the space runs out, a flag goes up and stays up until
 * everything is wiped, which also voids every glyph handed out before.
 */
#include "platform/stage/Glyphs.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <vector>

#include "platform/stage/Textures.h"

namespace stage {

Glyphs::Glyphs() : texture_(newTexture(side, side, nullptr)) { clear(); }

Glyphs::~Glyphs() { glDeleteTextures(1, &texture_); }

void Glyphs::clear() {
    // The white spot is sampled at 0.0005 of the side, which is 1.024 pixels of 2048. Four white
    // pixels each way keep its neighbors white too, even when the texture is smoothed.
    constexpr int whiteSide = 4;
    std::vector<uint8_t> pixels(size_t(side) * side * 4);
    for (int y = 0; y < whiteSide; ++y) {
        std::fill_n(pixels.begin() + y * side * 4, whiteSide * 4, uint8_t(255));
    }
    glBindTexture(GL_TEXTURE_2D, texture_);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, side, side, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels.data());
    glyphs_.clear();
    x_ = whiteSide + 1;
    y_ = 0;
    rowHeight_ = whiteSide + 1;
    isFull_ = false;
}

const Glyph& Glyphs::find(Font& font, double pixelSize, char32_t letter) {
    // The entry is made before anything is drawn. Blanks and letters that can't be drawn keep
    // their zero size, so they aren't tried again until clear().
    auto [place, isNew] = glyphs_.try_emplace({&font, pixelSize, letter});
    Glyph& glyph = place->second;
    TTF_Font* face = isNew ? font.faceOf(letter).at(pixelSize) : nullptr;
    if (!face) return glyph;
    int left = 0, right = 0;
    TTF_GlyphMetrics32(face, letter, &left, &right, nullptr, nullptr, nullptr);
    if (right <= left) return glyph;  // a blank
    SDL_Surface* drawn = TTF_RenderGlyph32_Blended(face, letter, {255, 255, 255, 255});
    if (!drawn) return glyph;

    // One pixel stays free after each letter, so that neighbors don't bleed into it. At x_ 2000, a
    // letter 50 wide would need 2051 pixels and starts a new row.
    if (x_ + drawn->w + 1 > side) {
        x_ = 0;
        y_ += rowHeight_;
        rowHeight_ = 0;
    }
    if (y_ + drawn->h + 1 > side) {
        isFull_ = true;
        SDL_FreeSurface(drawn);
        return glyph;
    }
    // White, premultiplied by alpha.
    std::vector<uint8_t> pixels(static_cast<size_t>(drawn->w) * drawn->h * 4);
    for (int y = 0; y < drawn->h; ++y) {
        const auto* row = reinterpret_cast<const uint32_t*>(
            static_cast<const uint8_t*>(drawn->pixels) + y * drawn->pitch);
        for (int x = 0; x < drawn->w; ++x) {
            // The top byte is the alpha. White times alpha is the alpha itself, so 128 fills all
            // four channels with 128.
            std::fill_n(pixels.begin() + (y * drawn->w + x) * 4, 4, uint8_t(row[x] >> 24));
        }
    }
    glBindTexture(GL_TEXTURE_2D, texture_);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x_, y_, drawn->w, drawn->h, GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels.data());
    glyph.u1 = double(x_) / side;
    glyph.v1 = double(y_) / side;
    glyph.u2 = double(x_ + drawn->w) / side;
    glyph.v2 = double(y_ + drawn->h) / side;
    glyph.x = std::min(left, 0);
    // All letters share one baseline, even those from another font.
    glyph.y = TTF_FontAscent(font.face().at(pixelSize)) - TTF_FontAscent(face);
    glyph.width = drawn->w;
    glyph.height = drawn->h;
    x_ += drawn->w + 1;
    rowHeight_ = std::max(rowHeight_, drawn->h + 1);
    SDL_FreeSurface(drawn);
    return glyph;
}

}  // namespace stage
