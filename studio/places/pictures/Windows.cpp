/*
 * Paints the faces of windows, doors and a far tower. Each public function returns a Picture: a
 * name, a width and height, and a lambda that does the painting once it is handed a Brush.
 * Coordinates run to 100 for each unit of size, with y downwards, so a picture of 1 by 2 reaches
 * from 0 to 200. Day or night is asked of the Brush while it paints, not when the Picture is made.
 */
#include "studio/places/pictures/Windows.h"

#include "studio/places/Palette.h"

namespace Zorvan::Studio::Windows {

using namespace Palette;

namespace {

void Glass(Brush& brush, float x, float y, float width, float height, bool isLit) {
  if (isLit) return brush.Fade(x, y, width, height, 0xfff0b8, 0xffbc68);
  if (brush.IsNight) return brush.Fade(x, y, width, height, 0x35306c, 0x6a54a0);
  brush.Fade(x, y, width, height, 0x4a7cb8, 0xa8dcf0);
}

void Glints(Brush& brush, float x) {
  brush.Oval(x, 50, 90, 9, White.Faded(.22f), -57);
  brush.Oval(x + 22, 50, 90, 3, White.Faded(.22f), -57);
}

}  // namespace

// Kinds 0 to 3 are lit at night. The remainder by 3 picks the furnishing: 0 and 3 get curtains, 1
// and 4 a blind, 2 the cat, and 5 stays bare. The kind is part of the name, so that the panes can
// be told apart.
Picture Pane(int kind) {
  return {"pane " + std::to_string(kind), 1, 1, [kind](Brush& brush) {
            const bool isLit = brush.IsNight && kind < 4;
            const Paint frame = brush.IsNight ? 0x4a4066 : 0xf4f4fa;
            const Paint cloth = isLit ? 0xf0a060 : brush.IsNight ? 0x554a88 : 0xe4ecf4;
            brush.Ground(frame);
            Glass(brush, 4, 5, 92, 90, isLit);
            if (!brush.IsNight) Glints(brush, 30 + kind * 6);
            if (kind % 3 == 0) {
              brush.Shape({{4, 5}, {34, 5}, {16, 62}, {20, 95}, {4, 95}}, cloth);
              brush.Shape({{96, 5}, {66, 5}, {84, 62}, {80, 95}, {96, 95}}, cloth);
            }
            // The blind hangs lower for kind 4: kind 1 stops short of 32 and gets 4 slats, kind 4
            // stops short of 50 and gets 7.
            for (float y = 6; kind % 3 == 1 && y < 26 + kind * 6; y += 7) {
              brush.Box(4, y, 92, 5, cloth);
            }
            if (kind == 2) {  // a cat on the sill
              const Paint cat = isLit ? 0x7a4a40 : 0xfff4e4;
              brush.Oval(72, 86, 10, 12, cat);
              brush.Dot(72, 71, 8, cat);
              brush.Shape({{64, 70}, {65, 58}, {72, 66}, {79, 58}, {80, 70}}, cat);
            }
            brush.Box(48, 0, 4, 100, frame);
            brush.Box(4, 5, 92, 6, Ink.Faded(.25f));
          }};
}

Picture Lattice() {
  return {"lattice", 1, 1, [](Brush& brush) {
            brush.Ground(brush.IsNight ? 0xffd898 : 0xfff0d4);
            for (float at = -2; at < 102; at += 12.5f) {
              brush.Box(at, -9, 3.5f, 120, 0x5a382c);
              brush.Box(-9, at * 4 + 6, 120, 4, 0x5a382c);
            }
          }};
}

Picture Arched() {
  return {"arched window", 1, 2, [](Brush& brush) {
            const Paint frame = brush.IsNight ? 0x8a7aa0 : 0xfffaf0;
            brush.Dot(50, 50, 50, frame);
            brush.Box(0, 50, 100, 160, frame);
            brush.Dot(50, 50, 41, brush.IsNight ? 0xfff0b8 : 0x4a7cb8);
            Glass(brush, 9, 50, 82, 141, brush.IsNight);
            brush.Box(47, 5, 6, 190, frame);
            // The first bar covers the seam at y = 50, where the round top meets the straight
            // pane.
            for (const float y : {50, 98, 146}) brush.Box(5, y - 2, 90, 4, frame);
          }};
}

Picture Tower() {
  return {"tower", 2, 3, [](Brush& brush) {
            brush.Ground(brush.IsNight ? 0x4c428c : 0xffffff);
            for (float y = 7; y < 300; y += 25) {
              for (float x = 9; x < 190; x += 31.5f) {
                // Both rolls are made for each window by day and by night alike, so the choice of
                // paint below does not change how many are used up.
                const bool isLit = brush.Roll.Below(5) < 2;
                const Paint byDay = Paint(0x8ab4dc).Lighter(brush.Roll(0, .3f));
                brush.Box(x, y, 24, 13, !brush.IsNight ? byDay : isLit ? 0xffe0a0 : 0x3c347c);
              }
            }
          }};
}

Picture GlassDoor() {
  return {"glass door", 1, 2, [](Brush& brush) {
            brush.Ground(0x5a4450);
            brush.Fade(9, 8, 82, 150, 0xffe8b8, 0xe0a070);
            brush.Dot(50, 30, 9, White);
            brush.Oval(46, 84, 70, 7, White.Faded(.18f), -63);
            brush.Box(9, 166, 82, 26, 0x6c5460);
            brush.Box(78, 92, 5, 34, White, 2);
            brush.Box(20, 62, 54, 24, White, 4);
            brush.Text("営業中", 47, 74, 15, Red);
          }};
}

}  // namespace Zorvan::Studio::Windows
