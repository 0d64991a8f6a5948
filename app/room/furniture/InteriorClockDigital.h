/*
 * A clock of three separate texts, which the base class has rewritten through Show each second
 * from creation on.
 */
#pragma once

#include "app/room/furniture/InteriorClockBase.h"
#include "engine/assets/Element.h"
#include "engine/render/WorldText.h"

namespace Zorvan {

class InteriorClockDigital : public InteriorClockBase {
 protected:
  void Show(DateTime serverTime) override;

 private:
  ELEMENT(WorldText, _hourText);
  ELEMENT(WorldText, _minuteText);
  ELEMENT(WorldText, _secondText);
};

}  // namespace Zorvan
