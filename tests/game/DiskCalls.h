// Makes a chosen call to the disk fail. Intercepts the disk calls of the whole program, its
// libraries included.
#pragma once

#include <cstdint>
#include <string>

namespace disk {

enum class Trouble { killed, full };

// Lets this many more calls change the disk. At the next one the process is killed, or the disk is
// full from then on. Only for a process that a test has forked.
void troubleAfter(int calls, Trouble trouble);
bool isTroubled();

// Lets this many more reads succeed, then fails one.
void failReadAfter(int reads);
bool hasReadFailed();

// While it lives, disks report this much free space, whatever they really have.
struct Free {
    explicit Free(uint64_t bytes);
    ~Free();
    Free(const Free&) = delete;

  private:
    const uint64_t before_;
};

int syncs();  // how often files have been forced to the disk so far

// While it lives, locking a file fails with this error, as on some network disks.
struct WithoutLocks {
    explicit WithoutLocks(int error);
    ~WithoutLocks();
    WithoutLocks(const WithoutLocks&) = delete;
};

// While it lives, the start of a file can't be read, even after the file is renamed.
struct BrokenSector {
    explicit BrokenSector(const std::string& path);
    ~BrokenSector();
    BrokenSector(const BrokenSector&) = delete;
};

}  // namespace disk
