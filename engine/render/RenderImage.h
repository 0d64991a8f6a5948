#pragma once

#include <memory>

#include "engine/graphics/Painter.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

class RenderTexture;

// Shows what a camera draws on a canvas, stretched over the rectangle.
//   ELEMENT(RenderImage, _preview);  // `part preview` in the template
//   camera->Target = RenderTexture::Create(1024, 1024);
//   _preview->SetTarget(camera->Target);
class RenderImage : public Graphic {
 public:
  const std::shared_ptr<RenderTexture>& Target() const { return _target; }
  void SetTarget(std::shared_ptr<RenderTexture> target);
  void SetCorners(const Corners& corners);

  void Draw(Painter& painter, const Zorvan::Rect& area) override;
  bool DrawsNothing() const override { return !_target; }

 private:
  void OnLateFrame() override;

  std::shared_ptr<RenderTexture> _target;
  std::shared_ptr<Texture> _picture;
  std::uint64_t _pictureVersion = 0;
  std::uint64_t _seenVersion = 0;
  Corners _corners;
};

}  // namespace Zorvan
