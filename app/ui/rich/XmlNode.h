#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// A read XML document: names, attributes, children and character data. Text that is only white
// space is left out; entities from outside are not followed.
struct XmlNode {
  // Empty for text, comments and the like.
  std::string Name;
  // What a node without children says.
  std::string Text;
  std::vector<std::pair<std::string, std::string>> Attributes;
  std::vector<XmlNode> Children;

  // The first node of the document, which a declaration or a comment before the root also is. None
  // for what is no XML.
  static std::optional<XmlNode> Parse(const std::string& text);

  const std::string* Find(std::string_view attribute) const;
  std::string Get(std::string_view attribute) const;
};

}  // namespace Zorvan
