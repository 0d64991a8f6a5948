/*
 * Leans the flap as the wheel's pegs pass and lets it fall back at a fixed speed.
 */
#include "app/events/roulette/RoulettePointer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/App.h"

namespace Zorvan {

namespace {

// How far a peg takes the flap along, and how far that leans then.
constexpr float Reach = 12, Lean = 26;
// From the full lean of 26 degrees the flap is back in a tenth of a second.
constexpr float DegreesPerSecondBack = 260;

}  // namespace

void RoulettePointer::OnLateFrame() {
  const float back = _degrees - DegreesPerSecondBack * App::Current().Time().Delta();
  const float degrees = std::max({Push(), back, 0.f});
  if (std::exchange(_degrees, degrees) != degrees) Owner()->SetLocalEulerAngles({0, 0, -degrees});
}

// With 8 pegs a step is 45 degrees. A wheel at 30 gives 7.5 past the top and a lean of 16.25; at 0
// it gives 22.5, beyond reach, so no push. Adding 720 keeps the remainder positive for negative
// turns.
float RoulettePointer::Push() const {
  const Quaternion turn = _wheel->LocalRotation();
  const float step = 360.f / _pegs;
  const float degrees = 2 * std::atan2(turn.Z, turn.W) * 180 / std::numbers::pi_v<float>;
  const float pastTop = std::fmod(degrees + step / 2 + 720, step);
  return pastTop < Reach ? pastTop / Reach * Lean : 0;
}

}  // namespace Zorvan
