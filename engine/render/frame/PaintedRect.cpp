/*
 * Captures a rectangle and what lies below it as a picture, and hands out the kept one while the
 * items and the size stay equal.
 */
#include "engine/render/frame/PaintedRect.h"

#include <cmath>

#include "engine/ui/ScreenPicture.h"

namespace Zorvan {

const std::shared_ptr<Texture>& PaintedRect::Update(RectTransform* rect, Vector2 pixels) {
  std::vector<CanvasItem> items = CanvasList::DrawnItemsOf(rect, {});
  if (items == _items && pixels == _pixels) return _picture;
  _items = std::move(items);
  _pixels = pixels;
  _picture = nullptr;
  const bool isSeen = !_items.empty() && pixels.X > 0 && pixels.Y > 0;
  // An empty size is fitted too when nothing is seen, which replaces the share of the picture just
  // dropped.
  const Vector2 size = _share.Fit(isSeen ? pixels : Vector2());
  if (isSeen) {
    _picture = ScreenPicture::Capture(rect, static_cast<int>(std::ceil(size.X)),
                                      static_cast<int>(std::ceil(size.Y)));
  }
  return _picture;
}

}  // namespace Zorvan
