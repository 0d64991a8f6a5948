#pragma once

#include <memory>
#include <span>

#include "engine/math/Matrix4.h"

namespace Zorvan {

class Material;
class MaterialProperties;
class Mesh;

// Shows a mesh at many places of the world with one draw, for this frame only.
//   void OnEachFrame() override {
//     DrawInstanced({.Mesh = _fish, .Material = _scales}, _places);
//   }
struct InstancedDraw {
  std::shared_ptr<const Zorvan::Mesh> Mesh;
  int SubMesh = 0;
  std::shared_ptr<Zorvan::Material> Material;
  // Lie over the material's, as they are at the call.
  const MaterialProperties* Properties = nullptr;
  int Layer = 0;
};

void DrawInstanced(const InstancedDraw& draw, std::span<const Matrix4> places);

}  // namespace Zorvan
