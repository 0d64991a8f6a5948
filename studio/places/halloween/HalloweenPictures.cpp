/*
 * Paints the flat pictures of the place: carved faces, roof, door, window, epitaphs, bat, cobweb
 * and leaves. Each function returns a Picture made of a name, a width and height in units of 100
 * brush steps, and a lambda that does the painting. In the brush's space y grows downwards, and
 * later strokes cover earlier ones, so the order of calls is part of the drawing. Carve, Grin and
 * BatShape are shared by the painters below them.
 */
#include "studio/places/halloween/HalloweenPictures.h"

#include "studio/kit/Kit.h"

namespace Zorvan::Studio::Halloween {

namespace {

constexpr Paint Flame = 0xffd858, Ember = 0xff9c30;

// Fills the outline, then draws its rim. The line runs on past the start to the second corner, as
// in A B C A B, so that the first corner is joined like the others. It needs at least two corners.
void Carve(Brush& brush, const std::vector<Vector2>& corners) {
  brush.Shape(corners, Flame);
  std::vector<Vector2> rim = corners;
  rim.push_back(corners.front());
  rim.push_back(corners[1]);
  brush.Line(rim, Ember, 5);
}

// From the left end to the right, with teeth.
void Grin(Brush& brush, float y, float depth, int teeth) {
  // The outline goes right along the upper edge and comes back along the lower one, 26 corners in
  // all. Sin takes degrees, so both edges hang lowest in the middle: with y 108 and depth 76 they
  // lie at 142.2 and 186 there, but only 2 apart at the ends.
  std::vector<Vector2> corners;
  for (int i = 0; i <= 12; ++i) {
    const float way = i / 12.f, x = 50 + way * 200;
    corners.push_back({x, y + Sin(way * 180) * depth * .45f});
  }
  for (int i = 12; i >= 0; --i) {
    const float way = i / 12.f, x = 50 + way * 200;
    corners.push_back({x, y + Sin(way * 180) * depth + 2});
  }
  Carve(brush, corners);
  for (int tooth = 0; tooth < teeth; ++tooth) {
    // Spreads the teeth evenly without touching the ends: three stand at x 100, 150 and 200, and
    // the middle one grows from below.
    const float way = (tooth + 1.f) / (teeth + 1), x = 50 + way * 200;
    const bool isUpper = tooth % 2 == 0;
    const float edge = y + Sin(way * 180) * depth * (isUpper ? .45f : 1);
    // Either kind of tooth reaches 5 past its edge of the mouth, so that it covers the rim there
    // and seems to grow out of the skin.
    brush.Box(x - 10, isUpper ? edge - 5 : edge - depth * .26f, 20, depth * .26f + 5, 0xc8601c, 2);
  }
}

// The table holds the right half, from the top of the head to the tail. Its mirror image is added
// backwards, so the outline stays one unbroken round. The wing tip is at x 1, which makes size
// half the wingspan.
void BatShape(Brush& brush, Vector2 at, float size, Paint paint) {
  std::vector<Vector2> wing = {{0, -.1f},    {.12f, -.34f}, {.2f, -.12f}, {.5f, -.36f},
                               {1, -.16f},   {.78f, .02f},  {.66f, .3f},  {.46f, .1f},
                               {.28f, .34f}, {.14f, .16f},  {0, .4f}};
  std::vector<Vector2> corners;
  for (const Vector2 corner : wing) corners.push_back(at + corner * size);
  for (auto corner = wing.rbegin(); corner != wing.rend(); ++corner)
    corners.push_back(at + Vector2{-corner->X, corner->Y} * size);
  brush.Shape(corners, paint);
}

}  // namespace

// Kinds run from 0 to Faces - 1; each has its own eyes, while kinds 0 and 3 share a mouth. Another
// kind would get a nose and a grin but no eyes.
Picture PumpkinFace(int kind) {
  return {"pumpkin face " + std::to_string(kind), 3, 2, [kind](Brush& brush) {
            const float left = 92, right = 208;
            for (const float x : {left, right}) {
              // Points from either eye towards the nose, so one set of offsets serves both.
              const float inner = x < 150 ? 1 : -1;
              if (kind == 0) Carve(brush, {{x - 34, 78}, {x + inner * 8, 22}, {x + 34, 78}});
              if (kind == 1) {
                brush.Dot(x, 54, 32, Ember);
                brush.Dot(x, 54, 27, Flame);
                brush.Dot(x + inner * 6, 58, 11, 0xc8601c);
              }
              if (kind == 2) Carve(brush, {{x - 36, 62}, {x, 42}, {x + 36, 62}, {x, 74}});
              // One eye is open and the other winks. Comparing floats exactly works because x is a
              // copy of left or right.
              if (kind == 3 && x == left) Carve(brush, {{x - 34, 78}, {x - 6, 24}, {x + 34, 70}});
              if (kind == 3 && x == right)
                brush.Line({{x - 34, 66}, {x, 44}, {x + 34, 66}}, Flame, 13);
            }
            Carve(brush, {{138, 98}, {150, 78}, {162, 98}});
            if (kind == 1) {
              brush.Oval(150, 146, 34, 40, Ember);
              brush.Oval(150, 146, 28, 34, Flame);
            } else {
              Grin(brush, kind == 2 ? 120 : 108, kind == 2 ? 46 : 76, kind == 2 ? 1 : 3);
            }
          }};
}

Picture GhostFace() {
  return {"ghost face", 1, 1, [](Brush& brush) {
            for (const float x : {30.f, 70.f}) {
              brush.Oval(x, 38, 9, 13, 0x3c3468);
              brush.Dot(x + 3, 33, 3.5f, 0xffffff);
              // The cheeks go outwards, to 18 and 82, while the glints above sit on the same side
              // of both eyes.
              brush.Oval(x + (x < 50 ? -12 : 12), 58, 9, 5, 0xff9cc0);
            }
            brush.Oval(50, 66, 8, 10, 0x3c3468);
            brush.Oval(50, 72, 5, 4, 0xff8cb0);
          }};
}

Picture Shingles() {
  return {"shingles", 2, 3, [](Brush& brush) {
            brush.Ground(0x8c84a8);
            // From the bottom row up, because a shingle is 45 high but rows are only 30 apart:
            // each row must cover the top of the one beneath it. Rows and columns start at -1 and
            // run past the edge to leave no gaps there.
            for (int row = 10; row >= -1; --row) {
              for (int column = -1; column < 7; ++column) {
                // The dice are seeded by place, with the column wrapped at six. Columns -1 and 5
                // get the same shade, as do 0 and 6, so the picture meets itself when it is
                // repeated sideways.
                Dice roll((row + 12) * 31 + (column + 6) % 6);
                // Odd rows move half a shingle over; -1 & 1 is 1, so the row above the edge is
                // staggered too.
                const float x = column * 33.4f + (row & 1 ? 16.7f : 0), y = row * 30.f;
                brush.Box(x + 1, y - 8, 31.4f, 46, 0x746c94, 15);
                brush.Box(x + 1, y - 10, 31.4f, 45,
                          Color(1 - roll(0, .18f), .96f - roll(0, .16f), 1), 15);
                brush.Oval(x + 10, y + 20, 5, 9, Paint(0xffffff).Faded(.5f));
              }
            }
          }};
}

Picture PlankDoor() {
  return {"plank door", 1, 2, [](Brush& brush) {
            brush.Ground(0x5c3c44);
            // Planks 21 wide at steps of 23 let the dark ground show through as joints.
            for (float x = 4; x < 92; x += 23) brush.Box(x, 4, 21, 196, Paint(0xb87858), 3);
            for (const float y : {34.f, 150.f}) {
              brush.Box(4, y, 84, 9, 0x3c3450, 4);
              for (const float x : {14.f, 38.f, 62.f}) brush.Dot(x, y + 4.5f, 3, 0x9c94b8);
            }
            brush.Dot(50, 72, 19, 0x3c3450);
            brush.Dot(50, 72, 14, 0xffe08c);
            brush.Box(48, 56, 4, 32, 0x3c3450);
            brush.Box(34, 70, 32, 4, 0x3c3450);
            brush.Ring(78, 112, 6, 0xffd060, 4);
          }};
}

Picture MoonWindow() {
  return {"moon window", 2, 2, [](Brush& brush) {
            brush.Dot(100, 100, 98, 0x4c3c64);
            brush.Dot(100, 100, 86, 0xffc860);
            brush.Dot(92, 92, 70, 0xffe49c);
            BatShape(brush, {100, 104}, 56, 0x5c3c64);
            // The bars come last, so that the bat flies behind them.
            brush.Box(97, 14, 6, 172, 0x4c3c64);
            brush.Box(14, 97, 172, 6, 0x4c3c64);
          }};
}

Picture Epitaph(int kind) {
  return {"epitaph " + std::to_string(kind), 1, 1, [kind](Brush& brush) {
            // The words repeat after three kinds, though the picture's name keeps the full number.
            // A kind must not be negative, as -1 % 3 is -1 and would read before the table.
            constexpr const char* words[] = {"すやすや", "また来年", "ねむい…"};
            const Paint ink = 0x54506c;
            brush.Crescent(50, 28, 14, ink);
            brush.Text(words[kind % 3], 50, 58, 22, ink, 90);
            brush.Text(kind % 3 == 1 ? "SEE YOU" : "ZZZ…", 50, 82, 15, ink, 80);
          }};
}

Picture Bat() {
  return {"bat", 2, 1, [](Brush& brush) {
            BatShape(brush, {100, 50}, 92, 0x3c2c5c);
            for (const float x : {93.f, 107.f}) brush.Dot(x, 44, 4, 0xffe070);
          }};
}

Picture Cobweb() {
  return {"cobweb", 1, 1, [](Brush& brush) {
            const Paint thread = Paint(0xe8e4ff);
            for (int i = 0; i < 5; ++i) {
              const float turn = i * 22.5f;
              brush.Line({{2, 2}, {2 + Cos(turn) * 96, 2 + Sin(turn) * 96}}, thread, 1.8f);
            }
            for (float radius = 22; radius < 96; radius += 19) {
              std::vector<Vector2> arc;
              for (int i = 0; i <= 16; ++i) {
                // A thread lies at every 22.5 degrees, where Sin(turn * 8) is 0. Halfway between
                // two it is 1 or -1, which draws the arc a tenth nearer to the corner.
                const float turn = i * 5.625f, sag = 1 - .1f * std::abs(Sin(turn * 8));
                arc.push_back({2 + Cos(turn) * radius * sag, 2 + Sin(turn) * radius * sag});
              }
              brush.Line(arc, thread, 1.5f);
            }
          }};
}

Picture FallenLeaves() {
  return {"fallen leaves", 2, 2, [](Brush& brush) {
            constexpr Paint colours[] = {0xff9440, 0xf0643c, 0xffc850, 0xc8502c};
            for (int i = 0; i < 70; ++i) {
              // The square root spreads the leaves evenly over the disc; a plain roll would crowd
              // them in the middle. The 88 keeps them clear of the picture's edge.
              const float turn = brush.Roll(0, 360), far = std::sqrt(brush.Roll(0, 1)) * 88;
              brush.Oval(100 + Cos(turn) * far, 100 + Sin(turn) * far, 4.6f, 2.3f, colours[i % 4],
                         brush.Roll(0, 180));
            }
          }};
}

}  // namespace Zorvan::Studio::Halloween
