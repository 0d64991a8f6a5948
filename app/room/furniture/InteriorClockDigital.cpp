/*
 * Writes hour, minute and second into three separate texts, each padded to two digits.
 */
#include "app/room/furniture/InteriorClockDigital.h"

namespace Zorvan {

namespace {

// 7 becomes "07"; from 10 on no zero is put in front.
void DigitalClockUpdateText(WorldText& text, int value) {
  text.SetText((value < 10 ? "0" : "") + std::to_string(value));
}

}  // namespace

void InteriorClockDigital::Show(DateTime serverTime) {
  DigitalClockUpdateText(*_hourText, serverTime.Hour());
  DigitalClockUpdateText(*_minuteText, serverTime.Minute());
  DigitalClockUpdateText(*_secondText, serverTime.Second());
}

}  // namespace Zorvan
