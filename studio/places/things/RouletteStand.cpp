// What a roulette hangs on where there is no wall. Its origin is the wheel's middle.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

// Builds a two-post stand in coordinates that start at the ground, although the model's origin is
// higher up: the ground frame lies HubHeight below the origin, and the frame for the back climbs
// by the same amount again.
constexpr float HubHeight = 1.42f;

void RouletteStand(Kit& kit) {
  using namespace Palette;
  const auto ground = kit.At({0, -HubHeight, 0});
  kit.Block({0, 0, -.05f}, {1.3, 2.5, .5});
  for (const float x : {-.46f, .46f}) {
    kit.Box({x, 0, -.04f}, {.1, 2.5, .1}, Wood, .015f);
    kit.Box({x, 0, -.02f}, {.14, .09, .72}, DarkWood, .03f);
  }
  kit.Box({0, .2, -.04f}, {.92, .08, .06}, DarkWood, .015f);
  Signboard(kit, {0, .36f, .02f}, 1.16f, Wood,
            Signs::Board("きょうの話題", "SOMETHING TO TALK ABOUT", Cream, 0x2c6c50));
  // After the half turn a larger z lies further to the back, so the crescent at .05 stands clear
  // of the disc at .02.
  const auto back = kit.At({0, HubHeight, -.01f}, 180);
  // v is the share of the radius: 0 puts the whole ring on the middle, 1 gives .62. The minus sets
  // the way round, and so the winding of the faces.
  const auto disc = [](float u, float v) {
    return Vector3{-Sin(u * 360) * v * .62f, Cos(u * 360) * v * .62f, .02f};
  };
  kit.Surface(32, 2, disc, Violet);
  Crescent(kit, {0, 0, .05}, .3f, Gold.Glowing(.8f));
}

const Commission stand("things/roulette_stand", [](Work& work) {
  Kit kit(work.Roll);
  const auto fine = kit.CutTo(.5f);
  RouletteStand(kit);
  work.Write("Street/street/roulette_stand.glb", WriteGlb(MakeModel(kit)));
});

}  // namespace
}  // namespace Zorvan::Studio
