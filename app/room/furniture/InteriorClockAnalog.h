#pragma once

#include "app/room/furniture/InteriorClockBase.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// The hands point up at rest and turn about their z axis: clockwise for who sees them from +z.
class InteriorClockAnalog : public InteriorClockBase {
 protected:
  void Show(DateTime serverTime) override;

 private:
  ELEMENT(SceneObject, _hour);
  ELEMENT(SceneObject, _minute);
  ELEMENT(SceneObject, _second);
};

}  // namespace Zorvan
