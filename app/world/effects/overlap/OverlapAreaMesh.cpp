#include "app/world/effects/overlap/OverlapAreaMesh.h"

#include "engine/physics/Physics.h"
#include "engine/physics/Solid.h"

namespace Zorvan {

OverlapInfo OverlapAreaMesh::CalcOverlapRatio(Vector3 point) const {
  const Vector3 nearest = Encloses(point) ? point : _meshCollider->ClosestPoint(point);
  const Vector3 way =
      *_useCenterTrans && _centerTrans ? _centerTrans->Position() - point : point - nearest;
  return {Strength(Vector3::Distance(nearest, point), 0, *_fadeDistance), way.Normalized()};
}

// To physics a mesh is a surface. From its inside the first face that a ray meets is seen from
// behind.
bool OverlapAreaMesh::Encloses(Vector3 point) const {
  const Solid solid = _meshCollider->GetSolid();
  const Ray ray(point, {0.31f, 0.9f, 0.17f});
  const auto any = solid.Raycast(ray, Physics::Far, true),
             front = solid.Raycast(ray, Physics::Far, false);
  return any && (!front || front->Distance > any->Distance);
}

}  // namespace Zorvan
