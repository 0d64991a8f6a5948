// The railway pavilion from within: a station platform, and a yard beside the tracks. What visitors
// do there finds its places by the markers.
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/expo/PavilionGame.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Skyline.h"
#include "studio/places/parts/Stalls.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio::Expo {
namespace {

using namespace Palette;

constexpr Paint Green = 0x2c8c74, Rail = 0xa4acc0, Sleeper = 0x94684c, Gravel = 0xb0a8a8;

// Heaped up between the sleepers, so that one walks on them.
void Ballast(Kit& kit, const Kit::Path& middle, int pieces) {
  // Has to stay alive until the function ends, so that it covers the surfaces made in the loop.
  const auto solid = kit.Solid();
  for (int i = 0; i < pieces; ++i) {
    const auto heap = [&](float u, float v) {
      // Each piece takes an equal share of the path, and v runs along it: of 14 pieces, the one
      // with i = 3 covers t from 3/14 to 4/14. Neighbours meet without a gap.
      const float t = (i + v) / pieces;
      // The direction comes from a second point .01 further on, so the path is also asked for t =
      // 1.01 and must go on a little beyond its end. It must not stand still either, or there is
      // no direction to take.
      const Vector3 right = Vector3::Cross(Vector3::Up(), middle(t + .01f) - middle(t));
      // Spans 1.9 to either side. With 8 columns the first step, u = 1/8, already reaches the full
      // .085, so the heap is flat with a slope at each rim, and stays just below the sleepers' .1.
      return middle(t) + right.Normalized() * (u - .5f) * 3.8f +
             Vector3{0, .085f * std::min({u * 8, (1 - u) * 8, 1.f}), 0};
    };
    kit.Surface(8, 1, heap, Gravel, Patterns::Asphalt());
  }
}

// Rails and sleepers along z; the rails' tops lie .2 above the foot.
void Track(Kit& kit, Vector3 foot, float from, float to) {
  // What follows is measured from foot for as long as this value lives; without the name it would
  // be gone at once, and the track would lie at the caller's origin.
  const auto here = kit.At(foot);
  const auto along = [=](float t) { return Vector3{0, 0, Math::Lerp(from, to, t)}; };
  // One piece for about every 2 of length: 28.8 in the station gives 14.
  Ballast(kit, along, Math::RoundToInt((to - from) / 2));
  for (float z = from + .4f; z < to; z += .8f)
    kit.Box({0, 0, z}, {2.3f, .1f, .28f}, Sleeper.Darker(kit.Roll(0, .15f)));
  // The rails stand on the sleepers, .1 upon .1, which makes the .2 that trains and marks reckon
  // with.
  for (const float x : {-.72f, .72f})
    kit.Box({x, .1f, (from + to) / 2}, {.08f, .1f, to - from}, Rail);
}

// Where those who inspect the line go down to it.
constexpr float StepsAt = 8.2f;

// A glass roof over two tracks and a platform, through which the sun falls.
void Platform(Kit& kit) {
  // The platform's floor is at 0 and the track bed Depth below it. The tracks' middles come to
  // -6.9 and -10.9, so their ballast, 3.8 wide, leaves .2 between them. MarkPlatform has its own
  // Edge and Depth, which must change along with these.
  constexpr float Edge = -4.6f, Wall = 7.6f, Far = -13.8f, End = 14.4f, Depth = 1.1f, Height = 5.6f;
  constexpr float NearTrack = Edge - 2.3f, FarTrack = Edge - 6.3f;
  constexpr Paint Tile = 0xfff4e4;
  Floor(kit, {Edge, -End}, {Wall, End}, 0, 0xf4e8e0, Patterns::Flagstones());
  // Lifted by .012, as otherwise the strip and the floor would share a plane and flicker.
  kit.Tiled({Edge, .012f, -End}, {.5f, 0, 0}, {0, 0, 2 * End}, .5f, Coral.Lighter(.3f),
            Patterns::Setts());
  kit.Tiled({Edge + .5f, .012f, -End}, {.5f, 0, 0}, {0, 0, 2 * End}, .5f, Sun,
            Patterns::Chequers());
  kit.Tiled({Edge, -Depth, End}, {0, 0, -2 * End}, {0, Depth, 0}, 1.1f, 0xb8b0bc,
            Patterns::Bricks());
  // Lies .01 below the foot of the tracks, because the rims of the ballast come down to exactly
  // -Depth.
  kit.Tiled({Far, -Depth - .01f, -End}, {Edge - Far, 0, 0}, {0, 0, 2 * End}, 2, Gravel.Lighter(.2f),
            Patterns::Asphalt());
  Track(kit, {NearTrack, -Depth, 0}, -End, End);
  Track(kit, {FarTrack, -Depth, 0}, -End, End);
  // On the far track, so that the near one stays free for the worker and the faults. The height .2
  // - Depth is that of the rails' tops.
  Train(kit, {FarTrack, .2f - Depth, 6}, 0, 2);
  // Each step is .22 further out and .22 lower: the first is .88 high, the fourth .22. With the
  // last drop to the bed that makes five times .22, just Depth, so a new Depth needs new steps.
  for (int i = 0; i < 4; ++i) {
    kit.Box({Edge - .12f - i * .22f, -Depth, StepsAt}, {.22f, Depth - (i + 1) * .22f, .9f},
            Sleeper.Lighter(.1f + i % 2 * .06f));
  }
  // Runs along the whole edge and leaves no gap at the steps.
  Fence(kit, {{Edge, 0, -End}, {Edge, 0, End}});
  // Drawn as seen from the room, with z pointing inwards, so that one description serves both
  // sides by its yaw. Only the bricks start at foot; the green bands keep their height above the
  // platform, also on the far wall, which goes down to the track bed.
  const auto wall = [&](float x, float yaw, float foot) {
    const auto turned = kit.At({x, 0, 0}, yaw);
    kit.Tiled({End, foot, 0}, {-2 * End, 0, 0}, {0, Height - foot, 0}, 2, Tile, Patterns::Bricks());
    kit.Box({0, 1.1f, .04f}, {2 * End, .16f, .06f}, Green);
    kit.Box({0, Height - .3f, .1f}, {2 * End, .34f, .3f}, Green);
  };
  wall(Wall, 270, 0);
  wall(Far, 90, -Depth);
  kit.Block({Wall + .2f, 0, 0}, {.4f, Height, 2 * End});
  // Roof over the hall as a function: u goes across from the far wall to the near one, v along
  // from End to -End. Sin takes degrees, so the rise is 0 at both walls and 3.4 in the middle, 9
  // above the floor. Ribs, bars and gables all ask this function and thus follow a change of
  // shape.
  const auto vault = [&](float u, float v) {
    return Vector3{Math::Lerp(Far, Wall, u), Height + Sin(u * 180) * 3.4f,
                   Math::Lerp(End, -End, v)};
  };
  for (const float side : {-1, 1}) {
    // Each end is built in its own turned coordinates, again with z towards the room. The half
    // turn at +End mirrors x, hence the signs that depend on side.
    const auto turned = kit.At({0, 0, side * End}, side > 0 ? 180 : 0);
    // What is on the right there is on the left here.
    const float platform = side > 0 ? -1.5f : 1.5f, tracks = side * 8.9f;
    // Centred on the platform, whose middle is (-4.6 + 7.6) / 2 = 1.5, and .9 wider than it at
    // either side.
    kit.Block({platform, 0, 0}, {14, Height, .3f});
    // Covers the full width from wall to wall. At +End it runs from 13.8 to -7.6, at -End from 7.6
    // to -13.8, and it starts at the track bed.
    kit.Tiled({side > 0 ? -Far : Wall, -Depth, .02f}, {Far - Wall, 0, 0}, {0, Height + Depth, 0}, 2,
              Tile.Darker(.03f), Patterns::Bricks());
    kit.Box({side * 3.1f, Height - .3f, .1f}, {Wall - Far, .34f, .3f}, Green);
    {
      const auto door = kit.At({platform, 0, 0});
      Doorway(kit, Green);
      for (const float x : {-2.4f, 2.4f}) FlowerPot(kit, {x, 0, .8f}, 1.3f);
    }
    // The tunnel: dark, with a row of lamps that leads away.
    const auto mouth = kit.At({tracks, -Depth, .04f});
    // Half an ellipse on uprights of 1.5: t = 0 and 1 are its feet, and with radius 4 the top is
    // at 1.5 + 3.44 = 4.94. One mouth takes both tracks, as its middle, 8.9, lies halfway between
    // them.
    const auto arch = [](float t, float radius) {
      return Vector3{Cos(t * 180) * radius, 1.5f + Sin(t * 180) * radius * .86f, 0};
    };
    kit.Panel({}, {8, 1.5f}, 0x2c2848);
    kit.Surface(
        18, 1,
        [&](float u, float v) {
          // A fan from the middle of the arch's base out to its rim; the panel before it fills the
          // straight part below.
          return Vector3::Lerp({0, 1.5f, 0}, arch(u, 4), v);
        },
        0x2c2848);
    kit.Sweep(
        [&](float t) {
          return arch(t, 4.1f) + Vector3{0, 0, .08f};
        },
        .24f, Tile.Lighter(.4f), 20, 6);
    for (const float x : {-4.1f, 4.1f}) kit.Box({x, 0, .08f}, {.48f, 1.5f, .4f}, Tile.Lighter(.4f));
    // The mouth is flat, and the depth is only drawn: dividing by i moves the lamps inwards and
    // shrinks them. For i = 1 they are 3.2 from the middle with a radius of .16, for i = 4 only .8
    // with .04.
    for (int i = 1; i < 5; ++i)
      for (const float x : {-1.f, 1.f})
        kit.Ball({x * 3.2f / i, 1.5f + 1.5f / i, .02f}, .16f / i, {0xffd890, 1}, 8);
    // The gable is of glass too.
    const auto gable = [&](float u, float v) {
      // Takes the roof's own edge as its upper rim, so the two meet. At +End both u and x are
      // turned round, which lets u run from smaller to larger x at either end.
      const Vector3 top = vault(side > 0 ? 1 - u : u, 0);
      return Vector3{side > 0 ? -top.X : top.X, Math::Lerp(Height, top.Y, v), .02f};
    };
    {
      // The inner braces end the glass finish before the bars are made.
      const auto glass = kit.Of(Finish::Glass);
      kit.Surface(
          16, 1, [&](float u, float v) { return gable(1 - u, v); }, Paint(0xe4f8ff).Faded(.25f));
    }
    for (float x = 1 / 12.f; x < 1; x += 1 / 12.f)
      kit.Rod(gable(x, 0), gable(x, 1), .05f, Green, 4);
  }
  {
    const auto glass = kit.Of(Finish::Glass);
    kit.Surface(16, 1, vault, Paint(0xe4f8ff).Faded(.16f));
  }
  // Seven ribs, the outer two right at the gables. They are 28.8 / 6 = 4.8 apart, like the pillars
  // below, which stand under the inner five.
  for (int i = 0; i <= 6; ++i)
    kit.Sweep([&](float t) { return vault(t, i / 6.f); }, .11f, Green, 18, 5);
  // Straight rods will do lengthwise, since the roof bends only across. The lines at 0 and 8 are
  // left out, as the walls are there.
  for (int i = 1; i < 8; ++i)
    kit.Rod(vault(i / 8.f, 0), vault(i / 8.f, 1), .05f, Green.Lighter(.2f), 4);
  for (const float z : {-9.6f, -4.8f, 0.f, 4.8f, 9.6f}) {
    kit.Lathe({Edge + 2.2f, 0, z}, {{.32f, 0}, {.3f, .3f}, {.13f, .5f}, {.1f, 7.9f}, {.3f, 8.4f}},
              Green, 8);
    kit.Post({Edge + 2.2f, 0, z}, .2f, 3);
    const auto basket = kit.At({Edge + 2.2f, 0, z});
    for (const float side : {-1, 1}) {
      // The bracket starts .1 from the pillar's middle and ends at 1.1, where the basket hangs;
      // both ends are at 3.5.
      kit.Sweep(
          [&](float t) {
            return Vector3{side * (.1f + t), 3.5f + Sin(t * 180) * .24f, 0};
          },
          .035f, Green, 6, 4);
      HangingBasket(kit, {side * 1.1f, 3.5f, 0}, .5f);
    }
  }
  // The garlands are shifted by 2.4 and so start at the pillars, while the lamps stay halfway
  // between them. Those for z = -12 and 7.2 carry bulbs, the ones between them flags.
  for (float z = -12; z < 12; z += 4.8f) {
    Garland(kit, {Edge + 2.2f, 5.2f, z + 2.4f}, {Wall, 4.9f, z + 2.4f}, .6f,
            z < -11 || z > 6 ? Hanging::Bulbs : Hanging::Flags, 11);
    kit.Lamp({3, 4, z}, Warm, 2.4f, 8);
  }
  // The middle bench gets no poster: that one would hang at -1.4 + 3 = 1.6, where MarkPlatform
  // puts the boards. Comparing floats is exact here because both sides are the same literal.
  for (const float z : {-8.6f, -1.4f, 5.6f}) {
    Bench(kit, {6.6f, 0, z}, 270);
    FlowerPot(kit, {6.9f, 0, z - 1.5f}, 1.2f);
    // There hangs the knowledge board.
    if (z == -1.4f) continue;
    const auto poster = kit.At({Wall - .04f, 0, z + 3}, 270);
    // Cutting off and taking the rest picks the motif: -8.6 gives 3 and so 0, 5.6 gives 17 and so
    // 2. With a sum below 0 the index would turn negative.
    FramedPicture(kit, {0, 1.5f, 0}, {2.4f, 1.6f}, Green,
                  Signs::Poster(static_cast<int>(z + 12) % 3));
  }
  {
    // The names of the station, as one reads them from the platform.
    const auto name = kit.At({Edge + 2.2f, 0, 0}, 90);
    // After the turn by 90 this x runs along the platform, so the signs hang halfway between two
    // pillars. Each has two faces, .06 away from the middle.
    for (const float x : {-7.2f, 7.2f}) {
      for (const float yaw : {0, 180}) {
        const auto face = kit.At({x, 0, 0}, yaw);
        Signboard(kit, {0, 2.3f, .06f}, 2.6f, Green,
                  Signs::Board("有浜駅", "DUVORAV STATION", 0xfff8ec, 0x1c6c5c));
      }
    }
  }
  // A kiosk for those who wait.
  Stall(kit, {5.6f, 0, 11.2f}, 250, Stalls::LunchBoxes);
  VendingMachine(kit, {6.9f, 0, -11}, Aqua);
  Crates(kit, {5.2f, 0, -12.6f});
  {
    // A panel grows upwards from its foot, so -.8 centres the face of 1.6. That lower rim is at
    // 3.6, the height of the wrongItem mark for the clock.
    const auto clock = kit.At({1.4f, 4.4f, -2.4f});
    for (const float yaw : {0, 180}) {
      const auto face = kit.At({}, yaw);
      const auto cutOut = kit.Of(Finish::CutOut);
      kit.Panel({0, -.8f, .1f}, {1.6f, 1.6f}, Backlit, Signs::TeatimeClock());
    }
    kit.Rod({0, .7f, 0}, {0, 4.2f, 0}, .04f, Iron);
  }
  // Holds until the function ends, so whatever belongs to the hall itself has to come before it.
  const auto backdrop = kit.Shown(Reach::Backdrop);
  Balloon(kit, {-3, 26, 12}, Coral, Cream);
}

void MarkPlatform(Kit& kit) {
  // The room comes first, then its marks. Marks of one kind are told apart by their order alone,
  // so new ones go where the lists in PavilionGame.cpp expect them.
  Platform(kit);
  constexpr float Edge = -4.6f, Depth = 1.1f;
  kit.Mark("toolbox", {5.8f, 0, -5}, 270);
  // His way leads between the pillars, down the steps and along the rails.
  kit.Mark("worker", {-1.4f, 0, StepsAt}, 160);
  // First stop at the head of the steps, second just beyond their foot: the lowest step ends .89
  // from the edge, the mark is at .95. Three more follow along the near track, at the height of
  // the sleepers' tops.
  kit.Mark("workerRoute", {Edge + .2f, 0, StepsAt}, 270);
  kit.Mark("workerRoute", {Edge - .95f, .01f - Depth, StepsAt}, 180);
  // Both stand in the same spot, on the stretch of wall without a poster.
  for (const char* board : {"knowledgeBoard", "registerBoard"})
    kit.Mark(board, {7.3f, 0, 1.6f}, 270);
  kit.Mark("guide", {2, 0, -2.5f}, 195);
  for (const float z : {5.f, -2.f, -9.f})
    kit.Mark("workerRoute", {Edge - 2.3f, .1f - Depth, z}, 180);
  // In the order of Faults. Edge - 3 is the near track's left rail, Edge - 2.3 its middle and Edge
  // - 4.3 the ballast between the tracks; .2 above the bed is the rails' top and .1 the sleepers'.
  // Only the first entry spells out its type, from which the compiler takes that of the others.
  for (const auto& [at, yaw] : {std::pair{Vector3{Edge - 3, .2f - Depth, -10.4f}, 90.f},
                                {{Edge - 3, .2f - Depth, -4.5f}, 90.f},
                                {{Edge - 2.3f, .1f - Depth, 1.5f}, 90.f},
                                {{Edge - 4.3f, .1f - Depth, 7.4f}, 90.f},
                                {{Edge + 2.2f, 2, 4.8f}, 180.f},
                                {{Edge + .25f, 0, -7}, 90.f},
                                {{Edge - 4.8f, .2f - Depth, -1.6f}, 90.f}})
    kit.Mark("keyItem", at, yaw);
  // In the order of FineThings. Several sit on furniture from Platform, such as the vending
  // machine, a bench, the clock and the crates, and have to move with it.
  for (const auto& [at, yaw] : {std::pair{Vector3{6.9f, 0, -11}, 270.f},
                                {{6.6f, .5f, -8.6f}, 270.f},
                                {{Edge - 4.9f, 1.2f, -7}, 90.f},
                                {{Edge - 3, .2f - Depth, 5}, 90.f},
                                {{1.4f, 3.6f, -2.4f}, 180.f},
                                {{5.2f, 0, -12.6f}, 300.f}})
    kit.Mark("wrongItem", at, yaw);
}

void Trackside(Kit& kit) {
  constexpr float Side = 10.4f, End = 14.4f;
  constexpr float TrackX = -4;
  Floor(kit, {-Side, -End}, {Side, End}, 0, 0xa8d078, Patterns::Lawn());
  kit.Tiled({-.4f, .012f, -End}, {3.4f, 0, 0}, {0, 0, 2 * End}, 1.7f, Sand, Patterns::Flagstones());
  // Goes on for 10 beyond the fence at both ends, so that the line doesn't stop at the border of
  // the yard. The .01 keeps the ballast's rims off the lawn.
  Track(kit, {TrackX, .01f, 0}, -End - 10, End + 10);
  // The siding leaves it towards the west.
  const auto siding = [](float t) { return Vector3{TrackX - 3.2f * t * t, 0, -2 + t * 16}; };
  Ballast(kit, siding, 8);
  for (int i = 0; i < 16; ++i) {
    const float t = i / 15.f;
    // Turns the sleepers with the curve. At the end it moves .4 sideways for every 1 forwards, an
    // angle of about 22 degrees; in between, a share by t comes close enough.
    const auto tie = kit.At(siding(t) + Vector3{0, .012f, 0}, -t * 22);
    // The first five are skipped, for there the siding has hardly left the track, whose own
    // sleepers still carry it.
    if (i > 4) kit.Box({}, {2.2f, .09f, .28f}, Sleeper);
  }
  for (const float x : {-.72f, .72f}) {
    const auto rail = [=](float t) { return siding(t) + Vector3{x, .16f, 0}; };
    kit.Sweep(rail, .055f, Rail, 16, 4);
  }
  // The first corner is repeated at the end to close the ring.
  Fence(kit,
        {{-Side, 0, -End}, {Side, 0, -End}, {Side, 0, End}, {-Side, 0, End}, {-Side, 0, -End}});
  for (const float z : {-End + .2f, End - .2f}) {
    // Leaves an opening from -.8 to 3.4 for the path, which is .4 narrower at each side.
    for (const float side : {-1, 1})
      Railing(kit, {side > 0 ? 3.4f : -Side, 0, z}, {side > 0 ? Side : -.8f, 0, z}, Shell, .9f);
  }
  {
    // The signal box.
    const auto box = kit.At({7.2f, 0, 4}, 270);
    // One block for the whole building; the two storeys after it are 2.2 and 2 high, so the roof
    // sits at 4.2. Windows and sign lie .03 and .06 in front of their walls to stay visible.
    kit.Block({}, {4, 4, 3});
    kit.Box({}, {4, 2.2f, 3}, 0xd8705c, .03f);
    kit.Box({0, 2.2f, 0}, {4.4f, 2, 3.4f}, 0xfff0dc, .03f);
    for (float x = -1.5f; x < 2; x += 1)
      kit.Panel({x, 2.7f, 1.73f}, {.85f, 1.1f}, Backlit, Windows::Pane(3));
    {
      // Seen from below, too.
      const auto roof = kit.At({0, 4.2f, 0}, 45);
      // Four segments make a pyramid, and the turn by 45 sets its edges parallel to the walls. The
      // profile begins at the middle, which closes the underside.
      kit.Lathe({}, {{0, 0}, {3.6f, 0}, {1.4f, 1.1f}, {0, 1.3f}}, Green, 4);
    }
    Signboard(kit, {0, 1.3f, 1.56f}, 2.6f, Green,
              Signs::Board("信号所", "SIGNAL BOX", 0x1c6c5c, 0xfff0c8));
  }
  for (const float z : {-9.f, 10.f}) {
    const auto signal = kit.At({-1.5f, 0, z});
    kit.Post({}, .16f, 4.4f);
    kit.Rod({}, {0, 4.4f, 0}, .07f, White, 6);
    kit.Box({0, 3.4f, 0}, {.4f, 1, .24f}, Ink, .08f);
    kit.Ball({0, 4.1f, .12f}, .12f, Paint(0x50f090, 1), 8);
    kit.Ball({0, 3.7f, .12f}, .12f, Paint(0xff4c40, .2f), 8);
  }
  for (const Vector3 at :
       {Vector3{8.6f, 0, -8}, {5.6f, 0, -11}, {-8.6f, 0, -9}, {9, 0, 11}, {-9, 0, 3}})
    Tree(kit, at, kit.Roll(.9f, 1.3f));
  // These are attempts, not tufts: whatever falls on the track, the siding or the path is dropped,
  // and of a width of 20 only 8.2 remains, so about 70 are planted.
  for (int i = 0; i < 170; ++i) {
    const Vector3 at{kit.Roll(-10, 10), 0, kit.Roll(-14, 14)};
    if (at.X > -8.4f && at.X < 3.4f) continue;
    const bool isFlower = i % 3 == 0;
    Tuft(kit, at, {isFlower ? .9f : .5f, .42f},
         isFlower ? White : Paint(0x98cc68).Mixed(0x6cb060, kit.Roll(0, 1)),
         isFlower ? Greenery::Flowers() : Greenery::Blades());
  }
  // Sunflowers along the fence, and wires above the track.
  for (float z = -13; z < 13.5f; z += 1.3f) {
    const Vector3 root{-9.9f + kit.Roll(-.2f, .2f), 0, z},
        head = root + Vector3{.1f, kit.Roll(1.3f, 1.9f), 0};
    kit.Rod(root, head, .03f, 0x58a050, 4);
    Rosette(kit, root + Vector3{0, .5f, 0}, .5f, 0x68b458, 4, Greenery::BroadLeaf());
    const auto face = kit.At(head, 90, kit.Roll(-20, 5));
    const auto petals = kit.Of(Finish::CutOut);
    kit.Egg({}, {.3f, .3f, .06f}, Sun.Glowing(.2f), 12);
    kit.Egg({0, 0, .05f}, {.15f, .15f, .05f}, 0x7c4c38, 10);
  }
  // The arm ends at -3.6, a little past the wire at -4, and holds it from .1 above. The outermost
  // masts stand beyond the fence, so that the wire follows the track out of the yard.
  for (const float z : {-23.8f, -12.f, -1.f, 9.f, 23.8f}) {
    kit.Post({-6.9f, 0, z}, .12f, 5);
    kit.Rod({-6.9f, 0, z}, {-6.9f, 5.8f, z}, .09f, 0xc0a088, 7);
    kit.Rod({-6.9f, 5.3f, z}, {-3.6f, 5.3f, z}, .05f, 0xc0a088, 5);
    kit.Rod({-6.9f, 4.4f, z}, {-5.4f, 5.3f, z}, .04f, 0xc0a088, 4);
  }
  kit.Rod({-4, 5.2f, -24}, {-4, 5.2f, 24}, .02f, Ink, 3);
  // It can't go on as long as somebody small sits on the track.
  Train(kit, {TrackX, .21f, 11.4f}, 180);
  Hedge(kit, {9.9f, 0, -13.6f}, {9.9f, 0, 13.6f}, 1.1f);
  for (const float z : {-4.f, 8.4f}) {
    Bench(kit, {4.2f, 0, z}, 270);
    FlowerBed(kit, {4.8f, 0, z - 2.6f}, .9f);
    StreetLamp(kit, {3.6f, 0, z + 1.6f}, 270);
  }
  {
    // A water tower for engines that are long retired.
    const auto tower = kit.At({7, 0, -6.4f});
    kit.Post({}, 1.3f, 3);
    // The legs lean inwards, from 1.3 at the ground to 1 at the top, and end .1 inside the tank,
    // which begins at 3.3.
    for (const float yaw : {45, 135, 225, 315})
      kit.Rod(Toward(yaw, 1.3f), Toward(yaw, 1).WithY(3.4f), .09f, 0x946c54, 5);
    kit.Lathe({0, 3.3f, 0}, {{0, 0}, {1.4f, 0}, {1.5f, 2}, {1.8f, 2}, {.2f, 3}, {0, 3.05f}},
              0xc48c68, 16);
    // A radius of 1.5 and more keeps the hoops outside the tank, which widens from 1.4 to 1.5 on
    // the way up.
    for (const float y : {3.6f, 4.8f}) kit.Lathe({0, y, 0}, {{1.5f, 0}, {1.52f, .12f}}, Green, 16);
  }
  Crates(kit, {5.8f, 0, -10.2f});
  Garland(kit, {3.6f, 4.2f, -2.4f}, {3.6f, 4.2f, 10}, .9f, Hanging::Flags, 17);
  const auto backdrop = kit.Shown(Reach::Backdrop);
  // Lies .3 below the lawn and falls away towards its rim, so it doesn't cut through the yard.
  kit.Lathe({0, -.3f, 0}, {{420, -6}, {120, -1}, {30, 0}, {0, 0}}, 0x98c878, 32);
  for (int i = 0; i < 9; ++i)
    Mountain(kit, Toward(i * 40 + 12, 150).WithY(-4), kit.Roll(46, 74), kit.Roll(16, 34), 0x78b878,
             0xa8d89c);
  // Steps of 47 degrees scatter the bushes over about six rounds, so that neighbours in the loop
  // don't stand side by side. From 22 on they are clear of the fence, whose corners are about 18
  // away.
  for (int i = 0; i < 46; ++i) {
    const Vector3 at = Toward(i * 47, kit.Roll(22, 70));
    // Keeps the view along the line open.
    if (std::abs(at.X - TrackX) < 5) continue;
    kit.Egg(at + Vector3{0, 1.4f, 0}, Vector3{1.8f, 2, 1.8f} * kit.Roll(.8f, 1.6f),
            Paint(0x4c9c68).Mixed(0x98cc70, kit.Roll(0, 1)), 7);
  }
  Balloon(kit, {30, 24, 50}, Coral, Cream);
}

void MarkTrackside(Kit& kit) {
  Trackside(kit);
  kit.Mark("toolbox", {4.6f, 0, -8.4f}, 200);
  kit.Mark("worker", {1.2f, 0, 5.2f}, 200);
  kit.Mark("pointSwitch", {-1.5f, 0, .2f}, 90);
  // Right where the siding begins; the numbers are written out, so they have to follow TrackX and
  // siding by hand.
  kit.Mark("turnout", {-4, .16f, -2});
  kit.Mark("turtle", {-4.7f, .16f, 1.2f}, 70);
  kit.Mark("guide", {1.5f, 0, -4.8f}, 190);
  kit.Mark("knowledgeBoard", {4.4f, 0, .9f}, 250);
}

// Build sets the marks and Life has the nodes that go with them, so a change in MarkPlatform and
// one in PlatformGame belong together.
const Commission platform("places/expo_platform", [](Work& work) {
  MakePlace(work,
            {.Bundle = "Expo",
             .Name = "expo_platform",
             .Build = MarkPlatform,
             .Day = "Environment mood=day toSun=0.42,0.8,-0.42 shadowCenter=0,0,0 shadowReach=22\n",
             .Life = PlatformGame(),
             .BakeReach = 3});
});

// The same pairing for the yard: MarkTrackside sets each marker just once, which is why the names
// in TracksGame end in _1.
const Commission tracks("places/expo_tracks", [](Work& work) {
  MakePlace(work,
            {.Bundle = "Expo",
             .Name = "expo_tracks",
             .Build = MarkTrackside,
             .Day = "Environment mood=day shadowCenter=0,0,0 shadowReach=40 fogDensity=0.002\n",
             .Life = TracksGame()});
});

}  // namespace
}  // namespace Zorvan::Studio::Expo
