#pragma once

#include <optional>

#include "studio/frame/Work.h"
#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

// All that makes a place. Its texts are lines as in a .thing file.
struct Place {
  std::string Bundle;
  std::string Name;  // its scene is "area/<Name>.scene"
  std::function<void(Kit&)> Build;
  // Lamps light pools, as they do under the sky.
  bool IsOpenAir = false;

  // Each holds an Environment. A place with a Night also gets the scenes "<Name>_day" and
  // "<Name>_night", one of which is loaded after its own; both show Dusk around six. In any other
  // place it is always Day.
  std::string Day;
  std::string Dusk = {};
  std::string Night = {};
  // What the engine alone can show, such as particles; and what needs components of the app.
  // Both stand below the model, so `node` finds its markers.
  std::string Effects = {};
  std::string Life = {};

  // Goes round and round at its place: in full within Near, and not at all beyond Far.
  struct FieldSound {
    std::string Clip;
    Vector3 At;
    float Near;
    float Far;
  };
  std::vector<FieldSound> Sounds = {};

  struct Turning {
    std::string Part;
    Vector3 Axis;
    float Seconds;
  };
  std::optional<Turning> Turns = {};
  float BakeReach = 4;
  float FarDistance = 20;
};

// Writes the scenes, and below "area/<Name>/" what they are made of: model, navigation mesh, and
// the things "set", "day", "dusk" and "night".
void MakePlace(Work& work, const Place& place);

}  // namespace Zorvan::Studio
