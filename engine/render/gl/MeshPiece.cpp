/*
 * Copies one range of a mesh's triangles into a piece of its own, with just the vertices that they
 * use, and uploads it. The indices are renumbered first, and the list of old numbers then picks
 * shapes, paint, skin and blend offsets in the new order. If an edge test is given, long edges are
 * cut before the upload. Shapes and indices also stay in memory, where HasEdge reads them.
 */
#include "engine/render/gl/MeshPiece.h"

#include <algorithm>
#include <array>
#include <bit>
#include <unordered_map>
#include <utility>

#include "engine/render/Mesh.h"
#include "engine/store/SecretHash.h"

namespace Zorvan {

namespace {

template <class T>
std::size_t BytesOf(const std::vector<T>& values) {
  return values.size() * sizeof(T);
}

template <class T>
GLuint UploadMesh(GLenum kind, const std::vector<T>& values) {
  GLuint buffer = 0;
  glGenBuffers(1, &buffer);
  glBindBuffer(kind, buffer);
  glBufferData(kind, static_cast<GLsizeiptr>(BytesOf(values)), values.data(),
               GL_STATIC_DRAW);
  return buffer;
}

// Numbers the vertices in the order of their first use and gives their old numbers.
std::vector<std::uint32_t> Renumber(std::vector<std::uint32_t>& indices, std::size_t vertexCount) {
  constexpr std::uint32_t Unused = ~0u;
  std::vector<std::uint32_t> used, places(vertexCount, Unused);
  // Indices 7, 3, 7, 9 become 0, 1, 0, 2, and the old numbers are given as 7, 3, 9.
  for (std::uint32_t& index : indices) {
    if (places[index] == Unused) {
      places[index] = static_cast<std::uint32_t>(used.size());
      used.push_back(index);
    }
    index = places[index];
  }
  return used;
}

// A list that the mesh lacks leaves the default in place, such as a white tint.
PaintVertex PaintOf(const MeshData& data, std::uint32_t vertex) {
  PaintVertex paint;
  if (!data.Uvs.empty()) paint.Uv = data.Uvs[vertex];
  if (!data.Colors.empty()) paint.Tint = data.Colors[vertex];
  if (!data.Baked.empty()) paint.Baked = data.Baked[vertex];
  if (!data.Traits.empty()) paint.Traits = data.Traits[vertex];
  return paint;
}

// Turns bone numbers into places in the used list, which must be ascending for the binary search:
// with 2, 5 and 9 used, bone 9 becomes 2. A bone without weight need not be in the list, so its
// place is set to 0 rather than to one that may lie past the end.
BoneWeights AmongUsed(BoneWeights skin, const std::vector<std::uint16_t>& used) {
  for (int i = 0; i < 4; ++i) {
    const auto place = std::ranges::lower_bound(used, skin.Bones[i]) - used.begin();
    skin.Bones[i] = skin.Weights[i] != 0 ? static_cast<std::uint16_t>(place) : 0;
  }
  return skin;
}

// Keeps just the vertices that the shape moves or whose normals it turns, under their new numbers.
std::vector<MeshPiece::Offset> OffsetsOf(const BlendShape& shape,
                                         const std::vector<std::uint32_t>& used) {
  std::vector<MeshPiece::Offset> offsets;
  for (std::uint32_t vertex = 0; vertex < used.size(); ++vertex) {
    const Vector3 position = shape.PositionOffsets[used[vertex]];
    const Vector3 normal =
        shape.NormalOffsets.empty() ? Vector3() : shape.NormalOffsets[used[vertex]];
    if (position != Vector3() || normal != Vector3()) offsets.push_back({vertex, position, normal});
  }
  return offsets;
}

template <class Bytes>
Bytes Mean(const Bytes& a, const Bytes& b) {
  using Four = std::array<std::uint8_t, 4>;
  // Works byte by byte on any type of four bytes and rounds halves up, so 3 and 4 give 4. The sum
  // is an int, so 255 and 255 don't overflow.
  const Four ones = std::bit_cast<Four>(a), others = std::bit_cast<Four>(b);
  Four mean;
  for (int i = 0; i < 4; ++i) mean[i] = static_cast<std::uint8_t>((ones[i] + others[i] + 1) / 2);
  return std::bit_cast<Bytes>(mean);
}

}  // namespace

MeshPiece::MeshPiece(const Mesh& mesh, SubMesh range, const EdgeTest& isTooLong) {
  const MeshData& data = mesh.Data();
  const auto first = data.Indices.begin() + range.FirstIndex;
  Indices.assign(first, first + range.IndexCount);
  const std::vector<std::uint32_t> used = Renumber(Indices, data.Positions.size());

  std::vector<PaintVertex> paints;
  paints.reserve(used.size());
  Shapes.reserve(used.size());
  for (const std::uint32_t vertex : used) {
    // Positions and normals are read for every used vertex, so the mesh must have both, unlike the
    // lists that are tested for being empty.
    Shapes.push_back({data.Positions[vertex], data.Normals[vertex]});
    paints.push_back(PaintOf(data, vertex));
    Sways |= paints.back().Traits.Sway > 0;
    if (!data.OutlineNormals.empty()) OutlineNormals.push_back(data.OutlineNormals[vertex]);
    if (!mesh.UsedBones().empty()) Skin.push_back(AmongUsed(data.Skin[vertex], mesh.UsedBones()));
  }
  for (const BlendShape& shape : data.BlendShapes) BlendShapes.push_back(OffsetsOf(shape, used));
  // Has to come before the uploads, as it adds to the shapes and paints and replaces the indices.
  if (isTooLong) Cut(isTooLong, paints);

  ShapeBuffer = UploadMesh(GL_ARRAY_BUFFER, Shapes);
  PaintBuffer = UploadMesh(GL_ARRAY_BUFFER, paints);
  IndexBuffer = UploadMesh(GL_ELEMENT_ARRAY_BUFFER, Indices);
  // Shapes and indices count twice, once in memory and once in their buffers. Paints stay only on
  // the GPU, the rest only in memory.
  Bytes = 2 * (BytesOf(Shapes) + BytesOf(Indices)) + BytesOf(paints) + BytesOf(OutlineNormals) +
          BytesOf(Skin);
  for (const std::vector<Offset>& offsets : BlendShapes) Bytes += BytesOf(offsets);
}

bool MeshPiece::HasEdge(const EdgeTest& test) const {
  for (std::size_t i = 0; i < Indices.size(); ++i) {
    // The third corner of a triangle leads back to its first: after index 5 comes 3, not 6.
    const std::size_t next = i % 3 == 2 ? i - 2 : i + 1;
    if (test(Shapes[Indices[i]].Position, Shapes[Indices[next]].Position)) return true;
  }
  return false;
}

// Triangles that share an edge cut it at the same point, so no gaps open.
void MeshPiece::Cut(const EdgeTest& isTooLong, std::vector<PaintVertex>& paints) {
  std::unordered_map<std::uint64_t, std::uint32_t, SecretHash> middles;
  const auto middleOf = [&](std::uint32_t a, std::uint32_t b) {
    // The smaller number goes into the upper half, so the edge from 5 to 2 has the same key as the
    // one from 2 to 5 and both triangles get one middle vertex.
    const std::uint64_t edge = std::uint64_t{std::min(a, b)} << 32 | std::max(a, b);
    // The size of Shapes is the number of the vertex that is pushed next, so it must be taken
    // before the push.
    const auto [middle, isNew] = middles.try_emplace(edge, Shapes.size());
    if (isNew) {
      Shapes.push_back({(Shapes[a].Position + Shapes[b].Position) / 2,
                        (Shapes[a].Normal + Shapes[b].Normal) / 2});
      const PaintVertex one = paints[a], other = paints[b];
      paints.push_back({(one.Uv + other.Uv) / 2, Mean(one.Tint, other.Tint),
                        Mean(one.Baked, other.Baked), Mean(one.Traits, other.Traits)});
    }
    return middle->second;
  };
  // Serves as a stack: triangles are taken from its end, halves go back onto it, and those that
  // need no more cuts move to Indices. It empties only if the test accepts edges once they are
  // short enough.
  std::vector<std::uint32_t> waiting = std::exchange(Indices, {});
  while (!waiting.empty()) {
    std::array<std::uint32_t, 3> corners;
    std::copy(waiting.end() - 3, waiting.end(), corners.begin());
    waiting.resize(waiting.size() - 3);
    float longest = 0;
    int first = -1;
    for (int i = 0; i < 3; ++i) {
      const Vector3 &a = Shapes[corners[i]].Position, &b = Shapes[corners[(i + 1) % 3]].Position;
      const float length = Vector3::Distance(a, b);
      // Of the edges that are too long, the longest is cut first, which keeps the triangles from
      // growing thin. A neighbour passes the same edge with its ends swapped, so the test must
      // answer alike both ways, or only one side would be cut.
      if (length > longest && isTooLong(a, b)) longest = length, first = i;
    }
    if (first < 0) {
      Indices.insert(Indices.end(), corners.begin(), corners.end());
      continue;
    }
    const std::uint32_t a = corners[first], b = corners[(first + 1) % 3],
                        c = corners[(first + 2) % 3], middle = middleOf(a, b);
    // Both halves keep the winding. With corners 0, 1, 2 and the edge from 1 to 2 cut at the new
    // vertex 3, they are 1, 3, 0 and 3, 2, 0.
    waiting.insert(waiting.end(), {a, middle, c, middle, b, c});
  }
}

MeshPiece::~MeshPiece() {
  // Needs the context to be current, so a piece must be destroyed on the GPU thread.
  const GLuint buffers[] = {ShapeBuffer, PaintBuffer, IndexBuffer};
  glDeleteBuffers(3, buffers);
}

}  // namespace Zorvan
