/*
 * Models a round wall clock with hour marks and hands, built facing out from the wall.
 */
#include "studio/places/parts/Clock.h"
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  {
    // Tips the lathed dial to face forward; the braces end this frame before the marks are placed.
    const auto upright = kit.At({}, 0, 90);
    kit.Lathe({}, {{.2, .002}, {.205, .04}, {.19, .055}, {.175, .04}, {.175, .03}}, Oak, 28);
    kit.Lathe({}, {{.176, .03}, {0, .03}}, Linen.Glowing(.3f), 28);
  }
  for (int hour = 0; hour < 12; ++hour) {
    // Turning the frame by 30 degrees per hour lets each mark use the same offset.
    const auto turned = kit.At({0, 0, .032}, 0, 0, hour * 30);
    // Hours 0, 3, 6 and 9 get the wider mark.
    kit.Panel({0, .13, 0}, {hour % 3 ? .008f : .016f, .03}, Navy);
  }
  {
    const auto onDial = kit.At({0, 0, .032});
    ClockHands(kit, Navy);
  }
  kit.Ball({0, 0, .044}, .012f, Brass);
}

const Furniture clock({.Name = "wall_clock",
                       .Build = Build,
                       .Stands = Stands::OnWall,
                       .Life = "InteriorClockAnalog\n"});

}  // namespace
}  // namespace Zorvan::Studio
