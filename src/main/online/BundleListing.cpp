/*
 * Picks from the store's XML listing the newest bundle that this version of the game can use.
 * Entries that lack a readable date, lie in the future or have an unsuitable name are passed over,
 * so the result may be empty even for a valid listing.
 */
#include "main/online/BundleListing.h"

#include <cstdlib>
#include <ctime>
#include <regex>

#include "platform/data/Xml.h"

namespace {

// Such as "2026-12-23T08:13:49.000Z", which is in UTC.
std::optional<int64_t> timeOf(const std::string& text) {
    static const std::regex form(R"((\d{1,4})-(\d{1,2})-(\d{1,2})T(\d{1,2}):(\d{1,2}):(\d{1,2}))");
    std::smatch parts;
    if (!std::regex_search(text, parts, form)) return {};
    std::tm time{};
    // Years count from 1900 and months from 0, so December 2026 becomes 126 and 11.
    time.tm_year = std::stoi(parts[1]) - 1900;
    time.tm_mon = std::stoi(parts[2]) - 1;
    time.tm_mday = std::stoi(parts[3]);
    time.tm_hour = std::stoi(parts[4]);
    time.tm_min = std::stoi(parts[5]);
    time.tm_sec = std::stoi(parts[6]);
    return timegm(&time);
}

// Strict, because the name is also used as a file name.
bool isCompatible(const std::string& name, double gameVersion) {
    static const std::regex form(R"([A-Za-z0-9_][A-Za-z0-9_.-]{0,150}_v(\d{1,6})\.zip\.encrypted)");
    std::smatch parts;
    // The version is cut to a whole number: 12.9 accepts _v12 but not _v13. Six digits at most
    // keep std::stoi from overflowing.
    return std::regex_match(name, parts, form) &&
           std::stoi(parts[1]) <= static_cast<int>(gameVersion);
}

}  // namespace

std::optional<Bundle> bestBundle(const std::string& listing, double gameVersion, int64_t now) {
    std::optional<Bundle> best;
    const auto root = data::readXml(listing);
    if (!root) return best;
    for (const data::XmlElement& object : root->children) {
        Bundle bundle;
        std::optional<int64_t> modified;
        for (const data::XmlElement& part : object.children) {
            if (part.name == "Key") bundle.name = part.value;
            if (part.name == "LastModified") modified = timeOf(part.value);
            if (part.name == "Size") bundle.size = std::strtoull(part.value.c_str(), nullptr, 10);
        }
        if (!modified || *modified > now || !isCompatible(bundle.name, gameVersion)) continue;
        bundle.modified = *modified;
        // Of two bundles with the same date, the later one in the listing wins.
        if (!best || bundle.modified >= best->modified) best = bundle;
    }
    return best;
}
