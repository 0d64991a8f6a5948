// What the balcony looks out on, and the light that comes in, by day and by night.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Skyline.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr float Street = -26;

void Town(Kit& kit) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  kit.Mat({0, Street, -200}, {900, 400}, 0x8ca8a8);
  for (int row = 0; row < 3; ++row) {
    for (float yaw = 104 + row * 3; yaw < 258; yaw += 13 - row * 3) {
      // The wheel is seen through a gap.
      const bool isLow = std::abs(yaw - 166) < 11;
      const float width = kit.Roll(12, 18), height = 17 + row * 9 + kit.Roll(0, 6 + row * 12);
      Tower(kit, Toward(yaw, 85 + row * 60).WithY(Street),
            {width, isLow ? 19.f + row * 3 : height, width},
            Candy(kit.Roll.Below(6)).Mixed(0xf0f0ff, .55f + row * .12f), kit.Roll(-25, 25));
    }
  }
  const auto turned = kit.At(Toward(166, 190).WithY(-16), 180);
  BigWheel(kit, {}, 20);
}

std::string Sky(const std::string& environment) {
  return environment + " fogDensity=0 lamps=1 glow=1 shadowReach=9\n" +
         "object town model=room/town.glb\n  RoomExteriorController\n"
         "  node clock_1\n    InteriorClockAnalog\n";
}

// The sun stands low and lays the window far into the room. What the sky sends after it is a live
// light, so that furniture has a bright side wherever it stands.
const std::string Day =
    "object skylight at=0.1,1.7,-3.3\n  Light tint=#ffeedd intensity=0.45 range=6.5\n"
    "Environment mood=day toSun=0.1,0.52,-0.85 sunLight=1.1,0.7,0.3 "
    "skyLight=0.42,0.39,0.52 groundLight=0.42,0.32,0.38 bloom=0.45";
const std::string Night =
    "Environment mood=night toSun=0.1,0.56,-0.82 sunLight=0.1,0.13,0.26 "
    "skyLight=0.23,0.2,0.38 groundLight=0.18,0.13,0.25 bloom=0.7 skyMoonDirection=0.5,0.09,-0.86";

const Commission outlook("rooms/outlook", [](Work& work) {
  Kit kit(work.Roll);
  Town(kit);
  ModelData model = MakeModel(std::move(kit), {.IsPlace = true, .BakeReach = 0});
  work.Write("Room/room/town.glb", WriteGlb(model));
  work.Write("Room/room/day.thing", Sky(Day));
  work.Write("Room/room/night.thing", Sky(Night));
  work.Write("Room/room/skies.data",
             "set skyMaterialDay=@room/day.thing skyMaterialNight=@room/night.thing\n");
});

}  // namespace
}  // namespace Zorvan::Studio
