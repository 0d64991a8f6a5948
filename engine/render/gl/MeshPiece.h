#pragma once

#include <GLES3/gl3.h>

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/render/MeshData.h"

namespace Zorvan {

class Mesh;

struct ShapeVertex {
  Vector3 Position;
  Vector3 Normal;
};

struct PaintVertex {
  Vector2 Uv;
  Color32 Tint{255, 255, 255, 255};
  BakedLight Baked;
  VertexTraits Traits;
};

// One range of a mesh's triangles with only the vertices that it uses, in memory and on the GPU.
struct MeshPiece {
  struct Offset {
    std::uint32_t Vertex;
    Vector3 Position, Normal;
  };

  // Whether an edge between these corners is too long.
  using EdgeTest = std::function<bool(const Vector3&, const Vector3&)>;

  // Triangles are cut in two until no edge is too long.
  MeshPiece(const Mesh& mesh, SubMesh range, const EdgeTest& isTooLong = nullptr);
  ~MeshPiece();
  MeshPiece(const MeshPiece&) = delete;

  bool HasEdge(const EdgeTest& test) const;

  std::vector<ShapeVertex> Shapes;
  std::vector<std::uint32_t> Indices;
  // The rest is there as far as the mesh has it. Bones are places among its used bones.
  std::vector<Vector3> OutlineNormals;
  std::vector<BoneWeights> Skin;
  // For each blend shape, the vertices that it moves.
  std::vector<std::vector<Offset>> BlendShapes;
  bool Sways = false;
  // About what it takes, here and on the GPU.
  std::size_t Bytes = 0;

  GLuint ShapeBuffer = 0;
  GLuint PaintBuffer = 0;
  GLuint IndexBuffer = 0;

 private:
  void Cut(const EdgeTest& isTooLong, std::vector<PaintVertex>& paints);
};

}  // namespace Zorvan
