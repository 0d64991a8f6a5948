/*
 * Builds a train that stands with its front at a given foot and trails its carriages towards -z.
 * Body, carriage ends and nose all take their shape from Outline, so they fit together without a
 * gap. Train lays out the carriages and then puts a nose with a face on the first; Carriage adds
 * wheels, doors and windows to a painted shell.
 */
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

namespace {

constexpr Paint Green = 0x2ca088, Dark = 0x3c4060;
constexpr float HalfWidth = 1.36f, HalfHeight = 1.4f, Middle = 2.35f;

// Round at its edges; `turn` runs from the bottom up the right side, from 0 to 1.
Vector3 Outline(float turn, float scale) {
  // A power below 1 pushes values towards 1, so .5 becomes about .73 and the circle turns into a
  // rounded box. The sign is taken off and put back because a negative number has no real power of
  // .45.
  const auto round = [](float x) { return std::copysign(std::pow(std::abs(x), .45f), x); };
  return {round(Sin(turn * 360)) * HalfWidth * scale,
          Middle - round(Cos(turn * 360)) * HalfHeight * scale, 0};
}

// Expects the points row by row, with columns + 1 in each, so both counts must be those the
// surface was made with. With 28 rows, rows 12 to 16 become the dark roof, 7 to 11 and 17 to 21
// are cream, and the rest is green.
void Shade(std::span<Point> points, int columns, int rows) {
  for (int row = 0; row <= rows; ++row) {
    const float height = -Cos(row * 360.f / rows);
    const Paint paint = height > .86f   ? Green.Darker(.25f)
                        : height > -.1f ? Paint(0xfff4dc)
                                        : Green;
    for (int column = 0; column <= columns; ++column)
      points[row * (columns + 1) + column].Tint = paint.Tint;
  }
}

// Closes a carriage towards +z: nearly flat, or with a nose.
void End(Kit& kit, float depth) {
  // At u = 0 this is the full outline at z = 0, in the same 28 steps as the body; at u = 1 it has
  // shrunk to a point at full depth. The max keeps a cosine that rounds to just below zero out of
  // the power.
  const auto face = [depth](float u, float v) {
    const float bend = std::pow(Sin(u * 90), .7f);
    return Outline(v, std::pow(std::max(Cos(u * 90), 0.f), .7f)).WithZ(bend * depth);
  };
  kit.Surface(8, 28, face, Green);
}

void Carriage(Kit& kit, float length) {
  constexpr int Rows = 28;
  // The fraction is dropped: a length of 11 gives 7 columns. Below 1.4 none would be left.
  const int columns = static_cast<int>(length / 1.4f);
  Shade(kit.Surface(
            columns, Rows,
            [&](float u, float v) { return Outline(v, 1).WithZ((u - .5f) * length); }, Green),
        columns, Rows);
  for (const float yaw : {0, 180}) {
    const auto end = kit.At(Toward(yaw, length / 2), yaw);
    End(kit, .12f);
  }
  kit.Block({0, 0, 0}, {2 * HalfWidth, 3.8f, length});
  kit.Box({0, .34f, 0}, {2.1f, .7f, length - .8f}, Dark, .05f);
  for (const float end : {-1, 1})
    for (const float wheel : {1.3f, 3.1f}) {
      // For a length of 11 the axles stand at 4.2 and 2.4 from the middle, towards either end.
      const float z = end * (length / 2 - wheel);
      for (const float x : {-.72f, .72f})
        kit.Rod({x - .08f, .4f, z}, {x + .08f, .4f, z}, .4f, Dark.Lighter(.25f), 14);
    }
  for (const float side : {-1, 1}) {
    // In this frame x runs along the carriage and z points out of the wall.
    const auto wall = kit.At({side * (HalfWidth + .005f), 0, 0}, side * 90);
    kit.Box({0, 1.85f, 0}, {length - .6f, .08f, .04f}, Sun);
    // With a length of 11 this makes seven openings, from -4.3 to 4.7. Those near a quarter of the
    // length from the middle become doors: -2.8 and 3.2.
    for (float x = 1.2f - length / 2; x < length / 2 - .6f; x += 1.5f) {
      const bool isDoor = std::abs(std::abs(x) - length / 4) < .75f;
      if (isDoor) kit.Box({x, 1.12f, 0}, {1.1f, 2.15f, .06f}, Coral, .03f);
      kit.Panel({x, 2.1f, .045f}, {isDoor ? .7f : 1.1f, .95f}, White.Glowing(.7f),
                Windows::Pane(3));
    }
  }
}

}  // namespace

void Train(Kit& kit, Vector3 foot, float yaw, int carriages) {
  constexpr float Length = 11, Nose = .75f;
  const auto here = kit.At(foot, yaw);
  for (int i = 0; i < carriages; ++i) {
    // Carriages follow one another every 11.5, so the first has its middle at -5.5 and the second
    // at -17.
    const auto carriage = kit.At({0, 0, -Length / 2 - i * (Length + .5f)});
    Carriage(kit, Length);
    // Fills the gap of .5 behind the carriage and reaches .05 into both neighbours.
    kit.Box({0, 1.2f, -Length / 2 - .25f}, {1.5f, 2.1f, .6f}, Dark);
  }
  // The carriage's frame has ended with the loop, so z = 0 is the front of the train again. The
  // nose covers the flatter end of the first carriage.
  End(kit, Nose);
  kit.Block({0, 0, Nose / 2}, {2 * HalfWidth, 3.8f, Nose});
  // It looks like somebody one would like to meet.
  for (const float side : {-1, 1}) {
    kit.Egg({side * .48f, 2.75f, Nose - .1f}, {.4f, .46f, .13f}, {0x385888, .25f}, 16);
    // The glint is shifted the same way in both eyes, not mirrored, as if one light fell on them.
    kit.Egg({side * .48f - .12f, 2.9f, Nose + .01f}, {.12f, .2f, .04f}, {0xd8f4ff, .9f}, 10);
    kit.Egg({side * .86f, 1.72f, Nose - .2f}, {.19f, .19f, .12f}, {0xfff4b0, 1}, 12);
    kit.Lamp({side * .8f, 1.7f, Nose + .6f}, 0xfff0c0, .8f, 4);
  }
  kit.Box({0, 2.08f, Nose - .22f}, {1.9f, .1f, .22f}, Cream, .03f);
  kit.Box({0, 1.52f, Nose - .14f}, {1.04f, .3f, .16f}, Cream, .03f);
  kit.Panel({0, 1.55f, Nose + .025f}, {.96f, .24f}, White,
            Signs::Board("ロヴィンタ", "ROVINTA", Cream, 0x1c6c5c));
  kit.Box({0, .5f, .3f}, {2, .4f, .7f}, Dark, .1f);
}

}  // namespace Zorvan::Studio::Expo
