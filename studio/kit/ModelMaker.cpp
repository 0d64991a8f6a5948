/*
 * Turns a kit, baked first where asked, into model data: images, nodes, meshes with a near and a
 * far level, materials and colliders. A part becomes a node; the root's patches are shared out
 * among chunks, while a puppet's are joined in one skinned mesh with the parts as bones. Order
 * matters: images come before materials, which copy the texture table, and parents before
 * children. `Make` moves the model out, so a maker serves once.
 */
#include "studio/kit/ModelMaker.h"

#include <algorithm>

#include "engine/graphics/Texture.h"
#include "studio/kit/Atlas.h"
#include "studio/kit/Baker.h"

namespace Zorvan::Studio {

namespace {

using Patches = std::vector<const Patch*>;

constexpr Patch::Tolerance ForThings{.0005f, .01f}, ForNear{.002f, .035f}, ForFar{.045f, .13f};
// Smaller patches cover a pixel or two from afar, unless they shine.
constexpr float SmallestFarArea = .045f;

std::uint8_t Byte(float share) {
  return static_cast<std::uint8_t>(std::lround(std::clamp(share, 0.f, 1.f) * 255));
}

// Undoes a pivot's shift and turn but not its scale: the nodes made here get none, and the points
// carry it already.
Vector3 Into(const Kit::Pose& pivot, Vector3 position) {
  return pivot.Rotation.Inverse().Rotate(position - pivot.Position);
}

bool ShowsFromAfar(const Patch& patch) {
  if (patch.Reach == Reach::Near) return false;
  return patch.Points[0].Glow > .5f || patch.Area() > SmallestFarArea;
}

class Maker {
 public:
  Maker(const Kit& kit, const ModelOptions& options)
      : _kit(kit), _options(options), _atlas(kit.Pictures) {}

  ModelData Make() {
    if (_kit.Pictures.size() > 1) AddImages();
    for (int part = 0; part < std::ssize(_kit.Nodes); ++part) AddPart(part);
    if (_options.IsPuppet) AddPuppetBody();
    return std::move(_model);
  }

 private:
  void AddImages() {
    const auto day = _atlas.Painted(false), night = _atlas.Painted(true);
    _textures["_MainTex"] = _model.Add(ModelImage{.Name = "atlas", .File = day->EncodePng()});
    if (std::ranges::equal(day->Pixels(), night->Pixels())) return;
    _textures["_NightMap"] = _model.Add(ModelImage{.Name = "night", .File = night->EncodePng()});
  }

  void AddPart(int part) {
    const Kit::Node& node = _kit.Nodes[part];
    const Kit::Pose& outer = _kit.Nodes[node.Parent].Pivot;
    // The root has no node of its own, so its children get -1 as their parent. For a deeper part
    // the parent's entry is present already, since `Kit::Part` lists it first.
    _nodes.push_back(part == 0 ? -1
                               : _model.Add(ModelNode{
                                     .Name = node.Name,
                                     .Parent = _nodes[node.Parent],
                                     .Position = Into(outer, node.Pivot.Position),
                                     .Rotation = outer.Rotation.Inverse() * node.Pivot.Rotation}));
    std::map<std::string, Patches> chunks;
    for (const Patch& patch : _kit.Patches) {
      if (patch.Part == part && !_options.IsPuppet) chunks[ChunkOf(patch)].push_back(&patch);
    }
    for (const auto& [name, patches] : chunks) {
      // A chunk of the root gets a new node, whereas another part has a single chunk, worn by the
      // part's own node.
      Dress(part == 0 ? _model.Add(ModelNode{.Name = name}) : _nodes[part], patches, node.Pivot);
    }
    AddCollider(part);
  }

  void AddPuppetBody() {
    Patches patches;
    for (const Patch& patch : _kit.Patches) patches.push_back(&patch);
    const int body = _model.Add(ModelNode{.Name = "body"});
    Dress(body, patches, {});
    ModelNode& node = _model.Nodes[body];
    // The root is skipped, so bone 0 is part 1, which matches the `Part - 1` in `AddVertex`. A
    // puppet therefore needs at least one named part, and its patches must not lie in the root.
    node.Bones.assign(_nodes.begin() + 1, _nodes.end());
    node.RootBone = node.Bones.at(0);
    for (const int bone : node.Bones) {
      // The body's vertices stay in the model's space, as its pivot is the default pose, so a
      // bone's inverse matrix takes them into the bone's own.
      _model.Meshes[node.Mesh].BindPoses.push_back(_model.MatrixOf(bone).Inverse());
    }
  }

  std::string ChunkOf(const Patch& patch) const {
    if (patch.Part != 0 || _options.ChunkSize == 0) return "body";
    const Vector3 center = patch.Center();
    if (patch.Reach == Reach::Backdrop) {
      // Eighths of the horizon: a yaw of 50 gives 50 / 45 + 4 = 5.1, so backdrop_5.
      return "backdrop_" + std::to_string(static_cast<int>(YawAlong({}, center) / 45 + 4));
    }
    const auto cell = [&](float at) {
      return std::to_string(std::lround(at / _options.ChunkSize));
    };
    // With a chunk size of 20, a centre at x = 31 and z = -12 gives 1.55 and -.6, so chunk_2_-1.
    return "chunk_" + cell(center.X) + "_" + cell(center.Z);
  }

  void Dress(int node, const Patches& patches, const Kit::Pose& pivot) {
    const bool isBackdrop = patches[0]->Reach == Reach::Backdrop;
    const bool hasFarLevel = _options.FarDistance > 0 && !isBackdrop;
    std::map<Finish, Patches> byFinish;
    for (const Patch* patch : patches) byFinish[FinishOf(*patch)].push_back(patch);

    MeshData mesh{.Name = _model.Nodes[node].Name};
    for (const auto& [finish, own] : byFinish) {
      const SubMesh near = AddLevel(mesh, own, pivot, false);
      // Submeshes, far submeshes and materials are kept in step, so a finish without near
      // triangles is left out of them altogether, while an empty far level is still added to hold
      // its place.
      if (near.IndexCount == 0) continue;
      mesh.SubMeshes.push_back(near);
      if (hasFarLevel) mesh.FarSubMeshes.push_back(AddLevel(mesh, own, pivot, true));
      _model.Nodes[node].Materials.push_back(MaterialFor(finish));
    }
    if (mesh.SubMeshes.empty()) return;
    _model.Nodes[node].Mesh = _model.Add(std::move(mesh));
    if (isBackdrop) _model.Nodes[node].Extras["shadows"] = "false";
    if (hasFarLevel) {
      _model.Setup += "node " + _model.PathOf(node) +
                      "\n  set MeshRenderer farDistance=" + std::to_string(_options.FarDistance) +
                      "\n";
    }
  }

  // The camera lets a slim post pass, so the trunk that stands in it fades like its leaves.
  Finish FinishOf(const Patch& patch) const {
    const auto holds = [&](const Kit::SlimPost& post) { return post.Holds(patch); };
    const bool isTrunk = patch.Finish == Finish::Matt && std::ranges::any_of(_kit.SlimPosts, holds);
    return isTrunk ? Finish::CutOut : patch.Finish;
  }

  SubMesh AddLevel(MeshData& mesh, const Patches& patches, const Kit::Pose& pivot, bool isFar) {
    const auto first = static_cast<std::uint32_t>(mesh.Indices.size());
    for (const Patch* whole : patches) {
      if (isFar ? !ShowsFromAfar(*whole) : whole->Reach == Reach::Far) continue;
      const Patch patch = whole->Thinned(isFar ? ForFar : _options.IsPlace ? ForNear : ForThings);
      // The indices go in before the vertices, while the number of positions is still that of the
      // patch's first vertex.
      for (const int corner : patch.Triangles())
        mesh.Indices.push_back(mesh.Positions.size() + corner);
      for (const Point& point : patch.Points) AddVertex(mesh, point, patch, pivot);
    }
    return {first, static_cast<std::uint32_t>(mesh.Indices.size()) - first};
  }

  void AddVertex(MeshData& mesh, const Point& point, const Patch& patch,
                 const Kit::Pose& pivot) const {
    const Vector3 normal = pivot.Rotation.Inverse().Rotate(point.Normal).Normalized();
    // A thing carries its occlusion in the vertex colour: Open .4 without glow darkens by .6 * .55
    // = .33. A place gets it as baked light below instead, and doing both would count it twice.
    const float crease = _options.IsPlace ? 0 : (1 - point.Open) * (1 - point.Glow) * .55f;
    mesh.Positions.push_back(Into(pivot, point.Position));
    // `Grid` lets a zero normal through, and up stands in for it.
    mesh.Normals.push_back(normal == Vector3{} ? Vector3::Up() : normal);
    // From the screen on, finishes get no atlas texture, so their coordinates stay as they are.
    // This has to agree with `Kit::Grid` and `NewMaterial`.
    mesh.Uvs.push_back(patch.Finish >= Finish::Screen ? point.Uv
                                                      : _atlas.UvOf(patch.Picture, point.Uv));
    if (_options.IsPuppet)
      mesh.Skin.push_back({.Bones = {static_cast<std::uint16_t>(patch.Part - 1)}});
    mesh.Colors.push_back(Paint(point.Tint).Darker(crease).Tint.To32());
    mesh.Traits.push_back(
        {.Glow = Byte(point.Glow), .Sway = Byte(point.Sway), .Flat = Byte(point.IsLeaf)});
    if (_options.IsPlace) mesh.Baked.push_back(BakedLight::Of(point.Lamplight, point.Open));
  }

  int MaterialFor(Finish finish) {
    // Made on first use, then shared by the meshes and colliders that ask for the same finish.
    if (!_materials.contains(finish)) _materials[finish] = _model.Add(NewMaterial(finish));
    return _materials[finish];
  }

  ModelMaterial NewMaterial(Finish finish) const {
    const auto painted = [&](std::string name, std::string shader,
                             std::vector<std::string> keywords) {
      return ModelMaterial{
          .Name = name, .Shader = shader, .Textures = _textures, .Keywords = keywords};
    };
    switch (finish) {
      case Finish::Matt:
        return painted("matt", "Scenery", {});
      case Finish::CutOut:
        return painted("cut_out", "Scenery", {"_ALPHATEST_ON", "_DOUBLESIDED_ON"});
      case Finish::Glass:
        return painted("glass", "Scenery", {"_ALPHABLEND_ON", "_DOUBLESIDED_ON"});
      case Finish::Light:
        return painted("light", "Unlit", {"_ADDITIVE_ON", "_DOUBLESIDED_ON"});
      case Finish::Screen:
        return {.Name = "screen", .Shader = "Unlit"};
      case Finish::Whirl:
        return {
            .Name = "whirl", .Shader = "Portal", .Keywords = {"_ALPHABLEND_ON", "_DOUBLESIDED_ON"}};
      case Finish::Water:
        return {.Name = "water", .Shader = "Water"};
    }
  }

  void AddCollider(int part) {
    MeshData mesh{.Name = "COL_" + (part == 0 ? "body" : _kit.Nodes[part].Name)};
    for (const Patch& patch : _kit.Colliders) {
      if (patch.Part != part) continue;
      for (const int corner : patch.Triangles())
        mesh.Indices.push_back(mesh.Positions.size() + corner);
      for (const Point& point : patch.Points) {
        mesh.Positions.push_back(Into(_kit.Nodes[part].Pivot, point.Position));
      }
    }
    if (mesh.Indices.empty()) return;
    ModelNode node{
        .Name = mesh.Name, .Parent = _nodes[part], .Materials = {MaterialFor(Finish::Matt)}};
    // The node has copied the name by now, as the mesh is moved away here.
    node.Mesh = _model.Add(std::move(mesh));
    _model.Add(std::move(node));
  }

  const Kit& _kit;
  const ModelOptions& _options;
  Atlas _atlas;
  ModelData _model;
  std::vector<int> _nodes;  // of the kit's parts
  std::map<std::string, int> _textures;
  std::map<Finish, int> _materials;
};

}  // namespace

ModelData MakeModel(Kit kit, const ModelOptions& options) {
  // The kit comes by value because baking lights its points and takes out patches. This has to
  // happen before `Maker` reads it; a reach of zero leaves the baking out.
  if (options.BakeReach > 0) Baker(kit, options.BakeReach, options.IsOpenAir).Bake(kit);
  return Maker(kit, options).Make();
}

}  // namespace Zorvan::Studio
