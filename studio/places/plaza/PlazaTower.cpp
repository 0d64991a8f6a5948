/*
 * Builds the broadcast tower: an entrance storey, six storeys of windows above it, a poster, and a
 * mast on the roof. BroadcastTower seeds the Kit and moves the origin to the southern edge of the
 * street; +z looks north to the square. Shaft moves the origin again, up to 5.1, which is the top
 * of the entrance's slab at 4.4 + .7, so changing that slab means changing Shaft.
 */
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"
#include "studio/places/plaza/Plaza.h"

namespace Zorvan::Studio::Plaza {

using namespace Palette;

namespace {

constexpr Paint Wall{0xf4f0fa, .25f};
constexpr int Storeys = 6;

// The main doors in the middle, the lift to the roof at x = 6.
void Entrance(Kit& kit) {
  Floor(kit, {-9, -3}, {9, 0}, 0, 0xe0d8f0, Patterns::Chequers());
  {
    const auto solid = kit.Solid();
    // The hall is a closed block whose front is at z = -3. Doors, lift and poster stand 3
    // centimetres before it.
    kit.Box({0, 0, -9}, {18, 4.4, 12}, Wall);
    for (const float x : {-8.8f, 8.8f}) kit.Box({x, 0, -1.6}, {.4, 4.4, 3}, Violet.Lighter(.6f));
    for (const float x : {-8.3f, -3.4f, 3.4f, 8.3f}) {
      kit.Drum({x, 0, -.4}, .32f, 4.4f, Violet.Glowing(.2f), 14);
      for (const float y : {0.f, 4.1f}) kit.Drum({x, y, -.4}, .4f, .3f, Gold, 14);
    }
  }
  for (const float x : {-2.2f, -.73f, .73f, 2.2f}) {
    kit.Panel({x, 0, -2.97}, {1.46, 3}, Backlit, Windows::GlassDoor());
  }
  for (const float x : {5.45f, 6.55f}) kit.Box({x, 0, -2.97}, {1.07, 2.7, .08}, {0xa8d8e8, .3f});
  for (const float x : {-3.5f, 3.7f, 7.9f}) PottedPalm(kit, {x, 0, -2.4}, 1.25f);
  kit.Panel({-6, .8, -2.97}, {4.2, 2.8}, Backlit, Signs::Poster(0));
  Planter(kit, {-6, 0, -2.6}, 3.6f, Cream);
  for (const float x : {-6, 0, 6}) {
    kit.Lamp({x, 3, -.8}, Warm, 3, 7);
    kit.Egg({x, 4.38, -1.2}, {.5, .12, .5}, Bulb, 14);
  }
  kit.Box({0, 4.4, -7.2}, {18.4, .7, 15.6}, Wall, .15f);
  Signboard(kit, {0, 4.3, .7}, 7, Gold,
            Signs::Board("みなも放送タワー", "MINAMO BROADCAST TOWER", 0x5848c8, White));
}

void Shaft(Kit& kit) {
  const auto here = kit.At({0, 5.1, -8});
  const auto coarse = kit.CutTo(5);
  kit.Box({}, {14.9, Storeys * 3, 12.9}, Wall);
  for (int storey = 0; storey < Storeys; ++storey) {
    const auto level = kit.At({0, storey * 3.f, 0});
    kit.Box({0, 2.6, 0}, {15.6, .4, 13.6}, storey % 2 ? Wall : Violet.Lighter(.5f));
    for (const float yaw : {-90, 0, 90}) {
      const auto side = kit.At({}, yaw);
      // The front is 15 wide and the sides 13, so a face's distance from the middle is the other
      // half: 14 - 7.5 = 6.5 for the front, 14 - 6.5 = 7.5 for the sides. The back gets no
      // windows.
      const float half = yaw == 0 ? 7.5f : 6.5f;
      for (float i = -2.5f; i < 3; ++i) {
        kit.Panel({i * half / 3.1f, .6, 14 - half}, {half / 3.3f, 1.9}, White.Glowing(.8f),
                  Windows::Pane(kit.Roll.Below(Windows::Kinds)));
      }
    }
  }
  // A film hides the poster, once it has come.
  kit.Box({0, 1.2, 6.9}, {9.8, 5.9, .4}, Ink);
  // Its middle is 5.1 + 1.6 + 2.55 = 9.25 above the ground and its plane at z = -24 - 8 + 7.12 =
  // -24.88. The object towerFilm in Plaza.cpp hangs 5 centimetres before it and repeats the height
  // as a number, so move both.
  kit.Panel({0, 1.6, 7.12}, {7.6, 5.1}, Backlit, Signs::Poster(2));
  const auto roof = kit.At({0, Storeys * 3, 0});
  for (const float x : {-5.5f, 5.5f}) Tree(kit, {x, 0, 4.5}, .9f);
  Mast(kit, {0, 0, 0}, 19);
}

}  // namespace

void BroadcastTower(Kit& kit) {
  const auto seeded = kit.Seeded("tower");
  const auto here = kit.At({0, 0, -24});
  Entrance(kit);
  Shaft(kit);
}

}  // namespace Zorvan::Studio::Plaza
