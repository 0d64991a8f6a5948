#pragma once

#include <memory>
#include <string_view>

#include "engine/math/Bounds.h"
#include "engine/render/MeshData.h"

namespace Zorvan {

// Geometry that can be drawn. It never changes, so any number of renderers, apps and threads share
// one.
//   std::shared_ptr<const Mesh> mesh = Mesh::Create(std::move(data));
//   renderer->SetMesh(mesh);
//   int blink = mesh->BlendShapeIndex("Blink");
class Mesh {
 public:
  // Throws std::invalid_argument with the data's Fault().
  static std::shared_ptr<const Mesh> Create(MeshData data);

  // Plain shapes around the origin. The quad is 1 × 1 and is read from -z, as a camera without a
  // turn sees it; the plane is 10 × 10 and faces up; the others are 1 across and 1 high.
  static std::shared_ptr<const Mesh> Quad();
  static std::shared_ptr<const Mesh> Plane();
  static std::shared_ptr<const Mesh> Cube();
  static std::shared_ptr<const Mesh> Sphere();
  static std::shared_ptr<const Mesh> Cylinder();
  // The room that the rays of the shader "Beam" take: half a unit towards z.
  static std::shared_ptr<const Mesh> Beam();
  // "quad", "plane", "cube", "sphere", "cylinder" or "beam"; none for another name.
  static std::shared_ptr<const Mesh> Shape(std::string_view name);

  const std::string& Name() const { return _data.Name; }
  // It has normals and at least one sub-mesh.
  const MeshData& Data() const { return _data; }
  const Bounds& LocalBounds() const { return _bounds; }
  int SubMeshCount() const { return static_cast<int>(_data.SubMeshes.size()); }
  int BlendShapeCount() const { return static_cast<int>(_data.BlendShapes.size()); }
  // -1 when there is none of this name.
  int BlendShapeIndex(std::string_view name) const;
  // The places in BindPoses that some vertex follows, rising.
  const std::vector<std::uint16_t>& UsedBones() const { return _usedBones; }

 private:
  explicit Mesh(MeshData data);

  MeshData _data;
  Bounds _bounds;
  std::vector<std::uint16_t> _usedBones;
};

}  // namespace Zorvan
