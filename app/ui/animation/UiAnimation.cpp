/*
 * Scales, slides and fades objects by tweens. The slides in world units share one path: a signed
 * distance becomes a way, PlaceBeside turns that into a place in the object's own terms, and
 * MoveAsync tweens there through Put. Arriving objects jump out first and slide back to where they
 * stood, leaving ones slide out from there. Places are read when a slide starts, so one begun
 * during another takes the place of that moment as its own.
 */
#include "app/ui/animation/UiAnimation.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// For the slides to the bottom corners only; the others are given their time by the caller.
constexpr double CornerSlideSeconds = 0.3;

Task<> ScaleAsync(SceneObject* object, Vector3 to, double seconds) {
  co_await Animate(object, object->LocalScale(), to, seconds, [object](Vector3 scale) {
    object->SetLocalScale(scale);
  }).Wait();
}

// Starts small, overshoots and settles: for scale 1 it goes from 0.6 to 1.06 in 0.2 seconds, then
// to 1 in another 0.35.
Task<> PopUpAsync(SceneObject* object, Vector3 scale) {
  const Ref<SceneObject> shown = object;
  object->SetLocalScale(scale * 0.6f);
  co_await ScaleAsync(object, scale * 1.06f, 0.2);
  co_await ScaleAsync(&*shown, scale, 0.35);
}

// Where an object stands. On a canvas that is its place within the parent: the screen may turn
// under a slide.
Vector3 PlaceOf(const SceneObject* object) {
  const auto* rect = object->Get<RectTransform>();
  if (!rect) return object->Position();
  const Vector2 place = rect->AnchoredPosition();
  return {place.X, place.Y, 0};
}

// The counterpart of PlaceOf: both must use the same kind of place, or a motion would jump at its
// start.
void Put(SceneObject* object, Vector3 place) {
  auto* rect = object->Get<RectTransform>();
  if (!rect) return object->SetPosition(place);
  rect->SetAnchoredPosition({place.X, place.Y});
}

// The place that lies so far away in the world.
Vector3 PlaceBeside(const SceneObject* object, Vector3 way) {
  // Anchored places are in the parent's units, so the way is converted: under a parent scaled by
  // 2, 100 pixels become 50 units. In the world the way counts as it is.
  const bool isOnCanvas = object->Get<RectTransform>() && object->Parent();
  return PlaceOf(object) + (isOnCanvas ? object->Parent()->InverseTransformVector(way) : way);
}

Task<> MoveAsync(SceneObject* object, Vector3 to, double seconds) {
  co_await Animate(object, PlaceOf(object), to, seconds, [object](Vector3 place) {
    Put(object, place);
  }).Wait();
}

Task<> MoveByAsync(SceneObject* object, Vector3 way, double seconds) {
  return MoveAsync(object, PlaceBeside(object, way), seconds);
}

Task<> MoveAwayAndReturnAsync(SceneObject* object, Vector3 way) {
  const Ref<SceneObject> moved = object;
  // Read before the slide, as the object's own place is lost once it moves.
  const Vector3 place = PlaceOf(object);
  co_await MoveByAsync(object, way, CornerSlideSeconds);
  // Jumps back before the task ends, so a caller that waits for it can hide the object and find it
  // in place later.
  Put(&*moved, place);
}

Task<> ArriveAsync(SceneObject* object, Vector3 way, double seconds) {
  // Read before Put moves the object out. At anchored x 20, with a way of 300 to the right and an
  // unscaled parent, it jumps to 320 and slides back to 20.
  const Vector3 place = PlaceOf(object);
  Put(object, PlaceBeside(object, way));
  return MoveAsync(object, {place.X, place.Y, 0}, seconds);
}

Task<> LeaveAsync(SceneObject* object, Vector3 way, double seconds) {
  const Vector3 place = PlaceBeside(object, way);
  return MoveAsync(object, {place.X, place.Y, 0}, seconds);
}

// Callers pass a distance and a side: 200 stays 200 for right or top and becomes -200 for left or
// bottom.
float Signed(int distance, bool isPositive) {
  return static_cast<float>(isPositive ? distance : -distance);
}

}  // namespace

void UiAnimation::DialogPopUpAnimationUnit(SceneObject* object) {
  PopUpAsync(object, Vector3::One()).Forget();
}

void UiAnimation::DialogPopUpAnimation(SceneObject* object) {
  // The scale read here is where the motion ends, so the object must be at its full scale when
  // this is called.
  PopUpAsync(object, object->LocalScale()).Forget();
}

void UiAnimation::SetActiveWithAnimation(SceneObject* object) {
  object->SetActive(true);
  DialogPopUpAnimationUnit(object);
}

// The distance counts on each axis: 100 moves the object 100 left and 100 down, about 141 along
// the diagonal.
Task<> UiAnimation::SlideAnimationToBottomLeftAsync(SceneObject* object, int distance) {
  const auto d = static_cast<float>(distance);
  return MoveAwayAndReturnAsync(object, {-d, -d, -d});
}

Task<> UiAnimation::SlideAnimationToBottomRightAsync(SceneObject* object, int distance) {
  const auto d = static_cast<float>(distance);
  return MoveAwayAndReturnAsync(object, {d, -d, 0});
}

// Nothing brings the object back, so a second call moves it on by the same way.
Task<> UiAnimation::SlideAnimationToTopRightAsync(SceneObject* object, int distance,
                                                  double seconds) {
  const auto d = static_cast<float>(distance);
  return MoveByAsync(object, {d, d, d}, seconds);
}

Task<> UiAnimation::SlideAnimationToTopLeftAsync(SceneObject* object, int distance,
                                                 double seconds) {
  const auto d = static_cast<float>(distance);
  return MoveByAsync(object, {-d, d, 0}, seconds);
}

Task<> UiAnimation::SlideEdgeToCenterHorizontalAsync(SceneObject* object, int distance,
                                                     bool isRight, double seconds) {
  return ArriveAsync(object, {Signed(distance, isRight), 0, 0}, seconds);
}

Task<> UiAnimation::SlideEdgeToCenterVerticalAsync(SceneObject* object, int distance, bool isTop,
                                                   double seconds) {
  return ArriveAsync(object, {0, Signed(distance, isTop), 0}, seconds);
}

// Takes the distance as anchored units, without conversion, and ignores the x that the object had:
// 500 from the right runs from x 500 to 0, while y stays. Without a rect the task ends at once.
Task<> UiAnimation::SlideEdgeToCenterHorizontalUnitAsync(SceneObject* object, int distance,
                                                         bool isRight, double seconds) {
  auto* rect = object->Get<RectTransform>();
  if (!rect) co_return;
  const float y = rect->AnchoredPosition().Y;
  co_await Animate(object, Signed(distance, isRight), 0.f, seconds, [rect, y](float x) {
    rect->SetAnchoredPosition({x, y});
  }).Wait();
}

Task<> UiAnimation::SlideCenterToEdgeHorizontalAsync(SceneObject* object, int distance,
                                                     bool isRight, double seconds) {
  return LeaveAsync(object, {Signed(distance, isRight), 0, 0}, seconds);
}

Task<> UiAnimation::SlideCenterToEdgeVerticalAsync(SceneObject* object, int distance, bool isTop,
                                                   double seconds) {
  return LeaveAsync(object, {0, Signed(distance, isTop), 0}, seconds);
}

Task<> UiAnimation::SlideCenterToEdgeHorizontalWithReturnAsync(SceneObject* object, int distance,
                                                               bool isRight, double seconds) {
  const Ref<SceneObject> moved = object;
  const Vector3 place = PlaceOf(object);
  // Each direction gets half the time: of 0.6 seconds, 0.3 go out and 0.3 come back.
  co_await LeaveAsync(object, {Signed(distance, isRight), 0, 0}, seconds / 2);
  co_await MoveAsync(&*moved, {place.X, PlaceOf(&*moved).Y, 0}, seconds / 2);
}

void UiAnimation::DoUifade(CanvasGroup* group, double seconds) {
  // Set at once, so that the group does not show at its old alpha until the tween's first step.
  group->Alpha = 0;
  Animate(group, 0.f, 1.f, seconds, [group](float alpha) { group->Alpha = alpha; });
}

}  // namespace Zorvan
