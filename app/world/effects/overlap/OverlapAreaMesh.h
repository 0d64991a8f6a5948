/*
 * Declares an overlap area shaped by a mesh collider, with a fade distance and a choice between a
 * centre object and the mesh surface for the direction.
 */
#pragma once

#include "app/world/effects/overlap/OverlapAreaBase.h"
#include "engine/assets/Element.h"
#include "engine/physics/MeshCollider.h"

namespace Zorvan {

// A closed mesh that fades outside its surface.
class OverlapAreaMesh : public OverlapAreaBase {
 public:
  OverlapInfo CalcOverlapRatio(Vector3 point) const override;
  void DrawGizmos(Gizmos& gizmos) const override;

 private:
  ELEMENT(MeshCollider, _meshCollider);
  OPTIONAL_ELEMENT(SceneObject, _centerTrans);
  TUNED(float, _fadeDistance, 0);
  TUNED(bool, _useCenterTrans, false);
};

}  // namespace Zorvan
