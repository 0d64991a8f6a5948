#pragma once

#include <optional>
#include <string>

namespace Zorvan {

struct ModelNode;

// What a node's name and custom properties make of it; see docs/thing.md.
struct NodeRules {
  enum class Shape { None, Mesh, Box };

  // Throws an AssetError for a property with a value that means nothing.
  static NodeRules Of(const ModelNode& node);

  bool IsDrawn = true;
  Shape Collider = Shape::None;
  bool IsTrigger = false;
  // Empty when it counts for nothing in navigation.
  std::string Area;

  // The name that its levels share, and which of them it is.
  std::string LevelsOf;
  int Level = 0;
  std::optional<float> ScreenHeight;

  std::optional<int> Layer;
  std::optional<bool> HasShadow;
  std::optional<float> FarDistance;
  std::string Tag;
  bool IsActive = true;
};

}  // namespace Zorvan
