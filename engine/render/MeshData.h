#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/graphics/Color.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

// Light that was traced into a vertex. It is the same at any hour: the environment says how much
// of it shows.
struct BakedLight {
  // The root of a quarter of the lamplight, which is linear and may reach 4.
  std::uint8_t R = 0, G = 0, B = 0;
  // How much of the sky the vertex sees.
  std::uint8_t Open = 255;

  static BakedLight Of(Vector3 lamplight, float open);
  Vector3 Lamplight() const;
  bool operator==(const BakedLight&) const = default;
};

// What a vertex is like, beyond its colour.
struct VertexTraits {
  // Shines by itself. Only above 242 it is a bulb and blooms fully; signs stay below.
  std::uint8_t Glow = 0;
  // Moves in the wind: 255 is the material's whole "_Sway".
  std::uint8_t Sway = 0;
  // Toon: falls into shade early, like a neck under the chin.
  std::uint8_t Shade = 0;
  // Toon: stays lit and takes no rim light, like a face. Scenery: a leaf, not shown from its edge.
  std::uint8_t Flat = 0;

  bool operator==(const VertexTraits&) const = default;
};

struct BoneWeights {
  // Places in the mesh's BindPoses.
  std::array<std::uint16_t, 4> Bones{};
  // Sum to 1.
  std::array<float, 4> Weights{1, 0, 0, 0};

  bool operator==(const BoneWeights&) const = default;
};

// The triangles of one material.
struct SubMesh {
  std::uint32_t FirstIndex = 0;
  std::uint32_t IndexCount = 0;

  bool operator==(const SubMesh&) const = default;
};

struct BlendShape {
  std::string Name;
  // Added at full weight; one for each vertex. The normals may be left out.
  std::vector<Vector3> PositionOffsets;
  std::vector<Vector3> NormalOffsets;

  bool operator==(const BlendShape&) const = default;
};

// Plain geometry, as files and the studio hold it. A triangle (a, b, c) faces the way of
// Cross(b - a, c - a): seen from there it runs clockwise.
//   MeshData data{.Positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}}, .Indices = {0, 1, 2}};
//   data.RecalculateNormals();
//   renderer->SetMesh(Mesh::Create(std::move(data)));
struct MeshData {
  std::string Name;

  // Each of the lists from here to Skin is empty or has one entry for each position.
  std::vector<Vector3> Positions;
  std::vector<Vector3> Normals;
  // (0, 0) is the lower left corner of a texture.
  std::vector<Vector2> Uvs;
  // As on the screen (gamma space); alpha is opacity. White when left out.
  std::vector<Color32> Colors;
  // Without it the mesh is lit by the light probes, as all that moves must be.
  std::vector<BakedLight> Baked;
  std::vector<VertexTraits> Traits;
  // The way an outline swells, where the normals are bent or creased; its length is the line's
  // share of the width.
  std::vector<Vector3> OutlineNormals;
  std::vector<BoneWeights> Skin;

  std::vector<std::uint32_t> Indices;
  // None stands for one with all indices.
  std::vector<SubMesh> SubMeshes;
  // The coarse level that shows beyond the renderer's FarDistance: none, or a range of Indices for
  // each sub-mesh, which may be empty. The two levels may share vertices or have their own.
  std::vector<SubMesh> FarSubMeshes;
  // For each bone: from the mesh's space into the bone's, as they stood when they were bound.
  std::vector<Matrix4> BindPoses;
  std::vector<BlendShape> BlendShapes;

  // What is wrong with the data; empty when it can be drawn.
  std::string Fault() const;
  // Smooth among the triangles that share a vertex.
  void RecalculateNormals();

  bool operator==(const MeshData&) const = default;
};

}  // namespace Zorvan
