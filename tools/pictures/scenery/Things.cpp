#include "Things.h"

namespace scenery {

const Things& allThings() {
    static const Things things = [] {
        Things joined = items();
        for (Things more :
             {openings(), furniture(), fittings(), hospital(), figures(), keepsakes()})
            joined.merge(more);
        return joined;
    }();
    return things;
}

const Thing* findThing(const std::string& name) {
    const auto found = allThings().find(name);
    return found == allThings().end() ? nullptr : &found->second;
}

std::string thingIn(const std::string& words) {
    auto isLetter = [&](size_t i) {
        return i < words.size() && std::isalnum(static_cast<unsigned char>(words[i]));
    };
    std::string best;
    size_t first = words.size();
    for (const auto& [name, thing] : allThings()) {
        const size_t at = words.find(name);
        if (at == std::string::npos || isLetter(at - 1) || isLetter(at + name.size())) continue;
        if (at < first || (at == first && name.size() > best.size())) {
            first = at;
            best = name;
        }
    }
    return best;
}

void buildInto(const Model& space, const std::string& name) { findThing(name)->build(space); }

}  // namespace scenery
