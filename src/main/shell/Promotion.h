// What the news pop-up and the carousel of other games share: reading their packages, and opening
// the store when one of their pictures is tapped.
#pragma once

#include <string>

#include "platform/data/Xml.h"

namespace promotion {

// The text of the child with this name, or "" if there is none. The last of several counts.
std::string valueOf(const data::XmlElement& item, const std::string& name);
// "title" or "description" in the player's language, else in English.
std::string textOf(const data::XmlElement& item, const std::string& name);

// The app's ID in the store of this edition's market; "" if it isn't sold there.
std::string storeId(const data::XmlElement& link);
// The ID by which the studio counts taps on a link. It is the same in all markets.
std::string reportId(const std::string& shortcode, const data::XmlElement& link);
void openStore(const std::string& id);
void sayNotAvailable();

}  // namespace promotion
