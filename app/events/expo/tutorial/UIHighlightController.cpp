/*
 * Shades the screen except for a hole around a target. Prepare raises the empty overlay,
 * HighlightAsync loads the ring's picture, fits the shade to it and shrinks the ring, and Hide
 * clears it all. The animation changes only _ringScale; OnLateFrame applies it together with the
 * target's current position.
 */
#include "app/events/expo/tutorial/UIHighlightController.h"

#include <algorithm>

#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/Tween.h"

namespace Zorvan {

namespace {

constexpr float FirstRingScale = 2;
constexpr double ShrinkSeconds = 0.3;
const Color ShadeTint = Color::Rgb(0x14122c).WithAlpha(0.6f);
// Beyond the edges of any screen.
constexpr float ShadeReach = 5000;
// The ring's glow, within the picture's edge.
constexpr float RingGlow = 24;
constexpr float SmallestRing = 0.5f;

}  // namespace

void UIHighlightController::Prepare() {
  _maskingShape->SetActive(false);
  _target = nullptr;
  SetActive(true);
  Owner()->SetSiblingIndex(static_cast<int>(Owner()->Parent()->Children().size()) - 1);
}

Task<> UIHighlightController::HighlightAsync(UIHighlightType type, Ref<SceneObject> target,
                                             CancelToken token) {
  PictureSlot& picture = PictureSlot::Of(_maskingShape);
  picture.TakesNativeSize = true;
  co_await picture.ShowAsync(
      PictureSource::Asset(type == UIHighlightType::Round ? "Mask/Round" : "Mask/Ellipse"));
  token.ThrowIfCanceled();
  _target = target;
  // The ring has its native size only once the picture is loaded, so the shade is measured here.
  FitShade();
  _ringScale = FirstRingScale;
  // Placed and scaled before it becomes active, so it does not first appear at an old position.
  FollowTarget();
  _maskingShape->Owner()->SetActive(true);
  co_await Animate(this, FirstRingScale, 1.f, ShrinkSeconds, [this](float scale) {
    _ringScale = scale;
  }).Wait(token);
}

void UIHighlightController::Hide() {
  SetActive(false);
  _target = nullptr;
  PictureSlot::Clear(_maskingShape);
}

// A frame so broad that only the middle of the ring is left free.
void UIHighlightController::FitShade() {
  const Vector2 ring = _maskingShape->Rect()->Size();
  const Vector2 hole{ring.X - 2 * RingGlow, ring.Y - 2 * RingGlow};
  // A ring of 300 x 200 leaves a hole of 252 x 152. The shade is then 10252 x 10152 with corners
  // of 5076, and its border of 5000 leaves inner corners of 76.
  _background->Rect()->SetSize({hole.X + 2 * ShadeReach, hole.Y + 2 * ShadeReach});
  _background->SetCorners(ShadeReach + std::min(hole.X, hole.Y) / 2);
  _background->SetBorder(ShadeTint, ShadeReach);
}

void UIHighlightController::FollowTarget() {
  const Vector2 middle = RectTransform::Of(_target.Get())->WorldRect().Center();
  _maskingShape->Owner()->SetPosition({middle.X, middle.Y, 0});
  _maskingShape->Owner()->SetLocalScale(Vector3::One() * _ringScale * ShareInSight(middle));
}

// Around a button in a corner, the whole ring is seen only if it is smaller.
float UIHighlightController::ShareInSight(Vector2 middle) const {
  const auto* own = RectTransform::Of(Owner());
  const Rect screen = own->WorldRect();
  // Distance to the nearest screen edge, converted from world units to the overlay's own.
  const float room = std::min({middle.X - screen.X, screen.MaxX() - middle.X, middle.Y - screen.Y,
                               screen.MaxY() - middle.Y}) *
                     own->Width() / screen.Width;
  const Vector2 ring = _maskingShape->Rect()->Size();
  // For a ring of 300 the divisor is 138: a room of 100 gives about 0.72, and 200 is held at 1.
  return std::clamp(room / (std::max(ring.X, ring.Y) / 2 - RingGlow / 2), SmallestRing, 1.f);
}

void UIHighlightController::OnLateFrame() {
  if (_target) FollowTarget();
}

}  // namespace Zorvan
