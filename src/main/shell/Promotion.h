// What the news pop-up and the carousel of other games read from their packages, and where a tap on
// one of their pictures leads.
#pragma once

#include <string>

#include "platform/data/Xml.h"

namespace promotion {

// A child's text, "" for none; the last of several counts.
std::string valueOf(const data::XmlElement& item, const std::string& name);
// "title" or "description" in the player's language, else in English.
std::string textOf(const data::XmlElement& item, const std::string& name);

// The app's name in the store of this edition's market; "" where it isn't sold.
std::string storeId(const data::XmlElement& link);
// By which the studio counts who followed it: the same in all markets.
std::string reportId(const std::string& shortcode, const data::XmlElement& link);
void openStore(const std::string& id);
void sayNotAvailable();

}  // namespace promotion
