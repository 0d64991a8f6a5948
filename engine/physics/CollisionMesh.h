#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "engine/math/Bounds.h"

namespace Zorvan {

// Triangles that are sorted for quick searches. It never changes, so all apps of a process share
// it.
class CollisionMesh {
 public:
  using Triangle = std::array<Vector3, 3>;
  using Visitor = std::function<void(const Triangle&)>;

  // The indices must lie within the positions. Any thread may make one.
  CollisionMesh(std::vector<Vector3> positions, std::vector<std::uint32_t> indices);
  ~CollisionMesh();

  const std::vector<Vector3>& Positions() const { return _positions; }
  const std::vector<std::uint32_t>& Indices() const { return _indices; }
  const Bounds& LocalBounds() const { return _bounds; }

  // All that may touch the box or the line, and some more.
  void VisitNear(const Bounds& box, const Visitor& visit) const;
  void VisitAlong(Vector3 from, Vector3 to, const Visitor& visit) const;

 private:
  struct Tree;

  std::vector<Vector3> _positions;
  std::vector<std::uint32_t> _indices;
  Bounds _bounds;
  std::unique_ptr<Tree> _tree;
};

}  // namespace Zorvan
