#pragma once

#include <memory>

#include "engine/ui/Graphic.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Texture;

// A picture under a frame: the user moves and enlarges it until the wanted part lies in the frame.
class CropFrame : public Graphic, public IDragHandler, public IScrollHandler {
 public:
  static constexpr float MaxZoom = 5;

  // The wheel changed it.
  UiEvent<float> OnZoomed;

  // `size` is that of the result; the frame has its shape, with round ends if it is to be round.
  void Show(std::shared_ptr<Texture> picture, Vector2 size, bool isRound);
  // 1 shows as much of the picture as the frame can hold.
  void SetZoom(float zoom);
  // What lies in the frame, with nothing around round ends.
  std::shared_ptr<Texture> Cut() const;

  void OnDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;
  void Draw(Painter& painter, const Zorvan::Rect& area) override;
  bool DrawsNothing() const override { return !_picture; }

 private:
  // The frame in the area that this has on the screen.
  Zorvan::Rect FrameIn(const Zorvan::Rect& area) const;
  // The part in the frame, in the picture's pixels from its lower left.
  Zorvan::Rect Part() const;
  void MoveTo(Vector2 center);

  std::shared_ptr<Texture> _picture;
  Vector2 _size;
  Vector2 _center;
  float _zoom = 1;
  bool _isRound = false;
};

}  // namespace Zorvan
