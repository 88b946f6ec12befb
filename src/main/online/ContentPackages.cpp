#include "main/online/ContentPackages.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/online/ServerConfiguration.h"
#include "main/shell/Shell.h"
#include "platform/Application.h"
#include "platform/data/Archive.h"

namespace {

constexpr storage::Directory place = storage::caches;  // they can be fetched again
constexpr const char* folder = "packages/";
constexpr const char* defaultCarousel = "defaultcarousel";

std::optional<data::XmlElement> indexIn(const std::string& packageFolder) {
    constexpr size_t largest = 1 << 20;
    const auto text = storage::read(packageFolder + "/index.xml", place, 0, largest);
    return text ? data::readXml(*text) : std::nullopt;
}

bool isPlainName(const std::string& name) {
    return !name.empty() && name[0] != '.' && name.find_first_of("/\\") == std::string::npos;
}

// With all the pictures that it names.
bool isWhole(const std::string& packageFolder) {
    const auto index = indexIn(packageFolder);
    if (!index) return false;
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
    if (isWhole(folder + id)) {
        ids_[kind] = id;
        return;
    }
    if (tarnvel.shell->isOptInRequired() || tarnvel.shell->isAgeCheckRequired()) return;
    if (kind == news) return fetch(kind, id, key);
    constexpr double untilCarousel = 12000;  // what a start needs comes first
    later_.close();
    later_.after(untilCarousel, [=, this] { fetch(kind, id, key); });
}

void ContentPackages::fetch(Kind kind, const std::string& id, const std::string& key) {
    auto take = [this, kind, id] {
        ids_[kind] = id;
        if (kind != news) return;
        tarnvel.flags->set(flag::_newsNextIndex, -1);
        tarnvel.flags->set(flag::_newsLastDisplayDate, 1);
        tarnvel.db->gameSave();
    };
    const std::string zip = "server_" + id + ".zip";
    transfers_[kind] =
        net::send({.url = tarnvel.switches->callHomeServer + "zippackages/" + id + ".zip",
                   .file = zip,
                   .directory = place,
                   .largestFile = 100 << 20},
                  [this, id, key, zip, take](const net::Answer& answer) {
                      auto end = [id, zip, take](const std::string& problem) {
                          storage::remove(zip, place);
                          if (problem.empty()) return take();
                          application::log("BACKBONE: package " + id + ": " + problem);
                      };
                      if (!answer) return end(answer.error);
                      const auto content = storage::read(zip, place);
                      if (!content || ServerConfiguration::dataKey(*content) != key) {
                          return end("invalid data key provided.");
                      }
                      unpack(zip, place, id, end);
                  });
}

void ContentPackages::useDefaultCarousel() {
    if (!ids_[carousel].empty()) return;
    auto take = [this] {
        if (ids_[carousel].empty()) ids_[carousel] = defaultCarousel;
    };
    if (isWhole(folder + std::string(defaultCarousel))) return take();
    unpack(
        "tarnvelflexibles/defaultcarousel.zip", storage::resources, defaultCarousel,
        [take](const std::string& problem) {
            if (problem.empty()) return take();
            tarnvel.reports->displayEpicErrorToNoneClients(
                "Error: the DEFAULT CAROUSEL HAS ERROR IN it. Very, very bad. issue: " + problem);
        });
}

// Beside its place first, where it can do no harm.
void ContentPackages::unpack(const std::string& zip, storage::Directory directory,
                             const std::string& id,
                             std::function<void(const std::string& problem)> done) {
    const std::string fresh = "unpacking_" + id;
    storage::removeAll(fresh, place);
    data::unzipInBackground(
        zip, directory, fresh, place,
        [fresh, id, done = std::move(done),
         alive = std::weak_ptr<const bool>(alive_)](const data::Unzipped& unzipped) {
            if (alive.expired()) return;
            const std::string inside = fresh + "/" + id;
            std::string problem = unzipped.error;
            if (problem.empty() && !isWhole(inside)) {
                problem = "the file was unzippped but the content was invalid.";
            }
            if (problem.empty()) {
                storage::makeDirectory(folder, place);
                storage::removeAll(folder + id, place);
                problem = storage::rename(inside, folder + id, place).error;
            }
            storage::removeAll(fresh, place);
            done(problem);
        });
}
