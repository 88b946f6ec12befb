// The game's files, by directory and name. No name leads out of its directory.
#pragma once

#include <optional>
#include <string>
#include <vector>

namespace storage {

enum class Directory { resources, documents, caches, temporary, applicationSupport };
using enum Directory;

// What went wrong, in the system's words; empty when nothing did.
struct Result {
    std::string error;
    enum { trouble, busy, damage } kind = trouble;  // of databases: see Database.h
    explicit operator bool() const { return error.empty(); }
};

// The place on this machine; empty when the name would leave the directory.
std::string pathOf(const std::string& name, Directory directory);

bool exists(const std::string& name, Directory directory);
std::optional<std::string> read(const std::string& name, Directory directory);
// The whole content or none of it; a reader never sees a half-written file.
Result write(const std::string& name, Directory directory, const std::string& content);
Result rename(const std::string& from, const std::string& to, Directory directory);
Result remove(const std::string& name, Directory directory);  // a file or an empty directory
Result removeAll(const std::string& name, Directory directory);
Result makeDirectory(const std::string& name, Directory directory);  // with its parents
// Sorted, without the hidden ones.
std::vector<std::string> list(const std::string& name, Directory directory);

}  // namespace storage
