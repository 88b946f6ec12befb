/*
 * Parses with pugixml, then copies the document recursively into plain elements that own their
 * strings and outlive the parser.
 */
#include "platform/data/Xml.h"

#include <pugixml.hpp>

namespace data {
namespace {

constexpr int deepest = 100;  // what comes from a server must not exhaust the stack

bool copy(const pugi::xml_node& node, XmlElement& element, int depth) {
    if (depth > deepest) return false;
    element.name = node.name();
    for (const pugi::xml_attribute& attribute : node.attributes()) {
        // If an attribute is repeated, the last value wins.
        element.attributes[attribute.name()] = attribute.value();
    }
    for (const pugi::xml_node& child : node.children()) {
        if (child.type() != pugi::node_element) {
            // Pieces of text around child elements are joined: "a<b/>c" gives "ac".
            element.value += child.value();
        } else if (!copy(child, element.children.emplace_back(), depth + 1)) {
            return false;
        }
    }
    return true;
}

}  // namespace

std::optional<XmlElement> readXml(std::string_view text) {
    pugi::xml_document document;
    XmlElement root;
    // The root has depth 1. A tree that is too deep is refused as a whole, not cut short.
    if (!document.load_buffer(text.data(), text.size()) ||
        !copy(document.document_element(), root, 1)) {
        return {};
    }
    return root;
}

}  // namespace data
