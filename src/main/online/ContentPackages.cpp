/*
 * Fetches, checks and installs the zip packages for news and carousel, and remembers which one of
 * each kind is in use. A package that is whole on the disk is taken at once. Otherwise it is
 * downloaded, its key is compared, and it is unpacked into a temporary folder, checked there and
 * moved to its final place; only then does its id in ids_ change. What is under way stands in
 * coming_, so a repeated request is ignored and an outdated one cannot take over. The default
 * carousel takes the same path from unpacking onwards.
 */
#include "main/online/ContentPackages.h"

#include <chrono>
#include <set>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/flags/Engine.h"
#include "main/online/ServerConfiguration.h"
#include "main/shell/Shell.h"
#include "platform/Application.h"
#include "platform/data/Archive.h"

namespace {

constexpr storage::Directory place = storage::caches;  // they can be fetched again
constexpr const char* folder = "packages/";
constexpr const char* defaultCarousel = "defaultcarousel";

// These lie beside the packages folder, not in it. The prefixes are how clearRemains tells its own
// leftovers from other files in the caches.
constexpr const char *downloaded = "server_", *unpacking = "unpacking_";

std::string zipOf(const std::string& id) { return downloaded + id + ".zip"; }

std::optional<data::XmlElement> indexIn(const std::string& packageFolder) {
    constexpr size_t largest = 1 << 20;
    const auto text = storage::read(packageFolder + "/index.xml", place, 0, largest);
    return text ? data::readXml(*text) : std::nullopt;
}

// Keeps an index from naming anything outside its package: "a.png" passes, while "../a.png" fails
// by its first dot and "b/a.png" by its slash.
bool isPlainName(const std::string& name) {
    return !name.empty() && name[0] != '.' && name.find_first_of("/\\") == std::string::npos;
}

// Whether it has an index, and all the pictures that the index names.
bool isWhole(const std::string& packageFolder) {
    const auto index = indexIn(packageFolder);
    if (!index) return false;
    // Looks exactly two levels deep, at the parts of each item. An index without items counts as
    // whole.
    for (const data::XmlElement& item : index->children) {
        for (const data::XmlElement& part : item.children) {
            if (part.name != "img") continue;
            if (!isPlainName(part.value) ||
                !storage::exists(packageFolder + "/" + part.value, place))
                return false;
        }
    }
    return true;
}

}  // namespace

ContentPackages::~ContentPackages() {
    // This stops downloads only. An unpacking in the background goes on, and notices through
    // alive_ that this object is gone.
    for (net::Transfer& transfer : transfers_) transfer.cancel();
}

std::string ContentPackages::pathOf(const std::string& id, const std::string& file) {
    return folder + id + "/" + file;
}

std::optional<data::XmlElement> ContentPackages::index(Kind kind) const {
    return ids_[kind].empty() ? std::nullopt : indexIn(folder + ids_[kind]);
}

void ContentPackages::use(Kind kind, const std::string& id, const std::string& key) {
    if (id.empty()) return;
    const bool isThere = isWhole(folder + id);
    const std::string named = id + ' ' + key;
    // The key is part of the comparison, so the same id with another key starts a new fetch.
    if (!isThere && coming_[kind] == named) return;  // already on its way
    // Clearing coming_ also disarms an unpacking that can no longer be cancelled: the `end` of its
    // fetch finds another text there and leaves ids_ alone.
    transfers_[kind].cancel();
    coming_[kind].clear();
    // Only the carousel waits in later_, so a request for news must not stop it.
    if (kind == carousel) later_.close();
    if (isThere) {
        printToConsole((kind == news ? "NEWS: Using news " : "CAROUSEL: Using carousel ") + id +
                       " (previously downloaded).");
        // For a package that is already here the key is not compared, so new content needs a new
        // id.
        ids_[kind] = id;
        return;
    }
    // Nothing is downloaded while one of these questions is open. As coming_ is still empty, the
    // same request can start the fetch later.
    if (tarnvel.shell->isOptInRequired() || tarnvel.shell->isAgeCheckRequired()) return;
    // Set before the wait of 12 seconds, so that repeating the request meanwhile does not begin
    // the wait anew.
    coming_[kind] = named;
    if (kind == news) return fetch(kind, id, key);
    constexpr double untilCarousel = 12000;  // what the start needs comes first
    printToConsole("CAROUSEL: Will DL new carousel in 12s");
    later_.after(untilCarousel, [=, this] { fetch(kind, id, key); });
}

void ContentPackages::download(
    Kind kind, const std::string& id,
    std::function<void(const std::string& key, const std::string& problem)> done) {
    application::log("BACKBONE: Downloading " + id + " from server...");
    // The limit of 100 << 20 is 104,857,600 bytes. The zip stays on the disk after `done`, and it
    // is up to the caller to remove it.
    transfers_[kind] =
        net::send({.url = tarnvel.switches->callHomeServer + "zippackages/" + id + ".zip",
                   .file = zipOf(id),
                   .directory = place,
                   .largestFile = 100 << 20},
                  [id, done = std::move(done)](const net::Answer& answer) {
                      if (!answer) return done("", answer.error);
                      // The key is worked out from the file as read back, so it covers what was
                      // really stored.
                      const auto content = storage::read(zipOf(id), place);
                      content ? done(ServerConfiguration::dataKey(*content), "")
                              : done("", "I cannot read the zip file.");
                  });
}

// Removes what an earlier run left unfinished, before this one fetches or unpacks anything.
void ContentPackages::clearRemains() {
    // The exchange returns the old value, so only the first call gets past this line. A later one
    // could delete the zip or the folder that the other kind is using.
    if (std::exchange(areRemainsCleared_, true)) return;
    for (const std::string& name : storage::list("", place)) {
        if (name.starts_with(downloaded) || name.starts_with(unpacking))
            storage::removeAll(name, place);
    }
}

// Keeps only the default carousel, the packages in use, and those that the configuration names:
// these may still be on their way, or switched off for now.
void ContentPackages::removeOldOnes() const {
    const auto named =
        ServerConfiguration::split(tarnvel.flags->text(flag::_serverConfigStringData));
    // If news "n7" is in use and the configuration names "n8", both are kept along with the
    // default carousel, while a leftover "n6" goes.
    std::set<std::string> kept = {defaultCarousel, ids_[news], ids_[carousel]};
    for (const char* key : {"NEWSLIST_ID", "CAROUSEL_ID"}) {
        if (const auto found = named.find(key); found != named.end()) kept.insert(found->second);
    }
    for (const std::string& id : storage::list(folder, place)) {
        if (!kept.contains(id)) storage::removeAll(folder + id, place);
    }
}

void ContentPackages::fetch(Kind kind, const std::string& id, const std::string& key) {
    clearRemains();
    // `named` is a copy of what was wanted at the start, to be compared with what is wanted at the
    // end.
    auto end = [this, kind, id, named = coming_[kind]](const std::string& problem) {
        // Comes before all returns, so the zip goes after success, failure and replacement alike.
        storage::remove(zipOf(id), place);
        if (coming_[kind] != named) return;  // the server has named another one since
        coming_[kind].clear();
        if (!problem.empty()) {
            return printToConsole((kind == news ? "NEWS: Failed to get a new news ("
                                                : "CAROUSEL: Failed to carousel (") +
                                  id + ") : " + problem);
        }
        printToConsole(
            (kind == news ? "NEWS: NEW news loaded! (" : "CAROUSEL: Updated carousel loaded! (") +
            id + ").");
        // Must come before removeOldOnes, which would otherwise delete the new package if the
        // configuration does not name it.
        ids_[kind] = id;
        removeOldOnes();
        if (kind != news) return;
        tarnvel.flags->set(flag::_newsNextIndex, -1);
        tarnvel.flags->set(flag::_newsLastDisplayDate, 1);
        tarnvel.db->gameSave();
    };
    using std::chrono::steady_clock;
    download(kind, id,
             [this, id, key, end, begin = steady_clock::now()](const std::string& found,
                                                               const std::string& problem) {
                 if (!problem.empty()) return end(problem);
                 // Checked before unpacking, so a file with the wrong key is never opened as an
                 // archive.
                 if (found != key) return end("invalid data key provided.");
                 const std::chrono::duration<double> time = steady_clock::now() - begin;
                 application::log("BACKBONE: It took approx " + tostringsafe(time.count()) +
                                  " seconds to download " + id);
                 unpack(zipOf(id), place, id, end);
             });
}

void ContentPackages::useDefaultCarousel() {
    if (!ids_[carousel].empty()) return;
    auto take = [this] {
        // Asked again because unpacking takes a while, and the server's carousel may have come
        // into use since.
        if (ids_[carousel].empty()) ids_[carousel] = defaultCarousel;
    };
    if (isWhole(folder + std::string(defaultCarousel))) return take();
    printToConsole("CAROUSEL: Unpacking/loading my default carousel.");
    clearRemains();
    unpack(
        "tarnvelflexibles/defaultcarousel.zip", storage::resources, defaultCarousel,
        [take](const std::string& problem) {
            if (problem.empty()) {
                printToConsole("CAROUSEL: default carousel ready");
                return take();
            }
            tarnvel.reports->displayEpicErrorToNoneClients(
                "Error: the DEFAULT CAROUSEL HAS ERROR IN it. Very, very bad. issue: " + problem);
        });
}

// Unpacks into a temporary folder first, where a broken package does no harm.
void ContentPackages::unpack(const std::string& zip, storage::Directory directory,
                             const std::string& id,
                             std::function<void(const std::string& problem)> done) {
    // Each unpacking gets its own folder, "unpacking_1", then "unpacking_2", so news and carousel
    // cannot mix. The count restarts with each run, which is why callers clear the remains first.
    const std::string fresh = unpacking + std::to_string(++unpackings_);
    data::unzipInBackground(
        zip, directory, fresh, place,
        [fresh, id, done = std::move(done),
         alive = std::weak_ptr<const bool>(alive_)](const data::Unzipped& unzipped) {
            // `done` may use the object that started this, so it must not be called now. The
            // folder stays until clearRemains in a later run.
            if (alive.expired()) return;
            // The zip must hold a top folder named like the id, or the package counts as invalid.
            const std::string inside = fresh + "/" + id;
            std::string problem = unzipped ? "" : "Unzip failed. " + unzipped.error;
            if (problem.empty() && !isWhole(inside)) {
                problem = "the file was unzippped but the content was invalid.";
            }
            if (problem.empty()) {
                storage::makeDirectory(folder, place);
                // A folder cannot be relied on to replace a filled one by renaming, so the old one
                // goes first. By now the new one is known to be whole.
                storage::removeAll(folder + id, place);
                problem = storage::rename(inside, folder + id, place).error;
            }
            storage::removeAll(fresh, place);
            done(problem);
        });
}
