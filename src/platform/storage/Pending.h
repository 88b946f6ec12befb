// Packaged files that are still to come. When the game first starts, only the first rooms are
// ready; the rest is made while it runs (tools/Workshop.h). Here the two meet: the game says what
// it needs next and waits for it, and the workshop says what it will still make.
//
// ./play locks the folder while it draws, and starts over if the drawing is killed. So whoever
// finds the folder unlocked knows that nothing more will come.
//
// A name that ends with "/" stands for all files in that folder.
#pragma once

#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <vector>

namespace storage::pending {

// ---- For the game, about its resources.

// Waits until the files are there. Returns at once if nobody is going to make what is missing.
void await(const std::vector<std::string>& names);
// Says what may be needed soon, to have it made before the rest.
void expect(const std::vector<std::string>& names);
// Whether a file is still to come. For files that aren't worth waiting for; asking has them made
// soon.
bool isPending(const std::string& name);

// During a wait, calls `work` every few milliseconds, with the milliseconds waited so far. The wait
// ends when it returns false.
void whileWaiting(std::function<bool(double milliseconds)> work);
// Returns the milliseconds spent waiting since the last call, which the clocks leave out.
double takeTimeWaited();

// ---- For both.

// Nothing is made on a disk that is nearly full: the saved game needs room, too. A disk also counts
// as full if it has no room for this user, for one more file, or for `more` bytes.
bool isDiskFull(const std::string& folder, uintmax_t more = 0);

// ---- For the workshop.

// Says which files will still be made. None: the workshop doesn't know yet, or is done.
void announce(const std::string& folder, const std::set<std::string>& files);

struct Wishes {
    std::vector<std::string> now, soon;
};
Wishes wishes(const std::string& folder);
// The first of the files that one of the names stands for.
std::set<std::string>::const_iterator match(const std::set<std::string>& files,
                                            const std::vector<std::string>& names);

}  // namespace storage::pending
