#include "main/online/BundleInstaller.h"

#include <set>

#include "config/Settings.h"
#include "main/online/Seals.h"
#include "platform/data/Archive.h"
#include "platform/data/Crypto.h"
#include "platform/data/Json.h"
#include "platform/stage/Picture.h"

namespace bundles {

namespace {

constexpr const char* workFolder = "radInstalling/";
constexpr const char* zipName = "radInstalling.zip";

struct Problem {
    std::string text;
};

void check(bool isRight, const std::string& otherwise) {
    if (!isRight) throw Problem{otherwise};
}

void decrypt(const std::string& bundleName) {
    auto vector = storage::read(bundleName, place, 0, vectorSize);
    check(vector && vector->size() == vectorSize, "The bundle can't be read.");
    storage::FileWriter zip(zipName, place);
    for (uint64_t from = vectorSize;; from += pieceSize) {
        const auto piece = storage::read(bundleName, place, from, pieceSize);
        check(piece.has_value(), "The bundle can't be read.");
        if (piece->empty()) break;
        const auto plain = data::decryptAes256(*piece, key(), *vector);
        check(plain.has_value(), "The bundle can't be decrypted.");
        zip.write(*plain);
        vector = piece->substr(0, vectorSize);
    }
    const storage::Result kept = zip.keep();
    check(static_cast<bool>(kept), kept.error);
}

// The names of the pictures, each of which is as the manifest says.
std::set<std::string> verified(const std::vector<std::string>& unpacked,
                               const std::string& zipNameAtStore) {
    const auto text = storage::read(workFolder + std::string(manifestName), place);
    const auto manifest = data::readJson(text.value_or(""));
    check(manifest && manifest->is_object() && manifest->contains("files") &&
              (*manifest)["files"].is_array(),
          "The bundle has no manifest.");
    check(manifest->value("secret", data::Json()) == sealed(settings::manifestSeal, zipNameAtStore),
          "The bundle was not made for this game.");
    std::set<std::string> names;
    for (const data::Json& file : (*manifest)["files"]) {
        check(file.is_object() && file.value("filename", data::Json()).is_string(),
              "The manifest is broken.");
        const std::string name = file["filename"];
        check(!name.empty() && name[0] != '.' && name.find_first_of("/\\") == std::string::npos,
              "The manifest names a file that is no picture.");
        const std::string path = workFolder + (unverifiedFolder + name);
        const auto content = storage::read(path, place);
        check(content && file.value("hash", data::Json()) == data::md5(*content),
              name + " has not arrived as it was packed.");
        check(stage::isPicture(path, place), name + " is no picture.");
        names.insert(name);
    }
    // Nothing besides may come along.
    check(names.size() + 1 == unpacked.size(), "The manifest doesn't fit the bundle.");
    for (const std::string& file : unpacked) {
        const bool isKnown = file == manifestName ||
                             (file.starts_with(unverifiedFolder) &&
                              names.contains(file.substr(std::string(unverifiedFolder).size())));
        check(isKnown, "The bundle holds a file that its manifest doesn't name.");
    }
    return names;
}

}  // namespace

std::string key() {
    const std::string& id = settings::appBundleID;
    const std::string owner = id.substr(0, id.rfind('.'));
    return data::sha256(settings::bundleKeyBefore + owner + settings::bundleKeyAfter).substr(0, 32);
}

std::string install(const std::string& bundleName) {
    clearLeftovers();
    std::string problem;
    try {
        decrypt(bundleName);
        const data::Unzipped unzipped = data::unzip(zipName, place, workFolder, place);
        check(static_cast<bool>(unzipped), unzipped.error);
        const std::string ending = ".encrypted";
        const auto names =
            verified(unzipped.files, bundleName.substr(0, bundleName.size() - ending.size()));
        storage::makeDirectory(verifiedFolder, place);
        for (const std::string& name : names) {
            const storage::Result moved = storage::rename(workFolder + (unverifiedFolder + name),
                                                          verifiedFolder + name, place);
            check(static_cast<bool>(moved), moved.error);
        }
        storage::saveAll(place);
    } catch (const Problem& found) {
        problem = found.text;
    }
    clearLeftovers();
    return problem;
}

void clearLeftovers() {
    storage::removeAll(workFolder, place);
    storage::remove(zipName, place);
}

}  // namespace bundles
