/*
 * Paints plant cut-outs from loops of small ovals, lines and shapes. Each picture is a name, a
 * size and a painter that runs on a Brush; sizes count in hundreds of brush units, so a 2 by 2
 * picture is centred on (100, 100). Y grows downwards and later strokes cover earlier ones, so the
 * order of drawing decides what lies in front.
 */
#include "studio/places/pictures/Greenery.h"

#include "studio/kit/Kit.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio::Greenery {

namespace {

// One roll fills the three channels, so the grey brings no tint of its own into the colour it is
// used with.
Paint Grey(Brush& brush) {
  const float shade = brush.Roll(.86f, 1);
  return Color(shade, shade, shade);
}

// Turning 137.5 degrees per index keeps successive places from lining up, and the square root
// keeps them evenly dense from centre to rim. Index 64 lies 56 to 80 units out.
Vector2 InSpiral(Brush& brush, int index) {
  const float out = std::sqrt(1.f * index) * brush.Roll(7, 10);
  return {100 + Cos(index * 137.5f) * out, 100 + Sin(index * 137.5f) * out};
}

// Sets five petals 72 degrees apart, each with its long axis pointing outwards; `first` turns the
// whole flower.
void Flower(Brush& brush, Vector2 at, float size, Paint paint, float first = 0) {
  for (float turn = first; turn < first + 360; turn += 72) {
    brush.Oval(at.X + size * Cos(turn), at.Y + size * Sin(turn), size * .92f, size * .65f, paint,
               turn);
  }
}

}  // namespace

Picture Leaves() {
  return {"leaves", 2, 2, [](Brush& brush) {
            // Counting down paints the rim first, so that leaves nearer the centre overlap those
            // further out.
            for (int i = 75; i > 0; --i) {
              const Vector2 at = InSpiral(brush, i);
              const float turn = i * 137.5f + brush.Roll(-35, 35);
              brush.Oval(at.X, at.Y + 1.4f, 15.5f, 8, 0xb4bcb8, turn);
              brush.Oval(at.X, at.Y, 15, 7.5f, Grey(brush), turn);
            }
          }};
}

Picture Blossom() {
  return {"blossom", 2, 2, [](Brush& brush) {
            for (int i = 75; i > 0; --i) {
              const Vector2 at = InSpiral(brush, i);
              // A flower looks the same again after 72 degrees, so a wider range of turns would
              // add nothing.
              const float shade = brush.Roll(.9f, 1), turn = brush.Roll(0, 72);
              // Each lies in the shade of those above it.
              Flower(brush, at + Vector2{0, 1.6f}, 7.4f, Color(.97f, .76f, .83f), turn);
              Flower(brush, at, 6.5f, Color(1, shade, shade), turn);
              Flower(brush, at, 2.2f, Color(1, shade * .78f, shade * .82f), turn);
              brush.Dot(at.X, at.Y, 1.3f, 0xfff0b8);
            }
          }};
}

Picture Strands() {
  return {"strands", 1, 3, [](Brush& brush) {
            for (float x = 14; x < 95; x += 18) {
              const float length = brush.Roll(190, 290);
              for (float y = 8; y < length; y += 7) {
                // Y starts at 8 and grows by 7, so it is even and odd in turn and the leaves
                // change sides: 8 goes left, 15 goes right. An even step would put them all on one
                // side.
                const float side = static_cast<int>(y) % 2 ? 1 : -1;
                brush.Oval(x + side * 3 + 2 * Sin(y + x * 9), y, 10 - y / 80, 4 - y / 200,
                           Grey(brush), 90 - side * 28);
              }
            }
          }};
}

Picture Frond() {
  return {"frond", 1, 2, [](Brush& brush) {
            for (float y = 176; y > 10; y -= 9) {
              const float length = 6 + 21 * Sin(y * .85f);
              for (const float side : {-1, 1}) {
                brush.Oval(50 + side * length * .85f, y - length * .4f, length, 4.2f, Grey(brush),
                           -side * 28);
              }
            }
            // The stalk comes last to cover the inner ends of the leaflets, and runs past the
            // bottom edge at 200.
            brush.Line({{50, 205}, {50, 8}}, 0xf4f4d8, 4);
          }};
}

Picture BroadLeaf() {
  return {"broad leaf", 1, 2, [](Brush& brush) {
            brush.Oval(50, 84, 46, 72, 0xeeeeee);
            brush.Shape({{22, 28}, {50, 1}, {78, 28}}, 0xeeeeee);
            for (float y = 50; y < 150; y += 20) {
              brush.Line({{16, y - 20}, {50, y}, {84, y - 20}}, 0xffffe8, 1.6f);
            }
            brush.Line({{50, 205}, {50, 14}}, 0xffffe0, 4);
          }};
}

Picture Blades() {
  return {"blades", 1, 1, [](Brush& brush) {
            for (float x = 16; x < 86; x += 7) {
              const float tip = x + (x - 50) * .35f + brush.Roll(-5, 5);
              const float root = brush.Roll(88, 108);
              brush.Shape({{x - 5, root}, {tip, brush.Roll(4, 50)}, {x + 5, root}}, Grey(brush));
            }
          }};
}

Picture Flowers() {
  return {"flowers", 2, 1, [](Brush& brush) {
            for (float x = 14; x < 190; x += 9) {
              const float root = brush.Roll(86, 104);
              brush.Oval(x, root - 20, 24, 6, Paint(0x5cb060).Darker(brush.Roll(0, .3f)),
                         brush.Roll(55, 125));
            }
            for (int i = 0; i < 11; ++i) {
              const Vector2 head{18 + i * 16.4f, 16 + i % 3 * 17 + brush.Roll(0, 8)};
              brush.Line({{head.X * .9f + 10, 105}, head}, 0x4c9c54, 3);
              // Every fourth flower is white; for the others i % 4 of 1, 2 and 3 picks candy 3, 2
              // and 1.
              Flower(brush, head, 6.5f, i % 4 ? Palette::Candy(i % 4 * 3 % 4) : Palette::White);
              brush.Dot(head.X, head.Y, 3.5f, 0xfff0a0);
            }
          }};
}

Picture Bluebells() {
  return {"bluebells", 2, 1, [](Brush& brush) {
            for (float x = 16; x < 188; x += 7) {
              // No line where they come out of the ground.
              const float root = brush.Roll(84, 102);
              brush.Oval(x, root - 28, 30, 5, Paint(0x78c068).Darker(brush.Roll(0, .2f)),
                         brush.Roll(60, 120));
            }
            for (int i = 0; i < 34; ++i) {
              // Steps of 53 modulo 176 scatter the heads without using a place twice: 12, 65, 118,
              // 171, then 48.
              const float x = 12 + i * 53 % 176;
              // The sine lifts heads by up to 12 near the middle and by little at the sides, which
              // rounds the clump.
              const Vector2 head{x, brush.Roll(22, 70) - 12 * Sin(x * .9f)};
              brush.Line({{x * .9f + 10, 105}, head}, 0x68b060, 1.6f);
              Flower(brush, head, 4.6f, Paint(0x58a0ff).Lighter(brush.Roll(0, .55f)));
              brush.Dot(head.X, head.Y, 2.6f, Palette::White);
            }
          }};
}

Picture Petals() {
  return {"petals", 2, 2, [](Brush& brush) {
            for (int i = 0; i < 70; ++i) {
              // Starting at index 12 leaves the middle bare for at least 24 units around.
              const Vector2 at = InSpiral(brush, i + 12);
              brush.Oval(at.X, at.Y, 2.8f, 1.9f, Grey(brush), i * 50);
            }
          }};
}

}  // namespace Zorvan::Studio::Greenery
