// The stage, the pavilion of the railway, and the terraces between the halls.
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Clock.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Music.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Stalls.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

namespace {

// What one sees through the station's door.
Picture WaitingTrain() {
  return {"waiting train", 2, 2, [](Brush& brush) {
            brush.Ground(0xffe8b8);
            brush.Fade(-9, -9, 220, 150, 0xfff6d8, 0xffd898);
            for (const float x : {16, 46, 154, 184}) brush.Box(x - 4, -9, 8, 160, 0xd8a068);
            for (const float x : {31, 169}) brush.Dot(x, 26, 11, White);
            brush.Shape({{-9, 209}, {209, 209}, {130, 128}, {70, 128}}, 0xc8a890);
            // Sleepers grow wider and step down as they come nearer, from 76 to 148, and stay
            // centred on 100.
            for (int i = 0; i < 5; ++i)
              brush.Box(62 - i * 9, 160 + i * 10, 76 + i * 18, 4, 0x94684c);
            brush.Line({{82, 150}, {56, 209}}, 0x98a0b4, 4);
            brush.Line({{118, 150}, {144, 209}}, 0x98a0b4, 4);
            // The first box rounds the roof by 44, and the second, over its lower half, gives the
            // foot tighter corners.
            brush.Box(46, 28, 108, 126, 0x1c8c78, 44);
            brush.Box(46, 100, 108, 54, 0x1c8c78, 12);
            brush.Box(46, 96, 108, 14, Cream);
            brush.Box(58, 44, 40, 40, 0x3c5c88, 12);
            brush.Box(102, 44, 40, 40, 0x3c5c88, 12);
            brush.Box(62, 48, 14, 30, Paint(0xb8e4ff).Faded(.8f), 6);
            brush.Box(106, 48, 14, 30, Paint(0xb8e4ff).Faded(.8f), 6);
            for (const float x : {64, 136}) brush.Dot(x, 126, 10, 0xfff4b0);
            brush.Box(78, 118, 44, 16, Cream, 4);
            brush.Text("ロヴィンタ", 100, 126, 11, 0x1c6c5c, 40);
            brush.Box(52, 146, 96, 10, 0x3c4060, 4);
          }};
}

// Arches that grow towards the square, like the ribs of a shell.
void BandShell(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  constexpr int Ribs = 6;
  // Rib is a float so that the shell can ask for places between two ribs. The radius grows from 4
  // to 8.1 while z comes forward to 4.75; t runs from the right foot over the top to the left,
  // both at .5, the height of the stage.
  const auto arch = [](float rib, float t) {
    const float radius = 4 + rib * .82f;
    return Vector3{Cos(t * 180) * radius, .5f + Sin(t * 180) * radius * .94f, rib * .95f};
  };
  constexpr Paint light[] = {{0xff78a8, 1}, {0xff9c78, 1}, {0xffd060, 1},
                             {0x88e498, 1}, {0x5cd8f4, 1}, {0xa890ff, 1}};
  for (int rib = 0; rib < Ribs; ++rib) {
    kit.Sweep([&](float t) { return arch(rib, t); }, .11f, light[rib], 30, 5);
    // Six ribs have five shells between them, since a shell reaches on to the next rib.
    if (rib == Ribs - 1) break;
    const auto shell = [&](float u, float v) { return arch(rib + v, 1 - u); };
    const auto cloth = kit.Of(Finish::CutOut);
    // The rib's own glow is taken off before mixing, so only the .3 set at the end counts.
    kit.Surface(24, 1, shell, Shell.Mixed(light[rib].Glowing(0), .12f).Glowing(.3f));
    // The camera of those on the stage stays within.
    const auto unseen = kit.Unseen();
    // The same shell with u mirrored, which turns its faces the other way. Half as many columns
    // do, as nobody sees it.
    kit.Surface(12, 1, [&](float u, float v) { return shell(1 - u, v); }, {});
  }
  PlumpStar(kit, {0, 3.6f, .15f}, .75f, Gold.Glowing(1));
  // The stars fan from 10 to 169.8 degrees at 2.2, 2.8 and 3.4, within the innermost rib of radius
  // 4.
  for (int i = 0; i < 18; ++i)
    PlumpStar(kit,
              Vector3{0, .5f, .12f} +
                  Vector3{Cos(10 + i * 9.4f), Sin(10 + i * 9.4f), 0} * (2.2f + i % 3 * .6f),
              .12f, Bulb);
}

}  // namespace

void Stage(Kit& kit) {
  const auto seeded = kit.Seeded("stage");
  const auto here = Beside(kit, ToStage);
  Deck(kit, HalfSide - .05f, 19, 0xf0dcc4, Patterns::Planks());
  SeaRails(kit, HalfSide, 19);
  for (const float side : {-1, 1}) {
    for (const float z : {-1.2f, -5.4f, -9.6f})
      DropLamp(kit, {side * 8.2f, 0, z}, z < -5 ? Paint(0xff9cc8) : Warm);
    // One gets up between the front row and the stairs.
    for (const float z : {-3, -5}) {
      // 180 looks to the stage. The few degrees on top turn the benches on both sides inwards, the
      // outer ones more.
      Bench(kit, {side * 2.2f, 0, z}, 180 + side * 6);
      Bench(kit, {side * 5, 0, z + .5f}, 180 + side * 16);
    }
  }
  kit.Lathe({0, 0, -12.6f}, {{6.1f, 0}, {6.1f, .38f}, {5.9f, .5f}, {0, .5f}}, 0xe0a878, 40);
  kit.Lathe({0, 0, -12.6f}, {{6.13f, .28f}, {6.13f, .36f}}, Paint(0xff98c0, 1), 40);
  kit.Post({0, 0, -12.6f}, 6.1f, .5f);
  Rug(kit, {0, .5f, -12.4f}, 4.2f, 0xff9cb8, 0x5c50c0);
  // Three steps of .166 make .498, just short of the stage floor at .5.
  Stairs(kit, {0, 0, -5.9f}, 3, 3, 0xe0a878, {.4f, .166f});
  BandShell(kit, {0, 0, -17.4f});
  {
    // The innermost rib isn't filled in, so an unseen wall closes the back.
    const auto behind = kit.Unseen();
    kit.Box({0, 0, -17.2f}, {12, 7, .4f}, {});
  }
  for (const float side : {-1, 1}) {
    kit.Lamp({side * 3, 3, -10.5f}, 0xffb0d8, 3.4f, 9);
    kit.Lamp({side * 5, 5, -9}, 0xb0d0ff, 3, 9);
    FlowerPot(kit, {side * 5.2f, .5f, -10.6f}, 1.5f);
  }
  // Curtains of light on both sides, and what a stage needs.
  for (const float side : {-1, 1}) {
    const auto wing = kit.At({side * 7.3f, 0, -12.4f}, side * -24);
    kit.Block({}, {1.7f, 3, 1});
    kit.Box({0, 0, -.2f}, {1.9f, 4.4f, .3f}, 0x3c3484, .06f);
    kit.Panel({0, .5f, -.03f}, {1.6f, 3.2f}, White.Glowing(.8f), Emblem());
    Loudspeaker(kit, {0, 0, .35f}, 0, Coral);
    PlumpStar(kit, {0, 4.7f, -.2f}, .36f, Gold.Glowing(1));
    for (int i = 0; i < 3; ++i) {
      const float x = side * (2.2f + i * 1.5f);
      kit.Box({x, .5f, -7.6f - i * .5f}, {.36f, .16f, .3f}, Ink, .05f);
      kit.Egg({x, .66f, -7.55f - i * .5f}, {.12f, .08f, .12f}, Candy(i * 2).Glowing(1), 8);
    }
    Shizuku(kit, {side * 7.4f, 0, -2.6f}, side * -30 + 180, .8f);
  }
  // Marks are found by plain strings, which the compiler can't check. The presenter's height is
  // that of the stage floor, and the audience looks to the stage.
  kit.Mark("presenter", {0, .5f, -12.6f});
  kit.Mark("audience", {0, 0, -4.4f}, 180);
  kit.Mark("stageView", {0, 2.4f, -12.8f});
}

void RailwayPavilion(Kit& kit) {
  const auto seeded = kit.Seeded("railway");
  const auto here = Beside(kit, ToRailway);
  constexpr Paint Brick = 0xd8705c, Trim = 0xfff0dc, Green = 0x2c8c74;
  Deck(kit, HalfSide - .05f, 17, 0xe8d8cc, Patterns::Flagstones());
  kit.Block({0, 0, -9}, {17.8f, 9, 12.6f});
  for (const float side : {-1, 1}) SeaRail(kit, {side * 8.96f, 0, 0}, {side * 8.96f, 0, -2.8f});
  kit.Box({0, 0, -9}, {17.4f, 6.2f, 12}, Brick);
  // The bricks lie .03 before the front of the box at -3, so that the two faces don't share a
  // plane.
  kit.Tiled({8.7f, 0, -2.97f}, {-17.4f, 0, 0}, {0, 6.2f, 0}, 2, Brick, Patterns::Bricks());
  // The train hall: a glass vault between two towers.
  const auto vault = [](float u, float v) {
    // Half an ellipse over the walls: 5.6 to either side and 4.2 up from 6, so the top is at 10.2.
    // The glass, the ribs and the front window below are all taken from it.
    return Vector3{Cos(u * 180) * 5.6f, 6 + Sin(u * 180) * 4.2f, Math::Lerp(-2.7f, -14.6f, v)};
  };
  kit.Surface(16, 6, vault, {0x88d4d8, .5f});
  // The counter is a float so that i / 8 keeps its fraction. The ribs sit .05 above the glass, and
  // only the front one glows.
  for (float i = 0; i <= 8; ++i)
    kit.Sweep(
        [&](float t) {
          return vault(t, i / 8) + Vector3{0, .05f, 0};
        },
        .09f, i == 0 ? Paint(0xffd078, 1) : Paint(Trim), 20, 4);
  // This closes the front of the vault: v goes from the middle of its foot out to the arc, so the
  // edge follows the vault if that changes.
  const auto fan = [&](float u, float v) {
    return Vector3::Lerp({0, 6, -2.72f}, vault(1 - u, 0), v);
  };
  kit.Surface(16, 2, fan, {0xffe4b0, .85f});
  // Bars 0 and 8 would lie level along the foot and are left out.
  for (int i = 1; i < 8; ++i) {
    const Vector3 tip = vault(i / 8.f, 0);
    kit.Rod({0, 6, -2.65f}, tip + Vector3{0, 0, .05f}, .06f, Green, 4);
  }
  for (const float side : {-1, 1}) {
    const auto tower = kit.At({side * 7.1f, 0, -3.4f});
    kit.Block({}, {3.4f, 8.8f, 3.2f});
    kit.Box({}, {3.4f, 8.8f, 3.2f}, Trim);
    kit.Tiled({1.7f, 0, 1.62f}, {-3.4f, 0, 0}, {0, 8.8f, 0}, 1.7f, Brick.Lighter(.12f),
              Patterns::Bricks());
    kit.Box({0, 8.8f, 0}, {3.8f, .36f, 3.6f}, Trim, .06f);
    kit.Lathe({0, 9.16f, 0}, {{2.3f, 0}, {1.2f, 1.3f}, {.1f, 3.1f}, {0, 3.2f}}, Green, 4);
    kit.Ball({0, 12.5f, 0}, .22f, Bulb, 8);
    // The right tower has the clock where the left one has its upper window.
    if (side > 0) Clock(kit, {0, 6.95f, 1.68f}, 2.5f);
    {
      const auto cutOut = kit.Of(Finish::CutOut);
      if (side < 0)
        kit.Panel({0, 5.4f, 1.68f}, {1.5f, 2.8f}, White.Glowing(.85f), Windows::Arched());
      kit.Panel({0, 1.1f, 1.68f}, {1.5f, 2.8f}, White.Glowing(.85f), Windows::Arched());
    }
    kit.Lamp({0, 3, 3.2f}, Warm, 3, 8);
    // This is measured from the tower: 5.4 - 3.4 + 1.6 is 3.6, which puts the lamp at z .2 and x
    // 4.2 to either side of the pavilion's middle.
    StreetLamp(kit, {side * -2.9f, 0, 5.4f - 3.4f + 1.6f}, 0);
  }
  // Its way in, between two signals.
  kit.Block({0, 0, -2.4f}, {5.4f, 4.2f, .7f});
  kit.Box({0, 0, -2.4f}, {5.4f, 4.2f, .7f}, Trim, .06f);
  // The porch ends at -2.05, so the picture hangs .02 before it.
  kit.Panel({0, 0, -2.03f}, {3.8f, 3.6f}, White.Glowing(.8f), WaitingTrain());
  for (const float side : {-1, 1}) {
    kit.Box({side * 1.95f, 0, -1.9f}, {.16f, 3.6f, .3f}, Green, .04f);
    const auto open = kit.At({side * 2.5f, 0, -1.72f}, side * 24);
    kit.Block({}, {1, 3.4f, .09f});
    kit.Box({}, {1, 3.4f, .09f}, Green.Lighter(.1f), .03f);
    for (const float y : {.5f, 1.9f})
      kit.Panel({0, y, .05f}, {.7f, 1.1f}, Backlit, Windows::Pane(3));
  }
  kit.Box({0, 3.5f, -2}, {4, .14f, .14f}, Green);
  Signboard(kit, {0, 4.3f, -1.95f}, 7, Green,
            Signs::Board("ロヴィンタ 鉄道館", "ROVINTA RAILWAY PAVILION", 0x1c6c5c, 0xfff0c8));
  for (const float side : {-1, 1}) {
    const auto signal = kit.At({side * 3.4f, 0, -1});
    kit.Post({}, .16f, 3.4f);
    kit.Rod({}, {0, 3.4f, 0}, .06f, Iron, 6);
    kit.Box({0, 2.5f, 0}, {.36f, .9f, .2f}, Ink, .08f);
    // The right signal shows red and the left one green; the other light stays faint at .2.
    kit.Ball({0, 3.16f, .1f}, .11f, Paint(0xff4c40, side > 0 ? 1 : .2f), 8);
    kit.Ball({0, 2.78f, .1f}, .11f, Paint(0x50f090, side > 0 ? .2f : 1), 8);
  }
  // Rails lead out of the door, inlaid into the square.
  for (const float x : {-.55f, .55f}) kit.Box({x, .005f, 1.4f}, {.07f, .03f, 6.4f}, 0x98a0b4);
  for (float z = -1.4f; z < 4.4f; z += .7f) kit.Box({0, 0, z}, {1.7f, .016f, .24f}, 0xb07c58);
  kit.Mark("railwayDoor", {0, 0, 0});
}

void FoodHarbour(Kit& kit) {
  const auto seeded = kit.Seeded("harbour");
  const auto here = Beside(kit, ToHarbour);
  Deck(kit, HalfSide - .05f, 13, 0xecc8a0, Patterns::Planks());
  SeaRails(kit, HalfSide, 13);
  // The stalls look to the middle, 270 from the right and 90 from the left; the front pair also
  // turns 30 degrees towards the square.
  Stall(kit, {6.6f, 0, -3.4f}, 300, Stalls::Noodles);
  Stall(kit, {6.6f, 0, -8}, 270, Stalls::WaveSoda);
  Stall(kit, {-6.6f, 0, -3.4f}, 60, Stalls::Buns);
  Stall(kit, {-6.6f, 0, -8}, 90, Stalls::WorldSoups);
  int index = 0;
  for (const Vector3 table : {Vector3{2.4f, 0, -5.4f}, {-2.4f, 0, -5.4f}, {0, 0, -9.6f}}) {
    const Paint paint = Candy(index++ * 2);
    CafeTable(kit, table, paint);
    Parasol(kit, table, paint, Cream);
    kit.Lamp(table + Vector3{0, 1.9f, 0}, Warm, 1.8f, 4);
  }
  for (const float x : {-6.f, -2.f, 2.f, 6.f}) DropLamp(kit, {x, 0, -12.2f}, Warm);
  for (float z = -2; z > -12; z -= 4)
    Garland(kit, {8.6f, 4, z}, {-8.6f, 4, z - 1}, .8f, Hanging::Lanterns, 13);
  for (const float side : {-1, 1})
    for (const float z : {-2.f, -7.f, -11.f})
      kit.Rod({side * 8.7f, 0, z}, {side * 8.7f, 4.1f, z}, .05f, Shell, 5);
}

void LightGarden(Kit& kit) {
  const auto seeded = kit.Seeded("garden");
  const auto here = Beside(kit, ToLightGarden);
  Deck(kit, HalfSide - .05f, 15, Leaf.Lighter(.25f), Patterns::Lawn());
  SeaRails(kit, HalfSide, 15);
  kit.Tiled({-1.7f, .012f, -9}, {3.4f, 0, 0}, {0, 0, 9}, 1.7f, Sand, Patterns::Flagstones());
  // The gate to the world outside: a ring over its own small stair of light.
  {
    const auto gate = kit.At({0, 0, -10.6f});
    kit.Lathe({}, {{2.7f, 0}, {2.7f, .015f}, {0, .02f}}, Shell, 32);
    // The inner function copies the radius, since ring has returned by the time it is called. It
    // starts at the lowest point, and the middle is at 2.35.
    const auto ring = [](float radius) {
      return [radius](float t) {
        return Vector3{Sin(t * 360) * radius, 2.35f - Cos(t * 360) * radius, 0};
      };
    };
    kit.Sweep(ring(2.3f), .2f, Shell.Glowing(.3f), 40, 8);
    kit.Sweep(ring(2.05f), .05f, Paint(0x70f0ff, 1), 40, 5);
    kit.Sweep(ring(2.56f), .05f, Paint(0xff9cd8, 1), 40, 5);
    for (const float side : {-1, 1}) kit.Post({side * 2.3f, 0, 0}, .3f, 4);
    {
      const auto whirl = kit.Of(Finish::Whirl);
      const auto disc = [&](float u, float v) { return ring(2.1f * (1 - v))(u); };
      // The disc is a strip rolled up around the middle, so its picture coordinates are laid anew
      // as a circle: the rim gets a reach of .5 and the middle 0. A point with u .25 and v 0 goes
      // to (0, .5).
      for (Point& point : kit.Surface(36, 1, disc, White)) {
        const float turn = point.Uv.X * 360, reach = (1 - point.Uv.Y) / 2;
        point.Uv = {.5f - Sin(turn) * reach, .5f - Cos(turn) * reach};
      }
    }
    Signboard(kit, {0, 4.8f, 0}, 3.6f, Shell,
              Signs::Board("世界への門", "GATE TO THE WORLD", 0x6c50d8, White));
    kit.Lamp({0, 2.4f, 1.6f}, 0x90e0ff, 3.6f, 8);
    kit.Mark("warpGate", {0, 1.2f, 0});
  }
  constexpr Paint lights[] = {0xffe08c, 0xff9cc8, 0x8ce4ff, 0xb8a0ff, 0x98f0b0};
  for (int i = 0; i < 7; ++i) {
    // Trees change sides as they go deeper, at 3.6, 5.5 or 7.4 from the path's middle. Tree 5
    // stands at x 7.4 and z -11.15.
    const Vector3 foot{(i % 2 ? 1 : -1) * (3.6f + i % 3 * 1.9f), 0, -2.4f - i * 1.75f};
    const auto tree = kit.At(foot, i * 50);
    kit.Post({}, .2f, 2.4f);
    const Paint glow = lights[i % 5];
    kit.Lathe({}, {{.16f, 0}, {.07f, .4f}, {.05f, 2.4f}}, Shell, 6);
    for (int bough = 0; bough < 9; ++bough) {
      // One declaration with its parts in order, so the three rolls are drawn in a fixed sequence.
      const float yaw = bough * 40 + kit.Roll(-10, 10), reach = kit.Roll(.8f, 1.4f),
                  rise = kit.Roll(2.6f, 3.9f);
      // Height grows evenly but reach with the square of t, so a bough leaves the trunk steeply at
      // 1.7 and then bends outwards.
      const auto curve = [=](float t) {
        return Toward(yaw, reach * t * t).WithY(Math::Lerp(1.7f, rise, t));
      };
      kit.Sweep(curve, .018f, Shell, 4, 3);
      kit.Ball(curve(1), .12f, glow.Glowing(1), 7);
    }
    kit.Lamp({0, 2.6f, 0}, glow, 4, 9);
  }
  for (int i = 0; i < 90; ++i) {
    const Vector3 at{kit.Roll(-8.3f, 8.3f), 0, kit.Roll(-14, -.8f)};
    // Tufts that fall on the path, 1.7 to either side, or near the gate's plate of radius 2.7 are
    // dropped and not rolled again, so fewer than 90 may grow.
    if (std::abs(at.X) < 2.3f || (std::abs(at.X) < 3 && at.Z < -8)) continue;
    Tuft(kit, at, {.8f, .45f}, i % 3 ? White : White.Glowing(.3f),
         i % 3 ? Greenery::Flowers() : Greenery::Bluebells());
  }
  for (const float side : {-1, 1}) Bench(kit, {side * 2.6f, 0, -4.5f}, side * 90);
  kit.Mark("division", {});
}

}  // namespace Zorvan::Studio::Expo
