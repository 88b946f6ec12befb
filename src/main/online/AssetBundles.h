// Fetches pictures that aren't packaged with the game. They come in encrypted bundles from the
// publisher's object store. This looks for a newer bundle, downloads it and installs it: in the
// background during play, or in front of the game if a view's picture is missing. It does so only
// in editions that download pictures, and only with the player's consent.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "main/online/BundleDialog.h"
#include "main/online/BundleInstaller.h"
#include "main/online/BundleListing.h"
#include "main/shell/Wall.h"
#include "platform/net/Http.h"

class AssetBundles {
  public:
    ~AssetBundles();

    // Whether a view's picture can be shown. If not, it is fetched, once in a run of the program,
    // and the view is drawn when it has arrived.
    bool VerifyRadFileExists(const std::string& file);

    void CheckForUpdates(bool silent = true);
    void ForceUpdate(std::function<void()> whenDone);

    bool isOptInRequired() const;
    void displayOptInWall(std::function<void()> startPlay);

  private:
    void choose(const net::Answer& listing);
    void DownloadFile(const Bundle& bundle);
    void ProcessDownload(const Bundle& bundle);
    void InstallPackage(const Bundle& bundle);
    void finishInstallation(const Bundle& bundle, const std::vector<bundles::Problem>& problems);
    void dropPending(const bundles::Problem& problem);
    void forgetPending();
    static void removePending();
    static void report(const bundles::Problem& problem);
    void HandleError(const bundles::Problem& problem, bool isFatal = false);
    void RetryAfterError();
    void Destroy();

    BundleDialog dialog_;
    Wall optinwall_;
    net::Transfer transfer_;
    std::function<void()> whenDone_;
    bool isCheckingForUpdates_ = false;
    bool isSilent_ = false, isUpdateBeingForced_ = false;
    bool haveTriedForcedUpdateAlready_ = false;
    std::shared_ptr<const bool> alive_ = std::make_shared<const bool>(true);
};
