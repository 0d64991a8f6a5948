/*
 * Slides an object's rectangle between a shown and a hidden position. The positions come through
 * Initialize; the docking variant works them out from anchors and size, when enabled and when the
 * size changes. Both directions run through SlideAsync, which stops the object's earlier slide
 * before it starts another.
 */
#include "app/ui/panels/UISlideAnimation.h"

#include "engine/core/Tween.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// The slide that moves the object now.
struct Sliding : Component {
  // Lives on the object, not in the animation, so two UISlideAnimation components there stop each
  // other's slide.
  Tween Latest;
};

}  // namespace

void UISlideAnimation::Initialize(Vector2 inPosition, Vector2 outPosition) {
  _inPosition = inPosition;
  _outPosition = outPosition;
}

Task<> UISlideAnimation::SlideInAsync(CancelToken token) {
  return SlideAsync(_outPosition, _inPosition, InDuration, InEase, token);
}

Task<> UISlideAnimation::SlideOutAsync(CancelToken token) {
  return SlideAsync(_inPosition, _outPosition, OutDuration, OutEase, token);
}

Task<> UISlideAnimation::SlideAsync(Vector2 from, Vector2 to, double seconds, Ease ease,
                                    CancelToken token) {
  auto* rect = RectTransform::Of(Owner());
  Tween& latest = Owner()->GetOrAdd<Sliding>()->Latest;
  latest.Stop();
  // Jumps to the start even if the stopped slide had left the object half way.
  rect->SetAnchoredPosition(from);
  latest = Animate(this, from, to, seconds,
                   [rect](Vector2 place) { rect->SetAnchoredPosition(place); }, {.Ease = ease});
  return latest.Wait(token);
}

void UIDockingSlideAnimation::OnCreate() {
  RectTransform::Of(Owner())->OnSizeChanged().Subscribe(this, [this] { FindPositions(); });
}

void UIDockingSlideAnimation::FindPositions() {
  const auto* rect = RectTransform::Of(Owner());
  const Vector2 min = rect->AnchorMin(), max = rect->AnchorMax();
  const Vector2 size = rect->Size(), place = rect->AnchoredPosition();
  // The positions fit a pivot at the lower left: a panel 200 high at the top shows at y = -200 and
  // hides at 0. Anchors that match no case leave the earlier positions as they are.
  if (min == Vector2{0, 1} && max == Vector2{1, 1}) {  // top
    Initialize({place.X, -size.Y}, {place.X, 0});
  } else if (min == Vector2{0, 0} && max == Vector2{1, 0}) {  // bottom
    Initialize({place.X, 0}, {place.X, -size.Y});
  } else if (min == Vector2{0, 0} && max == Vector2{0, 1}) {  // left
    Initialize({0, place.Y}, {-size.X, place.Y});
  } else if (min == Vector2{1, 0} && max == Vector2{1, 1}) {  // right
    Initialize({-size.X, place.Y}, {0, place.Y});
  }
}

}  // namespace Zorvan
