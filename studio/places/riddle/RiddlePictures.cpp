// The pictures by which the help tells what to do in a room with a riddle.
#include "engine/graphics/Texture.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {
namespace {

struct RiddlePicture {
  std::string Key;
  Vector3 Eye, Target;
  float FieldOfView = 46;
  int Width = 800, Height = 480;
};

Commission RiddlePictures(std::string bundle, std::string place,
                          std::vector<RiddlePicture> pictures) {
  const auto make = [=](Work& work) {
    PlaceStill still(work, bundle, place, "day");
    for (const RiddlePicture& picture : pictures) {
      const Shot shot{.Width = picture.Width,
                      .Height = picture.Height,
                      .Eye = picture.Eye,
                      .Target = picture.Target,
                      .FieldOfView = picture.FieldOfView};
      work.Write(bundle + "/" + picture.Key, still.Take(shot)->EncodePng());
    }
  };
  return {"riddle_pictures/" + place, make, {"places/" + place}};
}

const Commission all[] = {
    RiddlePictures("RiddleAttic", "riddle_attic",
                   {{"tips/riddle_attic.png", {.4f, 1.9f, -5}, {-.2f, 2.3f, 6}},
                    {"dev/a.png", {0, 2, -5}, {0, 2, 6}, 60, 540, 960},
                    {"dev/b.png", {0, 2, -1}, {5, 1.7f, 1}, 60, 800, 800},
                    {"dev/c.png", {0, 2, 0}, {-5, 1.7f, 1}, 60, 800, 800},
                    {"dev/d.png", {0, 2, 3}, {0, 1.7f, -6}, 70, 800, 800}}),
    RiddlePictures("RiddleCabin", "riddle_cabin",
                   {{"tips/riddle_cabin.png", {.4f, 1.9f, -4.6f}, {-.2f, 1.9f, 6}},
                    {"dev/a.png", {0, 2, -4.8f}, {0, 2, 6}, 60, 540, 960},
                    {"dev/b.png", {-1, 2, 0}, {5, 1.3f, 0}, 70, 800, 800},
                    {"dev/c.png", {1, 2, 0}, {-5, 1.3f, .5f}, 70, 800, 800},
                    {"dev/d.png", {0, 2, 3}, {0, 1.5f, -6}, 70, 800, 800}}),
};

}  // namespace
}  // namespace Zorvan::Studio
