/*
 * Shows a value and a size as a handle on a track, and turns presses and drags back into a value.
 * ShowValue and ValueAt are inverses and must change together. Changes pass through Set, which
 * clamps them and decides whether listeners hear of it.
 */
#include "engine/ui/Scrollbar.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void Scrollbar::Set(float value, bool notify) {
  // Clamping would let NaN through, and as it never equals itself, each call would count as a
  // change.
  if (std::isnan(value)) return;
  value = std::clamp(value, 0.f, 1.f);
  if (value == _value) return;
  _value = value;
  ShowValue();
  if (notify) OnValueChanged.Invoke(value);
}

void Scrollbar::SetSize(float size) {
  size = std::clamp(size, 0.f, 1.f);
  if (size == _size) return;
  _size = size;
  ShowValue();
}

void Scrollbar::SetHandle(RectTransform* handle) {
  _handle = handle;
  ShowValue();
}

void Scrollbar::ShowValue() {
  // With a size of 0.2, a value of 0.5 spans 0.4 to 0.6, and 1 spans 0.8 to 1.
  const float start = _value * (1 - _size);
  if (_handle) SpanOn(_handle, Direction, start, start + _size);
}

// The value that brings the handle's middle under the point.
float Scrollbar::ValueAt(Vector2 screenPoint) const {
  const RectTransform* track = _handle ? _handle->Parent() : nullptr;
  const auto place = PlaceOn(track ? *track : *RectTransform::Of(Owner()), Direction, screenPoint);
  // Near the ends this leaves 0 to 1, and Set clamps it. A handle that fills the track has no way
  // to go, so the value stays.
  return place && _size < 1 ? (*place - _size / 2) / (1 - _size) : _value;
}

void Scrollbar::OnPointerDown(PointerEvent& event) {
  Selectable::OnPointerDown(event);
  if (!Reacts()) return;
  // Taken by its handle the bar does not jump.
  const bool isOnHandle = std::abs(ValueAt(event.Position) - _value) * (1 - _size) <= _size / 2;
  if (!isOnHandle) SetValue(ValueAt(event.Position));
  // After a jump this is 0, except near an end, where the handle can't center on the pointer.
  _hold = ValueAt(event.Position) - _value;
}

void Scrollbar::OnDrag(PointerEvent& event) {
  if (Reacts()) SetValue(ValueAt(event.Position) - _hold);
}

void Scrollbar::BuildParts() {
  GivesWay = false;
  const Theme& theme = Theme::Current();
  constexpr float Thickness = 12;
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({Thickness, 600});
  if (!Get<Graphic>()) {
    auto* track = Owner()->Add<Image>();
    track->SetColor(theme.Line.WithAlpha(0.5f));
    track->SetCorners(Thickness / 2);
  }
  if (_handle || !Owner()->Children().empty()) return;
  auto* handle = CreateUi("Handle", Owner())->Add<Image>();
  handle->Rect()->SetSizeDelta({});
  handle->SetColor(theme.InkSoft.WithAlpha(0.6f));
  handle->SetCorners(Thickness / 2);
  SetTargetGraphic(handle);
  SetHandle(handle->Rect());
}

}  // namespace Zorvan
