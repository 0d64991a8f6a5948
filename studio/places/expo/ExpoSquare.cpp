/*
 * Builds an eight-sided square and the glass flower in the fountain at its middle. Square lays the
 * paving, sets out lamps, benches and masts by the corners, and then puts a mosaic ray before each
 * side. Blossom makes the basin, water, jets and lilies, and then three whorls of petals through
 * Petal. Places are mostly given as an angle in degrees and a distance from the common centre, and
 * Basin is the radius at which the paving and the fountain have to agree.
 */
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Patterns.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

namespace {

constexpr float Basin = 8.4f, MastRadius = 19.8f;

// How far the square reaches this way.
float Reaches(float yaw) {
  // This is the angle from the middle of the nearest side, at most 22.5 either way. For yaw 30 the
  // nearest is 45, so it is -15 and the reach is 1.035 times Apothem; at a corner it is 1.082
  // times.
  const float fromSide = yaw - std::round(yaw / 45) * 45;
  return Apothem / Cos(fromSide);
}

// Paving in rings that bend into the eight sides.
void Paving(Kit& kit) {
  // A stone takes 5.625 degrees, so four of them reach from the middle of a side to the corner at
  // 22.5. Keep Around a multiple of 16, or stones will bridge the corners.
  constexpr int Around = 64, Rings = 5;
  constexpr float Inner = 13.6f;
  for (int ring = 0; ring < Rings; ++ring) {
    for (int i = 0; i < Around; ++i) {
      const auto stone = [&](float u, float v) {
        const float yaw = (i + u) * 360 / Around;
        return Toward(yaw, Math::Lerp(Inner, Reaches(yaw), (ring + v) / Rings));
      };
      const Paint paint = ring == 4 ? Paint(0xf0d4c0) : ring % 2 ? Sand : Sand.Lighter(.25f);
      kit.Surface(2, 1, stone, paint, Patterns::Paving());
    }
  }
  // It reaches .1 under the innermost stones and lies .008 lower, so no gap opens and the two
  // don't share a plane.
  kit.Lathe({}, {{Inner + .1f, -.008f}, {Basin, -.008f}}, Sand, 48);
  constexpr Paint Pearl = 0xf4ece4, Wave = 0x6cc0dc, Foam = 0xa8e0e8, Shore = 0xf8b8a0;
  StoneRings(kit, {}, Basin + .5f,
             {Wave, Pearl, Foam, Pearl, Wave, Pearl, Pearl, Shore, Pearl, Foam});
  const auto unseen = kit.Unseen();
  kit.Lathe({0, -.5f, 0}, {{24.4f, 0}, {24.4f, .5f}, {0, .5f}}, {}, 32);
}

Picture Tile() {
  return {"mosaic tile", 1, 1, [](Brush& brush) {
            brush.Ground(0xd8ccc8);
            brush.Box(4, 4, 92, 92, White, 10);
          }};
}

// Before each side a ray of the sun lies in the paving, between tubs of flowers.
void Rays(Kit& kit) {
  constexpr Paint paints[] = {Orchid, Coral, Sun, Leaf, Coral, Leaf, Aqua, Sun};
  for (int i = 0; i < 8; ++i) {
    const float yaw = i * 45.f;
    const auto turned = kit.At({}, yaw);
    const auto halfWidth = [](float z) {
      return Math::Lerp(.35f, 2.1f, (z - 13.7f) / (Apothem - 13.7f));
    };
    constexpr float Row = .52f;
    for (float z = 13.7f; z < Apothem - .3f; z += Row) {
      // Near plus far is the mean width of the row, so the cells come out about as wide as the row
      // is deep. Halves of .9 and 1 give 3.65, thus 4 cells.
      const float near = halfWidth(z), far = halfWidth(z + Row),
                  count = std::round((near + far) / .52f);
      for (float cell = 0; cell < count; ++cell) {
        const bool isRim = cell == 0 || cell == count - 1;
        const Paint tile =
            isRim ? paints[i].Lighter(.12f) : paints[i].Lighter(kit.Roll(.42f, .66f));
        const auto stone = [&](float u, float v) {
          const float across = (cell + u) / count * 2 - 1;
          return Vector3{across * Math::Lerp(near, far, v), .013f, z + v * Row};
        };
        kit.Surface(1, 1, stone, tile, Tile());
      }
    }
    for (const float side : {-1, 1}) {
      // Side 4 looks to yaw 180, the avenue: it keeps its ray but gets no tubs, so the way stays
      // free.
      if (i == 4) continue;
      const Vector3 tub{side * 3.1f, 0, 19.4f};
      kit.Post(tub, .55f, .9f);
      kit.Lathe(tub, {{.42f, 0}, {.6f, .5f}, {.64f, .56f}, {.5f, .5f}, {0, .48f}}, Shell, 12);
      kit.Lathe(tub, {{.605f, .38f}, {.625f, .46f}}, paints[i].Glowing(.8f), 12);
      Bush(kit, tub.WithY(.75f), .55f, true);
    }
  }
}

// Seen from above: glass that arches out of the flower's heart.
void Petal(Kit& kit, float length, float width, float rise, float fall, Paint root, Paint tip) {
  const auto cloth = kit.Of(Finish::CutOut);
  const auto at = [=](float u, float v) {
    // The petal is an arc of fixed length whose slope goes from rise to fall, in degrees above
    // level; .01745 turns the bend into radians. Length 4.6 from 62 to -8 ends 3.85 further out
    // and 1.96 up. Rise and fall must differ, as their difference is divided by.
    const float turn = Math::Lerp(rise, fall, v), bend = (fall - rise) * .01745f;
    const float out = length * (Sin(turn) - Sin(rise)) / bend,
                up = length * (Cos(rise) - Cos(turn)) / bend;
    const float half = width * std::pow(Sin(std::clamp(v * 1.02f, 0.f, 1.f) * 180), .7f) + .05f;
    const float across = (u - .5f) * 2;
    return Vector3{across * half, up + across * across * half * .35f, .5f + out};
  };
  const int columns = 4, rows = 8;
  int index = 0;
  // This counts on the points coming row by row, five to a row: the whole division makes point 12
  // part of row 2, so v is .25. Squaring v keeps the root's colour longer.
  for (Point& point : kit.Surface(columns, rows, at, root)) {
    const float v = 1.f * (index++ / (columns + 1)) / rows;
    const Paint paint = root.Mixed(tip, v * v);
    point.Tint = paint.Tint;
    point.Glow = paint.Glow;
  }
  const auto vein = [&](float t) { return at(.5f, t) + Vector3{0, .03f, 0}; };
  kit.Sweep(vein, .035f, Paint(0xfff4d8, 1), 8, 3);
}

void Jet(Kit& kit, float height, float reach) {
  const auto glass = kit.Of(Finish::Glass);
  // The factor 4 * t * (1 - t) is 1 halfway, so a height of 2.6 peaks at 2.9. With a reach of 4.4
  // the water falls from 7.6 to 3.2, clear of the foot of the flower.
  const auto arc = [=](float t) {
    return Vector3{0, .3f + height * 4 * t * (1 - t), 7.6f - reach * t};
  };
  kit.Sweep(
      arc, [](float t) { return .03f + t * .03f; }, Paint(0xd8f8ff, .85f).Faded(.5f), 9, 4);
  kit.Egg(arc(1), {.2f, .09f, .2f}, White.Glowing(.8f).Faded(.55f), 6);
}

}  // namespace

void Square(Kit& kit) {
  const auto seeded = kit.Seeded("expo square");
  Paving(kit);
  for (float yaw = 22.5f; yaw < 360; yaw += 45) {
    // The corners at 157.5 and 202.5 lie 22.5 from the avenue and go without bed and palm, but
    // keep the rest.
    const bool isByTheAvenue = std::abs(yaw - 180) < 30;
    const Vector3 corner = Toward(yaw, 20.6f);
    if (!isByTheAvenue) {
      FlowerBed(kit, corner, 1.5f);
      Palm(kit, corner.WithY(.3f), kit.Roll(1, 1.2f));
    }
    DropLamp(kit, Toward(yaw - 10, 16.4f), Warm);
    DropLamp(kit, Toward(yaw + 10, 16.4f), Warm);
    Bench(kit, Toward(yaw, 15.6f), yaw + 180);
    // A festoon goes from mast to mast around the square, behind the eyes of those who sit.
    const Vector3 mast = Toward(yaw, MastRadius), next = Toward(yaw + 45, MastRadius);
    kit.Post(mast, .14f, 5);
    kit.Lathe(mast, {{.22f, 0}, {.12f, .2f}, {.06f, .3f}, {.05f, 6.2f}}, Shell, 7);
    PlumpStar(kit, mast.WithY(6.5f), .34f, Gold.Glowing(1));
    Garland(kit, mast.WithY(6), next.WithY(6), 1.1f, Hanging::Lanterns, 15);
    Garland(kit, mast.WithY(5.3f), next.WithY(5.3f), .9f, Hanging::Flags, 24);
  }
  Rays(kit);
}

void Blossom(Kit& kit) {
  const auto seeded = kit.Seeded("blossom");
  kit.Post({}, Basin + .35f, 1);
  kit.Lathe({},
            {{Basin + .3f, 0},
             {Basin + .25f, .34f},
             {Basin + .42f, .4f},
             {Basin + .42f, .5f},
             {Basin - .2f, .5f},
             {Basin - .2f, .1f}},
            Shell, 48);
  kit.Lathe({}, {{Basin + .27f, .3f}, {Basin + .3f, .33f}}, Paint(0x7ce4ff, 1), 48);
  kit.Lathe({}, {{2.4f, .1f}, {2, .7f}, {1, 1.2f}, {.7f, 2}, {1, 2.6f}, {0, 2.7f}},
            Shell.Glowing(.25f), 24);
  for (float yaw = 0; yaw < 360; yaw += 22.5f) {
    const auto turned = kit.At({}, yaw);
    Jet(kit, 2.6f, 4.4f);
  }
  for (float yaw = 11; yaw < 360; yaw += 45) {
    const auto lily = kit.At(Toward(yaw, 6.6f).WithY(.24f), yaw * 3);
    kit.Drum({}, .5f, .04f, 0x50b488, 9);
    kit.Lathe({}, {{.06f, .02f}, {.24f, .2f}, {.16f, .3f}}, Paint(0xff9cc0, .9f), 7);
    kit.Lamp({0, .8f, 0}, 0xff9cc8, 1.3f, 3);
  }
  for (float yaw = 0; yaw < 360; yaw += 60) kit.Lamp(Toward(yaw, 4.4f).WithY(1), 0x60dcff, 3, 6);
  for (float yaw = 30; yaw < 360; yaw += 60)
    kit.Lamp(Toward(yaw, 9.8f).WithY(2.6f), 0xa8e4ff, 2.2f, 8);
  {
    // The braces keep the water's finish from the petals that follow.
    const auto water = kit.Of(Finish::Water);
    kit.Lathe({0, .24f, 0}, {{Basin - .1f, 0}, {4.4f, 0}, {.5f, 0}}, {0x34c4e0, .5f}, 32);
  }
  const auto flower = kit.At({0, 2.4f, 0});
  // What is built from here on belongs to the part, so the basin, jets and water have to come
  // before it.
  const auto turning = kit.Part("blossom");
  constexpr Paint Rose{0xff8cb4, .75f}, Ice{0xe8fcff, .85f}, Lagoon{0x48d0ec, .8f},
      Peach{0xffd0b0, .85f};
  for (int i = 0; i < 8; ++i) {
    const auto low = kit.At({}, i * 45);
    Petal(kit, 4.6f, 1.25f, 62, -8, Lagoon, Ice);
  }
  for (int i = 0; i < 8; ++i) {
    const auto middle = kit.At({0, .4f, 0}, i * 45 + 22.5f);
    Petal(kit, 4.3f, 1.1f, 78, 32, Rose, Peach);
  }
  for (int i = 0; i < 5; ++i) {
    const auto high = kit.At({0, .7f, 0}, i * 72);
    Petal(kit, 3.5f, .85f, 88, 66, Ice, Rose);
  }
  kit.Ball({0, 2.5f, 0}, .75f, Paint(0xffe8a8, 1), 14);
  for (int i = 0; i < 3; ++i) {
    const auto tilted = kit.At({0, 2.5f, 0}, i * 60, 68);
    kit.Sweep([](float t) { return Toward(t * 360, 1.35f); }, .035f, Paint(0xffd878, 1), 28, 4);
  }
}

}  // namespace Zorvan::Studio::Expo
