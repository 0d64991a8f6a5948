#include "engine/ui/ButtonOver.h"

#include "engine/ui/Button.h"

namespace Zorvan {

Button* ButtonOver(SceneObject* object) {
  // Without a ground of its own the taps between its parts would go through it.
  auto* ground = object->Get<Graphic>();
  if (!ground) ground = object->Add<Graphic>();
  ground->RaycastTarget = true;
  return object->GetOrAdd<Button>();
}

}  // namespace Zorvan
