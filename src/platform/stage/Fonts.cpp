#include "platform/stage/Fonts.h"

#include <map>
#include <utility>

#include "platform/storage/Files.h"

namespace stage {

TTF_Font* openFont(const std::string& name, int pixelSize) {
    constexpr const char* systemFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";
    static auto& fonts = *new std::map<std::pair<std::string, int>, TTF_Font*>;
    if (!TTF_WasInit() && TTF_Init() != 0) return nullptr;
    const std::string path = name.empty() ? "" : storage::pathOf(name, storage::resources);
    auto [font, isNew] = fonts.try_emplace({path, pixelSize});
    if (isNew) {
        font->second = path.empty() ? nullptr : TTF_OpenFont(path.c_str(), pixelSize);
        if (!font->second) font->second = TTF_OpenFont(systemFont, pixelSize);
        // Letters stand where they would stand alone: the game types them one by one.
        if (font->second) TTF_SetFontKerning(font->second, 0);
    }
    return font->second;
}

}  // namespace stage
