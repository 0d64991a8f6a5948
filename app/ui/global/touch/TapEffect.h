#pragma once

#include "engine/core/Task.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

// A ring that spreads from where a finger came down.
class TapEffect : public Graphic {
 public:
  Task<> PlayAsync(CancelToken token);

  void Draw(Painter& painter, const Zorvan::Rect& area) override;
  bool DrawsNothing() const override { return false; }

 protected:
  void OnCreate() override;

 private:
  float _way = 0;
};

}  // namespace Zorvan
