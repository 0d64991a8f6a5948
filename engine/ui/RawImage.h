#pragma once

#include <memory>

#include "engine/graphics/Painter.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

class Texture;

// A texture stretched over the rectangle; none is plain white in the image's colour.
class RawImage : public Graphic {
 public:
  const std::shared_ptr<Texture>& GetTexture() const { return _texture; }
  // Also redraws when the same texture's pixels have changed.
  void SetTexture(std::shared_ptr<Texture> texture);
  // Without one the image itself is switched off, and what lies behind it shows.
  void ShowIfAny(std::shared_ptr<Texture> texture);
  void SetCorners(const Corners& corners);

  void Draw(Painter& painter, const Zorvan::Rect& area) override;
  bool DrawsNothing() const override { return false; }

 private:
  std::shared_ptr<Texture> _texture;
  Corners _corners;
};

}  // namespace Zorvan
