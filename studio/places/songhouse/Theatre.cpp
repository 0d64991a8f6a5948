// A theatre under the stars, for twelve.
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

// The cloth is narrowest at v = .3, where the cord crosses at the same share of the height. There
// gathered is .6 and the width 1.02; at the top it is 1 and 1.7, at the floor about .77 and 1.31.
// Sin takes degrees, so u * 1800 makes five folds.
void Curtains(Kit& kit, float x, float height, Paint cloth) {
  const auto folds = [=](float u, float v) {
    const float gathered = .6f + .4f * std::abs(v - .3f) / .7f;
    return Vector3{x + (.5f - u) * 1.7f * gathered, v * height, .45f + Sin(u * 1800) * .09f};
  };
  kit.Surface(22, 6, folds, cloth);
  kit.Block({x, 0, .3f}, {1.6f, height, .6f});
  kit.Sweep(
      [=](float t) {
        return Vector3{x + (t - .5f) * 1.25f, height * .3f, .58f};
      },
      .06f, Gold, 5, 8);
}

// The origin is the middle of the floor, so the walls stand at x = ±7 and z = ±8.5. The Floor call
// below repeats these halves by hand.
constexpr Vector3 TheatreSize{14, 5.6, 17};

void Theatre(Kit& kit) {
  Floor(kit, {-7, -8.5}, {7, 8.5}, 0, 0xa87ca0, Patterns::Planks(), 1.8f);
  Hall(kit, TheatreSize,
       {.Wall = 0x8c4070, .Dado = 0x5c2c64, .Ceiling = 0x40306c, .Cove = 0xffb0c8});
  {
    const auto overhead = kit.At({0, TheatreSize.Y - .03f, -1}, 0, 180);
    Decal(kit, {}, {8, 8}, White.Glowing(.75f), Signs::StarChart());
  }
  {
    // Inside this block z = 0 is the north wall and z grows towards the guests; the half turn also
    // swaps left and right.
    const auto north = kit.At({0, 0, TheatreSize.Z / 2}, 180);
    // The width of 5.4 stands again as text in the commission below; change both.
    SongStage(kit, {.Radius = 4.7f, .Boards = 0xd8a878, .Rim = 0xffe0a8, .Frame = Gold}, 5.4f,
              1.35f);
    for (const float x : {-3.7f, 3.7f}) Curtains(kit, x, 4.9f, 0xd02850);
    // The top edge stays at 4.85. The lower one hangs between 4.53 and 4.33 in five scallops,
    // since abs turns the two and a half waves of u * 900 into five humps.
    const auto valance = [](float u, float v) {
      return Vector3{(.5f - u) * 9.2f, 4.85f - (1 - v) * (.32f + .2f * std::abs(Sin(u * 900))),
                     .5f + Sin(u * 3600) * .05f};
    };
    kit.Surface(60, 2, valance, 0xe83860);
    for (const float side : {-1, 1}) Loudspeaker(kit, {side * 5.6f, 0, 1.2}, side * -22, 0xff90b8);
    for (const float y : {4.6f, 4.85f}) kit.Rod({-7, y, 3}, {7, y, 3}, .04f, Stone);
    // None between the guests and the words.
    for (const float x : {-5.5f, -4.1f, 4.1f, 5.5f})
      Spotlight(kit, {x, 4.6, 3}, 12, Candy(x < 0 ? 0 : 2), 4.4f);
    kit.Lamp({0, 3.2f, 2.6f}, 0xffe0d0, 2, 6);
  }
  QueueScreens(kit, TheatreSize, 2.2f, Gold);
  // Three arcs of red sofas.
  for (const float side : {-1, 1}) {
    Sofa(kit, {side * 3.4f, 0, -.4f}, side * -26, 2.6f, 0xd84468);
    Sofa(kit, {side * 5.5f, 0, -3.6f}, side * -62, 2.6f, 0xb83c88);
    CafeTable(kit, {side * 3.6f, 0, -3.2f}, Gold);
    PottedPalm(kit, {side * 6.1f, 0, -7.6}, 1.4f);
    FramedPicture(kit, {side * 4.4f, 1.6, -TheatreSize.Z / 2 + .1f}, {2.4, 1.6}, Gold,
                  Signs::Poster(side > 0 ? 0 : 2));
    // Shares x and z with the table, to hang right above it.
    PendantLamp(kit, {side * 3.6f, TheatreSize.Y, -3.2f}, 1.7f, 0xffb060);
  }
  Rug(kit, {0, 0, -3}, 2, 0xf0a0b8, 0xc03c70);
  Garland(kit, {-6.8, 4.6, -6}, {6.8, 4.6, -2}, .8f, Hanging::Stars, 20);
  Garland(kit, {6.8, 4.6, -6}, {-6.8, 4.6, -2}, .8f, Hanging::Stars, 20);
  WayBack(kit, TheatreSize, 0xe0486c);
}

const Commission theatre("places/song_room_1", [](Work& work) {
  MakeSongRoom(work,
               {.Name = "song_room_1", .Build = Theatre, .Ambient = "1.25", .ScreenWidth = "5.4"});
});

}  // namespace
}  // namespace Zorvan::Studio
