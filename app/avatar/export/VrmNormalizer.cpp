#include "app/avatar/export/VrmNormalizer.h"

#include <stdexcept>

#include "engine/graphics/Texture.h"
#include "engine/model/Simplify.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace VrmNormalizer {

namespace {

struct BoneName {
  const char* Vrm;
  const char* Ours;
  bool IsRequired = true;
};
constexpr BoneName Trunk[] = {
    {"hips", "hips"}, {"spine", "spine"}, {"chest", "chest"}, {"neck", "neck"}, {"head", "head"}};
constexpr BoneName Limbs[] = {{"UpperArm", "upper_arm"},
                              {"LowerArm", "lower_arm"},
                              {"Hand", "hand"},
                              {"UpperLeg", "upper_leg"},
                              {"LowerLeg", "lower_leg"},
                              {"Foot", "foot"},
                              {"ThumbProximal", "thumb", false},
                              {"IndexProximal", "index_1", false},
                              {"IndexIntermediate", "index_2", false},
                              {"MiddleProximal", "middle_1", false},
                              {"MiddleIntermediate", "middle_2", false},
                              {"RingProximal", "ring_1", false},
                              {"RingIntermediate", "ring_2", false}};

// Whatever it was doing, the model stands as its meshes were bound.
void TakeBindPose(SceneObject& root) {
  std::map<const SceneObject*, Matrix4> bound;
  for (const auto* mesh : root.AllInChildren<SkinnedMeshRenderer>()) {
    if (!mesh->GetMesh()) continue;
    const std::size_t bones = mesh->GetMesh()->Data().BindPoses.size();
    for (std::size_t i = 0; i < std::min(bones, mesh->Bones.size()); ++i) {
      bound.try_emplace(mesh->Bones[i],
                        mesh->Owner()->LocalToWorld() * mesh->BindPose(i).Inverse());
    }
  }
  for (SceneObject* node : root.Descendants()) {
    if (!bound.contains(node)) continue;
    Vector3 position, scale;
    Quaternion rotation;
    bound[node].Decompose(position, rotation, scale);
    node->SetPositionAndRotation(position, rotation);
  }
}

void SpreadArms(const HumanBoneMap& bones) {
  for (const auto& [side, outwards] : {std::pair<std::string, float>("left", -1), {"right", 1}}) {
    for (const auto& [from, to] : {std::pair("UpperArm", "LowerArm"), {"LowerArm", "Hand"}}) {
      SceneObject& bone = *bones.at(side + from);
      const Vector3 along = bones.at(side + to)->Position() - bone.Position();
      bone.SetRotation(Quaternion::FromToRotation(along, {outwards, 0, 0}) * bone.Rotation());
    }
  }
}

// Writes a posed object as plain data, with all turns and scales worked into the vertices.
class Baker {
 public:
  NormalizedModel Bake(SceneObject& root) {
    const std::vector<SceneObject*> objects = root.Descendants();
    for (SceneObject* object : objects) AddNode(*object);
    for (SceneObject* object : objects) {
      if (auto* skinned = object->Get<SkinnedMeshRenderer>()) {
        AddMesh(*skinned, skinned->GetMesh().get(), skinned);
      } else if (auto* rigid = object->Get<MeshRenderer>()) {
        AddMesh(*rigid, rigid->GetMesh().get());
      }
    }
    return std::move(_model);
  }

 private:
  static Matrix4 World(const SceneObject& object) {
    return Matrix4::Scale({-1, 1, -1}) * object.LocalToWorld();
  }

  void AddNode(const SceneObject& object) {
    const int parent = _model.Node(object.Parent());
    const Vector3 from = parent < 0 ? Vector3() : World(*object.Parent()).Position();
    _model.NodeOf[&object] = _model.Data.Add(ModelNode{
        .Name = object.Name(), .Parent = parent, .Position = World(object).Position() - from});
  }

  void AddMesh(const Renderer& renderer, const Mesh* mesh,
               const SkinnedMeshRenderer* skinned = nullptr) {
    if (!mesh || !renderer.IsEnabled() || renderer.SharedMaterials().empty()) return;
    const int place = _model.Node(renderer.Owner());
    ModelNode node = _model.Data.Nodes[place];
    MeshData data = Plain(mesh->Data());
    if (data.Skin.empty()) {
      const Matrix4 world = World(*renderer.Owner());
      for (std::size_t v = 0; v < data.Positions.size(); ++v) {
        Move(data, v, Matrix4::Translate(-world.Position()) * world);
      }
    } else {
      for (std::size_t i = 0; i < data.BindPoses.size(); ++i) {
        data.BindPoses[i] = skinned->BindPose(i);
      }
      node.Bones = Skin(data, *renderer.Owner(), skinned->Bones);
    }

    const auto& materials = renderer.SharedMaterials();
    const std::vector<SubMesh> ranges = data.SubMeshes;
    for (std::size_t i = 0; i < ranges.size(); ++i) {
      node.Materials.push_back(AddMaterial(materials[std::min(i, materials.size() - 1)], false));
    }
    for (std::size_t i = 0; i < std::min(ranges.size(), materials.size()); ++i) {
      if (!IsPrinted(materials[i])) continue;
      AddPrint(data, ranges[i]);
      node.Materials.push_back(AddMaterial(materials[i], true));
    }
    node.Mesh = _model.Data.Add(std::move(data));
    _model.Data.Nodes[place] = std::move(node);
  }

  // Without the far level, and without what only our own shaders read.
  static MeshData Plain(MeshData data) {
    data.FarSubMeshes.clear();
    data.Baked.clear();
    data.Traits.clear();
    data.OutlineNormals.clear();
    std::vector<std::uint32_t> near;
    for (SubMesh& range : data.SubMeshes) {
      const auto first = data.Indices.begin() + std::exchange(range.FirstIndex, near.size());
      near.insert(near.end(), first, first + range.IndexCount);
    }
    data.Indices = std::move(near);
    return Compacted(data);
  }

  static void Move(MeshData& data, std::size_t v, const Matrix4& by) {
    data.Positions[v] = by.MultiplyPoint(data.Positions[v]);
    data.Normals[v] = by.MultiplyVector(data.Normals[v]);
    for (BlendShape& shape : data.BlendShapes) {
      shape.PositionOffsets[v] = by.MultiplyVector(shape.PositionOffsets[v]);
      if (!shape.NormalOffsets.empty())
        shape.NormalOffsets[v] = by.MultiplyVector(shape.NormalOffsets[v]);
    }
  }

  // Binds the mesh anew as it stands now, and tells the nodes of its bones.
  std::vector<int> Skin(MeshData& data, const SceneObject& owner,
                        const std::vector<Ref<SceneObject>>& bones) const {
    std::vector<int> nodes;
    std::vector<Matrix4> moves;
    for (std::size_t i = 0; i < data.BindPoses.size(); ++i) {
      const bool isThere = i < bones.size() && _model.Node(bones[i]) >= 0;
      const SceneObject& bone = isThere ? *bones[i] : owner;
      nodes.push_back(_model.Node(&bone));
      moves.push_back(isThere ? World(bone) * data.BindPoses[i] : World(owner));
      data.BindPoses[i] = Matrix4::Translate(-World(bone).Position());
    }
    for (std::size_t v = 0; v < data.Positions.size(); ++v) {
      Matrix4 blended;
      for (int m = 0; m < 16; ++m) {
        blended.M[m] = 0;
        for (int k = 0; k < 4; ++k)
          blended.M[m] += moves[data.Skin[v].Bones[k]].M[m] * data.Skin[v].Weights[k];
      }
      Move(data, v, blended);
    }
    return nodes;
  }

  // Our prints lie over the cloth's colour, and glTF can only multiply: they get a layer of their
  // own.
  static bool IsPrinted(const std::shared_ptr<Material>& material) {
    return material && material->IsKeywordEnabled(Material::Decal) &&
           IsUsable(material->MainTexture());
  }

  static void AddPrint(MeshData& data, SubMesh cloth) {
    const auto repeat = [](auto& list, std::uint32_t v) {
      if (!list.empty()) list.push_back(list[v]);
    };
    std::map<std::uint32_t, std::uint32_t> lifted;
    data.SubMeshes.push_back({static_cast<std::uint32_t>(data.Indices.size()), cloth.IndexCount});
    for (std::uint32_t i = cloth.FirstIndex; i < cloth.FirstIndex + cloth.IndexCount; ++i) {
      const std::uint32_t v = data.Indices[i];
      const auto [twin, isNew] = lifted.try_emplace(v, data.Positions.size());
      data.Indices.push_back(twin->second);
      if (!isNew) continue;
      data.Positions.push_back(data.Positions[v] + data.Normals[v].Normalized() * 0.001f);
      if (!data.Colors.empty()) data.Colors.push_back({255, 255, 255, 255});
      repeat(data.Normals, v);
      repeat(data.Uvs, v);
      repeat(data.Skin, v);
      for (BlendShape& shape : data.BlendShapes) {
        repeat(shape.PositionOffsets, v);
        repeat(shape.NormalOffsets, v);
      }
    }
  }

  int AddMaterial(const std::shared_ptr<Material>& material, bool isPrint) {
    if (!material) return -1;
    const auto [known, isNew] = _materials.try_emplace({material.get(), isPrint});
    if (!isNew) return known->second;
    ModelMaterial plain{.Name = material->Name + (isPrint ? "_print" : ""), .Shader = "Unlit"};
    plain.Colors["_Color"] = material->MainColor();
    for (const std::string& keyword : material->Keywords()) {
      if (keyword != Material::Decal) plain.Keywords.push_back(keyword);
    }
    if (isPrint) plain.Keywords.emplace_back(Material::AlphaBlend);
    if (IsUsable(material->MainTexture()) && isPrint == IsPrinted(material)) {
      plain.Textures["_MainTex"] = AddImage(*material->MainTexture());
    }
    return known->second = _model.Data.Add(std::move(plain));
  }

  int AddImage(const Texture& texture) {
    const auto [known, isNew] = _images.try_emplace(&texture);
    if (!isNew) return known->second;
    const std::string name = "texture" + std::to_string(_images.size());
    return known->second = _model.Data.Add(ModelImage{.Name = name, .File = texture.EncodePng()});
  }

  NormalizedModel _model;
  std::map<std::pair<const Material*, bool>, int> _materials;
  std::map<const Texture*, int> _images;
};

}  // namespace

HumanBoneMap FindHumanBones(SceneObject& root) {
  HumanBoneMap bones;
  const auto find = [&](const std::string& vrm, const std::string& ours, bool isRequired) {
    SceneObject* bone = root.FindDescendant(ours);
    if (bone) bones[vrm] = bone;
    if (!bone && isRequired) throw std::runtime_error("the model has no bone " + ours);
  };
  for (const BoneName& bone : Trunk) find(bone.Vrm, bone.Ours, true);
  for (const BoneName& bone : Limbs) {
    find(std::string("left") + bone.Vrm, bone.Ours + std::string("_L"), bone.IsRequired);
    find(std::string("right") + bone.Vrm, bone.Ours + std::string("_R"), bone.IsRequired);
  }
  return bones;
}

NormalizedModel Normalize(SceneObject& root, const HumanBoneMap& bones) {
  root.SetPositionAndRotation({}, {});
  TakeBindPose(root);
  SpreadArms(bones);
  return Baker().Bake(root);
}

}  // namespace VrmNormalizer

}  // namespace Zorvan
