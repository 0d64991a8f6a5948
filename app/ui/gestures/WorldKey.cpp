#include "app/ui/gestures/WorldKey.h"

#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/TakesTaps.h"

namespace Zorvan {

bool WorldKeyWentDown(Key key) {
  if (!Input::Current().WentDown(key)) return false;
  const SceneObject* selected = EventSystem::Current().Selected();
  return !(selected && selected->Get<InputField>()) &&
         !MainSystem::Instance()->Dialog->HasOpenedDialog();
}

bool WorldKeyPresses(Key key, const Selectable& control) {
  return WorldKeyWentDown(key) && control.IsActiveAndEnabled() && control.Reacts() &&
         TakesTaps(*control.Owner());
}

}  // namespace Zorvan
