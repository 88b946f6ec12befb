#include "config/Switches.h"

#include "config/Settings.h"
#include "platform/services/Device.h"

// The order matters: some switches follow from others.
Switches::Switches(const Build& wanted) : build(wanted) {
    const std::string& market = build.market;
    useFirebaseAnalytics = market == "google" || market == "apple";
    useNews = useBackbone && market != "google";
    useV2GameCenter = useGameCenter;
    playFootsteps = useAdvancedMusicManager;
    bypassLandingPage = blockStartupNewsAd = forceToMenuOnLoad;
    useRadBundles = build.production && build.downloadsPictures;
    useCarousel = !isPalvantiGame;
    bundleStore = build.server.empty() ? settings::bundleStore : build.server + "/bundles";
    callHomeServer = build.server.empty() ? settings::callHomeServer : build.server + "/";

    // These must come before the corrections below: they need the build as it was asked for.
    catchUnhandledErrors = build.production;
    suppressUnhandledErrors = build.production && !build.developer && !build.beta;
    useFirebaseCrashlytics = false;

    if (!build.developer || device().environment != "simulator") {
        build.testServerConfiguration = false;
    }
    if (build.production) {
        build.developer = build.beta = build.testServerConfiguration = false;
    }
    if (build.testServerConfiguration) blockStartupNewsAd = false;  // news is being tested
}
