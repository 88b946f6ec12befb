// A folder for one test's files, deleted at its end.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

#include "platform/storage/Places.h"

class TemporaryHome {
  public:
    TemporaryHome() {
        std::string pattern = std::filesystem::temp_directory_path() / "test-XXXXXX";
        if (mkdtemp(pattern.data())) path = pattern;
        std::filesystem::create_directories(path / "packaged");
        storage::start(path / "packaged", path / "player");
    }
    ~TemporaryHome() { std::filesystem::remove_all(path); }
    TemporaryHome(const TemporaryHome&) = delete;
    TemporaryHome& operator=(const TemporaryHome&) = delete;

    std::filesystem::path path;  // "packaged" holds the resources, "player" the rest
};
