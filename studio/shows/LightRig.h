#pragma once

#include <string>

#include "engine/model/ModelData.h"

// The moving heads over the stage and behind it: the thing "show/rig", in three groups.
namespace Zorvan::Studio::LightRig {

struct Group {
  const char* Name;
  int Count;
  // Of the first head, and on to the next.
  Vector3 At, Step;
  // In degrees around x; at 0 they shine straight down.
  float Tilt;
  float Length, Width;
};
inline constexpr Group Groups[] = {{"front", 8, {-7.7f, 8.65f, 7.4f}, {2.2f, 0, 0}, 0, 14, 1.6f},
                                   {"back", 6, {-6, 9.1f, 13.9f}, {2.4f, 0, 0}, 0, 15, 1.5f},
                                   {"floor", 4, {-9, 1.05f, 15.4f}, {6, 0, 0}, 180, 11, 1.4f}};

std::string Thing();
// What the lamps throw on the floor of the hall; its parts are white.
ModelData Pools();
// Loops of eight beats for all heads at once: "stage", "fan", "cross" and "wave".
void AddMoves(ModelData& model, float secondsOfABeat);

}  // namespace Zorvan::Studio::LightRig
