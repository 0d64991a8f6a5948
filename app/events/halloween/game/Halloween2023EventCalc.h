#pragma once

namespace Zorvan {

// What a single piece of rubbish is worth to a panel that counts by itself.
class Halloween2023EventCalc {
 public:
  static constexpr float DUST_GAUGE_MIN = 0;
  static constexpr float DUST_GAUGE_MAX = 100;
  static constexpr float ATTACK_CONSUMPTION_GAUGE = 100;

  int DustGetPoint(int dustType, int gadgetType) const { return 1; }
  float GetDustMagnification(int dustType) const { return 1; }
  float GetGadgetMagnification(int gadgetType) const { return 1; }
  float IncreaseGaugeBase() const { return 1; }
  float IncreaseGadgetGaugeMagnification(int gadgetType) const { return 1; }
};

}  // namespace Zorvan
