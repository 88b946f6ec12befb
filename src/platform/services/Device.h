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

    // Wishes that a desktop need not fulfil; they are kept so that they can be read.
    std::string systemBars = "default";  // "hidden", "immersive"
    bool keepsAwake = false;
    bool defersEdgeGestures = false;
};

// Read from the machine at its first use; a test writes into it.
Device& device();
Device readDevice();
