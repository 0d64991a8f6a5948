#include "app/ui/gestures/YesKey.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/TakesTaps.h"

namespace Zorvan {

// The press that led here is no answer.
void YesKey::OnCreate() {
  Input::Current().Take(_key);
}

void YesKey::OnEachFrame() {
  const Input& input = Input::Current();
  if (!input.WentDown(_key) && !input.WentDown(Key::Enter)) return;
  SceneObject* yes = Owner()->FindDescendant("okButton");
  if (yes && TakesTaps(*yes)) yes->Get<Button>()->Click();
}

}  // namespace Zorvan
