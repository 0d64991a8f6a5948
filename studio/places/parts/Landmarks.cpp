/*
 * Builds large landmarks from a kit's primitives. Many shapes are curves given by small lambdas,
 * from which ribs, panes and edges are all taken so that they meet. The distant hill carries the
 * observatory, and the ropeway hangs cabins along its own cable. Kit scopes held in locals place
 * and style what follows them, so moving a line across one changes where or how it is shown.
 */
#include "studio/places/parts/Landmarks.h"

#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Roofs.h"
#include "studio/places/parts/Skyline.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

// What one sees of a hothouse from outside: leaves behind glass.
Picture HothousePane() {
  return {"hothouse pane", 1, 2, [](Brush& brush) {
            brush.Ground(0x58b8a8);
            brush.Fade(-9, 0, 120, 200, brush.IsNight ? 0x88d8e8 : 0xa8e4f0,
                       brush.IsNight ? 0xe0ffc8 : 0x88d8c0);
            // Leaves go from y 90 down to 200, so lower ones overlap those above. The shine and
            // the white bars come last, to lie over all the plants.
            for (int i = 0; i < 26; ++i) {
              brush.Oval(brush.Roll(0, 100), 90 + i * 4.4f, 26, 8,
                         Paint(0x2c9070).Lighter(brush.Roll(0, .35f)).Faded(.8f),
                         brush.Roll(20, 160));
            }
            for (int i = 0; i < 6; ++i)
              brush.Dot(brush.Roll(8, 92), brush.Roll(110, 190), 4, Candy(i).Lighter(.4f));
            brush.Oval(50, 70, 110, 9, White.Faded(.25f), -60);
            brush.Box(48, -9, 4, 220, White);
            for (const float y : {50, 100, 150}) brush.Box(-9, y, 120, 3, White);
          }};
}

void Cabin(Kit& kit, Vector3 hook, Paint colour) {
  // Everything hangs below the hook, down to -3.3, so a point on a cable can be passed as it is.
  const auto here = kit.At(hook);
  kit.Rod({}, {0, -1.2, 0}, .06f, Iron);
  kit.Box({0, -3.3, 0}, {1.9, 1.1, 1.9}, colour.Glowing(.3f), .3f);
  kit.Box({0, -2.5, 0}, {1.75, 1.1, 1.75}, {0xffe8b8, .85f}, .2f);
  kit.Box({0, -1.6, 0}, {1.95, .42, 1.95}, colour.Glowing(.3f), .2f);
  for (float yaw = 45; yaw < 360; yaw += 90) {
    kit.Box(Toward(yaw, 1.14f).WithY(-2.4f), {.13, .9, .13}, White);
  }
}

}  // namespace

void GlassDome(Kit& kit, Vector3 foot, float radius, float wallHeight, bool isSeenFromWithin) {
  constexpr int Bays = 20;
  constexpr float Bay = 360.f / Bays;
  const auto here = kit.At(foot);
  const auto dome = [&](float yaw, float t) {
    // The curve stops at 84 degrees, not 90, so the ribs end on a small ring instead of crowding
    // into one point. At radius 10 that ring is 1.05 wide from the axis, and the crown's disc of
    // 1.2 covers it.
    return Toward(yaw, radius * Cos(t * 84)).WithY(wallHeight + radius * .72f * Sin(t * 84));
  };
  const Paint rib = White.Glowing(.2f);
  for (int i = 0; i < Bays; ++i) {
    const float left = (i + .5f) * Bay, right = left - Bay;
    const Vector3 corner = Toward(left, radius), next = Toward(right, radius);
    kit.Rod(corner, corner.WithY(wallHeight), .11f, rib, 6);
    kit.Sweep([&](float t) { return dome(left, t); }, .09f, rib, 8, 4);
    for (const float t : {0.f, .25f, .5f, .75f, 1.f})
      kit.Rod(dome(left, t), dome(right, t), t ? .05f : .14f, rib, 4);
    const auto roof = [&](float u, float v) {
      // Straight across between two ribs, not along the circle, so each pane lies flat against the
      // straight rods of the rings.
      return Vector3::Lerp(dome(left, v), dome(right, v), u);
    };
    if (isSeenFromWithin) {
      const auto glass = kit.Of(Finish::Glass);
      kit.Surface(1, 8, roof, Paint(0x88c8f0, .5f).Faded(i % 2 ? .07f : .12f));
      kit.Quad(corner, next - corner, {0, wallHeight, 0}, Paint(0x88c8f0, .5f).Faded(.12f));
    } else {
      for (Point& point : kit.Surface(1, 8, roof, {0x88dcd8, .55f})) {
        const float height = (point.Position.Y - wallHeight) / radius;
        point.Tint = Paint(0x78d4d0).Mixed(0xd0ecff, height + i % 2 * .14f).Tint;
      }
      kit.Quad(corner, next - corner, {0, wallHeight, 0}, White.Glowing(.75f), HothousePane());
    }
  }
  // At yaw 0 the ring's point is off the axis along z only, so clearing Z gives the middle of the
  // crown.
  const Vector3 crown = dome(0, 1).WithZ(0);
  kit.Lathe(crown, {{0, 0}, {radius * .12f, 0}, {radius * .12f, .3}, {.3, .8}, {.06, 1.6}}, rib,
            12);
  Crescent(kit, crown + Vector3{0, 2.5, 0}, 1, Gold.Glowing(1));
}

void RopewayStation(Kit& kit, const Picture& sign, Vector3 far) {
  constexpr Paint Navy = 0x4854a8;
  {
    const auto solid = kit.Solid();
    for (const float side : {-1, 1}) {
      kit.Box({side * 3.3f, 0, -4}, {2.4, 4.4, 8}, Cream.Glowing(.15f));
      kit.Box({side * 3.3f, 0, -4}, {2.5, .8, 8.1}, Navy);
    }
    kit.Box({0, 3.5, -.3}, {4.2, .9, .6}, Cream);
    kit.Box({0, 0, -3.6}, {4.2, .9, .2}, Navy);
  }
  // The barrier drawn here is only .9 high. This block has the same footprint but no paint, and
  // closes the way up to 4.
  kit.Block({0, 0, -3.6}, {4.2, 4, .2});
  kit.Tiled({-2.1, .02, -8}, {4.2, 0, 0}, {0, 0, 8}, 2, 0xd8c8e8, Patterns::Chequers());
  for (const float side : {-1, 1}) {
    kit.Box({side * 2.2f, 0, .05}, {.36, 4.4, .36}, Navy);
    PlumpStar(kit, {side * 2.2f, 3.05, .4}, .3f, Bulb);
    kit.Lamp({side * 2.2f, 2.6, 1.2}, Warm, 2.4f, 7);
    const auto cutOut = kit.Of(Finish::CutOut);
    kit.Panel({side * 3.45f, 1.2, .03}, {1.15, 2.2}, White.Glowing(.8f), Windows::Arched());
  }
  Signboard(kit, {0, 3.6, .3}, 4.4f, Gold, sign);
  kit.Lamp({0, 3, -3}, Warm, 2.6f, 7);
  {
    // The quarter turn brings the gable to the front, so the roof's size is given as depth 8, then
    // width 9. The block ends the turn before the slats are placed.
    const auto gableFirst = kit.At({0, 4.4, -4}, 90);
    GabledRoof(kit, {}, {8, 9}, 3, 0x6878d0, Cream);
  }
  // Slats follow the roof's slope, 3 up over 4.5 across, or .667, and stay .1 below it: 2.9 high
  // in the middle and .5 at 3.6.
  for (float x = -3.6f; x < 4; x += .9f)
    kit.Box({x, 4.4, .02}, {.1, 2.9f - std::abs(x) * .667f, .08}, Navy.Lighter(.35f));
  kit.Box({0, 4.3, .03}, {9.1, .2, .14}, Navy);
  for (const float side : {-1, 1})
    Garland(kit, {0, 7.1, .4}, {side * 4.7f, 4.1, .4}, .25f, Hanging::Bulbs, 9);
  PlumpStar(kit, {0, 5.9, .25}, .8f, Gold.Glowing(1));
  Cabin(kit, {0, 3.7, -5.6}, Candy(0));

  const auto backdrop = kit.Shown(Reach::Backdrop);
  for (const float x : {-1.4f, 1.4f}) {
    const Vector3 near{x, 4, -8};
    // Both ends shift by the same x, which keeps the two cables parallel. The sag is zero at the
    // ends and 8 / 4 = 2 halfway.
    const auto cable = [&](float t) {
      return Vector3::Lerp(near, far + Vector3{x, 0, 0}, t) - Vector3{0, t * (1 - t) * 8, 0};
    };
    kit.Sweep(cable, .05f, Iron, 10, 3);
    // The x term staggers the two lines: one has cabins at about .20, .46 and .72 of the way, the
    // other at .40, .66 and .92. A larger step or more cabins could pass the cable's end at 1.
    for (int i = 0; i < 3; ++i)
      Cabin(kit, cable(.3f + x * .07f + i * .26f), Candy(i + (x > 0 ? 1 : 3)));
  }
}

void Observatory(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  kit.Post({0, -1, 0}, 3.8f, 8);
  kit.Lathe({}, {{3.85, -1}, {3.85, .5}, {3.6, .5}}, 0xb8b0c8, 24);
  kit.Lathe({}, {{3.6, .5}, {3.6, 1.5}, {3.6, 2.8}, {3.6, 4}}, Cream, 24);
  kit.Lathe({}, {{3.6, 3.9}, {4, 4.05}, {4, 4.3}, {3.5, 4.3}}, 0x4854a8, 24);
  const auto dome = [](float yaw, float up, float radius) {
    return Toward(yaw, radius * Cos(up)).WithY(4.3f + radius * Sin(up));
  };
  for (float turn = 0; turn < 360; turn += 30) {
    kit.Surface(
        2, 7, [&](float u, float v) { return dome(turn - u * 30, v * 90, 3.55f); },
        Paint(0xdce8fc).Darker(static_cast<int>(turn) % 60 * .003f).Glowing(.2f));
    const auto bay = kit.At({}, turn);
    // Turn 0 is the front, where the door goes, so only the other eleven bays get a window and a
    // lamp.
    if (turn > 0) {
      const auto cutOut = kit.Of(Finish::CutOut);
      kit.Panel({0, 1.4, 3.63}, {.85, 1.7}, White.Glowing(.85f), Windows::Arched());
      kit.Lamp({0, 2, 4.5}, Warm, 1, 4.5f);
    }
  }
  // Unlike the dome's bays, the slit keeps its width of 1.4 all the way up. It runs 15 degrees
  // past the top, and its radius of 3.6 holds it clear of the dome's 3.55.
  const auto slit = [&](float u, float v) {
    return dome(0, v * 105, 3.6f) + Vector3{(.5f - u) * 1.4f, 0, 0};
  };
  kit.Surface(1, 10, slit, 0x2c2860);
  for (const float edge : {0, 1})
    kit.Sweep([&](float t) { return slit(edge, t); }, .11f, White, 10, 4);
  {
    // Leans the telescope 50 degrees from upright towards the slit. Its end, 4.5 along, comes to
    // about 7.9 high and 4 forward, well outside the dome.
    const auto aimed = kit.At({0, 5, .6}, 0, 50);
    kit.Lathe({}, {{.42, 0}, {.5, 4}, {.6, 4}, {.6, 4.5}, {.5, 4.5}}, White, 12);
    kit.Lathe({}, {{.62, 3.9}, {.62, 4.1}}, Gold, 12);
    kit.Lathe({}, {{.5, 4.45}, {0, 4.45}}, {0x88d8ff, .9f}, 12);
  }
  kit.Block({0, 0, 3.7}, {1.9, 2.8, .8});
  kit.Box({0, 0, 3.7}, {1.9, 2.8, .7}, 0x4854a8);
  kit.Panel({0, .1, 4.06}, {1.3, 2.4}, Wood, Patterns::Slats());
  PlumpStar(kit, {0, 3.2, 4}, .36f, Bulb);
  kit.Lamp({0, 2.8, 5}, Warm, 3, 7);
}

void DistantHill(Kit& kit, Vector3 foot) {
  const auto seeded = kit.Seeded("distant hill");
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto here = kit.At(foot);
  Mountain(kit, {}, 125, 50, 0x58a878, 0x88c870);
  Mountain(kit, {70, 0, -70}, 130, 66, 0x58a090, 0x70b088);
  for (int i = 0; i < 70; ++i) {
    const float out = kit.Roll(22, 85), size = kit.Roll(1, 1.6f);
    // The rise repeats the first mountain's radius of 125 and height of 50, so change them
    // together. A tree 62.5 out stands at 25 - 3 = 22; the 3 sinks its root into the slope. The
    // yaws keep trees to the side that the observatory faces.
    const Vector3 root =
        Toward(kit.Roll(190, 350), out).WithY(50 * Math::SmoothStep(125, 0, out) - 3);
    kit.Lathe(root, {{2.6f * size, 0}, {0, 9 * size}}, Paint(0x348868).Lighter(kit.Roll(0, .15f)),
              4);
  }
  // The place is set before the scale, so the summit stays at 48 while the observatory grows 1.7
  // times around its foot.
  const auto summit = kit.At({-4, 48, 9});
  const auto larger = kit.Scaled(1.7f);
  Observatory(kit, {}, 270);
}

void Balloon(Kit& kit, Vector3 basket, Paint colour, Paint stripe) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  kit.Drum(basket, .6f, .7f, Wood, 6);
  for (int i = 0; i < 12; ++i) {
    const auto gore = kit.At(basket, i * 30);
    if (i % 3 == 0) kit.Rod({0, .7, .55}, {0, 2, .8}, .04f, DarkWood, 3);
    // One side of a lathe over 30 degrees makes a single gore; twelve turns close the balloon.
    // Every third has a rope, which gives four.
    kit.Lathe({}, {{.8, 2}, {2.6, 4.4}, {3.7, 6.4}, {3.8, 8}, {3, 9.6}, {1.6, 10.6}, {0, 10.9}},
              (i % 2 ? colour : stripe).Glowing(.55f), 1, 30);
  }
}

void Mast(Kit& kit, Vector3 foot, float height) {
  const auto here = kit.At(foot);
  constexpr int Tiers = 7;
  const auto corner = [&](float yaw, float tier) {
    // Squaring the rest makes the mast narrow fast near the ground and slowly above. At height 100
    // the corners lie 13.8 out at the foot, 5 at tier 3 and .8 at the top.
    const float rest = 1 - tier / Tiers;
    return Toward(yaw, height * (.008f + .13f * rest * rest)).WithY(height * tier / Tiers);
  };
  for (int tier = 0; tier < Tiers; ++tier) {
    const Paint paint = (tier % 2 ? White : Red).Glowing(.6f);
    for (float yaw = 45; yaw < 360; yaw += 90) {
      kit.Rod(corner(yaw, tier), corner(yaw, tier + 1), height / 150, paint, 4);
      kit.Rod(corner(yaw, tier), corner(yaw + 90, tier + 1), height / 300, paint, 3);
      kit.Rod(corner(yaw, tier + 1), corner(yaw + 90, tier + 1), height / 300, paint, 3);
    }
  }
  kit.Ball({0, height + .2f, 0}, height / 40, {0xff5860, 1});
}

}  // namespace Zorvan::Studio
