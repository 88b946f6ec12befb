// Says which edition of the game this is, and which features are on.
//
// Derived once from the Build, before any other component exists. So one program can be the
// production, beta or developer build, and a test can run any of them.
#pragma once

#include <string>

struct Build {
    bool production = true;
    bool beta = false;
    bool developer = false;
    bool testServerConfiguration = false;
    bool downloadsPictures = false;  // false: all pictures come with the program
    std::string market = "google";   // "google", "apple", "samsung", "amazon" or "windows"
    std::string server = {};  // address of a serve-bundles that replaces the studio's servers

    static Build developerBuild() { return {.production = false, .developer = true}; }
};

struct Switches {
    // Derives every switch from the build. Tests, the server's configuration and the player's
    // consent may change some of them later.
    explicit Switches(const Build& build);

    Build build;

    // Online services.
    bool useBackbone = true;
    bool useFirebaseAnalytics = true;
    bool useFirebaseCrashlytics = false;
    bool useNews = false;
    bool useCarousel = false;
    bool useAds = false;
    bool useAdMediation = true;
    bool useGameCenter = true;
    bool useV2GameCenter = true;
    bool useRadBundles = true;
    bool installImmediatelyAfterDownload = false;  // even during play
    bool moveFilesInsteadOfCopy = true;
    std::string bundleStore, callHomeServer;  // addresses; empty: nothing is sent

    // Player interface.
    bool useCamera = true;
    bool useNotes = true;
    bool useSwipeInventory = true;
    bool useZiridEVA = true;
    bool useActiveObjectivesOnly = true;
    bool disableAutoEquipOnPickup = true;
    bool globalDisableObjectivePopup = true;
    bool useCustomInventoryHand = true;
    bool doNpcTextAnimation = true;
    bool useCentredObjectivesFormat = true;
    bool trackIfAnyHintsWereUsed = true;
    bool useMap = false;
    int mapView = 0;  // the view that serves as the map; 0: none
    bool useLanguageSelection = true;
    bool includedUTF8Plugins = true;
    bool makePolicyAvailalbe = true;  // players can read the privacy and age notices

    // Ambience.
    bool useAdvancedMusicManager = true;
    bool playFootsteps = true;
    bool useParticleMtn = true;
    bool useRadianceParticles = true;
    bool usePersistentParticles = true;
    bool useViewFilterEffects = true;

    // Start, shell and platform.
    bool forceToMenuOnLoad = true;
    bool bypassLandingPage = true;
    bool blockStartupNewsAd = true;
    bool useExtraSplashMessage = true;
    bool useScrollingAgeSelector = true;
    bool useRefactoredDialogs = true;
    bool hideAndroidSoftButtons = true;
    bool preferGesturesToGame = true;
    bool customizeSupportedOrientations = true;
    std::string scale = "letterbox";  // all content between black bars; else it fills the screen
    bool blockInteractionsWithOverspillMasks = true;

    // Edition and consent.
    bool censorVelmarch = true;
    bool isPalvantiGame = true;
    bool forceOptInToPlay = true;
    bool forceAgeCheckToPlay = true;
    std::string targetAudience = "adults";
    bool blockChildren = true;
    bool blockTeens = true;
    bool blockAdults = false;

    // Error handling.
    bool catchUnhandledErrors = false;
    bool suppressUnhandledErrors = false;

    // Aids for laying out puzzles (kvoCustomCode/Puzzles/Workbench.h).
    bool showHybridView = false;         // shows the outlines of all bodies over the pictures
    bool computeAllOutlines = false;     // blocks, gears: bodies traced from their pictures
    bool debugMode = false;              // shows numbers: gears, light box, sliding, word search;
                                         // in the light box, winning then only shows an alert
    bool isDebug = false;                // shows numbers: bomb, piano
    bool puzzleBuildingMode = false;     // gears, light box: pieces stay where they are dropped
    bool showCollisionCount = false;     // shows how many blocks lie outside the drawing
    bool preventPowerAnimation = false;  // the light box stays dark and still
    bool testFlag = false;               // blocks, gears: a win is only announced
    bool requiresAccelerometer = false;  // gears, light box: gravity follows the tilted device
    int gearNeededToEndGame = 0;         // gears: can't be won while this axle is empty; 0: off
};
