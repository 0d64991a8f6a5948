/*
 * Paints the expo's emblem and pennants and builds its waterside pieces: decks, rails, banner
 * poles, drop-shaped lamps and a figure. Pictures count a hundred units to a tile with y growing
 * downwards, while the kit builds with y upwards. Placements from the kit are held in locals, so
 * they last until their scope ends and later measures are relative to them. Deck and SeaRails go
 * round the same three sides through Embankment and SeaRail, leaving the front at z 0 open.
 */
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/pictures/Patterns.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

// A sun that rises out of two waves.
Picture Emblem() {
  return {"expo emblem", 1, 1, [](Brush& brush) {
            brush.Ground(Shell);
            brush.Dot(50, 46, 24, Coral);
            // Angles are in degrees: nine rays run from 180 to 360, and the fifth, at 270, points
            // straight up.
            for (int i = 0; i < 9; ++i) {
              const float turn = 180 + i * 22.5f;
              brush.Line({{50 + 29 * Cos(turn), 46 + 29 * Sin(turn)},
                          {50 + 37 * Cos(turn), 46 + 37 * Sin(turn)}},
                         Sun, 5);
            }
            // Drawn after the sun, whose disc reaches down to y 70, so the first wave around y 60
            // hides its lower part.
            for (int row = 0; row < 3; ++row) {
              std::vector<Vector2> wave;
              for (float x = -10; x <= 110; x += 4)
                wave.push_back({x, 60 + row * 13 + 5 * Sin(x * 9 + row * 120)});
              brush.Line(wave, row == 1 ? Aqua : Deep, 9);
            }
          }};
}

// The colour is part of the name, so pennants of different numbers never share one. The number
// wraps round the five paints, 7 giving Sun, and must not be negative.
static Picture Pennant(int colour) {
  return {"expo pennant " + std::to_string(colour), 1, 3, [colour](Brush& brush) {
            const Paint paint = std::array{Coral, Aqua, Sun, Leaf, Orchid}[colour % 5];
            brush.Ground(paint);
            brush.Fade(-9, 0, 120, 310, paint.Lighter(.25f), paint.Mixed(Deep, .25f));
            for (int i = 0; i < 7; ++i)
              brush.Dot(brush.Roll(0, 100), 190 + i * 18, brush.Roll(8, 22), White.Faded(.22f));
            brush.Dot(50, 44, 25, White);
            brush.Dot(50, 44, 15, paint);
            brush.Column("みなも万博", 50, 150, 40, White, 170);
            brush.Text("EXPO", 50, 268, 26, White, 86);
          }};
}

void Embankment(Kit& kit, Vector3 left, Vector3 right) {
  const float length = Vector3::Distance(left, right);
  const auto along = kit.At((left + right) / 2, YawAlong(left, right));
  // The foot lies .4 below the sea and the height is .4 - SeaLevel, so the top meets y 0 whatever
  // the sea level.
  kit.Tiled({length / 2, SeaLevel - .4f, .02f}, {-length, 0, 0}, {0, .4f - SeaLevel, 0}, 2,
            0xb8c4dc, Patterns::Flagstones());
  kit.Box({0, -.12f, -.1f}, {length, .16f, .36f}, Shell);
  // A line of light below the edge doubles in the water.
  kit.Box({0, -.3f, .03f}, {length, .07f, .05f}, Paint(0x7ce4ff, .95f));
  // Lamps stand 5 apart, starting 2.5 from one end: a length of 12 gets them at -3.5 and 1.5. An
  // edge of 2.5 or less gets none.
  for (float x = 2.5f - length / 2; x < length / 2; x += 5)
    kit.Lamp({x, -.7f, .9f}, 0x58d0ff, 1.6f, 4.5f);
}

// The three edges follow one another round the deck, which keeps the lit side of the embankments
// facing the same way, outwards.
void Deck(Kit& kit, float halfWidth, float depth, Paint paint, const Picture& pattern, float tile) {
  Floor(kit, {-halfWidth, -depth}, {halfWidth, 0}, 0, paint, pattern, tile);
  Embankment(kit, {-halfWidth, 0, 0}, {-halfWidth, 0, -depth});
  Embankment(kit, {-halfWidth, 0, -depth}, {halfWidth, 0, -depth});
  Embankment(kit, {halfWidth, 0, -depth}, {halfWidth, 0, 0});
}

void SeaRail(Kit& kit, Vector3 from, Vector3 to) {
  // At least one bay, so that i / bays below never divides by zero. A length of 10 gives 4 bays,
  // hence 5 posts 2.5 apart.
  const float length = Vector3::Distance(from, to), bays = std::max(1.f, std::round(length / 2.4f));
  for (float i = 0; i <= bays; ++i) {
    const Vector3 foot = Vector3::Lerp(from, to, i / bays);
    kit.Rod(foot, foot.WithY(.92f), .035f, Shell, 4);
    kit.Ball(foot.WithY(1), .075f, Bulb, 5);
  }
  for (const float height : {.34f, .62f})
    kit.Rod(from.WithY(height), to.WithY(height), .014f, Shell, 3);
  kit.Rod(from.WithY(.92f), to.WithY(.92f), .038f, Shell.Glowing(.25f), 4);
  // Placed only now, because the rods above are given in the caller's coordinates and would be
  // moved twice.
  const auto along = kit.At((from + to) / 2, YawAlong(from, to));
  kit.Block({}, {length, 1.1f, .16f});
}

void SeaRails(Kit& kit, float halfWidth, float depth) {
  const float x = halfWidth - .14f, z = .14f - depth;
  SeaRail(kit, {-x, 0, 0}, {-x, 0, z});
  SeaRail(kit, {-x, 0, z}, {x, 0, z});
  SeaRail(kit, {x, 0, z}, {x, 0, 0});
}

void Shizuku(Kit& kit, Vector3 foot, float yaw, float size) {
  const auto here = kit.At(foot, yaw);
  const auto scaled = kit.Scaled(size);
  kit.Post({}, .52f, 2);
  const Paint drop = Paint(0x48c4f0, .22f);
  // Pairs of radius and height. Both ends have radius 0, which closes the drop; its tip at 1.46
  // ends inside the sun above.
  kit.Lathe({0, .05f, 0},
            {{0, 0},
             {.34f, .01f},
             {.5f, .14f},
             {.56f, .42f},
             {.5f, .74f},
             {.34f, 1.02f},
             {.17f, 1.24f},
             {.06f, 1.42f},
             {0, 1.46f}},
            drop, 24);
  kit.Egg({0, .36f, .36f}, {.34f, .27f, .24f}, White.Glowing(.2f), 24);
  for (const float side : {-1, 1}) {
    kit.Egg({side * .17f, .74f, .47f}, {.06f, .095f, .05f}, Ink, 10);
    // The shift of -.02 is not mirrored, so both eyes catch the light on the same side.
    kit.Egg({side * .17f - .02f, .775f, .515f}, {.02f, .028f, .015f}, White.Glowing(.8f), 6);
    kit.Egg({side * .3f, .63f, .45f}, {.07f, .045f, .03f}, 0xff98a8, 8);
    const auto arm = kit.At({side * .55f, .5f, .12f}, 0, -10, side * 38);
    kit.Egg({}, {.1f, .2f, .1f}, drop.Lighter(.1f), 10);
    kit.Egg({side * .2f, .05f, .14f}, {.15f, .08f, .2f}, Coral, 10);
  }
  kit.Sweep(
      [](float t) {
        return Vector3{Cos(200 + t * 140) * .08f, .665f + Sin(200 + t * 140) * .05f, .535f};
      },
      .014f, Ink, 6, 4);
  // The sun rises from its head.
  const auto sun = kit.At({0, 1.52f, 0});
  kit.Egg({}, {.15f, .15f, .09f}, Coral.Glowing(.5f), 12);
  // Six rays, 36 degrees apart. The placement ends with each pass, so the turns don't add up.
  for (float turn = -90; turn <= 90; turn += 36) {
    const auto ray = kit.At({}, 0, 0, turn);
    kit.Egg({0, .22f, 0}, {.028f, .055f, .025f}, Sun.Glowing(.8f), 5);
  }
}

void BannerPole(Kit& kit, Vector3 foot, float yaw, int colour) {
  const auto here = kit.At(foot, yaw);
  kit.Post({}, .12f, 5);
  kit.Lathe({}, {{.2f, 0}, {.14f, .12f}, {.055f, .2f}, {.045f, 5.6f}, {0, 5.66f}}, Shell, 7);
  kit.Ball({0, 5.72f, 0}, .12f, Bulb, 8);
  kit.Rod({0, 5.3f, 0}, {-1, 5.3f, 0}, .025f, Shell, 4);
  // Begun after the pole and its arm are built, so that the cloth alone sways.
  const auto swaying = kit.Swaying(.25f);
  const auto billow = [](float u, float v) {
    return Vector3{-.08f - (1 - u) * .86f, 2.6f + v * 2.64f, .07f * Sin(v * 300 + u * 90)};
  };
  kit.Surface(2, 5, billow, White.Glowing(.45f), Pennant(colour));
  // Running u backwards turns the face round and keeps the writing readable from behind. The .02
  // keeps the two cloths from lying in one plane.
  const auto behind = [&](float u, float v) { return billow(1 - u, v) - Vector3{0, 0, .02f}; };
  kit.Surface(2, 5, behind, White.Glowing(.45f), Pennant(colour));
}

void DropLamp(Kit& kit, Vector3 foot, Paint light) {
  const auto here = kit.At(foot);
  kit.Post({}, .13f, 3.9f);
  kit.Lathe({}, {{.17f, 0}, {.1f, .1f}, {.05f, .5f}, {.04f, 2.9f}, {.1f, 3}}, Shell, 8);
  kit.Lathe({}, {{0, 2.96f}, {.2f, 3.1f}, {.23f, 3.3f}, {.13f, 3.6f}, {0, 3.95f}}, light.Glowing(1),
            10);
  // The lamp hangs below the glowing drop and a little in front, clear of both drop and pole.
  kit.Lamp({0, 2.7f, .2f}, light, 2.8f, 9);
}

}  // namespace Zorvan::Studio::Expo
