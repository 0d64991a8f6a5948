#pragma once

#include <string>
#include <vector>

#include "studio/motions/kit/Take.h"

namespace Zorvan::Studio::Acting {

enum class Holds { Nothing, Microphone, Lantern };

struct Dancer {
  // Seconds.
  float Beat;
  Holds Holding = Holds::Nothing;
  // On the other side of the stage.
  bool IsMirrored = false;
};

// What the performers of a show do with the music. Each dance fills eight beats and begins anew; it
// is made for one tempo, so it never falls out of step.
struct Dance {
  std::string Name;
  Take (*Make)(const Dancer& dancer);
};

const std::vector<Dance>& Dances();

}  // namespace Zorvan::Studio::Acting
