/*
 * Gathers facts about the machine from environment variables, uname() and a small file that keeps
 * the identifier between runs. device() calls readDevice() on first use and hands out that one
 * object from then on, so later changes to the environment go unseen.
 */
#include "platform/services/Device.h"

#include <sys/utsname.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <random>

#include "platform/storage/Files.h"

namespace {

// Returns the first variable that has a value. One that is set but empty is passed over like a
// missing one.
std::string environment(std::initializer_list<const char*> names) {
    for (const char* name : names)
        if (const char* value = std::getenv(name); value && *value) return value;
    return {};
}

// "pt_BR.UTF-8@euro" becomes "pt-BR". "C", the system's neutral locale, counts as English without a
// country.
std::string languageTag(std::string locale) {
    // The colon matters for LANGUAGE, which may list several: "pt_BR:en" is cut to "pt_BR".
    // Without a separator the whole text stays.
    locale.resize(std::min(locale.find_first_of(".@:"), locale.size()));
    if (locale.empty() || locale == "C" || locale == "POSIX") return "en";
    if (const size_t gap = locale.find('_'); gap != std::string::npos) locale[gap] = '-';
    return locale;
}

std::string identifier() {
    constexpr const char* name = "device-identifier";
    constexpr size_t length = 32;
    // A kept text of any other length is replaced by a new identifier.
    if (const auto kept = storage::read(name, storage::applicationSupport);
        kept && kept->size() == length)
        return *kept;
    std::random_device random;
    std::string made;
    while (made.size() < length) {
        char digits[9];
        // Each pass adds 8 hexadecimal digits, so four passes make 32.
        std::snprintf(digits, sizeof digits, "%08x", random());
        made += digits;
    }
    storage::write(name, storage::applicationSupport, made);
    return made;
}

}  // namespace

Device& device() {
    static Device device = readDevice();
    return device;
}

Device readDevice() {
    Device read;
    read.identifier = identifier();
    const std::string locale = environment({"LC_ALL", "LC_MESSAGES", "LANG"});
    read.localeLanguage = languageTag(locale);
    if (const size_t gap = read.localeLanguage.find('-'); gap != std::string::npos)
        read.localeCountry = read.localeLanguage.substr(gap + 1);
    const std::string preferred = environment({"LANGUAGE"});
    read.interfaceLanguage = preferred.empty() ? read.localeLanguage : languageTag(preferred);
    utsname system;
    if (uname(&system) == 0) {
        read.modelName = system.machine;
        read.systemVersion = system.release;
    }
    return read;
}
