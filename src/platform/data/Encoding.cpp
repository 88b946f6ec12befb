/*
 * Turns bytes into Base64, hexadecimal or escaped text, leaving the Base64 work to OpenSSL and
 * checking its padding here.
 */
#include "platform/data/Encoding.h"

#include <openssl/evp.h>

#include <algorithm>

namespace data {

std::string toBase64(std::string_view bytes) {
    // Each started group of three bytes takes four letters: 4 bytes need 8, plus the closing zero.
    std::string text(4 * ((bytes.size() + 2) / 3) + 1, '\0');  // OpenSSL ends it with a zero
    const int size = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                     reinterpret_cast<const unsigned char*>(bytes.data()),
                                     static_cast<int>(bytes.size()));
    text.resize(static_cast<size_t>(size));
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    // Counts from the first '=' to the end, so "ab=c" has a padding of 2 but doesn't end with "=="
    // and is refused.
    const size_t padding = text.size() - std::min(text.find('='), text.size());
    if (text.size() % 4 != 0 || padding > 2 || !text.ends_with(std::string(padding, '=')))
        return {};
    std::string bytes(text.size() / 4 * 3, '\0');
    const int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                     reinterpret_cast<const unsigned char*>(text.data()),
                                     static_cast<int>(text.size()));
    if (size != static_cast<int>(bytes.size())) return {};
    // OpenSSL decodes padding as zero bytes: "SGk=" yields 3 bytes, of which the last is dropped.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string escapeUrl(std::string_view text, std::string_view kept) {
    std::string escaped;
    for (const char c : text) {
        const bool isPlain =
            (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
        if (isPlain || kept.find(c) != std::string_view::npos) {
            escaped += c;
        } else {
            escaped += '%' + toHex({&c, 1});
        }
    }
    return escaped;
}

std::string toHex(std::string_view bytes) {
    constexpr const char* digits = "0123456789abcdef";
    std::string text;
    for (const char c : bytes) {
        // A char may be negative, and would then index outside the digits.
        const auto byte = static_cast<unsigned char>(c);
        text += {digits[byte >> 4], digits[byte & 15]};
    }
    return text;
}

}  // namespace data
