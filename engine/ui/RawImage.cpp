/*
 * Draws a texture clipped to the corners, or a plain fill without one, and asks for a redraw when
 * the texture's source has moved on.
 */
#include "engine/ui/RawImage.h"

#include "engine/graphics/Texture.h"

namespace Zorvan {

void RawImage::SetTexture(std::shared_ptr<Texture> texture) {
  _texture = std::move(texture);
  Redraw();
}

void RawImage::ShowIfAny(std::shared_ptr<Texture> texture) {
  SetEnabled(texture != nullptr);
  SetTexture(std::move(texture));
}

void RawImage::SetCorners(const Corners& corners) {
  _corners = corners;
  Redraw();
}

void RawImage::OnLateFrame() {
  if (!_texture || !_texture->Source()) return;
  const std::int64_t moment = _texture->Source()->Moment();
  // The moment is stored as it is compared, so one change asks for one redraw.
  if (std::exchange(_seenMoment, moment) != moment) Redraw();
}

void RawImage::Draw(Painter& painter, const Zorvan::Rect& area) {
  if (!_texture) return painter.Fill(area, ShownColor(), _corners);
  _texture->Refresh();
  // Asked after Refresh and before Push, so leaving here keeps the painter's stack even.
  if (_texture->IsDestroyed()) return;
  painter.Push();
  painter.Clip(area, _corners);
  painter.Draw(*_texture, area, ShownColor());
  painter.Pop();
}

}  // namespace Zorvan
