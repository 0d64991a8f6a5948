#include "engine/drive/KeyboardHand.h"

#include <algorithm>
#include <cstdio>
#include <string_view>

#include "engine/drive/AppDriver.h"
#include "engine/input/Input.h"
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
// Nobody presses what the frame has only just reached.
constexpr double ReadingSeconds = 0.6;
// For a bounce, and for what closes to be gone.
constexpr int LeavingFrames = 90;
constexpr int MostTries = 4;
bool isUsed = false;

void Type(AppDriver& app, Key key) {
  Input::Current().FeedKey(key, true);
  app.Step();
  Input::Current().FeedKey(key, false);
  app.Step();
}

bool LeadsOut(const SceneObject& control) {
  static constexpr std::string_view names[] = {"closeButton", "buttonClose", "backButton",
                                               "cancelButton"};
  return control.Get<WayOut>() || std::ranges::count(names, control.Name()) > 0;
}

void Leave(AppDriver& app, const Ref<SceneObject>& control) {
  const std::string name = control->Name();
  // While a place still appears, the key does nothing.
  for (int time = 0; time < MostTries; ++time) {
    app.PressBack();
    for (int frame = 0; frame < LeavingFrames; ++frame) {
      if (!control || !control->IsActive() || !TakesTaps(*control)) return;
      app.Step();
    }
  }
  throw DriveError("the escape key does not leave by \"" + name + "\"");
}

}  // namespace

void KeyboardHand::Use() {
  isUsed = true;
}
bool KeyboardHand::IsUsed() {
  return isUsed;
}

bool KeyboardHand::Press(AppDriver& app, SceneObject* control) {
  const auto* selectable = control ? control->Get<Selectable>() : nullptr;
  if (!selectable && control && !control->Get<IKeyboardStops>())
    std::fprintf(stderr, "Only a finger presses \"%s\"\n", control->Name().c_str());
  if (!selectable || !selectable->Reacts() || control->Get<Slider>()) return false;
  if (LeadsOut(*control)) {
    Leave(app, control);
    return true;
  }
  const Ref<SceneObject> wanted = control;
  for (int stop = 0; stop < MostStops; ++stop) {
    Type(app, Key::Tab);
    if (!wanted) throw DriveError("what was to be pressed has gone");
    if (EventSystem::Current().Selected() != wanted.Get()) continue;
    if (wanted->Get<InputField>()) return true;
    app.Step(ReadingSeconds);
    Type(app, Key::Enter);
    return true;
  }
  throw DriveError("the tab key does not reach \"" + control->Name() + "\"");
}

}  // namespace Zorvan
