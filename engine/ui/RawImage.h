#pragma once

#include <cstdint>
#include <memory>

#include "engine/graphics/Painter.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

class Texture;

// A texture stretched over the rectangle; none is plain white in the image's colour. One that has a
// source, such as a film's, is drawn anew whenever it changes.
class RawImage : public Graphic {
 public:
  const std::shared_ptr<Texture>& GetTexture() const { return _texture; }
  // Also redraws when the same texture's pixels have changed.
  void SetTexture(std::shared_ptr<Texture> texture);
  // Without one the image itself is switched off, and what lies behind it shows.
  void ShowIfAny(std::shared_ptr<Texture> texture);
  const Corners& GetCorners() const { return _corners; }
  void SetCorners(const Corners& corners);

  void Draw(Painter& painter, const Zorvan::Rect& area) override;
  bool DrawsNothing() const override { return false; }

 protected:
  void OnLateFrame() override;

 private:
  std::shared_ptr<Texture> _texture;
  std::int64_t _seenMoment = -1;
  Corners _corners;
};

}  // namespace Zorvan
