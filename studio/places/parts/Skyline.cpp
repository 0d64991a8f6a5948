/*
 * Makes the distance: city towers, low roofs, a big wheel and mountains, built from few points and
 * shown as backdrop. Towers are boxes with a repeating picture of windows; the skyline sets them
 * in two rings and the neighbourhood in a grid, both leaving out places the caller wants open.
 * Sizes, turns and colours are rolled, within seeded scopes where a whole district is laid out.
 * The mountains are single surfaces wrapped round an axis.
 */
#include "studio/places/parts/Skyline.h"

#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Clock.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

void WheelRim(Kit& kit, float z) {
  for (const float radius : {14.f, 22.f}) {
    const auto ring = [=](float t) {
      return Vector3{Sin(t * 360) * radius, Cos(t * 360) * radius, z};
    };
    kit.Sweep(ring, .3f, radius > 20 ? Paint(0xff5088, 1) : Paint(0x28a8f0, 1), 54, 3);
  }
  // Eighteen spokes against 54 steps of the ring, so each spoke ends on every third point of it
  // and not beside a flat stretch.
  for (float turn = 0; turn < 360; turn += 20) {
    kit.Rod({0, 0, z}, {Sin(turn) * 22, Cos(turn) * 22, z}, .11f, {0xfff4e0, .8f}, 3);
  }
}

}  // namespace

void Tower(Kit& kit, Vector3 foot, Vector3 size, Paint wall, float yaw) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto here = kit.At(foot, yaw);
  constexpr float PictureHeight = 34;
  for (int side = 0; side < 4; ++side) {
    const auto turned = kit.At({}, side * 90);
    const float width = side % 2 ? size.Z : size.X, out = (side % 2 ? size.X : size.Z) / 2;
    for (float y = 0; y < size.Y; y += PictureHeight) {
      const float height = std::min(PictureHeight, size.Y - y);
      const auto face = [&](float u, float v) {
        return Vector3{(.5f - u) * width, y + v * height, out};
      };
      for (Point& point : kit.Surface(1, 1, face, wall.Glowing(.7f), Windows::Tower())) {
        // The picture holds 12 storeys in 34 metres. A shorter piece shows a whole number of them,
        // at least one, so no window is cut: 16 metres are 5.65 storeys, rounded to 6, and Uv.Y
        // ends at 6 / 12.
        point.Uv.Y *= std::max(1.f, std::round(height / PictureHeight * 12)) / 12;
      }
    }
  }
  kit.Box({0, size.Y, 0}, {size.X + .5f, .5, size.Z + .5f}, wall.Darker(.12f));
  kit.Box({size.X * kit.Roll(-.15f, .15f), size.Y, 0},
          {size.X * .45f, kit.Roll(1.5f, 2 + size.Y / 12), size.Z * .45f}, wall);
}

void FarTower(Kit& kit, Vector3 foot, Vector3 size, Paint wall, float yaw) {
  const auto here = kit.At(foot, yaw);
  const auto part = kit.Part(kit.NextName("backdrop") + "_far_body_LOD0");
  Tower(kit, {}, size, wall);
}

void Skyline(Kit& kit, Vector3 center, const std::vector<float>& openings) {
  const auto seeded = kit.Seeded("skyline");
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto here = kit.At(center);
  kit.Lathe({0, -1.6, 0}, {{420, 0}, {200, 0}, {80, 0}, {0, 0}}, 0xb8b4bc, 16);
  // 96 steps of 7.5 degrees go round twice: the first 48 towers form the near ring, the others the
  // far one, which is 1.8 times as high so that it shows above.
  for (int i = 0; i < 96; ++i) {
    const bool isFar = i >= 48;
    const float yaw = i * 7.5f + kit.Roll(0, 4), width = kit.Roll(14, 22);
    const float height = kit.Roll(26, 56) * (isFar ? 1.8f : 1);
    const float distance = isFar ? kit.Roll(220, 280) : kit.Roll(130, 170),
                turn = kit.Roll(-30, 30);
    // The difference has to wrap round, as yaw runs on past 360: a tower at 715 is 10 degrees from
    // an opening at 5 and is left out.
    if (std::ranges::any_of(openings,
                            [&](float open) { return std::abs(Math::DeltaAngle(yaw, open)) < 17; }))
      continue;
    FarTower(kit, Toward(yaw, distance).WithY(-2), {width, height, width},
             Candy(i).Mixed(0xe4ecff, .8f), yaw + turn);
  }
}

void Neighbourhood(Kit& kit, Vector3 center, float reach,
                   const std::function<bool(Vector3)>& isFree) {
  constexpr float Lot = 13;
  for (float z = -std::floor(reach / Lot) * Lot; z <= reach; z += Lot) {
    for (float x = -std::floor(reach / Lot) * Lot; x <= reach; x += Lot) {
      const Vector3 foot = center + Vector3{x, -1.6, z};
      if (std::hypot(x, z) > reach || !isFree(foot)) continue;
      // The seed comes from the lot's place, so a house keeps its looks when `isFree` opens or
      // closes other lots.
      const auto seeded = kit.Seeded(std::to_string(foot.X) + std::to_string(foot.Z));
      const Vector3 size{kit.Roll(9, 11.5f), 2.83f * (3 + kit.Roll.Below(4)), kit.Roll(9, 11.5f)};
      Tower(kit, foot, size, Candy(kit.Roll.Below(6)).Mixed(0xf4f0f4, kit.Roll(.6f, .85f)));
    }
  }
}

void BigWheel(Kit& kit, Vector3 foot, float radius) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto here = kit.At(foot, 180);
  // Everything below is measured for a rim of 22; the scale turns that into `radius`.
  const auto scaled = kit.Scaled(radius / 22);
  const auto hub = kit.At({0, 27, 0});
  for (const float z : {-1.8f, 1.8f}) {
    for (const float x : {-11, 11})
      kit.Rod({0, 0, z}, {x, -28, z * 2.7f}, .5f, White.Glowing(.4f), 6);
  }
  Clock(kit, {0, 0, 3.2}, 6);
  // The part starts after the frame of the hub is set, so it is centred on the axle. Legs and
  // clock come before it and therefore stand still.
  const auto wheel = kit.Part("wheel");
  WheelRim(kit, -1.2f);
  WheelRim(kit, 1.2f);
  // The cabins are round, so that the wheel can turn as one piece.
  for (int i = 0; i < 18; ++i) {
    const Vector3 cabin{Sin(i * 20) * 22.6f, Cos(i * 20) * 22.6f, 0};
    kit.Ball(cabin, 1.7f, Candy(i).Glowing(.7f), 9);
    kit.Egg(cabin, {1, 1, 1.95}, {0xe8f8ff, .9f}, 8);
  }
}

void Peak(Kit& kit, Vector3 foot, float radius, float height) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto cone = [&](float u, float v) {
    return foot +
           Toward(-u * 360, radius * (.07f + .93f * std::pow(1 - v, 1.6f))).WithY(height * v);
  };
  // Body and cap both end on this line and have 40 columns each, so they join without a gap. The
  // fast wave alternates from column to column: .80 at the first, .74 at the next.
  const auto snowLine = [](float u) {
    return .76f + .04f * Cos(u * 360 * 20) + .025f * Sin(u * 360 * 7);
  };
  kit.Surface(
      40, 5, [&](float u, float v) { return cone(u, v * snowLine(u)); }, 0x4878c8);
  kit.Surface(
      40, 2, [&](float u, float v) { return cone(u, Math::Lerp(snowLine(u), 1, v)); },
      White.Glowing(.45f));
}

void Mountain(Kit& kit, Vector3 foot, float radius, float height, Paint low, Paint high) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const float phase = kit.Roll(0, 360);
  const auto slope = [&](float u, float v) {
    // 1080 and 2520 degrees are 3 and 7 full waves, so the slope closes where u = 1 meets u = 0.
    // Keep them multiples of 360.
    const float ridges = 1 + .13f * Sin(u * 1080 + phase) + .07f * Sin(u * 2520 + phase * 2);
    return foot +
           Toward(-u * 360, radius * (1 - v) * ridges).WithY(height * Math::SmoothStep(0, 1, v));
  };
  // The points come back already placed by the frame, so the foot is put through the same frame
  // before heights are compared. The blend is half way at .65 of the height.
  const float base = kit.Here().Apply(foot).Y;
  for (Point& point : kit.Surface(21, 6, slope, low)) {
    point.Tint =
        low.Mixed(high, Math::SmoothStep(.4f, .9f, (point.Position.Y - base) / height)).Tint;
  }
}

}  // namespace Zorvan::Studio
