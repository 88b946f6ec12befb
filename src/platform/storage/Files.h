// The game's files, by directory and name. No name leads out of its directory. Only links in the
// resources and, laid there by the player, among the documents do.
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
    // Of databases (see Database.h), of archives, and of locks.
    enum { trouble, busy, damage } kind = trouble;
    explicit operator bool() const { return error.empty(); }
};

// The place on this machine; empty when the name would leave the directory.
std::string pathOf(const std::string& name, Directory directory);

bool exists(const std::string& name, Directory directory);
// Whether writing it isn't allowed, be there room or not.
bool isReadOnly(const std::string& name, Directory directory);
// The whole file, or at most `size` bytes of it.
std::optional<std::string> read(const std::string& name, Directory directory, uint64_t from = 0,
                                size_t size = std::string::npos);
// The whole content or none of it; a reader never sees a half-written file.
Result write(const std::string& name, Directory directory, const std::string& content);
Result rename(const std::string& from, const std::string& to, Directory directory);
Result remove(const std::string& name, Directory directory);  // a file or an empty directory
Result removeAll(const std::string& name, Directory directory);
Result makeDirectory(const std::string& name, Directory directory);  // with its parents
// Sorted, without the hidden ones.
std::vector<std::string> list(const std::string& name, Directory directory);

// Writes a large file piece by piece. It takes its name, and the place of an older one, with
// keep(); without that nothing of it remains.
class FileWriter {
  public:
    FileWriter(const std::string& name, Directory directory);
    ~FileWriter();
    FileWriter(const FileWriter&) = delete;
    FileWriter& operator=(const FileWriter&) = delete;

    Result write(std::string_view piece);
    Result keep();  // fails when any piece did

    // For many files at once: none is safe from a loss of power before saveAll().
    Result keepForNow();

  private:
    void fail(int code);

    std::string path_, fresh_, error_;
    int file_ = -1;
};

// Brings all that was written to the disk.
Result saveAll(Directory directory);

// Holds the directory until the program ends; `busy` while another one holds it.
Result lock(Directory directory);
// For a program that has closed its window and only ends what it is at. Others can tell.
void freeSoon();
bool isFreeSoon(Directory directory);

}  // namespace storage
