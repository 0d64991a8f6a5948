#pragma once

#include <vector>

#include "engine/render/frame/Frame.h"
#include "engine/render/gl/MeshPiece.h"

namespace Zorvan {

// One call of the GPU: a draw, or its ink line.
struct DrawCall {
  const MeshDraw* Draw = nullptr;
  const MeshPiece* Piece = nullptr;
  bool IsInk = false;
  // The textures of its look, in the order of their units.
  GLuint Textures[4] = {};

  // Its vertices lie in the frame's stream, in the world's space.
  bool IsPosed = false;
  // Its indices lie in the frame's stream.
  bool IsSifted = false;
  // Held by the layer of what stands still.
  bool IsStill = false;
  // Drawn just so in the last picture too.
  bool IsSame = false;
  // Its front faces run counter-clockwise.
  bool IsMirrored = false;
  std::size_t FirstVertex = 0;
  std::size_t FirstIndex = 0;
  std::size_t IndexCount = 0;
  // Of a sifted one, in pixels.
  Rect Area;
};

// What the processor does for the vertices of a frame, on all its cores: blend shapes, skinning and
// the swelling of ink lines. For the software rasteriser, which sets up triangles on one core only,
// it also sifts out those that would give no pixel.
class Geometry {
 public:
  explicit Geometry(bool sifts);

  void Prepare(const Frame& frame, std::span<DrawCall> calls);
  // Whole, as the mesh has it, unless it was prepared.
  void Submit(const DrawCall& call);

 private:
  struct Stream {
    void* Map(GLenum kind, std::size_t bytes);

    GLuint Buffer = 0;
    std::size_t Capacity = 0;
  };

  void SubmitInstances(const DrawCall& call, GLsizei count);

  bool _sifts;
  Stream _vertices, _indices;
  GLuint _instances = 0;
};

}  // namespace Zorvan
