// Packaged files that are still to come. At a first start the game opens with the first rooms, and
// the rest is made while it runs (tools/Workshop.h). Here the two meet: the game says what it needs
// next and waits for it, and the workshop says what it will still make.
//
// ./play holds the lock of the folder while it draws, and begins again should the drawing be
// killed. So whoever finds the lock free knows that nothing comes any more.
//
// A name that ends with "/" stands for all files in that folder.
#pragma once

#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <vector>

namespace storage::coming {

// ---- For the game, about its resources.

// Returns when they are there; at once when nobody is going to make what is missing.
void await(const std::vector<std::string>& names);
// May be needed soon: they are made before the others.
void expect(const std::vector<std::string>& names);
// For what isn't worth a wait. It is made soon.
bool isComing(const std::string& name);

// Called every few milliseconds during a wait, with the milliseconds that it has taken. False ends
// the wait.
void whileWaiting(std::function<bool(double milliseconds)> work);
// The milliseconds of waiting since the last call: clocks leave them out.
double takeTimeWaited();

// ---- For both.

// Nothing is made on a disk that is nearly full: the saved game needs room, too. Full is also one
// that has room, but not for this player, for one more file or for so many more bytes.
bool isDiskFull(const std::string& folder, uintmax_t more = 0);

// ---- For the workshop.

// None: it doesn't know yet, or is done.
void announce(const std::string& folder, const std::set<std::string>& files);

struct Wishes {
    std::vector<std::string> now, soon;
};
Wishes wishes(const std::string& folder);
// The first of the files that a wish names.
std::set<std::string>::const_iterator match(const std::set<std::string>& files,
                                            const std::vector<std::string>& names);

}  // namespace storage::coming
