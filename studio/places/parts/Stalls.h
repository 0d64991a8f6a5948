#pragma once

#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

// What a stall sells: its sign says it, and its counter shows it.
struct Wares {
  const char* Name;
  const char* NameEn;
  Paint Cloth;
  Paint Board;
  Paint Ink;
  // One of them stands on the counter at the origin, a hand high or two.
  void (*Display)(Kit& kit, int index);
};

namespace Stalls {

extern const Wares MoonIce, CandyApples, ShavedIce, SkyCafe, PumpkinSoup, Noodles, WaveSoda, Buns,
    WorldSoups, Information, LunchBoxes, GlowSticks, MoonSoda;

}  // namespace Stalls

void Stall(Kit& kit, Vector3 foot, float yaw, const Wares& wares);

}  // namespace Zorvan::Studio
