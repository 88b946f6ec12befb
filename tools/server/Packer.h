// Packs what the game downloads, as its installers expect it.
#pragma once

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zip.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <stdexcept>
#include <string>

#include "main/online/BundleInstaller.h"
#include "main/online/Seals.h"
#include "platform/data/Json.h"

namespace packer {

using Files = std::map<std::string, std::string>;  // names and contents

// Takes only the files directly in the folder and skips folders within it. The prefix is put
// before each name as it is, so it needs its own slash: "spring1/" makes "spring1/lake.jpg".
// Throws if the folder can't be opened.
inline Files filesIn(const std::filesystem::path& folder, const std::string& prefix = "") {
    Files files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        std::ifstream file(entry.path(), std::ios::binary);
        files[prefix + entry.path().filename().string()] = {std::istreambuf_iterator(file), {}};
    }
    return files;
}

// The same files always give the same bytes, because keys are made from these.
inline std::string zip(const Files& files) {
    zip_error_t error;
    zip_source_t* whole = zip_source_buffer_create(nullptr, 0, 0, &error);
    // Closing the archive gives up its hold on the buffer. This second hold keeps the buffer alive
    // to be read afterwards, and zip_source_free below lets go of it.
    zip_source_keep(whole);
    zip_t* archive = zip_open_from_source(whole, ZIP_TRUNCATE, &error);
    for (const auto& [name, content] : files) {
        // libzip doesn't copy the content but reads it when the archive is closed, so `files` has
        // to stay unchanged until then.
        const zip_int64_t index =
            zip_file_add(archive, name.c_str(),
                         zip_source_buffer(archive, content.data(), content.size(), 0), 0);
        // Stored uncompressed: pictures are as small as they get.
        zip_set_file_compression(archive, static_cast<zip_uint64_t>(index), ZIP_CM_STORE, 0);
        // Without a fixed time each entry would get the current one, and the bytes would differ
        // from run to run.
        zip_file_set_mtime(archive, static_cast<zip_uint64_t>(index), 0, 0);
    }
    // Only this writes the archive into the buffer, so its size can't be asked for any earlier.
    if (zip_close(archive) != 0) throw std::runtime_error("can't pack the files");
    zip_stat_t stat;
    zip_source_stat(whole, &stat);
    std::string bytes(stat.size, '\0');
    zip_source_open(whole);
    zip_source_read(whole, bytes.data(), bytes.size());
    zip_source_close(whole);
    zip_source_free(whole);
    return bytes;
}

// The result is a random vector followed by the encrypted pieces, each padded by itself. Because
// of that vector, the same text gives other bytes each time. An empty text gives the vector alone.
inline std::string encrypted(const std::string& plain) {
    std::string vector(bundles::vectorSize, '\0');
    RAND_bytes(reinterpret_cast<unsigned char*>(vector.data()), static_cast<int>(vector.size()));
    std::string all = vector;
    const std::string key = bundles::key();
    EVP_CIPHER_CTX* cipher = EVP_CIPHER_CTX_new();
    // CBC padding adds 1 to 16 bytes, up to a multiple of 16. If pieceSize were 1024, 1023 bytes
    // would become exactly 1024, while a full 1024 would grow to 1040. Only the last piece may
    // come out shorter: 20 bytes become 32.
    const size_t plainPiece = bundles::pieceSize - 1;  // the padding fills it up
    for (size_t from = 0; from < plain.size(); from += plainPiece) {
        const std::string piece = plain.substr(from, plainPiece);
        // Leaves more room than the padding can take. The surplus is cut off once the true size is
        // known.
        std::string out(piece.size() + 32, '\0');
        auto bytes = [](std::string& text) {
            return reinterpret_cast<unsigned char*>(text.data());
        };
        auto constBytes = [](const std::string& text) {
            return reinterpret_cast<const unsigned char*>(text.data());
        };
        int size = 0, last = 0;
        // Starts afresh for each piece, with the same key but the vector that the piece before has
        // left.
        EVP_EncryptInit_ex(cipher, EVP_aes_256_cbc(), nullptr, constBytes(key), constBytes(vector));
        EVP_EncryptUpdate(cipher, bytes(out), &size, constBytes(piece),
                          static_cast<int>(piece.size()));
        EVP_EncryptFinal_ex(cipher, bytes(out) + size, &last);
        out.resize(static_cast<size_t>(size + last));
        // The next vector is the beginning of this encrypted piece, not its last block as in one
        // continuous CBC stream. Whoever decrypts must take it from the same place.
        vector = out.substr(0, bundles::vectorSize);
        all += out;
    }
    EVP_CIPHER_CTX_free(cipher);
    return all;
}

// `name` is the bundle's name on the server, such as "pictures_v70.zip.encrypted".
inline std::string bundle(const std::string& name, const Files& pictures) {
    // Cuts off the last ending only, which leaves "pictures_v70.zip". A name without a dot stays
    // whole.
    const std::string zipName = name.substr(0, name.rfind('.'));
    data::Json manifest = {{"secret", sealed(settings::manifestSeal, zipName)},
                           {"files", data::Json::array()}};
    Files files;
    // The manifest lists the bare names with the hashes of the plain contents, whereas the archive
    // has the pictures under unverifiedFolder.
    for (const auto& [picture, content] : pictures) {
        manifest["files"].push_back({{"filename", picture}, {"hash", data::md5(content)}});
        files[bundles::unverifiedFolder + picture] = content;
    }
    files[bundles::manifestName] = data::writeJson(manifest);
    return encrypted(zip(files));
}

// Every entry gets the same size, whatever the file's real one is. Names and dates go into the XML
// unescaped.
inline std::string listing(const std::map<std::string, std::string>& datesByName, size_t size = 1) {
    std::string text = "<ListBucketResult><Name>velmarch</Name>";
    for (const auto& [name, date] : datesByName) {
        text += "<Contents><Key>" + name + "</Key><LastModified>" + date + "</LastModified><Size>" +
                std::to_string(size) + "</Size></Contents>";
    }
    return text + "</ListBucketResult>";
}

}  // namespace packer
