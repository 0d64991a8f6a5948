#pragma once

#include <exception>
#include <functional>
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

  // A tap in the middle of the control. What covers the control would take the tap, so that fails.
  void Press(std::string_view path);
  void Press(SceneObject* control);
  // Whether it is there, lies open and takes a tap.
  bool CanPress(std::string_view path) const;
  // Presses the control as soon as that is possible, as somebody does who waits for a screen.
  void Tap(std::string_view path);
  void Drag(std::string_view path, Vector2 way, double seconds = 0.2);
  void Type(std::string_view path, const std::string& text);
  void PressBack();
  // What can be read on the control.
  std::string TextOf(std::string_view path) const;
  bool IsTextShown(std::string_view text) const;
  void WaitForText(std::string_view text);

  void SavePicture(const std::string& path);

  // Failures that nobody awaited.
  std::vector<std::string> Failures;

  static constexpr double FrameTime = 1.0 / 60;

 private:
  SceneObject* Get(std::string_view path) const;
  Vector2 MiddleOf(SceneObject* object) const;
  // What would take a tap in the middle of the control in its place; none when it lies open.
  std::string Cover(SceneObject* control) const;

  App _app;
  App::Scope _scope;
};

}  // namespace Zorvan
