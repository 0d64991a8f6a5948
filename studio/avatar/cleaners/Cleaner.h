#pragma once

#include <source_location>

#include "studio/avatar/kit/Tailor.h"

namespace Zorvan::Studio::Tailoring {

// A vacuum cleaner that is worn on the back, "Ingame/Item/<name>", with a hose from the pack to the
// wand. The picture of its item, if it has one, is "item/<picture>.png".
struct Cleaner {
  struct Look {
    // On the body, behind it. The hose comes out at its right side, at HoseOutlet.
    Tailor::Description Pack;
    // Around its grip, see Wand.h.
    Tailor::Description Wand;
    Paint Hose, Ribs;
    // What it blows at a zombie.
    std::string Sparks;
  };

  Cleaner(const std::string& name, Look look, const std::string& picture = {},
          std::source_location where = std::source_location::current());
};

constexpr Vector3 HoseOutlet{.115, .65, -.2};

}  // namespace Zorvan::Studio::Tailoring
