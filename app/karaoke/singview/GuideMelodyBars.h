#pragma once

#include <vector>

#include "engine/ui/Graphic.h"

namespace Zorvan {

// A stretch of a melody as bars: now is in the middle, what is sung next comes from the right.
class GuideMelodyBars : public Graphic {
 public:
  enum class Look { Guide, Right, Wrong };
  struct Bar {
    // From -1, the left edge, to 1; equal for a single moment.
    float From = 0, To = 0;
    // From 0, the lowest note, to 1.
    float Height = 0;
    Look Kind = Look::Guide;

    bool operator==(const Bar&) const = default;
  };

  // Later ones lie over earlier ones.
  void Show(std::vector<Bar> bars);
  const std::vector<Bar>& Bars() const { return _bars; }

  void Draw(Painter& painter, const Zorvan::Rect& area) override;
  bool DrawsNothing() const override { return false; }

 private:
  std::vector<Bar> _bars;
};

}  // namespace Zorvan
