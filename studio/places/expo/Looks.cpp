// TEMPORARY: stills for judging the place; only made when EXPO_LOOKS names a list.
#include <cstdlib>
#include <fstream>

#include "engine/graphics/Texture.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {
namespace {

void TakeLooks(Work& work) {
  std::ifstream list(std::getenv("EXPO_LOOKS"));
  std::string name, place, hour, last;
  float x, y, z, yaw;
  int width, height;
  std::unique_ptr<PlaceStill> still;
  while (list >> name >> place >> hour >> x >> y >> z >> yaw >> width >> height) {
    // The exchange returns the previous row's place and hour while it stores this row's, so a
    // still is built only where they differ. Rows of one place and hour belong together in the
    // list.
    if (std::exchange(last, place + hour) != place + hour) {
      still.reset();
      { still = std::make_unique<PlaceStill>(work, "Expo", place, hour); still->Advance(1); }
    }
    Shot shot = PlaceStill::Behind({x, y, z}, yaw, width, height);
    // Equal sides ask for a plan: the eye looks straight down from 90, so Up has to be horizontal;
    // y becomes the orthographic size, and yaw is dropped.
    if (height == width) {
      shot = {.Width = width, .Height = height, .Eye = {x, 90, z}, .Target = {x, 0, z}, .Up = Vector3::Forward(), .OrthographicSize = y};
    }
    work.Write(".looks/" + name + ".png", still->Take(shot)->EncodePng());
  }
}

// Without the variable there is no commission, so TakeLooks can count on getenv finding it.
[[maybe_unused]] const auto* looks =
    std::getenv("EXPO_LOOKS") ? new Commission("looks/expo", TakeLooks, {"places/expo", "people/zenmai"}) : nullptr;

}  // namespace
}  // namespace Zorvan::Studio
