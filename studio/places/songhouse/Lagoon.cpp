// A glass hall at the bottom of a lagoon, for eight: beyond its ribs the reef goes on.
#include "studio/places/Palette.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Music.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/songhouse/Reef.h"
#include "studio/places/songhouse/SongRoom.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr Vector3 Size{11, 4.8f, 14};
// The hall is centred on x = 0 and z = 0, so its long sides stand at x = ±5.5. They rise straight
// to `Upright`, and the vault takes up the remaining 2.2 to `Size.Y`.
constexpr float Half = Size.X / 2, Upright = 2.6f, Sill = .5f;
constexpr Paint Deep = 0x2468b8, Shallow = 0x70e8f0, Pearl = 0xfff2e4, Brass = 0xf0c878,
                Rose = 0xff8c9c, Lilac = 0xb49cf8;
constexpr Paint Growth[] = {0xff7464, 0xff94bc, 0xffc04c, 0xa47cf4, 0x58d8b0, 0xff9c58};

// From the floor in the east over the top to the west.
Vector3 Arch(float t) {
  // `down` is 1 at either foot and 0 at the ridge. At the ridge the side flips from east to west,
  // which leaves no jump because Sin(0) puts x at 0.
  const float side = t < .5f ? 1 : -1, down = std::abs(t * 2 - 1);
  constexpr float Bend = .6f;
  // The upright part takes t up to .2 and again from .8. Both formulas give x = ±5.5 and y = 2.6
  // where `down` equals `Bend`, so the outline has no step there.
  if (down > Bend) return {side * Half, Upright * (1 - down) / (1 - Bend), 0};
  const float turn = down / Bend * 90;
  return {side * Half * Sin(turn), Upright + (Size.Y - Upright) * Cos(turn), 0};
}

float HeightAt(float x) {
  const float share = std::min(1.f, std::abs(x) / Half);
  return Upright + (Size.Y - Upright) * std::sqrt(1 - share * share);
}

// The farther away, the bluer.
Paint Sunken(Paint paint, float x) {
  // Nothing changes up to the glass. From there the blue grows by .13 for each unit, so x = 8 gets
  // .325, and it stops at .7, about 5.4 units out.
  return paint.Mixed(0x48b0dc, std::clamp((std::abs(x) - Half) * .13f, 0.f, .7f));
}

// Kept to whites and pale greys, because the blue of the water comes from the tints that `Sea`
// sets point by point.
Picture SunRays() {
  return {"sun rays", 2, 4, [](Brush& brush) {
            brush.Ground(0xd8d8e4);
            brush.Fade(-9, -9, 220, 420, 0xffffff, 0xc0c0d0);
            for (const float x : {20.f, 74.f, 118.f, 170.f})
              brush.Shape({{x, -9}, {x + 13, -9}, {x + 30, 330}, {x - 8, 330}}, White.Faded(.3f));
            for (int i = 0; i < 12; ++i)
              brush.Ring(brush.Roll(8, 192), brush.Roll(60, 390), brush.Roll(1.5f, 4),
                         White.Faded(.7f), 1.2f);
          }};
}

// Flagstones under the net of light that waves throw on the ground. It repeats without a seam.
Picture Ripples() {
  return {"ripples", 2, 2, [](Brush& brush) {
            constexpr int Cells = 6;
            constexpr float Step = 200.f / Cells;
            brush.Ground(0xdcd6d8);
            for (const float at : {0.f, 100.f, 200.f}) {
              brush.Line({{at, -9}, {at, 209}}, 0xc4bcc4, 3);
              brush.Line({{-9, at}, {209, at}}, 0xc4bcc4, 3);
            }
            std::vector<Vector2> strays;
            for (int i = 0; i < Cells * Cells; ++i)
              strays.push_back({brush.Roll(-.3f, .3f), brush.Roll(-.3f, .3f)});
            // Indices wrap around, so knot -1 strays just as knot 5 does and lies exactly 200 to
            // its left. That is what lets the threads meet across the edge of the picture.
            const auto knot = [&](int x, int y) {
              const Vector2 stray = strays[(y + Cells) % Cells * Cells + (x + Cells) % Cells];
              return Vector2{x + stray.X, y + stray.Y} * Step;
            };
            const auto thread = [&](Vector2 from, Vector2 to, float bend) {
              // A vector square to the thread, so its middle moves sideways by `bend` times its
              // length. Bent threads are also drawn thicker, 3.96 against 2.2.
              const Vector2 aside{(from.Y - to.Y) * bend, (to.X - from.X) * bend};
              brush.Line({from, (from + to) / 2 + aside, to}, White, 2.2f + std::abs(bend) * 11);
            };
            // One cell more on either side, for the threads that cross the edge.
            for (int y = -1; y <= Cells; ++y) {
              for (int x = -1; x <= Cells; ++x) {
                // Adding 6 keeps the remainder from going negative at x = -1. The bends repeat
                // every three cells and the gaps in the next test every two, so `Cells` has to
                // stay a multiple of 6 or a seam appears.
                const float bend = ((x + 6) % 3 - 1) * .16f;
                thread(knot(x, y), knot(x + 1, y), bend);
                if ((x + y) % 2 == 0) thread(knot(x, y), knot(x, y + 1), -bend);
              }
            }
          }};
}

// --- Outside.

void Sea(Kit& kit) {
  constexpr int Sectors = 16;
  const auto coarse = kit.CutTo(3);
  for (int sector = 0; sector < Sectors; ++sector) {
    // Neighbouring sectors share an edge, since u = 1 in one gives the same yaw as u = 0 in the
    // next. The dome reaches 13 to the sides, 16 to the ends and 8.2 at its top.
    const auto dome = [=](float u, float v) {
      const float yaw = (sector + u) * 360 / Sectors, up = v * 90;
      return Vector3{Sin(yaw) * 13 * Cos(up), -.8f + 9 * Sin(up), Cos(yaw) * 16 * Cos(up)};
    };
    for (Point& point : kit.Surface(2, 5, dome, Paint(0xffffff, .93f), SunRays())) {
      // Height above the dome's foot as a share. It reaches 1 a little below the top, at y = 7.6,
      // and is clamped from there on.
      const float high = std::clamp((point.Position.Y + .8f) / 8.4f, 0.f, 1.f);
      point.Tint = Color::Lerp(Deep.Tint, Shallow.Tint, std::pow(high, .8f));
    }
  }
}

void SeaBed(Kit& kit, float side) {
  const auto dunes = [=](float u, float v) {
    // x grows with u on both sides, from 5.5 to 13.1 in the east and from -13.1 to -5.5 in the
    // west. Without the reversed u one of the two beds would be wound the other way round and face
    // down.
    const float x = side * (side > 0 ? Half + u * 7.6f : Half + (1 - u) * 7.6f), z = v * 30 - 15;
    return Vector3{x, .1f + .28f * Sin(x * 70 + z * 24) * Sin(z * 31) + (std::abs(x) - Half) * .1f,
                   z};
  };
  for (Point& point : kit.Surface(6, 12, dunes, Paint(0xfff0cc, .35f)))
    point.Tint = Sunken(point.Tint, point.Position.X).Tint;
}

void Reef(Kit& kit, float side) {
  for (int i = 0; i < 14; ++i) {
    // None grows through the glass.
    const float size = kit.Roll(1.3f, 2.3f);
    // The distance from the glass grows with the size: a coral of size 2 spreads some .7 and
    // starts at least 1.1 out. The remainder of i then spreads the growths over four rows.
    const float x = side * (Half + .2f + size * .45f + i % 4 * .9f + kit.Roll(0, .3f));
    // The same slope as in `SeaBed`, without its dunes, so a change to the one needs the other.
    const Vector3 foot{x, .1f + (std::abs(x) - Half) * .1f, i * 1.07f - 7.4f + kit.Roll(-.2f, .2f)};
    // Multiplying by 5 walks back through the six colours one at a time, and the east is one
    // colour ahead of the west.
    const Paint paint = Sunken(Growth[(i * 5 + (side > 0)) % 6], x).Glowing(.3f);
    // The order of the tests matters: 0, 5 and 10 are boulders, 3, 6, 9 and 12 kelp, 1 and 13
    // sponges, and the other five are corals.
    if (i % 5 == 0) {
      Boulder(kit, foot, Vector3{.9f, .7f, .8f} * (size * .55f), Sunken(0x7c88c0, x).Glowing(.2f));
      // The boulder is about .385 times `size` high, so the coral's foot is sunk a little into its
      // top.
      Coral(kit, foot + Vector3{0, size * .33f, 0}, size * .7f, paint);
    } else if (i % 3 == 0) {
      Kelp(kit, foot, size * 1.5f, Sunken(0x3cb888, x).Glowing(.25f));
    } else if (i % 4 == 1) {
      Sponge(kit, foot, size, paint);
    } else {
      Coral(kit, foot, size, paint);
    }
  }
}

// The way to a palace that nobody has come back from.
void SunkenGate(Kit& kit) {
  const auto here = kit.At({-9.2f, .3f, -1.2f}, 96);
  // Inside this frame x no longer tells how far out a thing is, so a fixed 8 stands in for it.
  // `Sunken` ignores the sign, so it serves the west as well.
  const Paint red = Sunken(0xf05848, 8).Glowing(.35f);
  for (const float x : {-1.25f, 1.25f}) kit.Lathe({x, 0, 0}, {{.2f, 0}, {.14f, 3.1f}}, red, 8);
  // The ends curve up .3 above the middle, with the square keeping the centre nearly flat.
  const auto beam = [](float t) {
    return Vector3{(t - .5f) * 4.1f, 3.1f + std::pow(std::abs(t - .5f) * 2, 2.f) * .3f, 0};
  };
  kit.Sweep(beam, .17f, red, 8, 4);
  kit.Box({0, 2.45f, 0}, {3, .2f, .18f}, red);
  for (const float x : {-2.2f, 2.2f}) {
    kit.Lathe({x, 0, .8f}, {{.26f, 0}, {.1f, .15f}, {.1f, .7f}, {.24f, .8f}}, Sunken(Stone, 8), 6);
    kit.Lathe({x, .8f, .8f}, {{.15f, 0}, {.15f, .26f}}, Bulb, 6);
    kit.Lathe({x, 1.06f, .8f}, {{.34f, 0}, {.06f, .2f}, {0, .3f}}, Sunken(Stone, 8), 6);
  }
}

// Columns of a town that the lagoon has covered.
void SunkenTown(Kit& kit) {
  const Paint marble = Sunken(0xfff4e8, 8).Glowing(.35f);
  int place = 0;
  for (const float tall : {2.9f, 1.7f, 2.9f, 2.9f}) {
    // The columns stand 1.5 apart and alternate between x = 8.6 and 9.1.
    const Vector3 foot{8.6f + place % 2 * .5f, .2f, place * 1.5f - 3.6f};
    kit.Lathe(
        foot,
        {{.36f, 0}, {.36f, .16f}, {.23f, .22f}, {.2f, tall}, {.32f, tall + .14f}, {0, tall + .14f}},
        marble, 9);
    // The beam lies on the last two columns: z = .15 and x = 8.85 are halfway between them, and
    // 3.24 is their foot of .2 plus 2.9 and the .14 of the capital.
    if (place++ == 2) kit.Box({8.85f, 3.24f, .15f}, {.6f, .34f, 2.3f}, marble);
  }
  // It grows on the short second column, whose top is at 2.04.
  Coral(kit, {8.9f, 2.03f, -2.1f}, 1, Sunken(Rose, 8).Glowing(.3f));
}

// They swim around the hall, and clear of its corners.
void School(Kit& kit) {
  // The commission at the end of the file turns this part by its name, so both strings have to
  // change together. The turtle belongs to it too and circles above the roof.
  const auto turning = kit.Part("school");
  for (int i = 0; i < 12; ++i) {
    // Three shoals of four, 120 degrees apart, with 11 degrees from fish to fish. The hall's
    // corners are 8.9 from the middle and the nearest fish 9.6, so a full turn never takes one
    // through the glass.
    const float yaw = i % 3 * 120 + i / 3 * 11.f + kit.Roll(-3, 3), far = kit.Roll(9.6f, 10.8f);
    // `Fish` looks along +z, so the extra 90 degrees point it along its circle instead of
    // outwards.
    Fish(kit, Toward(yaw, far).WithY(kit.Roll(1.5f, 3.2f)), yaw + 90, kit.Roll(1.8f, 2.6f),
         Growth[i % 3 * 2].Glowing(.4f), White.Glowing(.4f));
  }
  Turtle(kit, Toward(60, 3.2f).WithY(6.1f), 150, 1.9f);
}

// --- The hall.

void Walls(Kit& kit) {
  // These are 1 thick with their inner faces at x = ±5.45 and z = ±6.95, a touch inside the glass,
  // and they overlap at the corners.
  for (const float side : {-1, 1}) {
    kit.Block({side * (Half + .45f), 0, 0}, {1, Size.Y, Size.Z + 2});
    kit.Block({0, 0, side * (Size.Z / 2 + .45f)}, {Size.X + 2, Size.Y, 1});
  }
  kit.Block({0, Size.Y, 0}, {Size.X, .5f, Size.Z});
  // Holds until the function returns, so the blocks come before it.
  const auto unseen = kit.Unseen();
  kit.Surface(14, 1,
              [](float u, float v) {
                // Running the arch from west to east gives this skin the winding of the sea bed,
                // facing up at the ridge.
                return Arch(1 - u) + Vector3{0, 0, (v - .5f) * Size.Z};
              },
              {});
}

void Ribs(Kit& kit) {
  // None before the screens with the queue.
  for (const float z : {-6.85f, -4.1f, -1.3f, 1.5f, 5.3f, 6.85f}) {
    const Vector3 along{0, 0, z};
    kit.Sweep([=](float t) { return Arch(t) + along; }, std::abs(z) > 6 ? .2f : .1f, Pearl, 18, 4);
  }
  // .2 and .8 are where the sides begin to bend, .5 is the ridge, and the other two lie between at
  // a height of about 4.
  for (const float t : {.2f, .33f, .5f, .67f, .8f}) {
    const Vector3 at = Arch(t);
    kit.Rod(at - Vector3{0, 0, Size.Z / 2}, at + Vector3{0, 0, Size.Z / 2}, .045f, Pearl, 5);
  }
  for (const float side : {-1, 1}) {
    kit.Box({side * (Half - .08f), 0, 0}, {.3f, Sill, Size.Z}, 0x48a4c8, .03f);
    kit.Box({side * (Half - .1f), Sill, 0}, {.42f, .07f, Size.Z}, Pearl, .02f);
    kit.Box({side * (Half - .25f), .1f, 0}, {.03f, .05f, Size.Z}, Paint(0xa0fff0, 1));
    // Posts in the gap that the ribs leave. Halfway between them is 3.4, the figure `Lagoon` hands
    // to `QueueScreens`.
    for (const float z : {2.6f, 4.2f})
      kit.Rod({side * (Half + .02f), Sill, z}, {side * (Half + .02f), 3.05f, z}, .05f, Pearl, 5);
    // Five a side, from -5.6 to 5.6. The limit of 6 leaves room for rounding in the sum, so the
    // last one is not lost.
    for (float z = -5.6f; z < 6; z += 2.8f) kit.Lamp({side * 4.6f, 1.3f, z}, 0x90f0f0, 1.2f, 4.5f);
  }
}

// Rock with the sea's light on it, up to the glass.
void RockFace(Kit& kit) {
  const auto rock = [](float u, float v) {
    // Made for a frame whose +z points into the hall. The rock is .05 wider than the glass on
    // either side and .2 higher, so no gap shows at the edge.
    const float x = (.5f - u) * (Size.X + .1f), y = v * (HeightAt(x) + .2f);
    return Vector3{
        x, y, -.66f + .2f * Sin(x * 95 + y * 40) * Sin(y * 120 - x * 30) + .08f * Sin(x * 310)};
  };
  for (Point& point : kit.Surface(20, 8, rock, Paint(0x5c7cc8, .16f))) {
    // Uses the height in the hall directly, which holds as long as the caller's frame stands on
    // the floor, as in `North` and `South`.
    const float high = point.Position.Y / Size.Y;
    point.Tint = Color::Lerp(Color::Rgb(0x4858a8), Color::Rgb(0x58b8d8), high);
  }
}

// A scallop as high as the hall, behind the screen.
void GreatShell(Kit& kit) {
  constexpr int Lobes = 13;
  constexpr float Reach = 4.25f, Width = 180.f / Lobes;
  const auto at = [](int lobe, float u, float v) {
    // `round` is 0 at both edges of a lobe and 1 in its middle, so neighbouring lobes meet in the
    // same line.
    const float turn = (lobe + u) * Width, round = Sin(u * 180);
    // The rim is 4.25 from the hinge between lobes and 4.47 in their middles. With the .25 below,
    // the top comes to 4.72, just under the roof at 4.8.
    const float far = .3f + v * (Reach - .3f + round * .22f);
    return Vector3{Cos(turn) * far, .25f + Sin(turn) * far, -.3f + round * v * .17f + v * v * .05f};
  };
  for (int i = 0; i < Lobes; ++i) {
    const auto lobe = [=](float u, float v) { return at(i, u, v); };
    const Paint rim = i % 2 ? Rose : Lilac;
    for (Point& point : kit.Surface(4, 5, lobe, rim.Glowing(.3f))) {
      // Points come back in the hall's coordinates, so the frame's origin is taken off first. Its
      // rotation is not, which does no harm to the length at a yaw of 180 but would at other
      // angles.
      const Vector3 local = point.Position - kit.Here().Position;
      const float out = std::min(1.f, Vector2(local.X, local.Y).Length() / Reach);
      point.Tint = Color::Lerp(Pearl.Tint, point.Tint, out * out);
    }
    kit.Ball(at(i, .5f, 1) + Vector3{0, 0, .06f}, .085f, Bulb, 8);
  }
  for (const float x : {-3.2f, 3.2f}) kit.Lamp({x, 2.6f, 1.2f}, 0xffb8c0, 1.6f, 4.5f);
}

void North(Kit& kit) {
  // Turned round, so that +z leads from the end wall into the hall. This mirrors x as well: side 1
  // is the hall's west.
  const auto north = kit.At({0, 0, Size.Z / 2}, 180);
  SongStage(kit, {.Radius = 3.7f, .Boards = 0xffe4cc, .Rim = 0x90ffe8, .Frame = Pearl}, 4.4f,
            1.35f);
  kit.Lamp({0, 3, 2.6f}, 0xffe8dc, 2, 5.5f);
  for (const float side : {-1, 1}) {
    Loudspeaker(kit, {side * 4.6f, 0, 1}, side * -22, 0x70ffe0);
    Coral(kit, {side * 4.9f, 0, .35f}, 2.3f, Growth[side > 0 ? 0 : 3].Glowing(.2f));
    Anemone(kit, {side * 3.1f, StageRise, .55f}, 1.3f, side > 0 ? Rose : Lilac);
    Sponge(kit, {side * 2.55f, StageRise, .35f}, 1.2f, Growth[2]);
  }
  GreatShell(kit);
  RockFace(kit);
}

void Chest(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  {
    // The braces end this before the bands, lid and coins, so it covers the box alone.
    const auto solid = kit.Solid();
    kit.Box({}, {1.1f, .5f, .7f}, DarkWood, .03f);
  }
  for (const float x : {-.42f, .42f}) kit.Box({x, 0, 0}, {.1f, .53f, .74f}, Gold, .02f);
  // The hinge is at the back of the box's top edge, and the lid tips back from there.
  const auto lid = kit.At({0, .5f, -.34f}, 0, -62);
  kit.Extrude({}, {{0, 0}, {.05f, .22f}, {.35f, .34f}, {.65f, .22f}, {.7f, 0}}, 1.1f, DarkWood);
  // Undoes the tilt but keeps the hinge as origin, so the coins lie level: z from .1 to .58 here
  // is -.24 to .24 in the chest.
  const auto closed = kit.At({0, 0, 0}, 0, 62);
  for (int i = 0; i < 18; ++i) {
    const Vector3 coin{kit.Roll(-.42f, .42f), .02f + kit.Roll(0, .09f), kit.Roll(.1f, .58f)};
    kit.Egg(coin, {.075f, .03f, .075f}, Gold.Glowing(.45f), 6);
  }
  for (const float x : {-.25f, .2f})
    kit.Ball({x, .12f, .36f}, .09f, x < 0 ? Rose.Glowing(.5f) : Pearl, 8);
}

void South(Kit& kit) {
  {
    // This end needs no turn, as +z already leads into the hall. The braces close the frame
    // because `Chest` and `WayBack` are given hall coordinates.
    const auto south = kit.At({0, 0, -Size.Z / 2});
    RockFace(kit);
    for (const float side : {-1, 1}) {
      // Round windows, with somebody who looks in.
      const auto window = kit.At({side * 3.1f, 1.9f, .06f}, 0, 90);
      kit.Lathe({}, {{.92f, -.2f}, {.92f, .08f}, {.74f, .1f}, {.72f, 0}}, Brass, 24);
      kit.Lathe({}, {{.74f, .01f}, {0, .01f}}, Shallow.Mixed(Deep, .4f).Glowing(.9f), 24);
      for (int bolt = 0; bolt < 8; ++bolt)
        kit.Ball(Toward(bolt * 45.f, .83f).WithY(.1f), .05f, Gold, 6);
    }
    for (const float side : {-1, 1})
      Fish(kit, {side * 3.1f, 1.85f, .16f}, side * -90, 2.4f, side > 0 ? Growth[5] : Growth[3],
           White);
    Coral(kit, {4.6f, 0, .5f}, 2, Growth[1]);
    Anemone(kit, {2.1f, 0, .35f}, 1.6f, Growth[5]);
    Sponge(kit, {-2.1f, 0, .35f}, 1.5f, Growth[3]);
  }
  Chest(kit, {-4.3f, 0, -6.1f}, 24);
  WayBack(kit, Size, 0x2c98c8);
}

void Ground(Kit& kit) {
  // Runs .9 past the glass at both ends, because the rock faces stand behind z = ±7.
  Floor(kit, {-Half, -7.9f}, {Half, 7.9f}, 0, 0xffe0b8, Ripples(), 2.3f);
  StoneRings(kit, {0, 0, -1.9f}, 2.5f, {Brass, 0x58c0d0, 0x3c98c4});
}

// A scallop for two, with a cushion. Its markers are where one stands to sit down.
void ShellSeat(Kit& kit, Vector3 foot, float yaw, Paint paint) {
  const auto here = kit.At(foot, yaw);
  kit.Block({0, 0, 0}, {1.8f, .85f, .8f});
  const auto outlined = kit.Part(kit.NextName("bench"));
  // The markers lie .2 in front of the block, whose depth ends at z = .4, so nobody is placed
  // inside it.
  for (const float side : {-1, 1}) kit.Mark("seat", {side * .38f, 0, .6f});
  constexpr int Lobes = 9;
  for (int i = 0; i < Lobes; ++i) {
    // Thick, and curled forwards at the top.
    const auto lobe = [=](float u, float v, float depth) {
      const float turn = 8 + (i + u) * 164 / Lobes, round = Sin(u * 180);
      const float far = .1f + v * (.92f + round * .07f);
      return Vector3{Cos(turn) * far, .16f + Sin(turn) * far * .92f,
                     -.34f + v * v * .14f + (round * .05f + .05f) * depth};
    };
    const Paint shade = i % 2 ? paint : paint.Lighter(.3f);
    kit.Surface(
        3, 3, [&](float u, float v) { return lobe(u, v, 1); }, shade);
    // The back runs u the other way so that it faces backwards. Front and back are .1 apart in the
    // grooves and .2 in the middle of a lobe.
    kit.Surface(
        3, 3, [&](float u, float v) { return lobe(1 - u, v, -1); }, shade.Darker(.1f));
  }
  kit.Lathe({0, 0, .08f}, {{.5f, 0}, {.62f, .03f}, {.86f, .26f}, {.8f, .3f}, {0, .3f}},
            paint.Lighter(.2f), 20);
  kit.Egg({0, .31f, .12f}, {.8f, .13f, .44f}, Pearl, 16);
}

// A clam whose lid is a table, with a pearl in its middle.
void ClamTable(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  kit.Post({}, .7f, .5f);
  const auto valve = [](float u, float v) {
    // Nine waves in 36 steps put four points on each, so crests and troughs are both hit. Another
    // number of waves needs another number of steps.
    const float wave = .05f * v * Cos(u * 360 * 9);
    return Toward(-u * 360, .24f + v * .42f + wave).WithY(.04f + std::pow(v, 1.6f) * .4f);
  };
  kit.Surface(36, 4, valve, 0xffa890);
  kit.Lathe({0, .42f, 0}, {{.66f, 0}, {.68f, .03f}, {0, .03f}}, Pearl, 28);
  kit.Lathe({0, .45f, 0}, {{.2f, 0}, {.24f, .05f}, {.17f, .03f}}, Brass, 16);
  kit.Ball({0, .56f, 0}, .17f, Paint(0xffd8e4, .55f), 14);
  kit.Lamp({0, 1, 0}, 0xffd0d8, 1.2f, 3);
}

// What is near comes first, here and in `North`: it is drawn in this order, and what it hides then
// costs next to nothing.
void Lagoon(Kit& kit) {
  Walls(kit);
  QueueScreens(kit, Size, 3.4f, Pearl);
  for (const float side : {-1, 1}) {
    // At yaw 0 a seat looks along +z, towards the stage. The minus turns both sides inwards.
    ShellSeat(kit, {side * 2.6f, 0, -.6f}, side * -24, 0xf890a8);
    ShellSeat(kit, {side * 4.3f, 0, -3.8f}, side * -70, 0xa890f0);
    // None before a screen, from wherever one sits.
    for (const float z : {-1.9f, -5.f}) {
      // Picks a different colour for each of the four lamps.
      const Paint paint = Growth[side > 0 ? (z < -3 ? 3 : 0) : (z < -3 ? 1 : 4)];
      // The thread has to end at the glass: 3.4 is the lamp's 3.1 plus about .3, where
      // `JellyfishLamp` starts it. That leaves .62.
      JellyfishLamp(kit, {side * 4.2f, 3.1f, z}, z < -3 ? .85f : 1.1f, paint,
                    HeightAt(4.2f) - 3.4f);
      kit.Lamp({side * 3.9f, 2.4f, z}, paint.Lighter(.4f), 1.4f, 4.5f);
    }
  }
  kit.Lamp({0, 3.2f, -2.6f}, 0xffd4c8, 2, 6);
  ClamTable(kit, {0, 0, .4f});
  North(kit);
  South(kit);
  Ribs(kit);
  Ground(kit);
  SunkenGate(kit);
  SunkenTown(kit);
  for (const float side : {-1, 1}) {
    Reef(kit, side);
    SeaBed(kit, side);
  }
  School(kit);
  Sea(kit);
}

// Nothing calls `Lagoon` directly; it is handed over here as `Build`. The width of 4.4 also stands
// in `North`, as a number.
const Commission lagoon("places/song_room_2", [](Work& work) {
  MakeSongRoom(work, {.Name = "song_room_2",
                      .Build = Lagoon,
                      .Ambient = "1.25",
                      .ScreenWidth = "4.4",
                      .Turns = Place::Turning{"school", Vector3::Up(), 100}});
});

}  // namespace
}  // namespace Zorvan::Studio
