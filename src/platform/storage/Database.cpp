#include "platform/storage/Database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <system_error>
#include <utility>

namespace storage {
namespace {

constexpr int patience = 250;  // milliseconds for which another program may hold the file
constexpr const char* withoutLocks = "unix-none";

// Errors that aren't known to come from outside are blamed on the file's content, since a broken
// file also gives errors such as "no such column" or "unsupported file format".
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

// Opening a pipe would mean waiting for its other end. A pipe holds no data, so it may go. Returns
// false if one can't be removed.
bool removePipes(const std::filesystem::path& database) {
    std::error_code ignored;
    // SQLite's journal and log lie beside the file itself, which may be where a link leads.
    const std::string path = std::filesystem::weakly_canonical(database, ignored);
    for (const char* part : {"", "-journal", "-wal", "-shm"}) {
        if (std::filesystem::is_fifo(path + part, ignored) &&
            !std::filesystem::remove(path + part, ignored))
            return false;
    }
    return true;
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

Result Database::open(const std::string& name, Directory directory, Locks locks) {
    close();
    const std::string path = pathOf(name, directory);
    if (path.empty() || name.empty()) return {"not a name for a database: " + name};
    const int access =
        directory == resources ? SQLITE_OPEN_READONLY : SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE;
    std::error_code ignored;  // opening the file will tell
    if (directory != resources) {
        std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    }
    if (!removePipes(path)) return {"there is a pipe in the place of " + name};
    const int code = sqlite3_open_v2(path.c_str(), &database_, access,
                                     locks == Locks::none ? withoutLocks : nullptr);
    if (code == SQLITE_OK) {
        sqlite3_busy_timeout(database_, patience);
        return {};
    }
    const Result failed =
        failure(code, database_ ? sqlite3_errmsg(database_) : sqlite3_errstr(code));
    close();
    return failed;
}

Result Database::openInMemory() {
    close();
    return sqlite3_open(":memory:", &database_) == SQLITE_OK ? Result{} : failure(database_);
}

Result Database::openContent(const std::string& content) {
    // The two bytes at `logFlagOffset` say whether the file has a log. In memory there is none.
    constexpr size_t header = 100, logFlagOffset = 18;
    if (content.size() < header) return {"no database", Result::damage};
    if (const Result opened = openInMemory(); !opened) return opened;
    auto* bytes = static_cast<unsigned char*>(sqlite3_malloc64(content.size()));
    if (!bytes) return {"no memory"};
    std::ranges::copy(content, bytes);
    bytes[logFlagOffset] = bytes[logFlagOffset + 1] = 1;
    const auto size = static_cast<sqlite3_int64>(content.size());
    const int code =
        sqlite3_deserialize(database_, "main", bytes, size, size,
                            SQLITE_DESERIALIZE_FREEONCLOSE | SQLITE_DESERIALIZE_READONLY);
    return code == SQLITE_OK ? Result{} : failure(database_);
}

// Statements that outlive it keep the file open, but stay safe to use and to destroy.
void Database::close() { sqlite3_close_v2(std::exchange(database_, nullptr)); }

Result Database::content(std::string& content) const {
    if (!database_) return {"the database is not open"};
    // Goes through a copy. Without it, pages that can't be read would silently become zeros.
    Database copy;
    if (const Result opened = copy.openInMemory(); !opened) return opened;
    sqlite3_backup* copying = sqlite3_backup_init(copy.database_, "main", database_, "main");
    sqlite3_backup_step(copying, -1);
    if (sqlite3_backup_finish(copying) != SQLITE_OK) return failure(copy.database_);
    sqlite3_int64 size = 0;
    unsigned char* bytes = sqlite3_serialize(copy.database_, "main", &size, 0);
    if (!bytes) return failure(copy.database_);
    content.assign(reinterpret_cast<char*>(bytes), static_cast<size_t>(size));
    sqlite3_free(bytes);
    return {};
}

std::string Database::contentOf(const std::string& name, Directory directory) {
    const std::optional<std::string> withoutLog = read(name, directory);
    // The log lies beside the file itself, which may be where a link leads.
    std::error_code error;
    const std::filesystem::path path = std::filesystem::canonical(pathOf(name, directory), error);
    if (!withoutLog || !removePipes(path) ||
        !std::filesystem::exists(path.string() + "-wal", error))
        return withoutLog.value_or("");
    // With the file to itself, SQLite can read the log without making another file beside it.
    Database file;
    std::string content;
    if (sqlite3_open_v2(path.c_str(), &file.database_, SQLITE_OPEN_READONLY, withoutLocks) ==
        SQLITE_OK) {
        sqlite3_db_config(file.database_, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
        if (file.execute("PRAGMA locking_mode=EXCLUSIVE")) file.content(content);
    }
    return content;
}

bool Database::isFileGone() const {
    int isGone = 0;
    return database_ &&
           sqlite3_file_control(database_, "main", SQLITE_FCNTL_HAS_MOVED, &isGone) == SQLITE_OK &&
           isGone;
}

bool Database::canLock(const std::string& name, Directory directory) {
    const int file = ::open(pathOf(name, directory).c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
    if (file < 0) return true;
    struct flock firstByte {
        .l_type = F_RDLCK, .l_whence = SEEK_SET, .l_start = 0, .l_len = 1, .l_pid = 0
    };
    const bool isLocked = fcntl(file, F_SETLK, &firstByte) == 0;
    const int error = errno;
    ::close(file);
    return isLocked || error == EACCES || error == EAGAIN;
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
    // Immediate, so that a file held by another program is noticed before any work is done.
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
