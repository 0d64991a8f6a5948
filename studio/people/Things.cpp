// What stands in the streets where a person could: an NPC like any other, with a script and no
// feet.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// One of the three lanterns that people collect.
void Lantern(Kit& kit) {
  kit.Lathe({}, {{.34, 0}, {.3, .09}, {.14, .15}, {.11, .62}, {.24, .72}, {.26, .8}}, Stone, 8);
  kit.Lathe({0, .8, 0}, {{.17, 0}, {.19, .18}, {.17, .36}}, Bulb, 8);
  for (float yaw = 0; yaw < 360; yaw += 90) {
    const auto turned = kit.At({0, .8, 0}, yaw);
    kit.Box({.16, 0, .16}, {.05, .36, .05}, Stone);
  }
  kit.Lathe({0, 1.16, 0}, {{.4, 0}, {.36, .07}, {.12, .2}, {.05, .24}}, Slate, 8);
  PlumpStar(kit, {0, 1.52, 0}, .14f, Gold.Glowing(1));
  kit.Lamp({0, 1, 0}, Warm, 2, 4);
}

void Machine(Kit& kit) {
  VendingMachine(kit, {}, 0x7a5cc8);
  PlumpStar(kit, {0, 2.12, 0}, .2f, Gold.Glowing(1));
}

// The orange one on Pumpkin Lane, which takes clean energy for cleaners.
void Recycler(Kit& kit) {
  VendingMachine(kit, {}, 0xff8420);
  const auto above = kit.At({0, 2.16, 0});
  const auto loop = [](float t) { return Vector3{Sin(t * 360), Cos(t * 360), 0} * .2f; };
  for (const float start : {.04f, .373f, .707f}) {
    const auto arc = [=](float t) { return loop(start + t * .2f); };
    kit.Sweep(arc, .035f, Paint(0x7cf0b0, 1), 6, 6);
    const Vector3 end = loop(start + .2f), ahead = loop(start + .28f) - end;
    const Vector3 aside = Vector3{end.X, end.Y, 0} * .5f;
    for (const float side : {-1, 1}) {
      kit.Rod(end + ahead, end + aside * side * .8f, .035f, Paint(0x7cf0b0, 1), 5);
    }
  }
  kit.Rod({0, -.36, 0}, {0, -.2, 0}, .03f, Iron, 5);
}

void Make(Work& work, const std::string& key, void (*build)(Kit&)) {
  Kit kit(work.Roll);
  const auto fine = kit.CutTo(3);
  build(kit);
  work.Write("Street/npc/" + key + ".glb", WriteGlb(MakeModel(kit)));
}

const Commission things("people/things", [](Work& work) {
  Make(work, "lantern", Lantern);
  Make(work, "machine", Machine);
  Make(work, "recycler", Recycler);
});

}  // namespace
}  // namespace Zorvan::Studio
