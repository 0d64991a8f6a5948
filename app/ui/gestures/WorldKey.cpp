/*
 * Decides whether a key press may act on the world. WorldKeyWentDown refuses it during the rest,
 * while an input field is selected and under an open dialog; the other two checks start from it
 * and add their own conditions.
 */
#include "app/ui/gestures/WorldKey.h"

#include "app/core/MainSystem.h"
#include "app/core/input/PlayerHold.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/TakesTaps.h"

namespace Zorvan {

namespace {
constexpr double RestSeconds = 0.7;
const AppStatic<double> RestsUntil;
}  // namespace

// Called at 10 seconds, it holds the keys back until 10.7. Another call meanwhile starts the rest
// anew, it doesn't add to it.
void RestWorldKeys() {
  *RestsUntil = App::Current().Time().UnscaledTime() + RestSeconds;
}

bool WorldKeyWentDown(Key key) {
  if (!Input::Current().WentDown(key)) return false;
  if (App::Current().Time().UnscaledTime() < *RestsUntil) return false;
  const SceneObject* selected = EventSystem::Current().Selected();
  return !(selected && selected->Get<InputField>()) &&
         !MainSystem::Instance()->Dialog->HasOpenedDialog();
}

bool WorldKeyTaps(Key key) {
  return WorldKeyWentDown(key) && !PlayerHold::IsAny() &&
         !MainSystem::Instance()->ViewManager->TakesWorldTaps();
}

bool WorldKeyPresses(Key key, const Selectable& control) {
  return WorldKeyWentDown(key) && control.IsActiveAndEnabled() && control.Reacts() &&
         TakesTaps(*control.Owner());
}

}  // namespace Zorvan
