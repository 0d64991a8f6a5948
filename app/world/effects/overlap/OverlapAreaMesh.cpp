/*
 * Rates how strongly a mesh area acts on a point, from the gap between the point and the mesh, and
 * draws the mesh as a gizmo.
 */
#include "app/world/effects/overlap/OverlapAreaMesh.h"

#include "engine/physics/CollisionMesh.h"
#include "engine/physics/Solid.h"

namespace Zorvan {

OverlapInfo OverlapAreaMesh::CalcOverlapRatio(Vector3 point) const {
  const Solid solid = _meshCollider->GetSolid();
  // An enclosed point is its own nearest point: the distance is 0 and, without a centre, the
  // difference below is the zero vector.
  const Vector3 nearest = solid.Encloses(point) ? point : solid.ClosestPoint(point);
  const Vector3 way =
      *_useCenterTrans && _centerTrans ? _centerTrans->Position() - point : point - nearest;
  return {Strength(Vector3::Distance(nearest, point), 0, *_fadeDistance), way.Normalized()};
}

void OverlapAreaMesh::DrawGizmos(Gizmos& gizmos) const {
  const Solid solid = _meshCollider->GetSolid();
  if (!solid.Triangles) return;
  gizmos.WireMesh(solid.Triangles->Positions(), solid.Triangles->Indices(), solid.Place,
                  Gizmos::Yellow);
}

}  // namespace Zorvan
