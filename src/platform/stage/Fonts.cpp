#include "platform/stage/Fonts.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "platform/storage/Files.h"

namespace stage {

namespace {

// By its name, as "Liberation Serif"; otherwise one that knows many alphabets, or any at all.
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

// From memory, or each letter would read its piece of the file.
TTF_Font* open(const std::string& path) {
    size_t size = 0;
    void* bytes = SDL_LoadFile(path.c_str(), &size);
    TTF_Font* font =
        TTF_OpenFontRW(SDL_RWFromConstMem(bytes, static_cast<int>(size)), 1, Face::measuredSize);
    if (!font) SDL_free(bytes);  // else kept for good, as the fonts are
    return font;
}

}  // namespace

Face::Face(const std::string& path) : font_(open(path)) {
    // Letters keep their width: they are set next to one another at any fraction of a pixel.
    if (font_) TTF_SetFontHinting(font_, TTF_HINTING_LIGHT);
}

TTF_Font* Face::at(double pixelSize) {
    if (!font_ || pixelSize == pixelSize_) return font_;
    pixelSize_ = pixelSize;
    // Whole points only, but at any resolution: this gives quarters of a pixel.
    constexpr int points = 18, pointsPerInch = 72;
    const auto resolution = static_cast<unsigned>(std::lround(pixelSize * pointsPerInch / points));
    TTF_SetFontSizeDPI(font_, points, resolution, resolution);
    return font_;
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

double Font::advance(char32_t letter) {
    auto [known, isNew] = advances_.try_emplace(letter);
    if (TTF_Font* font = isNew ? faceOf(letter).at(Face::measuredSize) : nullptr) {
        int advance = 0;
        TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, &advance);
        known->second = static_cast<double>(advance) / Face::measuredSize;
    }
    return known->second;
}

}  // namespace stage
