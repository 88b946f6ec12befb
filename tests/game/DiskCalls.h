// Trouble at a chosen call to the disk. Stands between all of the program, its libraries too, and
// the system.
#pragma once

#include <cstdint>
#include <string>

namespace disk {

enum class Trouble { killed, full };

// For a process that a test has forked. So many more calls change the disk. At the next one it is
// killed, or no room is left.
void troubleAfter(int calls, Trouble trouble);
bool isTroubled();

// The read after so many more fails, once.
void failReadAfter(int reads);
bool hasReadFailed();

// While it lives, disks say that so many bytes are free, whatever this machine has.
struct Free {
    explicit Free(uint64_t bytes);
    ~Free();
    Free(const Free&) = delete;

  private:
    const uint64_t before_;
};

int syncs();  // how often something was forced to the disk so far

// While it lives, files can't be locked, for this reason. So it is on some network disks.
struct WithoutLocks {
    explicit WithoutLocks(int error);
    ~WithoutLocks();
    WithoutLocks(const WithoutLocks&) = delete;
};

// While it lives, the start of a file can't be read, whatever its name becomes.
struct BrokenSector {
    explicit BrokenSector(const std::string& path);
    ~BrokenSector();
    BrokenSector(const BrokenSector&) = delete;
};

}  // namespace disk
