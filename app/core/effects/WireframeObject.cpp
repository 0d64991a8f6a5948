/*
 * Counts a shape's life down by physics time and paints its material; destroying it once IsDead
 * holds is left to the emitter.
 */
#include "app/core/effects/WireframeObject.h"

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void WireframeObject::Initialize(float life, const Color& top, const Color& bottom) {
  _life = life;
  SetColor(top);
  SetBottomColor(bottom);
}

Vector3 WireframeObject::GlobalSize() const {
  // Box must be set; a side of 2 at a world scale of 3 gives 6.
  return Vector3::Scale(Box->Size, Owner()->WorldScale());
}

void WireframeObject::OnPhysicsStep() {
  _life -= static_cast<float>(App::Current().Time().PhysicsDelta);
}

void WireframeObject::Paint(const char* property, const Color& color) {
  // Without a renderer or a material the colour is dropped quietly.
  if (Shape && Shape->SharedMaterial()) Shape->SharedMaterial()->SetColor(property, color);
}

}  // namespace Zorvan
