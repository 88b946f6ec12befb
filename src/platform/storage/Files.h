// The game's files, by directory and name. No name leads out of its directory, except by links in
// the resources and by links that the player has put among the documents.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace storage {

enum class Directory { resources, documents, caches, temporary, applicationSupport };
using enum Directory;

// What went wrong, in the system's words; empty when nothing did.
struct Result {
    std::string error;
    // Told apart only for databases (see Database.h), archives and locks.
    enum { trouble, busy, damage } kind = trouble;
    explicit operator bool() const { return error.empty(); }
};

// The path on this machine; empty if the name would lead out of the directory.
std::string pathOf(const std::string& name, Directory directory);

bool exists(const std::string& name, Directory directory);
// Whether writing the file isn't permitted, no matter how much room there is.
bool isReadOnly(const std::string& name, Directory directory);
// The whole file, or at most `size` bytes of it.
std::optional<std::string> read(const std::string& name, Directory directory, uint64_t from = 0,
                                size_t size = std::string::npos);
// Writes the whole content or none of it; a reader never sees a half-written file.
Result write(const std::string& name, Directory directory, const std::string& content);
Result rename(const std::string& from, const std::string& to, Directory directory);
Result remove(const std::string& name, Directory directory);  // a file or an empty directory
Result removeAll(const std::string& name, Directory directory);
Result makeDirectory(const std::string& name, Directory directory);  // with its parents
// The names in a folder, sorted and without hidden files.
std::vector<std::string> list(const std::string& name, Directory directory);

// Writes a large file piece by piece. Only keep() gives it its name, and replaces an older file;
// without keep() nothing of it remains.
class FileWriter {
  public:
    FileWriter(const std::string& name, Directory directory);
    ~FileWriter();
    FileWriter(const FileWriter&) = delete;
    FileWriter& operator=(const FileWriter&) = delete;

    Result write(std::string_view piece);
    Result keep();  // fails if any piece did

    // Like keep(), but for many files at once: none is safe from a power failure before saveAll().
    Result keepForNow();

  private:
    void fail(int code);

    std::string path_, fresh_, error_;
    int file_ = -1;
};

// Makes sure that everything written has reached the disk.
Result saveAll(Directory directory);

// Locks the directory until the program ends. Fails with `busy` while another program holds it.
Result lock(Directory directory);
// Called when the program has closed its window and is only finishing what it was doing. Other
// programs can tell by isClosing().
void announceClosing();
bool isClosing(Directory directory);

}  // namespace storage
