/*
 * Escapes a text byte by byte, so a character of several bytes in UTF-8 becomes several escapes:
 * "é" turns into "%c3%a9".
 */
#include "platform/data/Url.h"

namespace data {

std::string escapeUrl(std::string_view text, std::string_view kept) {
    constexpr const char* digits = "0123456789abcdef";
    std::string escaped;
    for (const char c : text) {
        const bool isPlain =
            (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
        if (isPlain || kept.find(c) != std::string_view::npos) {
            escaped += c;
        } else {
            // A negative char would give an index outside the digits.
            const auto byte = static_cast<unsigned char>(c);
            escaped += {'%', digits[byte >> 4], digits[byte & 15]};
        }
    }
    return escaped;
}

}  // namespace data
