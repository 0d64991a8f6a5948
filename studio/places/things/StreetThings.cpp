// What master data and the app put into the streets. A part "screen" shows the app's picture.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// Builds two street stands, a wide display and a narrow placard, through Make, which gives each
// its own kit and file. Both call Screen, which moves the frame to the middle of the picture
// before it opens the part, so that the part's origin is the centre and not the lower edge; the
// panel then starts half a height below.
void Screen(Kit& kit, Vector3 foot, Vector2 size) {
  const auto middle = kit.At(foot + Vector3{0, size.Y / 2, 0});
  const auto part = kit.Part("screen");
  const auto screen = kit.Of(Finish::Screen);
  kit.Panel({0, -size.Y / 2, 0}, size, White);
}

void Display(Kit& kit) {
  kit.Block({}, {2.6, 2.4, .3});
  for (const float x : {-.9f, .9f}) {
    kit.Lathe({x, 0, 0}, {{.2, 0}, {.18, .05}, {.06, .1}, {.06, .9}}, Iron, 10);
  }
  kit.Box({0, .8, 0}, {2.6, 1.55, .16}, Violet, .07f);
  Crescent(kit, {0, 2.52, 0}, .2f, Gold.Glowing(1));
  // The board is .16 deep, so its face is at .08; .085 keeps the picture just in front of it.
  Screen(kit, {0, .9, .085}, {2.4, 1.35});
  const auto back = kit.At({}, 180);
  kit.Panel({0, .9, .085}, {2.025, 1.35}, Backlit, Signs::Poster(0));
}

void Placard(Kit& kit) {
  kit.Block({}, {1, 1.8, .3});
  kit.Box({}, {.9, .08, .45}, Iron, .03f);
  kit.Box({0, .06, 0}, {.14, .3, .08}, Iron);
  kit.Box({0, .3, 0}, {1.02, 1.42, .08}, Cream, .035f);
  // Bounded by .41, as repeated steps of .2 may land slightly past .4 and lose the fifth bulb.
  for (float x = -.4f; x < .41f; x += .2f) kit.Ball({x, 1.75, 0}, .04f, Bulb, 6);
  Screen(kit, {0, .36, .045}, {.9, 1.3});
}

void Make(Work& work, const std::string& key, const std::function<void(Kit&)>& build) {
  Kit kit(work.Roll);
  const auto fine = kit.CutTo(3);
  build(kit);
  work.Write("Street/" + key, WriteGlb(MakeModel(kit)));
}

const Commission things("things/street", [](Work& work) {
  Make(work, "street/display.glb", Display);
  Make(work, "street/signboard.glb", Placard);
});

}  // namespace
}  // namespace Zorvan::Studio
