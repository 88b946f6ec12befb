// Makes a folder of resources like another one, whose texts a test may change or add to.
#pragma once

#include <filesystem>

inline void linkWithOwnTexts(const std::filesystem::path& resources,
                             const std::filesystem::path& result) {
    namespace fs = std::filesystem;
    fs::create_directories(result);
    for (const auto& entry : fs::directory_iterator(resources)) {
        if (entry.path().filename() == "texts") continue;
        fs::create_symlink(fs::absolute(entry.path()), result / entry.path().filename());
    }
    fs::copy(resources / "texts", result / "texts");
}
