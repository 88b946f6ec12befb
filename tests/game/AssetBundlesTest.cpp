// Downloaded pictures, from a store on this machine to the view that shows them.
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iterator>

#include "ProjectFolder.h"
#include "game/DiskCalls.h"
#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/online/AssetBundles.h"
#include "main/online/BundleInstaller.h"
#include "platform/DiskTrouble.h"
#include "server/Packer.h"
#include "server/WebServer.h"

namespace {

// Plays a store with a web server on this machine and follows a bundle of pictures from the
// listing through download, checks and installation to the screen. A test sets what the server
// will answer, starts a check by a tap or CheckForUpdates, waits, and then looks at flags,
// messages, stored files and the number of downloads. Checks go on in the background, so their
// results must be waited for. The fixture's fields are read at each request, so a test can change
// the store between two checks.
constexpr const char* name = "pictures_v70.zip.encrypted";
constexpr int view = 3974;  // its pictures are downloaded

// The bytes of the built picture, read unformatted so that none is skipped. If the file can't be
// opened the result is empty.
std::string picture() {
    std::ifstream file(projectFolder + std::string("/build/resources/RAD_VIEW/3974.jpg"),
                       std::ios::binary);
    return {std::istreambuf_iterator(file), {}};
}

// Among the bundles that fit version 70.1 the latest date wins, so b_v3 beats an older a_v70,
// while v71 is too new however late it is. At equal dates the later name wins. Names with a path
// or a leading dot, other kinds of file and dates that can't be read are passed over.
TEST(BundleListingTest, TheNewestThatFitsWins) {
    struct Case {
        std::map<std::string, std::string> datesByName;
        std::string best;
    };
    const std::string early = "2026-01-01T00:00:00.000Z", late = "2026-03-01T00:00:00.000Z";
    const Case cases[] = {
        {{}, ""},
        {{{"a_v70.zip.encrypted", early}, {"b_v3.zip.encrypted", late}}, "b_v3.zip.encrypted"},
        {{{"a_v70.zip.encrypted", early}, {"b_v70.zip.encrypted", early}}, "b_v70.zip.encrypted"},
        {{{"a_v70.zip.encrypted", early}, {"b_v71.zip.encrypted", late}}, "a_v70.zip.encrypted"},
        {{{"../a_v70.zip.encrypted", late}, {".a_v70.zip.encrypted", late}, {"notes.txt", late}},
         ""},
        {{{"a_v70.zip.encrypted", "yesterday"}}, ""},
    };
    for (const Case& each : cases) {
        const auto best = bestBundle(packer::listing(each.datesByName), 70.1);
        EXPECT_EQ(best ? best->name : "", each.best);
    }
    const std::string both = packer::listing({{"a_v70.zip.encrypted", early}, {name, late}});
    // The third argument is the present in Unix seconds, here exactly the later bundle's date,
    // which is still allowed. One second less puts that bundle in the future, and the older one
    // wins.
    EXPECT_EQ(bestBundle(both, 70.1, 1772323200)->name, name);
    EXPECT_EQ(bestBundle(both, 70.1, 1772323199)->name, "a_v70.zip.encrypted");
    EXPECT_EQ(bestBundle("<html><p>Welcome to our hotel", 70.1), std::nullopt);
    EXPECT_EQ(bestBundle(packer::listing({{name, early}}), 70.1)->modified, 1767225600);
}

class AssetBundlesTest : public GameTest {
  protected:
    AssetBundlesTest() {
        // Requests to the local server must go straight to it, even where the environment names a
        // proxy.
        setenv("no_proxy", "*", 1);
        restartProgram(Build{.downloadsPictures = true, .server = server_.url("")});
    }
    // The game stops here, before the members go, so the server is still there for whatever is
    // running. The server is the last member and therefore goes first, before the fields that its
    // answers read.
    ~AssetBundlesTest() override { stop(); }

    static bool isWritten(int messageID) {
        return written(tarnvel.texts->messageGet(messageID)).exists();
    }
    static bool isInstalled() {
        return tarnvel.flags->isSet(flag::_radHaveAnyBundlesBeenDownloadedSuccessfully);
    }
    static bool isShown() { return tarnvel.display->viewBackImage.exists(); }
    // Checks for updates, and waits long enough to notice if anything came of it.
    static void checkInVain() {
        tarnvel.rad->CheckForUpdates();
        // At least 300 ms pass, with a frame after each pause so that the game can act on what the
        // background has found.
        for (int i = 0; i < 300; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            application::frame();
        }
        EXPECT_FALSE(isWritten(16127)) << "play goes on";
    }

    std::string bundle = packer::bundle(name, {{"3974.jpg", picture()}});
    std::string date = "2026-01-01T00:00:00.000Z";
    // The status line carries the store's clock along. It stands at noon, so the default date at
    // midnight, and one an hour later, are already past.
    const std::string now = "200 OK\r\nDate: Thu, 01 Jan 2026 12:00:00 GMT";
    // The size that the listing claims, not that of the bundle sent, so a test can ask for much
    // room without large files.
    size_t size = 1;
    bool isListed = true;
    int downloads = 0;

  private:
    // Claims 1 GiB of free space, so that the tests don't depend on the machine's disk. Tests
    // about room set their own figure for a while.
    const disk::Free free_{1 << 30};
    WebServer server_{[this](const std::string& request) {
        if (request.starts_with("GET /bundles?")) {
            return WebServer::answer(
                isListed ? packer::listing({{name, date}}, size) : "<html>Hello", now);
        }
        if (request.starts_with("GET /bundles/")) {
            ++downloads;
            // An empty bundle stands for a broken connection: 99 bytes are promised and 4 are
            // sent.
            return bundle.empty() ? std::string("HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\nhalf")
                                  : WebServer::answer(bundle);
        }
        return WebServer::answer("");
    }};
};

TEST_F(AssetBundlesTest, NothingIsAskedForBeforeThePlayerAgreesThenTheViewWaitsForItsPictures) {
    EXPECT_TRUE(isWritten(16137));
    tarnvel.rad->CheckForUpdates();
    tap(850, 598);
    EXPECT_FALSE(isWritten(16137));
    tarnvel.flags->set(flag::isNewGame, false);
    tap(640, 110);
    tarnvel.views->viewSet(view);
    tarnvel.frame->displayImages();
    EXPECT_TRUE(isWritten(16133));
    EXPECT_FALSE(isInstalled());
    waitUntil(isInstalled);
    EXPECT_TRUE(isShown());
    EXPECT_FALSE(isWritten(16133));
    // Compared outside EXPECT_EQ, which would print both pictures byte by byte on a failure.
    EXPECT_TRUE(storage::read(bundles::verifiedFolder + std::string("3974.jpg"), bundles::place) ==
                picture());
    EXPECT_EQ(downloads, 1);
    tarnvel.rad->CheckForUpdates(false);
    waitUntil([] { return !isWritten(16121); });
    EXPECT_EQ(downloads, 1) << "it is the newest";
}

TEST_F(AssetBundlesTest, WhateverIsWrongWithABundleNothingOfItStaysAndTheNextTryWorks) {
    tap(850, 598);
    const packer::Files good = {{"3974.jpg", picture()}};
    std::string changed = packer::bundle(name, good);
    // One flipped bit leaves the length as it was, so only a check of the contents can notice it.
    changed[changed.size() / 2] ^= 1;
    const std::pair<const char*, std::string> broken[] = {
        {"a changed byte", changed},
        {"cut by the server", ""},
        {"short", packer::bundle(name, good).substr(0, 9000)},
        {"a name that leads outside", packer::bundle(name, {{"../../documents/mine.jpg", "x"}})},
        {"a hidden name", packer::bundle(name, {{".mine", "x"}})},
        {"another game's", packer::bundle("other_v70.zip.encrypted", good)},
        {"no picture", packer::bundle(name, {{"3974.jpg", "a page"}})},
        {"no bundle at all", "<html>"},
    };
    auto tryNow = [] {
        tarnvel.rad->CheckForUpdates(false);
        waitUntil([] { return isInstalled() || isWritten(16127); });
    };
    // Takes back all that a success leaves. Without the timestamp's reset the same bundle, with
    // the same date, would no longer count as new.
    auto forgetAll = [] {
        tarnvel.flags->set(flag::_radHaveAnyBundlesBeenDownloadedSuccessfully, false);
        tarnvel.flags->set(flag::_radBundleLastUpdatedTimestamp, 0);
        storage::removeAll(bundles::verifiedFolder, bundles::place);
    };
    waitUntil([] { return isInstalled(); });  // the download that the player's consent has started
    for (const auto& [what, bytes] : broken) {
        SCOPED_TRACE(what);
        forgetAll();
        // What lies in the folder before the try must be exactly what lies there after it, so a
        // leftover of any name is found.
        const std::vector<std::string> before = storage::list("", bundles::place);
        const std::string whole = std::exchange(bundle, bytes);
        tryNow();
        EXPECT_FALSE(isInstalled());
        EXPECT_TRUE(isWritten(16134)) << "the button to try again";
        // Each broken bundle starts from no failures; otherwise those of one would count against
        // the next.
        bundles::setFailures(0);
        EXPECT_EQ(storage::list("", bundles::place), before);
        bundle = whole;
        tap(640 - 150, 510);  // try again
        waitUntil(isInstalled);
    }
    forgetAll();
    {
        // The full disk lasts only for this block, so the second try below has room again.
        const FullDisk full(20000);
        tryNow();
        EXPECT_FALSE(isInstalled());
    }
    tap(640 - 150, 510);
    waitUntil(isInstalled);
}

// Each kind of fault is an event of its own, whose trace holds what was found this time.
TEST_F(AssetBundlesTest, ThePublisherHearsWhatWentWrong) {
    auto isLogged = [](const std::string& message, const std::string& trace) {
        return tarnvel.reports->debugMessagesLong.find(
                   "Message: " + message + "\nRADS -> Trace: " + trace) != std::string::npos;
    };
    // Set before the tap, since agreeing starts the first check at once.
    isListed = false;
    tap(850, 598);  // begins a check in the background
    waitUntil([&] {
        return isLogged("CheckForUpdates() - Response does not fit expected format ",
                        "<html>Hello");
    });
    isListed = true;
    bundle = packer::bundle("other_v70.zip.encrypted", {{"3974.jpg", picture()}});
    tarnvel.rad->CheckForUpdates(false);
    waitUntil([&] {
        return isLogged(
            "ValidateManifestSecret() -Invalid secret in manifest! See trace for secret.", "");
    });
}

TEST_F(AssetBundlesTest, SwitchesInstallOneInTheMidstOfPlayAndCopyItsPictures) {
    const std::string place = bundles::verifiedFolder + std::string("3974.jpg");
    for (const bool isMoved : {true, false}) {
        // The server is private to the fixture, so its address comes from the switches of the
        // program that is about to be replaced. The switches below are set afterwards, on the new
        // program.
        restartProgram(Build{.downloadsPictures = true, .server = tarnvel.switches->build.server});
        tarnvel.switches->installImmediatelyAfterDownload = true;
        tarnvel.switches->moveFilesInsteadOfCopy = isMoved;
        tarnvel.flags->set(flag::_hasUserAlreadyOpttedInToRemoteAssetDownloads, true);
        tarnvel.flags->set(flag::_radBundleLastUpdatedTimestamp, 0);
        storage::removeAll(place, bundles::place);
        // A directory with something in it stands where the picture belongs, so it can be neither
        // moved nor copied there.
        storage::makeDirectory(place + "/in the way", bundles::place);
        tarnvel.rad->CheckForUpdates();
        waitUntil([] { return isWritten(16127); });
        const std::string& log = tarnvel.reports->debugMessagesLong;
        // The second search begins at the first message and so checks their order too. If the
        // first is missing, the search from npos finds nothing and the test fails.
        const size_t first = log.find(isMoved ? "MoveFile()-Could not" : "CopyFile()-Could not");
        EXPECT_NE(log.find("MoveFilesToVerifiedFolder()-Unable to move file", first),
                  std::string::npos);
        storage::removeAll(place, bundles::place);
        tap(640 - 150, 510);  // try again
        waitUntil(isInstalled);
        EXPECT_TRUE(storage::read(place, bundles::place) == picture());
        tarnvel.flags->set(flag::_radHaveAnyBundlesBeenDownloadedSuccessfully, false);
    }
}

TEST_F(AssetBundlesTest, OneThatCameDuringPlayIsInstalledLaterWithoutASecondDownload) {
    tap(640, 110);  // the question covers the menu
    tap(850, 598);
    tap(640, 110);
    wait(600);
    // Either the bundle has been noted for later or it is already in. In both cases it has been
    // fetched, so the restarted game must manage without asking the store for it again.
    waitUntil([] {
        return !tarnvel.flags->text(flag::_pendingRadFilenameToInstall).empty() || isInstalled();
    });
    restartProgram(Build{.downloadsPictures = true, .server = tarnvel.switches->build.server});
    tarnvel.rad->CheckForUpdates();
    waitUntil(isInstalled);
    EXPECT_EQ(downloads, 1);
}

// As if the bundle's pictures crashed the program.
TEST_F(AssetBundlesTest, OneThatHasEndedTheGameTwiceIsRemovedAndComesBackOnlyWhereItIsNeeded) {
    Flags& flags = *tarnvel.flags;
    flags.set(flag::_hasUserAlreadyOpttedInToRemoteAssetDownloads, true);
    flags.set(flag::_pendingRadFilenameToInstall, name);
    flags.set(flag::_pendingRadFileModifiedDate, 1767225600);
    storage::write(name, bundles::place, bundle);
    for (int start = 0; start < 2; ++start) {
        // The installation is killed in a child process, so the test itself lives on. What the
        // child changed in memory is lost with it; only what it left on disk can tell the game of
        // the two crashes.
        const pid_t program = fork();
        if (program == 0) {
            disk::troubleAfter(5, disk::Trouble::killed);
            bundles::install(name);
            // Reached only if nothing killed the installation. The status then shows a normal exit
            // and the assertion below fails.
            _exit(0);
        }
        int status = 0;
        waitpid(program, &status, 0);
        ASSERT_TRUE(WIFSIGNALED(status));
    }
    checkInVain();
    EXPECT_FALSE(isInstalled());
    EXPECT_EQ(flags.text(flag::_pendingRadFilenameToInstall), "");
    for (const char* remains : {name, "radInstalling", "radInstalling.zip"})
        EXPECT_FALSE(storage::exists(remains, bundles::place)) << remains;
    // The store still lists the bundle, but an ordinary check doesn't fetch it a second time.
    // ForceUpdate does.
    checkInVain();
    EXPECT_EQ(downloads, 0);
    tarnvel.rad->ForceUpdate([] {});
    waitUntil(isInstalled);
}

TEST_F(AssetBundlesTest, OneThatIsRefusedTwiceComesBackOnlyWhereItIsNeeded) {
    tarnvel.flags->set(flag::_hasUserAlreadyOpttedInToRemoteAssetDownloads, true);
    const std::string good = std::exchange(
        bundle, packer::bundle(name, {{"3974.jpg", picture()}, {"3975.jpg", "a page"}}));
    // The first check gets the bundle into the folder, unless it is still there, and the second
    // installs it. The disk is filled only between the two, so the download itself has room.
    const auto fetchAndInstall = [](rlim_t room) {
        tarnvel.rad->CheckForUpdates();
        waitUntil([] { return storage::exists(name, bundles::place); });
        wait(100);
        const FullDisk full(room);
        tarnvel.rad->CheckForUpdates();
        waitUntil([] { return isWritten(16127); });
        tap(640 + 150, 510);  // close
    };
    fetchAndInstall(RLIM_INFINITY);
    fetchAndInstall(20000);  // a full disk isn't the bundle's fault, so the bundle stays
    fetchAndInstall(RLIM_INFINITY);
    // The first call downloads and the bundle is refused. The second downloads again, and its
    // bundle outlasts the full disk. The third uses that one, and its refusal is the second that
    // counts.
    EXPECT_EQ(downloads, 2);
    checkInVain();
    EXPECT_EQ(downloads, 2);
    // A later date makes it another bundle, yet it is still before the store's noon.
    date = "2026-01-01T01:00:00.000Z";
    fetchAndInstall(RLIM_INFINITY);
    fetchAndInstall(RLIM_INFINITY);
    checkInVain();
    EXPECT_EQ(downloads, 4) << "another one has as many tries";
    bundle = good;
    tarnvel.rad->ForceUpdate([] {});
    waitUntil(isInstalled);
}

// A bundle needs three times its size, and 16 MB are left for the saved game.
TEST_F(AssetBundlesTest, OneThatFindsNoRoomWaitsForItAndLeavesTheSavedGameIts) {
    constexpr uint64_t megabyte = 1 << 20;
    size = 88 * megabyte;
    const disk::Free notEnough(270 * megabyte);
    const char* killed = "radInstalling";  // what a killed installation has left behind
    ASSERT_TRUE(storage::makeDirectory(killed, bundles::place));
    tap(850, 598);  // agrees
    tarnvel.flags->set(flag::isNewGame, false);
    tap(640, 110);
    wait(600);
    struct Case {
        uint64_t free;
        int downloads;
        bool isThere;
    };
    // The claimed 88 MB need 3 * 88 + 16 = 280 MB, so 270 is too little and 290 enough. At 180 a
    // bundle already fetched stays. At 10, less than the saved game's 16, it is removed, and at
    // 100 it isn't fetched again, so the last case takes a second download.
    const Case cases[] = {{270, 0, false}, {290, 1, true},  {180, 1, true},
                          {10, 1, false},  {100, 1, false}, {290, 2, true}};
    for (const Case& each : cases) {
        SCOPED_TRACE(each.free);
        const disk::Free free(each.free * megabyte);
        isListed = each.free != 10;  // the bundle goes even without the store's answer
        checkInVain();
        EXPECT_FALSE(storage::exists(killed, bundles::place));
        waitUntil([&] { return storage::exists(name, bundles::place) == each.isThere; });
        // Where the bundle was there already, the wait above ends at once. This gives a needless
        // download time to show.
        wait(100);
        EXPECT_EQ(downloads, each.downloads);
    }
    {
        // With 180 MB even a forced update ends in the message. Once the block has ended, the next
        // try installs the bundle that is still there, without a third download.
        const disk::Free free(180 * megabyte);
        tarnvel.rad->ForceUpdate([] {});
        waitUntil([] { return isWritten(16127); });
    }
    tap(640, 510);  // try again
    waitUntil(isInstalled);
    EXPECT_EQ(downloads, 2);
}

TEST_F(AssetBundlesTest, WhoClosesTheGameWaitsForNoInstallationAndTheNextStartBeginsItAnew) {
    tarnvel.flags->set(flag::_hasUserAlreadyOpttedInToRemoteAssetDownloads, true);
    packer::Files pictures;
    // Two hundred pictures make the installation last long enough to be caught halfway.
    for (int i = 0; i < 200; ++i) pictures[std::to_string(3974 + i) + ".jpg"] = picture();
    bundle = packer::bundle(name, pictures);
    // Three rounds are one more than the two failures that would drop a bundle, so a closed game
    // must not count as one.
    for (int closed = 0; closed < 3; ++closed) {
        tarnvel.rad->CheckForUpdates(false);
        waitUntil([] { return storage::exists("radInstalling", bundles::place); });
        restartProgram(Build{.downloadsPictures = true, .server = tarnvel.switches->build.server});
        EXPECT_EQ(bundles::failures(), 0);
        for (const char* part : {bundles::verifiedFolder, "radInstalling", "radInstalling.zip"})
            EXPECT_FALSE(storage::exists(part, bundles::place)) << part;
    }
    tarnvel.rad->CheckForUpdates(false);
    waitUntil(isInstalled);
    EXPECT_EQ(downloads, 1);
}

// The store's own clock decides, whatever the player's says.
TEST_F(AssetBundlesTest, OneFromTheFutureIsNotTakenAndKeepsNoOtherAway) {
    const auto check = [] {
        tarnvel.rad->CheckForUpdates(false);
        waitUntil([] { return !isWritten(16121) && !isWritten(16123) && !isWritten(16125); });
    };
    tarnvel.flags->set(flag::_hasUserAlreadyOpttedInToRemoteAssetDownloads, true);
    const std::string honest = std::exchange(date, "2099-01-01T00:00:00.000Z");
    check();
    EXPECT_EQ(downloads, 0);
    // A saved game may still hold the date of such a bundle.
    tarnvel.flags->set(flag::_radBundleLastUpdatedTimestamp, 4070908800);
    date = honest;
    check();
    EXPECT_TRUE(isInstalled());
}

}  // namespace
