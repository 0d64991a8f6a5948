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

void Make(Work& work, const std::string& key, void (*build)(Kit&)) {
  Kit kit(work.Roll);
  const auto fine = kit.CutTo(3);
  build(kit);
  work.Write("Street/npc/" + key + ".glb", WriteGlb(MakeModel(kit)));
}

const Commission things("people/things", [](Work& work) {
  Make(work, "lantern", Lantern);
  Make(work, "machine", Machine);
});

}  // namespace
}  // namespace Zorvan::Studio
