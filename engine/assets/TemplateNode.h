#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Zorvan {

// A template that can't be read, or that lacks a part which its component declares.
class TemplateError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// One object of an authored template: a line "kind name key=value …", with its children indented
// below it.
struct TemplateNode {
  std::string Kind;
  std::string Name;
  std::vector<std::pair<std::string, std::string>> Values;
  std::vector<TemplateNode> Children;
  int Line = 0;

  // The lines of a file as one root's children.
  static TemplateNode Parse(std::string_view text);

  const std::string* Find(std::string_view key) const;
  TemplateError Error(const std::string& what) const;
};

}  // namespace Zorvan
