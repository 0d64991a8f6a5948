/*
 * Cuts meshes down to fewer triangles and packs their vertex lists, working on copies so that the
 * caller's mesh stays as it was. Simplified joins equal vertices, thins out each sub-mesh's
 * indices with meshoptimizer, then compacts again because dropped triangles leave vertices unused.
 * JoinAlike gives each used vertex a new place, and Remap moves indices and vertex lists there
 * together, since one index must fit them all.
 */
#include "engine/model/Simplify.h"

#include <meshoptimizer.h>

#include <algorithm>
#include <unordered_map>

namespace Zorvan {

namespace {

// Skips empty lists, so an attribute the mesh lacks stays empty. A new per-vertex list must be
// added here, or it is neither compared nor moved with the others.
template <class TMesh, class F>
void ForEachVertexList(TMesh& mesh, F use) {
  const auto visit = [&](auto&... lists) { ((lists.empty() ? void() : use(lists)), ...); };
  visit(mesh.Positions, mesh.Normals, mesh.Uvs, mesh.Colors, mesh.Baked, mesh.Traits,
        mesh.OutlineNormals, mesh.Skin);
  for (auto& shape : mesh.BlendShapes) visit(shape.PositionOffsets, shape.NormalOffsets);
}

// Unused vertices have the place ~0u, which is never below count, so they are dropped. With
// indices 4, 2, 4 and two different vertices, places[4] is 0 and places[2] is 1, and the indices
// become 0, 1, 0.
void Remap(MeshData& mesh, const std::vector<unsigned>& places, std::size_t count) {
  for (std::uint32_t& index : mesh.Indices) index = places[index];
  ForEachVertexList(mesh, [&]<class T>(std::vector<T>& list) {
    std::vector<T> kept(count);
    for (std::size_t i = 0; i < list.size(); ++i) {
      if (places[i] < count) kept[places[i]] = list[i];
    }
    list = std::move(kept);
  });
}

// A vertex's key is the bytes of all its attributes in a row, so only bitwise equal ones are
// joined: 0.0 and -0.0 stay apart.
void JoinAlike(MeshData& mesh) {
  std::vector<std::string> vertices(mesh.Positions.size());
  ForEachVertexList(mesh, [&]<class T>(const std::vector<T>& list) {
    for (std::size_t i = 0; i < list.size(); ++i) {
      vertices[i].append(reinterpret_cast<const char*>(&list[i]), sizeof(T));
    }
  });
  // The keys only view the strings in vertices, which must not change from here on.
  std::unordered_map<std::string_view, unsigned> known;
  std::vector<unsigned> places(vertices.size(), ~0u);
  // In the order of their first use, which is also the quickest to fetch.
  for (const std::uint32_t index : mesh.Indices) {
    if (places[index] != ~0u) continue;
    // The size is read before the insertion, so a new vertex gets the next free number and a known
    // one keeps its first.
    places[index] = known.try_emplace(vertices[index], known.size()).first->second;
  }
  Remap(mesh, places, known.size());
}

std::vector<SubMesh> RangesOf(const MeshData& mesh) {
  if (!mesh.SubMeshes.empty()) return mesh.SubMeshes;
  return {{0, static_cast<std::uint32_t>(mesh.Indices.size())}};
}

}  // namespace

std::vector<std::uint32_t> SimplifiedIndices(const MeshData& mesh,
                                             std::span<const std::uint32_t> indices,
                                             const SimplifyOptions& options) {
  if (indices.empty()) return {};
  const auto triangles = static_cast<float>(indices.size() / 3);
  // Rounded down to whole triangles: 10 of them at a ratio of 0.25 give 2, which is 6 indices.
  const auto wanted = static_cast<std::size_t>(triangles * std::clamp(options.Ratio, 0.f, 1.f)) * 3;
  const float* positions = &mesh.Positions[0].X;
  // The library needs room for as many indices as it was given, and returns how many it wrote.
  std::vector<std::uint32_t> fewer(indices.size());
  fewer.resize(options.IsSloppy
                   ? meshopt_simplifySloppy(fewer.data(), indices.data(), indices.size(), positions,
                                            mesh.Positions.size(), sizeof(Vector3), wanted,
                                            options.MaxError, nullptr)
                   : meshopt_simplify(fewer.data(), indices.data(), indices.size(), positions,
                                      mesh.Positions.size(), sizeof(Vector3), wanted,
                                      options.MaxError, 0, nullptr));
  return fewer;
}

MeshData Simplified(const MeshData& mesh, const SimplifyOptions& options) {
  // Only triangles that share their vertices can melt into one.
  MeshData joined = mesh;
  JoinAlike(joined);
  std::vector<std::uint32_t> indices;
  std::vector<SubMesh> ranges = RangesOf(joined);
  for (SubMesh& range : ranges) {
    const auto fewer = SimplifiedIndices(
        joined, std::span(joined.Indices).subspan(range.FirstIndex, range.IndexCount), options);
    // Ranges now count in the new list: results of 6 and 9 indices become {0, 6} and {6, 9}.
    range = {static_cast<std::uint32_t>(indices.size()), static_cast<std::uint32_t>(fewer.size())};
    indices.insert(indices.end(), fewer.begin(), fewer.end());
  }
  joined.Indices = std::move(indices);
  joined.SubMeshes = std::move(ranges);
  joined.FarSubMeshes.clear();
  return Compacted(joined);
}

// The triangles keep their order: blended ones are drawn in it.
MeshData Compacted(const MeshData& mesh) {
  MeshData compact = mesh;
  JoinAlike(compact);
  return compact;
}

}  // namespace Zorvan
