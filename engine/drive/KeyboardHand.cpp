#include "engine/drive/KeyboardHand.h"

#include <algorithm>
#include <string_view>

#include "engine/drive/AppDriver.h"
#include "engine/input/Input.h"
#include "engine/text/Terminal.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/IKeyboardStops.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TakesTaps.h"
#include "engine/ui/WayOut.h"

namespace Zorvan {

namespace {

constexpr int MostStops = 400;
// Nobody presses what has only just come, or what the frame has only just reached.
constexpr double ReadingSeconds = 0.6;
// For a bounce, and for what closes to be gone.
constexpr int LeavingFrames = 90;
constexpr int MostTries = 4;
bool isUsed = false;
std::function<bool(const SceneObject&)> canEscape;

void Type(AppDriver& app, Key key, bool shift = false) {
  Input::Current().FeedKey(key, true, shift);
  app.Step();
  Input::Current().FeedKey(key, false);
  app.Step();
}

bool LeadsOut(const SceneObject& control) {
  static constexpr std::string_view names[] = {"closeButton", "buttonClose", "backButton",
                                               "cancelButton"};
  const bool looksSo = control.Get<WayOut>() || std::ranges::count(names, control.Name()) > 0;
  return looksSo && (!canEscape || canEscape(control));
}

float HeightOf(const SceneObject& control) {
  return control.Get<RectTransform>()->WorldRect().Center().Y;
}

bool IsOpen(const SceneObject& control) {
  auto* stops = control.Get<IKeyboardStops>();
  const Rect place =
      stops ? stops->KeyboardStops().at(0) : control.Get<RectTransform>()->WorldRect();
  return TakesTapsAt(place.Center(), control);
}

// What the form around it offers.
std::vector<Selectable*> ControlsBeside(const SceneObject& control) {
  const SceneObject* form = &control;
  while (form->Parent() && !form->Parent()->Get<Canvas>()) form = form->Parent();
  std::vector<Selectable*> controls = form->AllInChildren<Selectable>();
  std::erase_if(controls,
                [](const Selectable* one) { return !one->IsEnabled() || !one->Reacts(); });
  return controls;
}

// A form with several steps or pages may stay, and offer something else.
void Leave(AppDriver& app, const Ref<SceneObject>& control) {
  const std::string name = control->Name();
  app.Step(ReadingSeconds);
  if (!control) return;
  const std::vector<Selectable*> before = ControlsBeside(*control);
  // While a place still appears, the key does nothing.
  for (int time = 0; time < MostTries; ++time) {
    app.PressBack();
    for (int frame = 0; frame < LeavingFrames; ++frame) {
      if (!control || !control->IsActive() || !TakesTaps(*control)) return;
      app.Step();
    }
    if (ControlsBeside(*control) != before) return;
  }
  throw DriveError("the escape key does not leave by \"" + name + "\"");
}

}  // namespace

void KeyboardHand::Use(std::function<bool(const SceneObject&)> escapes) {
  isUsed = true;
  canEscape = std::move(escapes);
}
bool KeyboardHand::IsUsed() {
  return isUsed;
}

bool KeyboardHand::Press(AppDriver& app, SceneObject* control) {
  if (!control) return false;
  const auto* selectable = control->Get<Selectable>();
  auto* stops = control->Get<IKeyboardStops>();
  if (stops ? stops->KeyboardStops().size() != 1 : !selectable) {
    Terminal::Tell("Only a finger presses \"" + control->Name() + "\"");
    return false;
  }
  if (selectable && (!selectable->Reacts() || control->Get<Slider>())) return false;
  if (LeadsOut(*control)) {
    Leave(app, control);
    return true;
  }
  const Ref<SceneObject> wanted = control;
  bool isBack = false;
  for (int stop = 0; stop < MostStops; ++stop) {
    // Out of a long list the way back is the shorter one, and leaves it where it was. Where the
    // keys go on, the first stop tells.
    const SceneObject* from = EventSystem::Current().Selected();
    if (stop < 2) isBack = from && HeightOf(*from) < HeightOf(*wanted);
    Type(app, Key::Tab, isBack);
    if (!wanted) throw DriveError("what was to be pressed has gone");
    if (EventSystem::Current().Selected() != wanted.Get()) continue;
    if (wanted->Get<InputField>()) return true;
    app.Step(ReadingSeconds);
    // A notice may have slid over it meanwhile, or it has gone with its page.
    app.Until([&] { return !wanted || !wanted->IsActive() || IsOpen(*wanted); },
              "what lies over the control to go");
    // Elsewhere the key would press something else.
    if (wanted && wanted->IsActive()) Type(app, Key::Enter);
    return true;
  }
  throw DriveError("the tab key does not reach \"" + control->Name() + "\"");
}

}  // namespace Zorvan
