// Jack-o'-lanterns around the gate that leads to Pumpkin Lane.
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// Builds four carved pumpkins of different sizes into one model. Each is a ribbed surface from
// Skin, with eyes and mouth as triangles whose corners are taken from that same function.
constexpr Paint Rind{0xff8a24, .35f}, Candle{0xffe070, 1}, Stalk = 0x5c8c48;

// A point of the ribbed skin, by its direction around and above the middle.
Vector3 Skin(float yaw, float height, float out = 1) {
  // Angles are in degrees. The absolute cosine repeats every 40 of them, which gives nine grooves:
  // at yaw 0 the width shrinks to .93, at 20 it is full, and 360 meets 0 without a step.
  const float width = Cos(height) * (1 - .07f * std::abs(Cos(yaw * 4.5f)));
  return Vector3{Sin(yaw) * width, Sin(height) * .8f, Cos(yaw) * width} * out;
}

void JackOLantern(Kit& kit, Vector3 foot, float yaw, float size) {
  const auto place = kit.At(foot, yaw);
  const auto scaled = kit.Scaled(size);
  const auto middle = kit.At({0, .78f, 0});
  kit.Surface(
      32, 10, [](float u, float v) { return Skin(u * 360, v * 180 - 90); }, Rind);
  kit.Rod({0, .74f, 0}, {.12f, 1.06f, 0}, .1f, Stalk, 6);
  // Two percent outside the rind, so the corners of the face do not lie in its surface.
  const auto on = [](float x, float y) { return Skin(x, y, 1.02f); };
  for (const float side : {-1, 1}) {
    kit.Triangle(on(side * 24 + 11, 8), on(side * 24 - 11, 8), on(side * 24, 32), Candle);
  }
  constexpr float Teeth[] = {-20, -9, -22, -9, -22, -9, -20};
  for (int i = 0; i < 6; ++i) {
    const float left = -36 + i * 12.f, right = left + 12;
    // Each triangle's right corner is the next one's left, so the mouth's upper edge runs on
    // unbroken, from about -8.5 at yaw -36 down to -14 at 0.
    const float curve = -6 - 8 * Cos(left * 2), next = -6 - 8 * Cos(right * 2);
    kit.Triangle(on(left, curve), on(right, next), on((left + right) / 2, Teeth[i] - 8), Candle);
  }
}

const Commission pumpkins("things/pumpkin_gate", [](Work& work) {
  Kit kit(work.Roll);
  JackOLantern(kit, {-1.3f, 0, .5f}, 12, .46f);
  JackOLantern(kit, {1.35f, 0, .45f}, -14, .36f);
  JackOLantern(kit, {.86f, 0, .95f}, 8, .22f);
  JackOLantern(kit, {0, 2.42f, 0}, 0, .2f);
  work.Write("Portals/portal/pumpkins.glb", WriteGlb(MakeModel(std::move(kit), {.BakeReach = 0})));
});

}  // namespace
}  // namespace Zorvan::Studio
