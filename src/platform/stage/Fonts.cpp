#include "platform/stage/Fonts.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "platform/storage/Files.h"

namespace stage {

namespace {

// Finds a font by name, such as "Liberation Serif"; otherwise one that knows many alphabets, or any
// at all.
std::string findSystemFont(std::string name) {
    namespace fs = std::filesystem;
    std::erase(name, ' ');
    std::string other;
    std::error_code error;
    for (fs::recursive_directory_iterator each("/usr/share/fonts", error), end; each != end;
         each.increment(error)) {
        const fs::path& path = each->path();
        if (path.extension() != ".ttf" && path.extension() != ".otf") continue;
        const std::string stem = path.stem();
        if (stem == name || stem == name + "-Regular") return path;
        if (other.empty() || stem == "DejaVuSans") other = path;
    }
    return other;
}

std::string findFile(const std::string& name) {
    if (!name.empty() && storage::exists(name, storage::resources)) {
        return storage::pathOf(name, storage::resources);
    }
    return findSystemFont(name);
}

}  // namespace

// Reads the whole file into memory. Otherwise every letter would read its own piece of the file.
Face::Face(const std::string& path) {
    size_t size = 0;
    void* bytes = SDL_LoadFile(path.c_str(), &size);
    font_ =
        TTF_OpenFontRW(SDL_RWFromConstMem(bytes, static_cast<int>(size)), 1, Face::measuredSize);
    if (!font_) {
        SDL_free(bytes);  // otherwise it's kept forever, like the fonts
        return;
    }
    // Light hinting leaves widths alone: letters are placed at any fraction of a pixel.
    TTF_SetFontHinting(font_, TTF_HINTING_LIGHT);
    hb_blob_t* file = hb_blob_create(static_cast<const char*>(bytes), static_cast<unsigned>(size),
                                     HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(file, 0);
    shapes_ = hb_font_create(face);
    hb_face_destroy(face);
    hb_blob_destroy(file);
}

TTF_Font* Face::at(double pixelSize) {
    if (!font_ || pixelSize == pixelSize_) return font_;
    pixelSize_ = pixelSize;
    // The size must be in whole points, but the resolution can be anything. That allows quarters of
    // a pixel.
    constexpr int points = 18, pointsPerInch = 72;
    const auto resolution = static_cast<unsigned>(std::lround(pixelSize * pointsPerInch / points));
    TTF_SetFontSizeDPI(font_, points, resolution, resolution);
    return font_;
}

double Face::kerning(char32_t letter, char32_t next) const {
    // Letters are drawn one by one, so ligatures and alternate shapes mustn't replace them here.
    constexpr hb_feature_t asDrawn[] = {
        {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
        {HB_TAG('c', 'a', 'l', 't'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
    };
    const uint32_t letters[] = {letter, next};
    hb_buffer_t* pair = hb_buffer_create();
    hb_buffer_add_utf32(pair, letters, 2, 0, 2);
    hb_buffer_guess_segment_properties(pair);
    hb_shape(shapes_, pair, asDrawn, std::size(asDrawn));
    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(pair, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(pair, nullptr);
    double kerning = 0;
    // Both letters count: with an older kind of kerning table, each gets half of the kerning.
    for (unsigned i = 0; i < count; ++i) {
        kerning += places[i].x_advance - hb_font_get_glyph_h_advance(shapes_, glyphs[i].codepoint);
    }
    hb_buffer_destroy(pair);
    return kerning / hb_face_get_upem(hb_font_get_face(shapes_));
}

Font::Font(const std::string& path) : face_(path) {
    TTF_Font* font = face_.at(Face::measuredSize);
    if (font) lineHeight_ = static_cast<double>(TTF_FontLineSkip(font)) / Face::measuredSize;
}

Font& Font::find(const std::string& name) {
    static auto& fonts = *new std::map<std::string, Font*>;
    Font*& font = fonts[name];
    if (font) return *font;
    if (!TTF_WasInit()) TTF_Init();
    font = new Font(findFile(name));
    if (!font->face_) font = new Font(findSystemFont(name));  // the packaged file is broken
    return *font;
}

Face& Font::faceOf(char32_t letter) {
    if (face_.has(letter)) return face_;
    Font& system = find("");
    return system.face_.has(letter) ? system.face_ : face_;
}

double Font::advance(char32_t letter, char32_t next) {
    auto [known, isNew] = advances_.try_emplace({letter, next});
    if (!isNew) return known->second;
    Face& face = faceOf(letter);
    if (TTF_Font* font = face.at(Face::measuredSize)) {
        int advance = 0;
        TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, &advance);
        known->second = static_cast<double>(advance) / Face::measuredSize;
        // No kerning next to blanks, so that a line is exactly as wide as its words together.
        if (letter > ' ' && next > ' ' && face.has(next)) {
            known->second += face.kerning(letter, next);
        }
    }
    return known->second;
}

}  // namespace stage
