#include "engine/ui/ScreenFitter.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/LeastSize.h"

namespace Zorvan {

namespace {

constexpr float AboveKeyboard = 24;

}  // namespace

void ScreenFitter::Add(SceneObject* root, Vector2 drawnFor) {
  root->Add<ScreenFitter>()->_drawnFor = drawnFor;
}

LayoutSize ScreenFitter::Measure(Axis axis) {
  const float size = Rect()->Size(axis);
  return {size, size, 0};
}

// What the form needs is known once its widths are.
void ScreenFitter::Arrange(Axis axis) {
  if (axis == Axis::Horizontal) return Show(_scale);
  RaiseAboveKeyboard();
  const float scale = FindScale();
  if (std::abs(scale - _scale) < 0.001f) return;
  Show(scale);
  const std::vector<SceneObject*> children = Owner()->Children();
  for (const SceneObject* child : children) {
    if (auto* rect = child->Get<RectTransform>()) LayoutPass::Run(rect);
  }
}

float ScreenFitter::FindScale() const {
  const Vector2 room = Rect()->Parent()->Size();
  const Vector2 least = LeastSize(_drawnFor).Of(Rect(), room);
  return std::min({1.f, room.X / std::max(least.X, 1.f), room.Y / std::max(least.Y, 1.f)});
}

// As far as it takes to see the field that somebody types into. A press elsewhere ends the typing:
// what is pressed stays in its place until the keyboard is down.
void ScreenFitter::RaiseAboveKeyboard() {
  const float keyboard = ScreenKeyboard::Current().Height().Value();
  if (keyboard > 0 && !ScreenKeyboard::Current().IsWanted()) return;
  SceneObject* field = EventSystem::Current().Selected();
  float raised = 0;
  if (keyboard > 0 && field && field->IsBelow(Owner())) {
    const float scale = GetInParents<Canvas>()->ScaleFactor();
    const float bottom = RectTransform::Of(field)->WorldRect().Y / scale - _raised;
    raised = std::max(keyboard / scale + AboveKeyboard - bottom, 0.f);
  }
  const float step = raised - std::exchange(_raised, raised);
  if (step != 0) Rect()->SetAnchoredPosition(Rect()->AnchoredPosition() + Vector2{0, step});
}

void ScreenFitter::Show(float scale) {
  if (scale != _scale) Owner()->SetLocalScale(Owner()->LocalScale() * (scale / _scale));
  _scale = scale;
  Rect()->SetSizeDelta(Rect()->Parent()->Size() * (1 / scale - 1));
}

}  // namespace Zorvan
