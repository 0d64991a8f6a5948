/*
 * Turns the shared data of a model into materials and scene objects. A Model makes its materials
 * once, on construction, and Build then makes one instance at each call. It goes through the nodes
 * twice, first for the objects, then for their colliders and renderers, and groups the levels of
 * detail last. Nodes, Rules and the list of built objects run in parallel, so one place serves for
 * all three.
 */
#include "engine/model/Model.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/assets/AssetLoader.h"
#include "engine/model/SharedModel.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/LODGroup.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

using Objects = std::vector<SceneObject*>;

std::shared_ptr<Material> MaterialOf(const ModelMaterial& data, const SharedModel& model) {
  auto material = Material::Create(data.Shader.empty() ? "Scenery" : data.Shader, data.Name);
  for (const auto& [name, value] : data.Floats) material->SetFloat(name, value);
  for (const auto& [name, value] : data.Colors) material->SetColor(name, value);
  for (const auto& [name, value] : data.Vectors) material->SetVector(name, value);
  for (const auto& [name, image] : data.Textures) {
    // Textures and TextureKeys share their places: where there is no texture, its key is loaded.
    // If that yields none either, the property stays unset.
    std::shared_ptr<Texture> texture = model.Textures[image];
    if (!texture) texture = AssetLoader::Current().LoadPart<Texture>(model.TextureKeys[image]);
    if (texture) material->SetTexture(name, texture);
  }
  for (const std::string& keyword : data.Keywords) material->EnableKeyword(keyword);
  for (const auto& [tag, value] : data.Tags) material->SetOverrideTag(tag, value);
  if (data.RenderQueue) material->SetRenderQueue(*data.RenderQueue);
  return material;
}

Renderer* AddRenderer(SceneObject& object, const ModelNode& node,
                      const std::shared_ptr<const Mesh>& mesh, const Objects& objects) {
  if (node.Bones.empty() && mesh->BlendShapeCount() == 0) {
    auto* rigid = object.Add<MeshRenderer>();
    rigid->SetMesh(mesh);
    return rigid;
  }
  auto* skinned = object.Add<SkinnedMeshRenderer>();
  skinned->SetMesh(mesh);
  skinned->Bones.reserve(node.Bones.size());
  for (const int bone : node.Bones) skinned->Bones.emplace_back(objects[bone]);
  // A mesh with blend shapes alone gets here without bones, and the minimum of an empty list is
  // undefined.
  if (!node.Bones.empty()) {
    // Parents stand first, so the first of the bones is the topmost.
    skinned->RootBone = objects[node.RootBone >= 0 ? node.RootBone : std::ranges::min(node.Bones)];
  }
  return skinned;
}

void AddCollider(SceneObject& object, int mesh, const NodeRules& rules, const SharedModel& model) {
  if (rules.Collider == NodeRules::Shape::Mesh && mesh >= 0) {
    object.Add<MeshCollider>()->SharedMesh = model.CollisionMeshes[mesh];
  } else if (rules.Collider == NodeRules::Shape::Box) {
    auto* box = object.Add<BoxCollider>();
    box->IsTrigger = rules.IsTrigger;
    // Without a mesh there are no bounds to fit, so the box keeps its default centre and size.
    if (mesh < 0) return;
    box->Center = model.Meshes[mesh]->LocalBounds().Center;
    box->Size = model.Meshes[mesh]->LocalBounds().Size();
  }
}

// The group sits on the finest level. Unless it says so, the coarsest never vanishes.
void AddLevels(std::vector<int> nodes, const SharedModel& model, const Objects& objects) {
  std::ranges::stable_sort(nodes, {}, [&](int node) { return model.Rules[node].Level; });
  std::vector<LOD> levels;
  float usual = 0.3f;
  for (const int node : nodes) {
    const std::vector<Renderer*> renderers = objects[node]->AllInChildren<Renderer>(true);
    // Three levels without heights of their own get 0.3, 0.1 and 0. If the first says 0.6, the
    // second gets 0.2, a third of the height before it.
    levels.push_back({model.Rules[node].ScreenHeight.value_or(node == nodes.back() ? 0 : usual),
                      {renderers.begin(), renderers.end()}});
    usual = levels.back().ScreenHeight / 3;
  }
  objects[nodes[0]]->Add<LODGroup>()->SetLODs(std::move(levels));
}

// Levels belong together when both parent and LevelsOf match, so equal names under different
// parents don't mix. A node with a ScreenHeight but no level name becomes a group of its own. The
// keys view strings in model.Rules, which outlive the map.
void AddAllLevels(const SharedModel& model, const Objects& objects) {
  std::map<std::pair<int, std::string_view>, std::vector<int>> groups;
  for (int node = 0; node < std::ssize(objects); ++node) {
    const NodeRules& rules = model.Rules[node];
    if (!rules.LevelsOf.empty()) {
      groups[{model.Nodes[node].Parent, rules.LevelsOf}].push_back(node);
    } else if (rules.ScreenHeight) {
      AddLevels({node}, model, objects);
    }
  }
  for (const auto& [name, nodes] : groups) AddLevels(nodes, model, objects);
}

}  // namespace

std::shared_ptr<Model> Model::Create(ModelData data, std::string name) {
  // Checked before anything is built, as the constructor and Build use places in the data as
  // indices without a check.
  if (const std::string fault = data.Fault(); !fault.empty()) throw AssetError(name + ": " + fault);
  return std::make_shared<Model>(std::make_shared<SharedModel>(std::move(data), name));
}

std::shared_ptr<Model> Model::FromFile(std::string_view bytes, const std::string& key) {
  const std::string file = AssetLoader::Current().Resolve<Model>(key).value_or(key);
  return std::make_shared<Model>(SharedModel::Read(bytes, file));
}

// Materials keep the order of the data, so that MaterialsOf can look them up by place. The loop
// reads _shared because the argument has been moved from.
Model::Model(std::shared_ptr<const SharedModel> shared) : _shared(std::move(shared)) {
  for (const ModelMaterial& data : _shared->Materials) {
    _materials.push_back(MaterialOf(data, *_shared));
  }
}

const std::vector<std::shared_ptr<AnimationClip>>& Model::Clips() const {
  return _shared->Clips;
}

const std::string& Model::Setup() const {
  return _shared->Setup;
}

std::size_t Model::NodeCount() const {
  return _shared->Nodes.size();
}

// A mesh counts once for each node that uses it, drawn or not: 36 indices on two nodes make 24
// triangles.
std::size_t Model::TriangleCount() const {
  std::size_t count = 0;
  for (const ModelNode& node : _shared->Nodes) {
    if (node.Mesh >= 0) count += _shared->Meshes[node.Mesh]->Data().Indices.size() / 3;
  }
  return count;
}

bool Model::HasBakedLight() const {
  return std::ranges::any_of(_shared->Meshes,
                             [](const auto& mesh) { return !mesh->Data().Baked.empty(); });
}

void Model::Build(SceneObject& root) const {
  const SharedModel& model = *_shared;
  Objects objects;
  for (const ModelNode& node : model.Nodes) {
    const NodeRules& rules = model.Rules[objects.size()];
    SceneObject* parent = node.Parent < 0 ? &root : objects[node.Parent];
    SceneObject* object = objects.emplace_back(SceneObject::Create(node.Name, parent));
    object->SetLocalPose(node.Position, node.Rotation, node.Scale);
    // The parent's layer is already set, so a layer passes down until a node names its own; top
    // nodes take that of root.
    object->Layer = rules.Layer.value_or(parent->Layer);
    object->Tag = rules.Tag;
    object->SetActive(rules.IsActive);
  }
  // A second pass, since a bone may stand after the node whose mesh it moves, and AddRenderer
  // needs its object.
  for (std::size_t i = 0; i < objects.size(); ++i) {
    const ModelNode& node = model.Nodes[i];
    const NodeRules& rules = model.Rules[i];
    AddCollider(*objects[i], node.Mesh, rules, model);
    if (node.Mesh < 0 || !rules.IsDrawn) continue;
    Renderer* renderer = AddRenderer(*objects[i], node, model.Meshes[node.Mesh], objects);
    renderer->SetMaterials(MaterialsOf(node));
    if (rules.HasShadow) renderer->Shadows = *rules.HasShadow ? ShadowMode::On : ShadowMode::Off;
    if (rules.FarDistance) renderer->FarDistance = *rules.FarDistance;
  }
  // Last, because each level gathers the renderers below its node, which must exist by then.
  AddAllLevels(model, objects);
}

std::vector<std::shared_ptr<Material>> Model::MaterialsOf(const ModelNode& node) const {
  std::vector<int> places = node.Materials;
  // Pads with -1 up to the number of sub-meshes: {2} for three sub-meshes becomes {2, -1, -1}.
  // Surplus materials stay. The node must have a mesh.
  places.resize(std::max<int>(places.size(), _shared->Meshes[node.Mesh]->SubMeshCount()), -1);
  std::vector<std::shared_ptr<Material>> materials;
  for (const int place : places) {
    // A -1 gets a new material on each call, while a named place gives the one that all instances
    // of this Model share.
    materials.push_back(place < 0 ? Material::Create(node.Bones.empty() ? "Scenery" : "Toon")
                                  : _materials[place]);
  }
  return materials;
}

// A key such as "Things/Crab#walk" picks the clip named walk; without a mark the first clip is
// taken. No match, or a file without clips, throws.
template <>
std::shared_ptr<AnimationClip> DecodeAsset(std::string_view bytes, const std::string& key) {
  const std::size_t mark = key.find('#');
  const std::string file = AssetLoader::Current().Resolve<AnimationClip>(key).value_or(key);
  const auto model = SharedModel::Read(bytes, file);
  for (const auto& clip : model->Clips) {
    if (mark == key.npos || clip->Name() == key.substr(mark + 1)) return clip;
  }
  throw AssetError("there is no clip \"" + key + "\"");
}

}  // namespace Zorvan
