/*
 * Keeps a value between two ends and turns pointer positions and arrow keys into it. Input goes
 * through SetValue into Set, which limits, stores, shows and then announces the value. Follow and
 * ShowValue leave the direction to PlaceOn and SpanOn, so the rest works with places from 0 to 1.
 * TakeHold and LetGo frame drags and key steps with the two drag events.
 */
#include "engine/ui/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

constexpr float Steps = 20;

int WayOf(const TypingEvent& event) {
  if (event.What != TypingEvent::Kind::Key) return 0;
  if (event.Key == Key::Right || event.Key == Key::Up) return 1;
  return event.Key == Key::Left || event.Key == Key::Down ? -1 : 0;
}

}  // namespace

void Slider::SetRange(float min, float max, bool wholeNumbers) {
  _min = min;
  _max = max;
  _wholeNumbers = wholeNumbers;
  Set(_value, true);
  // Needed even after Set, which returns early for an unchanged value: 5 moves from place 0.5 to
  // 0.25 when the range 0 to 10 becomes 0 to 20.
  ShowValue();
}

float Slider::NormalizedValue() const {
  // Equal ends would divide by zero. Ends in reverse order work: 7.5 between 10 and 0 gives -2.5 /
  // -10 = 0.25.
  return _max == _min ? 0 : std::clamp((_value - _min) / (_max - _min), 0.f, 1.f);
}

void Slider::Set(float value, bool notify) {
  // std::clamp needs its lower limit first, and _min may be the larger one.
  value = std::clamp(value, std::min(_min, _max), std::max(_min, _max));
  if (_wholeNumbers) value = std::round(value);
  // NaN equals nothing, not even itself, so it needs its own test to keep it out of _value.
  if (value == _value || std::isnan(value)) return;
  _value = value;
  ShowValue();
  if (notify) OnValueChanged.Invoke(value);
}

void Slider::SetFill(RectTransform* fill) {
  _fill = fill;
  ShowValue();
}

void Slider::SetHandle(RectTransform* handle) {
  _handle = handle;
  ShowValue();
}

void Slider::ShowValue() {
  const float value = NormalizedValue();
  if (_fill) SpanOn(_fill, Direction, 0, value);
  // Both ends are the same place, so the anchors give the handle no length; that comes from its
  // size delta.
  if (_handle) SpanOn(_handle, Direction, value, value);
}

void Slider::Follow(Vector2 screenPoint) {
  // Measures along the parent in which the handle or fill is anchored, so that the handle lands
  // under the finger.
  const RectTransform* track = _handle ? _handle->Parent() : _fill ? _fill->Parent() : nullptr;
  if (!track) track = RectTransform::Of(Owner());
  if (const auto place = PlaceOn(*track, Direction, screenPoint)) {
    SetNormalizedValue(std::clamp(*place, 0.f, 1.f));
  }
}

void Slider::OnPointerDown(PointerEvent& event) {
  // The base call selects the control; the value then jumps to the pressed place without waiting
  // for a drag.
  Selectable::OnPointerDown(event);
  if (Reacts()) Follow(event.Position);
}

void Slider::OnBeginDrag(PointerEvent& event) {
  if (Reacts()) TakeHold();
}

void Slider::OnDrag(PointerEvent& event) {
  if (Reacts()) Follow(event.Position);
}

void Slider::TakeHold() {
  _isDragging = true;
  OnDragStarted.Invoke();
}

void Slider::LetGo() {
  // The exchange ends a hold once. After OnPointerCanceled has cleared the flag, a later end of
  // the drag stays silent.
  if (std::exchange(_isDragging, false)) OnDragEnded.Invoke();
}

void Slider::OnTyping(const std::vector<TypingEvent>& typing) {
  for (const TypingEvent& event : typing) {
    const int way = WayOf(event);
    if (way == 0 || !Reacts()) continue;
    const bool isTurned =
        Direction == SliderDirection::RightToLeft || Direction == SliderDirection::TopToBottom;
    // In the range 0 to 1 a step is 0.05. With reversed ends it is negative, so a positive way
    // still leads towards _max.
    const float step = _wholeNumbers ? 1 : (_max - _min) / Steps;
    // A key step counts as a short hold, so listeners that wait for OnDragEnded also hear of
    // changes by key.
    TakeHold();
    SetValue(_value + (isTurned ? -way : way) * step);
    LetGo();
  }
}

void Slider::BuildParts() {
  GivesWay = false;
  const Theme& theme = Theme::Current();
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({600, 88});
  if (!Get<LayoutElement>()) Owner()->Add<LayoutElement>()->MinWidth = 200;
  if (!Get<Graphic>()) Owner()->Add<Graphic>();
  // Parts set beforehand, or any children, mean the slider has its own design, which is left
  // alone.
  if (_fill || _handle || !Owner()->Children().empty()) return;

  constexpr float Thickness = 16, HandleSize = 60;
  auto* track = CreateUi("Track", Owner())->Add<Image>();
  track->Rect()->SetAnchors({0, 0.5f}, {1, 0.5f});
  // The track is shorter by one handle: 540 in a slider 600 wide, leaving room for half a handle
  // past both ends.
  track->Rect()->SetSizeDelta({-HandleSize, Thickness});
  track->SetColor(theme.Line);
  track->SetCorners(Thickness / 2);
  auto* fill = CreateUi("Fill", track->Owner())->Add<Image>();
  fill->Rect()->SetSizeDelta({});
  fill->SetColor(theme.Accent);
  fill->SetCorners(Thickness / 2);
  auto* handle = CreateUi("Handle", track->Owner())->Add<Image>();
  // Across the track the handle's anchors stretch, so its 44 is added to the track's 16 and makes
  // 60.
  handle->Rect()->SetSizeDelta({HandleSize, HandleSize - Thickness});
  handle->SetColor(theme.Surface);
  handle->SetCorners(HandleSize / 2);
  handle->SetBorder(theme.Accent, 6);
  handle->SetShadow({theme.Shadow, 14, {0, -4}});
  SetTargetGraphic(handle);
  SetFill(fill->Rect());
  SetHandle(handle->Rect());
}

}  // namespace Zorvan
