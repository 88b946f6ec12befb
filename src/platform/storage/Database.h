// A SQLite file. Values reach it only as named parameters.
//
// Its errors tell three things apart: another program holds the file (busy), the content of the
// file is broken (damage), and all that may pass or isn't the file's fault: a full disk, a missing
// right, a disk that fails.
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
    // Runs it, calling `row` with each row's columns, and makes it ready for the next run, for
    // which the parameters keep their values.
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

    enum class Locks { used, none };  // none: for a disk that knows no locks

    // Makes the file when it is missing.
    Result open(const std::string& name, Directory directory, Locks locks = Locks::used);
    Result openInMemory();                           // a new one
    Result openContent(const std::string& content);  // in memory, only to be read
    void close();
    Result content(std::string& content) const;  // as a file would hold it, without a log
    // The same of a file where nothing can be written, past all locks; empty when it fails.
    static std::string contentOf(const std::string& name, Directory directory);
    bool isOpen() const { return database_ != nullptr; }
    bool isFileGone() const;  // somebody has deleted or moved it since
    // Not on some network disks. For a file that this program hasn't open.
    static bool canLock(const std::string& name, Directory directory);

    Result execute(const char* sql);
    Statement prepare(const char* sql);

    // All of the work or nothing: rolled back when it returns an error.
    Result transaction(const std::function<Result()>& work);

  private:
    sqlite3* database_ = nullptr;
};

}  // namespace storage
