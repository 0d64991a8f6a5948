/*
 * Builds three house fronts from a Kit's boxes, lathes, sweeps and flat pictures: a karaoke house,
 * a gallery and a hall of stacked storeys. Each public function takes the Kit and adds one
 * building, with its front near z = 0 and its body behind, at negative z. A pose from kit.At holds
 * as long as the object that keeps it, so the helpers place their parts around an origin of their
 * own. Pictures and panels stand slightly before the wall they cover, and the plain barrier blocks
 * are given apart from the painted shapes.
 */
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Roofs.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"
#include "studio/places/riverside/Riverside.h"

namespace Zorvan::Studio::Riverside {

using namespace Palette;

namespace {

// The head lies at the origin and the stem rises beside it, so the tilt swings the whole note
// about its head.
void Note(Kit& kit, Vector3 at, float tilt, Paint paint) {
  const auto here = kit.At(at, 0, 0, tilt);
  kit.Egg({}, {.3, .22, .12}, paint, 10);
  kit.Rod({-.25, 0, 0}, {-.25, 1, 0}, .05f, paint);
  // The flag starts on the stem's top: t = 0 gives (-.25, 1). Angles are in degrees, so at t = 1
  // the sine of 110 is about .94 and the flag ends near (-.58, .45).
  kit.Sweep(
      [](float t) {
        return Vector3{-.25f - Sin(t * 110) * .35f, 1 - t * t * .55f, 0};
      },
      .06f, paint, 5);
}

// The pieces overlap so that no gap shows: the collar begins at 2.1, below the handle's top at
// 2.2, and the head, .85 in radius around 3, reaches down to 2.15, inside the collar.
void Microphone(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot, 0, 0, 22);
  kit.Lathe({}, {{0, 0}, {.28, 0}, {.46, 2.2}}, 0xff7cb0, 12);
  kit.Lathe({}, {{.46, 2.1}, {.62, 2.2}, {.62, 2.45}}, Gold.Glowing(1), 12);
  kit.Egg({0, 3, 0}, Vector3::One() * .85f, {0xe0e8ff, .6f}, 14, Patterns::Chequers());
}

// What one sees through the open door: lanterns on both sides, and the stage at their end.
Picture HallWithin() {
  // The canvas measures 200 by 200. Later strokes cover earlier ones, so the order runs from the
  // back wall to the nearest lanterns. Fills begin at -9 and run past the far edge, which leaves
  // no bare rim.
  return {"hall within", 2, 2, [](Brush& brush) {
            brush.Fade(-9, -9, 218, 145, 0x2a1c60, 0x6c3c94);
            // Seven beams fan out from the top: the outermost go from x = 67 and 133 down to -2
            // and 202. In C++ -3 % 2 is -1, which still counts as true, so odd beams are blue on
            // both sides of the middle.
            for (int beam = -3; beam < 4; ++beam) {
              const float x = 100 + beam * 11.f, foot = 100 + beam * 34.f;
              const Paint light = beam % 2 ? 0x70d8ff : 0xff88d0;
              brush.Shape({{x - 2, 26}, {x + 2, 26}, {foot + 9, 130}, {foot - 9, 130}}, light.Faded(.28f));
            }
            // Four faint rings of 24, 19, 14 and 9 lie on one another, so the glow adds up towards
            // the solid ring drawn last.
            for (int halo = 4; halo > 0; --halo)
              brush.Ring(100, 88, 50, Paint(0xffd890).Faded(.16f), 4 + halo * 5.f);
            brush.Ring(100, 88, 50, 0xfff4d0, 4);
            brush.Fade(67, 66, 66, 38, 0x8c3cb0, 0xff8cb8);
            brush.Star(100, 84, 12, 0xfff0a0);
            for (int i = 0; i < 4; ++i) {
              const float x = 73 + i * 18.f;
              brush.Oval(x, 122, 5, 9, Candy(i));
              brush.Dot(x, 110, 6, i % 2 ? Paint(0xffb0c8) : Paint(0x5c3c4c));
            }
            brush.Fade(-9, 130, 218, 79, 0x54348c, 0x34205c);
            brush.Box(-9, 129, 218, 4, White);
            // From far to near, so that the big lanterns cover the small ones. Row 4 has size 6.2
            // at x = 56 and 144; row 0 has size 19 at x = 12 and 188.
            for (int row = 4; row >= 0; --row) {
              const float size = 19 - row * 3.2f, spread = 88 - row * 11.f, height = 26 + row * 10.f;
              for (const float side : {-1.f, 1.f}) {
                const float x = 100 + side * spread;
                brush.Oval(x, height, size * 1.3f, size * 1.5f, Paint(0xffb058).Faded(.2f));
                brush.Oval(x, height, size * .7f, size * .9f, row % 2 ? Paint(0xffd890) : Paint(0xff7448));
              }
            }
          }};
}

// One storey of the hall: paper windows between red posts, and a row of lanterns under its roof.
void HallStorey(Kit& kit, Vector3 foot, Vector3 size, Vector2 roofTop) {
  const auto here = kit.At(foot);
  const auto coarse = kit.CutTo(2.5f);
  kit.Box({}, size, Cream);
  // The width is split into whole bays near 2.2: a width of 24 gives 11 bays of about 2.18. Below
  // a width of 1.1 there would be no bay, and the division would fail.
  const float bays = std::round(size.X / 2.2f), bay = size.X / bays, front = size.Z / 2;
  // There is one post more than there are bays, so the last pass sets its post and leaves. Both
  // numbers are whole, which makes comparing the floats exact.
  for (float i = 0; i <= bays; ++i) {
    const float x = i * bay - size.X / 2;
    kit.Box({x, 0, front}, {.32, size.Y, .32}, Red);
    if (i == bays) break;
    kit.Panel({x + bay / 2, 1, front + .03f}, {bay - .5f, size.Y - 2}, Backlit, Windows::Lattice());
    kit.Panel({x + bay / 2, 0, front + .03f}, {bay, 1}, Wood, Patterns::Slats());
    for (const float share : {.25f, .75f}) {
      PaperLantern(kit, {x + bay * share, size.Y - .3f, front + 1.1f},
                   share < .5f ? 0xf85838 : 0xffd088, 1.3f);
    }
    kit.Lamp({x + bay / 2, size.Y - 1.4f, front + 1.6f}, Warm, 1.4f, 5.5f);
  }
  kit.Box({0, size.Y - .6f, 0}, {size.X + .4f, .3, size.Z + .4f}, Red);
  // A roof top with hardly any depth marks the uppermost storey, whose roof rises 3 to a ridge.
  // The others rise 1.6 and run into the storey above.
  TempleRoof(kit, {0, size.Y - .25f, 0}, {size.X + 3.4f, size.Z + 3.4f}, roofTop,
             roofTop.Y < 1 ? 3 : 1.6f, 0x58a0a0);
}

}  // namespace

void SongHouse(Kit& kit) {
  const auto seeded = kit.Seeded("song house");
  constexpr Paint Plum = 0x6c54c8;
  kit.Block({0, 0, -3.5}, {12, 10, 7.6});
  kit.Box({0, 0, -3.5}, {12, 9.4, 7}, 0xc8b4f4);
  // The body's face is at z = 0, so the bricks stand at .02 and the doors at .06; surfaces in one
  // plane would flicker.
  kit.Tiled({6, 0, .02}, {-12, 0, 0}, {0, 3.4, 0}, 2, Plum, Patterns::Bricks());
  kit.Box({0, 9.4, -3.5}, {12.4, .5, 7.4}, Plum, .1f);
  for (const float x : {-.7f, .7f})
    kit.Panel({x, 0, .06}, {1.4, 2.7}, {0xffc8f0, .85f}, Windows::Pane(3));
  kit.Box({0, 3, .7}, {6.6, .5, 1.8}, 0xff7cb0, .12f);
  // Sixteen bulbs from -3 to 3. The limit of 3.1 leaves room for the rounding that builds up in x,
  // which could otherwise drop the last one.
  for (float x = -3; x < 3.1f; x += .4f) kit.Ball({x, 3.25, 1.62}, .08f, Bulb, 5);
  Signboard(kit, {0, 3.55, 1.2}, 5.6f, Gold,
            Signs::Board("歌の家", "SONG HOUSE KARAOKE", 0x5840c0, White));
  for (const float side : {-1, 1}) {
    kit.Box({side * 4, .7, .05}, {2.9, 2, .12}, Gold);
    kit.Panel({side * 4, .8, .12}, {2.7, 1.8}, Backlit, Signs::Poster(side > 0 ? 2 : 0));
    kit.Rod({side * 5.8f, .2, .12}, {side * 5.8f, 9.3, .12}, .06f, {0x70e0ff, 1});
    FlowerPot(kit, {side * 2, 0, .5}, 1.2f);
    kit.Lamp({side * 2.5f, 2.4, 1.8}, 0xff90d0, 3.2f, 7.5f);
    kit.Lamp({side * 3, 7, 2}, 0x90c0ff, 2.6f, 6);
  }
  for (float line = 0; line < 5; ++line) {
    // All five lines share one wave and differ just in height, so they stay .45 apart while they
    // swing by .4.
    const auto stave = [=](float t) {
      return Vector3{5.5f - t * 11, 6.2f + line * .45f + Sin(t * 400) * .4f, .08};
    };
    kit.Sweep(stave, .03f, White.Glowing(.8f), 16, 3);
  }
  for (int i = 0; i < 5; ++i) {
    // i * 3 % 4 gives 0, 3, 2, 1, 0, so the heights jump to 6.5, 7.55, 7.2, 6.85 and 6.5 instead
    // of climbing evenly.
    Note(kit, {4.2f - i * 2.05f, 6.5f + i * 3 % 4 * .35f, .25}, kit.Roll(-12, 12),
         Candy(i).Glowing(1));
  }
  Microphone(kit, {4.2, 9.6, -.6});
}

void GalleryFront(Kit& kit) {
  const auto seeded = kit.Seeded("gallery");
  constexpr Paint Marble = 0xf4ecec, Blue = 0x3c6ca4;
  kit.Block({0, 0, -3.5}, {12, 10, 7.6});
  kit.Box({0, 0, -3.6f}, {12, 7.6f, 7}, Marble);
  kit.Tiled({6, 0, -.08f}, {-12, 0, 0}, {0, 7.6f, 0}, 2.4f, Marble.Darker(.08f), Patterns::Flagstones());
  // A temple's front: a step, four columns, and a gable with a moon.
  kit.Box({0, 0, .25f}, {8.8f, .12f, 1.1f}, Stone, .03f);
  for (const float x : {-3.8f, -1.7f, 1.7f, 3.8f}) {
    const auto solid = kit.Solid();
    // Radius and height go from base to capital, and the last point at radius 0 closes the top.
    // With its foot at .12 a column ends at 5.42, just inside the beam that starts at 5.4.
    kit.Lathe({x, .12f, .3f}, {{.42f, 0}, {.42f, .14f}, {.31f, .22f}, {.26f, 5}, {.4f, 5.16f}, {.4f, 5.3f}, {0, 5.3f}}, White, 14);
  }
  kit.Box({0, 5.4f, .1f}, {9, .7f, 1.2f}, White, .05f);
  {
    // The quarter turn makes the triangle face the street, with its 9.2 across the front and the
    // 1.1 as its depth.
    const auto gable = kit.At({0, 6.1f, .1f}, 90);
    kit.Extrude({0, 0, 0}, {{-4.6f, 0}, {0, 2}, {4.6f, 0}}, 1.1f, White);
  }
  Crescent(kit, {0, 6.75f, .72f}, .42f, Gold.Glowing(1));
  for (const float side : {-1, 1}) {
    // The gable climbs 2 over 4.6, which is an angle of 23.5 degrees. Its slope has its middle at
    // 2.3 and 7.1, so the gilt strip lies just above it; change these with the triangle.
    const auto slope = kit.At({side * 2.3f, 7.16f, .1f}, 0, 0, side * -23.5f);
    kit.Box({0, 0, 0}, {5.1f, .16f, 1.4f}, Gold, .04f);
  }
  Signboard(kit, {0, 5.44f, .72f}, 2.4f, Gold, Signs::Board("水辺の美術館", "WATERSIDE GALLERY", 0x2c4c84, 0xffe8b0));
  // The light of the hall falls through its doors.
  for (const float x : {-.62f, .62f}) kit.Panel({x, .12f, .02f}, {1.2f, 3.4f}, {0xffdca0, .85f}, Windows::Pane(3));
  kit.Box({0, 3.55f, .04f}, {3, .3f, .2f}, Gold, .04f);
  for (const float side : {-1, 1}) {
    kit.Box({side * 1.4f, .12f, .04f}, {.24f, 3.5f, .2f}, Gold, .04f);
    kit.Panel({side * 2.75f, 1.5f, .03f}, {1.3f, 2.6f}, Backlit, Signs::Banner());
    kit.Panel({side * 5.1f, 1.1f, .03f}, {1.5f, 4.2f}, Blue.Glowing(.3f), Patterns::Stripes());
    kit.Box({side * 5.1f, 5.3f, .08f}, {1.7f, .1f, .1f}, Gold, .02f);
    FlowerPot(kit, {side * 2.7f, .0f, 1.1f}, 1.3f);
    StarLamp(kit, {side * 5.3f, 0, 1}, 0, 0x9cd0ff);
    kit.Lamp({side * 2.4f, 3, 2}, 0xfff0d0, 3, 7.5f);
  }
  kit.Lamp({0, 5, 2.4f}, 0xb8d8ff, 2.4f, 7);
  kit.Box({0, 7.6f, -3.6f}, {12.4f, .4f, 7.4f}, Blue, .1f);
  // The studio's skylights.
  for (const float x : {-3.6f, 0.f, 3.6f}) {
    const auto roof = kit.At({x, 8, -3.6f});
    kit.Extrude({0, 0, 0}, {{-1.6f, 0}, {0, 1.3f}, {1.6f, 0}}, 2.6f, {0xd8f0ff, .6f});
  }
}

void LanternHall(Kit& kit) {
  kit.Block({0, 0, -7}, {26, 12, 14.8});
  // Each storey starts a little below the top of the roof beneath: that roof rises from 5.35 to
  // 6.95, and the second storey stands at 6.6. The last argument roughly matches the plan of the
  // storey above.
  HallStorey(kit, {0, 0, -7}, {24, 5.6, 14}, {17, 10});
  HallStorey(kit, {0, 6.6, -7}, {17.6, 4, 10}, {11, 6.5});
  HallStorey(kit, {0, 11.6, -7}, {11, 3.6, 6.5}, {7, .05});
  Crescent(kit, {0, 19.2, -7}, 1.1f, Gold.Glowing(1));

  for (const float side : {-1, 1}) {
    const auto solid = kit.Solid();
    kit.Drum({side * 2.9f, 0, 2.6}, .26f, 4.6f, Red, 10);
    kit.Box({side * 1.76f, 0, 1}, {.12, 3.6, 1.6}, Red.Darker(.35f));
    kit.Egg({side * 1.7f, 1.4, 1.5}, {.06, .16, .16}, Gold);
    PaperLantern(kit, {side * 1.9f, 4.1, 2.5}, 0xf04428, 3);
    kit.Lamp({side * 2, 2, 3.4}, Warm, 3, 8);
  }
  kit.Box({0, 4.1, 2.6}, {7, .3, .3}, Red);
  TempleRoof(kit, {0, 4.5, 1.4}, {8.4, 4.4}, {5, .05}, 1.5f, 0x58a0a0);
  Signboard(kit, {0, 5.1, 3.1}, 5, Gold,
            Signs::Board("灯りホール", "LANTERN HALL", 0x382c60, 0xffe0a0));
  // The storey's posts reach out to z = .16 and two of them stand within the doorway, so the
  // picture has to hang in front of them at .2.
  kit.Panel({0, 0, .2}, {3.4, 3.6}, {0xffffff, .9f}, HallWithin());
}

}  // namespace Zorvan::Studio::Riverside
