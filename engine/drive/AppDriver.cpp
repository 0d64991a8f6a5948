/*
 * Drives an app frame by frame, feeding touches, keys and text to Input and reading the scene to
 * decide when. Waits for a condition go through Passes, which steps until it holds. Tap and Type
 * first wait for the control to be ready, then Press notes the press in lastPress, so that the
 * next wait can tell whether it is still at work. Step advances the apps of all drivers in
 * _together, the list shared by those joined with StepWith. App::Scope makes a driver's own app
 * the current one, which the calls to Current() rely on.
 */
#include "engine/drive/AppDriver.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>
#include <utility>

#include "engine/core/AppStatic.h"
#include "engine/core/MainQueue.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/drive/DriverDice.h"
#include "engine/drive/KeyboardHand.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/ClickAnimation.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Text.h"

namespace Zorvan {

namespace {

// Whether a control stands where it stood a frame ago.
class StandingStill {
 public:
  // Compares with the previous call and remembers the new values, so the first call for a control
  // is false. A move from x 100 to 100.4 still holds, one to 101 does not.
  bool Holds(const SceneObject* control, Vector2 place) {
    // What sways or pulses comes to its turning points.
    constexpr float Pixels = 0.5f;
    const bool isSame = std::exchange(_control, control) == control;
    // isSame is tested last so that the place is stored for a new control too.
    return (std::exchange(_place, place) - place).Length() < Pixels && isSame;
  }
  void Forget() { _control = nullptr; }

 private:
  // Only compared, never followed, so it may outlive the object.
  const SceneObject* _control = nullptr;
  Vector2 _place;
};

// A button acts only after its bounce, and nobody goes on before they see what it has done.
class LastPress {
 public:
  // Place and time are kept even when the taker has no Selectable, because Takes still measures
  // the distance from them.
  void Note(SceneObject* taker, Vector2 place) {
    _button = taker ? taker->Get<Selectable>() : nullptr;
    _place = place;
    _time = App::Current().Time().UnscaledTime();
    // Bounds the wait: a button that stays disabled after it has acted must not hold up later taps
    // for good.
    _actsBy = App::Current().Time().UnscaledTime() + ClickAnimationSeconds + 0.1;
  }
  bool HasYetToAct() const {
    return _button && _button->Owner()->IsActive() && !_button->IsEnabled() &&
           App::Current().Time().UnscaledTime() < _actsBy;
  }
  // Whether it would still count as the second one of a double click, which is for what was there
  // before, and which a switch ignores.
  bool Takes(const SceneObject* taker, Vector2 place) const {
    constexpr float Pixels = 20;
    const bool isSame = taker && _button && taker == _button->Owner();
    // A repeated press on the same button goes ahead unless WouldTakeBack objects. Anything else
    // within 20 pixels has to wait until the double click time is over.
    const bool isMeant = isSame && !SecondPress::WouldTakeBack(*taker);
    return !isMeant && (place - _place).Length() < Pixels &&
           App::Current().Time().UnscaledTime() - _time <
               EventSystem::DoubleClickSeconds + AppDriver::FrameTime;
  }

 private:
  Ref<Selectable> _button;
  Vector2 _place;
  double _time = -1;
  double _actsBy = 0;
};
const AppStatic<LastPress> lastPress;

std::string Describe(std::exception_ptr failure) {
  // An exception_ptr gives up its message only by being thrown again and caught.
  try {
    std::rethrow_exception(failure);
  } catch (const std::exception& error) {
    return error.what();
  } catch (...) {
    return "unknown failure";
  }
}

// Depth first, starting with the object itself. An inactive object hides all that is below it,
// even children that are active themselves.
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
  // The click handler wins when it lies inside the down handler or when there is no down handler.
  // If both are one object, either choice gives the same.
  return !down || (click && click->IsBelow(down)) ? click : down;
}

}  // namespace

// _app is declared before _scope, so the app exists before it becomes current.
AppDriver::AppDriver(const PlatformOptions& options) : _scope(_app) {
  Platform::Install(_app, options);
  _app.Time().SetManual();
  _app.Random().seed(DriverDice::Next());
  _app.OnUnobservedFailure = [this](std::exception_ptr failure) {
    Failures.push_back(Describe(failure));
  };
  EventSystem::Current();
  // A driver on its own is a group of one, so Step needs no special case.
  _together = std::make_shared<std::vector<AppDriver*>>(1, this);
}

AppDriver::~AppDriver() {
  std::erase(*_together, this);
}

// Merges whole groups: if A steps with B, and C with D, then A.StepWith(C) makes one list of four.
// Two drivers of the same group are left alone, as otherwise they would be listed twice.
void AppDriver::StepWith(AppDriver& other) {
  // A copy of the pointer keeps the old list alive while the loop below replaces the members that
  // own it.
  const auto theirs = other._together;
  if (theirs == _together) return;
  for (AppDriver* driver : *theirs) {
    _together->push_back(driver);
    driver->_together = _together;
  }
}

void AppDriver::Step(double seconds) {
  // A last frame may be shorter: 0.04 s runs two frames of 1/60 s and one of about 0.0067 s. The
  // 1e-9 keeps a rounding remainder from adding another frame.
  for (double left = seconds; left > 1e-9; left -= FrameTime) {
    // By index, since code run in a frame may join more drivers and make the vector grow.
    for (std::size_t i = 0; i < _together->size(); ++i) {
      App& app = (*_together)[i]->_app;
      // Another driver's app that is quitting is skipped, while this driver's own still gets its
      // frames.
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
  if (Passes(condition, seconds)) return;
  throw DriveError("waited in vain for " + what + "; to be read was: " + ReadScreen());
}

// The condition is checked before the first step, so one that already holds costs no frame. With
// 60 seconds, about 3,600 frames run at full speed; after that it goes on stepping for as long as
// Patience lasts in real time.
bool AppDriver::Passes(const std::function<bool()>& condition, double seconds) {
  const App::Scope scope(_app);
  using WallClock = std::chrono::steady_clock;
  // From when the app's time is used up: stepping that far may itself be slow on a busy machine.
  std::optional<WallClock::time_point> deadline;
  double passed = 0;
  while (!condition()) {
    // Work on other threads takes real time, which the app's own clock knows nothing of.
    if (passed >= seconds) {
      if (!deadline) deadline = WallClock::now() + Patience;
      if (WallClock::now() >= *deadline) return false;
      // Leaves the processor to the threads that are being waited for.
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    Step();
    passed += FrameTime;
  }
  return true;
}

// Canvases and their direct children are searched from last to first, but below such a child
// FindBelow takes the earlier sibling first. The canvas's own object is not matched.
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
  // For "row/okButton", rest becomes "okButton", which is looked for below the row found. There is
  // no going back: if that row lacks it, the result is none even when another row has it.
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

void AppDriver::WaitUntilGone(std::string_view path, double seconds) {
  Until([&] { return !Find(path); }, "\"" + std::string(path) + "\" to go", seconds);
}

Vector2 AppDriver::MiddleOf(SceneObject* object) const {
  const RectTransform* rect = RectTransform::Of(object);
  return rect->ToScreen(rect->LocalRect().Center());
}

void AppDriver::Press(std::string_view path) {
  Press(Get(path));
}

std::string AppDriver::Cover(SceneObject* control) const {
  // Only the middle counts: a control covered elsewhere still passes.
  SceneObject* hit = EventSystem::Current().ObjectAt(MiddleOf(control));
  if (!hit) return "it is off the screen";
  if (hit == control || hit->IsBelow(control)) return {};
  // What is no control itself, such as the words on a button, is pressed with what it lies on.
  if (control->IsBelow(hit) && TakerOf(control) == TakerOf(hit)) return {};
  return "\"" + hit->Name() + "\" lies over it";
}

// Takes null, so that what Find returns can be handed over directly. A missing control is ruled
// out first, since Cover needs one.
std::string AppDriver::Hindrance(SceneObject* control) const {
  if (!control) return "it is not there";
  if (std::string cover = Cover(control); !cover.empty()) return cover;
  // A control with no Selectable in it counts as taking taps.
  const auto* selectable = control->GetInChildren<Selectable>();
  // A button that bounces is off until it has acted.
  const bool reacts = !selectable || (selectable->IsActiveAndEnabled() && selectable->Reacts());
  return reacts ? "" : "it takes no taps";
}

// Looks at this moment only. It asks neither lastPress nor for stillness, so Tap may still wait
// when this is true.
bool AppDriver::CanPress(std::string_view path) const {
  const App::Scope scope(_app);
  return Hindrance(Find(path)).empty();
}

void AppDriver::WaitUntilReady(std::string_view path) {
  WaitUntilReady(path, [&] { return Find(path); });
}

// The control is looked up anew on each try, because the frames in between may remove or replace
// it. The last hindrance is kept for the error message.
void AppDriver::WaitUntilReady(std::string_view name, const std::function<SceneObject*()>& find) {
  const App::Scope scope(_app);
  std::string hindrance;
  StandingStill standing;
  const auto isReady = [&] {
    SceneObject* control = find();
    hindrance = Hindrance(control);
    if (!hindrance.empty()) {
      // After any hindrance the control must be seen in the same place on two tries again.
      standing.Forget();
    } else if (lastPress->HasYetToAct()) {
      hindrance = "what was tapped before has yet to act";
    } else if (lastPress->Takes(TakerOf(control), MiddleOf(control))) {
      hindrance = "it would be a double click";
    } else if (!standing.Holds(control, MiddleOf(control))) {
      hindrance = "it does not stand still";
    }
    return hindrance.empty();
  };
  if (Passes(isReady, 60)) return;
  throw DriveError("waited in vain to tap \"" + std::string(name) + "\": " + hindrance +
                   "; to be read was: " + ReadScreen());
}

void AppDriver::Press(SceneObject* control) {
  const App::Scope scope(_app);
  const std::string cover = Cover(control);
  if (!cover.empty()) {
    throw DriveError("\"" + control->Name() + "\" can't be pressed: " + cover);
  }
  // Noted before the tap, whose frames may move the control, switch it off or remove it.
  lastPress->Note(TakerOf(control), MiddleOf(control));
  // When the keyboard hand does not take the press, the finger does.
  if (KeyboardHand::IsUsed() && KeyboardHand::Press(*this, TakerOf(control))) return;
  TapAt(MiddleOf(control));
}

// Touch and release fall into separate frames, and two frames follow the release. Called directly,
// it leaves no note in lastPress, so a following Tap does not know of it.
void AppDriver::TapAt(Vector2 screenPoint) {
  const App::Scope scope(_app);
  Input::Current().FeedTouch(0, TouchPhase::Began, screenPoint);
  Step();
  Input::Current().FeedTouch(0, TouchPhase::Ended, screenPoint);
  Frames(2);
}

void AppDriver::Tap(std::string_view path) {
  WaitUntilReady(path);
  Press(path);
}

void AppDriver::Tap(SceneObject* control) {
  // The control may vanish during the wait; the wait then reports that it is not there.
  const Ref<SceneObject> wanted = control;
  WaitUntilReady(control->Name(), [&] { return wanted.Get(); });
  Press(wanted.Get());
}

void AppDriver::Drag(std::string_view path, Vector2 way, double seconds) {
  const App::Scope scope(_app);
  StandingStill standing;
  // Waits for stillness alone; what may lie over the object is not checked.
  Until(
      [&] {
        SceneObject* object = Find(path);
        if (!object) standing.Forget();
        return object && standing.Holds(object, MiddleOf(object));
      },
      "\"" + std::string(path) + "\" to stand still");
  Stroke({{MiddleOf(Get(path)), way}}, seconds);
}

void AppDriver::Stroke(const std::vector<Finger>& fingers, double seconds) {
  const auto feed = [&](TouchPhase phase, float part) {
    // All fingers are fed before the step, so they move in the same frame.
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
  // Looked up at each use, since waiting and pressing run frames that may replace the field.
  const auto field = [&] {
    SceneObject* object = Find(path);
    return object ? object->GetInChildren<InputField>() : nullptr;
  };
  if (!field() || !field()->IsEditing()) {
    WaitUntilReady(path, [&] { return field() ? field()->Owner() : nullptr; });
    Press(field()->Owner());
  }
  // The text goes to Input and not to the field, hence the press that starts the editing.
  Input::Current().FeedText(text);
  Frames(2);
}

void AppDriver::PressBack() {
  const App::Scope scope(_app);
  // Escape serves as the back key, pressed and let go in separate frames.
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
  // A part of a text is enough: "1" is also found in "10".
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
      // The length is tested before adding, so texts stay whole: at 399 bytes, one of 50 still
      // goes in and makes 452 with its separator.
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
