// Makes a folder of resources like another one, with a copy of the texts that a test may change.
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
