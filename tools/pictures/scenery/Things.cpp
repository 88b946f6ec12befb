#include "Things.h"

namespace {

const Things& all() {
    static const Things things = [] {
        Things joined = furniture();
        joined.merge(fittings());
        return joined;
    }();
    return things;
}

}  // namespace

const Thing* findThing(const std::string& name) {
    const auto found = all().find(name);
    return found == all().end() ? nullptr : &found->second;
}

std::string thingIn(const std::string& words) {
    std::string longest;
    for (const auto& [name, thing] : all()) {
        if (name.size() > longest.size() && words.find(name) != std::string::npos) longest = name;
    }
    return longest;
}
