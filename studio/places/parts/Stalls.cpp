/*
 * Furnishes market stalls from a table of wares. Each small function draws one portion standing on
 * the origin, and the table joins it to the names and colours of its stall. The stall itself
 * builds counter, posts, awnings and sign, then calls the display function seven times, each time
 * in a frame moved to the next place on the counter. The index it passes on lets portions differ
 * in colour or kind.
 */
#include "studio/places/parts/Stalls.h"

#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

void IceCream(Kit& kit, int index) {
  kit.Lathe({}, {{.03, 0}, {.08, .16}}, 0xe8c088, 6);
  kit.Ball({0, .2, 0}, .09f, Candy(index).Lighter(.3f), 6);
}

// The index is unused but stays in the signature, as Display is called with it for all wares.
void CandyApple(Kit& kit, int) {
  kit.Ball({0, .09, 0}, .09f, {0xe02c38, .35f}, 8);
  kit.Rod({0, .16, 0}, {0, .32, 0}, .01f, Cream, 4);
}

// Cup, ice and syrup are stacked by hand: each starts where the one below ends, at .1 and at .18.
// Change one height and the shapes above have to move too.
void IceCup(Kit& kit, int index) {
  kit.Lathe({}, {{.04, 0}, {.08, .1}}, 0xa8dcf4, 8);
  kit.Lathe({0, .1, 0}, {{.09, 0}, {.07, .08}}, White, 8);
  kit.Lathe({0, .18, 0}, {{.07, 0}, {.03, .07}, {0, .08}}, Candy(index), 8);
}

void Bun(Kit& kit, int) {
  kit.Egg({0, .07, 0}, {.13, .09, .11}, 0xd88838, 8);
  kit.Egg({0, .115, 0}, {.09, .055, .07}, 0xf4bc68, 6);
}

// With a bun for every other guest.
void Coffee(Kit& kit, int index) {
  // Of the stall's indices 0 to 6 the odd ones are buns. Those are also the places of the back
  // row, so four cups stand in front of three buns.
  if (index % 2) return Bun(kit, index);
  kit.Drum({}, .12f, .015f, White, 10);
  kit.Lathe({0, .015, 0}, {{.045, 0}, {.08, .11}}, White, 10);
  kit.Drum({0, .11, 0}, .07f, .015f, 0x6c4430, 10);
}

// Takes a colour in place of an index, so it can't be a display function itself; the table wraps
// it in a lambda.
void Bowl(Kit& kit, Paint soup) {
  kit.Lathe({}, {{.06, 0}, {.13, .1}}, soup.Darker(.15f), 10);
  kit.Drum({0, .09, 0}, .12f, .015f, soup.Lighter(.2f), 10);
  for (const float turn : {20, 140, 260})
    kit.Ball(Toward(turn, .055f).WithY(.105f), .022f, Cream, 4);
}

void NoodleTray(Kit& kit, int) {
  kit.Box({}, {.22, .05, .18}, Cream);
  kit.Egg({0, .05, 0}, {.1, .06, .08}, 0xa8642c, 8);
  kit.Ball({.02, .11, .01}, .025f, Red, 5);
  kit.Ball({-.035, .1, .02}, .02f, Grass, 5);
}

void Glass(Kit& kit, Paint drink, Paint scoop) {
  kit.Lathe({}, {{.045, 0}, {.065, .17}}, drink.Glowing(.35f), 8);
  kit.Ball({0, .18, 0}, .058f, scoop, 6);
  kit.Rod({.03, .16, -.02}, {.06, .3, -.04}, .009f, Red, 4);
}

void FoldedMap(Kit& kit, int index) {
  kit.Extrude({}, {{-.07, 0}, {0, .2}, {.07, 0}}, .17f, Candy(index));
  const auto face = kit.At({0, 0, .005});
  // The white panel leans back .035 over .1, the same slope as the sheet's .07 over .2, and so
  // lies evenly about .005 in front of it.
  kit.Quad({.07, .03, .06}, {-.14, 0, 0}, {0, .1, -.035}, White);
}

// Tied with a ribbon, one on another.
void LunchBox(Kit& kit, int index) {
  for (const float y : {0.f, .08f}) {
    kit.Box({0, y, 0}, {.21, .07, .16}, y > 0 ? Candy(index) : Wood);
    // The ribbon is .005 larger than the box in height and depth, or it would vanish inside. It
    // still fits below the next box, which starts at .08.
    kit.Box({0, y, 0}, {.045, .075, .165}, Cream);
  }
}

void GlowStick(Kit& kit, int index) {
  kit.Lathe({}, {{.05, 0}, {.06, .12}}, Iron, 8);
  for (const float lean : {-.09f, 0.f, .09f})
    kit.Rod({lean * .3f, .08, 0}, {lean, .36, 0}, .013f, Candy(index).Glowing(.95f), 5);
}

}  // namespace

// The one list of what is sold where.
namespace Stalls {

// The lambdas fix what the index leaves open: pumpkin soup is the same in all places, while the
// soups of the world take a new colour from each index.
const Wares MoonIce{"月のアイス", "MOON ICE CREAM", Candy(0), Candy(0), White, IceCream},
    CandyApples{"りんご飴", "CANDY APPLES", Red, Red, Cream, CandyApple},
    ShavedIce{"かき氷", "SHAVED ICE", 0x3c8ce8, 0x3c8ce8, White, IceCup},
    SkyCafe{"空のカフェ", "SKY CAFE", 0x38a898, 0x1f8a7d, Cream, Coffee},
    PumpkinSoup{"かぼちゃスープ", "PUMPKIN SOUP", 0xff8a30, 0xc8501c, 0xfff0c0,
                [](Kit& kit, int) { Bowl(kit, 0xff9830); }},
    Noodles{"灯台やきそば", "LIGHTHOUSE NOODLES", 0xff7668, 0xff7668, Cream, NoodleTray},
    WaveSoda{"波のソーダ", "WAVE SODA", 0x30c4dc, 0x1890b8, White,
             [](Kit& kit, int) { Glass(kit, 0x30b4e8, White); }},
    Buns{"お日さまパン", "SUNNY BUNS", 0xffc840, 0xf09020, White, Bun},
    WorldSoups{"世界のスープ", "SOUPS OF THE WORLD", 0x58c48c, 0x2c9468, White,
               [](Kit& kit, int index) { Bowl(kit, Candy(index)); }},
    Information{"ごあんない", "INFORMATION", 0x3c8ce8, 0x3c6cd0, White, FoldedMap},
    LunchBoxes{"駅弁 有浜亭", "LUNCH BOXES", 0x58c48c, 0x1c6c5c, White, LunchBox},
    GlowSticks{"光る棒", "GLOW STICKS", 0xf07898, 0x7c4cd0, White, GlowStick},
    MoonSoda{"月ソーダ", "MOON SODA", 0x48b8c8, 0x2c6cd0, White,
             [](Kit& kit, int) { Glass(kit, 0x48d8c8, 0xfff0b0); }};

}  // namespace Stalls

void Stall(Kit& kit, Vector3 foot, float yaw, const Wares& wares) {
  const auto here = kit.At(foot, yaw);
  const Paint cloth = wares.Cloth;
  kit.Block({}, {2.3, 3, 1.2});
  kit.Box({0, .15, 0}, {2.1, .7, 1}, cloth.Lighter(.55f));
  kit.Tiled({1.05, .15, .51}, {-2.1, 0, 0}, {0, .7, 0}, 1, cloth.Lighter(.3f), Patterns::Slats());
  kit.Box({0, .85, .05}, {2.3, .06, 1.25}, Wood);
  for (const float side : {-1, 1}) {
    for (const float z : {-.45f, .45f}) kit.Box({side, 0, z}, {.07, 2.3, .07}, DarkWood);
    PaperLantern(kit, {side * 1.05f, 2.05, .8}, 0xf85838, .8f);
    // Turns by 180 degrees for side -1 and by 0 for side 1, so two awnings slope away from one
    // ridge. The frame is set after the lantern, which would otherwise hang at the back for one
    // side.
    const auto slope = kit.At({}, 90 - side * 90);
    Awning(kit, {0, 2.55, 0}, 2.5f, .9f, cloth, Cream);
  }
  Signboard(kit, {0, 2.55, .1}, 1.9f, DarkWood,
            Signs::Board(wares.Name, wares.NameEn, wares.Board, wares.Ink));
  for (int i = 0; i < 7; ++i) {
    const auto near = kit.Shown(Reach::Near);
    // .91 is the top of the counter, .85 + .06. The places run from -.81 to .81 along it, even
    // ones at z = .3 and odd ones at 0, so neighbours are staggered.
    const auto place = kit.At({(i - 3) * .27f, .91, .3f - i % 2 * .3f});
    wares.Display(kit, i);
  }
  kit.Lamp({0, 1.7, .9}, Warm, 2.4f, 4.5f);
}

}  // namespace Zorvan::Studio
