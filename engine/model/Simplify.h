#pragma once

#include <span>

#include "engine/render/MeshData.h"

namespace Zorvan {

struct SimplifyOptions {
  // The share of the triangles that is wanted.
  float Ratio = 0.25f;
  // How far the surface may stray, as a share of the mesh's size; this limit wins.
  float MaxError = 0.02f;
  // May close gaps and merge separate pieces: for far-away scenery of many small, flat-shaded ones.
  bool IsSloppy = false;
};

// Fewer triangles over the same vertices.
std::vector<std::uint32_t> SimplifiedIndices(const MeshData& mesh,
                                             std::span<const std::uint32_t> indices,
                                             const SimplifyOptions& options = {});
// A mesh of its own for a level of detail, with the same sub-meshes, skin and blend shapes.
MeshData Simplified(const MeshData& mesh, const SimplifyOptions& options = {});
// Joins vertices that are alike in all, drops unused ones, and orders the rest to be drawn quickly.
MeshData Compacted(const MeshData& mesh);

}  // namespace Zorvan
