/*
 * Builds a bed whose quilt is crossed by fitted bands, and adds the places and triggers for lying
 * down. The quilt's size is written into the bands' curve as well, so the two must change
 * together.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

// A band that lies across the quilt, `lift` above it, and hangs down on both sides.
void Runner(Kit& kit, float z, float width, float lift, Paint paint) {
  // The outline follows the quilt, 1.19 wide with its top at .46 and edges rounded by .1: hence
  // quarter circles around x = .495 and y = .36, with `lift` added to the radius.
  constexpr int Steps = 5;
  std::vector<Vector2> across{{-.595f - lift, .18}};
  for (const float side : {-1, 1}) {
    for (int step = 0; step <= Steps; ++step) {
      const float angle = 90.f * step / Steps - (side < 0 ? 90 : 0);
      across.push_back(Vector2{side * .495f, .36} + Vector2{Sin(angle), Cos(angle)} * (.1f + lift));
    }
  }
  across.push_back({.595f + lift, .18});
  const int last = static_cast<int>(across.size()) - 1;
  const auto at = [&](float u, float v) {
    // At u = 1 the product is `last` itself; the limit keeps step + 1 inside the list.
    const int step = std::min(static_cast<int>(u * last), last - 1);
    const Vector2 point = across[step] + (across[step + 1] - across[step]) * (u * last - step);
    return Vector3{point.X, point.Y, z + (v - .5f) * width};
  };
  kit.Surface(last, 1, at, paint);
}

void Build(Kit& kit) {
  Legs(kit, {.48, .88}, .14f);
  kit.Box({0, .12, 0}, {1.16, .13, 2}, Oak, .03f);
  kit.Box({0, .12, -.98}, {1.16, .8, .07}, Oak, .033f);
  kit.Box({0, .52, -.94}, {.96, .32, .03}, Linen.Mixed(Oak, .4f), .015f);
  kit.Box({0, .24, 0}, {1.08, .18, 1.9}, Linen, .07f);
  kit.Box({0, .2, .3}, {1.19, .26, 1.38}, Lilac, .1f);
  kit.Box({0, .26, -.33}, {1.21, .22, .26}, Linen, .1f);
  Runner(kit, .6f, .42f, .008f, 0xf8c8a0);
  // The narrow bands lie within the wide one, which spans .39 to .81, and .004 above it, so that
  // the surfaces do not coincide.
  for (const float z : {.48f, .72f}) Runner(kit, z, .035f, .012f, Linen);
  Cushion(kit, {-.12, .48, -.74}, {.48, .16, .36}, Linen);
}

// One gets in from the side towards -x.
const Furniture bed({.Name = "bed",
                     .Build = Build,
                     .Body = BoxOn({}, {1.22, .46, 2.02}),
                     .Top = BoxOn({0, .44, -.3}, {1.04, .02, 1.2}),
                     .Life = Outlined + R"(object bed
  BoxCollider center=0,0.5,0 size=2.7,1,3 trigger=true
  InteractableBed outlines=look
  object playerInteractStart at=-0.64,0,-0.05 turn=0,-90,0
  object sleepingPlace active=false
    BoxCollider center=0,0.3,0 size=1.24,0.6,2.04 trigger=true
)"});

}  // namespace
}  // namespace Zorvan::Studio
