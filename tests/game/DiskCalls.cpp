/*
 * Takes the place of the C library's file calls for the whole program by defining functions with
 * the same names, which the linker finds first. Each asks the counters and switches below whether
 * it may go ahead, and then enters the kernel by a raw system call, since calling the library's
 * function of that name would lead back here. Tests set the shared state through the functions and
 * guard objects of the disk namespace. Whatever hasn't been set up passes through unchanged.
 */
#include "game/DiskCalls.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/statvfs.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <climits>
#include <csignal>
#include <cstdarg>
#include <cstdio>

namespace {

// INT_MAX means that nothing is counted. Otherwise it falls with each change, and a value below 0
// says that the trouble has struck.
std::atomic<int> callsLeft = INT_MAX;
disk::Trouble next;
ino_t brokenFile = 0;
std::atomic<int> readsLeft = INT_MAX;
std::atomic<int> syncsSoFar = 0;
int lockError = 0;
std::atomic<uint64_t> freeBytes = UINT64_MAX;  // what the disk really has

// With two calls left, the first two bring the count to 1 and 0 and pass; the third brings it to
// -1 and meets the trouble. On a full disk, calls that need no room, such as rename or unlink, are
// counted but still succeed. A kill comes before the call reaches the disk.
bool mayChange(bool takesRoom) {
    if (callsLeft == INT_MAX || --callsLeft >= 0) return true;
    if (next == disk::Trouble::killed) kill(getpid(), SIGKILL);
    errno = ENOSPC;
    return !takesRoom;
}

// Recognises the file by its inode, which a rename keeps, and not by its path. Only reads that
// start in the first 512 bytes are affected.
bool isBroken(int file, off64_t place) {
    constexpr off64_t sector = 512;
    struct stat known;
    return brokenFile && place < sector && !fstat(file, &known) && known.st_ino == brokenFile;
}

// Exactly one read fails: with two left, the count goes 2, 1, 0, and the read that finds 0 fails
// and leaves -1. Later ones pass again.
bool mayRead(int file, off64_t place) {
    const bool fails = (readsLeft != INT_MAX && readsLeft-- == 0) || isBroken(file, place);
    if (fails) errno = EIO;
    return !fails;
}

// Only the locking commands can fail. Others go on to the kernel with their argument untouched,
// whatever its type.
int control(int file, int what, void* argument) {
    if (lockError && (what == F_SETLK || what == F_SETLKW || what == F_GETLK)) {
        errno = lockError;
        return -1;
    }
    return static_cast<int>(syscall(SYS_fcntl, file, what, argument));
}

// The mode may be read only with O_CREAT, since callers pass no third argument otherwise. Creating
// a file counts as a change that takes room; opening an existing one doesn't.
int openFile(const char* path, int flags, std::va_list rest) {
    const mode_t mode = flags & O_CREAT ? va_arg(rest, mode_t) : 0;
    const bool isNew = flags & O_CREAT && access(path, F_OK) != 0;
    if (isNew && !mayChange(true)) return -1;
    return static_cast<int>(syscall(SYS_openat, AT_FDCWD, path, flags, mode));
}

}  // namespace

// The kind of trouble is stored before the count that arms it, so a call that starts counting
// finds it already chosen.
void disk::troubleAfter(int calls, Trouble trouble) {
    next = trouble;
    callsLeft = calls;
}
bool disk::isTroubled() { return callsLeft < 0; }

void disk::failReadAfter(int reads) { readsLeft = reads; }
bool disk::hasReadFailed() { return readsLeft < 0; }

// Keeps the earlier value, so that one guard inside another gives back the outer one's number and
// not the real one.
disk::Free::Free(uint64_t bytes) : before_(freeBytes.exchange(bytes)) {}
disk::Free::~Free() { freeBytes = before_; }

int disk::syncs() { return syncsSoFar; }

disk::WithoutLocks::WithoutLocks(int error) { lockError = error; }
disk::WithoutLocks::~WithoutLocks() { lockError = 0; }

disk::BrokenSector::BrokenSector(const std::string& path) {
    struct stat known;
    if (stat(path.c_str(), &known) == 0) brokenFile = known.st_ino;
}
disk::BrokenSector::~BrokenSector() { brokenFile = 0; }

extern "C" {

int open(const char* path, int flags, ...) {
    std::va_list rest;
    va_start(rest, flags);
    const int file = openFile(path, flags, rest);
    va_end(rest);
    return file;
}
int open64(const char* path, int flags, ...) {
    std::va_list rest;
    va_start(rest, flags);
    const int file = openFile(path, flags, rest);
    va_end(rest);
    return file;
}

ssize_t read(int file, void* data, size_t size) {
    // A plain read doesn't say where it reads, so the file's current position is asked for.
    if (!mayRead(file, lseek(file, 0, SEEK_CUR))) return -1;
    return syscall(SYS_read, file, data, size);
}
ssize_t pread64(int file, void* data, size_t size, off64_t place) {
    return mayRead(file, place) ? syscall(SYS_pread64, file, data, size, place) : -1;
}

int fsync(int file) {
    ++syncsSoFar;
    return static_cast<int>(syscall(SYS_fsync, file));
}
int fdatasync(int file) {
    ++syncsSoFar;
    return static_cast<int>(syscall(SYS_fdatasync, file));
}

int fcntl(int file, int what, ...) {
    std::va_list rest;
    va_start(rest, what);
    void* argument = va_arg(rest, void*);
    va_end(rest);
    return control(file, what, argument);
}
int fcntl64(int file, int what, ...) {
    std::va_list rest;
    va_start(rest, what);
    void* argument = va_arg(rest, void*);
    va_end(rest);
    return control(file, what, argument);
}

int statvfs(const char* path, struct statvfs* known) noexcept {
    // Goes through a descriptor because calling statvfs by path would end up here again. O_PATH
    // needs no right to read the folder, and without O_CREAT the open isn't counted as a change.
    const int folder = open(path, O_PATH | O_CLOEXEC);
    const int result = fstatvfs(folder, known);
    close(folder);
    // The field counts blocks, not bytes. One million bytes in blocks of 4096 become 244, rounded
    // down.
    if (result == 0 && freeBytes != UINT64_MAX) known->f_bavail = freeBytes / known->f_frsize;
    return result;
}

ssize_t write(int file, const void* data, size_t size) {
    return mayChange(true) ? syscall(SYS_write, file, data, size) : -1;
}
ssize_t pwrite64(int file, const void* data, size_t size, off64_t place) {
    return mayChange(true) ? syscall(SYS_pwrite64, file, data, size, place) : -1;
}
int ftruncate64(int file, off64_t size) noexcept {
    return mayChange(false) ? static_cast<int>(syscall(SYS_ftruncate, file, size)) : -1;
}

int rename(const char* from, const char* to) noexcept {
    if (!mayChange(false)) return -1;
    return static_cast<int>(syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, 0));
}
int unlink(const char* path) noexcept {
    return mayChange(false) ? static_cast<int>(syscall(SYS_unlinkat, AT_FDCWD, path, 0)) : -1;
}
int remove(const char* path) noexcept {
    // Goes through the unlink above, so that removing a file is counted too. A folder makes unlink
    // fail with EISDIR, and rmdir then takes over.
    return unlink(path) == 0 || (errno == EISDIR && rmdir(path) == 0) ? 0 : -1;
}
}
