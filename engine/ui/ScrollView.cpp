/*
 * Slides a content rectangle under a viewport by drag, wheel, scrollbar or code, by changing its
 * anchored position. A drag or the wheel moves it at once; OnLateFrame then measures the speed of
 * the drag, or lets the content glide or spring back, and reports its place to the bars and
 * listeners. FindBounds gives both rectangles in the viewport's coordinates, y up, and the gap at
 * an end, the normalised position and the bar sizes all derive from it. _contentStart and
 * _pointerStart keep where a drag began, _lastContent where the last frame left the content.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/core/App.h"
#include "engine/input/Input.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Theme.h"
#include "engine/ui/WheelAround.h"

namespace Zorvan {

namespace {

// The further it is pulled, the less it gives way.
float GiveWay(float pull, float room) {
  if (room <= 0) return 0;
  // Nears the room but never reaches it: in a room of 1000 a pull of 500 shows as about 216. The
  // sign is put back at the end, as the curve works on the bare distance.
  return (1 - 1 / (std::abs(pull) * 0.55f / room + 1)) * room * (pull < 0 ? -1 : 1);
}

// A spring that does not swing.
float Spring(float from, float to, float& velocity, float seconds, float delta) {
  // This solves the spring's motion exactly instead of in small steps, so a long frame can't make
  // it overshoot or blow up. The lower bound keeps an Elasticity of 0 from dividing by zero.
  const float stiffness = 2 / std::max(seconds, 0.0001f);
  const float fading = std::exp(-stiffness * delta);
  const float distance = from - to;
  const float pull = (velocity + stiffness * distance) * delta;
  velocity = (velocity - stiffness * pull) * fading;
  return to + (distance + pull) * fading;
}

float& Part(Vector2& vector, Axis axis) {
  return axis == Axis::Horizontal ? vector.X : vector.Y;
}

}  // namespace

RectTransform* ScrollView::Viewport() const {
  return _viewport ? _viewport.Get() : RectTransform::Of(Owner());
}

void ScrollView::SetHorizontalBar(Scrollbar* bar) {
  _horizontalBar = bar;
  // Tell sets the bar without notice, so this hears only other changes. Otherwise the bar's value,
  // clamped to 0 and 1, would undo a pull beyond the end in each frame.
  if (bar) bar->OnValueChanged.AddTemplateListener({this, &ScrollView::SetHorizontalPosition});
}

void ScrollView::SetVerticalBar(Scrollbar* bar) {
  _verticalBar = bar;
  if (bar) bar->OnValueChanged.AddTemplateListener({this, &ScrollView::SetVerticalPosition});
}

ScrollView::Bounds ScrollView::FindBounds() const {
  const RectTransform* viewport = Viewport();
  const Rect view = viewport->LocalRect();
  if (!_content) return {view, {}};
  // The content lies in the viewport, mostly directly.
  Affine place = _content->PlaceInParent();
  // Each step carries the place one parent further up; for a direct child of the viewport there is
  // none.
  for (RectTransform* rect = _content->Parent(); rect && rect != viewport; rect = rect->Parent()) {
    place = place.Within(rect->PlaceInParent());
  }
  return {view, place.Around(_content->LocalRect())};
}

// What is missing at an end if the content were moved so far; at both, the beginning counts.
Vector2 ScrollView::FindGap(Vector2 moved) const {
  const Bounds bounds = FindBounds();
  const Rect content = bounds.Content.Moved(moved);
  Vector2 gap;
  if (Horizontal) {
    const float left = bounds.View.X - content.X, right = bounds.View.MaxX() - content.MaxX();
    if (left < -0.001f) {
      gap.X = left;
    } else if (right > 0.001f) {
      // Never further than the left ends meet. In a view from 0 to 100, content from -80 to 70
      // moves by 30, but short content from -20 to 40 only by 20, not 60.
      gap.X = std::min(left, right);
    }
  }
  if (Vertical) {
    const float top = bounds.View.MaxY() - content.MaxY(), bottom = bounds.View.Y - content.Y;
    if (top > 0.001f) {
      gap.Y = top;
    } else if (bottom < -0.001f) {
      // Both are negative or nearly zero here, so the larger is the shorter way down, and short
      // content comes to rest at the top.
      gap.Y = std::max(top, bottom);
    }
  }
  return gap;
}

Vector2 ScrollView::NormalizedPosition() const {
  const Bounds bounds = FindBounds();
  const auto along = [](float view, float viewSize, float content, float contentSize, float rest) {
    // Content that fits has nothing to divide by, and counts as standing at its beginning: 0 for
    // the left, 1 for the top.
    if (contentSize <= viewSize + 0.01f) return rest;
    return (view - content) / (contentSize - viewSize);
  };
  return {along(bounds.View.X, bounds.View.Width, bounds.Content.X, bounds.Content.Width, 0),
          along(bounds.View.Y, bounds.View.Height, bounds.Content.Y, bounds.Content.Height, 1)};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
  if (!_content) return;
  // Rows that were added just now already count.
  LayoutPass::Run(_content);
  const Bounds bounds = FindBounds();
  const Vector2 hidden = bounds.Content.Size() - bounds.View.Size();
  Vector2 moved;
  // The inverse of NormalizedPosition. With a view of 400 and content of 1000, 600 are hidden, and
  // 0.5 puts the content's start 300 before the view's. The position isn't clamped, and a glide
  // would go on from here unless StopMovement is called.
  if (hidden.X > 0.01f) moved.X = bounds.View.X - position.X * hidden.X - bounds.Content.X;
  if (hidden.Y > 0.01f) moved.Y = bounds.View.Y - position.Y * hidden.Y - bounds.Content.Y;
  if (moved != Vector2()) _content->SetAnchoredPosition(_content->AnchoredPosition() + moved);
}

void ScrollView::SetVerticalPosition(float position) {
  SetNormalizedPosition({HorizontalPosition(), position});
}

void ScrollView::SetHorizontalPosition(float position) {
  SetNormalizedPosition({position, VerticalPosition()});
}

void ScrollView::SetContentPosition(Vector2 position) {
  if (!_content) return;
  const Vector2 old = _content->AnchoredPosition();
  _content->SetAnchoredPosition({Horizontal ? position.X : old.X, Vertical ? position.Y : old.Y});
}

// The remembered places move along; else the next OnDrag would undo the shift, and MoveOn would
// take it for speed.
void ScrollView::ShiftContent(Vector2 by) {
  if (!_content) return;
  _content->SetAnchoredPosition(_content->AnchoredPosition() + by);
  _contentStart += by;
  _lastContent += by;
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
  const std::optional<Vector2> point = Viewport()->ToLocal(event.Position);
  if (!_content || !point) return;
  _pointerStart = *point;
  _contentStart = _lastContent = _content->AnchoredPosition();
  _velocity = {};
  _isDragging = true;
  OnDragBegun.Invoke(event);
}

void ScrollView::OnDrag(PointerEvent& event) {
  const std::optional<Vector2> point = Viewport()->ToLocal(event.Position);
  if (!_isDragging || !_content || !point) return;
  // Reckoned from the start of the drag, not from the last event, so that the resistance at an end
  // doesn't add up and the content follows the finger back the same way.
  Vector2 position = _contentStart + *point - _pointerStart;
  if (Movement != ScrollMovement::Unrestricted) {
    const Vector2 gap = FindGap(position - _content->AnchoredPosition());
    position += gap;
    if (Movement == ScrollMovement::Elastic) {
      const Vector2 room = Viewport()->Size();
      position -= Vector2{GiveWay(gap.X, room.X), GiveWay(gap.Y, room.Y)};
    }
  }
  SetContentPosition(position);
}

void ScrollView::OnEndDrag(PointerEvent& event) {
  // A drag that never began, or was canceled, tells nobody of its end. The velocity stays for
  // MoveOn to glide with.
  if (!std::exchange(_isDragging, false)) return;
  OnDragEnded.Invoke(event);
}

void ScrollView::OnPointerCanceled(PointerEvent&) {
  _isDragging = false;
  StopMovement();
}

void ScrollView::OnScroll(PointerEvent& event) {
  if (!_content) return;
  Vector2 wheel = event.Scroll;
  if (wheel.X == 0 && Horizontal && Input::Current().IsDown(Key::Shift)) wheel = {-wheel.Y, 0};
  // A plain wheel also moves what only scrolls sideways, unless that lies in a page.
  if (wheel.X == 0 && Horizontal && !Vertical) {
    if (WheelAround(*Owner(), event)) return;
    wheel = {-wheel.Y, 0};
  }
  const Vector2 by = wheel * -ScrollSensitivity;
  const Vector2 before = _content->AnchoredPosition();
  Vector2 position = before + by;
  // The wheel stops right at an end, even where Movement is Elastic.
  if (Movement != ScrollMovement::Unrestricted) position += FindGap(by);
  SetContentPosition(position);
  StopMovement();
  // At its end the page around it goes on.
  if (wheel.Y != 0 && _content->AnchoredPosition() == before) WheelAround(*Owner(), event);
}

void ScrollView::OnLateFrame() {
  if (!_content) return;
  const float delta = App::Current().Time().UnscaledDelta();
  // MoveOn divides by the time, so a frame without any is left out.
  if (delta > 0) MoveOn(delta);
  _lastContent = _content->AnchoredPosition();
  Tell();
}

void ScrollView::MoveOn(float seconds) {
  Vector2 position = _content->AnchoredPosition();
  if (_isDragging) {
    if (Inertia) {
      const Vector2 speed = (position - _lastContent) / seconds;
      // Smoothed over some frames: at 60 a second, each new speed counts for a sixth. A finger
      // that rests before it lets go so leaves little glide.
      _velocity = Vector2::Lerp(_velocity, speed, std::min(seconds * 10, 1.f));
    }
    return;
  }
  Vector2 gap;
  if (Movement != ScrollMovement::Unrestricted) gap = FindGap({});
  if (gap == Vector2() && _velocity == Vector2()) return;
  for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
    float& place = Part(position, axis);
    float& speed = Part(_velocity, axis);
    const float missing = Part(gap, axis);
    if (missing != 0 && Movement == ScrollMovement::Elastic) {
      const float end = place + missing;
      place = Spring(place, end, speed, Elasticity, seconds);
      // The spring alone would only come ever closer; this ends it exactly at the end.
      if (std::abs(place - end) < 0.5f && std::abs(speed) < 10) {
        place = end;
        speed = 0;
      }
    } else if (Inertia) {
      // The power makes the glide independent of the frame rate: with 0.135, a speed of 1000 is
      // 135 after a second, however many frames that took.
      speed *= std::pow(Deceleration, seconds);
      if (std::abs(speed) < 1) speed = 0;
      place += speed * seconds;
    } else {
      speed = 0;
    }
  }
  if (Movement == ScrollMovement::Clamped) {
    // Also brings back at once content that has shrunk or was set beyond an end, even without a
    // velocity.
    position += FindGap(position - _content->AnchoredPosition());
  }
  SetContentPosition(position);
}

void ScrollView::Tell() {
  const Vector2 position = NormalizedPosition();
  const Bounds bounds = FindBounds();
  const auto show = [](Scrollbar* bar, float value, float view, float content) {
    if (!bar) return;
    bar->SetSize(content > 0 ? view / content : 1);
    bar->SetValueWithoutNotify(value);
  };
  show(_horizontalBar, position.X, bounds.View.Width, bounds.Content.Width);
  show(_verticalBar, position.Y, bounds.View.Height, bounds.Content.Height);
  if (!_lastTold || *_lastTold != position) {
    const bool isFirst = !_lastTold;
    _lastTold = position;
    // The first position is only noted, since nothing has changed yet.
    if (!isFirst) OnValueChanged.Invoke(position);
  }
}

void ScrollView::BuildParts() {
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({960, 960});
  if (!Get<Graphic>()) Owner()->Add<Graphic>();
  if (_content || !Owner()->Children().empty()) return;
  const Theme& theme = Theme::Current();

  SceneObject* viewport = CreateUi("Viewport", Owner());
  viewport->Add<RectMask>();
  SetViewport(RectTransform::Of(viewport));
  Viewport()->Stretch();

  SceneObject* content = CreateUi("Content", viewport);
  SetContent(RectTransform::Of(content));
  const bool isRow = Horizontal && !Vertical;
  _content->SetPivot({0, 1});
  // A column hangs from the top edge over the full width, a row from the left edge over the full
  // height. With the pivot at the upper left, added children lengthen it away from its beginning.
  _content->SetAnchors({0, isRow ? 0.f : 1.f}, {isRow ? 0.f : 1.f, 1});
  _content->SetSizeDelta({});
  _content->SetAnchoredPosition({});
  auto* stack = isRow ? static_cast<StackLayoutGroup*>(content->Add<HorizontalLayoutGroup>())
                      : content->Add<VerticalLayoutGroup>();
  stack->Spacing = theme.Space;
  auto* fitter = content->Add<ContentSizeFitter>();
  (isRow ? fitter->Horizontal : fitter->Vertical) = SizeFit::Preferred;
}

}  // namespace Zorvan
