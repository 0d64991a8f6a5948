// Above the clouds: a ceiling of feathers, islands that float along one wall and flying machines
// along the other, and the film before a rising sun.
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/ExpoHall.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

namespace {

constexpr Paint Dawn{0xffb460};

// A picture's size counts in hundreds of brush units: this one, 1 by 2, is drawn on 100 by 200,
// with y growing downwards.
Picture Clouds() {
  return {"expo clouds", 1, 2, [](Brush& brush) {
            const Paint high = brush.IsNight ? 0xf07cb0 : 0x6cb4fc,
                        low = brush.IsNight ? 0xffc070 : 0xffb890;
            brush.Ground(low);
            brush.Fade(-9, -9, 120, 160, high, low);
            for (int i = 0; i < 4; ++i) {
              const float x = i % 2 ? 78 : 22, y = 34 + i * 40;
              for (const float aside : {-18.f, 0.f, 18.f})
                brush.Oval(x + aside, y - (aside == 0 ? 4 : 0), 15, aside == 0 ? 10 : 6,
                           White.Faded(.9f));
            }
            for (const float x : {0.f, 50.f, 100.f}) brush.Oval(x, 202, 32, 24, Cream);
          }};
}

// A heap with a flat foot, lit from above.
void PaintCloud(Brush& brush, float x, float y, float size, Paint light, Paint shade) {
  // The shade goes down first and the light over it, a tenth of the size higher, so that the shade
  // shows along the foot. Tint alone tells the two passes apart, so both would move up if the two
  // paints shared one.
  for (const Paint paint : {shade, light}) {
    const float up = paint.Tint == light.Tint ? size * .1f : 0;
    for (int i = 0; i < 7; ++i) {
      // Way runs from -1 to 1, and the radius falls with its square from .46 of the size to .2.
      // For size 30 the middle oval, being odd and so 15% larger, gets 15.9 and the two outermost
      // get 6.
      const float way = (i - 3) / 3.f,
                  radius = size * (.46f - .26f * way * way) * (i % 2 ? 1.15f : 1);
      brush.Oval(x + way * size, y - radius * .45f - up, radius * 1.15f, radius, paint);
    }
  }
}

// Morning over a sea of clouds.
Picture SeaOfClouds() {
  return {"sea of clouds", 8, 4, [](Brush& brush) {
            brush.Ground(0xffc8b0);
            brush.Fade(-10, -10, 830, 210, 0x589cf4, 0xb8d8fc);
            brush.Fade(-10, 199, 830, 130, 0xb8d8fc, 0xffd4b4);
            for (int i = 0; i < 7; ++i)
              PaintCloud(brush, i * 128 + brush.Roll(-30, 30), 60 + i * 47 % 90, brush.Roll(22, 44),
                         White, 0xd8e4fc);
            for (const float x : {210.f, 560.f}) {
              const float y = x > 300 ? 150 : 184;
              brush.Shape({{x - 34, y}, {x + 34, y}, {x + 12, y + 30}, {x, y + 44}}, 0xb094b8);
              brush.Oval(x, y, 36, 8, 0x90d090);
              brush.Dot(x - 12, y - 15, 13, 0xff9cc0);
              brush.Box(x + 4, y - 16, 15, 14, Cream);
              brush.Shape({{x + 1, y - 15}, {x + 22, y - 15}, {x + 11, y - 27}}, Coral);
            }
            int i = 0;
            for (const auto& [x, y] : {std::pair{96.f, 168.f}, {372.f, 140.f}, {700.f, 186.f}}) {
              brush.Oval(x, y, 15, 18, Candy(i));
              brush.Oval(x, y, 5, 18, Cream);
              brush.Box(x - 4, y + 23, 8, 6, Wood);
              ++i;
            }
            // The banks go from back to front, each 42 lower and whiter than the last and hiding
            // its lower part, so the order of the layers matters.
            for (int layer = 0; layer < 4; ++layer) {
              const Paint cloud = Paint(0xffe4dc).Mixed(0xffffff, layer / 3.f);
              const float top = 232 + layer * 42;
              for (int j = 0; j < 30; ++j) {
                const float radius = brush.Roll(15, 33);
                brush.Oval(j * 28 + layer * 11, top + 14 + brush.Roll(-8, 8), radius * 1.2f, radius,
                           cloud);
              }
              brush.Fade(-10, top + 13, 830, 90, cloud,
                         Paint(0xe8b8cc).Mixed(0xc4c0f4, layer / 3.f));
              brush.Box(-10, top + 102, 830, 200, Paint(0xe8b8cc).Mixed(0xc4c0f4, layer / 3.f));
            }
          }};
}

Picture Feathers() {
  return {"feathers", 2, 2, [](Brush& brush) {
            brush.Ground(0xf4ecf4);
            // Rows are laid from the bottom up, so the round lower end of a feather hangs over the
            // one beneath. Rows and columns start at -1 to fill the edges, and row & 1 is 1 for -1
            // too, which shifts that row by half a feather like the other odd ones.
            for (int row = -1; row < 4; ++row) {
              for (int i = -1; i < 3; ++i) {
                const float x = i * 100 + (row & 1) * 50, y = 200 - row * 100;
                brush.Box(x + 3, y - 106, 94, 190, 0xe8dcec, 47);
                brush.Box(x + 4, y - 112, 92, 190, White, 46);
                brush.Line({{x + 50, y - 96}, {x + 50, y + 40}}, 0xf0e4f0, 4);
              }
            }
          }};
}

// Quarters of suns, of which four make one.
Picture SunnyTiles() {
  return {"sunny tiles", 2, 2, [](Brush& brush) {
            brush.Ground(0xfff8ec);
            // Centres lie at 0, 100 and 200 both ways. The four corners have even sums, so they
            // are suns and agree when the picture repeats. Smaller dots in the ground colour turn
            // the discs into rings.
            for (int i = 0; i < 9; ++i) {
              const float x = i % 3 * 100, y = i / 3 * 100;
              const bool isSun = (i % 3 + i / 3) % 2 == 0;
              brush.Dot(x, y, 66, isSun ? Paint(0xffe8cc) : Paint(0xe4ecf8));
              brush.Dot(x, y, 52, 0xfff8ec);
              brush.Dot(x, y, 36, isSun ? Paint(0xffdcb0) : Paint(0xd0e2f6));
              brush.Dot(x, y, 22, 0xfff8ec);
            }
            for (const float at : {50.f, 150.f}) {
              brush.Box(-9, at - 1, 220, 2, 0xe8d4c4);
              brush.Box(at - 1, -9, 2, 220, 0xe8d4c4);
            }
          }};
}

// The winds around the sun, in stone.
Picture WindRose() {
  return {"wind rose", 5, 5, [](Brush& brush) {
            brush.Dot(250, 250, 246, 0xf0a860);
            brush.Dot(250, 250, 238, 0xfff2dc);
            for (int i = 0; i < 24; ++i) {
              // Sin and Cos take degrees. As 60 is added to its own turn, each oval has the same
              // slant to the rim.
              const float turn = i * 15;
              brush.Oval(250 + 212 * Cos(turn), 250 + 212 * Sin(turn), 21, 8,
                         i % 2 ? Paint(0x98c8f4) : Paint(0xffb4a0), turn + 60);
            }
            brush.Ring(250, 250, 184, 0xf0a860, 4);
            for (int i = 0; i < 16; ++i) {
              // Points 0, 4, 8 and 12 are 178 long, the other even ones 142 and the odd ones 108.
              // Each is made of two triangles along its axis, one light and one dark, so that it
              // looks folded; aside is out turned by a right angle.
              const float turn = i * 22.5f, length = i % 4 == 0 ? 178 : i % 2 ? 108 : 142;
              const Vector2 middle{250, 250}, out{Cos(turn), Sin(turn)}, aside{-out.Y, out.X};
              const Vector2 tip = middle + out * length;
              brush.Shape({middle, middle + out * 56 + aside * 18, tip},
                          i % 2 ? Paint(0xffd898) : Paint(0x78b0f0));
              brush.Shape({middle, middle + out * 56 - aside * 18, tip},
                          i % 2 ? Paint(0xf8b868) : Paint(0x4880d4));
            }
            // This has to come after the points, to cover the place where they meet: their side
            // corners lie 58.8 from the middle (56 out, 18 aside), just within 62.
            brush.Dot(250, 250, 62, 0xff8868);
            brush.Dot(250, 250, 54, 0xffc850);
            brush.Ring(250, 250, 38, 0xfff0c0, 5);
          }};
}

// It rises behind the film.
void RisingSun(Kit& kit) {
  // What At, Scaled, Of and Unseen return works for as long as the variable lives, so it needs a
  // name even though nothing reads it.
  const auto here = kit.At(FilmMiddle - Vector3{0, 1.2f, .06f});
  const auto disc = [&](float inner, float outer, float z, Paint paint) {
    const auto ring = [=](float u, float v) {
      // Turn goes from 100 to -100 degrees with 0 straight up, so this is a fan of 200 degrees
      // that stays open at the foot.
      const float turn = 100 - u * 200, radius = Math::Lerp(inner, outer, v);
      return Vector3{Sin(turn) * radius, Cos(turn) * radius, z};
    };
    kit.Surface(40, 1, ring, paint);
  };
  disc(0, 4.9f, .05f, {0xffa070, .5f});
  disc(4.8f, 5.06f, .08f, {0xffe8b0, .95f});
  // Nine rays spread from -58 to 58 degrees. A negative odd i leaves -1, which still counts as
  // true, so long and short alternate on both sides.
  for (int i = -4; i <= 4; ++i) {
    const auto ray = kit.At({0, 0, .02f}, 0, 0, i * 14.5f);
    const float length = i % 2 ? 1 : 1.5f;
    kit.Triangle({.46f, 5.2f, .05f}, {-.46f, 5.2f, .05f}, {0, 5.2f + length, .05f},
                 i % 2 ? Paint(0xffc060, .8f) : Paint(0xff8c70, .7f));
  }
  for (const float x : {-4.f, 0.f, 4.f}) kit.Lamp({x, 4, 1.6f}, 0xffd0a0, 1.7f, 5);
}

// The eggs shrink towards both ends: at size 1 the middle one is .506 in half width and the outer
// ones .345. Remainders of two and three shift them up and in depth, out of a straight line.
void Puffs(Kit& kit, Vector3 at, float size, int sides) {
  for (int puff = 0; puff < 5; ++puff) {
    const float way = puff / 2.f - 1;
    kit.Egg(
        at + Vector3{way * .8f, puff % 2 * .16f - .08f * way * way, (puff % 3 - 1) * .14f} * size,
        Vector3{.46f, .34f, .4f} * (size * (1.1f - .35f * way * way)), {0xffffff, .8f}, sides);
  }
}

// Scaled follows At, so the basket's place keeps the measure of the hall and only the balloon
// shrinks. At size .9 its crown is 2.34 above that place.
void LittleBalloon(Kit& kit, Vector3 basket, float size, Paint colour, Paint stripe) {
  const auto here = kit.At(basket, kit.Roll(0, 90));
  const auto scaled = kit.Scaled(size);
  kit.Drum({}, .16f, .2f, Wood, 8);
  for (int i = 0; i < 12; ++i) {
    const auto gore = kit.At({}, i * 30);
    if (i % 3 == 0) kit.Rod({0, .2f, .15f}, {0, .62f, .2f}, .012f, DarkWood, 3);
    kit.Lathe({}, {{.2f, .6f}, {.6f, 1.1f}, {.82f, 1.6f}, {.8f, 2}, {.55f, 2.4f}, {0, 2.6f}},
              (i % 2 ? colour : stripe).Glowing(.45f), 2, 30);
  }
}

// It faces +z.
void Airship(Kit& kit, Paint hull, Paint trim) {
  kit.Egg({}, {.62f, .62f, 1.9f}, hull, 24);
  // Six seams run from the nose to the tail. They follow the curve of the hull at .63 instead of
  // .62, or they would be sunk in it.
  for (float yaw = 0; yaw < 360; yaw += 60) {
    const auto line = [=](float t) {
      const float along = Cos(t * 180);
      return Vector3{Sin(yaw) * Sin(t * 180) * .63f, Cos(yaw) * Sin(t * 180) * .63f, along * 1.9f};
    };
    kit.Sweep(line, .022f, trim, 16, 4);
  }
  for (float roll = 45; roll < 360; roll += 90) {
    const auto fin = kit.At({}, 0, 0, roll);
    kit.Egg({0, .5f, -1.55f}, {.035f, .4f, .34f}, trim, 10);
  }
  // A box stands on the height it is given: -.86 plus .24 brings the gondola's top to -.62, where
  // the hull ends. The windows are .02 wider, so they show on both sides.
  kit.Box({0, -.86f, .1f}, {.3f, .24f, .95f}, Wood, .08f);
  for (const float z : {-.2f, .1f, .4f}) kit.Box({0, -.76f, z}, {.32f, .1f, .16f}, Bulb, .02f);
  for (const float side : {-1, 1}) {
    kit.Rod({side * .12f, -.64f, .4f}, {side * .2f, -.5f, .4f}, .02f, Iron, 4);
    kit.Lathe({side * .34f, -.72f, -.3f}, {{.02f, -.1f}, {.09f, 0}, {.02f, .1f}}, trim, 8);
  }
}

void BoxKite(Kit& kit) {
  // The upper tier begins at .62 and is .34 high, which makes .96, the length of the rods. These
  // stand in the corners, at .26 times the root of 2.
  for (const float y : {0.f, .62f}) {
    const auto tier = kit.At({0, y, 0});
    const auto cloth = kit.Of(Finish::CutOut);
    for (float yaw = 0; yaw < 360; yaw += 90) {
      const auto side = kit.At({}, yaw);
      // Cutting off the fraction moves the upper tier on by one colour: y * 3 is 1.86 there, so
      // its sides take 1 to 4 and the lower ones 0 to 3.
      kit.Panel({0, 0, .26f}, {.52f, .34f},
                Candy(static_cast<int>(yaw / 90 + y * 3)).Glowing(.35f));
    }
  }
  for (float yaw = 45; yaw < 360; yaw += 90)
    kit.Rod(Toward(yaw, .367f), Toward(yaw, .367f).WithY(.96f), .014f, Wood, 4);
}

// Little worlds above clouds of their own.
void Islands(Kit& kit) {
  int kind = 0;
  for (const float z : {-3.4f, -7.7f, -12.f}) {
    const Vector3 foot{7.1f, 0, z};
    kit.Post(foot, 1.05f, 2.6f);
    kit.Lathe(foot, {{1.1f, 0}, {1.1f, .1f}, {.95f, .14f}, {0, .14f}}, Shell, 24);
    kit.Lathe(foot, {{1.105f, .03f}, {1.105f, .07f}}, Dawn.Glowing(1), 24);
    Puffs(kit, foot + Vector3{0, .5f, 0}, 1, 14);
    const auto spun = kit.At(foot, -100);
    FloatingIsland(kit, {0, 2, 0}, .34f, kind++);
    kit.Lamp({0, 3, 1.4f}, 0xffe4c0, 1.6f, 4);
  }
}

void FlyingMachines(Kit& kit) {
  const auto name = [](const char* text, const char* english) {
    return Signs::Board(text, english, 0xf07c50, 0xfff4d8);
  };
  Plinth(kit, {-7.4f, 0, -3.4f}, 90, .8f, Dawn, name("熱気球", "HOT-AIR BALLOON"));
  LittleBalloon(kit, {-7.4f, .95f, -3.4f}, 1, Coral, Cream);
  Plinth(kit, {-7.4f, 0, -7.7f}, 90, .8f, Dawn, name("箱だこ", "BOX KITE"));
  {
    // The braces end the turn and the scale here, so the next plinth is placed from the hall
    // again.
    const auto hung = kit.At({-7.2f, 1.3f, -7.7f}, 30, 14, 12);
    const auto scaled = kit.Scaled(1.6f);
    BoxKite(kit);
  }
  Plinth(kit, {-7.4f, 0, -12}, 90, .8f, Dawn, name("飛行船", "AIRSHIP"));
  {
    const auto hung = kit.At({-7.3f, 2.75f, -12}, 35, -6);
    const auto scaled = kit.Scaled(.72f);
    Airship(kit, 0xb8d4fc, Deep);
  }
  for (const float z : {-3.4f, -7.7f, -12.f}) kit.Lamp({-6.2f, 2.6f, z}, 0xffe4c0, 1.6f, 4);
}

void PaperPlane(Kit& kit, Paint paper) {
  const auto cloth = kit.Of(Finish::CutOut);
  kit.Triangle({-.3f, .06f, -.34f}, {0, 0, -.3f}, {0, 0, .42f}, paper);
  kit.Triangle({0, 0, -.3f}, {.3f, .06f, -.34f}, {0, 0, .42f}, paper);
  kit.Triangle({0, 0, -.3f}, {0, -.16f, -.3f}, {0, 0, .42f}, paper.Lighter(.2f));
}

// All of it stays above the way from the door to the film.
void UnderTheCeiling(Kit& kit) {
  {
    const auto hung = kit.At({2.4f, 5.9f, -8}, 28, -4, 3);
    const auto scaled = kit.Scaled(.95f);
    Airship(kit, 0xfff0dc, Coral);
  }
  LittleBalloon(kit, {5.4f, 4.6f, -5.2f}, .9f, Aqua, Cream);
  LittleBalloon(kit, {-5.4f, 4.9f, -3.4f}, .9f, Sun, White);
  LittleBalloon(kit, {5.8f, 5, -12.4f}, .8f, Orchid, Cream);
  LittleBalloon(kit, {-5.9f, 4.9f, -9.6f}, .8f, Leaf, White);
  for (int i = 0; i < 14; ++i) {
    // Height, angle and distance step at different paces, which looks scattered but needs no roll.
    // Plane 6 hangs at 5.54, at 42 degrees and 4.6 from the middle. The 90 degrees added below
    // send it along the circle and not outwards.
    const Vector3 at = Vector3{0, 5.3f + i % 5 * .24f, -7.6f} + Toward(i * 67, 2 + i % 4 * 1.3f);
    const auto turned = kit.At(at, i * 67 + 90, -14, kit.Roll(-20, 20));
    PaperPlane(kit, Candy(i).Lighter(.45f).Glowing(.8f));
  }
  for (const float side : {-1, 1}) {
    // The garlands break at -5.5 and -9.9, where SkyHall sets its arches; move them together.
    for (const auto& [from, to] : {std::pair{-.4f, -5.5f}, {-5.5f, -9.9f}, {-9.9f, -15.4f}})
      Garland(kit, {side * 8.2f, 6.2f, from}, {side * 8.2f, 6.2f, to}, .5f, Hanging::Stars, 9);
  }
  // Three by three, 5.2 apart; number 4 would be the middle one, at x 0 and z -7.6.
  for (int i = 0; i < 9; ++i) {
    if (i == 4) continue;  // the airship
    const Vector3 at{(i % 3 - 1) * 5.2f, 6.1f + i % 2 * .4f, -2.4f - i / 3 * 5.2f};
    Puffs(kit, at, 1.1f, 12);
    kit.Lamp(at - Vector3{0, 1, 0}, 0xffd8b0, 1.6f, 6);
  }
}

}  // namespace

void SkyHall(Kit& kit) {
  const auto seeded = kit.Seeded("sky hall");
  const auto here = Beside(kit, ToSkyHall);
  const HallStyle style{.Roof =
                            [](float across, float along) {
                              // The roof rises to the sides, and less so the deeper one goes. With
                              // across 1 it is 11.42 at along 0 (6.9 + 3.72 + .8) but 8.45 at
                              // along 1. SmoothStep has its edges reversed, so the extra .8 is
                              // whole at the front and gone from .6 on.
                              const float wing = std::pow(std::abs(across), 1.5f);
                              return 6.9f + 3.1f * wing * (1.2f - along * .7f) +
                                     .8f * Math::SmoothStep(.6f, 0, along);
                            },
                        .Outside = 0xfff0e4,
                        .Rim = Shell,
                        .Glow = Dawn,
                        .Front = Clouds(),
                        .Sign = Signs::Board("空の館", "HALL OF THE SKY", 0xf07c50, 0xfff4d8),
                        .Floor = {0xfff2e0, .45f},
                        .Ceiling = {0xfff6ee, .6f},
                        .FloorTile = SunnyTiles(),
                        .CeilingTile = Feathers(),
                        .Mural = SeaOfClouds()};
  ExpoHall(kit, style);
  for (const float z : {-.35f, -5.5f, -9.9f, -15.5f})
    Arch(kit, style, z, .14f, Shell.Glowing(.55f));
  Balloon(kit, {0, 15, -7}, Coral, Cream);
  Decal(kit, {0, 0, -5.6f}, {6.4f, 6.4f}, White.Glowing(.4f), WindRose());
  RisingSun(kit);
  Islands(kit);
  FlyingMachines(kit);
  UnderTheCeiling(kit);
}

}  // namespace Zorvan::Studio::Expo
