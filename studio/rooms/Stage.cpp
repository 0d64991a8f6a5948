// A performer's own room: a low stage before a starry drape, and a hall to furnish.
#include "studio/places/Palette.h"
#include "studio/places/parts/Lights.h"
#include "studio/rooms/kit/Joinery.h"
#include "studio/rooms/kit/Layout.h"
#include "studio/rooms/kit/Lines.h"
#include "studio/rooms/shell/Shell.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

constexpr float Radius = 2.2f, Step = .12f;
// The foot of the back wall, at the shell's Min of -4. The stage is built from here, so z = 0 in
// its parts is the wall and +z points into the hall.
constexpr Vector3 Back{0, 0, -4};

void Platform(Kit& kit) {
  {
    const auto solid = kit.Solid();
    kit.Lathe({}, {{Radius, 0}, {Radius, Step}, {Radius - .15f, Step}}, Navy.Lighter(.15f), 24,
              180);
    kit.Lathe({}, {{Radius - .15f, Step}, {1.4, Step}, {.7, Step}, {0, Step}}, Oak, 24, 180);
  }
  // Fifteen bulbs, from -84 to 84 degrees, sit on the rim at about half the height of the step.
  for (float yaw = -84; yaw < 85; yaw += 12)
    kit.Ball(Toward(yaw, Radius).WithY(.065), .03f, Palette::Bulb, 6);
}

void Drape(Kit& kit, float from, float to, float bottom, float z, Paint cloth) {
  // Angles are in degrees, so a fold repeats every 360 / 1300 = .28 and swings .04 to either side
  // of z. The phase hangs on x alone, which keeps each fold upright from bottom to ceiling.
  const auto folds = [&](float u, float v) {
    const float x = to + (from - to) * u;
    return Vector3{x, bottom + (RoomHeight - bottom) * v, z + Sin(x * 1300) * .04f};
  };
  // Sixteen columns to the unit give a fold more than four: the back drape, 4.4 wide, gets 70.
  kit.Surface(static_cast<int>((to - from) * 16), 3, folds, cloth);
}

void Stage(Kit& kit) {
  const auto here = kit.At(Back);
  Platform(kit);
  Drape(kit, -Radius, Radius, 0, .14f, Paint(0x5850b8, .25f));
  // The side drapes run from 1.85 to 2.55 on either side and hide the edges of the back one at
  // 2.2. With folds of .04 the layers at .14, .28 and .38 never touch: .18 stays below .24, and
  // .32 below .34.
  for (const float x : {-Radius - .35f, Radius - .35f})
    Drape(kit, x, x + .7f, 0, .28f, Paint(0xf07898, .15f));
  Drape(kit, -Radius - .35f, Radius + .35f, 2.55f, .38f, Paint(0xf07898, .15f));
  Crescent(kit, {0, 1.85, .28}, .42f, Mustard.Glowing(1));
  for (float i = 0; i < 12; ++i) {
    const float x = (i - 5.5f) * .3f;
    // Leaves the middle to the crescent: x = -.45, -.15, .15 and .45 are passed over, so eight of
    // the twelve stars are made.
    if (std::abs(x) < .6f) continue;
    PlumpStar(kit, {x, 1.2f + std::fmod(i * .53f, 1.1f), .24}, kit.Roll(.06f, .11f),
              Palette::Candy(i).Lighter(.3f).Glowing(1));
  }
  for (const float x : {-1, 1}) kit.Lamp({x, 2.2, 1.5}, x < 0 ? 0xffa8d8 : 0xa8c8ff, 1.1f, 4);
}

const Commission stage("rooms/stage", [](Work& work) {
  // The first box covers the platform to a depth of 2, the second the drapes. Its width of 5.1 is
  // the span of the side drapes, and it ends at .425, just beyond the valance's foremost fold at
  // .42.
  const std::string keptFree =
      "object keptFree layer=Default\n  " +
      TriggerLine(BoxOn(Back + Vector3{0, 0, 1}, {2 * Radius, .3, 2})) + "\n  " +
      TriggerLine(BoxOn(Back + Vector3{0, 0, .2}, {2 * Radius + .7f, RoomHeight, .45})) + "\n";
  MakeShell(work, {.Name = "stage",
                   .Min = {-4, -4},
                   .Max = {4, 4},
                   .DoorX = -2.5f,
                   .HasBalcony = false,
                   .Fittings = Stage,
                   .Life = keptFree});
  work.Write("Room/room/stage.scene", R"(object room
  object floor thing=room/stage_floor.thing
  object wall thing=room/stage_wall.thing
  LiverCustomRoomAssetController root=. floor=floor wall=wall door=door
object navigation
  NavMeshSurface mesh=@room/stage.navmesh
)");
  work.Write("Room/room/stage_air.thing",
             "Environment mood=room sky=none sunLight=0,0,0 skyLight=0.5,0.45,0.58 "
             "groundLight=0.46,0.38,0.46 fogDensity=0\n");
  // Day and night name the same thing, so the hour makes no difference to this room's air.
  work.Write("Room/room/stage_skies.data",
             "set skyMaterialDay=@room/stage_air.thing skyMaterialNight=@room/stage_air.thing\n");
  work.Write(
      "Room/Room/LiverRoomSettings_1.data",
      "set lightingController=@room/stage_lights.thing skyboxAssets=@room/stage_skies.data\n");
  work.Write("Room/Room/DefaultLiverCustomLayout.json",
             R"({"LiverRoomCustomizeSettingId": 1, )" + InteriorItemsOf(FirstStage()) + "}\n");
});

}  // namespace
}  // namespace Zorvan::Studio
