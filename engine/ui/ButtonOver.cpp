#include "engine/ui/ButtonOver.h"

#include "engine/ui/Button.h"
#include "engine/ui/TakesBack.h"

namespace Zorvan {

Button* ButtonOver(SceneObject* object) {
  // Without a ground of its own the taps between its parts would go through it.
  auto* ground = object->Get<Graphic>();
  if (!ground) ground = object->Add<Graphic>();
  ground->RaycastTarget = true;
  // A double click on a row may not put back what it has picked.
  object->GetOrAdd<TakesBack>();
  return object->GetOrAdd<Button>();
}

}  // namespace Zorvan
