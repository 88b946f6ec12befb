// Digests, and the decryption of downloaded files.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace data {

// Digests in lower-case hexadecimal. MD5 is only good for finding transmission errors.
std::string md5(std::string_view bytes);
std::string sha256(std::string_view bytes);

// AES-256 in CBC mode with standard padding. The key has 32 bytes and the initialization vector 16.
// Returns nothing when the key doesn't fit or the text is damaged.
std::optional<std::string> decryptAes256(std::string_view encrypted, std::string_view key,
                                         std::string_view vector);

}  // namespace data
