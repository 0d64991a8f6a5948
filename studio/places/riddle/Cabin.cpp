// The captain's cabin of a ship that has sunk in an aquarium. Everything in it tells how small this
// sea is, and a cat looks in.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/riddle/RiddleThings.h"
#include "studio/rooms/kit/Joinery.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;
using Joinery::Brass, Joinery::Walnut;

// Half of the floor, and the walls.
constexpr float Aside = 4.5f, Ahead = 5.7f, Side = 2.5f, Crown = 3.9f;
constexpr Paint Timber = 0x7c5448, Panelling = 0x3c8c94, Deck = 0xb48460, Water = 0x58c8d8,
                Fur = 0xf8a850;

// Build hangs both screens and the commission hands the same two to LifeOf, so they are defined
// once here. The stern screen sits on the board between the windows, the other .12 in front of the
// door wall at z -5.58.
const HostScreen SternScreen{{0, 1.85f, Ahead - .3f}, 180, 2},
    DoorScreen{{-2.9f, 1.75f, .12f - Ahead}, 0, 1.5f};

// These places repeat numbers from the builders below and must move with them. The window clue's x
// of -2.7 is the middle of one stern window, the porthole clue at z 0 meets the picture with the
// label, and the chest and the captain share position and angle with Chest and Captain.
const std::vector<Clue> Clues{
    {"window", {-2.7f, 1.9f, Ahead}, 180, 2.4f, 2.6f},
    {"chart", {.1f - Aside, 1.68f, 0}, 90, 2.1f, 2.4f},
    {"logbook", {.8f - Aside, .87f, -3.7f}, 90, .8f, .6f, .75f, 1.2f},
    {"chest", {Aside - 1, .5f, 3.2f}, 250, 1.5f, 1.5f, .9f, 1.3f},
    {"porthole", {Aside - .08f, 1.7f, 0}, 270, 1.4f, 1.7f},
    {"captain", {Aside - .9f, .8f, -3}, 280, 1.5f, 2, .2f, 1.2f, .9f, 2.1f}};

// Roughly a metre across, with a fish or a plant that nobody would find in the sea.
Picture Porthole(int kind) {
  // Drawing runs at a hundred units to one of size, so 3 by 3 is a field of 300 by 300. The kind
  // is captured by value because the lambda outlives this call, and it is part of the name so that
  // the three pictures are named apart.
  return {"porthole " + std::to_string(kind), 3, 3, [kind](Brush& brush) {
            // The fade runs from -9 to 309, past the edges on all four sides, so that no bare rim
            // can show.
            brush.Fade(-9, -9, 318, 318, 0x98f0f0, 0x2c90b8);
            // Slanting shafts of light. Each is 30 wide at the top and 50 at the bottom, and
            // drifts to the left: the first goes from 40..70 down to -30..20.
            for (int i = 0; i < 4; ++i)
              brush.Shape({{40.f + i * 70, -9},
                           {70.f + i * 70, -9},
                           {20.f + i * 70, 309},
                           {-30.f + i * 70, 309}},
                          Paint(0xffffff).Faded(.12f));
            // Glass gravel.
            for (int i = 0; i < 60; ++i) {
              const float x = brush.Roll(-6, 306), y = brush.Roll(238, 306);
              const Paint glass = Candy(i);
              brush.Dot(x, y, brush.Roll(12, 20), glass);
              // A small white glint up and to the left of the middle, as y grows downwards here.
              brush.Dot(x - 4, y - 5, 4, White);
            }
            // The kinds exclude one another. A number other than 0, 1 or 2 would leave only water
            // and gravel, which is why Portholes takes its kind modulo 3.
            if (kind == 0) {
              // A plant with a seam, and a label.
              for (int i = 0; i < 7; ++i) {
                // Seven leaves fan out from one foot at 150, 250. The middle one, i = 3, reaches
                // up to 60 and the outer ones only to 60 + 3 * 22 = 126, while their tips lean
                // away from the middle by 10 more per step.
                const float x = 110 + i * 12.f, top = 60 + std::abs(i - 3) * 22.f;
                brush.Line({{150, 250}, {x, 160}, {x + (i - 3) * 10, top}},
                           i % 2 ? 0x30b060 : 0x48c870, 13);
              }
              brush.Box(168, 176, 108, 62, 0xfffdf4, 6);
              brush.Line({{168, 200}, {150, 232}}, Ink, 2);
              brush.Text("みなも製", 222, 196, 23, Ink, 96);
              brush.Text("MADE IN MINAMO", 222, 221, 12, 0xd04848, 98);
            }
            if (kind == 1) {
              brush.Oval(140, 140, 86, 54, 0xff8c40);
              brush.Shape({{216, 140}, {288, 88}, {270, 140}, {288, 196}}, 0xffa860);
              brush.Shape({{110, 96}, {170, 60}, {190, 98}}, 0xffa860);
              brush.Oval(136, 164, 56, 24, 0xffd8a0);
              brush.Dot(90, 126, 17, White);
              brush.Dot(86, 126, 10, Ink);
              brush.Line({{60, 160}, {74, 164}}, 0xa04820, 4);
              // Bubbles leave the mouth towards the upper left, shrinking as they go: radius 8 at
              // y 96, then 7 at 62 and 6 at 28.
              for (int i = 0; i < 3; ++i) brush.Ring(44 - i * 6, 96 - i * 34, 8 - i, White, 2.5f);
            }
            if (kind == 2) {
              // The pump.
              brush.Box(186, 20, 60, 150, 0x3c4460, 8);
              for (float y = 40; y < 150; y += 16) brush.Box(196, y, 40, 7, 0x687498, 3);
              for (int i = 0; i < 24; ++i)
                brush.Ring(120 + brush.Roll(-60, 70), 20 + i * 10, brush.Roll(4, 11), White, 2.5f);
              brush.Oval(80, 232, 40, 12, 0xd8c8a0);
            }
          }};
}

// All of the sea, with its measures.
Picture Chart() {
  return {"sea chart", 6, 4, [](Brush& brush) {
            brush.Ground(0xf4e0b0);
            for (int i = 0; i < 70; ++i)
              brush.Dot(brush.Roll(0, 600), brush.Roll(0, 400), brush.Roll(3, 16),
                        Paint(0xd8b878).Faded(.3f));
            // The sea is 460 by 250 units, and the captions below give it 60 by 36 cm. The grid
            // step of 46 is a tenth of the width, so one square stands for about 6 cm.
            brush.Box(70, 66, 460, 250, 0xa8dce0, 14);
            brush.Frame(70, 66, 460, 250, 0x5c4030, 6, 14);
            // The lines stop 4 units short of the sea's edge at both ends, which keeps them within
            // the frame drawn before them.
            for (float x = 110; x < 520; x += 46)
              brush.Line({{x, 70}, {x, 312}}, Paint(White).Faded(.5f), 2);
            for (float y = 100; y < 310; y += 46)
              brush.Line({{74, y}, {526, y}}, Paint(White).Faded(.5f), 2);
            // A ship, a castle, the pump, and where food falls.
            brush.Shape({{250, 210}, {350, 210}, {330, 240}, {270, 240}}, 0x8c5038);
            brush.Shape({{300, 150}, {300, 204}, {344, 204}}, 0xfff8e8);
            brush.Box(130, 170, 46, 70, 0xe898a8, 3);
            brush.Shape({{124, 172}, {153, 130}, {182, 172}}, 0xb86078);
            brush.Box(470, 86, 30, 74, 0x4c5470, 4);
            brush.Text("×", 400, 122, 54, 0xe04838);
            brush.Text("ごはん FOOD", 400, 160, 22, 0xb03828);
            brush.Text("← 60 cm →", 300, 346, 40, 0x5c4030);
            brush.Column("36cm", 40, 130, 30, 0x5c4030, 130);
            brush.Text("世界地図　THE WORLD", 300, 38, 34, 0x5c4030);
            brush.Star(548, 352, 30, 0xc87840, 4);
          }};
}

Picture Logbook() {
  return {"logbook", 4, 3, [](Brush& brush) {
            brush.Ground(0xfff4d8);
            brush.Box(197, 0, 6, 300, 0xd8bc90);
            // Rules lie 32 apart, the same step as the lines of writing, so the first text at y 92
            // rests just above the rule at 102. Change both steps together. Each page's rules are
            // 160 long, and the writing is centred on them at 102 and 298.
            for (float y = 70; y < 290; y += 32) {
              brush.Line({{22, y}, {182, y}}, 0xe4cca0, 2);
              brush.Line({{218, y}, {378, y}}, 0xe4cca0, 2);
            }
            brush.Text("900日目", 100, 36, 30, 0x7c3c30, 160);
            brush.Text("また空から", 102, 92, 27, Ink, 160);
            brush.Text("ごはんが降った。", 102, 124, 27, Ink, 160);
            brush.Text("朝の7時。", 102, 156, 27, Ink, 160);
            brush.Text("きのうと同じ。", 102, 188, 27, Ink, 160);
            brush.Text("DAY 900", 298, 36, 30, 0x7c3c30, 160);
            brush.Text("It rained food", 298, 92, 25, Ink, 160);
            brush.Text("again, at seven.", 298, 124, 25, Ink, 160);
            brush.Text("As every day.", 298, 156, 25, Ink, 160);
            // Flakes of food lie in the lower part of the right page, below its last line of
            // writing at y 156.
            for (int i = 0; i < 9; ++i)
              brush.Oval(brush.Roll(230, 370), brush.Roll(200, 270), 9, 6,
                         i % 2 ? 0xe88850 : 0xd86848, i * 40.f);
          }};
}

// Both the captain and the chest wear this tag, so a new price changes on both at once.
Picture PriceTag() {
  return {"price tag", 2, 1, [](Brush& brush) {
            brush.Ground(0xffe060);
            brush.Frame(5, 5, 190, 90, 0xe04838, 6, 8);
            brush.Text("¥480", 100, 50, 62, 0xd83828, 170);
          }};
}

void Hull(Kit& kit) {
  Floor(kit, {-Aside, -Ahead}, {Aside, Ahead}, 0, Deck, Patterns::Planks());
  // The cut holds from here to the end of the function, so the floor above is laid without it.
  // Such settings last as long as the object that is returned, and therefore it needs a name.
  const auto fine = kit.CutTo(.7f);
  for (const float side : {-1.f, 1.f}) {
    const auto solid = kit.Solid();
    // Turned so that local z points into the cabin on both sides and local x runs along the wall.
    // Panelling, wainscot and rails below can then share one set of numbers, and their z of 0,
    // .02, .04 and .06 lifts each layer clear of the one behind.
    const auto wall = kit.At({side * Aside, 0, 0}, side * -90);
    kit.Tiled({Ahead, 0, 0}, {-2 * Ahead, 0, 0}, {0, Side, 0}, 1.6f, Panelling, Patterns::Slats());
    kit.Tiled({Ahead, 0, .02f}, {-2 * Ahead, 0, 0}, {0, .8f, 0}, 1.2f, 0xc08c60, Patterns::Slats());
    // The rail spans .78 to .88 and hides the upper edge of the wainscot at .8. The beam after it
    // covers the seam at 2.5, where wall and deck meet.
    kit.Box({0, .78f, .04f}, {2 * Ahead, .1f, .1f}, Timber);
    kit.Box({0, Side - .14f, .06f}, {2 * Ahead, .18f, .2f}, Timber);
  }
  // Ribs carry a bowed deck.
  const auto arch = [](float t) {
    // Sin takes degrees. At t = 0 and t = 1 the arch stands on the walls at 2.5, and at t = .5 it
    // reaches 2.5 + 1.4 = 3.9, the crown.
    return Vector3{-Aside + 2 * Aside * t, Side + Sin(t * 180) * (Crown - Side), 0};
  };
  {
    const auto solid = kit.Solid();
    kit.Surface(
        10, 8,
        [&](float u, float v) {
          return arch(u) + Vector3{0, 0, Ahead - 2 * Ahead * v};
        },
        0xc09470);
  }
  // Ribs stand 3.7 apart. The portholes use the same step from z 0, so they fall midway between
  // ribs; moving one row without the other puts timber across the glass.
  for (const float z : {-5.55f, -1.85f, 1.85f, 5.55f}) {
    // The ribs follow the deck's own curve, .06 lower, so that they show beneath it.
    kit.Sweep([&](float t) { return arch(t) + Vector3{0, -.06f, z}; }, .1f, Timber, 14, 4);
    for (const float side : {-1, 1})
      kit.Box({side * (Aside - .05f), 0, z}, {.16f, Side, .2f}, Timber, .03f);
  }
  const auto south = kit.At({0, 0, -Ahead});
  const auto solid = kit.Solid();
  kit.Tiled({Aside, 0, 0}, {-2 * Aside, 0, 0}, {0, Crown, 0}, 1.6f, Panelling, Patterns::Slats());
  kit.Tiled({Aside, 0, .02f}, {-2 * Aside, 0, 0}, {0, .8f, 0}, 1.2f, 0xc08c60, Patterns::Slats());
  kit.Box({0, .78f, .04f}, {2 * Aside, .1f, .1f}, Timber);
}

// Two large windows, one for each eye.
void Stern(Kit& kit) {
  // Turned by 180, so local z points back into the cabin and local x runs against the room's x.
  const auto here = kit.At({0, 0, Ahead}, 180);
  kit.Block({0, 0, -.2f}, {2 * Aside, Crown, .5f});
  // Each window is 2.8 wide and 1.9 high, with its middle at x 2.7 to either side. The cat's eyes
  // are set 2.65 from its middle to fill them, so these numbers and those in Cat belong together.
  constexpr float Low = .95f, High = 2.85f, Inner = 1.3f, Outer = 4.1f;
  // Takes the smaller x first and lays the boards from there in the opposite sense, starting at
  // the larger one, as the walls in Hull do. Swapped ends would turn the width's sign round.
  const auto board = [&](float from, float to, float low, float high) {
    kit.Tiled({to, low, 0}, {from - to, 0, 0}, {0, high - low, 0}, 1.6f, Panelling,
              Patterns::Slats());
  };
  board(-Aside, Aside, 0, Low);
  board(-Aside, Aside, High, Crown);
  board(-Inner, Inner, Low, High);
  for (const float side : {-1.f, 1.f}) {
    // The sign of side reverses the order of the two edges, so they are sorted for board: 4.1 to
    // 4.5 on one side, -4.5 to -4.1 on the other.
    board(std::min(side * Outer, side * Aside), std::max(side * Outer, side * Aside), Low, High);
    const float middle = side * (Inner + Outer) / 2, width = Outer - Inner;
    kit.Box({middle, Low - .1f, .06f}, {width + .3f, .14f, .3f}, Brass, .03f);
    kit.Box({middle, High - .02f, .06f}, {width + .3f, .14f, .2f}, Brass, .03f);
    for (const float x : {Inner, Outer})
      kit.Box({side * x, Low, .06f}, {.14f, High - Low, .2f}, Brass, .03f);
    {
      // The glass finish is kept in a scope of its own, so that it has ended before the curtain is
      // made.
      const auto glass = kit.Of(Finish::Glass);
      kit.Quad({middle + width / 2, Low, .01f}, {-width, 0, 0}, {0, High - Low, 0},
               Paint(0xd0ffff).Faded(.12f));
    }
    kit.Lamp({middle, 1.9f, 1.1f}, 0x88e8f0, 2.6f, 6);
    // Curtains, as every captain has them.
    const auto cloth = [&](float u, float v) {
      // The cloth is .62 wide around x 4.2 and so overlaps the window by about .2. Its folds come
      // from 1500 degrees of sine, a little over four waves; the 26 steps below give each wave
      // about six, and far fewer would flatten them.
      return Vector3{side * (Outer + .1f) + (.5f - u) * .62f, Low - .3f + v * 2.3f,
                     .2f + Sin(u * 1500) * .045f};
    };
    kit.Surface(26, 4, cloth, Paint(0xd85858, .1f));
  }
}

// Its face is as wide as the ship is long.
void Cat(Kit& kit) {
  const auto beyond = kit.Shown(Reach::Backdrop);
  // The cat sits 5.2 beyond the stern and is turned to look in. Its eyes come out at a height of
  // 1.7 + .35 = 2.05, between the windows' .95 and 2.85.
  const auto here = kit.At({0, 1.7f, Ahead + 5.2f}, 180);
  constexpr float lit = .28f;
  kit.Egg({0, .2f, -1.4f}, {5.6f, 4.4f, 2.6f}, Fur.Glowing(lit), 30);
  for (const float side : {-1, 1}) {
    {
      const auto ear = kit.At({side * 3.6f, 3.4f, -1.6f}, 0, 0, side * -24);
      kit.Lathe({}, {{1.5f, 0}, {.8f, 1.7f}, {0, 2.7f}}, Fur.Glowing(lit), 14);
    }
    const auto eye = kit.At({side * 2.65f, .35f, .72f}, side * 9);
    // Four eggs make an eye. Each is narrower than the one before but reaches further forward, to
    // z .42, .5, .56 and .6, so a ring of every outer one stays visible. Growing or moving one can
    // bury the next.
    kit.Egg({}, {1.12f, 1.05f, .42f}, Paint(0x5c3c30, .4f), 26);
    kit.Egg({0, 0, .1f}, {1.02f, .95f, .4f}, Paint(0xd8f060, .82f), 26);
    kit.Egg({0, 0, .2f}, {.78f, .78f, .36f}, Paint(0xa8e048, .86f), 24);
    // The pupils are shifted by side towards the nose, so the cat squints slightly at what is
    // before it.
    kit.Egg({side * -.1f, 0, .36f}, {.26f, .7f, .24f}, Ink, 18);
    // This glint isn't mirrored by side: both eyes catch the light from the same direction.
    kit.Ball({-.3f, .36f, .5f}, .15f, {White.Tint, 1}, 10);
    for (int i = 0; i < 3; ++i) {
      kit.Rod({side * 2, -1.6f - i * .24f, 1.1f}, {side * 6.6f, -1 - i * .8f, 1.6f}, .03f,
              White.Glowing(.7f), 4);
      // Stripes.
      const auto mark = [&](float t) {
        return Vector3{side * (.6f + i * .5f), 2.2f + t * 1.5f, .74f - t * 1.1f - i * .08f};
      };
      kit.Sweep(mark, .16f, Paint(0xd87838, lit), 6, 6);
    }
    kit.Egg({side * .95f, -2, .9f}, {1.25f, .95f, .8f}, Paint(0xfff0dc, .6f), 20);
  }
  kit.Egg({0, -1.35f, 1.55f}, {.42f, .28f, .24f}, Paint(0xff8898, .6f), 14);
}

void Tank(Kit& kit) {
  const auto beyond = kit.Shown(Reach::Backdrop);
  // Not turned, unlike Stern and Cat: here z grows outwards from the stern. Gravel begins at .7,
  // the cat's origin is at 5.2, and the room's wall stands at 12.
  const auto here = kit.At({0, 0, Ahead});
  // The room in which it stands, out of focus: a wall, a window with a sunny day, a lamp.
  const auto back = [](float u, float v) { return Vector3{16 - 32 * u, -5 + v * 16, 12}; };
  {
    const auto facing = kit.At({});
    const auto turned = kit.At({0, 0, 0}, 0);
    kit.Surface(
        8, 6,
        [&](float u, float v) {
          // Feeding in 1 - u reverses the sweep of back, so x goes from -16 to 16 as u rises.
          Vector3 at = back(1 - u, v);
          return at;
        },
        Paint(0x78c8c8, .75f));
  }
  for (const auto& [x, y, width, height, paint] :
       {std::tuple{-8.5f, 1.f, 5.f, 5.f, Paint(0xd8f8e8, .95f)},
        {9.5f, -.5f, 2.6f, 3.f, Paint(0xffe8a8, .95f)}}) {
    // At 11.8 the bright panels stand .2 in front of the wall and are not swallowed by it.
    const auto blurred = kit.At({x, y, 11.8f}, 180);
    kit.Panel({}, {width, height}, paint);
  }
  // Gravel of glass, larger than a head.
  for (int i = 0; i < 90; ++i) {
    const Vector3 at{kit.Roll(-7.5f, 7.5f), kit.Roll(-.5f, .1f), kit.Roll(.7f, 3.2f)};
    const float radius = kit.Roll(.26f, .48f);
    kit.Ball(at, radius, Paint(Candy(i)).Glowing(.45f), 10);
    // The glint lies .87 of the radius from the centre and is .2 of it in size, so it just breaks
    // the surface. Its negative z puts it on the side that faces the cabin.
    kit.Ball(at + Vector3{-.3f, .55f, -.6f} * radius, radius * .2f, White.Glowing(.9f), 5);
  }
  for (int i = 0; i < 14; ++i) {
    const float x = (i % 2 ? 1 : -1) * kit.Roll(1.2f, 5.6f);
    const auto plant = kit.At({x, 0, kit.Roll(1.6f, 2.6f)}, kit.Roll(0, 360));
    // Plants between 1.5 and 4 would stand before the windows and hide the cat, so they are
    // dropped. Fewer than 14 may remain, at the outer edges and behind the middle board.
    if (std::abs(x) > 1.5f && std::abs(x) < 4) continue;
    Rosette(kit, {}, kit.Roll(1.6f, 2.8f), Paint(0x38c070, .4f), 7, Greenery::Frond());
  }
}

void Portholes(Kit& kit) {
  for (const float side : {-1.f, 1.f}) {
    for (int i = 0; i < 3; ++i) {
      const float z = (i - 1) * 3.7f;
      // There hangs the chart.
      if (side < 0 && i == 1) continue;
      // Picks a different order for each wall. On the positive side this gives 2, 0, 1, so the
      // labelled plant is in the middle, where the clue expects it. On the other side 1 and 3
      // remain, and the 3 becomes 0 in the modulo below.
      const int kind = side > 0 ? (i + 2) % 3 : 1 + i;
      const auto wall = kit.At({side * Aside, 1.7f, z}, side * -90);
      constexpr float radius = .5f;
      const auto disc = [&](float u, float v) {
        return Vector3{-Sin(u * 360) * radius * v, Cos(u * 360) * radius * v, .03f};
      };
      // Has to be read while the wall's frame is the current one, before flat tips it over.
      const Vector3 center = kit.Here().Apply({});
      for (Point& point : kit.Surface(28, 1, disc, Backlit, Porthole(kind % 3))) {
        // The points come back placed in the room. Taking off the centre and undoing the rotation
        // returns them to the wall's own axes, where x and y lie within the radius.
        const Vector3 offset = kit.Here().Rotation.Inverse().Rotate(point.Position - center);
        // The disc's own u and v run around and outwards, which would wind the picture into a
        // spiral of rays. This lays it on flat instead: the centre gets .5, .5, an x of .5 gets 0
        // and an x of -.5 gets 1.
        point.Uv = {.5f - offset.X / radius * .5f, .5f + offset.Y / radius * .5f};
      }
      // Tips the frame so that its y axis points out of the wall. The ring turns about that axis,
      // its profile ends at radius .5 and height .03, exactly on the rim of the disc, and the
      // lamp's .9 is a distance into the cabin.
      const auto flat = kit.At({}, 0, 90);
      kit.Lathe({}, {{.66f, 0}, {.66f, .07f}, {.6f, .13f}, {.52f, .12f}, {.5f, .03f}}, Brass, 32);
      for (int bolt = 0; bolt < 8; ++bolt)
        kit.Ball(Toward(bolt * 45 + 22, .6f).WithY(.12f), .028f, Brass.Darker(.25f), 6);
      kit.Lamp({0, .9f, 0}, Water, 1.5f, 3.4f);
    }
  }
}

void ChartWall(Kit& kit) {
  const auto wall = kit.At({-Aside, 0, 0}, 90);
  kit.Box({0, 1.04f, .05f}, {1.98f, 1.34f, .05f}, Timber, .02f);
  // The panel keeps the picture's ratio of 6 to 4, as 1.86 / 1.24 is 1.5; another ratio would
  // stretch the map. It lies .01 in front of the board, whose face is at .075.
  kit.Panel({0, 1.09f, .085f}, {1.86f, 1.24f}, Backlit, Chart());
  for (const float side : {-1, 1}) kit.Ball({side * .86f, 2.26f, .1f}, .03f, 0xe04838, 8);
  kit.Lamp({0, 2.1f, .9f}, Warm, 1.3f, 3);
  kit.Block({0, 0, .25f}, {2, .9f, .5f});
  // Rolled charts in a rack below it.
  kit.Box({0, 0, .25f}, {1.9f, .7f, .42f}, 0x9c6c4c, .03f);
  for (int i = 0; i < 9; ++i) {
    // Each roll leans at random around a point level with the rack's top. Its lower end starts .1
    // further down, so it stays hidden in the rack however it leans.
    const auto roll = kit.At({-.8f + i * .2f, .7f, .25f}, 0, kit.Roll(-12, 12), kit.Roll(-10, 10));
    kit.Rod({0, -.1f, 0}, {0, kit.Roll(.16f, .3f), 0}, .05f,
            i % 3 ? Paint(0xf4e0b0) : Paint(0xa8dce0), 8);
  }
}

void CaptainsDesk(Kit& kit) {
  const auto here = kit.At({.55f - Aside, 0, -3.7f}, 90);
  {
    const auto solid = kit.Solid();
    kit.Box({0, .74f, 0}, {1.9f, .08f, .95f}, 0xa8704c, .02f);
  }
  kit.Block({}, {1.9f, .8f, .95f});
  for (const float side : {-1, 1}) {
    kit.Box({side * .68f, 0, 0}, {.46f, .74f, .84f}, 0x8c5840, .03f);
    for (const float y : {.1f, .4f})
      Joinery::Drawer(kit, {side * .68f, y, .43f}, {.4f, .26f}, 0xb88058);
  }
  // The board starts at .74 and is .08 thick. What stands on the desk is measured from here, so a
  // change to the board must be carried over.
  constexpr float top = .82f;
  {
    // Pitched by 84 degrees, the book lies 6 short of flat and tilts its pages towards the reader.
    const auto book = kit.At({0, top + .03f, .24f}, 0, -84);
    kit.Box({0, -.21f, -.03f}, {.58f, .42f, .03f}, 0x8c3c38, .01f);
    kit.Panel({0, -.2f, .004f}, {.54f, .4f}, White.Glowing(.45f), Logbook());
  }
  kit.Rod({.36f, top + .02f, .34f}, {.5f, top + .03f, .16f}, .012f, 0xf4ecff, 5);
  kit.Lathe({.56f, top, .02f}, {{.05f, 0}, {.06f, .05f}, {.025f, .07f}, {.03f, .09f}}, Ink, 10);
  // A lamp, a compass, and tea for somebody who never drinks it.
  {
    const auto lamp = kit.At({-.62f, top, -.12f});
    kit.Lathe({}, {{0, 0}, {.11f, 0}, {.1f, .06f}, {.05f, .08f}}, Brass, 12);
    kit.Lathe({0, .08f, 0}, {{.05f, 0}, {.1f, .1f}, {.09f, .2f}, {.04f, .28f}}, Paint(0xffe8b8, 1),
              12);
    kit.Lathe({0, .36f, 0}, {{.06f, 0}, {.05f, .05f}, {0, .07f}}, Brass, 12);
    kit.Lamp({0, .4f, .2f}, Warm, 2, 3.2f);
  }
  kit.Lathe({.66f, top, .3f}, {{0, 0}, {.09f, 0}, {.09f, .04f}, {.08f, .04f}, {0, .03f}}, Brass,
            14);
  kit.Lathe({-.42f, top, .32f}, {{0, 0}, {.05f, .01f}, {.065f, .08f}}, White, 12);
}

// Plastic, and screwed onto the floor of the tank's shop window once.
void Captain(Kit& kit) {
  const auto here = kit.At({Aside - .9f, 0, -3}, 280);
  kit.Post({}, .55f, 1.8f);
  constexpr Paint Coat = 0x3858a8, Skin = 0xffc8a0, Beard = 0xf4f0ff;
  kit.Lathe({}, {{.56f, 0}, {.56f, .06f}, {.5f, .09f}, {0, .09f}}, 0x48b870, 28);
  for (const float side : {-1, 1}) {
    kit.Egg({side * .13f, .16f, .05f}, {.12f, .09f, .18f}, Ink, 10);
    kit.Rod({side * .13f, .14f, 0}, {side * .13f, .55f, 0}, .1f, 0xf4f0e4, 10);
    // An arm hangs down its own y axis and is swung outwards from the shoulder. 34 degrees leaves
    // one hand low at his side, while 132 carries the other past the horizontal and up into a
    // greeting.
    const auto arm = kit.At({side * .23f, 1.02f, 0}, 0, 0, side * (side > 0 ? 34 : 132));
    kit.Ball({}, .1f, Coat, 10);
    kit.Rod({}, {0, -.42f, 0}, .085f, Coat, 10);
    kit.Ball({0, -.46f, 0}, .1f, Skin, 10);
    kit.Lathe({0, -.4f, 0}, {{.1f, 0}, {.105f, .04f}, {.09f, .06f}}, Gold, 12);
  }
  kit.Lathe({0, .46f, 0}, {{.3f, 0}, {.34f, .1f}, {.31f, .45f}, {.2f, .68f}, {0, .72f}}, Coat, 20);
  // The coat narrows upwards, so the buttons draw back with it, from z .325 at the lowest to about
  // .28 at the highest.
  for (const float y : {.66f, .82f, .98f})
    kit.Ball({.07f, y, .325f - (y - .66f) * .14f}, .03f, Gold, 8);
  kit.Ball({0, 1.36f, 0}, .25f, Skin, 16);
  kit.Egg({0, 1.25f, .08f}, {.25f, .2f, .2f}, Beard, 14);
  kit.Egg({0, 1.37f, .25f}, {.055f, .045f, .05f}, 0xff9880, 8);
  for (const float side : {-1, 1}) kit.Ball({side * .1f, 1.43f, .22f}, .026f, Ink, 8);
  kit.Lathe({0, 1.5f, 0}, {{.26f, 0}, {.27f, .07f}, {.33f, .14f}, {.3f, .2f}, {0, .22f}}, White,
            20);
  kit.Lathe({0, 1.5f, .06f}, {{.3f, -.01f}, {.3f, .02f}, {.2f, .03f}}, Ink, 16);
  kit.Ball({0, 1.62f, .3f}, .05f, Gold, 8);
  // The seam of the mould, and his name.
  kit.Sweep(
      [](float t) {
        // The line follows the coat's outline on one side: widest at t = .35, then in to .205 at
        // the shoulder. A new coat profile needs a new seam.
        return Vector3{.335f - std::abs(t - .35f) * .2f, .5f + t * .6f, 0};
      },
      .008f, Coat.Lighter(.5f), 8, 4);
  kit.Lamp({0, 1.5f, 1.1f}, Warm, 1.5f, 3);
  const auto tag = kit.At({0, .1f, .5f}, 0, -60);
  kit.Panel({0, -.02f, .02f}, {.34f, .17f}, Backlit, PriceTag());
}

void Chest(Kit& kit) {
  const auto here = kit.At({Aside - 1, 0, 3.2f}, 250);
  kit.Block({}, {1.25f, .9f, .85f});
  kit.Box({}, {1.1f, .5f, .7f}, 0xa86840, .04f);
  for (const float x : {-.42f, .42f}) kit.Box({x, 0, 0}, {.1f, .52f, .74f}, Brass, .02f);
  kit.Box({0, .36f, .35f}, {.18f, .2f, .05f}, Brass, .02f);
  // Coins are strewn around the rim's height of .5. With a radius of .07 they reach at most .51
  // sideways, inside the chest's half width of .55.
  for (int i = 0; i < 26; ++i)
    kit.Lathe({kit.Roll(-.44f, .44f), .48f + kit.Roll(0, .06f), kit.Roll(-.24f, .24f)},
              {{0, 0}, {.07f, 0}, {.07f, .02f}, {0, .02f}}, Gold.Glowing(.3f), 10);
  for (int i = 0; i < 4; ++i)
    kit.Ball({-.3f + i * .2f, .56f, .1f}, .07f, Paint(Candy(i)).Glowing(.4f), 8);
  {
    // The frame sits on the hinge, at the upper back edge, and the lid is built forwards from it.
    // At an angle of 0 it would close the chest exactly; the pitch swings it open about that edge.
    const auto lid = kit.At({0, .5f, -.35f}, 0, -68);
    kit.Box({0, 0, .35f}, {1.1f, .06f, .7f}, 0xa86840, .02f);
    for (const float x : {-.42f, .42f}) kit.Box({x, -.01f, .35f}, {.1f, .09f, .74f}, Brass, .02f);
  }
  // An air hose, and a plug.
  kit.Sweep(
      [](float t) {
        // Starts at the end wall of the chest, x -.55, and runs half a metre away, arching up by
        // .12 while it sways once to either side.
        return Vector3{-.55f - t * .5f, .08f + Sin(t * 180) * .12f, -.2f + Sin(t * 360) * .25f};
      },
      .03f, Paint(0x98e8b8, .3f), 16, 6);
  kit.Panel({.18f, .1f, .36f}, {.34f, .17f}, Backlit, PriceTag());
  kit.Lamp({0, 1, .4f}, 0xffe0a0, 1.6f, 2.8f);
}

void Barrels(Kit& kit) {
  // Only the first entry names its type; the others take it over, so a new barrel needs just x, z
  // and size.
  for (const auto& [x, z, size] :
       {std::tuple{-3.9f, 1.9f, .9f}, {3.8f, -4.9f, 1.f}, {3.1f, -5, .85f}, {-3.9f, -4.9f, .95f}}) {
    const auto here = kit.At({x, 0, z}, kit.Roll(0, 360));
    // Set after the position, so it sizes the barrel about its foot and does not shift where it
    // stands.
    const auto scaled = kit.Scaled(size);
    kit.Post({}, .4f, 1);
    kit.Lathe({},
              {{0, 0}, {.32f, 0}, {.4f, .45f}, {.32f, .9f}, {.28f, .9f}, {.27f, .86f}, {0, .86f}},
              0xb07848, 16);
    for (const float y : {.16f, .66f})
      kit.Lathe({0, y, 0}, {{.362f, 0}, {.39f, .04f}, {.375f, .09f}}, Iron, 16);
  }
}

void Wheel(Kit& kit) {
  const auto here = kit.At({2.75f, 1.8f, .15f - Ahead});
  // As with the portholes, y now points away from the wall, so Toward spreads the spokes over the
  // wheel's face and WithY sets their depth.
  const auto flat = kit.At({}, 0, 90);
  kit.Lathe({}, {{.46f, 0}, {.56f, 0}, {.56f, .07f}, {.46f, .07f}, {.46f, 0}}, Walnut, 28);
  kit.Lathe({}, {{0, -.02f}, {.12f, 0}, {.12f, .1f}, {0, .12f}}, Brass, 16);
  for (int i = 0; i < 8; ++i) {
    // Spokes run to .7, well past the rim's outer .56, and the part that sticks out serves as a
    // handle with a knob on its end.
    kit.Rod(Toward(i * 45, .1f).WithY(.035f), Toward(i * 45, .7f).WithY(.035f), .026f, Walnut, 6);
    kit.Ball(Toward(i * 45, .72f).WithY(.035f), .045f, Walnut, 8);
  }
}

void Build(Kit& kit) {
  Hull(kit);
  Stern(kit);
  Tank(kit);
  Cat(kit);
  Portholes(kit);
  BuildScreen(kit, SternScreen, Brass);
  BuildScreen(kit, DoorScreen, Brass);
  ChartWall(kit);
  CaptainsDesk(kit);
  Captain(kit);
  Chest(kit);
  {
    // The braces end the door's frame here; otherwise the barrels, the wheel and the rug would be
    // shifted to the door wall too.
    const auto door = kit.At({0, 0, -Ahead});
    Doorway(kit, Walnut, Signs::Board("水辺の通り", "RIVERSIDE STREET", 0x2c6c90, Cream));
  }
  Barrels(kit);
  Wheel(kit);
  Rug(kit, {0, 0, .4f}, 1.7f, 0xd86058, 0xf0c878);
  for (const float z : {-2.6f, 2.4f}) {
    // Crown is the deck's height only along the middle, x 0. A lamp hung further to the side would
    // need the arch's lower height.
    const auto lamp = kit.At({0, Crown - .12f, z});
    kit.Rod({}, {0, -.7f, 0}, .012f, Brass, 4);
    kit.Lathe({0, -1.05f, 0}, {{.13f, 0}, {.15f, .05f}, {.15f, .28f}, {.05f, .36f}, {0, .37f}},
              Paint(0xffd890, 1), 8);
    for (int i = 0; i < 4; ++i)
      kit.Rod(Toward(i * 90, .16f).WithY(-1.05f), Toward(i * 90, .16f).WithY(-.74f), .014f, Brass,
              4);
    kit.Lamp({0, -1.1f, 0}, Warm, 3, 7);
  }
}

// Constructing this object at start-up hands over the work under its name. The sun is black and
// there is no sky, so the cabin depends on its ambient light, lamps and glowing paints. The places
// in the effects and the sound are plain numbers: 3.5, 3.2 is the chest, and z 8 is 2.3 beyond the
// stern. They don't follow when the constants change.
const Commission cabin("places/riddle_cabin", [](Work& work) {
  MakePlace(
      work,
      {.Bundle = "RiddleCabin",
       .Name = "riddle_cabin",
       .Build = Build,
       .Day = "Environment mood=room sky=none sunLight=0,0,0 ambientIntensity=1 shadowReach=0\n",
       .Effects = R"(object bubbles at=0,0,8
  ParticleSystem picture=ring shape=box boxSize=10,0.4,2 emissionRate=9 prewarm=true startLifetime=5,8 startSpeed=0 gravity=-0.06 drag=1 startSize=0.1,0.4 startColor=#ffffff colorOverLifetime=#ffffff00,#ffffff,#ffffff00 flutter=0.3
object treasure at=3.5,0.6,3.2
  ParticleSystem picture=ring shape=box boxSize=0.6,0.1,0.3 emissionRate=5 prewarm=true startLifetime=2,3 startSpeed=0 gravity=-0.05 drag=1 startSize=0.04,0.13 startColor=#e8ffff colorOverLifetime=#ffffff00,#ffffff,#ffffff00 flutter=0.3
)",
       .Life = LifeOf({SternScreen, DoorScreen}, Clues),
       .Sounds = {{"field/air_pump.ogg", {3.5f, .6f, 3.2f}, 1.5f, 8}},
       .BakeReach = 3});
});

}  // namespace
}  // namespace Zorvan::Studio
