// Packaged files that are still to come. At a first start the game opens with the first rooms, and
// the rest is made while it runs (tools/Workshop.h). Here the two meet: the game says what it needs
// next and waits for it, and the workshop says what it will still make.
//
// A name that ends with "/" stands for all files in that folder.
#pragma once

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

// Called now and then during a wait.
void whileWaiting(std::function<void()> work);
// The milliseconds of waiting since the last call: clocks leave them out.
double takeTimeWaited();

// ---- For the workshop, which holds the lock of the folder that it fills.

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
