/*
 * Turns the primitives of one glTF mesh into a single MeshData whose vertex lists run side by
 * side. For each new set of attributes, AddVertices appends the positions and notes their range in
 * _last, by which Add checks and pads the other lists. AddTriangles then shifts the primitive's
 * indices into that range. A list may stay short until FillUp evens them out at the end. The bind
 * poses must come first, since they decide whether a skin is read and which bones exist.
 */
#include "engine/model/GlbMeshReader.h"

#include <algorithm>
#include <numeric>

#include "engine/assets/AssetError.h"
#include "engine/model/GlbFormat.h"

namespace Zorvan {

namespace {

constexpr double Triangles = 4, Strip = 5, Fan = 6;

Vector3 VectorAt(const float* v) {
  return Glb::Mirrored(Vector3{v[0], v[1], v[2]});
}

template <class T>
T BytesAt(const float* v) {
  // The clamp comes before the cast, since casting a float outside the integer's range has no
  // defined result. 300 becomes 255, and a fraction is cut off.
  const auto byte = [&](int i) { return static_cast<std::uint8_t>(std::clamp(v[i], 0.f, 255.f)); };
  return {byte(0), byte(1), byte(2), byte(3)};
}

// A table, since the curve is dear and districts have a colour at every vertex.
std::uint8_t GammaByte(float linear) {
  static const std::vector<std::uint8_t> table = [] {
    std::vector<std::uint8_t> bytes(65536);
    for (int i = 0; i < 65536; ++i) {
      bytes[i] = static_cast<std::uint8_t>(Color::LinearToGamma(i / 65535.0f) * 255 + 0.5f);
    }
    return bytes;
  }();
  // Rounds to the nearest of the 65536 steps: 0.5 finds entry 32768, and 1 finds the last, 65535.
  return table[static_cast<int>(std::clamp(linear, 0.0f, 1.0f) * 65535 + 0.5f)];
}

}  // namespace

MeshData GlbMeshReader::Read(const JsonValue& mesh, const JsonValue& skin) {
  _mesh = {.Name = mesh["name"].Text()};
  _mesh.BindPoses.resize(skin["joints"].Items().size());
  if (!skin["inverseBindMatrices"].IsNull()) {
    const std::vector<float> poses = _file.Floats(skin["inverseBindMatrices"], 16);
    // Three joints need 48 numbers. More are let through, but with fewer the copy below would run
    // past the end.
    if (poses.size() < _mesh.BindPoses.size() * 16) throw AssetError("a skin lacks bind poses");
    for (std::size_t i = 0; i < _mesh.BindPoses.size(); ++i) {
      std::copy_n(&poses[i * 16], 16, _mesh.BindPoses[i].M);
      _mesh.BindPoses[i] = Glb::Mirrored(_mesh.BindPoses[i]);
    }
  }

  const JsonValue::List& primitives = mesh["primitives"].Items();
  const bool hasFar = !primitives.empty() && !primitives[0]["extras"]["far"].IsNull();
  std::map<std::string, Vertices> shared;
  std::vector<Vertices> verticesOf;
  for (const JsonValue& primitive : primitives) {
    // The key is the attributes and targets as text, so primitives that differ only in their
    // indices share one range of vertices instead of each adding a copy.
    const auto [known, isNew] =
        shared.try_emplace(primitive["attributes"].Write() + primitive["targets"].Write());
    if (isNew) known->second = AddVertices(primitive);
    verticesOf.push_back(known->second);
    _mesh.SubMeshes.push_back(AddTriangles(primitive["indices"], primitive["mode"], known->second));
  }
  // A loop of its own, so that all far triangles lie behind all near ones in the index list. The
  // empty mode makes them plain triangles.
  for (std::size_t i = 0; hasFar && i < primitives.size(); ++i) {
    _mesh.FarSubMeshes.push_back(AddTriangles(primitives[i]["extras"]["far"], {}, verticesOf[i]));
  }
  const JsonValue::List& names = mesh["extras"]["targetNames"].Items();
  for (std::size_t i = 0; i < _mesh.BlendShapes.size(); ++i) {
    _mesh.BlendShapes[i].Name = i < names.size() ? names[i].Text() : std::to_string(i);
  }
  FillUp();
  return std::move(_mesh);
}

// Primitives need not have the same attributes; those before this one get the default.
template <class T, class F>
void GlbMeshReader::Add(std::vector<T>& list, const JsonValue& accessor, int width, F make) {
  if (accessor.IsNull() || _file.IsBlank(accessor)) return;
  const std::vector<float> values = _file.Floats(accessor, width);
  if (values.size() != std::size_t{_last.Count} * width) {
    throw AssetError("the attributes of mesh \"" + _mesh.Name + "\" differ in length");
  }
  // The list is no longer than _last.First here, as each range adds at most one value for each of
  // its vertices. If 100 vertices came without normals and the next 50 have them, 100 defaults go
  // in first and the new ones start at place 100.
  _file.Spend((_last.First - list.size()) * sizeof(T));
  if constexpr (std::is_same_v<T, Color32>) {
    list.resize(_last.First, {255, 255, 255, 255});
  } else {
    list.resize(_last.First);
  }
  for (std::size_t i = 0; i < values.size(); i += width) list.push_back(make(&values[i]));
}

GlbMeshReader::Vertices GlbMeshReader::AddVertices(const JsonValue& primitive) {
  const JsonValue& attributes = primitive["attributes"];
  // Positions set _last, which Add needs, so they are read before all other attributes.
  const std::vector<float> positions = _file.Floats(attributes["POSITION"], 3);
  _last = {static_cast<std::uint32_t>(_mesh.Positions.size()),
           static_cast<std::uint32_t>(positions.size() / 3)};
  for (std::size_t i = 0; i < positions.size(); i += 3) {
    _mesh.Positions.push_back(VectorAt(&positions[i]));
  }
  Add(_mesh.Normals, attributes["NORMAL"], 3, VectorAt);
  // V runs the other way in the file: 0.25 becomes 0.75. The writer turns it in the same manner.
  Add(_mesh.Uvs, attributes["TEXCOORD_0"], 2, [](const float* v) {
    return Vector2{v[0], 1 - v[1]};
  });
  const JsonValue& colors = attributes["COLOR_0"];
  // With three channels there is no v[3] to read, and beyond the last vertex it would lie outside
  // the list.
  const int channels = !colors.IsNull() && _file.WidthOf(colors) == 3 ? 3 : 4;
  Add(_mesh.Colors, colors, channels, [channels](const float* v) {
    const float alpha = channels == 4 ? std::clamp(v[3], 0.0f, 1.0f) : 1;
    return Color32{GammaByte(v[0]), GammaByte(v[1]), GammaByte(v[2]),
                   static_cast<std::uint8_t>(alpha * 255 + 0.5f)};
  });
  Add(_mesh.Baked, attributes["_BAKED"], 4, BytesAt<BakedLight>);
  Add(_mesh.Traits, attributes["_TRAITS"], 4, BytesAt<VertexTraits>);
  Add(_mesh.OutlineNormals, attributes["_OUTLINE"], 3, VectorAt);
  if (!_mesh.BindPoses.empty()) AddSkin(attributes);
  AddShapes(primitive["targets"]);
  return _last;
}

void GlbMeshReader::AddSkin(const JsonValue& attributes) {
  const std::vector<float> joints = _file.Floats(attributes["JOINTS_0"], 4);
  // The lambda below walks through the joints with a bare pointer, four for each vertex that Add
  // hands it, so the two lists must match in length.
  if (joints.size() != std::size_t{_last.Count} * 4) throw AssetError("a skin lacks vertices");
  // A bone is stored in 16 bits, so places from 65536 on count as missing even if the skin has
  // them.
  const float bones = static_cast<float>(std::min<std::size_t>(_mesh.BindPoses.size(), 65536));
  const float* joint = joints.data();
  Add(_mesh.Skin, attributes["WEIGHTS_0"], 4, [&](const float* weights) {
    const float sum = weights[0] + weights[1] + weights[2] + weights[3];
    BoneWeights skin;
    for (int i = 0; i < 4; ++i, ++joint) {
      // The joint beside a weight of zero moves nothing and may be any number, so it is not
      // checked. The pointer still moves on, in the head of the loop.
      if (weights[i] == 0 || sum < 1e-6f) continue;
      if (*joint < 0 || *joint >= bones)
        throw AssetError("a vertex follows a bone that is not there");
      skin.Bones[i] = static_cast<std::uint16_t>(*joint);
    }
    // Makes the sum 1: weights of 0.5 and 0.25 become 0.667 and 0.333. Where the sum is next to
    // nothing, dividing is left out.
    for (int i = 0; i < 4 && sum >= 1e-6f; ++i) skin.Weights[i] = weights[i] / sum;
    return skin;
  });
}

void GlbMeshReader::AddShapes(const JsonValue& targets) {
  const JsonValue::List& shapes = targets.Items();
  // The list only grows. Where a primitive has fewer targets than another, FillUp pads the shapes
  // it lacks.
  if (shapes.size() > _mesh.BlendShapes.size()) _mesh.BlendShapes.resize(shapes.size());
  for (std::size_t i = 0; i < shapes.size(); ++i) {
    Add(_mesh.BlendShapes[i].PositionOffsets, shapes[i]["POSITION"], 3, VectorAt);
    Add(_mesh.BlendShapes[i].NormalOffsets, shapes[i]["NORMAL"], 3, VectorAt);
  }
}

SubMesh GlbMeshReader::AddTriangles(const JsonValue& indices, const JsonValue& mode,
                                    Vertices vertices) {
  std::vector<std::uint32_t> corners;
  if (indices.IsNull()) {
    _file.Spend(std::size_t{vertices.Count} * 4);
    corners.resize(vertices.Count);
    std::iota(corners.begin(), corners.end(), 0);
  } else {
    corners = _file.Indices(indices);
  }
  const auto first = static_cast<std::uint32_t>(_mesh.Indices.size());
  const double kind = mode.Number(Triangles);
  // Points and lines show nothing, and a lone triangle without area stands for none.
  const bool isEmpty = (kind != Triangles && kind != Strip && kind != Fan) ||
                       corners == std::vector<std::uint32_t>{0, 0, 0};
  // A strip or fan of 5 corners makes 3 triangles, a plain list of 5 only one. Corners left over
  // at the end are dropped.
  for (std::size_t i = 0; !isEmpty && i + 2 < corners.size(); i += kind == Triangles ? 3 : 1) {
    // Every second triangle of a strip runs the other way round. Corners 0 to 3 give (0, 2, 1) and
    // then (1, 2, 3), while a fan gives (0, 2, 1) and (0, 3, 2).
    const bool isTurned = kind == Strip && i % 2 == 1;
    // Mirroring turns a triangle over, so two corners change places.
    for (const std::size_t corner : {kind == Fan ? 0 : i, i + 2 - isTurned, i + 1 + isTurned}) {
      // Checked before First is added, so a primitive can't reach into the vertices of another.
      if (corners[corner] >= vertices.Count) throw AssetError("a triangle has no such vertex");
      _mesh.Indices.push_back(vertices.First + corners[corner]);
    }
  }
  return {first, static_cast<std::uint32_t>(_mesh.Indices.size()) - first};
}

// Where only some primitives have normals, the others are smooth, as a mesh without any is.
void GlbMeshReader::AddMissingNormals() {
  const auto isMissing = [](Vector3 normal) { return normal == Vector3(); };
  if (std::ranges::none_of(_mesh.Normals, isMissing)) return;
  // Worked out on a copy of the whole mesh, so that the normals the file does give stay as they
  // are. An empty list has left the method above, so the places of both lists agree.
  MeshData smooth{.Positions = _mesh.Positions, .Indices = _mesh.Indices};
  smooth.RecalculateNormals();
  for (std::size_t i = 0; i < _mesh.Normals.size(); ++i) {
    if (isMissing(_mesh.Normals[i])) _mesh.Normals[i] = smooth.Normals[i];
  }
}

void GlbMeshReader::FillUp() {
  const std::size_t count = _mesh.Positions.size();
  const auto fill = [&]<class T>(std::vector<T>& list, T value = {}, bool isNeeded = false) {
    // An empty list means that the whole mesh lacks the attribute, and it stays empty.
    if (list.empty() && !isNeeded) return;
    _file.Spend((count - list.size()) * sizeof(T));
    list.resize(count, value);
  };
  fill(_mesh.Normals);
  AddMissingNormals();
  fill(_mesh.Uvs);
  fill(_mesh.Colors, Color32{255, 255, 255, 255});
  fill(_mesh.Baked);
  fill(_mesh.Traits);
  fill(_mesh.OutlineNormals);
  fill(_mesh.Skin);
  for (BlendShape& shape : _mesh.BlendShapes) {
    // Position offsets are needed even if no primitive had them, as the writer takes its bounds
    // from the first one.
    fill(shape.PositionOffsets, Vector3(), true);
    fill(shape.NormalOffsets);
  }
}

}  // namespace Zorvan
