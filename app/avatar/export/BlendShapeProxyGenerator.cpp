/*
 * Turns the configured expression groups into a proxy component on a model's root, with one clip
 * per group. The renderers under the root are collected once, then searched for the shapes and
 * materials that a group names. Names match by containing the wanted text, case included, so one
 * entry can yield several bindings or none, and finding none is no error.
 */
#include "app/avatar/export/BlendShapeProxyGenerator.h"

#include "app/avatar/export/DBG_Log.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

using Binding = VrmBlendShapeProxy::Binding;

Fields<VRMExportBlendShapeMasterOptions> VRMExportBlendShapeMasterOptions::FieldList() {
  using Group = VRMBlendShapeBindingGroup;
  using Value = VRMMaterialValueBinding;
  const auto shape = Fields<VRMBlendShapeBinding>()
                         .Field("mesh", &VRMBlendShapeBinding::meshName)
                         .Field("name", &VRMBlendShapeBinding::blendShapeName)
                         .Field("weight", &VRMBlendShapeBinding::weight);
  const auto material = Fields<Value>()
                            .Field("name", &Value::materialName)
                            .Field("value", &Value::valueName)
                            .Field("target", &Value::targetValue)
                            .Field("base", &Value::baseValue);
  return Fields<VRMExportBlendShapeMasterOptions>().Group(
      "clip", &VRMExportBlendShapeMasterOptions::groups,
      Fields<Group>()
          .Field("name", &Group::clipName)
          .Group("shape", &Group::bindings, shape)
          .Group("material", &Group::materialValues, material));
}

void BlendShapeProxyGenerator::AddBlendShapeProxy(SceneObject& root) const {
  const Renderers renderers = root.AllInChildren<SkinnedMeshRenderer>();
  // A clip is added even for a group that matches nothing, so the clips keep the number and order
  // of the groups. Calling this twice on one root adds a second component.
  auto* proxy = root.Add<VrmBlendShapeProxy>();
  for (const VRMBlendShapeBindingGroup& group : blendShapeMasterOptions.groups) {
    proxy->Clips.push_back({.Name = group.clipName,
                            .Preset = ConvertBlendShapePreset(group.clipName),
                            .Values = GenerateBlendShapeBinding(group, renderers),
                            .MaterialValues = GenerateMaterialValueBinding(group, renderers)});
  }
}

BlendShapePreset BlendShapeProxyGenerator::ConvertBlendShapePreset(std::string_view clipName) {
  for (const EnumMember& member : InfoOf(BlendShapePreset()).Members) {
    // The whole name must match here, case included, unlike the search for shapes. A clip with
    // another name becomes Unknown but keeps its own name in the proxy.
    if (member.Name == clipName) return static_cast<BlendShapePreset>(member.Value);
  }
  return BlendShapePreset::Unknown;
}

std::vector<Binding> BlendShapeProxyGenerator::GenerateBlendShapeBinding(
    const VRMBlendShapeBindingGroup& group, const Renderers& renderers) {
  std::vector<Binding> bindings;
  for (const VRMBlendShapeBinding& wanted : group.bindings) {
    for (const Binding& shape : GetBlendShapeIndex(wanted.blendShapeName, renderers)) {
      // Path and index come from the shape that was found, the weight from the entry that asked
      // for it. A shape matched by two entries of a group is listed twice, with the weight of
      // either.
      bindings.push_back({shape.RelativePath, shape.Index, wanted.weight});
    }
  }
  return bindings;
}

std::vector<Binding> BlendShapeProxyGenerator::GetBlendShapeIndex(std::string_view blendShapeName,
                                                                  const Renderers& renderers) {
  std::vector<Binding> found;
  for (const SkinnedMeshRenderer* renderer : renderers) {
    // A renderer without shapes ends the loop before its mesh is touched.
    for (int i = 0; i < renderer->BlendShapeCount(); ++i) {
      const std::string& name = renderer->GetMesh()->Data().BlendShapes[i].Name;
      // Asking for "Blink" finds both "Blink_L" and "Blink_R", while "blink" finds neither.
      if (name.find(blendShapeName) == std::string::npos) continue;
      DBG_Log::DebugLog("add:" + name);
      found.push_back({.RelativePath = renderer->Name(), .Index = i});
    }
  }
  return found;
}

std::vector<VRMMaterialValueBinding> BlendShapeProxyGenerator::GenerateMaterialValueBinding(
    const VRMBlendShapeBindingGroup& group, const Renderers& renderers) {
  std::vector<VRMMaterialValueBinding> bindings;
  for (const VRMMaterialValueBinding& wanted : group.materialValues) {
    for (const std::string& name : GetMaterialNameFromRenderer(wanted.materialName, renderers)) {
      // Copies the whole entry and then replaces the searched part of a name by the material's
      // full name; value name, target and base stay as configured.
      bindings.emplace_back(wanted).materialName = name;
    }
  }
  return bindings;
}

std::vector<std::string> BlendShapeProxyGenerator::GetMaterialNameFromRenderer(
    std::string_view name, const Renderers& renderers) {
  std::vector<std::string> names;
  for (const SkinnedMeshRenderer* renderer : renderers) {
    for (const auto& material : renderer->SharedMaterials()) {
      // Empty material slots are skipped. A material used by two renderers is listed twice and so
      // leads to two equal bindings.
      if (material && material->Name.find(name) != std::string::npos)
        names.push_back(material->Name);
    }
  }
  return names;
}

}  // namespace Zorvan
