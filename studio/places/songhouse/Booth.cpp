// The room for one: a studio high above the river, at night.
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Music.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/songhouse/SongRoom.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// The walls stand at x = 3.9 and z = 5 on either side of the middle. The floor below repeats these
// numbers as plain figures, so a new size has to be entered there too.
constexpr Vector3 BoothSize{7.8f, 4.5f, 10};

Picture RiverAtNight() {
  return {"river at night", 3, 1, [](Brush& brush) {
            brush.Ground(0x2c2c78);
            brush.Fade(-9, -9, 320, 78, 0x242468, 0xc074b0);
            for (int i = 0; i < 34; ++i)
              brush.Dot(brush.Roll(2, 298), brush.Roll(2, 44), brush.Roll(.3f, .9f), White);
            brush.Dot(232, 20, 12, 0xfff0c0);
            // A disc in a sky colour, moved up and to the left, covers part of the moon and leaves
            // a crescent on its lower right.
            brush.Dot(227, 17, 10.5f, 0x3a3080);
            // Houses stand 15 apart and are 14 wide, which leaves a slit of sky. Each one ends at
            // y = 67, a little below the water's edge at 66, and the river painted afterwards
            // covers that foot.
            for (float x = -4; x < 304; x += 15) {
              const float tall = brush.Roll(9, 34);
              brush.Box(x, 66 - tall, 14, tall + 1, 0x2a2460);
              // Windows start 2 below the roof and stop before the water: a house 9 tall gets one
              // row, one of 34 gets six. About three windows in five are lit.
              for (float y = 68 - tall; y < 62; y += 5)
                for (const float side : {2.5f, 8.f})
                  if (brush.Roll(0, 1) > .4f) brush.Box(x + side, y, 3, 2.6f, 0xffd888);
            }
            brush.Fade(-9, 66, 320, 44, 0x8c5cb0, 0x2c3c90);
            for (int i = 0; i < 46; ++i) {
              const float x = brush.Roll(0, 300);
              brush.Box(x, brush.Roll(69, 96), brush.Roll(5, 15), .9f, Paint(0xffe0a0).Faded(.6f));
            }
          }};
}

Picture Faders() {
  return {"faders", 3, 1, [](Brush& brush) {
            brush.Ground(0x3c3a68);
            for (int i = 0; i < 18; ++i) {
              const float x = 12 + i * 16.2f;
              // The whole division gives three neighbours one colour, so 18 channels make six
              // groups.
              brush.Dot(x, 15, 4.6f, Candy(i / 3));
              brush.Line({{x, 15}, {x + 2.6f, 12}}, White, 1.4f);
              brush.Box(x - 1, 32, 2, 58, Ink);
              // The cap is 6 high and starts between 38 and 78, so it stays on its slot, which
              // runs from 32 to 90.
              brush.Box(x - 4.5f, brush.Roll(38, 78), 9, 6, Cream, 1.5f);
            }
          }};
}

Picture Waves() {
  return {"waves", 2, 1, [](Brush& brush) {
            brush.Ground(0x1c1848);
            for (int track = 0; track < 4; ++track) {
              const float y = 16 + track * 23.f;
              brush.Box(6, y - 10, 188, 20, Candy(track + 2).Faded(.25f), 3);
              for (float x = 10; x < 192; x += 3.4f) {
                // A random height is shaped by a slow swell between .4 and 1, like phrases in a
                // recording. It stays at or below 8.6, within the 10 that the track's band has on
                // each side of its middle.
                const float high = brush.Roll(1, 8.6f) * (.4f + .6f * std::abs(Sin(x * 2.6f)));
                brush.Box(x, y - high, 2, high * 2, Candy(track + 2));
              }
            }
            brush.Box(96, 2, 1.4f, 96, White);
          }};
}

Picture OnAir() {
  return {"on air", 4, 1, [](Brush& brush) {
            brush.Ground(0xd83058);
            brush.Fade(-9, -9, 420, 120, 0xf0507c, 0xc82850);
            brush.Dot(50, 50, 17, White);
            brush.Text("録音中  ON AIR", 226, 50, 44, White, 300);
          }};
}

// They stand around the screen like a gate.
void Headphones(Kit& kit, float reach) {
  // Half a turn from one ear to the other: t = 0 is at -reach and 2.1 high, t = .5 is over the
  // middle at 4.1.
  const auto band = [reach](float t) {
    return Vector3{-Cos(t * 180) * reach, 2.1f + Sin(t * 180) * 2, .3f};
  };
  kit.Sweep(band, .13f, 0xf8f0ff, 30, 10);
  // The padding follows the same arc from t = .2 to .8, hung .13 lower, so it moves along when the
  // band changes.
  kit.Sweep(
      [=](float t) {
        return band(.2f + t * .6f) + Vector3{0, -.13f, .02f};
      },
      .1f, 0xff90b8, 20, 8);
  for (const float side : {-1, 1}) {
    kit.Block({side * reach, 0, .4f}, {.7f, 2.4f, .9f});
    // The shells reach up to 2.32 and hide the ends of the band at 2.1. The cushion sits further
    // in and the light further out.
    kit.Egg({side * (reach + .1f), 1.7f, .34f}, {.2f, .62f, .44f}, 0xf8f0ff, 20);
    kit.Egg({side * (reach - .12f), 1.7f, .34f}, {.2f, .7f, .5f}, 0xff90b8, 20);
    kit.Ball({side * (reach + .27f), 1.7f, .34f}, .13f, Paint(0x90f0ff).Glowing(1), 12);
  }
}

void MixingDesk(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  {
    const auto solid = kit.Solid();
    kit.Box({0, 0, .1f}, {3, .74f, .7f}, DarkWood, .04f);
  }
  // Up to the top of its screens: nobody should look at their backs.
  kit.Block({0, .74f, -.2f}, {3, 1.1f, .5f});
  {
    // The half turn and the slope apply to board and picture together, so the faders stay .015
    // above the wood.
    const auto slope = kit.At({0, .82f, .18f}, 180, -14);
    kit.Box({0, -.1f, 0}, {3.2f, .09f, .95f}, Wood, .03f);
    kit.Mat({0, .005f, 0}, {2.9f, .8f}, Backlit, Faders());
  }
  for (const float side : {-1, 1}) {
    const auto turned = kit.At({side * .78f, 1.05f, -.14f}, side * -9);
    kit.Box({0, -.04f, 0}, {1.36f, .76f, .06f}, Ink, .02f);
    // The screen is .06 thick around its middle, so its face is at .03 and the picture must lie
    // beyond that.
    kit.Panel({0, 0, .034f}, {1.28f, .66f}, Backlit, Waves());
  }
  kit.Lamp({0, 1.3f, .6f}, 0xa0b0ff, .8f, 3);
}

// Soft wedges that swallow the sound, in a chequerboard of colours.
void SoftWall(Kit& kit, Vector3 foot, int columns, int rows) {
  constexpr Paint Soft[] = {0x6c5cc8, 0x8468d8, 0x5c74d0, 0xb070d0};
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      // Columns are centred on the foot and rows grow upwards. Dividing by 2.f keeps the half step
      // of an even count: 8 columns run from -2.17 to 2.17, and a single one stands at 0.
      const Vector3 at = foot + Vector3{(column - (columns - 1) / 2.f) * .62f, row * .62f, .03f};
      // A step sideways moves the colour by one and a step up by three, out of four, so wedges
      // that touch by a side differ. The depth changes between .1 and .17 in the same chequered
      // way.
      kit.Box(at, {.58f, .58f, .1f + (row + column) % 2 * .07f}, Soft[(row * 3 + column) % 4],
              .05f);
    }
  }
}

void Cloud(Kit& kit, Vector3 at, float size) {
  const auto here = kit.At(at);
  const auto scaled = kit.Scaled(size);
  for (const Vector3 puff :
       {Vector3{-.62f, 0, 0}, {0, .1f, .08f}, {.6f, -.02f, 0}, {.1f, -.04f, -.42f}})
    kit.Egg(puff, {.62f, .26f, .46f}, Paint(0xf4ecff, .3f), 14);
  // The strings are longer than they need to be: at each size and height used below they pass the
  // ceiling at 4.5, for example 3.75 + 1.4 * .8 = 4.87.
  for (const float x : {-.5f, .5f}) kit.Rod({x, .2f, 0}, {x, 1.4f, 0}, .01f, White, 3);
}

void Booth(Kit& kit) {
  Floor(kit, {-3.9f, -5}, {3.9f, 5}, 0, 0xe0a878, Patterns::Planks(), 1.8f);
  Hall(kit, BoothSize, {.Wall = 0x7468c8, .Dado = 0x483c90, .Ceiling = 0x3c3480, .Cove = 0xc8b0ff});
  {
    // Turned by 180, so that local z points from the wall into the room. The three walls use such
    // poses, and their furniture is measured from its own wall.
    const auto north = kit.At({0, 0, BoothSize.Z / 2}, 180);
    // The 3.5 appears again as ScreenWidth in the commission at the end; change both together.
    SongStage(kit, {.Radius = 2.7f, .Boards = 0xffd0a0, .Rim = 0xffb0d8, .Frame = 0xf8f0ff}, 3.5f,
              1.25f);
    Headphones(kit, 2.5f);
    for (const float side : {-1, 1}) SoftWall(kit, {side * 3.35f, 1.2f, 0}, 1, 5);
  }
  {
    // The river behind glass, and a seat in front of it.
    const auto west = kit.At({-BoothSize.X / 2 + .04f, 0, -.9f}, 90);
    FramedPicture(kit, {0, 1.1f, 0}, {5.4f, 1.8f}, 0xf8f0ff, RiverAtNight());
    // Two bars at .9 from the middle split the 5.4 of glass into three panes of 1.8.
    for (const float x : {-.9f, .9f}) kit.Box({x, 1.1f, .05f}, {.07f, 1.8f, .06f}, 0xf8f0ff);
    SoftWall(kit, {0, 3.15f, 0}, 8, 1);
    Sofa(kit, {-1, 0, .6f}, 0, 2.4f, 0xff90a8);
    FlowerPot(kit, {1.1f, 0, .5f}, 1.05f);
  }
  {
    const auto east = kit.At({BoothSize.X / 2, 0, -.2f}, -90);
    MixingDesk(kit, {0, 0, .5f}, 0);
    SoftWall(kit, {0, 2.3f, 0}, 7, 3);
    // At four to one the panel keeps the shape of its picture. It fits from 1.88 to 2.255, above
    // the screens of the desk and below the wedges that start at 2.3.
    kit.Panel({0, 1.88f, .05f}, {1.5f, .375f}, Backlit, OnAir());
    Stool(kit, {.3f, 0, 1.5f}, 0x70d8e0);
    PottedPalm(kit, {-2.5f, 0, .7f}, 1.1f);
  }
  QueueScreens(kit, BoothSize, 3.35f, 0xf8f0ff);
  Rug(kit, {0, 0, -1.1f}, 1.5f, 0xffb8d0, 0x8870e0);
  Cloud(kit, {-1.9f, 3.75f, .9f}, .8f);
  Cloud(kit, {1.9f, 3.85f, -.6f}, .9f);
  Cloud(kit, {-1.2f, 3.8f, -2.8f}, .75f);
  Garland(kit, {-3.8f, 4, 2.4f}, {3.8f, 4, 1.2f}, .5f, Hanging::Stars, 11);
  for (const float x : {-2.2f, 2.2f})
    Spotlight(kit, {x, 4.35f, 1.8f}, 14, Candy(x < 0 ? 0 : 2), 3.4f);
  kit.Lamp({0, 2.9f, 2.2f}, 0xffe4d8, 1.8f, 5);
  kit.Lamp({0, 3, -2.4f}, 0xffd0c0, 1.6f, 5.5f);
  WayBack(kit, BoothSize, 0xf070a0);
}

// Nothing else here names this object: it exists for its constructor, which receives the path and
// the work to be done. Booth is handed on as a function, not called here.
const Commission booth("places/song_booth", [](Work& work) {
  MakeSongRoom(work,
               {.Name = "song_booth", .Build = Booth, .Ambient = "1.25", .ScreenWidth = "3.5"});
});

}  // namespace
}  // namespace Zorvan::Studio
