/*
 * Turns three hands to the time that the base class hands over.
 */
#include "app/room/furniture/InteriorClockAnalog.h"

namespace Zorvan {

void InteriorClockAnalog::Show(DateTime serverTime) {
  // At 3:30 this is 90 + 15 = 105 degrees, halfway between three and four.
  _hour->SetLocalEulerAngles({0, 0, serverTime.Hour() * 30 + serverTime.Minute() * 0.5f});
  _minute->SetLocalEulerAngles({0, 0, serverTime.Minute() * 6.f});
  _second->SetLocalEulerAngles({0, 0, serverTime.Second() * 6.f});
}

}  // namespace Zorvan
