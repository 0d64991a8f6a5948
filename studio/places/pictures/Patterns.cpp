/*
 * Paints surface patterns whose spacing divides the picture's size, so that copies laid side by
 * side carry on the same rhythm. Bond lays the stones, bricks and boards that come in shifted
 * rows, and the other patterns run their own loops. Many loops start before the edge or end beyond
 * it, so that shapes cut by one side continue on the opposite one.
 */
#include "studio/places/pictures/Patterns.h"

#include "studio/kit/Kit.h"

namespace Zorvan::Studio::Patterns {

namespace {

Paint Shade(float by) {
  return Color(1 - by * .8f, 1 - by, 1 - by * 1.1f);
}

// A stone that is cut by the picture's edge has one shade on both sides.
Picture Bond(std::string name, Vector2 stone, Paint joint, float variety, float round) {
  return {name, 2, 2, [=](Brush& brush) {
            brush.Ground(joint);
            const int columns = 200 / stone.X, rows = 200 / stone.Y;
            for (int row = -1; row <= rows; ++row) {
              for (int column = -1; column <= columns; ++column) {
                // Seeding by the wrapped row and column gives both halves of a cut stone the same
                // roll: with four columns, column -1 counts as 3 and column 4 as 0.
                Dice roll((row + rows) % rows * 97 + (column + columns) % columns);
                // Odd rows move left by half a stone, so the number of rows has to be even for the
                // bond to meet itself from top to bottom. The .7 on each side leaves a joint of
                // 1.4.
                brush.Box((column - (row & 1) * .5f) * stone.X + .7f, row * stone.Y + .7f,
                          stone.X - 1.4f, stone.Y - 1.4f, Shade(roll(0, variety)), round);
              }
            }
          }};
}

}  // namespace

Picture Paving() {
  return Bond("paving", {50, 25}, 0xcfc4c4, .11f, 1.5f);
}

Picture Flagstones() {
  // The .01 makes the division in Bond come to 3.01, which truncates to 3 columns; an exact third
  // could round to just under 3 and lose one.
  return Bond("flagstones", {200 / 3.01f, 50}, 0xb8b0b8, .15f, 7);
}

Picture Bricks() {
  return Bond("bricks", {25, 10}, 0xdcdcdc, .1f, 1.5f);
}

Picture Setts() {
  return {"setts", 2, 1, [](Brush& brush) {
            brush.Ground(0xd4c6c2);
            for (float x = 0; x < 200; x += 50) {
              brush.Box(x + 1, 2.5f, 48, 95, Shade(brush.Roll(0, .09f)), 3);
            }
          }};
}

Picture Planks() {
  return {"planks", 2, 2, [](Brush& brush) {
            // Boards are stones as long as the picture: ten rows, with the joints of every other
            // row shifted by 100.
            Bond("", {200, 20}, 0xb8a090, .13f, .5f).Draw(brush);
            for (int i = 0; i < 150; ++i) {
              brush.Box(brush.Roll(-50, 200), i * 1.37f, 70, .5f, Paint(0x805030).Faded(.1f));
            }
          }};
}

Picture Asphalt() {
  return {"asphalt", 1, 1, [](Brush& brush) {
            brush.Ground(0xf0f0f0);
            for (int i = 0; i < 1200; ++i) {
              brush.Box(i % 111 - 5, brush.Roll(-5, 105), 1, 1, Shade(brush.Roll(0, .15f)));
            }
          }};
}

Picture RoofTiles() {
  return {"roof tiles", 2, 2, [](Brush& brush) {
            brush.Ground(0xa8a8c0);
            // Works from the bottom up, since each row has to lie over the top of the row below: a
            // tile ends at y + 37, and the next row starts at y + 32.
            for (float y = 200; y > -40; y -= 40) {
              for (float x = -25; x < 210; x += 25) {
                brush.Box(x + 1, y - 6, 23, 46, 0x9090b0, 8);
                brush.Box(x + 1, y - 8, 23, 45, Shade(brush.Roll(.1f, .18f)), 8);
                brush.Box(x + 3, y - 6, 8, 41, 0xffffff, 4);
              }
            }
          }};
}

Picture Lawn() {
  return {"lawn", 2, 2, [](Brush& brush) {
            brush.Ground(0xf0f2ec);
            for (int i = 0; i < 420; ++i) {
              const Vector2 root{brush.Roll(-4, 204), brush.Roll(-4, 204)};
              const Paint blade = i % 2 ? 0xffffff : 0xdce6dc;
              for (const float lean : {-2.5f, 0.f, 2.5f}) {
                brush.Line({root, root + Vector2{lean, -brush.Roll(3, 6)}}, blade, 1.1f);
              }
            }
          }};
}

Picture Chequers() {
  return {"chequers", 2, 2, [](Brush& brush) {
            brush.Ground(0xffffff);
            for (float y = 0; y <= 200; y += 100) {
              for (float x = 0; x <= 200; x += 100) {
                // Diamonds centred on the edges are cut in half there and made whole by the next
                // copy. They reach 49 of the 50 units to their neighbour, which leaves a thin line
                // between them.
                brush.Shape({{x - 49, y}, {x, y - 49}, {x + 49, y}, {x, y + 49}}, 0xe4dcec);
                brush.Star(x + 50, y + 50, 9, 0xf0d090, 4);
              }
            }
          }};
}

Picture Coffer() {
  return {"coffer", 1, 1, [](Brush& brush) {
            brush.Ground(0xffffff);
            brush.Box(9, 9, 82, 82, 0xdcd0dc, 4);
            brush.Box(12, 12, 76, 76, 0xf0e8f0, 3);
            brush.Star(50, 50, 13, 0xf8d898, 4);
          }};
}

Picture Medallion() {
  return {"medallion", 4, 4, [](Brush& brush) {
            brush.Ground(0xe8e0e8);
            for (float turn = 0; turn < 360; turn += 15) {
              const Vector2 out{Cos(turn), Sin(turn)};
              brush.Dot(200 + out.X * 200, 200 + out.Y * 200, 25, 0xffffff);
              brush.Star(200 + out.X * 150, 200 + out.Y * 150, 8, 0xffffff, 4);
              brush.Oval(200 + out.X * 84, 200 + out.Y * 84, 38, 9, 0xffffff, turn);
            }
            // Drawn after the petals to cover their inner ends, and before the crescent that lies
            // on it.
            brush.Dot(200, 200, 62, 0xd8c8dc);
            brush.Crescent(200, 200, 40, 0xffffff);
          }};
}

Picture Slats() {
  return {"slats", 1, 1, [](Brush& brush) {
            brush.Ground(0x988890);
            for (float x = -12.5f; x < 110; x += 12.5f) {
              brush.Box(x + 1.2f, -10, 10.1f, 120, Shade(brush.Roll(0, .1f)));
            }
          }};
}

Picture Stripes() {
  return {"stripes", 1, 1, [](Brush& brush) {
            brush.Ground(0xffffff);
            for (float x = -25; x < 110; x += 25) brush.Box(x, -10, 12.5f, 120, 0xece4e8);
          }};
}

Picture Rails() {
  return {"rails", 1, 1, [](Brush& brush) {
            brush.Box(-9, -9, 120, 18, 0xffffff);
            brush.Box(-9, 86, 120, 7, 0xffffff);
            // Uprights stand 20 apart from -3, so the one at 97 is cut by the edge and continues
            // as the one at -3. No ground is painted, so the gaps stay open.
            for (float x = -3; x < 102; x += 20) brush.Box(x, 0, 6, 110, 0xffffff);
          }};
}

Picture Scallops() {
  return {"scallops", 1, 1, [](Brush& brush) {
            brush.Box(-9, -9, 120, 60, 0xffffff);
            // At 52 to each side of the middle the oval is a little wider than the picture, so
            // neighbouring scallops meet without a gap.
            brush.Oval(50, 48, 52, 50, 0xffffff);
          }};
}

}  // namespace Zorvan::Studio::Patterns
