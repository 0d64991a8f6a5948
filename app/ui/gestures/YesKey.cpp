#include "app/ui/gestures/YesKey.h"

#include <utility>

#include "app/ui/gestures/WorldKey.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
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
  const bool isRead = Now() - std::exchange(_readFrom, Now()) >= ReadingSeconds;
  const bool isOfWorld = input.WentDown(Key::E) || input.WentDown(Key::F);
  if (!isOfWorld && !input.WentDown(Key::Enter)) return;
  const SceneObject* selected = EventSystem::Current().Selected();
  if (selected && selected->Get<InputField>()) return;
  // Where one writes it is a letter.
  if (isOfWorld && GetInChildren<InputField>()) return;
  Button* button = FindWayOn();
  if (!button || !TakesTaps(*button->Owner())) return;
  for (const Key key : {Key::Enter, Key::E, Key::F}) input.Take(key);
  if (!isRead) return;
  RestWorldKeys();
  button->Click();
}

Button* YesKey::FindWayOn() const {
  if (const WayOn* marked = Owner()->GetInChildren<WayOn>()) return marked->Get<Button>();
  const std::vector<Selectable*> controls = Owner()->AllInChildren<Selectable>();
  return controls.size() == 1 ? controls.front()->Get<Button>() : nullptr;
}

}  // namespace Zorvan
