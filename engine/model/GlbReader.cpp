/*
 * Builds a ModelData from the bytes of a binary glTF file. GlbReader goes through materials,
 * nodes, meshes and animations in that order, because each step looks up what an earlier one
 * stored: meshes name bones and materials, and tracks need the blend shapes of a node's mesh.
 * _places leads from the file's nodes to the model's, while _images and _meshes keep shared
 * pictures and geometry from being added twice. ReadGlb runs it once and checks the finished model
 * as a whole.
 */
#include <algorithm>
#include <array>
#include <map>

#include "engine/assets/AssetError.h"
#include "engine/model/Glb.h"
#include "engine/model/GlbFormat.h"
#include "engine/model/GlbMeshReader.h"
#include "engine/render/Material.h"

namespace Zorvan {

namespace {

constexpr std::size_t MostNodes = 50000;
// AddNode calls itself for each child, so this also bounds the stack it uses.
constexpr int MostDepth = 128;

float FloatOf(const JsonValue& value, float otherwise = 0) {
  // The bounds also keep a later cast to int, as for the render queue, within its range.
  return static_cast<float>(std::clamp(value.Number(otherwise), -1e9, 1e9));
}

// A short list keeps the given defaults for the rest, and a long one is cut: [0.5, 0.5] over four
// ones gives 0.5, 0.5, 1, 1.
template <std::size_t N>
std::array<float, N> Floats(const JsonValue& list, std::array<float, N> values) {
  for (std::size_t i = 0; i < std::min(N, list.Items().size()); ++i) {
    values[i] = FloatOf(list.Items()[i]);
  }
  return values;
}

// Alpha has no curve, so it is passed on as it is. A missing list gives opaque white.
Color LinearColor(const JsonValue& list) {
  const auto [r, g, b, a] = Floats<4>(list, {1, 1, 1, 1});
  return {Color::LinearToGamma(r), Color::LinearToGamma(g), Color::LinearToGamma(b), a};
}

// A curve with tangents, as straight pieces.
void Straighten(std::vector<float>& times, std::vector<float>& values, std::size_t width) {
  constexpr int Pieces = 4;
  std::vector<float> newTimes, newValues;
  for (std::size_t key = 0; key < times.size(); ++key) {
    // The last key is its own successor. It has a span of 0 and yields one piece, so 3 keys become
    // 4 + 4 + 1 = 9.
    const std::size_t next = std::min(key + 1, times.size() - 1);
    const float span = times[next] - times[key];
    // Each key holds three groups of `width` numbers: the arriving tangent, the value and the
    // leaving tangent. The + 1 skips to the value, so the leaving tangent lies just behind it and
    // the arriving one just before.
    const float *from = &values[(key * 3 + 1) * width], *to = &values[(next * 3 + 1) * width];
    const float *leaving = from + width, *arriving = to - width;
    for (int piece = 0; piece < (next == key ? 1 : Pieces); ++piece) {
      // The cubic Hermite curve, with tangents per second and so scaled by the span. From 0 to 1
      // in one second with both tangents 1, t = 0.25 gives 0.15625 + 0.09375 = 0.25, a straight
      // line as it should be.
      const float t = static_cast<float>(piece) / Pieces, blend = t * t * (3 - 2 * t);
      newTimes.push_back(times[key] + span * t);
      for (std::size_t i = 0; i < width; ++i) {
        newValues.push_back(from[i] + (to[i] - from[i]) * blend +
                            span * t * (1 - t) * (leaving[i] * (1 - t) - arriving[i] * t));
      }
    }
  }
  times = std::move(newTimes);
  values = std::move(newValues);
}

class GlbReader {
 public:
  explicit GlbReader(std::string_view file) : _file(file), _json(_file.Json()) {}

  ModelData Read() {
    // A file that requires an extension can't be read rightly without it, so all but these two are
    // refused.
    for (const JsonValue& needed : _json["extensionsRequired"].Items()) {
      if (needed.Text() == "KHR_mesh_quantization" || needed.Text() == "KHR_materials_unlit")
        continue;
      throw AssetError("it needs the extension " + needed.Text().substr(0, 60));
    }
    // Adds one material for each of the file's, in order, so that the file's material numbers hold
    // in the model too.
    for (const JsonValue& material : _json["materials"].Items()) AddMaterial(material);
    AddNodes();
    // Waits until all nodes have their places, since a joint may name a node further on. AddMesh
    // adds no nodes, so the reference to this one stays good.
    for (std::size_t i = 0; i < _places.size(); ++i) {
      if (_places[i] >= 0) AddMesh(_json["nodes"].Items()[i], _model.Nodes[_places[i]]);
    }
    // The second list holds animations in which the writer found no track that the format can
    // express.
    for (const JsonValue* list : {&_json["animations"], &_json["extras"]["animations"]}) {
      for (const JsonValue& animation : list->Items()) AddAnimation(animation);
    }
    _model.Setup = _json["extras"]["setup"].Text();
    return std::move(_model);
  }

 private:
  // Of a texture of the file, or of a key.
  int ImageOf(const JsonValue& texture) {
    const JsonValue& source =
        texture.IsText() ? texture : _file.Item("textures", texture)["source"];
    // Written as JSON, text keeps its quotes, so the key "3" and the image number 3 are not mixed
    // up.
    std::string name = source.Write();
    // Any number of materials can have the same one.
    _file.Spend(name.size());
    const auto [known, isNew] = _images.try_emplace(std::move(name));
    if (!isNew) return known->second;
    if (source.IsText()) return known->second = _model.Add(ModelImage{.Key = source.Text()});
    const JsonValue& image = _file.Item("images", source);
    if (image["bufferView"].IsNull()) throw AssetError("a picture lies outside the file");
    const std::string_view bytes = _file.View(image["bufferView"]);
    _file.Spend(bytes.size());
    // The bytes are copied, so the model does not depend on the file's memory.
    return known->second = _model.Add(ModelImage{image["name"].Text(), std::string(bytes), {}});
  }

  void AddMaterial(const JsonValue& json) {
    ModelMaterial material{.Name = json["name"].Text()};
    const JsonValue& extras = json["extras"];
    // A material with a shader in its extras was written by us, and the extras hold all of it. For
    // any other the standard fields are read first, and what extras there are then go on top.
    if (!extras["shader"].IsText()) ReadForeignMaterial(json, material);
    if (extras["shader"].IsText()) material.Shader = extras["shader"].Text();
    for (const auto& [name, value] : extras["floats"].Members()) {
      material.Floats[name] = FloatOf(value);
    }
    for (const auto& [name, value] : extras["colors"].Members()) {
      // Taken without the curve, unlike LinearColor, because the writer puts these into the extras
      // as they are.
      const auto [r, g, b, a] = Floats<4>(value, {1, 1, 1, 1});
      material.Colors[name] = {r, g, b, a};
    }
    for (const auto& [name, value] : extras["vectors"].Members()) {
      const auto [x, y, z, w] = Floats<4>(value, {});
      material.Vectors[name] = {x, y, z, w};
    }
    for (const auto& [name, at] : extras["textures"].Members())
      material.Textures[name] = ImageOf(at);
    for (const JsonValue& word : extras["keywords"].Items())
      material.Keywords.push_back(word.Text());
    for (const auto& [name, value] : extras["tags"].Members()) material.Tags[name] = value.Text();
    // Without a number here the queue stays unset, which the writer tells apart from a queue of 0.
    if (extras["queue"].IsNumber())
      material.RenderQueue = static_cast<int>(FloatOf(extras["queue"]));
    _model.Add(std::move(material));
  }

  void ReadForeignMaterial(const JsonValue& json, ModelMaterial& material) {
    const JsonValue& surface = json["pbrMetallicRoughness"];
    material.Shader = json["extensions"]["KHR_materials_unlit"].IsNull() ? "Scenery" : "Unlit";
    material.Colors["_Color"] = LinearColor(surface["baseColorFactor"]);
    if (const JsonValue& glow = json["emissiveFactor"]; !glow.IsNull()) {
      material.Colors["_EmissionColor"] = LinearColor(glow);
    }
    if (const JsonValue& main = surface["baseColorTexture"]["index"]; main.IsNumber()) {
      material.Textures["_MainTex"] = ImageOf(main);
    }
    if (const JsonValue& glow = json["emissiveTexture"]["index"]; glow.IsNumber()) {
      material.Textures["_EmissionMap"] = ImageOf(glow);
    }
    if (json["alphaMode"].Text() == "BLEND") material.Keywords.emplace_back(Material::AlphaBlend);
    if (json["alphaMode"].Text() == "MASK") {
      material.Keywords.emplace_back(Material::AlphaTest);
      material.Floats["_Cutoff"] = FloatOf(json["alphaCutoff"], 0.5f);
    }
    if (json["doubleSided"].Flag()) material.Keywords.emplace_back(Material::DoubleSided);
  }

  void AddNodes() {
    const JsonValue::List& nodes = _json["nodes"].Items();
    if (nodes.size() > MostNodes) throw AssetError("it has too many nodes");
    // -1 marks a node that the scene does not reach. Its mesh is not read, and NodeOf refuses to
    // name it.
    _places.assign(nodes.size(), -1);
    if (_json["scenes"].Items().empty()) return;
    // A file with scenes that names none as its main one gets the first.
    const JsonValue& scene = _file.Item("scenes", _json["scene"].Number(0));
    for (const JsonValue& root : scene["nodes"].Items()) AddNode(root, -1, 0);
  }

  void AddNode(const JsonValue& place, int parent, int depth) {
    const int inFile = _file.PlaceIn("nodes", place);
    // A node gets its place before its children are visited, so both a second parent and a circle
    // end here.
    if (_places[inFile] >= 0) throw AssetError("its nodes are no tree");
    if (depth > MostDepth) throw AssetError("its nodes are nested too deeply");
    const JsonValue& json = _file.Item("nodes", place);
    ModelNode node{.Name = json["name"].Text(), .Parent = parent};
    if (node.Name.empty()) node.Name = "node" + std::to_string(inFile);
    // A matrix takes the place of the three separate parts, which are then not looked at.
    if (json["matrix"].IsNull()) {
      const auto p = Floats<3>(json["translation"], {}), s = Floats<3>(json["scale"], {1, 1, 1});
      const auto q = Floats<4>(json["rotation"], {0, 0, 0, 1});
      node.Position = Glb::Mirrored(Vector3{p[0], p[1], p[2]});
      node.Rotation = Glb::Mirrored(Quaternion{q[0], q[1], q[2], q[3]}).Normalized();
      node.Scale = {s[0], s[1], s[2]};
    } else {
      Matrix4 matrix;
      std::ranges::copy(Floats<16>(json["matrix"], {}), matrix.M);
      // Mirrored before it is taken apart, so that position, rotation and scale all come out in
      // our space.
      Glb::Mirrored(matrix).Decompose(node.Position, node.Rotation, node.Scale);
    }
    for (const auto& [name, value] : json["extras"].Members()) {
      node.Extras[name] = value.IsText() ? value.Text() : value.Write();
    }
    // Stored before going down, since the children need this place as their parent. A parent thus
    // stands before its children in the model, as the writer's AddNodes needs.
    const int own = _places[inFile] = _model.Add(std::move(node));
    for (const JsonValue& child : json["children"].Items()) AddNode(child, own, depth + 1);
  }

  int NodeOf(const JsonValue& place) const {
    const int node = _places[_file.PlaceIn("nodes", place)];
    if (node < 0) throw AssetError("it names a node that is not in its scene");
    return node;
  }

  void AddMesh(const JsonValue& json, ModelNode& node) {
    if (json["mesh"].IsNull()) return;
    const JsonValue& mesh = _file.Item("meshes", json["mesh"]);
    const JsonValue& skin =
        json["skin"].IsNull() ? json["skin"] : _file.Item("skins", json["skin"]);
    // In the order of the joints, which is also that of the bind poses and of the bone numbers in
    // the vertices.
    for (const JsonValue& joint : skin["joints"].Items()) node.Bones.push_back(NodeOf(joint));
    // The root bone in our extras comes second and so wins over the format's own "skeleton".
    for (const JsonValue* root : {&skin["skeleton"], &skin["extras"]["rootBone"]}) {
      if (!root->IsNull()) node.RootBone = NodeOf(*root);
    }
    // Meshes that differ only in their materials are one.
    std::string geometry = mesh["name"].Text() + json["skin"].Write();
    for (const JsonValue& primitive : mesh["primitives"].Items()) {
      const JsonValue& material = primitive["material"];
      node.Materials.push_back(material.IsNull() ? -1 : _file.PlaceIn("materials", material));
      for (const char* part : {"attributes", "indices", "mode", "targets"}) {
        geometry += primitive[part].Write();
      }
    }
    // Counted for each node, even if its mesh is already known, since each builds this text and
    // its own list of bones.
    _file.Spend(geometry.size() + node.Bones.size() * sizeof(Matrix4));
    // Done before the lookup, as a mesh that is already known may come with other materials here.
    if (!node.Bones.empty()) DressUp(node.Materials);
    const auto [known, isNew] = _meshes.try_emplace(std::move(geometry));
    if (isNew) known->second = _model.Add(GlbMeshReader(_file).Read(mesh, skin));
    node.Mesh = known->second;
  }

  // Other tools know nothing of our shaders. What moves with a skeleton is a person or their clothes.
  void DressUp(const std::vector<int>& materials) {
    // The change is made to the material itself, so everything else that uses it is changed too.
    // An unlit material stays unlit.
    for (const int place : materials) {
      if (place < 0 || _json["materials"].Items()[place]["extras"]["shader"].IsText()) continue;
      ModelMaterial& material = _model.Materials[place];
      if (material.Shader == "Scenery") material.Shader = "Toon";
    }
  }

  // `lanes` values lie side by side for each key: one for each blend shape.
  AnimationTrack ReadTrack(const JsonValue& sampler, std::string path, const JsonValue& target,
                           std::size_t lanes = 1) {
    // The place in this table is the value of the TrackKind, so the two must keep the same order.
    const auto kind = std::ranges::find(Glb::TrackTargets, target.Text());
    if (kind == std::end(Glb::TrackTargets)) throw AssetError("a track moves nothing known");
    AnimationTrack track{.Path = std::move(path),
                         .Kind = static_cast<TrackKind>(kind - Glb::TrackTargets),
                         .Times = _file.Floats(sampler["input"], 1),
                         .IsStepped = sampler["interpolation"].Text() == "STEP"};
    _file.Spend(track.Path.size());
    track.Values = _file.Floats(sampler["output"], track.Width());
    const bool isCurve = sampler["interpolation"].Text() == "CUBICSPLINE";
    const std::size_t width = track.Width() * lanes;
    // Ten rotation keys need 40 numbers, or 120 as a curve with two tangents each. Straighten
    // reads without checks of its own and relies on this one.
    if (track.Values.size() != track.Times.size() * width * (isCurve ? 3 : 1)) {
      throw AssetError("a track has not one value for each time");
    }
    if (isCurve) Straighten(track.Times, track.Values, width);
    Glb::Mirror(track);
    return track;
  }

  void AddChannel(const JsonValue& channel, const JsonValue::List& samplers,
                  std::vector<AnimationTrack>& tracks) {
    const JsonValue& target = channel["target"];
    if (target["node"].IsNull()) return;
    const int node = NodeOf(target["node"]);
    const double place = channel["sampler"].Number(-1);
    // Compared as a double, before the cast, so that a number too large for the integer is caught
    // here. A missing sampler counts as -1.
    if (place < 0 || place >= static_cast<double>(samplers.size())) {
      throw AssetError("a track has no keys");
    }
    const JsonValue& sampler = samplers[static_cast<std::size_t>(place)];
    // The writer notes the track's own path here. It is preferred to one built from the node's
    // place in the tree.
    const JsonValue& given = channel["extras"]["path"];
    const std::string path = given.IsText() ? given.Text() : _model.PathOf(node);
    if (target["path"].Text() != "weights") {
      tracks.push_back(ReadTrack(sampler, path, target["path"]));
      return;
    }
    const int mesh = _model.Nodes[node].Mesh;
    // Weights for a node without blend shapes would move nothing, so the channel is dropped.
    if (mesh < 0 || _model.Meshes[mesh].BlendShapes.empty()) return;
    const std::vector<BlendShape>& shapes = _model.Meshes[mesh].BlendShapes;
    const AnimationTrack all = ReadTrack(sampler, path, target["path"], shapes.size());
    for (std::size_t shape = 0; shape < shapes.size(); ++shape) {
      _file.Spend(path.size() + shapes[shape].Name.size());
      AnimationTrack track{path, all.Kind, shapes[shape].Name, all.Times, {}, all.IsStepped};
      // Every shapes.size()-th value belongs to one shape. With two shapes the values run a0, b0,
      // a1, b1, so shape 1 takes places 1 and 3. A weight of 0.5 in the file is 50 in the model.
      for (std::size_t i = shape; i < all.Values.size(); i += shapes.size()) {
        track.Values.push_back(all.Values[i] * 100);
      }
      tracks.push_back(std::move(track));
    }
  }

  void AddAnimation(const JsonValue& json) {
    ModelAnimation animation{.Name = json["name"].Text()};
    for (const JsonValue& channel : json["channels"].Items()) {
      AddChannel(channel, json["samplers"].Items(), animation.Tracks);
    }
    // Tracks the writer could not express as channels. Their blend shape weights were stored in
    // our own scale, so they are not multiplied by 100 here.
    for (const JsonValue& own : json["extras"]["tracks"].Items()) {
      animation.Tracks.push_back(ReadTrack(own["sampler"], own["path"].Text(), own["target"]));
      animation.Tracks.back().Shape = own["shape"].Text();
    }
    for (const JsonValue& event : json["extras"]["events"].Items()) {
      animation.Events.push_back({FloatOf(event["time"]), event["name"].Text(),
                                  FloatOf(event["number"]), event["text"].Text()});
    }
    _model.Animations.push_back(std::move(animation));
  }

  // Must be declared before _json, which refers into it: members are set up in the order of their
  // declaration.
  GlbFile _file;
  const JsonValue& _json;
  ModelData _model;
  // For each of the file's nodes, its place in the model.
  std::vector<int> _places;
  // By the source as JSON text, a picture's number or its key.
  std::map<std::string, int> _images;
  std::map<std::string, int> _meshes;
};

}  // namespace

ModelData ReadGlb(std::string_view file) {
  // Places and sizes in the file were checked while reading; this looks at the finished model as a
  // whole.
  ModelData model = GlbReader(file).Read();
  if (const std::string fault = model.Fault(); !fault.empty()) throw AssetError(fault);
  return model;
}

}  // namespace Zorvan
