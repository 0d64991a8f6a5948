/*
 * Lists the keys that a file names, without loading what they stand for. Text files are parsed
 * into a tree, and Collect walks through it; a model gives its texture keys and then the text of
 * its Setup, which is searched in the same way. Keys can come up twice.
 */
#include "engine/assets/AssetReferences.h"

#include <algorithm>

#include "engine/assets/ReadTuned.h"
#include "engine/assets/TemplateNode.h"
#include "engine/model/SharedModel.h"

namespace Zorvan::AssetReferences {

namespace {

constexpr std::string_view TextSuffixes[] = {".thing",    ".scene",      ".data",    ".ui",
                                             ".material", ".controller", ".timeline"};

// These values are keys as they stand, without the '@' that marks one elsewhere.
bool NamesKey(const TemplateNode& line, std::string_view name) {
  if (line.Kind == "clip") return name == "key";
  if (line.Kind == "image" || line.Kind == "icon") return name == "sprite";
  const bool isObject = line.Kind == "object" || line.Kind == "root" || line.Kind == "node";
  return isObject && (name == "model" || name == "thing" || name == "ui");
}

void Collect(const TemplateNode& line, std::vector<std::string>& keys) {
  for (const auto& [name, text] : line.Values) {
    if (NamesKey(line, name)) keys.push_back(text);
    // A value can hold several items: "x;@b;@c" gives "b" and "c".
    for (const std::string_view item : SplitTuned(text, ';')) {
      if (item.starts_with('@')) keys.emplace_back(item.substr(1));
    }
  }
  for (const TemplateNode& child : line.Children) Collect(child, keys);
}

}  // namespace

bool IsModel(std::string_view file) {
  return file.ends_with(".glb") || file.ends_with(".anim");
}

bool CanHaveAny(std::string_view file) {
  return IsModel(file) || std::ranges::any_of(TextSuffixes, [&](std::string_view end) {
           return file.ends_with(end);
         });
}

std::vector<std::string> Of(std::string_view bytes, const std::string& file) {
  std::vector<std::string> keys;
  try {
    const auto model = IsModel(file) ? SharedModel::Read(bytes, file) : nullptr;
    // Taken before Setup is parsed, so the texture keys remain even if that text throws.
    if (model) keys = model->TextureKeys;
    Collect(TemplateNode::Parse(model ? model->Setup : bytes), keys);
  } catch (const std::runtime_error&) {
  }
  std::erase(keys, "");
  return keys;
}

}  // namespace Zorvan::AssetReferences
