// The mascot with a stamp: an NPC that stands all over the Expo.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Lights.h"

namespace Zorvan::Studio::Expo {
namespace {

using namespace Palette;

void Stand(Kit& kit) {
  kit.Lathe({}, {{.5f, 0}, {.5f, .06f}, {.4f, .1f}, {0, .1f}}, Shell, 20);
  kit.Lathe({}, {{.505f, .02f}, {.505f, .05f}}, Paint(0x70e4ff, 1), 20);
  Shizuku(kit, {0, .1f, -.08f}, 0, .72f);
  // The ink pad, and the stamp that bobs above it.
  kit.Box({0, .1f, .36f}, {.34f, .5f, .2f}, Coral, .05f);
  kit.Box({0, .6f, .36f}, {.42f, .06f, .28f}, Shell, .03f);
  kit.Box({0, .66f, .36f}, {.3f, .03f, .2f}, 0xd83c50, .01f);
  const auto stamp = kit.At({0, .74f, .36f});
  kit.Lathe({},
            {{0, 0}, {.1f, 0}, {.1f, .06f}, {.05f, .1f}, {.035f, .17f}, {.06f, .21f}, {0, .26f}},
            Wood, 14);
  PlumpStar(kit, {0, .4f, 0}, .09f, Gold.Glowing(1));
}

const Commission stand("expo/stamp_stand", [](Work& work) {
  Kit kit(work.Roll);
  const auto fine = kit.CutTo(3);
  Stand(kit);
  work.Write("Expo/npc/stamp_stand.glb", WriteGlb(MakeModel(kit)));
  work.Write("Expo/NPC/zenmai.thing",
             "NPCMasterAvatarGenerator animator=@NPC/Habits.controller\nNpcFigure avatarId=135\n");
  work.Write("Expo/NPC/stamp_stand.thing",
             "root model=npc/stamp_stand.glb\nNPCAvatarBounds size=1,1.5,1\n");
});

}  // namespace
}  // namespace Zorvan::Studio::Expo
