// Reads an XML text into a tree of elements.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace data {

struct XmlElement {
    std::string name;
    std::string value;  // its own text, without that of its children
    std::map<std::string, std::string> attributes;
    std::vector<XmlElement> children;
};

std::optional<XmlElement> readXml(std::string_view text);  // the root; nothing if it isn't XML

}  // namespace data
