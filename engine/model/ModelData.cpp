/*
 * Holds the lists of a model and answers questions about its node tree. Add hands out places, by
 * which the lists refer to each other, and Fault checks such references and stops at the first bad
 * one. PathOf and MatrixOf climb from parent to parent by recursion; they end because a parent
 * precedes its children, which Fault demands.
 */
#include "engine/model/ModelData.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/ReadTuned.h"
#include "engine/render/Material.h"

namespace Zorvan {

namespace {

// Whoever walks a tree of objects calls itself for each level.
constexpr int MostNodeDepth = 128;

template <class T>
int Append(std::vector<T>& list, T item) {
  list.push_back(std::move(item));
  return static_cast<int>(list.size()) - 1;
}

template <class T>
bool IsPlace(int place, const std::vector<T>& list) {
  return place >= 0 && place < std::ssize(list);
}

std::string FaultOf(const ModelNode& node, const ModelData& model) {
  // Squares can't cancel out, so one infinite or NaN component makes the sum non-finite. A
  // component too large to square overflows and is refused too.
  const float square = Quaternion::Dot(node.Rotation, node.Rotation);
  if (!node.Position.IsFinite() || !node.Scale.IsFinite() || !std::isfinite(square)) {
    return "has a pose that is no number";
  }
  // Build reads materials and bones only for a node with a mesh, so without one they go unchecked.
  if (node.Mesh == -1) return {};
  if (!IsPlace(node.Mesh, model.Meshes)) return "names a mesh that is not there";
  for (const int material : node.Materials) {
    if (material != -1 && !IsPlace(material, model.Materials)) {
      return "names a material that is not there";
    }
  }
  if (node.Bones.size() != model.Meshes[node.Mesh].BindPoses.size()) {
    return "has not one bone for each bind pose";
  }
  const auto isNode = [&](int bone) { return IsPlace(bone, model.Nodes); };
  if (!std::ranges::all_of(node.Bones, isNode) || (node.RootBone != -1 && !isNode(node.RootBone))) {
    return "names a bone that is not there";
  }
  return {};
}

// An empty shader passes, as MaterialOf then takes "Scenery". A texture must name a picture; -1 is
// refused here.
std::string FaultOf(const ModelMaterial& material, const ModelData& model) {
  if (!material.Shader.empty() && !Material::IsShader(material.Shader)) {
    return "has the unknown shader \"" + material.Shader + "\"";
  }
  for (const auto& [name, image] : material.Textures) {
    if (!IsPlace(image, model.Images)) return "names a picture that is not there";
  }
  return {};
}

}  // namespace

int ModelData::Add(ModelNode node) {
  return Append(Nodes, std::move(node));
}
int ModelData::Add(MeshData mesh) {
  return Append(Meshes, std::move(mesh));
}
int ModelData::Add(ModelMaterial material) {
  return Append(Materials, std::move(material));
}
int ModelData::Add(ModelImage image) {
  return Append(Images, std::move(image));
}

int ModelData::FindNode(std::string_view name) const {
  const auto found = std::ranges::find(Nodes, name, &ModelNode::Name);
  return found == Nodes.end() ? -1 : static_cast<int>(found - Nodes.begin());
}

std::string ModelData::PathOf(int node) const {
  const ModelNode& own = Nodes.at(node);
  return own.Parent < 0 ? own.Name : PathOf(own.Parent) + "/" + own.Name;
}

// The last step must be the node's own name; the others are matched while climbing. With hips,
// spine and head nested, "hips/head" finds head, as spine is passed over. The first match in the
// list wins, and -1 means none.
int ModelData::FindPath(std::string_view path) const {
  const std::vector<std::string_view> steps = SplitTuned(path, '/');
  for (int node = 0; node < std::ssize(Nodes) && !steps.empty(); ++node) {
    if (Nodes[node].Name != steps.back()) continue;
    auto step = steps.rbegin();
    for (int above = node; above >= 0 && step != steps.rend(); above = Nodes[above].Parent) {
      if (Nodes[above].Name == *step) ++step;
    }
    if (step == steps.rend()) return node;
  }
  return -1;
}

Matrix4 ModelData::MatrixOf(int node) const {
  const ModelNode& own = Nodes.at(node);
  const Matrix4 local = Matrix4::TRS(own.Position, own.Rotation, own.Scale);
  // The node's own pose applies first, then its parent's, hence the parent on the left.
  return own.Parent < 0 ? local : MatrixOf(own.Parent) * local;
}

std::string ModelData::Fault() const {
  std::vector<int> depths;
  for (const ModelNode& node : Nodes) {
    const std::string name = "node \"" + node.Name + "\" ";
    // The depths cover only the nodes before this one, so a node at place 2 may have parent 0 or
    // 1, but not itself. This rules out cycles.
    if (node.Parent != -1 && !IsPlace(node.Parent, depths)) return name + "precedes its parent";
    depths.push_back(node.Parent < 0 ? 0 : depths[node.Parent] + 1);
    // Top nodes have depth 0, so a chain of 129 nodes passes and one more fails.
    if (depths.back() > MostNodeDepth) return name + "is nested too deeply";
    if (const std::string fault = FaultOf(node, *this); !fault.empty()) return name + fault;
  }
  for (const MeshData& mesh : Meshes) {
    const std::string fault = mesh.Fault();
    if (!fault.empty()) return "mesh \"" + mesh.Name + "\": " + fault;
  }
  for (const ModelMaterial& material : Materials) {
    const std::string fault = FaultOf(material, *this);
    if (!fault.empty()) return "material \"" + material.Name + "\" " + fault;
  }
  return {};
}

}  // namespace Zorvan
