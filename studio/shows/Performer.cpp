/*
 * Puts a body and the parts of an outfit together into one model. Costumed steers a Fitting, which
 * loads the body, hides what clothes cover, paints the skin, sews on the parts and at last hands
 * the figure over. Sewing appends a part's images, materials and meshes and shifts their indices.
 * Clothes share the body's nodes by name and so move with its bones, while a hat or a prop hangs
 * from an attach point.
 */
#include "studio/shows/Performer.h"

#include <algorithm>
#include <map>
#include <optional>

#include "engine/model/Glb.h"

namespace Zorvan::Studio {

namespace {

constexpr const char* Body = "ch004_bdy_001";
// Whoever stands by the stage sees their fine level and ink lines; the whole hall would pay for
// more.
constexpr const char* FarDistance = "14";

// "root model=avatar/hair/bob" has the value "avatar/hair/bob" for "model=".
std::optional<std::string> ValueIn(const std::string& lines, const std::string& name) {
  const std::size_t at = lines.find(name);
  if (at == lines.npos) return std::nullopt;
  const std::size_t first = at + name.size();
  // With no space or line end after it, the value runs to the end of the text, since npos less
  // `first` is more than what is left.
  return lines.substr(first, lines.find_first_of(" \n", first) - first);
}

class Fitting {
 public:
  explicit Fitting(const Work& work) : _work(work) {
    _figure = ReadGlb(_work.Read(std::string("Avatar/") + Body + ".glb"));
    _figure.Setup.clear();
  }

  // A part in a colour of the palette is a few lines that name its model and its picture.
  void Wear(const std::string& key, const std::string& attachPoint = {}) {
    const std::string path = "Avatar/" + key;
    std::string model = path + ".glb", picture;
    if (const auto lines = TryRead(path + ".thing")) {
      model = "Avatar/" + ValueIn(*lines, "model=").value() + ".glb";
      if (const auto color = ValueIn(*lines, "_MainTex=@"))
        picture = _work.Read("Avatar/" + *color);
    }
    ModelData part = ReadGlb(_work.Read(model));
    if (!picture.empty()) {
      // The picture replaces every image of the part; only the names stay.
      for (ModelImage& image : part.Images) image = {.Name = image.Name, .File = picture};
    }
    Sew(part, attachPoint);
  }

  void Cover(const std::string& mesh) {
    const int node = _figure.FindNode(mesh);
    // Takes off the mesh but leaves the node, because parents and bones refer to its place in the
    // list. An unknown name does nothing.
    if (node >= 0) Undress(_figure.Nodes[node]);
  }

  void Tan(const std::string& skin) {
    for (ModelMaterial& material : _figure.Materials) {
      if (material.Name != "bdy" && material.Name != "hed") continue;
      const auto found = material.Textures.find("_MainTex");
      if (found == material.Textures.end()) continue;
      _figure.Images[found->second] = {.Name = material.Name,
                                       .File = _work.Read("Avatar/avatar/skin/ch004_" +
                                                          material.Name + "_" + skin + "_col.png")};
    }
  }

  // Without the meshes that nobody sees.
  ModelData Finish() {
    std::vector<MeshData> meshes;
    for (ModelNode& node : _figure.Nodes) {
      if (node.Mesh < 0) continue;
      // Moved, so two nodes must not share a mesh; Sew gives each node its own copy. Nodes with
      // meshes 0, 2 and 5 end up with 0, 1 and 2, and what no node uses is left behind.
      meshes.push_back(std::move(_figure.Meshes[node.Mesh]));
      node.Mesh = static_cast<int>(meshes.size()) - 1;
      node.Extras["farDistance"] = FarDistance;
    }
    _figure.Meshes = std::move(meshes);
    return std::move(_figure);
  }

 private:
  std::optional<std::string> TryRead(const std::string& path) const {
    try {
      return _work.Read(path);
    } catch (const std::exception&) {
      return std::nullopt;
    }
  }

  static void Undress(ModelNode& node) {
    node.Mesh = node.RootBone = -1;
    node.Materials.clear();
    node.Bones.clear();
  }

  void Sew(const ModelData& part, const std::string& attachPoint) {
    // Taken before anything is appended: if the figure has 3 images, image 0 of the part becomes
    // 3.
    const int images = static_cast<int>(_figure.Images.size());
    const int materials = static_cast<int>(_figure.Materials.size());
    std::ranges::copy(part.Images, std::back_inserter(_figure.Images));
    for (ModelMaterial material : part.Materials) {
      for (auto& [name, image] : material.Textures) image += images;
      _figure.Add(std::move(material));
    }
    // Bones and meshes take the place of those of the same name.
    std::vector<int> places;
    for (const ModelNode& node : part.Nodes) {
      ModelNode own = node;
      // Looks up the parent in `places`, so a part must list parents before their children.
      own.Parent = node.Parent >= 0      ? places[node.Parent]
                   : attachPoint.empty() ? -1
                                         : _figure.FindNode(attachPoint);
      // With an attach point no names are matched, so a hat's nodes never take the place of the
      // body's. A matched node keeps the figure's own data apart from mesh, materials and bones.
      int place = attachPoint.empty() ? _figure.FindNode(node.Name) : -1;
      if (place < 0) {
        Undress(own);
        place = _figure.Add(std::move(own));
      }
      places.push_back(place);
      if (node.Mesh < 0) continue;
      ModelNode& shown = _figure.Nodes[place];
      shown.Mesh = _figure.Add(part.Meshes[node.Mesh]);
      shown.Materials = node.Materials;
      for (int& material : shown.Materials) material += materials;
    }
    // A second pass, because a bone may come later in the list than the mesh that uses it, and
    // `places` is complete only now.
    for (std::size_t i = 0; i < part.Nodes.size(); ++i) {
      const ModelNode& node = part.Nodes[i];
      if (node.Mesh < 0) continue;
      ModelNode& shown = _figure.Nodes[places[i]];
      shown.Bones.clear();
      for (const int bone : node.Bones) shown.Bones.push_back(places[bone]);
      shown.RootBone = node.RootBone < 0 ? -1 : places[node.RootBone];
    }
    if (part.Setup.find("ClipPlayer") == part.Setup.npos) _figure.Setup += part.Setup;
  }

  const Work& _work;
  ModelData _figure;
};

}  // namespace

ModelData Costumed(const Work& work, const Outfit& outfit, const std::string& prop) {
  Fitting fitting(work);
  // Covering comes before Wear, so that a part with a node "torso_obj" can fill it again. Tan
  // comes before it too and so paints only the body's own materials.
  for (const char* mesh : {"torso_obj", "hip_obj", "foot_obj"}) fitting.Cover(mesh);
  for (const std::string& mesh : outfit.Covered) fitting.Cover(mesh);
  fitting.Tan(outfit.Skin);
  for (const std::string& part : outfit.Parts) fitting.Wear("avatar/" + part);
  if (!outfit.Hat.empty()) fitting.Wear("avatar/" + outfit.Hat, "head_attach");
  if (!prop.empty()) fitting.Wear(prop, "hand_attach_R");
  return fitting.Finish();
}

std::vector<std::string> WardrobeOf(const Outfit& outfit) {
  std::vector<std::string> works{Body, "avatar/skin/ch004_skn_" + outfit.Skin};
  for (const std::string& part : outfit.Parts) works.push_back("avatar/" + part);
  if (!outfit.Hat.empty()) works.push_back("avatar/" + outfit.Hat);
  return works;
}

}  // namespace Zorvan::Studio
