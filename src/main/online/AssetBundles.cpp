/*
 * Keeps downloaded pictures up to date through one check at a time, a chain of steps joined by
 * callbacks: listing, choice, download, note in the saved game, installation on another thread,
 * result. The chain ends in Destroy(), which lets the next check start and runs what waits for the
 * end; an error shown to the player holds it open. Saved flags and a failure count on disk carry
 * an unfinished bundle over to the next start. A forced update is the same chain with
 * isUpdateBeingForced_ set.
 */
#include "main/online/AssetBundles.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "config/Settings.h"
#include "config/Switches.h"
#include "config/Version.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/online/Online.h"
#include "platform/Application.h"
#include "platform/services/Device.h"
#include "platform/stage/Screen.h"
#include "platform/storage/Pending.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

constexpr size_t mostFailures = 2;

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }
void log(const std::string& text) { printToConsole("RADS -> " + text); }

// "12.4 / 45 MB (28%)"
std::string amount(const net::Progress& progress) {
    constexpr double million = 1e6;
    const auto received = static_cast<double>(progress.received),
               expected = static_cast<double>(progress.expected);
    auto megabytes = [](double bytes) { return std::round(bytes / million * 10) / 10; };
    // Without a known total only whole megabytes are shown, rounded up: 12,400,000 bytes give 13
    // MB.
    if (expected <= 0) return tostringsafe(std::ceil(received / million)) + " MB";
    return tostringsafe(megabytes(received)) + " / " + tostringsafe(megabytes(expected)) + " MB (" +
           tostringsafe(std::ceil(received / expected * 100)) + "%)";
}

// Whether this fits on the disk beside what the saved game needs. Every check asks again, so a
// bundle is fetched as soon as there is room.
bool isRoomFor(uint64_t bytes) {
    return !storage::pending::isDiskFull(storage::pathOf("", bundles::place), bytes);
}
constexpr const char* noRoom = "There is no room for it on the disk.";

}  // namespace

// The transfer's callbacks use this object, so they must not come after it. A running installation
// isn't cancelled; its callback looks at alive_ instead, which goes with this object.
AssetBundles::~AssetBundles() { transfer_.cancel(); }

// ---- Looking for a newer one.

void AssetBundles::CheckForUpdates(bool silent) {
    // A second check must not start while one runs, since both would share transfer_, dialog_ and
    // the pending bundle. Destroy() opens the way again.
    if (isOptInRequired() || isCheckingForUpdates_ || !tarnvel.switches->useRadBundles) return;
    isCheckingForUpdates_ = true;
    // Neither the remains of a killed installation nor a waiting bundle may take needed room.
    bundles::clearWork();
    // Only the file goes. Its name and date stay noted, so choose() recognizes the bundle and
    // downloads it again once there is room.
    if (!isRoomFor(0)) removePending();
    isSilent_ = silent;
    dialog_.show(!silent);
    dialog_.setTitle(messageText(16121));
    dialog_.setProgress(messageText(16122));
    // A different address each time, so that no cache answers.
    const double mark = tarnvel.flags->number(flag::_radBundleLastUpdatedTimestamp) +
                        std::uniform_int_distribution(10, 10000)(General::nonStoryDice());
    transfer_ = net::send({.url = tarnvel.switches->bundleStore + "?cb=" + tostringsafe(mark)},
                          [this](const net::Answer& answer) { choose(answer); });
}

void AssetBundles::choose(const net::Answer& listing) {
    if (!listing) return HandleError({"CheckForUpdates()", listing.error});
    const int64_t now = listing.date.value_or(INT64_MAX);
    const std::optional<Bundle> bundle = bestBundle(listing.body, gameGetVersion(), now);
    const Flags& flags = *tarnvel.flags;
    if (!bundle) {
        // This isn't a store's listing. It may be the sign-in page of a public network.
        const bundles::Problem problem{"CheckForUpdates() - Response does not fit expected format ",
                                       listing.body.substr(0, 100)};
        if (isUpdateBeingForced_) return HandleError(problem);
        report(problem);
        return Destroy();
    }
    const auto modified = static_cast<double>(bundle->modified);
    const double installed = flags.number(flag::_radBundleLastUpdatedTimestamp);
    // Up to date, unless the noted date lies after the present and so can't be right.
    // VerifyRadFileExists() sets it to 0 to get past this line.
    if (installed >= modified && installed <= static_cast<double>(now)) return Destroy();
    const std::string pending = flags.text(flag::_pendingRadFilenameToInstall);
    // The date tells bundles apart; an empty name beside a matching date marks one that was given
    // up.
    const bool isKnown = flags.number(flag::_pendingRadFileModifiedDate) == modified &&
                         (pending.empty() || pending == bundle->name);
    if (!isKnown) {
        forgetPending();
    } else if (pending.empty()) {
        if (isSilent_) return Destroy();  // it was given up after two failures
    } else if (storage::exists(pending, bundles::place)) {
        // The bundle is on the disk already, so the download is skipped. If installing it crashes
        // the program, the count goes from 0 to 1, then to 2, and the next check drops it.
        if (bundles::failures() < mostFailures) return InstallPackage(*bundle);
        return dropPending({"InstallPackage()", "Its installation began twice and never ended."});
    }
    DownloadFile(*bundle);
}

void AssetBundles::DownloadFile(const Bundle& bundle) {
    // Room for the bundle, the zip file inside it and its pictures, which exist at the same time.
    if (!isRoomFor(3 * bundle.size)) return HandleError({"DownloadFile()", noRoom});
    dialog_.setTitle(messageText(16123));
    transfer_ = net::send(
        {.url = tarnvel.switches->bundleStore + "/" + bundle.name,
         .file = bundle.name,
         .directory = bundles::place,
         .onProgress = [this](const net::Progress& now) { dialog_.setProgress(amount(now)); }},
        [this, bundle](const net::Answer& answer) {
            answer ? ProcessDownload(bundle) : HandleError({"DownloadFile()", answer.error});
        });
}

// Noted in the saved game first, so that the next start goes on with it if the program ends now.
void AssetBundles::ProcessDownload(const Bundle& bundle) {
    tarnvel.flags->set(flag::_pendingRadFilenameToInstall, bundle.name);
    tarnvel.flags->set(flag::_pendingRadFileModifiedDate, static_cast<double>(bundle.modified));
    tarnvel.db->gameSave();
    // The installation takes over the screen, so a silent check during play leaves the file
    // waiting. The next check finds its name and date noted and installs it without a download.
    const bool isNow = tarnvel.switches->installImmediatelyAfterDownload || isUpdateBeingForced_ ||
                       !isSilent_ || tarnvel.pauseMenu->isOpen();
    isNow ? InstallPackage(bundle) : Destroy();
}

void AssetBundles::InstallPackage(const Bundle& bundle) {
    // The bundle itself is on the disk by now, so only the zip file and the pictures still need
    // room. Being temporary, this problem keeps the bundle.
    if (!isRoomFor(2 * bundle.size)) return dropPending({"InstallPackage()", noRoom, true});
    if (device().environment == "simulator") {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "You are trying to install RAD bundle on Simulator. FYI, it's going to fail.");
    }
    isSilent_ = false;
    dialog_.show(true);
    dialog_.setTitle(messageText(16125));
    dialog_.setProgress(messageText(16126));
    // Shared by both functions below: the first fills it on another thread, the second reads it
    // afterwards. The first uses copies only and not this object, so it can outlast it.
    const auto problems = std::make_shared<std::vector<bundles::Problem>>();
    application::inBackground(
        [problems, name = bundle.name, isMoved = tarnvel.switches->moveFilesInsteadOfCopy] {
            *problems = bundles::install(name, isMoved);
        },
        [this, problems, bundle, alive = std::weak_ptr<const bool>(alive_)] {
            if (!alive.expired()) finishInstallation(bundle, *problems);
        });
}

void AssetBundles::finishInstallation(const Bundle& bundle,
                                      const std::vector<bundles::Problem>& problems) {
    if (!problems.empty()) {
        // The last problem says whether the bundle is at fault, and HandleError() reports it. The
        // earlier ones are reported here, so none is reported twice.
        std::for_each(problems.begin(), problems.end() - 1, report);
        return dropPending(problems.back());
    }
    forgetPending();
    log("Download, extract, verify & move completed!");
    tarnvel.flags->set(flag::_radBundleLastUpdatedTimestamp, static_cast<double>(bundle.modified));
    tarnvel.flags->set(flag::_radHaveAnyBundlesBeenDownloadedSuccessfully, true);
    tarnvel.db->gameSave();
    stage::forgetPictures(bundles::place);
    Destroy();
}

// Deletes a broken bundle, which would block all others forever; the next check fetches it again.
// After two failures it is given up: its date stays noted without its name, and it is tried again
// only when its pictures are needed. A bundle that isn't at fault is kept for later.
void AssetBundles::dropPending(const bundles::Problem& problem) {
    if (!problem.isTemporary) removePending();
    // install() has counted this failure already, or taken the count back if the problem was
    // temporary. At 1 the name stays noted without its file, so the next check downloads the
    // bundle again; at 2 the name is cleared.
    if (bundles::failures() >= mostFailures) {
        bundles::clearWork();
        // One less than the limit, so a single further failure is enough to give up again.
        bundles::setFailures(mostFailures - 1);
        tarnvel.flags->set(flag::_pendingRadFilenameToInstall, "");
        tarnvel.db->gameSave();
    }
    HandleError(problem);
}

void AssetBundles::removePending() {
    const std::string& name = tarnvel.flags->text(flag::_pendingRadFilenameToInstall);
    if (name.empty() || !storage::exists(name, bundles::place)) return;
    const storage::Result removed = storage::remove(name, bundles::place);
    if (removed) return;
    report({"DeleteFile()-Unable to delete file (" + name + ").", "Reason=" + removed.error});
}

void AssetBundles::forgetPending() {
    // First, because it finds the file by the name that is cleared below.
    removePending();
    bundles::setFailures(0);
    tarnvel.flags->set(flag::_pendingRadFilenameToInstall, "");
    tarnvel.flags->set(flag::_pendingRadFileModifiedDate, 0);
    tarnvel.db->gameSave();
}

// ---- The end of a check.

void AssetBundles::Destroy() {
    transfer_.cancel();
    dialog_.close();
    // The state is cleared, and whenDone_ emptied, before the function is called, because it may
    // start a new check and set them all again.
    isCheckingForUpdates_ = isUpdateBeingForced_ = isSilent_ = false;
    if (const auto whenDone = std::exchange(whenDone_, {})) whenDone();
}

void AssetBundles::report(const bundles::Problem& problem) {
    log("***ERROR OCCURED***");
    log("Message: " + problem.message);
    log("Trace: " + problem.trace);
    tarnvel.online->callHomeEpicError("RADS -> ERROR - " + problem.message, problem.trace);
}

// Unless the check is silent, it stays open after an error: isCheckingForUpdates_ remains set
// until a button leads to Destroy(), so no other check starts behind the dialog. A fatal error
// gets no buttons.
void AssetBundles::HandleError(const bundles::Problem& problem, bool isFatal) {
    report(problem);
    // Nobody sees a background check: the next one tries again.
    if (isSilent_ && !isFatal) return Destroy();
    dialog_.setTitle(messageText(16127));
    dialog_.setProgress("");
    if (isFatal) return;
    std::vector<BundleDialog::Button> buttons = {
        {messageText(16134), [this] { RetryAfterError(); }}};
    // A forced update can only be tried again, since the view can't be shown without its picture.
    if (!isUpdateBeingForced_) buttons.push_back({messageText(16135), [this] { Destroy(); }});
    dialog_.setButtons(buttons);
}

void AssetBundles::RetryAfterError() {
    log("Retrying download!");
    if (isUpdateBeingForced_) {
        // Destroy() clears the state and then calls this, so the retry starts as a new check. The
        // original function is handed on, so that the view is still drawn after a successful
        // retry.
        whenDone_ = [this, after = std::exchange(whenDone_, {})] { ForceUpdate(after); };
    } else {
        whenDone_ = [this] { CheckForUpdates(false); };
    }
    Destroy();
}

// ---- Pictures that are missing.

bool AssetBundles::VerifyRadFileExists(const std::string& file) {
    if (!tarnvel.switches->useRadBundles) return true;
    Flags& flags = *tarnvel.flags;
    const bool isInstalled = flags.isSet(flag::_radHaveAnyBundlesBeenDownloadedSuccessfully);
    if (isInstalled && storage::exists(bundles::verifiedFolder + file, bundles::place)) return true;
    log("Checking if view file exists (" + file + ")");
    if (isInstalled) {
        tarnvel.online->callHomeEpicError(
            "RADS-File NOT in verified folder but bundle already downloaded."
            "Downloading again! Filename in trace.",
            bundles::verifiedFolder + file);
        flags.set(flag::_radHaveAnyBundlesBeenDownloadedSuccessfully, false);
        // With the date at 0 the store's bundle counts as newer, so it is fetched again even if it
        // was installed before.
        flags.set(flag::_radBundleLastUpdatedTimestamp, 0);
    }
    if (isUpdateBeingForced_) return false;  // it is on its way
    // A picture that is missing even after a forced update would otherwise be fetched again and
    // again. The mark is never reset, so the second time ends with an error.
    if (haveTriedForcedUpdateAlready_) {
        dialog_.show(true);
        HandleError(
            {"UPLOAD A NEW BUNDLE ASAP!!!!! Filename in trace!", bundles::verifiedFolder + file},
            true);
        return false;
    }
    haveTriedForcedUpdateAlready_ = true;
    stage::fullScreen(stage::black);
    ForceUpdate([] { tarnvel.frame->redrawSilently(); });
    return false;
}

void AssetBundles::ForceUpdate(std::function<void()> whenDone) {
    if (isOptInRequired()) {
        return displayOptInWall([this, whenDone] { ForceUpdate(whenDone); });
    }
    isUpdateBeingForced_ = true;
    isSilent_ = false;
    whenDone_ = std::move(whenDone);
    dialog_.show(true);  // even if a check is already running in the background
    dialog_.setWarning(messageText(16133));
    // Returns at once if a check is already running. That check then goes on as a forced one, as
    // its later steps read the members set above.
    CheckForUpdates(false);
}

// ---- The player's consent.

bool AssetBundles::isOptInRequired() const {
    return tarnvel.switches->useRadBundles &&
           !tarnvel.flags->isSet(flag::_hasUserAlreadyOpttedInToRemoteAssetDownloads);
}

void AssetBundles::displayOptInWall(std::function<void()> startPlay) {
    log("Showing Opt-In Wall");
    optinwall_.open();
    optinwall_.addTitle(messageText(16136));
    optinwall_.addNotice(messageText(16137), -15);
    optinwall_.addAnswer(
        messageText(11088), Wall::right, [this, startPlay = std::move(startPlay)]() mutable {
            log("User opted in!");
            tarnvel.flags->set(flag::_hasUserAlreadyOpttedInToRemoteAssetDownloads, true);
            tarnvel.db->gameSave();
            const auto next = std::move(startPlay);
            optinwall_.close();
            CheckForUpdates(true);
            // Called after the silent check has begun. If this leads to ForceUpdate(), that check
            // becomes the forced one.
            next();
        });
}
