#pragma once

#include "studio/kit/Kit.h"
#include "studio/places/pictures/Shop.h"

namespace Zorvan::Studio::Halloween {

// Every storey leans its own way, and wears a roof like an old hat.
struct CrookedHouse {
  Vector3 Foot;  // the middle of its front
  float Yaw;
  float Width;
  Paint Wall;
  Paint Roof;
  // None: a plain door and a window.
  const Studio::Shop* Shop = nullptr;
  int Floors = 1;  // above the ground floor
  bool HasHat = false;
  float Depth = 7;
  // Nobody comes behind it.
  bool HasBack = true;

  void Build(Kit& kit) const;
};

}  // namespace Zorvan::Studio::Halloween
