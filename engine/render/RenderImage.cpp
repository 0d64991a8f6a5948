#include "engine/render/RenderImage.h"

#include "engine/graphics/Texture.h"
#include "engine/render/RenderTexture.h"

namespace Zorvan {

void RenderImage::SetTarget(std::shared_ptr<RenderTexture> target) {
  _target = std::move(target);
  _picture = nullptr;
  Redraw();
}

void RenderImage::SetCorners(const Corners& corners) {
  _corners = corners;
  Redraw();
}

void RenderImage::OnLateFrame() {
  // Cameras come later in the frame: a target that has changed is taken to change again, and the
  // first picture of one that rested shows a frame late.
  if (_target && std::exchange(_seenVersion, _target->Version()) != _target->Version()) Redraw();
}

void RenderImage::Draw(Painter& painter, const Zorvan::Rect& area) {
  if (!_picture || _pictureVersion != _target->Version()) {
    _picture = _target->ReadBack();
    _pictureVersion = _target->Version();
  }
  painter.Push();
  painter.Clip(area, _corners);
  painter.Draw(*_picture, area, ShownColor());
  painter.Pop();
}

}  // namespace Zorvan
