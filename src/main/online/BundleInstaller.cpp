/*
 * Turns a bundle file into pictures that the views can use. install() decrypts the bundle into a
 * zip file, unpacks that into a work folder, has everything verified there, and only then moves
 * the pictures on, so a broken bundle leaves the installed ones untouched. A failing step throws
 * its list of problems, which install() catches and returns; the last one in the list decides
 * whether the bundle is to blame. The failure count is a file of its own, so it survives a crash.
 */
#include "main/online/BundleInstaller.h"

#include <set>

#include "config/Settings.h"
#include "main/online/Seals.h"
#include "platform/Application.h"
#include "platform/data/Archive.h"
#include "platform/data/Crypto.h"
#include "platform/data/Json.h"
#include "platform/stage/Picture.h"

namespace bundles {

namespace {

constexpr const char* workFolder = "radInstalling/";
constexpr const char* zipName = "radInstalling.zip";
constexpr const char* failuresName = "radInstalling.begun";  // one byte per failure

using Problems = std::vector<Problem>;

// Throws a list, even for one problem, because that is the type install() catches. The problem is
// built even if the check passes, so its text must be harmless to put together at any time.
void check(bool isRight, const Problem& otherwise) {
    if (!isRight) throw Problems{otherwise};
}

// Gives up if the program is ending. Its next start begins anew.
void checkThatProgramGoesOn() {
    check(!application::isEnding(), {"InstallPackage()", "The program ends.", true});
}

void decrypt(const std::string& bundleName) {
    auto vector = storage::read(bundleName, place, 0, vectorSize);
    const auto problem = [](const std::string& found) {
        return Problem{"DecryptFileThenUnpackAndValidate()", found};
    };
    check(vector && vector->size() == vectorSize, problem("The bundle can't be read."));
    storage::FileWriter zip(zipName, place);
    // Starts behind the vector and goes on until a read returns nothing: the pieces begin at 16,
    // 160032, 320048 and so on. The last may be shorter.
    for (uint64_t from = vectorSize;; from += pieceSize) {
        checkThatProgramGoesOn();
        const auto piece = storage::read(bundleName, place, from, pieceSize);
        check(piece.has_value(), problem("The bundle can't be read."));
        if (piece->empty()) break;
        const auto plain = data::decryptAes256(*piece, key(), *vector);
        check(plain.has_value(), problem("The bundle can't be decrypted."));
        zip.write(*plain);
        // The first 16 bytes of this piece, still encrypted, are the vector of the next. So the
        // pieces must be read in order and have the size they were encrypted with.
        vector = piece->substr(0, vectorSize);
    }
    const storage::Result kept = zip.keep();
    // The zip file couldn't be written, which isn't the bundle's fault, so the problem is
    // temporary.
    check(static_cast<bool>(kept), {"DecryptFileThenUnpackAndValidate()", kept.error, true});
}

std::string plain(const data::Json& value) {
    return value.is_string() ? value.get<std::string>() : data::writeJson(value);
}

// Checks every picture against the manifest, and returns their names.
std::set<std::string> verified(const std::vector<std::string>& unpacked,
                               const std::string& zipNameAtStore) {
    const auto text = storage::read(workFolder + std::string(manifestName), place);
    const auto manifest = data::readJson(text.value_or(""));
    // A missing file is read as an empty text and fails here as well. The order counts: the type
    // is checked before the content, and the lines below rely on both.
    check(manifest && manifest->is_object() && manifest->contains("files") &&
              (*manifest)["files"].is_array(),
          {"LoadManifest()-Manifest not found in extracted files! See trace.",
           data::writeJson(unpacked)});
    const data::Json secret = manifest->value("secret", data::Json());
    // The secret is derived from the zip file's name, so a manifest only fits a bundle that still
    // has the name it was made for.
    check(secret == sealed(settings::manifestSeal, zipNameAtStore),
          {"ValidateManifestSecret() -Invalid secret in manifest! See trace for secret.",
           plain(secret)});
    const data::Json& files = (*manifest)["files"];
    // The manifest is unpacked too but doesn't list itself: 40 pictures make 41 files.
    check(files.size() + 1 == unpacked.size(),
          {"ValidateExtractedFiles()-Discrepancy between # files in _manifest (" +
           std::to_string(files.size()) + ") and # files in zip (" +
           std::to_string(unpacked.size() - 1) + ")"});
    std::set<std::string> names;
    for (const data::Json& file : files) {
        checkThatProgramGoesOn();
        check(
            file.is_object() && file.value("filename", data::Json()).is_string(),
            {"ValidateExtractedFiles()-The manifest is broken. See trace.", data::writeJson(file)});
        const std::string name = file["filename"];
        // The name becomes part of a path, so it must not lead out of its folder: "../a.png" and
        // "b/a.png" are both refused.
        check(!name.empty() && name[0] != '.' && name.find_first_of("/\\") == std::string::npos,
              {"ValidateExtractedFiles()-The manifest names a file that is no picture. See trace.",
               data::writeJson(name)});
        const std::string path = workFolder + (unverifiedFolder + name);
        const auto content = storage::read(path, place);
        check(content.has_value(),
              {storage::exists(path, place)
                   ? "calculateMD5()-MD5 Check Error: Unable to read file. See trace "
                   : "calculateMD5()-MD5 Check Error: File does not exist. See trace ",
               path});
        // Without a hash this is null, which equals no text, so the picture fails the check.
        const data::Json expected = file.value("hash", data::Json());
        const std::string calculated = data::md5(*content);
        check(expected == calculated,
              {"ValidateExtractedFiles()-" + name + " failed MD5 hash check. See trace.",
               "manifest hash=" + plain(expected) + ", calculated hash=" + calculated});
        check(stage::isPicture(path, place),
              {"ValidateExtractedFiles()-" + name + " is no picture."});
        // A name that is listed twice is kept once. If the manifest lists a.png twice and the zip
        // file holds a.png and b.png, the numbers agree, but the loop below finds that b.png isn't
        // named.
        names.insert(name);
    }
    // The zip file may contain nothing else.
    for (const std::string& file : unpacked) {
        const bool isKnown = file == manifestName ||
                             (file.starts_with(unverifiedFolder) &&
                              names.contains(file.substr(std::string(unverifiedFolder).size())));
        check(isKnown,
              {"ValidateExtractedFiles()-The manifest doesn't name a file. See trace.", file});
    }
    return names;
}

// Moves or copies it to where the views look for it.
void installPicture(const std::string& picture, bool isMoved) {
    // For a.png this leads from radInstalling/radUnverified/a.png to radVerified/a.png.
    const std::string packed = unverifiedFolder + picture, from = workFolder + packed,
                      to = verifiedFolder + picture, directory = "applicationSupport";
    Problem problem;
    if (isMoved) {
        const storage::Result moved = storage::rename(from, to, place);
        if (moved) return;
        problem = {"MoveFile()-Could not move file (" + from + ")", "Reason: " + moved.error};
    } else if (const auto content = storage::read(from, place); !content) {
        problem = {"CopyFile()-File (" + from + ") could not be read from " + directory};
    } else {
        const storage::Result written = storage::write(to, place, *content);
        if (written) return;
        problem = {"CopyFile()-Could not open file (" + to + ") for writing in " + directory,
                   "Reason: " + written.error};
    }
    // The first problem says what failed, the second that it is temporary. Their order matters,
    // since only the last one's isTemporary is looked at.
    throw Problems{problem,
                   {"MoveFilesToVerifiedFolder()-Unable to move file (" + packed + ").",
                    std::string("Trying to move to: ") + verifiedFolder, true}};
}

}  // namespace

std::string key() {
    const std::string& id = settings::appBundleID;
    // Leaves out the last part of the ID: com.example.game gives com.example. IDs that differ only
    // in that part therefore share a key.
    const std::string owner = id.substr(0, id.rfind('.'));
    return data::sha256(settings::bundleKeyBefore + owner + settings::bundleKeyAfter).substr(0, 32);
}

// Leaves the failure count alone, since it must outlast the installation that it counts.
void clearWork() {
    storage::removeAll(workFolder, place);
    storage::remove(zipName, place);
}

size_t failures() { return storage::read(failuresName, place).value_or("").size(); }
void setFailures(size_t count) {
    // A count of 0 is stored as no file at all, which failures() reads as an empty text.
    count ? storage::write(failuresName, place, std::string(count, '.'))
          : storage::remove(failuresName, place);
}

Problems install(const std::string& bundleName, bool moveFilesInsteadOfCopy) {
    clearWork();
    const size_t before = failures();
    setFailures(before + 1);  // counted first, since it may crash the program
    Problems problems;
    try {
        decrypt(bundleName);
        const data::Unzipped unzipped = data::unzip(zipName, place, workFolder, place);
        // Only a damaged zip file is blamed on the bundle; other failures to unpack are temporary.
        check(static_cast<bool>(unzipped), {"UnpackAndValidateFile()", unzipped.error,
                                            unzipped.kind != storage::Result::damage});
        const std::string ending = ".encrypted";
        // Cuts off the last 10 characters: pics_v12.zip.encrypted becomes pics_v12.zip. The name
        // must have this ending, which bestBundle() makes sure of.
        const auto names =
            verified(unzipped.files, bundleName.substr(0, bundleName.size() - ending.size()));
        storage::makeDirectory(verifiedFolder, place);
        for (const std::string& name : names) installPicture(name, moveFilesInsteadOfCopy);
        storage::saveAll(place);
    } catch (const Problems& found) {
        problems = found;
    }
    clearWork();
    // Takes the count back after a success or a temporary problem. If the bundle is broken, or the
    // program ends before this line, the higher count stays.
    if (problems.empty() || problems.back().isTemporary) setFailures(before);
    return problems;
}

}  // namespace bundles
