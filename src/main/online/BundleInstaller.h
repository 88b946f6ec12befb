// Puts a downloaded bundle's pictures where the views look for them: decrypts it, unpacks it,
// proves that every picture has arrived as it was packed and can be decoded, and only then moves
// them, each one whole.
//
// A bundle is a file of a vector and pieces, each encrypted by itself; within lies a zip file with
// "_manifest.json" and the folder "radUnverified" of the pictures.
#pragma once

#include <string>
#include <vector>

#include "platform/storage/Files.h"

namespace bundles {

constexpr storage::Directory place = storage::applicationSupport;
constexpr const char* verifiedFolder = "radVerified/";
constexpr const char* unverifiedFolder = "radUnverified/";
constexpr const char* manifestName = "_manifest.json";
constexpr size_t vectorSize = 16, pieceSize = 16 * 10001;

std::string key();  // for the tool that encrypts them, too

// What an error event tells: the same message for each problem of its kind, and in the trace what
// was found this time.
struct Problem {
    std::string message;
    std::string trace = "(no stacktrace)";
    bool mayPass = false;  // a full disk, say; otherwise the bundle itself is no good
};

// Gives what went wrong, in its order. Takes seconds, so on another thread. Whatever goes wrong,
// none of the bundle's other files stays. The end of the program doesn't wait for it.
std::vector<Problem> install(const std::string& bundleName, bool moveFilesInsteadOfCopy = true);

// What an installation that never ended has left: such a bundle ends the program, or seems to.
void clearWork();

// How often in a row that has happened, or the bundle itself was no good.
size_t failures();
void setFailures(size_t count);

}  // namespace bundles
