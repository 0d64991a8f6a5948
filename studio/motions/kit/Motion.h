#pragma once

// A constant of one of these types puts a clip "motion/<name>.anim" on the studio's list.
//
//   const Emote nod("nod", [] { return Take().To(.2, bowed).Poster().Rest(.3); });

#include <source_location>

#include "studio/motions/kit/Take.h"

namespace Zorvan::Studio::Acting {

struct Motion {
  Motion(const std::string& name, std::function<Take()> act,
         std::source_location where = std::source_location::current());
};

struct Picture {
  bool ShowsLegs = false;
  // The model key of what the right hand holds.
  std::string Prop;
  // How far the actor is turned away from the camera, in degrees.
  float Turn = 12;
};

// A motion with the thumbnail "emote/<name>.png". A loop becomes three clips: "<name>_start" leads
// from standing into "<name>_loop", and "<name>_end" back.
struct Emote {
  Emote(const std::string& name, std::function<Take()> act, Picture picture = {},
        std::source_location where = std::source_location::current());
};

}  // namespace Zorvan::Studio::Acting
