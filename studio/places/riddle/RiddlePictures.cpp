// The pictures by which the help tells what to do in a room with a riddle, and the map what is
// there.
#include "engine/graphics/Texture.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {
namespace {

struct RiddlePicture {
  std::string Path;
  Vector3 Eye, Target;
  float FieldOfView = 50;
  int Width = 512, Height = 512;
};

// The lambda goes out with the commission and outlives the parameters, so [=] gives it copies of
// the strings and the list; references would dangle.
Commission RiddlePictures(std::string bundle, std::string place,
                          std::vector<RiddlePicture> pictures) {
  const auto make = [=](Work& work) {
    // One still serves all pictures of the room, so they share the same place in the same light.
    PlaceStill still(work, bundle, place, "day");
    for (const RiddlePicture& picture : pictures) {
      const Shot shot{
          .Eye = picture.Eye, .Target = picture.Target, .FieldOfView = picture.FieldOfView};
      work.Write(picture.Path, still.Take(shot)->EncodePng());
    }
  };
  // The last list names the place's commission, in the form that "places/riverside" has too.
  return {"riddle_pictures/" + place, make, {"places/" + place}};
}

// Paths begin with a bundle: three pictures of each room go to the room's own, the fourth to Maps.
// Where no number follows the target, the field of view is the default 50.
const Commission all[] = {
    RiddlePictures(
        "RiddleAttic", "riddle_attic",
        {{"RiddleAttic/tips/riddle_attic.png", {.3f, 1.9f, -4.8f}, {-.1f, 2.6f, 6}, 56},
         {"RiddleAttic/tips/riddle_attic_look.png", {2.2f, 1.8f, 3}, {3.4f, 1.6f, 4.9f}},
         {"RiddleAttic/tips/riddle_attic_ask.png", {0, 1.7f, 3.6f}, {0, 1.55f, 6}},
         {"Maps/map/riddle_attic.png", {1, 1.9f, -3.6f}, {-.6f, 2.3f, 6}, 50, 640, 360}}),
    RiddlePictures(
        "RiddleCabin", "riddle_cabin",
        {{"RiddleCabin/tips/riddle_cabin.png", {.3f, 1.9f, -4.4f}, {-.1f, 2, 6}, 56},
         {"RiddleCabin/tips/riddle_cabin_look.png", {1.9f, 1.6f, 2.5f}, {3.6f, .5f, 3.3f}},
         {"RiddleCabin/tips/riddle_cabin_ask.png", {0, 1.95f, 3}, {0, 1.85f, 6}},
         {"Maps/map/riddle_cabin.png", {.8f, 1.8f, -2.4f}, {-.3f, 1.9f, 6}, 50, 640, 360}}),
};

}  // namespace
}  // namespace Zorvan::Studio
