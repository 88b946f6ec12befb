#include "platform/storage/Database.h"

#include <sqlite3.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <system_error>
#include <utility>

namespace storage {
namespace {

constexpr int patience = 250;  // milliseconds for which another program may hold the file

// Whatever isn't known to come from outside comes from what the file holds: a broken one gives
// errors such as "no such column" or "unsupported file format", too.
Result failure(int code, const char* text) {
    switch (code & 0xff) {
        case SQLITE_BUSY:
        case SQLITE_LOCKED:
        case SQLITE_PROTOCOL:
            return {text, Result::busy};
        case SQLITE_FULL:
        case SQLITE_READONLY:
        case SQLITE_PERM:
        case SQLITE_AUTH:
        case SQLITE_CANTOPEN:
        case SQLITE_NOMEM:
        case SQLITE_IOERR:
        case SQLITE_NOLFS:
        case SQLITE_ABORT:
        case SQLITE_INTERRUPT:
        case SQLITE_MISUSE:
            return {text};
        default:
            return {text, Result::damage};
    }
}
Result failure(sqlite3* database) {
    return failure(sqlite3_errcode(database), sqlite3_errmsg(database));
}

}  // namespace

Statement::Statement(Statement&& other) noexcept { *this = std::move(other); }

Statement& Statement::operator=(Statement&& other) noexcept {
    std::swap(database_, other.database_);
    std::swap(statement_, other.statement_);
    std::swap(error_, other.error_);
    return *this;
}

Statement::~Statement() { sqlite3_finalize(statement_); }

Statement& Statement::bind(const char* name, const Value& value) {
    const int index = sqlite3_bind_parameter_index(statement_, name);
    return bound(name, value ? sqlite3_bind_text64(statement_, index, value->data(), value->size(),
                                                   SQLITE_TRANSIENT, SQLITE_UTF8)
                             : sqlite3_bind_null(statement_, index));
}

Statement& Statement::bind(const char* name, int64_t value) {
    const int index = sqlite3_bind_parameter_index(statement_, name);
    return bound(name, sqlite3_bind_int64(statement_, index, value));
}

Statement& Statement::bound(const char* name, int code) {
    if (code != SQLITE_OK && error_)
        error_ = {std::string("parameter ") + name + ": " + sqlite3_errstr(code)};
    return *this;
}

Result Statement::run(const std::function<void(const std::vector<Value>&)>& row) {
    if (!error_) return error_;
    if (!statement_) return {"no statement"};
    struct Reset {
        sqlite3_stmt* statement;
        ~Reset() { sqlite3_reset(statement); }
    } reset{statement_};
    int code;
    while ((code = sqlite3_step(statement_)) == SQLITE_ROW) {
        if (!row) continue;
        std::vector<Value> columns(static_cast<size_t>(sqlite3_column_count(statement_)));
        for (size_t i = 0; i < columns.size(); ++i) {
            const int column = static_cast<int>(i);
            const auto* text =
                reinterpret_cast<const char*>(sqlite3_column_text(statement_, column));
            if (text) columns[i].emplace(text, sqlite3_column_bytes(statement_, column));
        }
        row(columns);
    }
    return code == SQLITE_DONE ? Result{} : failure(database_);
}

Database::Database(Database&& other) noexcept { *this = std::move(other); }

Database& Database::operator=(Database&& other) noexcept {
    std::swap(database_, other.database_);
    return *this;
}

Database::~Database() { close(); }

Result Database::open(const std::string& name, Directory directory) {
    close();
    const std::string path = pathOf(name, directory);
    if (path.empty() || name.empty()) return {"not a name for a database: " + name};
    const int access =
        directory == resources ? SQLITE_OPEN_READONLY : SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE;
    std::error_code ignored;  // opening tells
    if (directory != resources) {
        std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    }
    const int code = sqlite3_open_v2(path.c_str(), &database_, access, nullptr);
    if (code == SQLITE_OK) {
        sqlite3_busy_timeout(database_, patience);
        return {};
    }
    const Result failed =
        failure(code, database_ ? sqlite3_errmsg(database_) : sqlite3_errstr(code));
    close();
    return failed;
}

Result Database::openCopy(const std::string& name, Directory directory) {
    close();
    std::error_code error, ignored;
    std::string folder = "/dev/shm/velmarch-XXXXXX";
    if (!mkdtemp(folder.data())) {
        folder = std::filesystem::temp_directory_path(ignored) / "velmarch-XXXXXX";
        if (!mkdtemp(folder.data())) return {std::system_category().message(errno)};
    }
    const std::string path = pathOf(name, directory), copy = folder + "/copy";
    std::filesystem::copy_file(path, copy, error);
    if (!error && std::filesystem::exists(path + "-wal", ignored)) {
        std::filesystem::copy_file(path + "-wal", copy + "-wal", error);
    }
    // Reading opens the log, too. From then on the files need no names. The setting keeps a table
    // whose pages are missing from hiding the others.
    Result result{error ? error.message() : ""};
    if (result && sqlite3_open(copy.c_str(), &database_) != SQLITE_OK) result = failure(database_);
    if (result) result = execute("PRAGMA writable_schema=ON; SELECT * FROM sqlite_schema");
    std::filesystem::remove_all(folder, ignored);
    if (!result) close();
    return result;
}

// Statements that outlive it keep the file open, but stay safe to use and to destroy.
void Database::close() { sqlite3_close_v2(std::exchange(database_, nullptr)); }

std::string Database::content() const {
    sqlite3_int64 size = 0;
    unsigned char* bytes = database_ ? sqlite3_serialize(database_, "main", &size, 0) : nullptr;
    std::string content(reinterpret_cast<char*>(bytes), bytes ? static_cast<size_t>(size) : 0);
    sqlite3_free(bytes);
    return content;
}

bool Database::isFileGone() const {
    int isGone = 0;
    return database_ &&
           sqlite3_file_control(database_, "main", SQLITE_FCNTL_HAS_MOVED, &isGone) == SQLITE_OK &&
           isGone;
}

Result Database::execute(const char* sql) {
    if (!database_) return {"the database is not open"};
    return sqlite3_exec(database_, sql, nullptr, nullptr, nullptr) == SQLITE_OK
               ? Result{}
               : failure(database_);
}

Statement Database::prepare(const char* sql) {
    Statement made;
    made.database_ = database_;
    if (!database_)
        made.error_ = {"the database is not open"};
    else if (sqlite3_prepare_v2(database_, sql, -1, &made.statement_, nullptr) != SQLITE_OK)
        made.error_ = failure(database_);
    return made;
}

Result Database::transaction(const std::function<Result()>& work) {
    // Immediate: a file held by another program is found out before any work is done.
    if (const Result begun = execute("BEGIN IMMEDIATE"); !begun) return begun;
    struct Rollback {
        sqlite3* database;
        ~Rollback() {
            if (!sqlite3_get_autocommit(database))
                sqlite3_exec(database, "ROLLBACK", nullptr, nullptr, nullptr);
        }
    } unlessCommitted{database_};
    if (const Result done = work(); !done) return done;
    return execute("COMMIT");
}

}  // namespace storage
