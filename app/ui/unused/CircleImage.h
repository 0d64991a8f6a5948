#pragma once

#include "engine/ui/Image.h"

namespace Zorvan {

// A disc of which only a part shows in its own colour, counted from the right, counter-clockwise.
class CircleImage : public Image {
 public:
  // From 0 to 1.
  void SetShowPercent(float part);
  void SetSegments(int segments);

  void Draw(Painter& painter, const Zorvan::Rect& area) override;
  bool IsOpaque() const override { return false; }

 private:
  float _showPercent = 1;
  int _segments = 100;
};

}  // namespace Zorvan
