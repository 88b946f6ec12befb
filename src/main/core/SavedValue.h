// A value as the saved game stores it: a text, and a code for its type.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "main/core/Flags.h"
#include "platform/storage/Database.h"

struct SavedValue {
    static SavedValue of(const FlagValue& value);

    // Nothing if the text isn't a valid value of its type.
    std::optional<FlagValue> value() const;
    // Changes with every byte of the key, the text and the type.
    uint64_t digest(const std::string& key) const;
    bool operator==(const SavedValue&) const = default;

    storage::Value text;
    int type = 0;
};
