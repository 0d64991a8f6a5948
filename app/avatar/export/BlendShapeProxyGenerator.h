#pragma once

#include "app/avatar/export/VrmComponents.h"
#include "engine/scene/DataAsset.h"

namespace Zorvan {

class SkinnedMeshRenderer;

struct VRMBlendShapeBinding {
  // For the author: the shape is looked for in all meshes.
  std::string meshName;
  // Every shape that has this in its name.
  std::string blendShapeName;
  float weight = 1;
};

struct VRMBlendShapeBindingGroup {
  std::string clipName;
  std::vector<VRMBlendShapeBinding> bindings;
  std::vector<VRMMaterialValueBinding> materialValues;
};

struct VRMExportBlendShapeMasterOptions : DataAsset<VRMExportBlendShapeMasterOptions> {
  std::vector<VRMBlendShapeBindingGroup> groups;

  static Fields<VRMExportBlendShapeMasterOptions> FieldList();
};

// The outside service's own list of expressions, and a group for each.
enum class ClusterBlendShapePreset {
  Unknown,
  Neutral,
  A,
  I,
  U,
  E,
  O,
  Blink,
  Joy,
  Angry,
  Sorrow,
  Fun,
  Surprise,
  LookUp,
  LookDown,
  LookLeft,
  LookRight,
  Blink_L,
  Blink_R
};
class VRMBlendShapeBindingGroups {
 public:
  // None for Unknown.
  VRMBlendShapeBindingGroup* operator[](ClusterBlendShapePreset preset) {
    const std::size_t place = static_cast<std::size_t>(preset) - 1;
    return place < std::size(_groups) ? &_groups[place] : nullptr;
  }

 private:
  VRMBlendShapeBindingGroup _groups[static_cast<int>(ClusterBlendShapePreset::Blink_R)];
};

// Finds the shapes and materials of a model that make up each expression.
class BlendShapeProxyGenerator {
 public:
  using Renderers = std::vector<SkinnedMeshRenderer*>;

  VRMExportBlendShapeMasterOptions blendShapeMasterOptions;

  void AddBlendShapeProxy(SceneObject& root) const;

  static BlendShapePreset ConvertBlendShapePreset(std::string_view clipName);
  static std::vector<VrmBlendShapeProxy::Binding> GenerateBlendShapeBinding(
      const VRMBlendShapeBindingGroup& group, const Renderers& renderers);
  static std::vector<VRMMaterialValueBinding> GenerateMaterialValueBinding(
      const VRMBlendShapeBindingGroup& group, const Renderers& renderers);
  static std::vector<VrmBlendShapeProxy::Binding> GetBlendShapeIndex(
      std::string_view blendShapeName, const Renderers& renderers);
  // Once for each use.
  static std::vector<std::string> GetMaterialNameFromRenderer(std::string_view name,
                                                              const Renderers& renderers);
};

}  // namespace Zorvan
