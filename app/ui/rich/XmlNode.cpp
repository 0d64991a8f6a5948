/*
 * Parses a text with pugixml and copies the result into plain nodes that no longer need the
 * parser's document. Parse checks the text and the number of roots, then Read copies the tree
 * depth first. One UnfoldedBytes goes through the whole copy, so every level reports to the same
 * counter.
 */
#include "app/ui/rich/XmlNode.h"

#include <algorithm>
#include <pugixml.hpp>
#include <stdexcept>

#include "engine/core/UnfoldedBytes.h"

namespace Zorvan {

namespace {

// No text is nested so deeply, and reading on would need a stack of any size.
constexpr int MostLevels = 256;

XmlNode Read(const pugi::xml_node& source, UnfoldedBytes& unfolded, int level = 0) {
  if (level > MostLevels) throw std::length_error("XML that is nested too deeply");
  XmlNode node;
  // Processing instructions have a name in pugixml as well, and would pass for elements.
  if (source.type() == pugi::node_element) node.Name = source.name();
  node.Text = source.value();
  for (const pugi::xml_attribute& attribute : source.attributes()) {
    // sizeof doesn't evaluate its operand, so the list may still be empty.
    unfolded.Take(2, sizeof(node.Attributes[0]));
    node.Attributes.emplace_back(attribute.name(), attribute.value());
  }
  for (const pugi::xml_node& child : source.children()) {
    // While the list grows it is there twice.
    unfolded.Take(2, sizeof(XmlNode));
    node.Children.push_back(Read(child, unfolded, level + 1));
  }
  return node;
}

}  // namespace

std::optional<XmlNode> XmlNode::Parse(const std::string& text) {
  constexpr unsigned everything = pugi::parse_default | pugi::parse_comments | pugi::parse_pi |
                                  pugi::parse_declaration | pugi::parse_doctype;
  // A copy, and the parser's notes.
  constexpr std::size_t bytesOfCharacter = 20;
  UnfoldedBytes unfolded;
  unfolded.Take(text.size(), bytesOfCharacter);
  pugi::xml_document document;
  if (!document.load_buffer(text.data(), text.size(), everything, pugi::encoding_utf8)) {
    return std::nullopt;
  }
  const auto isElement = [](const pugi::xml_node& node) {
    return node.type() == pugi::node_element;
  };
  const auto nodes = document.children();
  // pugixml also accepts several roots side by side; here such a text is refused. Comments and
  // declarations don't count.
  if (std::count_if(nodes.begin(), nodes.end(), isElement) != 1) return std::nullopt;
  return Read(document.first_child(), unfolded);
}

// The first of several attributes with the same name wins. Null means that it is missing, while
// Get gives an empty text for missing and empty alike.
const std::string* XmlNode::Find(std::string_view attribute) const {
  for (const auto& [name, value] : Attributes) {
    if (name == attribute) return &value;
  }
  return nullptr;
}

std::string XmlNode::Get(std::string_view attribute) const {
  const std::string* value = Find(attribute);
  return value ? *value : std::string();
}

}  // namespace Zorvan
