/*
 * Converts between bytes and Base64 with shifts and a single table of letters, in which a letter's
 * position is its value of 6 bits.
 */
#include "platform/data/Base64.h"

#include <string_view>

namespace data {

namespace {

constexpr std::string_view letters =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

}  // namespace

std::string toBase64(const std::string& bytes) {
    std::string text;
    for (size_t at = 0; at < bytes.size(); at += 3) {
        unsigned group = 0;
        for (size_t i = at; i < at + 3; ++i) {
            // Missing bytes count as 0. "Hi" gives the group 0x486900 and the letters "SGkA",
            // whose last one is then replaced to make "SGk=".
            group = group << 8 | (i < bytes.size() ? static_cast<unsigned char>(bytes[i]) : 0);
        }
        for (int shift = 18; shift >= 0; shift -= 6) text += letters[group >> shift & 63];
    }
    const size_t missing = (3 - bytes.size() % 3) % 3;
    return text.replace(text.size() - missing, missing, missing, '=');
}

std::optional<std::string> fromBase64(const std::string& text) {
    // Without any other character, find_last_not_of() gives npos and the sum wraps to 0, so ""
    // decodes to nothing while "====" is refused.
    const size_t end = text.find_last_not_of('=') + 1;
    if (text.size() % 4 != 0 || text.size() - end > 2) return std::nullopt;
    std::string bytes;
    unsigned bits = 0;
    int count = 0;
    for (size_t at = 0; at < end; ++at) {
        const size_t value = letters.find(text[at]);
        if (value == std::string_view::npos) return std::nullopt;
        bits = bits << 6 | static_cast<unsigned>(value);
        count += 6;
        if (count < 8) continue;
        count -= 8;
        bytes += static_cast<char>(bits >> count & 255);
    }
    return bytes;
}

}  // namespace data
