/*
 * Wraps OpenSSL's digests and its AES decryption. Both digests share one helper that returns
 * hexadecimal text.
 */
#include "platform/data/Crypto.h"

#include <openssl/evp.h>

#include <memory>

#include "platform/data/Encoding.h"

namespace data {
namespace {

const unsigned char* raw(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}

std::string digest(std::string_view bytes, const EVP_MD* kind) {
    unsigned char result[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(bytes.data(), bytes.size(), result, &size, kind, nullptr);
    return toHex({reinterpret_cast<const char*>(result), size});
}

}  // namespace

std::string md5(std::string_view bytes) { return digest(bytes, EVP_md5()); }
std::string sha256(std::string_view bytes) { return digest(bytes, EVP_sha256()); }

std::optional<std::string> decryptAes256(std::string_view encrypted, std::string_view key,
                                         std::string_view vector) {
    const EVP_CIPHER* cipher = EVP_aes_256_cbc();
    // OpenSSL takes the key and the vector as bare pointers and reads as many bytes as the cipher
    // needs, so shorter ones would be read past their end.
    if (key.size() != 32 || vector.size() != 16) return {};
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(
        EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // OpenSSL may write up to one block of 16 bytes more than it was given.
    std::string plain(encrypted.size() + 16, '\0');
    auto* out = reinterpret_cast<unsigned char*>(plain.data());
    int size = 0, rest = 0;
    if (!EVP_DecryptInit_ex(context.get(), cipher, nullptr, raw(key), raw(vector)) ||
        !EVP_DecryptUpdate(context.get(), out, &size, raw(encrypted),
                           static_cast<int>(encrypted.size())) ||
        !EVP_DecryptFinal_ex(context.get(), out + size, &rest)) {
        return {};
    }
    // Cuts off the spare room and the padding.
    plain.resize(static_cast<size_t>(size + rest));
    return plain;
}

}  // namespace data
