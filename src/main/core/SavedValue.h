// A value as the saved game holds it: a text, and the code of its type.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "main/core/Flags.h"
#include "platform/storage/Database.h"

struct SavedValue {
    static SavedValue of(const FlagValue& value);

    // Nothing when the text is no value of its type.
    std::optional<FlagValue> value() const;
    // Changes with every byte of the key, the text and the type.
    uint64_t digest(const std::string& key) const;
    bool operator==(const SavedValue&) const = default;

    storage::Value text;
    int type = 0;
};
