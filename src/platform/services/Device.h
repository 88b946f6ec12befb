// What the game can ask about the machine it runs on, and what it may ask it to do.
#pragma once

#include <string>

struct Device {
    std::string platformName = "Linux";
    std::string targetStore = "none";
    std::string environment = "device";  // "simulator" in tests and trials
    std::string identifier = {};         // random, made at the first start
    std::string localeCountry = {};      // "US"
    std::string localeLanguage = {};     // "en-US", "pt-BR"
    std::string interfaceLanguage = {};
    std::string modelName = {};
    std::string systemVersion = {};

    // Requests that a desktop needn't honor; they are kept so that they can be read back.
    std::string systemBars = "default";  // "hidden", "immersive"
    bool keepsAwake = false;
    bool defersEdgeGestures = false;
};

// Read from the machine when first used; tests write into it.
Device& device();
Device readDevice();
