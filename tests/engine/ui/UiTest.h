#pragma once

#include <gtest/gtest.h>

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

// An app with one canvas on a screen of 1080 × 1920, where a unit is a pixel.
class UiTest : public testing::Test {
 protected:
  UiTest() : _scope(_app) {
    _app.Time().SetManual();
    _app.OnUnobservedFailure = [](std::exception_ptr) { ADD_FAILURE() << "unobserved failure"; };
    _canvas = Canvas::Create("Canvas")->Owner();
  }

  // The app ends before the members of the test that it may still call.
  void TearDown() override { _app.Close(); }

  void Step(int frames = 1) {
    for (; frames > 0; --frames) {
      _app.Time().Advance(1.0 / 60);
      _app.RunFrame();
    }
  }

  // A rectangle by its place from the canvas's lower left.
  SceneObject* Place(const char* name, Rect rect, SceneObject* parent = nullptr) {
    SceneObject* object = CreateUi(name, parent ? parent : _canvas);
    RectTransform::Of(object)->Pin({0, 0}, rect.Min(), rect.Size());
    return object;
  }

  static Vector2 Middle(SceneObject* object) {
    return RectTransform::Of(object)->WorldRect().Center();
  }

  void Touch(TouchPhase phase, Vector2 point, int finger = 1) {
    Input::Current().FeedTouch(finger, phase, point);
    Step();
  }
  void Tap(Vector2 point) {
    Touch(TouchPhase::Began, point);
    Touch(TouchPhase::Ended, point);
  }
  void Drag(Vector2 from, Vector2 to, int steps = 10) {
    Touch(TouchPhase::Began, from);
    for (int i = 1; i <= steps; ++i) {
      Touch(TouchPhase::Moved, Vector2::Lerp(from, to, static_cast<float>(i) / steps));
    }
  }

  App _app;
  App::Scope _scope;
  SceneObject* _canvas;
};

}  // namespace Zorvan
