#include "app/ui/gestures/YesKey.h"

#include <utility>

#include "app/ui/gestures/WorldKey.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/TakesTaps.h"
#include "engine/ui/WayOn.h"

namespace Zorvan {

namespace {
// Whoever is still typing or pressing a key for what was there before has not seen the form yet.
constexpr double ReadingSeconds = 0.5;

double Now() {
  return App::Current().Time().UnscaledTime();
}
}  // namespace

void YesKey::OnEnabled() {
  _readFrom = Now();
}

void YesKey::OnEachFrame() {
  Input& input = Input::Current();
  if (input.Typing().empty()) return;
  const double readFrom = std::exchange(_readFrom, Now());
  const bool isOfWorld = input.WentDown(Key::E) || input.WentDown(Key::F);
  if (!isOfWorld && !input.WentDown(Key::Enter)) return;
  const SceneObject* selected = EventSystem::Current().Selected();
  // A field below the form has left the enter key to it.
  if (selected && selected->Get<InputField>() && (isOfWorld || TakesTaps(*selected))) return;
  // Where one writes it is a letter.
  if (isOfWorld && GetInChildren<InputField>()) return;
  Button* button = FindWayOn();
  if (!button || !TakesTaps(*button->Owner())) return;
  const bool isCleaning = input.WentDown(Key::E);
  for (const Key key : {Key::Enter, Key::E, Key::F}) input.Take(key);
  if (Now() - readFrom >= ReadingSeconds) {
    RestWorldKeys();
    button->Click();
  } else if (!isCleaning) {
    // Whoever presses the others again and again wants to go on.
    _readFrom = readFrom;
  }
}

Button* YesKey::FindWayOn() const {
  if (const WayOn* marked = Owner()->GetInChildren<WayOn>()) return marked->Get<Button>();
  const std::vector<Selectable*> controls = Owner()->AllInChildren<Selectable>();
  return controls.size() == 1 ? controls.front()->Get<Button>() : nullptr;
}

}  // namespace Zorvan
