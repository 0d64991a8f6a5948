// The glowing gate that leads to another place. It is entered from +z and looks alike from behind.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr Vector3 Middle{0, 1.3, 0};
constexpr Vector2 Half{.95, 1.2};

void Frame(Kit& kit) {
  const auto rim = [](float t) {
    return Middle + Vector3{Sin(t * 360) * Half.X, Cos(t * 360) * Half.Y, 0};
  };
  kit.Sweep(rim, .05f, Gold.Glowing(.8f), 36, 6);
  for (const float t : {.14f, .3f, .7f, .86f}) PlumpStar(kit, rim(t), .13f, Bulb);
  kit.Lathe({}, {{.7, 0}, {.66, .015}, {.2, .02}, {.1, .14}, {0, .14}}, Cream.Glowing(.4f), 20);
  kit.Sweep([](float t) { return Toward(t * 360, .85f).WithY(.005f); }, .02f, Bulb, 28, 4);
}

void Gate(Kit& kit) {
  Frame(kit);
  {
    const auto surface = kit.Part("surface");
    const auto whirl = kit.Of(Finish::Whirl);
    const auto oval = [](float u, float v) {
      return Middle + Vector3{Sin(u * 360) * Half.X, Cos(u * 360) * Half.Y, 0} * (1 - v);
    };
    for (Point& point : kit.Surface(36, 1, oval, White)) {
      const Vector3 offset = point.Position - Middle;
      point.Uv = {.5f - offset.X / Half.X / 2, .5f + offset.Y / Half.Y / 2};
    }
  }
  {
    const auto arrow = kit.Part("arrow");
    for (const float z : {1.15f, 1.55f}) {
      for (const float side : {-1, 1})
        kit.Rod({0, .04, z}, {side * .3f, .04, z + .26f}, .04f, Bulb, 4);
    }
  }
  const auto corner = kit.At({-.92, 2.02, .06});
  const auto live = kit.Part("liveMark");
  kit.Box({0, -.15, 0}, {.74, .3, .16}, {0xff3858, .9f}, .07f);
  const auto cutOut = kit.Of(Finish::CutOut);
  for (const float yaw : {0, 180}) {
    const auto face = kit.At({}, yaw);
    kit.Panel({0, -.13, .085}, {.56, .28}, White.Glowing(.9f), Signs::Letters("LIVE", 2));
  }
}

const Commission gate("things/gate", [](Work& work) {
  Kit kit(work.Roll);
  Gate(kit);
  work.Write("Portals/portal/gate.glb", WriteGlb(MakeModel(std::move(kit), {.BakeReach = 0})));
});

// A metre square behind the gate's name, which is read from -z; it is scaled to the text. Without
// it the name would lie on the signs of the shops behind.
const Commission nameplate("things/portal_nameplate", [](Work& work) {
  Kit kit(work.Roll);
  kit.Box({0, -.5f, .02f}, {1, 1, .03f}, Gold.Glowing(.5f));
  kit.Box({0, -.455f, .01f}, {.984f, .91f, .03f}, Paint(0x3a2c94, .45f));
  work.Write("Portals/portal/nameplate.glb", WriteGlb(MakeModel(std::move(kit), {.BakeReach = 0})));
});

}  // namespace
}  // namespace Zorvan::Studio
