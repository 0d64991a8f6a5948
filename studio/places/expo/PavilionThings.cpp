// The things of the railway pavilion's games: what is broken along the line and how it looks when
// it is whole again, what only looks suspicious, and who works there. All are a little larger than
// life, so that one sees them from the platform.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "engine/render/Still.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/kit/Tracks.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Signs.h"
#include "studio/treasures/Treasure.h"

namespace Zorvan::Studio::Expo {
namespace {

using namespace Palette;

// Builds the models for the repair games (damaged pieces, their mended counterparts, harmless
// lookalikes, characters, boards and controls) and writes them out with controllers and pictures.
// A builder only draws into the Kit it is handed, in its own coordinates, so one builder can serve
// both a game model and a card. The commissions do the running: pieces writes the unanimated
// models, movers adds tracks that look up parts by name, and cards photographs builders inside
// small sets. Frames, parts and scales are held in local variables and last until their block
// ends, so the place where one is declared matters.
constexpr Paint Steel = 0xb4bcd0, Rust = 0xd06c3c, Forest = 0x1c6c5c, Concrete = 0xd8d4dc;

// Whatever has been seen to gets a flag.
void Flag(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  kit.Rod({}, {0, 1.05f, 0}, .022f, White, 6);
  kit.Surface(
      6, 1,
      [](float u, float v) {
        // Angles are in degrees throughout. The ripple is zero at u = 0, so the cloth meets the
        // pole exactly, and it swings at most .03 to either side further out.
        return Vector3{u * .5f, .66f + v * .36f, Sin(u * 300) * .03f};
      },
      Leaf.Glowing(.35f));
  // The second cloth is built after a half turn, on top of the frame at the foot. Its x therefore
  // runs from -.5 to 0, which the turn carries back to .5 to 0, the same side of the pole as the
  // first cloth.
  const auto back = kit.At({}, 180);
  kit.Surface(
      6, 1,
      [](float u, float v) {
        return Vector3{u * .5f - .5f, .66f + v * .36f, Sin(u * 300 + 240) * .03f};
      },
      Leaf.Glowing(.35f));
}

void CheckMark(Kit& kit, Vector3 middle) {
  // Both strokes share the point (-.03, -.08) from the middle, so the tick has no gap at its
  // corner. Move one end and the other has to follow.
  kit.Rod(middle + Vector3{-.1f, 0, 0}, middle + Vector3{-.03f, -.08f, 0}, .022f, White, 5);
  kit.Rod(middle + Vector3{-.03f, -.08f, 0}, middle + Vector3{.12f, .1f, 0}, .022f, White, 5);
}

void Seen(Kit& kit, Vector3 foot) {
  Flag(kit, foot);
  // Centres the tick on the cloth: .25 is half its width of .5, and .84 is halfway between .66 and
  // 1.02. The .05 in z keeps the strokes in front of the ripple, which reaches only .03.
  CheckMark(kit, foot + Vector3{.25f, .84f, .05f});
}

// The rail's top is at y = 0, and it runs along x.
void Joint(Kit& kit, bool isLoose) {
  // One pass makes a fishplate on one side in z and a rail end on one side in x. The rail ends are
  // 1 long and centred at .53 either way, so they stop at -.03 and .03. Boxes stand on their given
  // y, so the rail reaches .015 and covers the rail of OnTheLine, whose top is at 0.
  for (const float side : {-1, 1}) {
    kit.Box({0, -.14f, side * .08f}, {1.1f, .12f, .05f}, isLoose ? Rust : Steel, .01f);
    kit.Box({side * .53f, -.1f, 0}, {1, .115f, .1f}, Steel.Lighter(.2f), .01f);
  }
  // Fills the .06 gap between the rail ends and stands .005 above them, so the joint reads as a
  // dark line from above.
  kit.Box({0, -.09f, 0}, {.06f, .11f, .09f}, Ink);
  for (int i = 0; i < 4; ++i) {
    const float x = -.39f + i * .26f;
    // The bolts sit at x = -.39, -.13, .13 and .39, and the third is the loose one. Its head ends
    // at z = .34 instead of .15, raised and a little aside, while its start stays in the plate.
    const bool isOut = isLoose && i == 2;
    const Vector3 from{x, -.08f, .1f},
        to{x + (isOut ? .05f : 0), isOut ? .02f : -.08f, isOut ? .34f : .15f};
    kit.Rod(from, to, .035f, isOut ? Rust.Lighter(.2f) : Gold, 6);
    kit.Ball(to, .055f, isOut ? Rust : Gold, 6);
  }
  // The profile is a closed ring from radius .04 to .09, and six segments turn it into a hexagonal
  // nut with a hole, lying apart from the joint.
  if (isLoose)
    kit.Lathe({.34f, -.18f, .5f}, {{.04f, 0}, {.09f, 0}, {.09f, .05f}, {.04f, .05f}}, Rust, 6);
}
// Piece and OnTheLine take plain function pointers, which cannot carry the isLoose argument. Hence
// these small wrappers, one for each state.
void LooseJoint(Kit& kit) {
  Joint(kit, true);
}
// The same sound joint as MendedJoint but without the flag, so it can stand along the line as
// something that needs no repair.
void TightJoint(Kit& kit) {
  Joint(kit, false);
}
void MendedJoint(Kit& kit) {
  Joint(kit, false);
  // The flag is set behind the rail, at negative z, and its foot is sunk below the rail's top so
  // that the pole rises out of the ballast.
  Seen(kit, {0, -.15f, -.3f});
}

void CrackedRail(Kit& kit) {
  kit.Box({0, -.1f, 0}, {1.9f, .116f, .11f}, Steel, .01f);
  // A rusty sleeve around the middle, larger than the rail by a few thousandths in height and
  // width. With equal sizes the two surfaces would coincide and flicker.
  kit.Box({0, -.1f, 0}, {.5f, .119f, .115f}, Rust.Lighter(.15f), .01f);
  const Vector3 way[] = {{-.3f, .024f, -.06f}, {-.12f, .024f, .03f}, {-.02f, .024f, -.04f},
                         {.1f, .024f, .05f},   {.2f, .024f, -.01f},  {.34f, .024f, .06f}};
  // Starts at 1 because each rod joins a point to the one before it: six points give five rods.
  // The bound must follow the length of the array.
  for (int i = 1; i < 6; ++i) kit.Rod(way[i - 1], way[i], .02f, Ink, 4);
  // The two branches down the near face start at the x of the third and fourth points of the
  // crack, so they seem to grow out of it.
  for (const float x : {-.02f, .1f})
    kit.Rod({x, .02f, .055f}, {x + .05f, -.09f, .062f}, .014f, Ink, 4);
}
void NewRail(Kit& kit) {
  // Same length, height and width as the cracked rail, so the one can take the place of the other
  // without leaving a step in the line.
  kit.Box({0, -.1f, 0}, {1.9f, .116f, .11f}, Steel.Lighter(.45f), .01f);
  for (const float x : {-.95f, .95f}) kit.Box({x, -.1f, 0}, {.04f, .12f, .12f}, Gold);
  Seen(kit, {0, -.15f, -.3f});
}

void Mushroom(Kit& kit, Vector3 foot, float size) {
  const auto here = kit.At(foot);
  // The scale comes after the move to the foot, so a mushroom grows from where it stands. In the
  // opposite order the foot itself would be scaled and the mushroom would wander.
  const auto scaled = kit.Scaled(size);
  kit.Lathe({}, {{.06f, 0}, {.045f, .12f}, {0, .14f}}, Cream, 7);
  kit.Lathe({0, .1f, 0}, {{0, 0}, {.15f, 0}, {.13f, .07f}, {.06f, .12f}, {0, .13f}}, Red, 10);
  // Four spots at 20, 110, 200 and 290 degrees. Radius .09 at height .19 lies just under the slope
  // of the cap, so they show as half-sunk dots.
  for (int i = 0; i < 4; ++i) kit.Ball(Toward(i * 90 + 20, .09f).WithY(.19f), .022f, White, 5);
}
// It lies across the track, which runs along x.
void RottenSleeper(Kit& kit) {
  const Paint wood = 0x6c4c3c;
  // Three pieces with gaps between them: they cover z from -1.18 to -.32, -.22 to .58 and .62 to
  // 1.18. Together they span 2.36, the length of the new sleeper. The middle one is shifted and
  // sits lower, with its top at -.01 against .025 and .02.
  kit.Box({0, -.1f, -.75f}, {.34f, .125f, .86f}, wood, .03f);
  kit.Box({.04f, -.11f, .18f}, {.3f, .1f, .8f}, wood.Darker(.2f), .03f);
  kit.Box({0, -.1f, .9f}, {.34f, .12f, .56f}, wood, .03f);
  for (const float z : {-.35f, -.3f, .6f}) kit.Box({.06f, .02f, z}, {.05f, .012f, .32f}, Ink);
  // The first mushroom grows at the wide break. The other two stand at -.01 because that is the
  // top of the sunken middle piece.
  Mushroom(kit, {-.05f, 0, -.22f}, 1.5f);
  Mushroom(kit, {.09f, -.01f, .08f}, 1.1f);
  Mushroom(kit, {-.07f, -.01f, .34f}, .9f);
}
void NewSleeper(Kit& kit) {
  kit.Box({0, -.1f, 0}, {.34f, .13f, 2.36f}, 0xd89c64, .02f);
  // The plates are 1.44 apart, the distance between the rails. Here z = 0 is the middle of the
  // track, unlike the rail pieces, which have their own rail at 0.
  for (const float z : {-.72f, .72f}) kit.Box({0, .02f, z}, {.28f, .03f, .24f}, Steel);
  Seen(kit, {0, 0, 0});
}

void Stones(Kit& kit, int count, float inner, float outer, float y) {
  for (int i = 0; i < count; ++i) {
    // Turning by the golden angle, 137.5 degrees, spreads the stones around without visible
    // spokes: the first four lie at 0, 137.5, 275 and 52.5 degrees. Only the distance is rolled,
    // between inner and outer. A count of zero draws nothing.
    const Vector3 at = Toward(i * 137.5f, kit.Roll(inner, outer)).WithY(y);
    // A stone uses five rolls in all: one for distance, three for size and one for tint. A
    // different count therefore shifts whatever this kit rolls afterwards.
    kit.Egg(at, Vector3{kit.Roll(.06f, .12f), kit.Roll(.05f, .09f), kit.Roll(.06f, .12f)},
            Paint(0xb8b0bc).Mixed(0x8c8498, kit.Roll(0, 1)), 5);
  }
}
void Hollow(Kit& kit) {
  kit.Lathe({0, -.2f, 0}, {{.62f, 0}, {.62f, .02f}, {0, .02f}}, 0x5c5068, 16);
  // The water starts .01 above the floor of the hole and is narrower, so a rim of bare ground
  // stays visible. The stones are centred from .55 outwards and leave the water's middle free.
  kit.Lathe({0, -.19f, 0}, {{.44f, 0}, {.44f, .02f}, {0, .02f}}, Paint(0x60b8e0, .25f), 16);
  Stones(kit, 34, .55f, .78f, -.14f);
}
void Heaped(Kit& kit) {
  // The egg's sizes are radii, so the mound tops out at -.08. Stones centred at -.1, out to the
  // same .74, are bedded in it and hide its smooth surface.
  kit.Egg({0, -.2f, 0}, {.74f, .12f, .74f}, 0x9c94a4, 14);
  Stones(kit, 60, 0, .74f, -.1f);
  Seen(kit, {0, -.1f, 0});
}

// On a pillar that stands behind it, 2 m above the ground.
void Emergency(Kit& kit, bool isBroken) {
  // Everything below is placed from here, .75 under the origin and in front of the pillar. The
  // case is .14 deep, so its back lies at z = .1 and sinks slightly into the pillar that the card
  // draws, whose front is at .12.
  const auto lower = kit.At({0, -.75f, .17f});
  kit.Box({}, {.5f, .66f, .14f}, Sun, .03f);
  for (int i = 0; i < 4; ++i) kit.Box({-.18f + i * .12f, .04f, .075f}, {.05f, .09f, .01f}, Ink);
  kit.Ball({0, .38f, .07f}, .13f, Paint(0xf03c34, .3f), 14);
  if (isBroken) {
    // The cover gets a frame of its own at its upper corner and is tilted by 64 degrees, so it
    // dangles there. The two cracks are drawn in that same frame and tilt with it.
    const auto hanging = kit.At({.28f, .52f, .1f}, 20, 0, -64);
    kit.Box({0, -.34f, 0}, {.38f, .34f, .03f}, 0xc0ecf8, .01f);
    kit.Rod({-.12f, -.3f, .02f}, {.1f, -.06f, .02f}, .012f, Ink, 4);
    kit.Rod({0, -.2f, .02f}, {.14f, -.28f, .02f}, .012f, Ink, 4);
    // Leaves before the white ring and the lit sign, which belong only to the working button.
    return;
  }
  // A full circle of radius .17 around the button, whose own radius is .13, so a clear margin
  // remains between them.
  kit.Sweep(
      [](float t) {
        return Vector3{Cos(t * 360) * .17f, .38f + Sin(t * 360) * .17f, .1f};
      },
      .018f, White, 18);
  // The sign with the tick takes the place of the flag that other mended things get, as there is
  // no ground here to plant a pole in.
  kit.Box({0, .68f, 0}, {.4f, .12f, .1f}, Leaf.Glowing(.5f), .02f);
  CheckMark(kit, {0, .74f, .07f});
}
void BrokenButton(Kit& kit) {
  Emergency(kit, true);
}
void WholeButton(Kit& kit) {
  Emergency(kit, false);
}

void Tile(Kit& kit, Vector3 foot, float yaw, float pitch = 0) {
  const auto here = kit.At(foot, yaw, pitch);
  // Slightly smaller than the .5 at which tiles are laid, which leaves a joint of .02 between
  // neighbours.
  kit.Box({}, {.48f, .05f, .48f}, Sun.Lighter(.1f), .01f);
  // The remainder gives the column and the whole-number division the row, so i = 5 lands in column
  // 2, row 1, at x = .13 and z = 0. The studs are centred on the tile's top, so only their upper
  // halves show.
  for (int i = 0; i < 9; ++i)
    kit.Ball({i % 3 * .13f - .13f, .05f, i / 3 * .13f - .13f}, .035f, Sun, 6);
}
void BrokenTiles(Kit& kit) {
  Tile(kit, {-.5f, .01f, 0}, 0);
  Tile(kit, {.5f, .01f, 0}, 0);
  // The dark bed fills the middle place, lower than the tiles to either side, so the gap reads as
  // a hole. The loose tile lies over it, turned and tipped.
  kit.Box({0, 0, 0}, {.5f, .025f, .5f}, 0x584c60);
  Tile(kit, {.05f, .07f, .12f}, 24, -16);
  for (int i = 0; i < 6; ++i)
    kit.Egg(Toward(i * 60, .3f).WithY(.04f), {.05f, .03f, .04f}, Sun.Darker(.15f), 5);
}
void NewTiles(Kit& kit) {
  // The same three places as in the broken row, so exchanging the models moves nothing. The f in
  // 0.f is needed: the braced list must hold a single type.
  for (const float x : {-.5f, 0.f, .5f}) Tile(kit, {x, .01f, 0}, 0);
  Seen(kit, {0, .05f, -.2f});
}

// Faces +z and stands on foot. OpenDuct calls it after Duct has returned, so its foot is in the
// piece's own coordinates and not in those of the sunken trench.
void Mouse(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot, 10);
  const Paint fur = 0xb8a8c0;
  kit.Egg({0, .1f, 0}, {.1f, .1f, .15f}, fur, 10);
  kit.Ball({0, .17f, .13f}, .085f, fur, 10);
  for (const float side : {-1, 1}) {
    kit.Egg({side * .075f, .26f, .1f}, {.055f, .06f, .02f}, 0xffb8c8, 8);
    kit.Ball({side * .035f, .19f, .2f}, .014f, Ink, 5);
  }
  kit.Ball({0, .16f, .215f}, .016f, 0xff7c98, 5);
  kit.Sweep(
      [](float t) {
        return Vector3{Sin(t * 200) * .1f, .05f + t * .1f, -.14f - t * .2f};
      },
      .014f, 0xffb8c8, 8);
}
// A trench between track and platform, 0.2 below the rail's top.
void Duct(Kit& kit, bool isOpen) {
  const auto lower = kit.At({0, -.2f, .62f});
  for (const float x : {-.72f, 0.f, .72f}) {
    // Leaves out the middle slab only. Comparing with 0 is exact here because x comes straight
    // from the literal 0.f.
    if (isOpen && x == 0) continue;
    kit.Box({x, 0, 0}, {.7f, .14f, .5f}, Concrete, .02f);
    for (const float z : {-.1f, .1f}) kit.Box({x, .14f, z}, {.2f, .006f, .04f}, Slate);
  }
  // With all three slabs in place there is nothing inside to show, so the closed duct gets its
  // flag and is done.
  if (!isOpen) return Seen(kit, {0, .14f, -.1f});
  kit.Box({0, 0, 0}, {.72f, .03f, .5f}, Ink);
  for (int i = 0; i < 4; ++i) {
    const float z = i * .1f - .14f;
    // The cables run .01 under the slabs on either side, whose inner edges are at .37, so their
    // cut ends stay hidden. Each rises a little more than the one before.
    kit.Rod({-.38f, .07f, z}, {.38f, .07f + i * .01f, z}, .032f, Candy(i), 6);
  }
  const auto lid = kit.At({.2f, .05f, .42f}, 28, -34);
  kit.Box({}, {.7f, .09f, .5f}, Concrete.Lighter(.2f), .02f);
}
void OpenDuct(Kit& kit) {
  Duct(kit, true);
  // Sits on the cables: their tops are about .1 above the floor of the trench, which is at -.2.
  Mouse(kit, {-.16f, -.1f, .6f});
}
void ClosedDuct(Kit& kit) {
  Duct(kit, false);
}

// --- What is as it should be.

void RecyclingBox(Kit& kit) {
  // Moves both bins 1.1 to the side, so the model's origin stays free for whatever it is set
  // beside.
  const auto beside = kit.At({-1.1f, 0, 0});
  int colour = 0;
  for (const float x : {-.3f, .3f}) {
    // The counter is still 0 on the first pass, so the left bin is Aqua and the right one Leaf.
    const Paint paint = colour++ ? Leaf : Aqua;
    kit.Box({x, 0, 0}, {.54f, .95f, .5f}, paint, .05f);
    kit.Egg({x, .72f, .24f}, {.12f, .12f, .03f}, Ink, 12);
    kit.Box({x, .95f, 0}, {.5f, .06f, .46f}, White, .02f);
  }
}

void SleepingCat(Kit& kit) {
  const Paint fur = 0xf4a050;
  kit.Egg({0, .14f, 0}, {.28f, .16f, .2f}, fur, 16);
  kit.Egg({0, .08f, .08f}, {.2f, .08f, .13f}, Cream, 12);
  const auto head = kit.At({.24f, .15f, .08f}, 12, 0, 8);
  kit.Egg({}, {.14f, .12f, .12f}, fur, 14);
  for (const float side : {-1, 1}) {
    kit.Lathe({side * .08f, .07f, -.01f}, {{.05f, 0}, {0, .1f}}, fur.Darker(.1f), 4);
    // The eyes are shut: a short level stroke on each side, .05 wide and centred .05 from the
    // nose.
    kit.Rod({side * .05f - .025f, .01f, .115f}, {side * .05f + .025f, .005f, .115f}, .009f, Ink, 4);
  }
  kit.Ball({0, -.02f, .125f}, .017f, 0xff7c98, 6);
  kit.Sweep(
      [](float t) {
        return Vector3{-.24f + Sin(t * 150) * .28f, .07f, .06f + Cos(t * 150) * .17f};
      },
      .045f, fur.Darker(.12f), 10, 7);
  // The station master.
  kit.Lathe({.24f, .25f, .06f}, {{.1f, 0}, {.1f, .05f}, {.12f, .09f}, {0, .1f}}, Forest, 12);
  kit.Box({.24f, .255f, .16f}, {.16f, .015f, .08f}, Ink, .005f);
  PlumpStar(kit, {.24f, .3f, .17f}, .03f, Gold.Glowing(.5f));
}

void SteadySignal(Kit& kit) {
  // The origin is up at the lamps' housing and the post reaches 2.3 below it, so the model has to
  // be placed that high above the ground.
  kit.Rod({0, -2.3f, 0}, {0, .2f, 0}, .06f, White, 8);
  kit.Box({0, -.1f, .02f}, {.46f, 1.1f, .24f}, Ink, .1f);
  // The three lamps are .3 apart. Only the top one has a bright colour; the other two share a dull
  // grey.
  kit.Ball({0, .72f, .14f}, .15f, Paint(0x50f8a0, 1), 14);
  for (const float y : {.42f, .12f}) kit.Ball({0, y, .1f}, .13f, 0x50485c, 12);
  kit.Sweep(
      [](float t) {
        // Half a circle only, from 0 to 180 degrees, which arches over the lit lamp as a hood.
        return Vector3{Cos(t * 180) * .19f, .74f + Sin(t * 180) * .17f, .24f};
      },
      .025f, Ink, 10);
}

void ClockRing(Kit& kit) {
  // Two equal rings, .2 apart in depth. Their centre is .8 above the origin and their radius .83,
  // so they dip .03 below it. The middle is left open.
  for (const float z : {-.1f, .1f}) {
    kit.Sweep(
        [=](float t) {
          return Vector3{Cos(t * 360) * .83f, .8f + Sin(t * 360) * .83f, z};
        },
        .06f, Gold, 30, 7);
  }
}

void LunchTrolley(Kit& kit) {
  const auto front = kit.At({0, 0, 1.15f});
  kit.Box({0, .3f, 0}, {.9f, .06f, .5f}, Forest, .02f);
  for (const float x : {-.36f, .36f}) {
    for (const float z : {-.2f, .2f}) kit.Ball({x, .12f, z}, .12f, Ink, 10);
    kit.Rod({x, .3f, -.2f}, {x, .95f, -.26f}, .025f, Steel, 5);
  }
  kit.Rod({-.36f, .95f, -.26f}, {.36f, .95f, -.26f}, .03f, Steel, 5);
  for (int i = 0; i < 6; ++i) {
    // Boxes stack two wide and three high: i = 5 is in the right column at .36 + 2 * .13 = .62.
    // The lowest layer rests on the tray's top at .36, and the turn grows from -8 to 12 degrees to
    // make the stack untidy.
    const auto box = kit.At({i % 2 * .4f - .2f, .36f + i / 2 * .13f, 0}, i * 4 - 8);
    kit.Box({}, {.36f, .12f, .34f}, Candy(i), .015f);
    // The ribbon is .005 taller and deeper than its box, just enough to show on the outside.
    kit.Box({0, 0, 0}, {.07f, .125f, .345f}, Cream);
  }
}

// --- Who and what else is there.

void Toolbox(Kit& kit) {
  const Paint red{0xf03c38, .1f};
  kit.Box({}, {.72f, .3f, .36f}, red, .03f);
  // The lid's profile is as wide as the box is deep, .36, and is drawn out over the box's full
  // length of .72, so the two edges meet.
  kit.Extrude({0, .3f, 0}, {{-.18f, 0}, {-.1f, .13f}, {.1f, .13f}, {.18f, 0}}, .72f,
              red.Lighter(.12f));
  kit.Sweep(
      [](float t) {
        return Vector3{-.2f + t * .4f, .42f + Sin(t * 180) * .16f, 0};
      },
      .028f, Iron, 10, 7);
  for (const float x : {-.2f, .2f}) kit.Box({x, .22f, .18f}, {.08f, .12f, .03f}, Gold, .01f);
  PlumpStar(kit, {0, .15f, .18f}, .07f, White);
}

void Robot(Kit& kit) {
  // The part is opened before anything is drawn, so the whole figure belongs to it. Bobbing looks
  // it up by this name.
  const auto body = kit.Part("body");
  const auto floating = kit.At({0, .62f, 0});
  const Paint shell = 0xfbfdff;
  kit.Egg({0, 0, 0}, {.3f, .33f, .27f}, shell, 20);
  kit.Lathe({0, -.1f, 0}, {{.302f, 0}, {.302f, .07f}}, Leaf, 22);
  PlumpStar(kit, {0, .08f, .28f}, .06f, Gold.Glowing(.7f));
  const auto head = kit.At({0, .52f, 0});
  kit.Egg({}, {.36f, .29f, .3f}, shell, 22);
  kit.Egg({0, -.01f, .11f}, {.29f, .2f, .21f}, 0x16343c, 20);
  for (const float side : {-1, 1}) {
    kit.Egg({side * .11f, .02f, .305f}, {.042f, .062f, .02f}, Paint(0x70ffd8, 1), 12);
    kit.Ball({side * .37f, -.02f, 0}, .085f, Leaf, 12);
    // Still in the head's frame: -.48 here is .04 above the middle of the body, because the head
    // sits .52 up. Moving the head moves the arms too.
    const auto arm = kit.At({side * .33f, -.48f, .06f}, 0, 0, side * 28);
    kit.Egg({}, {.075f, .16f, .08f}, shell, 12);
  }
  kit.Sweep(
      [](float t) {
        // Sine is subtracted, so the middle of the line hangs below its ends and makes a smile.
        return Vector3{(t - .5f) * .13f, -.07f - Sin(t * 180) * .035f, .31f};
      },
      .012f, Paint(0x70ffd8, 1), 8);
  // A cap, as station staff wear it.
  kit.Lathe({0, .19f, 0}, {{.26f, 0}, {.265f, .1f}, {.33f, .19f}, {.3f, .23f}, {0, .25f}}, Forest,
            22);
  kit.Lathe({0, .2f, 0}, {{.272f, 0}, {.272f, .05f}}, Gold, 22);
  kit.Egg({0, .19f, .22f}, {.2f, .02f, .14f}, Ink, 14);
  PlumpStar(kit, {0, .32f, .3f}, .055f, Gold.Glowing(.6f));
}

void Board(Kit& kit, bool isRegister) {
  for (const float x : {-1.25f, 1.25f}) kit.Box({x, 0, 0}, {.12f, 2.3f, .14f}, Forest, .02f);
  kit.Box({0, .62f, 0}, {2.5f, 1.55f, .08f}, 0xd8a878, .03f);
  for (int i = 0; i < 8; ++i) {
    const auto card =
        kit.At({(i % 4 - 1.5f) * .56f, i / 4 ? .8f : 1.5f, .05f}, 0, 0, i * 37 % 9 - 4);
    kit.Panel({}, {.46f, .54f}, Cream);
    // Picture and lines of text lie .005 in front of the card, as panels in the same plane would
    // fight for visibility.
    kit.Panel({0, .2f, .005f}, {.38f, .28f}, Candy(i));
    for (const float y : {.06f, .12f}) kit.Panel({0, y, .005f}, {.34f, .03f}, 0xb8b0a8);
    kit.Ball({0, .51f, .015f}, .03f, Red, 6);
  }
  Signboard(kit, {0, 2.2f, .04f}, 2.1f, Forest,
            isRegister ? Signs::Board("ナレッジ登録", "REGISTER WHAT YOU FOUND", 0xffc840, 0x4c3020)
                       : Signs::Board("ナレッジボード", "WHAT WE KNOW", 0xfff8ec, 0x1c6c5c));
  // The bulbs along the lower and upper edges are for the register alone, so that it stands out
  // from the board that is only read.
  if (!isRegister) return;
  for (int i = 0; i < 12; ++i) {
    const float x = i % 6 * .5f - 1.25f;
    kit.Ball({x, i < 6 ? .56f : 2.17f, .09f}, .05f, Bulb, 8);
  }
}
void KnownBoard(Kit& kit) {
  Board(kit, false);
}
void RegisterBoard(Kit& kit) {
  Board(kit, true);
}

void Arrow(Kit& kit) {
  const auto body = kit.Part("body");
  const Paint paint{0xffd040, .9f};
  // The tip is at the origin and the shaft goes up from it, so the arrow points down at the place
  // where it is put.
  kit.Lathe({}, {{0, 0}, {.26f, .32f}, {.11f, .32f}, {.11f, .7f}, {0, .7f}}, paint, 14);
}

void Lever(Kit& kit) {
  kit.Box({}, {.9f, .24f, .5f}, Slate, .04f);
  kit.Box({0, .24f, 0}, {.5f, .12f, .34f}, Iron, .03f);
  const auto pivot = kit.At({0, .34f, 0});
  // The part begins at the pivot, after the base has been drawn. So the base stays still and the
  // stick turns about its own foot.
  const auto lever = kit.Part("lever");
  kit.Rod({}, {0, 1.05f, 0}, .045f, Steel, 8);
  kit.Egg({0, .5f, 0}, {.17f, .15f, .15f}, Ink, 14);
  kit.Ball({0, 1.1f, 0}, .11f, Paint(0xf03c38, .2f), 12);
  kit.Ball({}, .09f, Gold, 10);
}

// The rails' tops lie .04 above it, 1.44 apart, and run along z.
void Blades(Kit& kit) {
  const auto blades = kit.Part("blades");
  for (const float x : {-.62f, .5f}) {
    kit.Sweep(
        [=](float t) {
          // Along z the blade bends towards negative x by the square of t, hardly at all at first
          // and by .06 at the far end. The function below thickens it meanwhile from .028 to .048.
          return Vector3{x - t * t * .06f, .03f, .2f + t * 4.6f};
        },
        [](float t) { return .028f + t * .02f; }, Steel.Lighter(.5f), 10, 5);
  }
  // The two ties reach from -.66 to .54 and so join both blades. They belong to the same part and
  // slide with them.
  for (const float z : {.5f, 1.7f}) kit.Box({-.06f, -.06f, z}, {1.2f, .04f, .07f}, Slate);
}

void Turtle(Kit& kit) {
  const Paint skin = 0x9cd86c, shell = 0x3c9c6c;
  const auto body = kit.Part("body");
  kit.Egg({0, .2f, 0}, {.36f, .22f, .4f}, shell, 18);
  kit.Lathe({0, .13f, 0}, {{.3f, 0}, {.42f, .03f}, {.4f, .08f}}, 0xe8c878, 20);
  kit.Egg({0, .405f, 0}, {.11f, .03f, .11f}, shell.Lighter(.3f), 6);
  for (int i = 0; i < 6; ++i)
    kit.Egg(Toward(i * 60 + 30, .22f).WithY(.33f), {.085f, .035f, .085f}, shell.Lighter(.3f), 6);
  {
    // The braces end the head's part here. Without them the legs and tail would belong to the head
    // and swing with it.
    const auto neck = kit.At({0, .2f, .38f});
    const auto head = kit.Part("head");
    kit.Rod({0, 0, -.08f}, {0, .08f, .12f}, .08f, skin, 9);
    kit.Egg({0, .13f, .2f}, {.14f, .13f, .15f}, skin, 14);
    for (const float side : {-1, 1}) {
      kit.Ball({side * .085f, .19f, .29f}, .045f, White, 8);
      kit.Ball({side * .085f, .195f, .322f}, .026f, Ink, 8);
      kit.Ball({side * .11f, .11f, .285f}, .024f, 0xffa0a0, 6);
    }
    kit.Sweep(
        [](float t) {
          return Vector3{(t - .5f) * .1f, .1f - Sin(t * 180) * .03f, .343f};
        },
        .009f, Ink, 6);
  }
  int index = 0;
  for (const float z : {.24f, -.26f}) {
    for (const float side : {-1, 1}) {
      const auto hip = kit.At({side * .3f, .12f, z});
      // Numbers run front left 0, front right 1, back left 2, back right 3, taking negative x as
      // left. TurtleClip relies on this order. Each leg starts at its hip, so it turns there.
      const auto leg = kit.Part("leg" + std::to_string(index++));
      kit.Egg({side * .14f, -.03f, 0}, {.15f, .05f, .1f}, skin, 10);
    }
  }
  kit.Lathe({0, .14f, -.4f}, {{.05f, 0}, {0, .05f}}, skin, 6);
}

// --- How they come into the world.

void WriteThing(Work& work, const std::string& name, const std::function<void(Kit&)>& build) {
  Kit kit(work.Roll);
  // Has to be held while build runs, since it affects only what is drawn during its lifetime. Card
  // leaves it out, so pictures are made from the builder's full detail.
  const auto fine = kit.CutTo(3);
  build(kit);
  work.Write("Expo/pavilion/" + name + ".glb", WriteGlb(MakeModel(kit)));
}

// Name becomes the file name, so two equal names would write to the same path.
struct Piece {
  const char* Name;
  void (*Build)(Kit&);
};

const Commission pieces("expo/pavilion_things", [](Work& work) {
  // The damaged and the mended form of a thing share a stem and end in _pre and _post. The others
  // have no second state.
  for (const Piece& piece :
       std::initializer_list<Piece>{{"joint_pre", LooseJoint},      {"joint_post", MendedJoint},
                                    {"crack_pre", CrackedRail},     {"crack_post", NewRail},
                                    {"sleeper_pre", RottenSleeper}, {"sleeper_post", NewSleeper},
                                    {"ballast_pre", Hollow},        {"ballast_post", Heaped},
                                    {"button_pre", BrokenButton},   {"button_post", WholeButton},
                                    {"tiles_pre", BrokenTiles},     {"tiles_post", NewTiles},
                                    {"cable_pre", OpenDuct},        {"cable_post", ClosedDuct},
                                    {"recycling", RecyclingBox},    {"cat", SleepingCat},
                                    {"signal", SteadySignal},       {"tight_joint", TightJoint},
                                    {"clock", ClockRing},           {"trolley", LunchTrolley},
                                    {"toolbox", Toolbox},           {"board", KnownBoard},
                                    {"register", RegisterBoard}}) {
    WriteThing(work, piece.Name, piece.Build);
  }
});

// A movement that begins where it ends.
ModelAnimation Bobbing(const ModelData& model, float height, float seconds) {
  return {"Bob",
          {MoveTrack(model, "body", seconds,
                     [=](float t) {
                       // t goes from 0 to 1 over the clip, and the sine is zero at both ends, so
                       // the loop closes without a jump. The part also sinks below its resting
                       // place by the same height.
                       return Vector3{0, Sin(t * 360) * height, 0};
                     })},
          {}};
}

// Two stills, between which an animator blends by how far the lever is pushed.
void WriteBlend(Work& work, const std::string& name, ModelData model,
                const std::function<AnimationTrack(const ModelData&, float)>& at) {
  // Each clip holds one track with an unchanging value, for push 0 and push 1. The model was
  // passed by value, so the caller's copy keeps its own animations. The clip names must match
  // those after the # in the controller.
  model.Animations = {{"Rest", {at(model, 0)}, {}}, {"Pushed", {at(model, 1)}, {}}};
  const std::string key = "pavilion/" + name;
  work.Write("Expo/" + key + ".glb", WriteGlb(model));
  // Keys inside the controller leave out the leading Expo/ of the written path.
  work.Write("Expo/" + key + ".controller", "float push\nclip Rest key=@" + key +
                                                ".glb#Rest\nclip Pushed key=@" + key +
                                                ".glb#Pushed\nlayer Body\n  state Push blend=push "
                                                "damp=0.08 loop=true\n    play Rest at=0\n    play "
                                                "Pushed at=1\n");
}

// Like WriteThing, but hands the model back, because tracks are made against a finished model and
// must be added before it is written.
ModelData Modelled(Work& work, void (*build)(Kit&)) {
  Kit kit(work.Roll);
  const auto fine = kit.CutTo(3);
  build(kit);
  return MakeModel(kit);
}

ModelAnimation TurtleClip(const ModelData& model, std::string name, float seconds, int strokes,
                          const std::function<Vector3(float)>& way) {
  ModelAnimation clip{.Name = std::move(name)};
  clip.Tracks.push_back(MoveTrack(model, "body", seconds, way));
  for (int leg = 0; leg < 4; ++leg) {
    // Diagonal pairs swim together: front left with back right, and the other two half a cycle
    // behind. Strokes must be a whole number, or the legs would jump when the clip repeats.
    const float phase = leg == 0 || leg == 3 ? 0 : 180;
    clip.Tracks.push_back(TurnTrack(model, "leg" + std::to_string(leg), Vector3::Up(), seconds,
                                    [=](float t) { return 26 * Sin(t * 360 * strokes + phase); }));
  }
  clip.Tracks.push_back(
      TurnTrack(model, "head", Vector3::Up(), seconds, [](float t) { return 16 * Sin(t * 360); }));
  return clip;
}

const Commission movers("expo/pavilion_movers", [](Work& work) {
  ModelData guide = Modelled(work, Robot), arrow = Modelled(work, Arrow);
  guide.Animations = {Bobbing(guide, .05f, 2.6f)};
  arrow.Animations = {Bobbing(arrow, .12f, .8f)};
  work.Write("Expo/pavilion/guide.glb", WriteGlb(guide));
  work.Write("Expo/pavilion/arrow.glb", WriteGlb(arrow));
  WriteBlend(work, "lever", Modelled(work, Lever), [](const ModelData& model, float push) {
    // Turns from 44 degrees at rest to -44 when pushed, so the lever stands upright at half way.
    return TurnTrack(model, "lever", Vector3::Forward(), 1, [=](float) { return 44 - push * 88; });
  });
  WriteBlend(work, "blades", Modelled(work, Blades), [](const ModelData& model, float push) {
    // Pushing shifts the blades from x = -.62 and .5 to -.45 and .67: one draws in towards the
    // middle as the other moves out.
    return MoveTrack(model, "blades", 1, [=](float) { return Vector3{push * .17f, 0, 0}; });
  });

  ModelData turtle = Modelled(work, Turtle);
  // Where the turtle ends up once it is off the track. Leave finishes exactly here and Happy
  // starts here, so both must use the same value or it would leap between them.
  const Vector3 free{0, -.1f, 2.7f};
  turtle.Animations = {TurtleClip(turtle, "Stuck", 1.6f, 3,
                                  [](float t) {
                                    return Vector3{Sin(t * 720) * .02f, 0, Sin(t * 360) * .03f};
                                  }),
                       TurtleClip(turtle, "Leave", 3.6f, 6,
                                  [=](float t) {
                                    // The arc is zero at both ends and only lifts the way between
                                    // them: at t = .5 the turtle is at y = .12 - .05 = .07 and z =
                                    // 1.35.
                                    return Vector3{0, Sin(t * 180) * .12f, 0} + free * t;
                                  }),
                       TurtleClip(turtle, "Happy", 1, 2, [=](float t) {
                         // The absolute value folds the lower half of the wave upwards, which
                         // gives two hops in each clip and never a dip below the ground it
                         // reached.
                         return free + Vector3{0, std::abs(Sin(t * 360)) * .22f, 0};
                       })};
  work.Write("Expo/pavilion/turtle.glb", WriteGlb(turtle));
  // Leave does not loop: once it has played through, exit=1 leads on to Happy. Clearing freed
  // brings the turtle back to Stuck from either state, so the game can be played again.
  work.Write("Expo/pavilion/turtle.controller", R"(bool freed
clip Stuck key=@pavilion/turtle.glb#Stuck
clip Leave key=@pavilion/turtle.glb#Leave
clip Happy key=@pavilion/turtle.glb#Happy
layer Body
  state Stuck clip=Stuck loop=true
    to Leave when=freed fade=0.1
  state Leave clip=Leave
    to Stuck when=!freed
    to Happy exit=1 fade=0.1
  state Happy clip=Happy loop=true
    to Stuck when=!freed
)");
  // Walks by itself; this only holds the switch.
  work.Write("Expo/pavilion/worker.controller", "bool inspecting\nlayer Body\n  state Idle\n");
  work.Write("Expo/NPC/pavilion_worker.thing",
             "NPCMasterAvatarGenerator animator=@NPC/Habits.controller\nNpcFigure avatarId=190\n");
});

// --- Their pictures.

void Card(Work& work, const std::string& name, Vector3 eye, Vector3 target,
          const std::function<void(Kit&)>& build) {
  Kit kit(work.Roll);
  build(kit);
  const auto picture = Portrait(
      kit,
      {.Width = 870, .Height = 400, .Eye = eye, .Target = target, .FieldOfView = 30, .Samples = 3});
  work.Write("Expo/pavilion/card_" + name + ".png", picture->EncodePng());
}

// Some of the line around a thing of the rails.
void OnTheLine(Kit& kit, void (*build)(Kit&)) {
  kit.Box({0, -.4f, 0}, {12, .2f, 12}, 0xb0a8b4);
  // Fifteen sleepers, from -5.6 to 5.6. The bound lies .1 past the last one so that rounding in
  // the repeated additions cannot drop it.
  for (float x = -5.6f; x < 5.7f; x += .8f) kit.Box({x, -.2f, -.5f}, {.28f, .1f, 2.4f}, 0xa4745c);
  // The near rail is at z = 0, where the rail pieces are built, and the far one 1.44 behind it.
  for (const float z : {0.f, -1.44f}) kit.Box({0, -.1f, z}, {12, .1f, .08f}, Steel);
  build(kit);
}

const Commission cards("expo/pavilion_cards", [](Work& work) {
  const Vector3 near{-.9f, 1.1f, 2.4f};
  Card(work, "joint", near, {0, -.06f, 0}, [](Kit& kit) { OnTheLine(kit, TightJoint); });
  Card(work, "crack", near, {0, -.06f, 0}, [](Kit& kit) { OnTheLine(kit, CrackedRail); });
  Card(work, "sleeper", {-1.5f, 1.3f, 2.3f}, {0, .05f, 0}, [](Kit& kit) {
    kit.Box({0, -.4f, 0}, {9, .3f, 9}, 0xb0a8b4);
    // The list skips 0, which is the place of the rotten sleeper drawn below.
    for (const float x : {-2.4f, -1.6f, -.8f, .8f, 1.6f, 2.4f})
      kit.Box({x, -.1f, 0}, {.3f, .1f, 2.4f}, 0xa4745c);
    for (const float z : {-.9f, .9f}) kit.Box({0, 0, z}, {9, .1f, .08f}, Steel);
    RottenSleeper(kit);
  });
  Card(work, "ballast", {-.5f, .9f, 1.7f}, {0, -.1f, 0}, [](Kit& kit) {
    kit.Box({0, -.5f, 0}, {9, .3f, 9}, 0xa49cac);
    Stones(kit, 420, 0, 2.6f, -.16f);
    kit.Box({0, -.1f, -.9f}, {9, .12f, .09f}, Steel);
  });
  // Looks slightly downwards at y = -.38, since Emergency hangs its case below the origin and its
  // button comes to lie at -.37.
  Card(work, "button", {-.7f, -.2f, 1.8f}, {0, -.38f, .1f}, [](Kit& kit) {
    kit.Box({0, -3, -.3f}, {9, 6, .3f}, 0xf0e0cc);
    kit.Rod({0, -3, -.02f}, {0, 2, -.02f}, .14f, Forest, 12);
    WholeButton(kit);
  });
  Card(work, "tiles", {-.9f, 1.3f, 2}, {0, 0, 0}, [](Kit& kit) {
    kit.Box({0, -.2f, 0}, {9, .2f, 9}, 0xf0e4dc);
    for (float x = -2.5f; x < 2.6f; x += .5f) Tile(kit, {x, .01f, 0}, 0);
    kit.Box({0, 0, -.36f}, {6, .05f, .1f}, Sun);
  });
  Card(work, "cable", {-.5f, .9f, 2.4f}, {-.05f, -.05f, .62f}, [](Kit& kit) {
    kit.Box({0, -.4f, 0}, {9, .2f, 9}, 0xb0a8b4);
    OpenDuct(kit);
  });
  Card(work, "turtle", {.8f, .6f, 2.1f}, {0, .22f, .1f}, [](Kit& kit) {
    kit.Box({0, -.3f, 0}, {9, .24f, 9}, 0xa4d07c);
    kit.Box({0, -.06f, -1}, {9, .2f, .1f}, Steel);
    for (float x = -3.6f; x < 4; x += .8f) kit.Box({x, -.08f, -1.4f}, {.3f, .1f, 1.4f}, 0xa4745c);
    Turtle(kit);
  });
  // Made directly and not through Card, because this portrait is square and close. It aims at
  // 1.22, about the height of the robot's face and cap.
  Kit kit(work.Roll);
  Robot(kit);
  work.Write("Expo/pavilion/guide.png", Portrait(kit, {.Width = 256,
                                                       .Height = 256,
                                                       .Eye = {-.4f, 1.3f, 3},
                                                       .Target = {0, 1.22f, 0},
                                                       .FieldOfView = 18,
                                                       .Samples = 3})
                                            ->EncodePng());
});

}  // namespace
}  // namespace Zorvan::Studio::Expo
