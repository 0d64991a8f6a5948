#include "engine/drive/AppDriver.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

#include "engine/core/MainQueue.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/drive/KeyboardHand.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Text.h"

namespace Zorvan {

namespace {

std::string Describe(std::exception_ptr failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const std::exception& error) {
    return error.what();
  } catch (...) {
    return "unknown failure";
  }
}

SceneObject* FindBelow(SceneObject* object, std::string_view name) {
  if (!object->IsActive()) return nullptr;
  if (object->Name() == name) return object;
  for (SceneObject* child : object->Children()) {
    if (SceneObject* found = FindBelow(child, name)) return found;
  }
  return nullptr;
}

// What a press on the object goes to.
SceneObject* TakerOf(SceneObject* object) {
  SceneObject* down = EventSystem::FindHandler<IPointerDownHandler>(object);
  SceneObject* click = EventSystem::FindHandler<IPointerClickHandler>(object);
  return !down || (click && click->IsBelow(down)) ? click : down;
}

}  // namespace

AppDriver::AppDriver(const PlatformOptions& options) : _scope(_app) {
  Platform::Install(_app, options);
  _app.Time().SetManual();
  // Each run meets the same chances, and two apps never the same.
  static std::uint32_t made = 0;
  _app.Random().seed(++made);
  _app.OnUnobservedFailure = [this](std::exception_ptr failure) {
    Failures.push_back(Describe(failure));
  };
  EventSystem::Current();
  _together = std::make_shared<std::vector<AppDriver*>>(1, this);
}

AppDriver::~AppDriver() {
  std::erase(*_together, this);
}

void AppDriver::StepWith(AppDriver& other) {
  const auto theirs = other._together;
  if (theirs == _together) return;
  for (AppDriver* driver : *theirs) {
    _together->push_back(driver);
    driver->_together = _together;
  }
}

void AppDriver::Step(double seconds) {
  for (double left = seconds; left > 1e-9; left -= FrameTime) {
    for (std::size_t i = 0; i < _together->size(); ++i) {
      App& app = (*_together)[i]->_app;
      if (app.IsQuitting() && &app != &_app) continue;
      if (WaitsForWorkers) WaitForWorkers();
      app.Time().Advance(std::min(left, FrameTime));
      app.RunFrame();
    }
  }
}

void AppDriver::Frames(int count) {
  for (int i = 0; i < count; ++i) Step();
}

void AppDriver::Until(const std::function<bool()>& condition, const std::string& what,
                      double seconds) {
  const App::Scope scope(_app);
  using WallClock = std::chrono::steady_clock;
  // From when the app's time is used up: stepping that far may itself be slow on a busy machine.
  std::optional<WallClock::time_point> deadline;
  double passed = 0;
  while (!condition()) {
    // Work on other threads takes real time, which the app's own clock knows nothing of.
    if (passed >= seconds) {
      if (!deadline) deadline = WallClock::now() + std::chrono::seconds(40);
      if (WallClock::now() > *deadline) {
        throw DriveError("waited in vain for " + what + "; to be read was: " + ReadScreen());
      }
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    Step();
    passed += FrameTime;
  }
}

SceneObject* AppDriver::Find(std::string_view path) const {
  const App::Scope scope(_app);
  const std::size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  SceneObject* found = nullptr;
  const std::vector<Canvas*> canvases = CanvasList::Current().InOrder();
  for (auto canvas = canvases.rbegin(); canvas != canvases.rend() && !found; ++canvas) {
    // Later siblings lie above earlier ones.
    const std::vector<SceneObject*>& children = (*canvas)->Owner()->Children();
    for (auto child = children.rbegin(); child != children.rend() && !found; ++child) {
      found = FindBelow(*child, name);
    }
  }
  for (std::string_view rest = path; found && rest.find('/') != std::string_view::npos;) {
    rest = rest.substr(rest.find('/') + 1);
    found = FindBelow(found, rest.substr(0, rest.find('/')));
  }
  return found;
}

SceneObject* AppDriver::Get(std::string_view path) const {
  SceneObject* object = Find(path);
  if (!object) throw DriveError("there is no \"" + std::string(path) + "\" on the screen");
  return object;
}

void AppDriver::WaitFor(std::string_view path, double seconds) {
  Until([&] { return Find(path) != nullptr; }, "\"" + std::string(path) + "\"", seconds);
}

Vector2 AppDriver::MiddleOf(SceneObject* object) const {
  const RectTransform* rect = RectTransform::Of(object);
  return rect->ToScreen(rect->LocalRect().Center());
}

void AppDriver::Press(std::string_view path) {
  Press(Get(path));
}

std::string AppDriver::Cover(SceneObject* control) const {
  SceneObject* hit = EventSystem::Current().ObjectAt(MiddleOf(control));
  if (!hit) return "it is off the screen";
  if (hit == control || hit->IsBelow(control)) return {};
  // What is no control itself, such as the words on a button, is pressed with what it lies on.
  if (control->IsBelow(hit) && TakerOf(control) == TakerOf(hit)) return {};
  return "\"" + hit->Name() + "\" lies over it";
}

bool AppDriver::CanPress(std::string_view path) const {
  const App::Scope scope(_app);
  SceneObject* control = Find(path);
  if (!control || !Cover(control).empty()) return false;
  const auto* selectable = control->GetInChildren<Selectable>();
  return !selectable || selectable->Reacts();
}

void AppDriver::Press(SceneObject* control) {
  const App::Scope scope(_app);
  const std::string cover = Cover(control);
  if (!cover.empty()) {
    throw DriveError("\"" + control->Name() + "\" can't be pressed: " + cover);
  }
  if (KeyboardHand::IsUsed() && KeyboardHand::Press(*this, TakerOf(control))) return;
  TapAt(MiddleOf(control));
}

void AppDriver::TapAt(Vector2 screenPoint) {
  const App::Scope scope(_app);
  Input::Current().FeedTouch(0, TouchPhase::Began, screenPoint);
  Step();
  Input::Current().FeedTouch(0, TouchPhase::Ended, screenPoint);
  Frames(2);
}

void AppDriver::Tap(std::string_view path) {
  Until([&] { return CanPress(path); }, "\"" + std::string(path) + "\"");
  Press(path);
}

void AppDriver::Drag(std::string_view path, Vector2 way, double seconds) {
  const App::Scope scope(_app);
  Stroke({{MiddleOf(Get(path)), way}}, seconds);
}

void AppDriver::Stroke(const std::vector<Finger>& fingers, double seconds) {
  const auto feed = [&](TouchPhase phase, float part) {
    for (int i = 0; i < std::ssize(fingers); ++i) {
      Input::Current().FeedTouch(i, phase, fingers[i].Start + fingers[i].Way * part);
    }
    Step();
  };
  feed(TouchPhase::Began, 0);
  const int steps = std::max(2, static_cast<int>(std::round(seconds / FrameTime)));
  for (int i = 1; i <= steps; ++i) {
    feed(TouchPhase::Moved, static_cast<float>(i) / static_cast<float>(steps));
  }
  feed(TouchPhase::Ended, 1);
  Step();
}

void AppDriver::Type(std::string_view path, const std::string& text) {
  const App::Scope scope(_app);
  SceneObject* object = Get(path);
  auto* field = object->GetInChildren<InputField>();
  if (!field) throw DriveError("\"" + std::string(path) + "\" takes no text");
  if (!field->IsEditing()) Press(field->Owner());
  Input::Current().FeedText(text);
  Frames(2);
}

void AppDriver::PressBack() {
  const App::Scope scope(_app);
  Input::Current().FeedKey(Key::Escape, true);
  Step();
  Input::Current().FeedKey(Key::Escape, false);
  Step();
}

std::string AppDriver::TextOf(std::string_view path) const {
  const App::Scope scope(_app);
  auto* text = Get(path)->GetInChildren<Text>();
  if (!text) throw DriveError("\"" + std::string(path) + "\" shows no text");
  return text->GetText();
}

bool AppDriver::IsTextShown(std::string_view text) const {
  const App::Scope scope(_app);
  for (const Text* shown : App::Current().Scenes().FindAll<Text>()) {
    if (shown->GetText().find(text) != std::string::npos) return true;
  }
  return false;
}

std::string AppDriver::ReadScreen() const {
  const App::Scope scope(_app);
  std::string all;
  const std::vector<Canvas*> canvases = CanvasList::Current().InOrder();
  for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
    for (const Text* text : (*canvas)->Owner()->AllInChildren<Text>()) {
      if (all.size() < 400 && !text->GetText().empty()) all += text->GetText() + " | ";
    }
  }
  return all;
}

void AppDriver::WaitForText(std::string_view text) {
  Until([&] { return IsTextShown(text); }, "\"" + std::string(text) + "\"");
}

void AppDriver::SavePicture(const std::string& path) {
  const App::Scope scope(_app);
  ScreenPicture::Current().SavePng(path);
}

}  // namespace Zorvan
