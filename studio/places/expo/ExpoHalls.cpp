// Two halls to walk through: in from the square, past the film, and out onto a terrace over the
// bay.
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

namespace {

// z is 0 at the front and falls to Back, then on to TerraceEnd. x falls from left to right for
// somebody who walks in.
constexpr float Half = 8.6f, Back = -16, TerraceEnd = -20.5f, DoorHalf = 3.6f;
// In the back wall, beside the screen.
constexpr float BackDoorLeft = 7.4f, BackDoorRight = 3.8f;

// What sets one hall's shell apart from the other's; the rest of the shell is the same for both.
// Roof is asked from -1 to 1 across and from 0 to 1 along, the ends included, so it needs a usable
// height at each of them.
struct HallStyle {
  std::function<float(float across, float along)> Roof;  // from -1 to 1, and from 0 in front to 1
  Paint Outside, Rim, Inside, Glow;
  Picture Front;
  Picture Sign;
};

// Tall panes between ribs, which follow the roof.
void Front(Kit& kit, const HallStyle& style) {
  constexpr int Bays = 12;
  // The panes stand at z 0 but the roof begins at z 1.8, so they take their height a little way
  // in, at .08 along, and stop .1 short of it.
  const auto height = [&](float x) { return style.Roof(x / (Half + .6f), .08f) - .1f; };
  for (int i = 0; i < Bays; ++i) {
    const float left = Half - i * 2 * Half / Bays, right = left - 2 * Half / Bays;
    // Bays are 1.43 wide. The middles of bays 3 and 8 lie at 3.58 and -3.58, only just within
    // DoorHalf, so a slightly smaller door would close both to the floor.
    const bool isDoor = std::abs((left + right) / 2) < DoorHalf;
    const float foot = isDoor ? 3.6f : 0;
    const auto pane = [&](float u, float v) {
      const float x = Math::Lerp(left, right, u);
      return Vector3{x, Math::Lerp(foot, height(x), v), 0};
    };
    kit.Surface(1, 3, pane, White.Glowing(.72f), style.Front);
    // Bay 3's rib borders the opening and goes down to the floor, while those of bays 4 to 8 end
    // at 3.6 to leave the doorway free.
    kit.Rod({left, isDoor && i != 3 ? 3.6f : 0, .06f}, {left, height(left) + .1f, .06f}, .07f,
            style.Rim, 5);
  }
  for (const float side : {-1, 1}) {
    kit.Block({side * (Half + DoorHalf) / 2, 0, 0}, {Half - DoorHalf, 7, .4f});
    kit.Block({side * (Half + HalfSide) / 2, 0, 0}, {HalfSide - Half, 3, .4f});
    kit.Rod({side * DoorHalf, 0, .1f}, {side * DoorHalf, 3.6f, .1f}, .14f, style.Glow.Glowing(1),
            8);
    kit.Lamp({side * 3, 2.6f, 1.8f}, style.Glow, 3.2f, 8);
    kit.Lamp({side * 6.6f, 5, 1.8f}, style.Glow, 2.4f, 7);
  }
  kit.Rod({DoorHalf, 3.6f, .1f}, {-DoorHalf, 3.6f, .1f}, .14f, style.Glow.Glowing(1), 8);
  Signboard(kit, {0, 3.9f, .25f}, 6, style.Rim, style.Sign);
}

void Roof(Kit& kit, const HallStyle& style) {
  // v runs from the rear at z -16.6 to the eaves at 1.8, but the style counts along from the
  // front, hence 1 - v. Both skins, the rims and the seams come from this shape and so move
  // together.
  const auto shape = [&](float u, float v) {
    const float across = 1 - 2 * u;
    return Vector3{across * (Half + .9f), style.Roof(across, 1 - v),
                   Math::Lerp(Back - .6f, 1.8f, v)};
  };
  // Running u backwards turns this skin to face the other way from the ceiling.
  kit.Surface(
      16, 12, [&](float u, float v) { return shape(1 - u, v); }, style.Outside);
  // Below the eaves it is as light as outside.
  const auto ceiling = [&](float u, float v) { return shape(u, v) - Vector3{0, .12f, 0}; };
  // A share of v, not a length: .9 comes out at z -.04, just behind the panes, so the inside
  // colour ends where the hall does.
  constexpr float Eaves = .9f;
  kit.Surface(
      16, 8, [&](float u, float v) { return ceiling(u, v * Eaves); }, style.Inside);
  kit.Surface(
      16, 1, [&](float u, float v) { return ceiling(u, Math::Lerp(Eaves, 1, v)); },
      style.Outside.Glowing(.3f));
  const auto rim = [&](float t) { return shape(t, 1) + Vector3{0, .02f, .04f}; };
  kit.Sweep(rim, .13f, style.Glow.Glowing(1), 28, 6);
  const auto rearRim = [&](float t) { return shape(t, 0); };
  kit.Sweep(rearRim, .1f, style.Glow.Glowing(1), 20, 4);
  for (const float u : {.25f, .5f, .75f})
    kit.Sweep(
        [&](float t) {
          return shape(u, t) + Vector3{0, .04f, 0};
        },
        .06f, style.Glow.Glowing(.8f), 12, 4);
}

void Walls(Kit& kit, const HallStyle& style) {
  // left must be the greater x, or the width turns negative. Only a piece that starts at the floor
  // gets a block, so the one over the back door leaves the way out open.
  const auto wall = [&](float left, float right, float low, float high) {
    const float width = left - right;
    kit.Box({(left + right) / 2, low, Back}, {width, high - low, .3f}, style.Inside);
    if (low == 0) kit.Block({(left + right) / 2, 0, Back}, {width, 6, .3f});
  };
  // Divided by the roof's half width of 9.5 rather than the wall's 8.6, so that x means the same
  // spot as it does in Roof.
  const auto top = [&](float x) { return style.Roof(x / (Half + .9f), .95f) + .05f; };
  wall(Half, BackDoorLeft, 0, top(8));
  wall(BackDoorLeft, BackDoorRight, 3.3f, top(5.6f));
  // Five pieces of 2.48 reach from 3.8 to -8.6, and the .1 keeps rounding from adding a sixth.
  // Each takes its height from near its middle.
  for (float x = BackDoorRight; x > -Half + .1f; x -= 2.48f) wall(x, x - 2.48f, 0, top(x - 1.2f));
  for (const float side : {-1, 1}) {
    // Its end lies behind the front's panes.
    const auto turned = kit.At({side * Half, 0, Back / 2 - .03f}, side * 90);
    kit.Block({}, {-Back, 6, .3f});
    for (float i = 0; i < 8; ++i) {
      const float along = (i + .5f) / 8 * -Back + Back / 2;
      const float height = style.Roof(side, .5f + side * along / Back) + .1f;
      kit.Box({along, 0, 0}, {-Back / 8, height, .24f}, style.Outside.Darker(.05f));
      // The slab is .24 thick, so .13 from its middle puts the panel just clear of the face
      // instead of in the same plane.
      kit.Panel({along, .4f, -.13f}, {-Back / 8 - .3f, height - .9f}, style.Inside.Glowing(.12f));
    }
  }
}

// Where the film is shown, and where somebody stands who watches it.
void Screen(Kit& kit, const HallStyle& style) {
  const Vector3 foot{-2, .9f, Back + .2f};
  kit.Box(foot + Vector3{0, -.14f, 0}, {8.3f, 4.78f, .12f}, style.Glow.Glowing(.9f), .05f);
  kit.Lamp(foot + Vector3{0, 2, 3}, style.Glow, 2.6f, 9);
  for (float i = 0; i < 3; ++i) {
    const auto low = kit.At({-3.7f + i * 2.5f, 0, -10.6f}, 180);
    kit.Block({}, {1.7f, .45f, .6f});
    const auto outlined = kit.Part(kit.NextName("bench"));
    // The bench is turned by 180, so +z points at the screen, and .42 lies beyond the front edge
    // at .3.
    for (const float x : {-.4f, .4f}) kit.Mark("seat", {x, 0, .42f});
    kit.Box({}, {1.7f, .42f, .6f}, style.Rim.Lighter(.2f), .14f);
  }
}

// Builds the shell in whatever frame the caller has set, so Beside has to come first. What belongs
// to one hall alone is added after it.
void Hall(Kit& kit, const HallStyle& style) {
  Deck(kit, HalfSide - .05f, -TerraceEnd, Sand.Darker(.06f), Patterns::Flagstones());
  Front(kit, style);
  Walls(kit, style);
  Roof(kit, style);
  Screen(kit, style);
  for (const float side : {-1, 1}) {
    SeaRail(kit, {side * (HalfSide - .15f), 0, Back},
            {side * (HalfSide - .15f), 0, TerraceEnd + .15f});
    Fence(kit, {{side * (HalfSide - .1f), 0, 0}, {side * (HalfSide - .1f), 0, Back}});
  }
  SeaRail(kit, {-HalfSide + .15f, 0, TerraceEnd + .15f}, {HalfSide - .15f, 0, TerraceEnd + .15f});
  Bench(kit, {0, 0, TerraceEnd + 2.6f}, 180);
  Bench(kit, {-5, 0, TerraceEnd + 2.6f}, 180);
  DropLamp(kit, {7.6f, 0, TerraceEnd + .9f}, Warm);
  DropLamp(kit, {-7.6f, 0, TerraceEnd + .9f}, Warm);
  kit.Mark("division", {});
}

// Waves on the floor, in light.
void Ripples(Kit& kit, Vector3 center, Paint paint) {
  for (int i = 1; i < 6; ++i) {
    const float radius = i * .95f;
    // Angles are in degrees. Six whole waves go round, so the ring closes where u 1 meets u 0; a
    // broken number would leave a step. The 60 per ring shifts each against its neighbour, and .03
    // lifts the light off the floor.
    const auto ring = [=](float u, float v) {
      return center +
             Toward(u * 360, radius + v * .07f + .07f * Sin(u * 360 * 6 + i * 60)).WithY(.03f);
    };
    kit.Surface(48, 1, ring, paint.Glowing(.9f - i * .08f));
  }
}

Picture Scales() {
  return {"expo scales", 1, 2, [](Brush& brush) {
            brush.Ground(brush.IsNight ? 0x2890d0 : 0x68c4e4);
            brush.Fade(-9, 0, 120, 210, brush.IsNight ? Paint(0x88f0ff) : Paint(0xd0f4fc),
                       brush.IsNight ? Paint(0x2474c8) : Paint(0x58b4dc));
            // Odd rows shift by 12.5, half the spacing, and a radius of 15 makes neighbours
            // overlap like scales. Starting at -1 covers the left edge in the shifted rows too.
            for (int row = 0; row < 9; ++row)
              for (int i = -1; i < 5; ++i)
                brush.Ring(i * 25 + row % 2 * 12.5f, row * 24, 15, White.Faded(.45f), 2.5f);
          }};
}

Picture Clouds() {
  return {"expo clouds", 1, 2, [](Brush& brush) {
            brush.Ground(0xffc890);
            brush.Fade(-9, 0, 120, 210, brush.IsNight ? Paint(0xff9cb8) : Paint(0xa8d8fc),
                       brush.IsNight ? Paint(0xffe0a0) : Paint(0xffe8d0));
            for (int i = 0; i < 9; ++i)
              brush.Oval(brush.Roll(0, 100), 20 + i * 21, brush.Roll(18, 34), brush.Roll(6, 10),
                         White.Faded(.6f));
          }};
}

}  // namespace

// The frame is set before the scale, so size enlarges the body and its trails about `at` without
// moving it.
void Jellyfish(Kit& kit, Vector3 at, float size, Paint paint) {
  const auto here = kit.At(at, kit.Roll(0, 360));
  const auto scaled = kit.Scaled(size);
  const auto cloth = kit.Of(Finish::CutOut);
  kit.Lathe({}, {{.5f, -.02f}, {.52f, .08f}, {.42f, .3f}, {.2f, .42f}, {0, .45f}}, paint, 12);
  // Seven trails 51.4 degrees apart go once round. Their lengths take turns at 1.1, 1.35 and 1.6
  // and each wave starts 90 degrees later, so neighbours don't look alike.
  for (int i = 0; i < 7; ++i) {
    const auto turned = kit.At({}, i * 51.4f);
    const auto trail = [&](float u, float v) {
      return Vector3{(u - .5f) * .1f, -v * (1.1f + i % 3 * .25f),
                     .3f + Sin(v * 500 + i * 90) * .06f};
    };
    const auto swaying = kit.Swaying(.5f);
    kit.Surface(1, 6, trail, paint.Lighter(.3f));
  }
  kit.Lamp({0, -.4f, 0}, paint, 1.3f, 4.5f);
}

void Fish(Kit& kit, Vector3 at, float yaw, Paint paint) {
  const auto here = kit.At(at, yaw);
  kit.Egg({}, {.09f, .16f, .3f}, paint, 8);
  const auto cloth = kit.Of(Finish::CutOut);
  // The tail narrows from z -.5 to a point at -.24, so the fish heads along +z.
  kit.Triangle({0, -.16f, -.5f}, {0, .16f, -.5f}, {0, 0, -.24f}, paint.Lighter(.2f));
}

void SeaHall(Kit& kit) {
  // Set before anything is rolled, as the jellyfish take their turn and colour from the kit's
  // rolls.
  const auto seeded = kit.Seeded("sea hall");
  const auto here = Beside(kit, ToSeaHall);
  // A vault, highest in the middle and raised further towards the front, where the extra fades out
  // by half way. At the very front the middle is 4.2 + 4.6 + 1.9 = 10.7 high and the edges about
  // 4.9. The small waves are scaled by the vault too, so they nearly vanish at the edges.
  Hall(kit, {.Roof =
                 [](float across, float along) {
                   const float vault = Cos(across * 84);
                   return 4.2f + 4.6f * vault + 1.9f * vault * Math::SmoothStep(.5f, 0, along) +
                          .16f * Sin(along * 900) * vault;
                 },
             .Outside = 0xd8f0f8,
             .Rim = Shell,
             .Inside = 0x1c4c94,
             .Glow = 0x58dcff,
             .Front = Scales(),
             .Sign = Signs::Board("海の館", "HALL OF THE SEA", 0x1c5cac, 0xd0f8ff)});
  Ripples(kit, {0, 0, -6.4f}, 0x48d8f8);
  Ripples(kit, {4.4f, 0, -12}, 0x48d8f8);
  // The longest trails hang 1.6 times the size below the given point. The largest jellyfish thus
  // reaches down to 6.4 - 3.52 = 2.88; check this sum before lowering or enlarging one, since
  // people walk below.
  for (const auto& [at, size] : {std::pair{Vector3{.2f, 6.2f, -2.6f}, 1.4f},
                                 {{3.6f, 5.6f, -4}, 1.9f},
                                 {{5.6f, 4.4f, -9}, 1.2f},
                                 {{-3, 5.2f, -9.6f}, 1.1f},
                                 {{.4f, 6.4f, -8.6f}, 2.2f},
                                 {{2.6f, 5.4f, -13}, 1.2f}})
    Jellyfish(kit, at, size,
              kit.Roll.Of<Paint>({{0x8ce8ff, .9f}, {0xd8a8ff, .9f}, {0xff9cc8, .9f}}));
  // A shoal that circles one point. Steps of 23 degrees don't repeat an angle within 34 fish, the
  // distance goes round 3.4 to 4.6, and turn + 90 points each fish along the circle instead of
  // outwards.
  for (int i = 0; i < 34; ++i) {
    const float turn = i * 23;
    Fish(kit, Vector3{1.9f, 4.4f + Sin(i * 41) * .7f, -7.4f} + Toward(turn, 3.4f + i % 4 * .4f),
         turn + 90, Candy(i).Lighter(.1f).Glowing(.8f));
  }
  for (const float z : {-3.f, -7.5f, -12.f}) {
    const Vector3 foot{7.4f, 0, z};
    kit.Post(foot, .5f, 1);
    // Five arms, 72 degrees apart, lean from .14 out at the root to .64 at the tip and thin from
    // .1 to .05.
    for (int i = 0; i < 5; ++i) {
      const auto bent = [&](float t) {
        return foot + Toward(i * 72, .14f + t * t * .5f).WithY(t * kit.Roll(.9f, 1.7f));
      };
      kit.Sweep(
          bent, [](float t) { return .1f - .05f * t; }, Candy(i).Glowing(.75f), 4, 6);
    }
  }
  // The aquarium and its stand, which are a thing of their own, stand here.
  kit.Block({-6.7f, 0, -7.6f}, {3.8f, 4.7f, 11.5f});
  kit.Post({-4.15f, 0, -1.5f}, .5f, 2);
  for (const float z : {-4.f, -7.6f, -11.2f}) kit.Lamp({-4.4f, 2.4f, z}, 0x70d4ff, 1.8f, 5);
}

void SkyHall(Kit& kit) {
  const auto seeded = kit.Seeded("sky hall");
  const auto here = Beside(kit, ToSkyHall);
  // Wings that rise to both sides: at the front 6.2 in the middle and 10.88 at the edges, at the
  // back 5.4 and 7.35. The abs is needed because pow gives no number for a negative base with a
  // power of 1.5.
  Hall(kit, {.Roof =
                 [](float across, float along) {
                   const float wing = std::pow(std::abs(across), 1.5f);
                   return 5.4f + 3.9f * wing * (1.2f - along * .7f) +
                          .8f * Math::SmoothStep(.6f, 0, along);
                 },
             .Outside = 0xfff0e4,
             .Rim = Shell,
             .Inside = 0x5c4cac,
             .Glow = 0xffb460,
             .Front = Clouds(),
             .Sign = Signs::Board("空の館", "HALL OF THE SKY", 0xf07c50, 0xfff4d8)});
  Balloon(kit, {0, 13.6f, -7}, Coral, Cream);
  Ripples(kit, {0, 0, -6.4f}, 0xffd078);
  // Paper gliders on four circles, 2 to 6.5 from the middle. The highest flies at 5.08, under a
  // ceiling that is 5.28 at its lowest, so there is little room to raise them.
  for (int i = 0; i < 16; ++i) {
    const Vector3 at = Vector3{0, 3.4f + i % 5 * .42f, -7.6f} + Toward(i * 67, 2 + i % 4 * 1.5f);
    const auto turned = kit.At(at, i * 67 + 90, -14, kit.Roll(-20, 20));
    const auto cloth = kit.Of(Finish::CutOut);
    const Paint paper = Candy(i).Lighter(.45f).Glowing(.8f);
    // Both wings share the fold from z -.3 to the nose at .42, and the third triangle hangs below
    // it as a keel.
    kit.Triangle({-.3f, .06f, -.34f}, {0, 0, -.3f}, {0, 0, .42f}, paper);
    kit.Triangle({0, 0, -.3f}, {.3f, .06f, -.34f}, {0, 0, .42f}, paper);
    kit.Triangle({0, 0, -.3f}, {0, -.16f, -.3f}, {0, 0, .42f}, paper.Lighter(.2f));
  }
  // Three rows of three: i % 3 picks the column and i / 3, in whole numbers, the row, so cloud 5
  // hangs at x 5.2 and z -7.6.
  for (int i = 0; i < 9; ++i) {
    const Vector3 at{(i % 3 - 1) * 5.2f, 4.7f + i % 2 * .4f, -3 - i / 3 * 4.6f};
    // Four puffs .5 apart, moved back by .75 so that the cloud is centred on its point.
    for (int puff = 0; puff < 4; ++puff)
      kit.Egg(at + Vector3{puff * .5f - .75f, puff % 2 * .16f, 0}, {.5f, .32f, .4f},
              {0xffffff, .7f}, 8);
    kit.Lamp(at - Vector3{0, .8f, 0}, 0xffd8b0, 1.5f, 5);
  }
}

}  // namespace Zorvan::Studio::Expo
