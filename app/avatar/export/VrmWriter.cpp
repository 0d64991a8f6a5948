#include "app/avatar/export/VrmWriter.h"

#include <algorithm>
#include <set>

#include "app/avatar/export/VrmComponents.h"
#include "engine/animation/SpringBone.h"
#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/json/JsonValue.h"
#include "engine/model/Glb.h"
#include "engine/render/Renderer.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

using Items = JsonValue::List;
using Members = JsonValue::Object;

// The extension's own vectors are left-handed and face +z, like ours.
JsonValue Xyz(Vector3 v) {
  return Members{{"x", v.X}, {"y", v.Y}, {"z", v.Z}};
}
JsonValue Four(Vector4 v) {
  return Items{v.X, v.Y, v.Z, v.W};
}

class VrmExtension {
 public:
  VrmExtension(const NormalizedModel& model, SceneObject& root, const JsonValue& gltf)
      : _model(model), _root(root), _gltf(gltf) {}

  JsonValue Describe(const HumanBoneMap& bones) const {
    return Members{{"exporterVersion", "Zorvan-1.0"},
                   {"specVersion", "0.0"},
                   {"meta", Meta()},
                   {"humanoid", Humanoid(bones)},
                   {"firstPerson", FirstPerson(bones)},
                   {"blendShapeMaster", Members{{"blendShapeGroups", Expressions()}}},
                   {"secondaryAnimation", Springs()},
                   {"materialProperties", Materials()}};
  }

 private:
  // It is one person's likeness, so it allows the least.
  static JsonValue Meta() {
    return Members{{"title", "Avatar"},
                   {"version", "1"},
                   {"author", "Zorvan"},
                   {"allowedUserName", "OnlyAuthor"},
                   {"violentUssageName", "Disallow"},
                   {"sexualUssageName", "Disallow"},
                   {"commercialUssageName", "Disallow"},
                   {"licenseName", "Redistribution_Prohibited"}};
  }

  JsonValue Humanoid(const HumanBoneMap& bones) const {
    Items list;
    for (const auto& [name, bone] : bones) {
      list.push_back(
          Members{{"bone", name}, {"node", _model.Node(bone)}, {"useDefaultValues", true}});
    }
    return Members{{"humanBones", list}};
  }

  // -1 for a node without one.
  int MeshOf(int node) const {
    return node < 0 ? -1 : _gltf["nodes"].Items()[node]["mesh"].Number(-1);
  }

  JsonValue FirstPerson(const HumanBoneMap& bones) const {
    const VrmFirstPerson& view = *_root.Get<VrmFirstPerson>();
    Items annotations;
    for (const auto& [renderer, flag] : view.Renderers) {
      const int mesh = renderer ? MeshOf(_model.Node(renderer->Owner())) : -1;
      if (mesh >= 0)
        annotations.push_back(Members{{"mesh", mesh}, {"firstPersonFlag", NameOf(flag)}});
    }
    const SceneObject* bone = view.FirstPersonBone ? view.FirstPersonBone : bones.at("head");
    return Members{{"firstPersonBone", _model.Node(bone)},
                   {"firstPersonBoneOffset", Xyz(view.FirstPersonOffset)},
                   {"meshAnnotations", annotations},
                   {"lookAtTypeName", "BlendShape"}};
  }

  // Several bindings of one shape add up, so that one can take back what another matched too.
  Items Binds(const VrmBlendShapeProxy::Clip& clip) const {
    std::map<std::pair<int, int>, float> weights;
    for (const auto& [path, index, weight] : clip.Values) {
      weights[{MeshOf(_model.Data.FindNode(path)), index}] += weight;
    }
    Items binds;
    for (const auto& [shape, weight] : weights) {
      if (shape.first < 0 || weight <= 0) continue;
      binds.push_back(Members{{"mesh", shape.first}, {"index", shape.second}, {"weight", weight}});
    }
    return binds;
  }

  Items Expressions() const {
    Items groups;
    for (const VrmBlendShapeProxy::Clip& clip : _root.Get<VrmBlendShapeProxy>()->Clips) {
      Items values;
      for (const VRMMaterialValueBinding& value : clip.MaterialValues) {
        values.push_back(Members{{"materialName", value.materialName},
                                 {"propertyName", value.valueName},
                                 {"targetValue", Four(value.targetValue)}});
      }
      groups.push_back(Members{{"name", clip.Name},
                               {"presetName", Ascii::Lower(NameOf(clip.Preset))},
                               {"binds", Binds(clip)},
                               {"materialValues", values},
                               {"isBinary", clip.IsBinary}});
    }
    return groups;
  }

  JsonValue Colliders(const SpringBoneColliderGroup& group) const {
    Items balls;
    for (const auto& [offset, radius] : group.Colliders) {
      balls.push_back(
          Members{{"offset", Xyz(group.Owner()->TransformVector(offset))}, {"radius", radius}});
    }
    return Members{{"node", _model.Node(group.Owner())}, {"colliders", balls}};
  }

  JsonValue Springs() const {
    const auto groups = _root.AllInChildren<SpringBoneColliderGroup>();
    Items colliders, springs;
    for (const SpringBoneColliderGroup* group : groups) colliders.push_back(Colliders(*group));
    for (const SpringBone* spring : _root.AllInChildren<SpringBone>()) {
      Items bones, avoided;
      for (const Ref<SceneObject>& bone : spring->RootBones) {
        if (_model.Node(bone) >= 0) bones.push_back(_model.Node(bone));
      }
      for (const Ref<SpringBoneColliderGroup>& group : spring->ColliderGroups) {
        const auto place = std::ranges::find(groups, group.Get());
        if (place != groups.end()) avoided.push_back(place - groups.begin());
      }
      springs.push_back(Members{{"comment", spring->Comment},
                                {"stiffiness", spring->StiffnessForce},
                                {"gravityPower", spring->GravityPower},
                                {"gravityDir", Xyz(spring->GravityDir)},
                                {"dragForce", spring->DragForce},
                                {"center", _model.Node(spring->Center)},
                                {"hitRadius", spring->HitRadius},
                                {"bones", bones},
                                {"colliderGroups", avoided}});
    }
    return Members{{"boneGroups", springs}, {"colliderGroups", colliders}};
  }

  // The format's own toon shader would drop the vertex colours.
  Items Materials() const {
    Items materials;
    for (const JsonValue& material : _gltf["materials"].Items()) {
      materials.push_back(
          Members{{"name", material["name"]},
                  {"shader", "VRM_USE_GLTFSHADER"},
                  {"renderQueue", material["alphaMode"].Text() == "BLEND" ? 3000 : 2000},
                  {"floatProperties", Members()},
                  {"vectorProperties", Members()},
                  {"textureProperties", Members()},
                  {"keywordMap", Members()},
                  {"tagMap", Members()}});
    }
    return materials;
  }

  const NormalizedModel& _model;
  SceneObject& _root;
  const JsonValue& _gltf;
};

void MakeUnlit(JsonValue& gltf) {
  Items materials = gltf["materials"].Items();
  for (JsonValue& material : materials)
    material.At("extensions").At("KHR_materials_unlit") = Members();
  gltf.At("materials") = std::move(materials);
}

// At the edge of a picture a renderer mixes in the opposite edge, unless it is told that the
// picture does not repeat.
class Samplers {
 public:
  explicit Samplers(const ModelData& model) {
    for (const ModelNode& node : model.Nodes) {
      if (node.Mesh < 0) continue;
      const MeshData& mesh = model.Meshes[node.Mesh];
      for (std::size_t i = 0; i < std::min(mesh.SubMeshes.size(), node.Materials.size()); ++i) {
        if (Repeats(mesh, mesh.SubMeshes[i])) _repeating.insert(node.Materials[i]);
      }
    }
  }

  void AddTo(JsonValue& gltf) const {
    std::set<int> repeated;
    for (const int material : _repeating) {
      if (material < 0) continue;
      const JsonValue& surface = gltf["materials"].Items()[material]["pbrMetallicRoughness"];
      repeated.insert(static_cast<int>(surface["baseColorTexture"]["index"].Number(-1)));
    }
    constexpr int Linear = 9729, LinearMipmaps = 9987, Clamp = 33071, Repeat = 10497;
    const auto sampler = [&](int wrap) {
      return Members{
          {"magFilter", Linear}, {"minFilter", LinearMipmaps}, {"wrapS", wrap}, {"wrapT", wrap}};
    };
    Items textures = gltf["textures"].Items();
    if (textures.empty()) return;
    gltf.At("samplers") = Items{sampler(Clamp), sampler(Repeat)};
    for (int i = 0; i < std::ssize(textures); ++i) {
      textures[i].At("sampler") = repeated.contains(i) ? 1 : 0;
    }
    gltf.At("textures") = std::move(textures);
  }

 private:
  static bool Repeats(const MeshData& mesh, const SubMesh& range) {
    const auto isOutside = [](float at) { return at < -0.01f || at > 1.01f; };
    for (std::uint32_t i = range.FirstIndex; i < range.FirstIndex + range.IndexCount; ++i) {
      if (mesh.Uvs.empty()) return false;
      const Vector2 uv = mesh.Uvs[mesh.Indices[i]];
      if (isOutside(uv.X) || isOutside(uv.Y)) return true;
    }
    return false;
  }

  // Places among the materials.
  std::set<int> _repeating;
};

}  // namespace

std::string WriteVrm(const NormalizedModel& model, SceneObject& root, const HumanBoneMap& bones) {
  return WriteGlb(model.Data, [&](JsonValue& gltf) {
    MakeUnlit(gltf);
    Samplers(model.Data).AddTo(gltf);
    JsonValue vrm = VrmExtension(model, root, gltf).Describe(bones);
    gltf.At("extensions").At("VRM") = std::move(vrm);
    gltf.At("extensionsUsed") = Items{"KHR_materials_unlit", "VRM"};
  });
}

}  // namespace Zorvan
