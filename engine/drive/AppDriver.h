#pragma once

#include <chrono>
#include <exception>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Vector2.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

// Something that a person would have found on the screen is not there.
class DriveError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Runs an app without a window, on a clock of its own, and uses it like a person: finds controls by
// their names, presses, types and drags, and lets time pass. An hour takes milliseconds.
class AppDriver {
 public:
  explicit AppDriver(const PlatformOptions& options = {});
  ~AppDriver();

  App& GetApp() { return _app; }

  // From now on each frame of one is a frame of the other, and of all that step with either.
  // Drivers end in the reverse order of their making, and the last one made is the current app:
  // code for another runs `In` it. A driver's own functions always work on its own app.
  void StepWith(AppDriver& other);
  template <class F>
  decltype(auto) In(F&& work) const {
    const App::Scope scope(_app);
    return work();
  }

  // Runs frames until so much time has passed.
  void Step(double seconds = FrameTime);
  void Frames(int count);
  // Runs frames until the condition holds. Answers from the real network are waited for too.
  void Until(const std::function<bool()>& condition, const std::string& what, double seconds = 60);

  // The first active object of this name, the topmost canvas first; none if there is none.
  // "row/okButton" looks for the second below the first.
  SceneObject* Find(std::string_view path) const;
  template <class T>
  T* Find(std::string_view path) const {
    SceneObject* object = Find(path);
    return object ? object->Get<T>() : nullptr;
  }
  void WaitFor(std::string_view path, double seconds = 60);
  void WaitUntilGone(std::string_view path, double seconds = 60);

  // Taps the middle of the control as soon as somebody would who waits for a screen: when it is
  // there, lies open, takes taps and stands still. Fails with what was in the way.
  void Tap(std::string_view path);
  void Tap(SceneObject* control);
  void WaitUntilReady(std::string_view path);
  // Waits for the field in the same way, unless one types there already.
  void Type(std::string_view path, const std::string& text);
  // A tap in this very frame, also on what moves: for a second tap that comes at once, or a control
  // that must be usable by now. What covers the control would take the tap, so that fails.
  void Press(std::string_view path);
  void Press(SceneObject* control);
  // Whether it is there, lies open and takes a tap.
  bool CanPress(std::string_view path) const;
  void Drag(std::string_view path, Vector2 way, double seconds = 0.2);
  void PressBack();
  // What can be read on the control.
  std::string TextOf(std::string_view path) const;
  bool IsTextShown(std::string_view text) const;
  void WaitForText(std::string_view text);
  // The texts on the screen, the topmost first, to tell why something did not come.
  std::string ReadScreen() const;

  // With the keys, as the main camera shows the way, and round what the navigation mesh knows of.
  // Ends early when the walker is gone, as through a door, or when the condition holds.
  void WalkTo(SceneObject* walker, Vector3 place, float within = 0.3f,
              const std::function<bool()>& orUntil = nullptr);
  // A drag of so many pixels over the middle of the screen.
  void LookAround(Vector2 way, double seconds = 0.3);
  // Drags until the place lies ahead.
  void LookTowards(Vector3 place);
  // Two fingers end this many times as far apart as they began.
  void Pinch(float factor, double seconds = 0.3);
  // Where the main camera shows it; fails when that is out of view.
  void TapInWorld(SceneObject* thing);
  void TapInWorld(Vector3 point);
  void TapAt(Vector2 screenPoint);

  void SavePicture(const std::string& path);

  // Failures that nobody awaited.
  std::vector<std::string> Failures;

  // Work on other threads takes no time on the app's clock; a benchmark wants it to.
  bool WaitsForWorkers = true;
  // How long a wait whose time on the app's clock is up goes on, for what takes real time.
  std::chrono::seconds Patience{40};

  static constexpr double FrameTime = 1.0 / 60;

 private:
  struct Finger {
    Vector2 Start, Way;
  };

  // False when the time was up before the condition held.
  bool Passes(const std::function<bool()>& condition, double seconds);
  void WaitUntilReady(std::string_view name, const std::function<SceneObject*()>& find);
  void Stroke(const std::vector<Finger>& fingers, double seconds);
  SceneObject* Get(std::string_view path) const;
  Vector2 MiddleOf(SceneObject* object) const;
  // What would take a tap in the middle of the control in its place; none when it lies open.
  std::string Cover(SceneObject* control) const;
  // Why a tap would not reach the control now; none when it would.
  std::string Hindrance(SceneObject* control) const;

  mutable App _app;
  App::Scope _scope;
  std::shared_ptr<std::vector<AppDriver*>> _together;
};

}  // namespace Zorvan
