// Trouble at a chosen call to the disk. Stands between all of the program, its libraries too, and
// the system.
#pragma once

#include <string>

namespace disk {

enum class Trouble { killed, full };

// For a process that a test has forked. So many more calls change the disk. At the next one it is
// killed, or no room is left.
void troubleAfter(int calls, Trouble trouble);
bool isTroubled();

// While it lives, the start of a file can't be read, whatever its name becomes.
struct BrokenSector {
    explicit BrokenSector(const std::string& path);
    ~BrokenSector();
    BrokenSector(const BrokenSector&) = delete;
};

}  // namespace disk
