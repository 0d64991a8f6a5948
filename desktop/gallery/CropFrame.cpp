/*
 * Works in two spaces: the picture's pixels, where the chosen part is kept as a center and a zoom,
 * and the screen, where the frame stands still and the picture slides under it. Dragging and
 * zooming both end in MoveTo, which holds the part inside the picture and redraws. Part turns
 * center and zoom into a rectangle, which Draw uses for the view and Cut for the result, so both
 * show the same piece.
 */
#include "desktop/gallery/CropFrame.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

constexpr float Margin = 60;
constexpr float ZoomOfNotch = 1.15f;

Vector2 SizeOf(const Texture& picture) {
  return Vector2(static_cast<float>(picture.Width()), static_cast<float>(picture.Height()));
}

Corners CornersOf(const Zorvan::Rect& frame, bool isRound) {
  return isRound ? std::min(frame.Width, frame.Height) / 2 : 0;
}

}  // namespace

void CropFrame::Show(std::shared_ptr<Texture> picture, Vector2 size, bool isRound) {
  _picture = std::move(picture);
  _size = size;
  _isRound = isRound;
  _zoom = 1;
  // Comes last, since MoveTo reads the size and zoom through Part.
  MoveTo(SizeOf(*_picture) / 2);
}

void CropFrame::SetZoom(float zoom) {
  _zoom = std::clamp(zoom, 1.f, MaxZoom);
  MoveTo(_center);
}

// The frame never leaves the picture.
void CropFrame::MoveTo(Vector2 center) {
  _center = center;
  // Only the size of Part counts here, and it does not depend on the center.
  const Vector2 whole = SizeOf(*_picture), half = Part().Size() / 2;
  // At zoom 1 the part can span the whole side; rounding might then put the upper bound below the
  // lower one, which std::clamp forbids.
  _center.X = std::clamp(center.X, half.X, std::max(half.X, whole.X - half.X));
  _center.Y = std::clamp(center.Y, half.Y, std::max(half.Y, whole.Y - half.Y));
  Redraw();
}

Zorvan::Rect CropFrame::Part() const {
  const Vector2 whole = SizeOf(*_picture);
  // A 1000 x 800 picture and a 200 x 200 result give min(5, 4) = 4, so 800 x 800 pixels at zoom 1
  // and 400 x 400 at zoom 2.
  const Vector2 size = _size * (std::min(whole.X / _size.X, whole.Y / _size.Y) / _zoom);
  return Zorvan::Rect::FromMinMax(_center - size / 2, _center + size / 2);
}

Zorvan::Rect CropFrame::FrameIn(const Zorvan::Rect& area) const {
  const Vector2 room = area.Grown(-Margin).Size();
  const Vector2 size = _size * std::min(room.X / _size.X, room.Y / _size.Y);
  return Zorvan::Rect::FromMinMax(area.Center() - size / 2, area.Center() + size / 2);
}

std::shared_ptr<Texture> CropFrame::Cut() const {
  const Zorvan::Rect result(0, 0, _size.X, _size.Y);
  Painter painter(static_cast<int>(_size.X), static_cast<int>(_size.Y));
  painter.Clip(result, CornersOf(result, _isRound));
  // An icon lies over the sign that stands in for it, which must not shine through.
  if (_isRound) painter.Fill(result, Theme::Current().AccentPale);
  painter.Draw(*_picture, Part(), result, Color::White());
  return painter.ToTexture();
}

void CropFrame::OnDrag(PointerEvent& event) {
  const auto from = Rect()->ToLocal(event.Position - event.Delta);
  const auto to = Rect()->ToLocal(event.Position);
  if (!_picture || !from || !to) return;
  // Picture pixels for each unit of the screen.
  const float pixels = Part().Width / FrameIn(Rect()->LocalRect()).Width;
  // Minus, because the picture follows the pointer and the part thus moves the other way.
  MoveTo(_center - (*to - *from) * pixels);
}

void CropFrame::OnScroll(PointerEvent& event) {
  if (!_picture) return;
  SetZoom(_zoom * std::pow(ZoomOfNotch, event.Scroll.Y));
  // SetZoom has clamped the value, so listeners get the zoom in effect.
  OnZoomed.Invoke(_zoom);
}

void CropFrame::Draw(Painter& painter, const Zorvan::Rect& area) {
  const Zorvan::Rect frame = FrameIn(area), part = Part();
  const Vector2 whole = SizeOf(*_picture);
  const float scale = frame.Width / part.Width;
  // The picture's y points up, the painter's down.
  const Zorvan::Rect place(frame.X - part.X * scale, frame.Y - (whole.Y - part.MaxY()) * scale,
                           whole.X * scale, whole.Y * scale);
  const Corners corners = CornersOf(frame, _isRound);
  painter.Push();
  painter.Clip(area);
  // Faint over the whole area first, then at full strength within the frame.
  painter.Draw(*_picture, place, Color::White().WithAlpha(0.3f));
  painter.Clip(frame, corners);
  painter.Draw(*_picture, place);
  painter.Pop();
  painter.Stroke(frame, Color::White(), 4, corners);
}

}  // namespace Zorvan
