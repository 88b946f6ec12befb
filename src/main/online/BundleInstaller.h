// Installs a downloaded bundle: decrypts and unpacks it, checks that every picture is intact and
// can be decoded, and only then moves them to where the views look for them, each in one step.
//
// A bundle file is an initialization vector followed by pieces, each encrypted by itself. Inside is
// a zip file with "_manifest.json" and the pictures in the folder "radUnverified".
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

std::string key();  // also used by the tool that encrypts them

// What an error event reports: `message` is the same for every problem of its kind, and `trace`
// says what was found this time.
struct Problem {
    std::string message;
    std::string trace = "(no stacktrace)";
    bool isTemporary = false;  // true for a full disk, say; false: the bundle itself is broken
};

// Returns what went wrong, in order. It takes seconds, so run it on another thread; the program
// doesn't wait for it when it ends. Whatever goes wrong, no working files are left behind.
std::vector<Problem> install(const std::string& bundleName, bool moveFilesInsteadOfCopy = true);

// Removes what an installation that never ended has left behind.
void clearWork();

// How many installations in a row found the bundle broken, or never ended, as when it crashes the
// program.
size_t failures();
void setFailures(size_t count);

}  // namespace bundles
