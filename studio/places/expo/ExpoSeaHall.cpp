// Below the waves: a tank and a garden of corals along the walls, a whale under the ceiling, and
// the film within a scallop's shell.
#include "engine/math/Math.h"
#include "studio/aquarium/Corals.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/ExpoHall.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

namespace {

constexpr Paint Water{0x58dcff};

// One drawing serves day and night, with the colours chosen by IsNight.
Picture Scales() {
  return {"expo scales", 1, 2, [](Brush& brush) {
            brush.Ground(brush.IsNight ? 0x2890d0 : 0x68c4e4);
            brush.Fade(-9, 0, 120, 210, brush.IsNight ? Paint(0x88f0ff) : Paint(0xd0f4fc),
                       brush.IsNight ? Paint(0x2474c8) : Paint(0x58b4dc));
            // Odd rows shift by 12.5, half the distance between rings. Starting at i -1 fills the
            // gap this would leave at the left edge.
            for (int row = 0; row < 9; ++row)
              for (int i = -1; i < 5; ++i)
                brush.Ring(i * 25 + row % 2 * 12.5f, row * 24, 15, White.Faded(.45f), 2.5f);
          }};
}

// Waves within waves, as on an old cloth.
Picture TideTiles() {
  return {"tide tiles", 2, 2, [](Brush& brush) {
            brush.Ground(0xf4f4ee);
            // Rows go from top to bottom, and the dots of a row cover the lower arcs of the one
            // above, which leaves the scales. Columns repeat every 50 and rows every two, or 50
            // units, so the picture of 200 by 200 joins up with itself. Row 9 is centred below the
            // edge, at 225, but still reaches up to 198.
            for (int row = 0; row <= 9; ++row) {
              for (int i = -1; i < 5; ++i) {
                const float x = i * 50 + row % 2 * 25, y = row * 25;
                brush.Dot(x, y, 27, row % 2 ? Paint(0xffffff) : Paint(0xf4f6f2));
                for (const float radius : {25.f, 17.f, 9.f})
                  brush.Ring(x, y, radius, radius > 20 ? Paint(0x88c8dc) : Paint(0xc0e0e8), 2.2f);
              }
            }
          }};
}

// The surface as a diver sees it: a net of light.
Picture NetOfLight() {
  return {"net of light", 2, 2, [](Brush& brush) {
            brush.Ground(0xc4d8ec);
            for (int i = -1; i < 6; ++i) {
              for (const float way : {-1, 1}) {
                std::vector<Vector2> line, across;
                for (float t = -10; t <= 210; t += 5) {
                  // The numbers make the net join at the edges. Over 200 units, 3.6 gives two full
                  // turns and 5.4 gives three; five lines on, which is also 200 units, the phase
                  // has moved by 5 * 144 = 720. Change a factor and the seams show.
                  const float bend = 11 * Sin(t * 3.6f + i * 144) + 6 * Sin(t * 5.4f * way);
                  line.push_back({t, i * 40 + bend + way * 9});
                  across.push_back({i * 40 + bend - way * 7, t});
                }
                brush.Line(line, White.Faded(.5f), 3.5f);
                brush.Line(across, White.Faded(.4f), 2.5f);
              }
            }
          }};
}

void PaintKelp(Brush& brush, float x, float foot, float height, Paint paint) {
  std::vector<Vector2> stalk;
  for (float y = 0; y <= height; y += 6) stalk.push_back({x + 6 * Sin(y * 2.4f + x * 7), foot - y});
  brush.Line(stalk, paint, 2.5f);
  // Begins at 1 so that the foot bears no leaf. Odd points have theirs on the right, even ones on
  // the left, tilted the opposite way.
  for (std::size_t i = 1; i < stalk.size(); ++i) {
    const float side = i % 2 ? 1 : -1;
    brush.Oval(stalk[i].X + side * 7, stalk[i].Y - 3, 8, 2.6f, paint, side * -32);
  }
}

// Turning by the golden angle, with the square root for the distance, spreads the fish evenly over
// the oval instead of crowding them in the middle. With a count of 44 the distances go from .11 to
// .99 of the radii. The tails are on the right, so the shoal swims left.
void PaintShoal(Brush& brush, Vector2 middle, Vector2 radii, int count, Paint paint) {
  for (int i = 0; i < count; ++i) {
    const float turn = i * 137.5f, out = std::sqrt((i + .5f) / count);
    const Vector2 at = middle + Vector2{Cos(turn) * radii.X, Sin(turn) * radii.Y} * out;
    brush.Oval(at.X, at.Y, 5, 1.9f, paint, 8);
    brush.Shape({at + Vector2{4, 0}, at + Vector2{8, -2.5f}, at + Vector2{8, 3}}, paint);
  }
}

// From the sunlit surface down to rocks and forests of kelp.
Picture OpenSea() {
  return {"open sea", 8, 4, [](Brush& brush) {
            brush.Ground(0x103c98);
            brush.Fade(-10, -10, 830, 200, 0x68dcf8, 0x2c94dc);
            // Starts one unit above the end of the first fade and with the same colour, so no line
            // shows between them.
            brush.Fade(-10, 189, 830, 230, 0x2c94dc, 0x1c50b0);
            for (int i = 0; i < 16; ++i) {
              const float x = i * 52 + brush.Roll(-20, 20), width = brush.Roll(10, 34);
              // Shafts of light slant left and widen on their way down: a width of 20 at the top
              // becomes 60 at the bottom.
              brush.Shape({{x, -9}, {x + width, -9}, {x + width * 2 - 40, 380}, {x - 60, 380}},
                          Paint(0xc8f8ff).Faded(.1f));
            }
            PaintShoal(brush, {170, 236}, {74, 20}, 44, 0x8ce0f8);
            PaintShoal(brush, {610, 262}, {88, 24}, 52, 0x98e4fc);
            PaintShoal(brush, {420, 120}, {60, 18}, 30, 0x50b4e4);
            // From far to near: rocks grow lower and darker with each layer and cover the feet of
            // the kelp behind. The kelp moves on by 31, about a third of its spacing, so that the
            // layers don't line up.
            for (int layer = 0; layer < 3; ++layer) {
              const Paint rock = Paint(0x3088d0).Mixed(0x183c94, layer * .5f);
              for (int i = 0; i < 24; ++i) {
                const float x = i * 36 + brush.Roll(-16, 16);
                const float height = brush.Roll(16, 62) * (1.3f - layer * .3f);
                brush.Oval(x, 402, brush.Roll(20, 42), height, rock);
              }
              for (int i = 0; i < 9; ++i)
                PaintKelp(brush, i * 92 + layer * 31 + brush.Roll(-14, 14), 400,
                          brush.Roll(90, 190) - layer * 20,
                          Paint(0x38a8b8).Mixed(0x187898, layer * .5f));
            }
          }};
}

// A whale between the winds, in stone.
Picture WhaleRose() {
  // No ground is laid, so nothing is painted outside the round disc.
  return {"whale rose", 5, 5, [](Brush& brush) {
            brush.Dot(250, 250, 246, 0xf8e8c8);
            brush.Dot(250, 250, 236, 0x2468b8);
            for (int i = 0; i < 32; ++i) {
              const float turn = i * 11.25f;
              brush.Dot(250 + 214 * Cos(turn), 250 + 214 * Sin(turn), i % 4 ? 9 : 15,
                        i % 4 ? Paint(0x78c8ec) : Paint(0xffd078));
            }
            brush.Ring(250, 250, 190, 0xf8e8c8, 5);
            for (int i = 0; i < 16; ++i) {
              // Three lengths: 184 for the four main winds, 146 halfway between them and 110 for
              // the odd ones. For i 6, 6 % 4 is 2 and 6 % 2 is 0, which gives 146. Even the
              // longest stays within the ring at 190.
              const float turn = i * 22.5f, length = i % 4 == 0 ? 184 : i % 2 ? 110 : 146;
              const Vector2 middle{250, 250}, out{Cos(turn), Sin(turn)}, aside{-out.Y, out.X};
              const Vector2 tip = middle + out * length;
              // A light and a dark half on either side of the middle line make the ray look
              // folded.
              brush.Shape({middle, middle + out * 50 + aside * 16, tip}, 0xe4f6fc);
              brush.Shape({middle, middle + out * 50 - aside * 16, tip}, 0x58b0e0);
            }
            // Hides the broad shoulders of the rays, 50 from the middle, so that just their
            // tapering ends show.
            brush.Dot(250, 250, 92, 0xf8e8c8);
            brush.Dot(250, 250, 86, 0x3c9cdc);
            brush.Oval(246, 256, 58, 30, 0x1c4c98, -6);
            brush.Oval(238, 268, 44, 16, 0xe8f6fc, -6);
            brush.Shape({{292, 250}, {326, 218}, {322, 246}, {334, 262}, {300, 264}}, 0x1c4c98);
            brush.Dot(206, 252, 4, White);
            for (const float side : {-1, 1}) {
              brush.Line({{232, 226},
                          {232 + side * 3, 206},
                          {232 + side * 13, 197},
                          {232 + side * 22, 204},
                          {232 + side * 24, 212}},
                         0xe8f6fc, 5);
            }
          }};
}

// Behind the film it opens like a fan.
void Scallop(Kit& kit) {
  kit.Block({FilmMiddle.X, 0, HallBack + .4f}, {11.5f, 6, .5f});
  constexpr int Ribs = 13;
  constexpr float Arc = 214;
  const auto here = kit.At(FilmMiddle - Vector3{0, .5f, .04f});
  // The angle is measured from straight up. With an arc of 214 the ends lie at 107 to either side,
  // so they drop about 1.6 below the hinge.
  const auto reach = [](float turn) { return Vector2{5.7f * Sin(turn), 5.5f * Cos(turn)}; };
  // Maps u round the fan and v from the hinge to the rim. The wave is 1 in the grooves, at u = k /
  // 13, where the rim draws in by 2 percent, and -1 on the ridges between, which stand up to .06
  // further forward.
  const auto fan = [&](float u, float v) {
    const float turn = (.5f - u) * Arc, wave = Cos(u * 360 * Ribs);
    const Vector2 rim = reach(turn) * (v * (1 - .02f * wave));
    // It stays behind the film's frame, and leans forward around it.
    return Vector3{rim.X, rim.Y, .02f + (.03f - .03f * wave) * v + .34f * std::pow(v, 20.f)};
  };
  // Six columns to a rib put a point on each groove and each ridge. An odd number would miss the
  // ridges and flatten the shell.
  constexpr int Columns = Ribs * 6, Rows = 8;
  int index = 0;
  for (Point& point : kit.Surface(Columns, Rows, fan, White)) {
    // Relies on the points coming row by row, with one more than Columns in a row. The first
    // division is meant to be whole: index 80 is row 1, column 1, so v is 1 / 8.
    const float v = 1.f * (index / (Columns + 1)) / Rows,
                wave = Cos(360.f * Ribs * (index % (Columns + 1)) / Columns);
    // Pink at the hinge turns to cream at the rim, and the grooves are darkened by up to .28 while
    // the ridges keep their full colour.
    const Paint paint = Paint(0xff9cb8, .3f).Mixed({0xfff0e4, .5f}, v).Darker(.14f + .14f * wave);
    point.Tint = paint.Tint;
    point.Glow = paint.Glow;
    ++index;
  }
  const auto rim = [&](float t) { return fan(t, 1); };
  kit.Sweep(rim, .09f, Shell.Glowing(.5f), Columns, 5);
  for (int i = 0; i <= Ribs; ++i) {
    // The two ends of the fan get no pearl, which leaves twelve, one at each inner groove.
    if (i == 0 || i == Ribs) continue;
    // Adding .0f makes the division a fractional one; between whole numbers it would give 0 for
    // all of them.
    kit.Ball(fan((i + .0f) / Ribs, 1.015f) + Vector3{0, 0, .1f}, .13f, {0xfff4e0, 1}, 10);
  }
  for (const float x : {-4.f, 0.f, 4.f}) kit.Lamp({x, 4, 1.6f}, 0xffd0c8, 1.7f, 5);
}

// Along the left wall, within a kerb.
void CoralGarden(Kit& kit) {
  constexpr float Length = 11.6f, Depth = 1.25f, Sand = .3f;
  // From here x runs along the wall and z from the wall out into the hall.
  const auto here = kit.At({HallHalf - .15f, 0, -8}, -90);
  kit.Block({0, 0, Depth / 2}, {Length, 1, Depth + .1f});
  kit.Box({0, 0, Depth}, {Length, .42f, .16f}, Shell, .05f);
  kit.Box({0, .3f, Depth + .085f}, {Length - .1f, .03f, .02f}, Water.Glowing(1));
  for (const float side : {-1, 1})
    kit.Box({side * Length / 2, 0, Depth / 2}, {.16f, .42f, Depth + .16f}, Shell, .05f);
  // The sand rises by .14 from the kerb, at v 0, to the wall, at v 1, with gentle waves along its
  // length.
  const auto ground = [](float u, float v) {
    const float x = (.5f - u) * Length, z = (1 - v) * Depth;
    return Vector3{x, Sand + .06f * Sin(x * 90) + .14f * v, z};
  };
  kit.Surface(14, 2, ground, Paint(0xfff0d0, .2f), RippledSand());
  // Turns x and z back into u and v, so that whatever is set here stands on the sand. For (-1.9,
  // .72) v is .424 and the height .3 - .009 + .059, about .35. Corals placed by a fixed height
  // would float or sink.
  const auto on = [&](float x, float z) { return ground(.5f - x / Length, 1 - z / Depth); };
  for (const auto& [x, size] : {std::pair{-5.1f, .5f},
                                {-3.5f, .34f},
                                {-.9f, .46f},
                                {1.4f, .36f},
                                {3.4f, .52f},
                                {5.2f, .4f}})
    Boulder(kit, on(x, .42f), size);
  Staghorn(kit, on(-4.7f, .5f), 1, {0xff8ca8, .4f});
  Staghorn(kit, on(-.7f, .6f), .8f, {0xffc070, .4f});
  Staghorn(kit, on(3.3f, .7f), .75f, {0x98f0c0, .4f});
  SeaFan(kit, on(-2.9f, .4f), 1.5f, {0xc060e0, .4f});
  SeaFan(kit, on(.6f, .35f), 1.3f, {0xff6078, .4f});
  SeaFan(kit, on(4.6f, .4f), 1.6f, {0xffa838, .4f});
  Sponges(kit, on(-3.7f, .8f), {0xffd848, .4f});
  Sponges(kit, on(2.3f, .8f), {0xb070f0, .4f});
  {
    // The braces end the scale of 2.1 before the lamps and plants that follow.
    const auto large = kit.At(on(-1.9f, .72f));
    const auto scaled = kit.Scaled(2.1f);
    Clam(kit, {}, 180);
  }
  kit.Lamp(on(-1.9f, .9f) + Vector3{0, .7f, .2f}, 0xfff0d8, 1.2f, 2.6f);
  for (const float x : {-5.3f, -4.1f, -2.3f, -.2f, 1.7f, 2.6f, 4.1f, 5.4f})
    Kelp(kit, on(x, .2f), kit.Roll(2.2f, 3.5f));
  // Adding 9 keeps the number for the colour positive: the three get 4, 9 and 11.
  for (const float x : {-4.2f, .1f, 2.9f}) Starfish(kit, on(x, 1), Candy(static_cast<int>(x + 9)));
  int i = 0;
  // Five lamps along the front, alternating between violet and blue and starting with violet.
  for (float x = -4.8f; x < 5.5f; x += 2.4f)
    kit.Lamp({x, 1.2f, 1.5f}, i++ % 2 ? Paint(0x70e8ff) : Paint(0xb8a0ff), 1.7f, 4);
  const auto leaning = kit.At({-1.9f, .38f, Depth + .14f}, 0, -20);
  Signboard(kit, {}, 1.5f, 0x1c5cac,
            Signs::Board("サンゴの庭", "CORAL GARDEN", 0x1c5cac, 0xd0f8ff));
}

// What divers wore.
void Helmet(Kit& kit) {
  Plinth(kit, {6.9f, 0, -1.1f}, 200, .9f, Water,
         Signs::Board("潜水かぶと", "A DIVER'S HELMET", 0x1c5cac, 0xd0f8ff));
  // Stands on the plinth: .9 is the plinth's height, so the two have to change together.
  const auto here = kit.At({6.9f, .9f, -1.1f}, 214);
  constexpr Paint Brass = 0xe0a050;
  kit.Lathe({}, {{.4f, 0}, {.42f, .05f}, {.3f, .17f}, {.25f, .2f}}, Brass.Darker(.15f), 20);
  kit.Egg({0, .42f, 0}, {.28f, .29f, .28f}, Brass, 20);
  for (const float yaw : {0.f, 82.f, -82.f}) {
    // The pitch of 90 lays the lathe's axis flat, pointing out of the helmet. Frames start .2 from
    // the middle, inside the shell of .28, so no gap opens behind them, and the glass sits a
    // little deeper than the frame's edge.
    const auto window = kit.At({0, .43f, 0}, yaw, 90);
    kit.Lathe({0, .2f, 0}, {{.15f, 0}, {.16f, .1f}, {.12f, .11f}}, Brass.Lighter(.3f), 14);
    kit.Lathe({0, .2f, 0}, {{.12f, .08f}, {0, .09f}}, {0x88e8ff, .6f}, 14);
  }
  kit.Lamp({0, .8f, .8f}, 0xffe0b8, 1.4f, 3);
}

void UnderTheCeiling(Kit& kit) {
  {
    // In a scope of its own, or the scale of .46 would shrink the fish and jellyfish as well.
    const auto hung = kit.At({1.2f, 7, -8}, 32, 6, -8);
    const auto scaled = kit.Scaled(.46f);
    Whale(kit, Paint(0x3c74cc, .3f), Paint(0xf0f8ff, .45f));
  }
  for (int i = 0; i < 36; ++i) {
    // Steps of 23 degrees take the 36 fish more than twice round without two in the same
    // direction. They keep to four circles, from 3.6 to 4.65 out, and the extra 90 in their
    // heading points them along the circle.
    const float turn = i * 23;
    Fish(kit, Vector3{1, 5.1f + Sin(i * 41) * .5f, -7} + Toward(turn, 3.6f + i % 4 * .35f),
         turn + 90, Candy(i).Lighter(.1f).Glowing(.8f));
  }
  for (const auto& [at, size] : {std::pair{Vector3{5.2f, 6, -2.6f}, 1.3f},
                                 {{6.4f, 5.3f, -7}, 1},
                                 {{5.6f, 5.8f, -11}, 1.3f},
                                 {{-5.6f, 6.2f, -2}, 1},
                                 {{-6, 6, -9}, .8f},
                                 {{3.6f, 7, -14}, .9f}})
    Jellyfish(kit, at, size,
              kit.Roll.Of<Paint>({{0x8ce8ff, .9f}, {0xd8a8ff, .9f}, {0xff9cc8, .9f}}));
}

}  // namespace

// The shell of the hall comes first, then what stands and hangs in it. The parts are given in the
// hall's coordinates, so they rely on the placement held here.
void SeaHall(Kit& kit) {
  // Must come before anything rolls. Kelp heights and jellyfish colours draw from the same rolls,
  // so one more roll in between changes those after it.
  const auto seeded = kit.Seeded("sea hall");
  const auto here = Beside(kit, ToSeaHall);
  // The names have to stay in the order in which the style declares its members.
  const HallStyle style{.Roof =
                            [](float across, float along) {
                              const float vault = Cos(across * 84);
                              // The middle of the vault is 4.2 + 4.6 = 8.8 high; at across 1 the
                              // cosine of 84 degrees leaves about 4.7. Towards along 0 the middle
                              // gains up to 1.9 more. Multiplying by the vault lets this rise and
                              // the ripples fade towards the walls.
                              return 4.2f + 4.6f * vault +
                                     1.9f * vault * Math::SmoothStep(.5f, 0, along) +
                                     .16f * Sin(along * 900) * vault;
                            },
                        .Outside = 0xd8f0f8,
                        .Rim = Shell,
                        .Glow = Water,
                        .Front = Scales(),
                        .Sign = Signs::Board("海の館", "HALL OF THE SEA", 0x1c5cac, 0xd0f8ff),
                        .Floor = {0xf4fbf8, .35f},
                        .Ceiling = {0x70ccf8, .6f},
                        .FloorTile = TideTiles(),
                        .CeilingTile = NetOfLight(),
                        .Mural = OpenSea()};
  ExpoHall(kit, style);
  // Three of them end on the aquarium.
  for (const float z : {-.35f, -4.1f, -7.9f, -11.7f, -15.5f})
    Arch(kit, style, z, .17f, Shell.Glowing(.45f), std::abs(z + 8) < 5 ? 4.7f : 0);
  {
    // Upright for whoever comes in.
    const auto turned = kit.At({.8f, 0, -5.6f}, 180);
    Decal(kit, {}, {6.4f, 6.4f}, White.Glowing(.3f), WhaleRose());
  }
  Scallop(kit);
  CoralGarden(kit);
  Helmet(kit);
  UnderTheCeiling(kit);
  // The aquarium and its stand, which are a thing of their own, stand here.
  kit.Block({-6.7f, 0, -7.6f}, {3.8f, 4.7f, 11.5f});
  kit.Post({-4.15f, 0, -1.5f}, .5f, 2);
  // In a row .4 in front of the space kept for the aquarium, whose near side is at x -4.8, and
  // centred on its length.
  for (const float z : {-4.f, -7.6f, -11.2f}) kit.Lamp({-4.4f, 2.4f, z}, 0x70d4ff, 1.8f, 5);
  for (const float z : {-2.5f, -8.f, -13.f}) kit.Lamp({1, 3.4f, z}, 0xc0e8ff, 2, 7);
}

}  // namespace Zorvan::Studio::Expo
