/*
 * Builds three strokes around the middle of its object and lets them flash while they slide apart.
 * IsRight has to be set before BuildParts, which fixes the angles by it, and SparkAsync reads it
 * again for the directions. The object is switched off at the end, so whoever plays the effect
 * switches it on first.
 */
#include "app/ui/progress/LoadingEndEffect.h"

#include <numbers>

#include "app/ui/animation/UiAnimation.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

constexpr float SmallScale = 0.8f;

SceneObject* AddStroke(SceneObject* parent, float y, float degrees) {
  constexpr float Length = 28, Thickness = 8;
  SceneObject* object = CreateUi("Stroke", parent);
  RectTransform::Of(object)->Pin({0.5f, 0.5f}, {0, y}, {Length, Thickness});
  object->SetLocalRotation(Quaternion::FromEuler({0, 0, degrees}));
  auto* stroke = object->Add<Image>();
  stroke->SetColor(Theme::Current().Accent);
  // Half the thickness, here 4, makes the ends fully round.
  stroke->SetCorners(Thickness / 2);
  stroke->RaycastTarget = false;
  return object;
}

// Grows to its size and shrinks again.
void Flash(SceneObject* stroke) {
  stroke->SetLocalScale(Vector3::One() * SmallScale);
  // Two loops there and back take the scale from 0.8 to 1 and back to 0.8.
  Animate(stroke, SmallScale, 1.f, 0.15,
          [stroke](float scale) { stroke->SetLocalScale(Vector3::One() * scale); },
          {.Loops = 2, .BackAndForth = true});
}

}  // namespace

void LoadingEndEffect::BuildParts() {
  // A second call finds the strokes and adds no more.
  if (_middle) return;
  // Mirrors the outer strokes: 35 and -35 degrees on the right, -35 and 35 on the left.
  const float side = IsRight ? 1 : -1;
  _top = AddStroke(Owner(), 26, 35 * side);
  _middle = AddStroke(Owner(), 0, 0);
  _bottom = AddStroke(Owner(), -26, -35 * side);
}

Task<> LoadingEndEffect::SparkAsync() {
  for (SceneObject* stroke : {&*_top, &*_middle, &*_bottom}) Flash(stroke);
  UiAnimation::SlideCenterToEdgeHorizontalAsync(_middle, 40, IsRight, 0.4).Forget();
  if (IsRight) {
    // The slides run side by side, and only that of the bottom stroke is waited for. Its end
    // decides when the whole effect is hidden.
    UiAnimation::SlideAnimationToTopRightAsync(_top, 20, 0.3).Forget();
    co_await UiAnimation::SlideAnimationToBottomRightAsync(_bottom, 20);
  } else {
    UiAnimation::SlideAnimationToTopLeftAsync(_top, 20, 0.3).Forget();
    co_await UiAnimation::SlideAnimationToBottomLeftAsync(_bottom, 20);
  }
  Owner()->SetActive(false);
}

}  // namespace Zorvan
