/*
 * Tips a cushion's model by 90 degrees about X and fits its box collider to the new posture.
 */
#include "app/core/authoring/CushionTransformer.h"

#include "engine/core/SceneObject.h"

namespace Zorvan {

void CushionTransformer::BeginTransform() {
  RendererRoot->SetPosition({});
  RendererRoot->SetRotation({});
  // Measured with the rotation reset, since the swap of Y and Z below counts on the untipped size.
  const Vector3 size = Model->WorldBounds().Size();

  RendererRoot->SetRotation(Quaternion::FromEuler({-90, 0, 0}));
  // Tipping swaps height and depth. A model of size 4, 1, 2 is moved to 0, 1, 0.5 and gets a box
  // of 4, 2, 1 centred at height 1, so the box's underside lies at 0.
  RendererRoot->SetLocalPosition({0, size.Z / 2, size.Y / 2});
  Box->Center = {0, size.Z / 2, 0};
  Box->Size = {size.X, size.Z, size.Y};
}

}  // namespace Zorvan
