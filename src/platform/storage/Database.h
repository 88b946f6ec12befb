// An SQLite file. Values are passed only as named parameters.
//
// There are three kinds of errors: another program holds the file (busy), the file's content is
// broken (damage), and everything that may pass or isn't the file's fault (trouble), such as a full
// disk, missing permissions or a failing disk.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/storage/Files.h"

struct sqlite3;
struct sqlite3_stmt;

namespace storage {

// NULL is an empty optional.
using Value = std::optional<std::string>;

class Database;

class Statement {
  public:
    Statement() = default;
    Statement(Statement&& other) noexcept;
    Statement& operator=(Statement&& other) noexcept;
    ~Statement();

    explicit operator bool() const { return statement_ != nullptr; }
    Statement& bind(const char* name, const Value& value);  // ":f_key"
    Statement& bind(const char* name, int64_t value);
    // Runs the statement and calls `row` with the columns of each row. It can be run again
    // afterwards; the parameters keep their values.
    Result run(const std::function<void(const std::vector<Value>&)>& row = {});

  private:
    friend class Database;
    Statement& bound(const char* name, int code);
    sqlite3* database_ = nullptr;
    sqlite3_stmt* statement_ = nullptr;
    Result error_;
};

class Database {
  public:
    Database() = default;
    Database(Database&& other) noexcept;
    Database& operator=(Database&& other) noexcept;
    ~Database();

    enum class Locks { used, none };  // none: for a disk that doesn't support locks

    // Creates the file if it's missing.
    Result open(const std::string& name, Directory directory, Locks locks = Locks::used);
    Result openInMemory();                           // a new one
    Result openContent(const std::string& content);  // in memory, read-only
    void close();
    Result content(std::string& content) const;  // as it would be in a file without a log
    // The same for a file in a place where nothing can be written. Ignores all locks; empty if it
    // fails.
    static std::string contentOf(const std::string& name, Directory directory);
    bool isOpen() const { return database_ != nullptr; }
    bool isFileGone() const;  // somebody has deleted or moved it since
    // Whether the file can be locked, which some network disks don't support. Only for a file that
    // this program hasn't open: closing it here would drop the program's locks.
    static bool canLock(const std::string& name, Directory directory);

    Result execute(const char* sql);
    Statement prepare(const char* sql);

    // All of the work or nothing: rolled back when it returns an error.
    Result transaction(const std::function<Result()>& work);

  private:
    sqlite3* database_ = nullptr;
};

}  // namespace storage
