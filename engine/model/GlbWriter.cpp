/*
 * Writes a ModelData as a binary glTF file, in such a way that ReadGlb can get back what the
 * format itself can't hold. Two buffers grow together: _binary takes the raw numbers, and _json
 * describes them. Most Add methods append to one or both and return the place of the new item,
 * which the caller puts into its own JSON. Images come before materials, which look them up in
 * _textures, while materials and nodes keep the model's order so that its numbers can be written
 * unchanged. Packed joins both parts last, and WriteGlb checks the model before any of this.
 */
#include <algorithm>
#include <cstring>
#include <map>
#include <set>
#include <span>

#include "engine/assets/AssetError.h"
#include "engine/json/JsonValue.h"
#include "engine/model/Glb.h"
#include "engine/model/GlbFormat.h"
#include "engine/render/Material.h"

namespace Zorvan {

namespace {

using namespace Glb;
using JsonList = JsonValue::List;
using Members = JsonValue::Object;

enum Target { NoTarget = 0, Vertices = 34962, Indices = 34963 };

JsonValue ListOf(Vector3 v) {
  return JsonList{v.X, v.Y, v.Z};
}

// The result's type is what `change` returns, so a list of colours can become one of arrays of
// 16-bit numbers.
template <class T, class F>
auto Each(const std::vector<T>& items, F change) {
  std::vector<std::invoke_result_t<F, const T&>> changed;
  changed.reserve(items.size());
  for (const T& item : items) changed.push_back(change(item));
  return changed;
}

std::vector<Vector3> AllMirrored(const std::vector<Vector3>& vectors) {
  return Each(vectors, [](Vector3 v) { return Mirrored(v); });
}

// The format wants each bone once, a sum of 1, and bone 0 where there is no weight.
BoneWeights Tidied(BoneWeights skin) {
  float sum = 0;
  for (int i = 0; i < 4; ++i) {
    // The sum is taken before a repeated bone is merged. Merging only moves weight to an earlier
    // slot, so the sum stays right. Bones 5, 5, 2, 0 with weights 0.5, 0.25, 0.25, 0 end as 5, 0,
    // 2, 0 with 0.75, 0, 0.25, 0.
    sum += skin.Weights[i] = std::max(0.0f, skin.Weights[i]);
    for (int j = 0; j < i; ++j) {
      if (skin.Bones[j] == skin.Bones[i]) skin.Weights[j] += std::exchange(skin.Weights[i], 0);
    }
  }
  if (sum <= 0) return {};
  for (int i = 0; i < 4; ++i) {
    // Bones are set to 0 only in this second loop. Doing so in the first would make an emptied
    // slot look like a repeat of a real bone 0.
    skin.Weights[i] /= sum;
    if (skin.Weights[i] == 0) skin.Bones[i] = 0;
  }
  return skin;
}

class GlbWriter {
 public:
  explicit GlbWriter(const ModelData& model) : _model(model) {}

  std::string Write(const std::function<void(JsonValue&)>& extend) {
    _json.At("asset") = Members{{"version", "2.0"}, {"generator", "Zorvan studio"}};
    for (const ModelImage& image : _model.Images) _textures.push_back(AddImage(image));
    for (const ModelMaterial& material : _model.Materials) AddMaterial(material);
    AddNodes();
    for (const ModelAnimation& animation : _model.Animations) AddAnimation(animation);
    if (!_model.Setup.empty()) _json.At("extras").At("setup") = _model.Setup;
    // All views lie in this one buffer, number 0. Its length is known only now that nothing more
    // is appended.
    if (!_binary.empty()) _json.At("buffers").Push(Members{{"byteLength", _binary.size()}});
    // The caller sees the finished description and may add to it, but must do so before it is
    // turned into text.
    if (extend) extend(_json);
    return Packed();
  }

 private:
  int AddView(std::string_view bytes, Target target) {
    // The offset is taken before the bytes go in, and the length leaves out the padding.
    JsonValue view =
        Members{{"buffer", 0}, {"byteOffset", _binary.size()}, {"byteLength", bytes.size()}};
    if (target != NoTarget) view.At("target") = static_cast<int>(target);
    _binary += bytes;
    // Rounds up to a multiple of 4, so that the next view starts where 4-byte numbers may lie: 5
    // bytes become (5 + 3) / 4 * 4 = 8.
    _binary.resize((_binary.size() + 3) / 4 * 4);
    return _json.At("bufferViews").Push(std::move(view));
  }

  template <class T>
  int AddAccessor(const std::vector<T>& items, ComponentType component, int width, Target target,
                  Members more = {}) {
    // The items are copied as they lie in memory, so T must consist of nothing but `width` numbers
    // of the given type, without gaps.
    const std::string_view bytes(reinterpret_cast<const char*>(items.data()),
                                 items.size() * sizeof(T));
    const std::size_t size = component == UInt8 ? 1 : component == UInt16 ? 2 : 4;
    more.insert(more.end(), {{"bufferView", AddView(bytes, target)},
                             {"componentType", static_cast<int>(component)},
                             {"count", bytes.size() / size / width},
                             {"type", TypeOfWidth(width)}});
    return _json.At("accessors").Push(std::move(more));
  }

  int AddPositions(const std::vector<Vector3>& ours) {
    const std::vector<Vector3> positions = AllMirrored(ours);
    // The list must not be empty. The bounds are taken after mirroring, as X from 1 to 3 becomes
    // -3 to -1 and its ends change places.
    Vector3 min = positions[0], max = min;
    for (const Vector3& position : positions) {
      min = Vector3::Min(min, position);
      max = Vector3::Max(max, position);
    }
    return AddAccessor(positions, Float, 3, Vertices, {{"min", ListOf(min)}, {"max", ListOf(max)}});
  }

  // A place among the file's textures, or the key of a picture outside it.
  JsonValue AddImage(const ModelImage& image) {
    // The text ends up among a material's textures, where the reader knows a key from a place by
    // its type.
    if (image.File.empty()) return image.Key;
    const char* type = image.File.starts_with("\x89PNG") ? "image/png" : "image/jpeg";
    const int view = AddView(image.File, NoTarget);
    const int source = _json.At("images").Push(
        Members{{"name", image.Name}, {"mimeType", type}, {"bufferView", view}});
    return _json.At("textures").Push(Members{{"source", source}});
  }

  // The extras hold all of it; the rest is for other programs.
  void AddMaterial(const ModelMaterial& material) {
    JsonValue extras = Members{{"shader", material.Shader}};
    for (const auto& [name, value] : material.Floats) extras.At("floats").At(name) = value;
    for (const auto& [name, c] : material.Colors) {
      extras.At("colors").At(name) = JsonList{c.R, c.G, c.B, c.A};
    }
    for (const auto& [name, v] : material.Vectors) {
      extras.At("vectors").At(name) = JsonList{v.X, v.Y, v.Z, v.W};
    }
    for (const auto& [name, at] : material.Textures) extras.At("textures").At(name) = _textures[at];
    for (const std::string& keyword : material.Keywords) extras.At("keywords").Push(keyword);
    for (const auto& [name, value] : material.Tags) extras.At("tags").At(name) = value;
    if (material.RenderQueue) extras.At("queue") = *material.RenderQueue;

    // The format takes a missing factor as 1, which would make everything look like metal in other
    // programs.
    JsonValue surface = Members{{"metallicFactor", 0}};
    if (const auto found = material.Colors.find("_Color"); found != material.Colors.end()) {
      const Color c = found->second;
      // The format wants linear parts from 0 to 1, so brighter colours are cut here. Their full
      // values are in the extras.
      for (const float part : {GammaToLinear(c.R), GammaToLinear(c.G), GammaToLinear(c.B), c.A}) {
        surface.At("baseColorFactor").Push(std::clamp(part, 0.0f, 1.0f));
      }
    }
    // A picture outside the file is a text here and has no texture number to refer to, so it is
    // left to the extras.
    if (const JsonValue& main = extras["textures"]["_MainTex"]; main.IsNumber()) {
      surface.At("baseColorTexture").At("index") = main;
    }
    const auto has = [&](std::string_view word) {
      return std::ranges::count(material.Keywords, word) > 0;
    };
    // The format knows no additive blending, so BLEND stands in for it. The keyword in the extras
    // still tells them apart.
    const bool isBlended = has(Material::AlphaBlend) || has(Material::Additive);
    _json.At("materials")
        .Push(Members{{"name", material.Name},
                      {"pbrMetallicRoughness", surface},
                      {"alphaMode", isBlended                  ? "BLEND"
                                    : has(Material::AlphaTest) ? "MASK"
                                                               : "OPAQUE"},
                      {"doubleSided", has(Material::DoubleSided)},
                      {"extras", extras}});
  }

  JsonValue AddAttributes(const MeshData& mesh) {
    JsonValue attributes = Members{{"POSITION", AddPositions(mesh.Positions)}};
    const auto add = [&](const char* name, const auto& items, ComponentType component, int width,
                         Members more = {}) {
      // The format allows no accessor with a count of 0, so what the mesh lacks is left out. The
      // reader leaves its list empty in turn.
      if (items.empty()) return;
      attributes.At(name) = AddAccessor(items, component, width, Vertices, std::move(more));
    };
    const auto unit = [](Vector3 normal) {
      // The format wants a length of 1, which a normal of zero can't be given, so it points up
      // instead.
      return normal.Normalized() == Vector3{} ? Vector3::Up() : Mirrored(normal.Normalized());
    };
    // 16 bits keep every one of the 256 steps of the gamma space apart.
    const auto linear = [](Color c) {
      const auto wide = [](float part) { return static_cast<std::uint16_t>(part * 65535 + 0.5f); };
      return std::array{wide(GammaToLinear(c.R)), wide(GammaToLinear(c.G)),
                        wide(GammaToLinear(c.B)), wide(c.A)};
    };
    // Tidied once and then split in two, so that joints and weights agree about which slots are
    // empty.
    const std::vector<BoneWeights> skin = Each(mesh.Skin, Tidied);
    add("NORMAL", Each(mesh.Normals, unit), Float, 3);
    add("TEXCOORD_0", Each(mesh.Uvs, [](Vector2 uv) { return Vector2{uv.X, 1 - uv.Y}; }), Float, 2);
    // "normalized" has the 16-bit numbers read as 0 to 1. The two byte attributes below go without
    // it, as the reader wants their plain values from 0 to 255.
    add("COLOR_0", Each(mesh.Colors, linear), UInt16, 4, {{"normalized", true}});
    add("JOINTS_0", Each(skin, [](const BoneWeights& one) { return one.Bones; }), UInt16, 4);
    add("WEIGHTS_0", Each(skin, [](const BoneWeights& one) { return one.Weights; }), Float, 4);
    add("_BAKED", mesh.Baked, UInt8, 4);
    add("_TRAITS", mesh.Traits, UInt8, 4);
    add("_OUTLINE", AllMirrored(mesh.OutlineNormals), Float, 3);
    // The reader passes over an accessor without data, so a mesh without coordinates comes back
    // without them.
    if (mesh.Uvs.empty()) {
      // The format wants them under any texture. These have no data, which reads as all zero.
      attributes.At("TEXCOORD_0") = _json.At("accessors")
                                        .Push(Members{{"componentType", static_cast<int>(Float)},
                                                      {"count", mesh.Positions.size()},
                                                      {"type", "VEC2"}});
    }
    return attributes;
  }

  // The format knows no empty list: a triangle without area stands for one.
  int AddIndices(const MeshData& mesh, SubMesh range) {
    const auto first = mesh.Indices.begin() + range.FirstIndex;
    std::vector<std::uint32_t> indices(first, first + range.IndexCount);
    // Mirroring turns each triangle over: (0, 1, 2) is written as (0, 2, 1). The reader swaps the
    // same corners back.
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
      std::swap(indices[i + 1], indices[i + 2]);
    // The reader knows exactly these three indices and makes an empty sub-mesh of them.
    if (indices.empty()) indices = {0, 0, 0};
    // The format keeps the highest value of an index type, 65535 for 16 bits, as a mark for
    // restarting a strip. Below this count the largest index is 65533.
    if (mesh.Positions.size() >= 65535) return AddAccessor(indices, UInt32, 1, Indices);
    return AddAccessor(std::vector<std::uint16_t>(indices.begin(), indices.end()), UInt16, 1,
                       Indices);
  }

  // Without materials: those belong to the node that shows the mesh.
  JsonList AddPrimitives(const MeshData& mesh) {
    // All sub-meshes point to the same attributes and targets, so the vertices are written once.
    // The reader sees the equal text and shares them again.
    JsonValue common = Members{{"attributes", AddAttributes(mesh)}};
    for (const BlendShape& shape : mesh.BlendShapes) {
      JsonValue target = Members{{"POSITION", AddPositions(shape.PositionOffsets)}};
      // The format allows a target to change only attributes that the mesh itself has.
      if (!shape.NormalOffsets.empty() && !mesh.Normals.empty()) {
        target.At("NORMAL") = AddAccessor(AllMirrored(shape.NormalOffsets), Float, 3, Vertices);
      }
      common.At("targets").Push(std::move(target));
    }
    std::vector<SubMesh> ranges = mesh.SubMeshes;
    // A mesh without sub-meshes is written as one that spans all its indices.
    if (ranges.empty()) ranges.push_back({0, static_cast<std::uint32_t>(mesh.Indices.size())});
    JsonList primitives(ranges.size(), common);
    for (std::size_t i = 0; i < ranges.size(); ++i) {
      primitives[i].At("indices") = AddIndices(mesh, ranges[i]);
      if (i >= mesh.FarSubMeshes.size()) continue;
      primitives[i].At("extras").At("far") = AddIndices(mesh, mesh.FarSubMeshes[i]);
    }
    return primitives;
  }

  int MeshOf(const ModelNode& node) {
    // The format stores materials in the mesh, so nodes that show one mesh with different
    // materials need a glTF mesh each. Nodes that agree in both share one.
    const auto [known, isNew] = _meshes.try_emplace({node.Mesh, node.Materials});
    if (!isNew) return known->second;
    const MeshData& mesh = _model.Meshes[node.Mesh];
    if (!_primitives.contains(node.Mesh)) _primitives[node.Mesh] = AddPrimitives(mesh);
    // A copy, so that the materials of this node don't stay in the primitives kept for the next.
    // Only the description is copied; the accessors behind it are shared.
    JsonList primitives = _primitives[node.Mesh];
    for (std::size_t i = 0; i < std::min(primitives.size(), node.Materials.size()); ++i) {
      if (node.Materials[i] >= 0) primitives[i].At("material") = node.Materials[i];
    }
    JsonValue json = Members{{"name", mesh.Name}, {"primitives", std::move(primitives)}};
    for (const BlendShape& shape : mesh.BlendShapes) {
      json.At("extras").At("targetNames").Push(shape.Name);
    }
    return known->second = _json.At("meshes").Push(std::move(json));
  }

  int AddSkin(const ModelNode& node) {
    const auto poses = Each(_model.Meshes[node.Mesh].BindPoses, [](Matrix4 pose) {
      // The format demands exactly this last row, and rounding may have moved it a little.
      pose.SetRow(3, {0, 0, 0, 1});
      return Mirrored(pose);
    });
    // Bones are places in the model's list of nodes, and AddNodes writes the nodes in the same
    // order, so they serve as joints unchanged.
    JsonValue skin = Members{{"joints", JsonList(node.Bones.begin(), node.Bones.end())},
                             {"inverseBindMatrices", AddAccessor(poses, Float, 16, NoTarget)}};
    // The format's own "skeleton" must lie above all bones, which ours need not.
    if (node.RootBone >= 0) skin.At("extras").At("rootBone") = node.RootBone;
    return _json.At("skins").Push(std::move(skin));
  }

  JsonValue NodeOf(const ModelNode& node) {
    JsonValue json = Members{{"name", node.Name}};
    const Quaternion q = Mirrored(node.Rotation.Normalized());
    // Position, rotation and scale are left out when they equal what the format takes for a
    // missing one.
    if (node.Position != Vector3{}) json.At("translation") = ListOf(Mirrored(node.Position));
    if (q != Quaternion{}) json.At("rotation") = JsonList{q.X, q.Y, q.Z, q.W};
    if (node.Scale != Vector3::One()) json.At("scale") = ListOf(node.Scale);
    // A mesh without vertices is not written at all, since AddPositions needs at least one.
    if (node.Mesh >= 0 && !_model.Meshes[node.Mesh].Positions.empty()) {
      json.At("mesh") = MeshOf(node);
      if (!_model.Meshes[node.Mesh].Skin.empty()) json.At("skin") = AddSkin(node);
    }
    for (const auto& [name, value] : node.Extras) json.At("extras").At(name) = value;
    return json;
  }

  void AddNodes() {
    JsonList nodes;
    JsonValue scene = Members();
    // The size of `nodes` is the place the next node will get, so it is noted with the parent
    // before the node is appended. This needs each parent to stand before its children in the
    // model.
    for (const ModelNode& node : _model.Nodes) {
      (node.Parent < 0 ? scene.At("nodes") : nodes[node.Parent].At("children")).Push(nodes.size());
      nodes.push_back(NodeOf(node));
    }
    if (!nodes.empty()) _json.At("nodes") = std::move(nodes);
    _json.At("scenes").Push(std::move(scene));
    _json.At("scene") = 0;
  }

  JsonValue AddSampler(AnimationTrack track) {
    // The track was passed by value, so mirroring leaves the model as it is.
    Mirror(track);
    // The format wants rotations of length 1. Going four numbers at a time, each key is rewritten
    // in place.
    for (std::size_t i = 0; track.Kind == TrackKind::Rotation && i < track.Values.size(); i += 4) {
      float* key = &track.Values[i];
      const Quaternion q = Quaternion{key[0], key[1], key[2], key[3]}.Normalized();
      std::ranges::copy(std::array{q.X, q.Y, q.Z, q.W}, key);
    }
    // Tracks with the same times share one accessor. The bones of a clip are often keyed at the
    // same moments, so this saves many copies.
    const auto [times, isNew] = _times.try_emplace(track.Times);
    if (isNew) {
      times->second =
          AddAccessor(track.Times, Float, 1, NoTarget,
                      {{"min", JsonList{track.Times.front()}}, {"max", JsonList{track.Times.back()}}});
    }
    return Members{{"input", times->second},
                   {"output", AddAccessor(track.Values, Float, track.Width(), NoTarget)},
                   {"interpolation", track.IsStepped ? "STEP" : "LINEAR"}};
  }

  // What the format can't say goes into the extras: a blend shape by its name, a track of the
  // model's root, two keys at one time.
  void AddAnimation(const ModelAnimation& animation) {
    // Nothing below uses this clip. A std::invalid_argument from building it leaves as an
    // AssetError through WriteGlb.
    const AnimationClip checked(animation.Name, animation.Tracks, animation.Events);
    JsonValue json = Members{{"name", animation.Name}};
    // The format allows one channel for each node and property, so a second track for the same
    // pair goes into the extras. If this stays empty, the whole animation goes there, since one
    // without channels is not allowed.
    std::set<std::pair<int, TrackKind>> taken;
    for (const AnimationTrack& track : animation.Tracks) {
      JsonValue sampler = AddSampler(track);
      const int node = _model.FindPath(track.Path);
      const char* target = TrackTargets[static_cast<int>(track.Kind)];
      // Blend shapes are left out because a channel must carry the weights of all shapes at once,
      // while a track here has only one. The format also wants times that start at 0 or later and
      // rise strictly.
      const bool isPlain = node >= 0 && track.Kind != TrackKind::BlendShape &&
                           track.Times[0] >= 0 &&
                           std::ranges::adjacent_find(track.Times) == track.Times.end();
      // The pair is claimed only if the track is plain, so a track that goes into the extras does
      // not block a later one.
      if (isPlain && taken.emplace(node, track.Kind).second) {
        const int place = json.At("samplers").Push(std::move(sampler));
        json.At("channels")
            .Push(Members{{"sampler", place},
                          {"target", Members{{"node", node}, {"path", target}}},
                          {"extras", Members{{"path", track.Path}}}});
      } else {
        json.At("extras").At("tracks").Push(Members{{"path", track.Path},
                                                    {"target", target},
                                                    {"shape", track.Shape},
                                                    {"sampler", sampler}});
      }
    }
    for (const AnimationEvent& event : animation.Events) {
      json.At("extras").At("events").Push(Members{{"time", event.Time},
                                                  {"name", event.Name},
                                                  {"number", event.Number},
                                                  {"text", event.Text}});
    }
    (taken.empty() ? _json.At("extras") : _json).At("animations").Push(std::move(json));
  }

  std::string Packed() const {
    std::string json = _json.Write(), file;
    // Spaces are harmless at the end of JSON, and they make the binary chunk start at a multiple
    // of 4. AddView has already padded _binary.
    json.resize((json.size() + 3) / 4 * 4, ' ');
    const auto word = [&](std::size_t value) {
      // Lowest byte first, as the format wants, whatever the order of the machine.
      for (int shift = 0; shift < 32; shift += 8) file += static_cast<char>(value >> shift);
    };
    // 20 is the file's head of 12 bytes and the 8 before the JSON. With 100 bytes of JSON and 40
    // of binary data the total is 20 + 100 + 8 + 40 = 168.
    word(Magic), word(2), word(20 + json.size() + (_binary.empty() ? 0 : 8 + _binary.size()));
    word(json.size()), word(JsonChunk), file += json;
    if (!_binary.empty()) word(_binary.size()), word(BinaryChunk), file += _binary;
    return file;
  }

  const ModelData& _model;
  JsonValue _json;
  std::string _binary;
  // For each image of the model, its texture number or the key of a picture outside.
  JsonList _textures;
  // By the model's mesh, still without materials.
  std::map<int, JsonList> _primitives;
  // By mesh and materials, the place of the finished glTF mesh.
  std::map<std::pair<int, std::vector<int>>, int> _meshes;
  // By the times themselves, the place of their accessor.
  std::map<std::vector<float>, int> _times;
};

}  // namespace

std::string WriteGlb(const ModelData& model) { return WriteGlb(model, nullptr); }

std::string WriteGlb(const ModelData& model, const std::function<void(JsonValue&)>& extend) {
  // The writer follows the model's indices without checking them, so a model with a fault must not
  // get that far.
  if (const std::string fault = model.Fault(); !fault.empty()) throw AssetError(fault);
  try {
    return GlbWriter(model).Write(extend);
  } catch (const std::invalid_argument& error) {
    throw AssetError(error.what());
  }
}

}  // namespace Zorvan
