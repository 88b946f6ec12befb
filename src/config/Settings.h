// Addresses, identifiers and keys that are fixed when the game is packaged.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

namespace settings {

// Receives mail from players and from the developer console.
inline const std::string clientServicesMail = "client.services@kestwold.example";
// Receives mail from testers.
inline const std::string feedbackMail = "testers@kestwold.example";

// Sent along with a shared picture.
inline const std::string shareTags = "#Velmarch #horror";
inline const std::string shareLink = "https://velmarch.example/game";

// The studio's pages, and those that the publisher's edition opens instead.
inline const std::string studioDomain = "kestwold.example";
inline const std::string studioWebsite = "https://" + studioDomain + "/";
inline const std::string studioFacebook = "https://facebook.example/kestwold";
inline const std::string studioTwitter = "https://twitter.example/kestwold";
inline const std::string publisherWebsite = "https://palvanti.example/velmarch";
inline const std::string publisherFacebook = "https://facebook.example/velmarch";
inline const std::string publisherTwitter = "https://twitter.example/velmarch";
inline const std::string windowsReview = "https://windows-store.example/review/velmarch";

inline const std::string windowsStore = "https://windows-store.example/app/";

// The stores' lists of the studio's games, by market.
inline const std::map<std::string, std::string> gameLists = {
    {"google", "https://play-store.example/search?q=pub:Kestwold"},
    {"amazon", "https://amazon-store.example/apps?studio=kestwold"},
    {"apple", "https://apple-store.example/kestwold"},
    {"samsung", "https://samsung-store.example/seller/kestwold"},
    {"windows", "https://windows-store.example/publisher/kestwold"},
};

// The studio's other games. An empty ID means that the store doesn't sell the game.
struct OtherGame {
    std::string shortcode, fullAndroid, fullApple, fullWindows;
};
inline const std::vector<OtherGame> listOfOtherKestwoldGame = {
    {"tide", "example.kestwold.tide", "100000021", "9KWTIDE"},
    {"court", "example.kestwold.court", "100000022", ""},
    {"snail", "example.kestwold.snail", "", ""},
};

// ---- The studio's servers. The words and places of the seals, and the key's, are those of the
// tools that make configurations, packages and bundles.
inline const std::string bundleStore = "https://bundles.kestwold.example";
inline const std::string callHomeServer = "https://callhome.kestwold.example/";
inline const std::string appBundleID = "example.kestwold.velmarch";

struct Seal {
    std::string before, after;
    std::array<int, 6> places;  // which characters of the digest make up the seal
};
inline const Seal dataSeal{"k3wPd71", "tarnR09v4xQ", {3, 17, 8, 29, 0, 22}};
inline const Seal configurationSeal{"vm70cfgK2sZe", "9LhAq81nWtB5ydRu", {30, 5, 12, 19, 1, 26}};
// Stands in for a configuration's key until the publisher knows it. It can't be a real key, because
// those consist of hexadecimal digits.
inline const std::string keyPlaceholder = "GETKEY";
inline const Seal manifestSeal{"h7Nq2bVx05mKtRz", "c6GpY93sLd1fJwE8", {14, 2, 27, 9, 31, 20}};
inline const std::string bundleKeyBefore = "Xr4Vt8mQ2zLk6Ws0Yb1N";
inline const std::string bundleKeyAfter = "p5Jd9Hc3Gf7Ta1Ue8Rk2";

// The names that the stores use for achievements 1 to 20.
inline std::string numbered(const std::string& prefix, int number) {
    return prefix + (number < 10 ? "0" : "") + std::to_string(number);
}
inline std::string appleAchievement(int number) {
    return numbered("velmarch.achievement.", number);
}
inline std::string googleAchievement(int number) {
    return numbered("velmarch_achievement_", number);
}

}  // namespace settings
