/*
 * Builds a whole exhibition hall from a HallStyle and hands it to the Kit piece by piece, from the
 * ground and glazed front to the terrace behind. ExpoHall runs the steps in turn, and they share
 * the Kit, the style and the measures at the top. Panes, walls, mural, roof and arches take their
 * heights from HeightAt, so one roof function shapes them together. Arch and Plinth are extras for
 * a caller to place. Positions are local to the hall: z is 0 at the front and falls towards the
 * back.
 */
#include "studio/places/expo/ExpoHall.h"

#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

namespace {

// Eaves is a place along z, not a height: the roof juts 1.8 out in front of the panes, which stand
// at z 0.
constexpr float TerraceEnd = -20.5f, DoorHalf = 3.6f, DoorHeight = 3.6f, Eaves = 1.8f;
// In the back wall, beside the film.
constexpr float BackDoorLeft = 7.4f, BackDoorRight = 3.8f, BackDoorHeight = 3.3f;
// The back wall is 17.2 wide, so a height of 8.6 shows the mural at two to one, without stretching
// it.
constexpr float MuralHeight = HallHalf;

using Shape = std::function<Vector3(float u, float v)>;

// Tall panes between ribs, which follow the roof.
void Front(Kit& kit, const HallStyle& style) {
  constexpr int Bays = 12;
  const auto height = [&](float x) { return style.HeightAt(x, 0) - .1f; };
  for (int i = 0; i < Bays; ++i) {
    const float left = HallHalf - i * 2 * HallHalf / Bays, right = left - 2 * HallHalf / Bays;
    // A bay is 17.2 / 12 = 1.43 wide, and the middles of bays 3 and 8 lie at 3.58 and -3.58, just
    // within DoorHalf. So panes 3 to 8 start above the door and the others at the floor.
    const bool isDoor = std::abs((left + right) / 2) < DoorHalf;
    const float foot = isDoor ? DoorHeight : 0;
    const Shape pane = [&](float u, float v) {
      const float x = Math::Lerp(left, right, u);
      return Vector3{x, Math::Lerp(foot, height(x), v), 0};
    };
    kit.Surface(1, 3, pane, White.Glowing(.8f), style.Front);
    // The same pane for the inside. Running u backwards turns it to face the other way, and the
    // .03 keeps the two skins out of one plane.
    const Shape within = [&](float u, float v) { return pane(1 - u, v) - Vector3{0, 0, .03f}; };
    kit.Surface(1, 3, within, White.Glowing(.65f), style.Front);
    // A rib stands on the left edge of its bay. That of bay 3 borders the opening and reaches the
    // floor; those of bays 4 to 8 would stand in the doorway, so they end at its top.
    kit.Rod({left, isDoor && i != 3 ? DoorHeight : 0, .02f}, {left, height(left) + .1f, .02f}, .09f,
            style.Rim, 6);
  }
  for (const float side : {-1, 1}) {
    kit.Block({side * (HallHalf + DoorHalf) / 2, 0, 0}, {HallHalf - DoorHalf, 7, .4f});
    kit.Block({side * (HallHalf + HalfSide) / 2, 0, 0}, {HalfSide - HallHalf, 3, .4f});
    kit.Rod({side * DoorHalf, 0, .1f}, {side * DoorHalf, DoorHeight, .1f}, .14f,
            style.Glow.Glowing(1), 8);
    kit.Lamp({side * 3, 2.6f, 1.8f}, style.Glow, 3.2f, 8);
    kit.Lamp({side * 6.6f, 5, 1.8f}, style.Glow, 2.4f, 7);
  }
  kit.Rod({DoorHalf, DoorHeight, .1f}, {-DoorHalf, DoorHeight, .1f}, .14f, style.Glow.Glowing(1),
          8);
  Signboard(kit, {0, DoorHeight + .3f, .25f}, 6, style.Rim, style.Sign);
}

void Roof(Kit& kit, const HallStyle& style) {
  constexpr float Half = HallHalf + .9f, Rear = HallBack - .6f;
  const Shape shape = [&](float u, float v) {
    const float x = (1 - 2 * u) * Half, z = Math::Lerp(Rear, Eaves, v);
    return Vector3{x, style.HeightAt(x, z), z};
  };
  kit.Surface(
      36, 12, [&](float u, float v) { return shape(1 - u, v); }, style.Outside);
  constexpr int Columns = 9, Rows = 8;
  // The share of v that lies behind the panes: 16.6 / 18.4 = .902. The tiles end there, at z 0,
  // and the eaves strip takes over.
  constexpr float Inside = (0 - Rear) / (Eaves - Rear);
  for (int i = 0; i < Columns * Rows; ++i) {
    const float column = i % Columns, row = i / Columns;
    // Each tile has its own u and v from 0 to 1, so the ceiling picture starts afresh on it; tile
    // 13 is column 4 of row 1. Nine tiles of four steps make the 36 steps of the eaves strip, so
    // the two meet without gaps.
    const Shape tile = [&](float u, float v) {
      return shape((column + u) / Columns, (row + v) / Rows * Inside) - Vector3{0, .12f, 0};
    };
    kit.Surface(4, 1, tile, style.Ceiling, style.CeilingTile);
  }
  // Below the eaves it is as light as outside.
  const Shape eaves = [&](float u, float v) {
    return shape(u, Math::Lerp(Inside, 1, v)) - Vector3{0, .12f, 0};
  };
  kit.Surface(36, 1, eaves, style.Outside.Glowing(.3f));
  const auto rim = [&](float t) { return shape(t, 1) + Vector3{0, .02f, .04f}; };
  kit.Sweep(rim, .13f, style.Glow.Glowing(1), 36, 6);
  const auto rearRim = [&](float t) { return shape(t, 0); };
  kit.Sweep(rearRim, .1f, style.Glow.Glowing(1), 28, 4);
  for (const float u : {.25f, .5f, .75f}) {
    const auto seam = [&](float t) { return shape(u, t) + Vector3{0, .04f, 0}; };
    kit.Sweep(seam, .06f, style.Glow.Glowing(.8f), 12, 4);
  }
}

// A part of a wall that runs from `left` to `right`; the mural spans the whole of it.
void Painted(Kit& kit, const HallStyle& style, Vector3 left, Vector3 right, float from, float to,
             float low) {
  // A whole wall gets twelve columns and a piece its share: 2.48 of 17.2 gives 1.73, rounded to 2.
  // At least one must remain, as u is divided by the number below.
  const int columns = std::max(1, static_cast<int>(std::lround((to - from) * 12))), rows = 6;
  const auto along = [&](float u) { return Vector3::Lerp(left, right, Math::Lerp(from, to, u)); };
  const auto height = [&](float u, float v) {
    return Math::Lerp(low, style.HeightAt(along(u).X, along(u).Z), v);
  };
  int index = 0;
  // This relies on Surface returning its points row by row, columns + 1 to a row. The picture is
  // laid by place on the wall, not by piece: 4.3 up is v .5 whatever the roof does, and above 8.6
  // v stays at 1.
  for (Point& point : kit.Surface(
           columns, rows, [&](float u, float v) { return along(u).WithY(height(u, v)); },
           White.Glowing(.6f), style.Mural)) {
    const float u = 1.f * (index % (columns + 1)) / columns,
                v = 1.f * (index / (columns + 1)) / rows;
    point.Uv = {Math::Lerp(from, to, u), std::min(height(u, v) / MuralHeight, 1.f)};
    ++index;
  }
}

void Walls(Kit& kit, const HallStyle& style) {
  const auto top = [&](float x) { return style.HeightAt(x, HallBack) + .05f; };
  const auto back = [&](float left, float right, float low) {
    const float width = left - right;
    kit.Box({(left + right) / 2, low, HallBack - .02f},
            {width, top((left + right) / 2) - low, .26f}, style.Outside.Darker(.05f));
    // The piece over the back door starts above 0 and gets no block, which keeps the way out open.
    if (low == 0) kit.Block({(left + right) / 2, 0, HallBack}, {width, 6, .3f});
    const Vector3 west{HallHalf, 0, HallBack + .15f}, east = west - Vector3{2 * HallHalf, 0, 0};
    // Turns x into a share of the wall: 8.6 gives 0, 0 gives .5 and -8.6 gives 1. So the mural
    // runs on from piece to piece and over the door.
    Painted(kit, style, west, east, .5f - left / HallHalf / 2, .5f - right / HallHalf / 2, low);
  };
  back(HallHalf, BackDoorLeft, 0);
  back(BackDoorLeft, BackDoorRight, BackDoorHeight);
  // Five pieces of 2.48 fill the 12.4 from 3.8 to -8.6. The .1 stops rounding from adding a sixth.
  for (float x = BackDoorRight; x > .1f - HallHalf; x -= 2.48f) back(x, x - 2.48f, 0);
  for (const float side : {-1, 1}) {
    // Its end lies behind the front's panes.
    const auto turned = kit.At({side * HallHalf, 0, HallBack / 2 - .03f}, side * 90);
    kit.Block({}, {-HallBack, 6, .3f});
    for (float i = 0; i < 8; ++i) {
      const float along = (i + .5f) / 8 * -HallBack + HallBack / 2;
      // Brings along, which is measured in the turned frame, back to the hall's z. For the first
      // slab it is -7, which gives z -1 on one side and -15 on the other.
      const float height = style.HeightAt(side * HallHalf, HallBack / 2 - side * along) + .1f;
      kit.Box({along, 0, .01f}, {-HallBack / 8, height, .2f}, style.Outside.Darker(.05f));
    }
  }
  for (const float side : {-1.f, 1.f}) {
    const Vector3 front{side * (HallHalf - .13f), 0, -.04f}, rear = front.WithZ(HallBack + .15f);
    // The ends swap with the side so that left and right hold for somebody inside. The mural
    // starts again on each wall, and its right edge meets its own left edge in both back corners.
    Painted(kit, style, side > 0 ? front : rear, side > 0 ? rear : front, 0, 1, 0);
    kit.Box({side * (HallHalf - .17f), 0, HallBack / 2}, {.08f, .16f, -HallBack - .3f}, style.Rim);
    kit.Box({side * (HallHalf - .2f), .16f, HallBack / 2}, {.05f, .03f, -HallBack - .3f},
            style.Glow.Glowing(1));
  }
}

// Onto the terrace.
void BackDoor(Kit& kit, const HallStyle& style) {
  const float middle = (BackDoorLeft + BackDoorRight) / 2;
  for (const float z : {HallBack + .16f, HallBack - .16f}) {
    for (const float x : {BackDoorLeft, BackDoorRight})
      kit.Rod({x, 0, z}, {x, BackDoorHeight, z}, .11f, style.Rim, 8);
    kit.Rod({BackDoorLeft, BackDoorHeight, z}, {BackDoorRight, BackDoorHeight, z}, .11f,
            style.Glow.Glowing(1), 8);
  }
  Signboard(kit, {middle, BackDoorHeight + .16f, HallBack + .24f}, 2.2f, style.Rim,
            Signs::Board("海のテラス", "TERRACE", Deep, White));
  kit.Lamp({middle, 2.4f, HallBack + 1.2f}, style.Glow, 1.6f, 5);
}

// Where somebody sits or stands who watches the film.
void Seats(Kit& kit, const HallStyle& style) {
  for (float i = 0; i < 3; ++i) {
    const auto low = kit.At({-3.7f + i * 2.5f, 0, -10.6f}, 180);
    kit.Block({}, {1.7f, .45f, .6f});
    const auto outlined = kit.Part(kit.NextName("bench"));
    for (const float x : {-.4f, .4f}) kit.Mark("seat", {x, 0, .42f});
    kit.Box({}, {1.5f, .14f, .42f}, style.Glow.Darker(.5f), .04f);
    kit.Box({0, .1f, 0}, {1.7f, .2f, .6f}, style.Rim, .09f);
    for (const float x : {-.42f, .42f})
      kit.Box({x, .25f, 0}, {.82f, .17f, .58f}, style.Glow.Lighter(.3f).Glowing(.35f), .08f);
  }
}

void Ground(Kit& kit, const HallStyle& style) {
  constexpr float Edge = HalfSide - .05f, Within = HallHalf - .1f;
  Floor(kit, {-Within, HallBack}, {Within, 0}, 0, style.Floor, style.FloorTile, 2.15f);
  for (const float side : {-1.f, 1.f}) {
    const float from = side > 0 ? Within : -Edge;
    Floor(kit, {from, HallBack}, {from + Edge - Within, 0}, 0, Sand, Patterns::Flagstones());
  }
  Floor(kit, {-Edge, TerraceEnd}, {Edge, HallBack}, 0, Sand.Darker(.06f), Patterns::Flagstones());
  Embankment(kit, {-Edge, 0, 0}, {-Edge, 0, TerraceEnd});
  Embankment(kit, {-Edge, 0, TerraceEnd}, {Edge, 0, TerraceEnd});
  Embankment(kit, {Edge, 0, TerraceEnd}, {Edge, 0, 0});
}

void Terrace(Kit& kit) {
  for (const float side : {-1, 1}) {
    SeaRail(kit, {side * (HalfSide - .15f), 0, HallBack},
            {side * (HalfSide - .15f), 0, TerraceEnd + .15f});
    Fence(kit, {{side * (HalfSide - .1f), 0, 0}, {side * (HalfSide - .1f), 0, HallBack}});
    DropLamp(kit, {side * 7.6f, 0, TerraceEnd + .9f}, Warm);
  }
  SeaRail(kit, {-HalfSide + .15f, 0, TerraceEnd + .15f}, {HalfSide - .15f, 0, TerraceEnd + .15f});
  Bench(kit, {0, 0, TerraceEnd + 2.6f}, 180);
  Bench(kit, {-5, 0, TerraceEnd + 2.6f}, 180);
}

}  // namespace

// These must stay the measures of Roof above: 9.5 to either side, and 18.4 from eaves to rear. z
// 1.8 gives 0 along, the panes' z 0 gives .098 and z -16.6 gives 1. If the two differ, walls and
// panes no longer meet the roof.
float HallStyle::HeightAt(float x, float z) const {
  return Roof(x / (HallHalf + .9f), (Eaves - z) / (Eaves - HallBack + .6f));
}

void ExpoHall(Kit& kit, const HallStyle& style) {
  Ground(kit, style);
  Front(kit, style);
  Walls(kit, style);
  Roof(kit, style);
  BackDoor(kit, style);
  Seats(kit, style);
  Terrace(kit);
  kit.Box(FilmMiddle - Vector3{0, 2.39f, 0}, {8.3f, 4.78f, .12f}, style.Glow.Glowing(.9f), .05f);
  kit.Lamp(FilmMiddle + Vector3{0, 0, 3}, style.Glow, 2.6f, 9);
  for (const float z : {-2.2f, -6.f, -9.2f, -13.4f}) {
    for (const float x : {-5.6f, 0.f, 5.6f})
      kit.Lamp({x, 3.4f, z}, style.Glow.Lighter(.6f), 1.7f, 8);
  }
  kit.Mark("division", {});
}

void Arch(Kit& kit, const HallStyle& style, float z, float radius, Paint paint, float foot) {
  constexpr float Aside = HallHalf - .28f, Leg = .2f;
  // Climbs one wall until t is .2, crosses below the roof until .8, then comes down. The foot
  // changes at t .5, where up is 1 and the foot has no weight, so the path doesn't jump.
  const auto path = [&](float t) {
    const float across = std::clamp((t - Leg) / (1 - 2 * Leg), 0.f, 1.f);
    const float x = Math::Lerp(Aside, -Aside, across), top = style.HeightAt(x, z) - .2f;
    const float up = std::min({t / Leg, (1 - t) / Leg, 1.f});
    return Vector3{x, Math::Lerp(t > .5f ? foot : 0, top, up), z};
  };
  kit.Sweep(path, radius, paint, 30, 6);
  for (const float side : {-1, 1}) {
    // A leg that ends above the floor has no use for a base.
    if (side < 0 && foot > 0) continue;
    kit.Lathe({side * Aside, 0, z}, {{radius * 1.8f, 0}, {radius * 1.8f, .14f}, {radius, .34f}},
              paint, 10);
  }
}

void Plinth(Kit& kit, Vector3 foot, float yaw, float height, Paint glow, const Picture& name) {
  const auto here = kit.At(foot, yaw);
  kit.Post({}, .62f, std::max(height, 1.f));
  // Pairs of radius and height. The height must be above .32, or the ring at height - .16 drops
  // below the one at .16 and the outline folds back.
  kit.Lathe({},
            {{.6f, 0},
             {.6f, .1f},
             {.48f, .16f},
             {.44f, height - .16f},
             {.56f, height - .06f},
             {.56f, height},
             {0, height}},
            Shell, 20);
  kit.Lathe({}, {{.565f, height - .05f}, {.565f, height - .02f}}, glow.Glowing(1), 20);
  const auto leaning = kit.At({0, height * .42f, .5f}, 0, -12);
  Signboard(kit, {}, .84f, glow.Darker(.4f), name);
}

}  // namespace Zorvan::Studio::Expo
