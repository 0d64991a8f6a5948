#pragma once

#include <memory>
#include <vector>

#include "engine/render/frame/PixelShare.h"
#include "engine/ui/CanvasList.h"

namespace Zorvan {

class Texture;

// A rectangle with all graphics below it as a texture, painted anew only when it has changed.
class PaintedRect {
 public:
  // Of one that is laid out. None when there is nothing to see.
  const std::shared_ptr<Texture>& Update(RectTransform* rect, Vector2 pixels);
  bool IsNew() const { return _pixels == Vector2{}; }

 private:
  std::vector<CanvasItem> _items;
  Vector2 _pixels;
  PixelShare _share;
  std::shared_ptr<Texture> _picture;
};

}  // namespace Zorvan
