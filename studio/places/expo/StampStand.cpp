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
  kit.Lathe({}, {{.62f, 0}, {.62f, .06f}, {.52f, .1f}, {0, .1f}}, Shell, 20);
  kit.Lathe({}, {{.625f, .02f}, {.625f, .05f}}, Paint(0x70e4ff, 1), 20);
  Shizuku(kit, {-.12f, .1f, -.12f}, 0, .72f);
  // Beside the mascot, whose face is to be seen: the ink pad, and the stamp that bobs above it.
  const auto desk = kit.At({.34f, 0, .3f}, 14);
  kit.Box({0, .1f, 0}, {.26f, .34f, .2f}, Coral, .05f);
  kit.Box({0, .44f, 0}, {.34f, .05f, .27f}, Shell, .025f);
  kit.Box({0, .49f, 0}, {.24f, .03f, .18f}, 0xd83c50, .01f);
  PlumpStar(kit, {0, .27f, .1f}, .07f, Gold.Glowing(1));
  const auto stamp = kit.At({0, .57f, 0});
  kit.Lathe({},
            {{0, 0}, {.08f, 0}, {.08f, .05f}, {.04f, .08f}, {.03f, .14f}, {.05f, .17f}, {0, .21f}},
            Wood, 14);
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
