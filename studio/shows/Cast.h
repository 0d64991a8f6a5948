#pragma once

#include "engine/math/Vector3.h"
#include "studio/news/Extra.h"
#include "studio/shows/Dance.h"

namespace Zorvan::Studio {

// Who is on the stage in the Lantern Hall; each becomes the model "show/<Name>".
struct Star {
  std::string Name;
  Outfit Wears;
};
const std::vector<Star>& Stars();

// A star in a song: where they stand on the stage, and what is in their hands.
struct Part {
  std::string Star;
  Vector3 At;
  Acting::Holds Holding = Acting::Holds::Nothing;
  bool IsMirrored = false;
  bool Sings = false;
};

// The name of a dance as this one dances it.
std::string DancedBy(const Part& part, const std::string& dance);

}  // namespace Zorvan::Studio
