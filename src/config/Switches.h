// The one switchboard: which edition of the game this is, and which features are on.
//
// It is made once, before the game object, from the build switches, so that one program serves as
// production, beta and developer build, and a test can run any of them.
#pragma once

#include <string>

struct Build {
    bool production = true;
    bool beta = false;
    bool developer = false;
    bool testServerConfiguration = false;
    bool downloadsPictures = false;  // while off, all pictures lie in the program's resources
    std::string market = "google";   // "google", "apple", "samsung", "amazon" or "windows"
    std::string server = {};         // that of the workshop, in place of the studio's

    static Build developerBuild() { return {.production = false, .developer = true}; }
};

struct Switches {
    // Derives every switch from the build; later writes are a test's or the server's.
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
    bool installImmediatelyAfterDownload = false;  // also in the midst of play
    bool moveFilesInsteadOfCopy = true;
    std::string bundleStore, callHomeServer;  // addresses; none: nothing is sent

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
    int mapView = 0;  // which of the house's views is the map; 0: none
    bool useLanguageSelection = true;
    bool includedUTF8Plugins = true;
    bool makePolicyAvailalbe = true;  // notices can be read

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
    std::string scale = "letterbox";  // the whole content, between bars; else it fills the screen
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

    // For whoever lays out a puzzle (kvoCustomCode/Puzzles/Workbench.h).
    bool showHybridView = false;         // the outlines of all bodies over the pictures
    bool computeAllOutlines = false;     // blocks, gears: bodies traced from their pictures
    bool debugMode = false;              // numbers: gears, light box, sliding, word search
    bool isDebug = false;                // numbers: bomb, piano
    bool puzzleBuildingMode = false;     // gears, light box: pieces stay where they are dropped
    bool showCollisionCount = false;     // how many blocks lie outside the drawing
    bool preventPowerAnimation = false;  // the light box stays dark and still
    bool testFlag = false;               // blocks, gears: a win only says so
    bool requiresAccelerometer = false;  // gears, light box: gravity follows the tilted device
    int gearNeededToEndGame = 0;         // no win while this axle is empty; 0: none
};
