/*
 * Turns a flag's value into the text and type code of a saved row and back, and hashes a row with
 * its key.
 */
#include "main/core/SavedValue.h"

#include <charconv>

#include "main/core/Reports.h"

namespace {

enum TypeCode { textCode = 1, numberCode = 2, booleanCode = 3 };

}  // namespace

SavedValue SavedValue::of(const FlagValue& value) {
    if (const bool* boolean = std::get_if<bool>(&value))
        return {tostringsafe(*boolean), booleanCode};
    if (const double* number = std::get_if<double>(&value))
        return {tostringsafe(*number), numberCode};
    if (const std::string* written = std::get_if<std::string>(&value)) return {*written, textCode};
    // A flag without a value becomes textCode without text, which value() reads back as an empty
    // FlagValue rather than as a failure.
    return {std::nullopt, textCode};
}

std::optional<FlagValue> SavedValue::value() const {
    if (type == textCode) return text ? FlagValue(*text) : FlagValue();
    if (!text) return std::nullopt;
    if (type == booleanCode) return FlagValue(*text == "true");
    double number = 0;
    const char* end = text->data() + text->size();
    const auto read = std::from_chars(text->data(), end, number);
    // The number must fill the whole text: "12x" stops at the x and gives nothing.
    if (type != numberCode || read.ec != std::errc() || read.ptr != end) return std::nullopt;
    return FlagValue(number);
}

uint64_t SavedValue::digest(const std::string& key) const {
    // The zero byte separates key from type, and "=" tells an empty text from none.
    const std::string all = key + '\0' + std::to_string(type) + (text ? '=' + *text : "");
    uint64_t sum = 0xcbf29ce484222325;
    for (const unsigned char byte : all) sum = (sum ^ byte) * 0x100000001b3;
    return sum;
}
