// The engine's own flags.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define ENGINE_FLAGS(RESETS, KEPT) \
    RESETS(_currentFilterEffect, "") \
    KEPT(_extraSplashMessageMostRecentDisplayedIndex, 0.0) \
    KEPT(_firstLoadOfGameSoNoNews, true) \
    RESETS(_footstepTerrain, "Default") \
    KEPT(_gameCenterAutoLoginAllowed, false) \
    KEPT(_gameMuted, false) \
    RESETS(_handHolding, "hand") \
    KEPT(_hasUserAlreadyAgeChecked, false) \
    KEPT(_hasUserAlreadyOpttedIn, false) \
    KEPT(_hasUserAlreadyOpttedInToRemoteAssetDownloads, false) \
    KEPT(_introPlayedAtLeastOnceBefore, false) \
    RESETS(_lastView, 5614.0) \
    KEPT(_mapReturnViewID, 0.0) \
    KEPT(_maturityLevel, "children") \
    KEPT(_newsLastDisplayDate, 0.0) \
    KEPT(_newsNextIndex, -1.0) \
    KEPT(_pendingRadFileModifiedDate, 0.0) \
    KEPT(_pendingRadFilenameToInstall, "") \
    KEPT(_radBundleLastUpdatedTimestamp, 0.0) \
    KEPT(_radHaveAnyBundlesBeenDownloadedSuccessfully, false) \
    KEPT(_savedGameVersion, 0.0) \
    KEPT(_selectedLanguage, "") \
    KEPT(_serverConfigStringData, "") \
    KEPT(_serverConfigVersion, 0.0) \
    KEPT(_toBeForgottenAs, "") \
    RESETS(_view, 5614.0) \
    RESETS(_wasHintUsed, false) \
    RESETS(_wasNavUsingArrows, false) \
    RESETS(_weatherCurrentConditions, "") \
    RESETS(_weatherLastKnownConditions, "") \
    RESETS(isNewGame, true)
// clang-format on
DECLARE_FLAGS(0, ENGINE_FLAGS)
