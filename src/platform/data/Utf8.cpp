/*
 * Walks through UTF-8 one code point at a time with utf8proc; splitting, counting and changing
 * case all build on the same loop. A letter followed by a combining accent therefore counts as two
 * characters. Invalid bytes never stop the walk, and each function decides what becomes of them.
 */
#include "platform/data/Utf8.h"

#include <utf8proc.h>

namespace utf8 {
namespace {

// Visits invalid UTF-8 byte by byte, with a code of -1.
template <class Visitor>
void forEachCharacter(std::string_view text, Visitor visit) {
    const auto* bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data());
    for (size_t at = 0; at < text.size();) {
        utf8proc_int32_t code = -1;
        const auto read =
            utf8proc_iterate(bytes + at, static_cast<utf8proc_ssize_t>(text.size() - at), &code);
        // An error must still advance by one byte, or the loop would never end.
        const size_t size = read > 0 ? static_cast<size_t>(read) : 1;
        visit(text.substr(at, size), code);
        at += size;
    }
}

std::string mapped(std::string_view text, utf8proc_int32_t (*map)(utf8proc_int32_t)) {
    std::string result;
    forEachCharacter(text, [&](std::string_view character, utf8proc_int32_t code) {
        if (code < 0) {
            // Invalid bytes are passed through unchanged.
            result += character;
            return;
        }
        // Four bytes are the longest form of a code point in UTF-8.
        utf8proc_uint8_t encoded[4];
        const auto size = utf8proc_encode_char(map(code), encoded);
        result.append(reinterpret_cast<const char*>(encoded), static_cast<size_t>(size));
    });
    return result;
}

}  // namespace

std::vector<std::string> characters(std::string_view text) {
    std::vector<std::string> all;
    forEachCharacter(
        text, [&](std::string_view character, utf8proc_int32_t) { all.emplace_back(character); });
    return all;
}

std::u32string codes(std::string_view text) {
    // The standard replacement character stands in for each invalid byte, so the result has as
    // many codes as length() counts.
    constexpr char32_t unknown = 0xFFFD;
    std::u32string all;
    forEachCharacter(text, [&](std::string_view, utf8proc_int32_t code) {
        all += code < 0 ? unknown : static_cast<char32_t>(code);
    });
    return all;
}

size_t length(std::string_view text) {
    size_t count = 0;
    forEachCharacter(text, [&](std::string_view, utf8proc_int32_t) { ++count; });
    return count;
}

std::string upper(std::string_view text) { return mapped(text, utf8proc_toupper); }
std::string lower(std::string_view text) { return mapped(text, utf8proc_tolower); }

std::string replaceAll(std::string text, std::string_view from, std::string_view to) {
    // An empty text is found at every position, so the loop would never end.
    if (from.empty()) return text;
    // The search goes on behind the inserted text, so replacing "a" with "aa" ends too.
    for (size_t at = text.find(from); at != std::string::npos;
         at = text.find(from, at + to.size())) {
        text.replace(at, from.size(), to);
    }
    return text;
}

}  // namespace utf8
