#pragma once

#include <functional>
#include <memory>
#include <source_location>
#include <string>

#include "studio/kit/Kit.h"

namespace Zorvan {
class Texture;
struct Shot;
}  // namespace Zorvan

namespace Zorvan::Studio {

// A small thing that menus show as a picture. A constant of this type makes "<key>.png", 256 pixels
// wide: treasures are about a metre large, face +z and are seen a little from above.
struct Treasure {
  Treasure(std::string key, std::function<void(Kit&)> build, Vector3 from = {-.22f, .2f, 1},
           std::source_location where = std::source_location::current());
};

// What the kit holds, in the light of all treasures.
std::shared_ptr<Texture> Portrait(const Kit& kit, const Shot& shot);

}  // namespace Zorvan::Studio
