/*
 * Keeps a list of triangles with a Bullet tree over them and hands a visitor those near a box or a
 * line. The tree is built once, in the constructor, and points into the position and index vectors
 * instead of copying them, so these must stay unchanged for as long as it lives.
 */
#include "engine/physics/CollisionMesh.h"

#include "engine/physics/Bullet.h"
// Only after the choice of precision.
#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btTriangleIndexVertexArray.h>

namespace Zorvan {

namespace {

struct Forward final : btTriangleCallback {
  explicit Forward(const CollisionMesh::Visitor& visit) : Visit(visit) {}
  void processTriangle(btVector3* corners, int, int) override {
    Visit({FromBullet(corners[0]), FromBullet(corners[1]), FromBullet(corners[2])});
  }

  const CollisionMesh::Visitor& Visit;
};

}  // namespace

struct CollisionMesh::Tree {
  // Declared before the shape, which points at it, so that it is destroyed after it.
  btTriangleIndexVertexArray Triangles;
  std::unique_ptr<btBvhTriangleMeshShape> Shape;
};

// The bounds must be taken from the member, as the parameter has been moved from by then; this
// relies on the positions being declared before the bounds.
CollisionMesh::CollisionMesh(std::vector<Vector3> positions, std::vector<std::uint32_t> indices)
    : _positions(std::move(positions)),
      _indices(std::move(indices)),
      _bounds(Bounds::Around(_positions)) {
  // Without one whole triangle there is no tree, and both searches visit nothing.
  if (_indices.size() < 3) return;
  btIndexedMesh mesh;
  mesh.m_numTriangles = static_cast<int>(_indices.size() / 3);
  mesh.m_triangleIndexBase = reinterpret_cast<const unsigned char*>(_indices.data());
  mesh.m_triangleIndexStride = 3 * sizeof(std::uint32_t);
  mesh.m_numVertices = static_cast<int>(_positions.size());
  mesh.m_vertexBase = reinterpret_cast<const unsigned char*>(_positions.data());
  mesh.m_vertexStride = sizeof(Vector3);
  mesh.m_vertexType = PHY_FLOAT;
  _tree = std::make_unique<Tree>();
  _tree->Triangles.addIndexedMesh(mesh, PHY_INTEGER);
  // Set before the shape is made, which then takes these bounds instead of going through the
  // triangles for them.
  _tree->Triangles.setPremadeAabb(ToBullet(_bounds.Min()), ToBullet(_bounds.Max()));
  // The packed tree has 21 bits for a triangle's number.
  const bool isPacked = mesh.m_numTriangles < 1 << 21;
  _tree->Shape = std::make_unique<btBvhTriangleMeshShape>(&_tree->Triangles, isPacked);
}

CollisionMesh::~CollisionMesh() = default;

void CollisionMesh::VisitNear(const Bounds& box, const Visitor& visit) const {
  Forward forward(visit);
  if (_tree) _tree->Shape->processAllTriangles(&forward, ToBullet(box.Min()), ToBullet(box.Max()));
}

void CollisionMesh::VisitAlong(Vector3 from, Vector3 to, const Visitor& visit) const {
  Forward forward(visit);
  // A line of no length has no direction to search along.
  if (_tree && from != to) _tree->Shape->performRaycast(&forward, ToBullet(from), ToBullet(to));
}

}  // namespace Zorvan
