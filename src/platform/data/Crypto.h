// Digests, and the cipher of downloaded files.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace data {

// As lower-case hexadecimal digits. MD5 only finds transmission errors.
std::string md5(std::string_view bytes);
std::string sha256(std::string_view bytes);

// AES-256 in CBC mode with standard padding: a key of 32 bytes and a vector of 16. Nothing when the
// key doesn't fit or the text is damaged.
std::optional<std::string> decryptAes256(std::string_view encrypted, std::string_view key,
                                         std::string_view vector);

}  // namespace data
