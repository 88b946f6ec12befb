// Seals prove that the studio made a file or a text. A seal is six characters of a digest over it
// and two secret words, which only the game and the studio's own tools know.
#pragma once

#include <string>
#include <string_view>

#include "config/Settings.h"
#include "platform/data/Crypto.h"
#include "platform/data/Utf8.h"

inline std::string sealed(const settings::Seal& seal, std::string_view text) {
    const std::string digest = data::md5(seal.before + std::string(text) + seal.after);
    std::string six;
    for (int place : seal.places) six += digest[static_cast<size_t>(place)];
    return utf8::upper(six);
}
