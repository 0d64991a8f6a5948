// The signs that tell who streams: an advertising pillar with a screen on either side. Of the two
// headlines the app shows one.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr float ScreenFoot = .48f;
constexpr Vector2 ScreenSize{1.2f, 1.6f};

void Side(Kit& kit, float yaw, const char* name) {
  const auto turned = kit.At({}, yaw);
  // Made before the part is opened, so only the panel belongs to the named part. It is .06 wider
  // than the screen on all sides and its front, at .115, lies behind the panel's .122.
  kit.Box({0, ScreenFoot - .06f, .1f}, {ScreenSize.X + .12f, ScreenSize.Y + .12f, .03f}, Cream,
          .012f);
  const auto part = kit.Part(name);
  const auto screen = kit.Of(Finish::Screen);
  kit.Panel({0, ScreenFoot, .122f}, ScreenSize, White);
}

void Headline(Kit& kit, const char* name, Paint frame, Paint ground, Paint ink) {
  const auto here = kit.At({0, 2.28f, 0});
  const auto part = kit.Part(name);
  // Both faces are in one part, so showing or hiding a headline does it for both sides of the
  // pillar.
  for (const float yaw : {0.f, 180.f}) {
    const auto turned = kit.At({}, yaw);
    kit.Box({0, 0, .04f}, {1.36f, .42f, .08f}, frame, .03f);
    // A ground with a glow, as headline_on has, gets the backlit paint; a plain one gets white.
    kit.Panel({0, .05f, .084f}, {1.28f, .32f}, ground.Glow > 0 ? Backlit : White,
              Signs::Board("LIVE", "COME AND TAP TO SEE WHO IS ON AIR", ground, ink));
  }
}

void LiveSign(Kit& kit) {
  kit.Block({}, {1.5, 2.3, .4});
  kit.Lathe({}, {{.62, 0}, {.6, .06}, {.3, .12}, {.2, .2}, {.2, .4}}, Iron, 24);
  kit.Box({0, .36f, 0}, {1.42f, 1.86f, .2f}, Violet, .06f);
  // Bridge the gap between the body, which ends at 2.22, and the headline, which begins at 2.28.
  for (const float x : {-.62f, .62f}) kit.Rod({x, 2.15f, 0}, {x, 2.34f, 0}, .03f, Iron);
  Side(kit, 0, "screen");
  Side(kit, 180, "screen_back");
  Headline(kit, "headline_on", 0xff4c7c, Paint(0xe0284f, 1), White);
  Headline(kit, "headline_off", Slate, 0x3c4060, 0x9aa0bc);
  // Outside both headlines, so it stays whichever one is shown.
  Crescent(kit, {0, 2.92, 0}, .17f, Gold.Glowing(1));
}

const Commission sign("things/live_sign", [](Work& work) {
  Kit kit(work.Roll);
  const auto fine = kit.CutTo(3);
  LiveSign(kit);
  work.Write("Street/street/live_sign.glb", WriteGlb(MakeModel(kit)));
});

}  // namespace
}  // namespace Zorvan::Studio
