/*
 * Paints the signs and printed surfaces of the streets: boards, posters, cloth, clocks and covers.
 * Each function returns a Picture whose painter runs later, so texts and advert data are captured
 * by value. Painters work from the ground up, and those that paint no ground leave the rest of the
 * picture bare. MoonFace and PaintDial hold what would otherwise be drawn in more than one way or
 * place.
 */
#include "studio/places/pictures/Signs.h"

#include "studio/kit/Kit.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio::Signs {

using namespace Palette;

namespace {

// The city's mascot: a round moon with a face.
void MoonFace(Brush& brush, float x, float y) {
  brush.Dot(x, y, 52, 0xffe27a);
  // A side of -1 and 1 mirrors the eyes and cheeks about x.
  for (const float side : {-1, 1}) {
    brush.Oval(x + side * 17, y - 6, 5, 8, Ink);
    brush.Oval(x + side * 32, y + 11, 9, 5, 0xffa890);
  }
  brush.Oval(x, y + 14, 10, 8, 0xe8506a);
}

void PaintDial(Brush& brush) {
  brush.Dot(50, 50, 49, 0xc89a48);
  brush.Dot(50, 50, 43, Cream);
  // Twelve marks, 30 degrees apart, each turned to point at the centre.
  for (float turn = 0; turn < 360; turn += 30) {
    brush.Oval(50 + 35 * Cos(turn), 50 + 35 * Sin(turn), 4, 1.6f, Ink, turn);
  }
}

}  // namespace

Picture Board(std::string name, std::string english, Paint ground, Paint ink) {
  return {"board " + english, 4, 1, [=](Brush& brush) {
            brush.Ground(ground);
            brush.Frame(4, 4, 392, 92, ink.Faded(.6f), 2, 6);
            brush.Text(name, 200, 39, 52, ink, 360);
            brush.Text(english, 200, 80, 18, ink, 360);
          }};
}

Picture Letters(std::string text, int width) {
  // A unit of width is 100 across, so a width of 3 centres the text at 150 and passes 288 to it,
  // just short of the full 300.
  return {"letters " + text, width, 1,
          [=](Brush& brush) { brush.Text(text, width * 50, 48, 84, White, width * 96); }};
}

Picture Poster(int kind) {
  struct Advert {
    const char* Title;
    const char* Line;
    Paint Top, Bottom, Ink;
  };
  // The size ties the list to Posters: more entries than that do not compile.
  static constexpr Advert adverts[Posters] = {
      {"星まつり", "LANTERN HALL LIVE", 0x4b3cc0, 0xff8fb0, White},
      {"月ソーダ", "MOON SODA", 0x35c2e8, 0xc8f7d8, 0x25569e},
      {"うたおう", "SING AT THE SONG HOUSE", 0xff7c98, 0xffd890, 0x8a2c60}};
  // The kind is used as an index without a check, so it has to lie between 0 and Posters - 1.
  return {"poster " + std::to_string(kind), 3, 2, [advert = adverts[kind]](Brush& brush) {
            brush.Ground(White);
            brush.Fade(4, 4, 292, 192, advert.Top, advert.Bottom);
            for (int i = 0; i < 22; ++i) {
              // Height goes by index, from 16 to 184, so the stars spread evenly down the poster
              // while their x is left to chance.
              brush.Star(brush.Roll(14, 286), 16 + i * 8, 7, Candy(i).Lighter(.4f).Faded(.8f));
            }
            MoonFace(brush, 66, 82);
            brush.Text(advert.Title, 206, 82, 44, White, 168);
            brush.Text(advert.Line, 150, 164, 26, advert.Ink, 270);
          }};
}

Picture Banner() {
  return {"banner", 1, 2, [](Brush& brush) {
            brush.Ground(Violet);
            brush.Fade(-10, 0, 120, 210, Violet, 0xe888c8);
            brush.Crescent(50, 52, 30, 0xffe27a);
            brush.Star(66, 42, 8, White);
            for (float y = 150; y < 215; y += 13) {
              // The step of 13 makes y even and odd in turn, which shifts every other row by 17,
              // half the spacing: 150 starts at 0 and 163 at 17. Each row covers the lower part of
              // the one above, leaving overlapping waves.
              for (float x = static_cast<int>(y) % 2 * 17; x < 120; x += 34) {
                brush.Dot(x, y + 14, 17, White);
                brush.Dot(x, y + 14, 13, 0x58a8e8);
              }
            }
            brush.Text("みなも", 50, 114, 27, White);
          }};
}

Picture Curtain() {
  return {"curtain", 3, 1, [](Brush& brush) {
            brush.Box(-9, -9, 320, 34, 0xa8a8b8);
            // Panels 97 wide stand 100 apart, which leaves slits of 3 between them; the band above
            // joins them.
            for (const float x : {1, 101, 201}) {
              brush.Box(x, 0, 97, 98, 0xa8a8b8);
              brush.Box(x, 84, 97, 5, White);
            }
            brush.Ring(150, 44, 29, White, 5);
            brush.Crescent(150, 44, 18, White);
            brush.Text("味", 50, 44, 44, White);
            brush.Text("処", 250, 44, 44, White);
          }};
}

Picture Lantern() {
  return {"lantern", 1, 1, [](Brush& brush) {
            brush.Ground(0x40344c);
            brush.Fade(-9, 15, 120, 35, 0xe8d0c0, White);
            // Mirrors the fade above and overlaps it by half a unit, so the lantern is brightest
            // across the middle. The dark ground stays visible as a cap at either end.
            brush.Fade(-9, 49.5f, 120, 35, White, 0xe8d0c0);
            for (float y = 22; y < 84; y += 7)
              brush.Box(-9, y, 120, .9f, Paint(0xa06040).Faded(.3f));
          }};
}

Picture Drinks() {
  return {"drinks", 1, 1, [](Brush& brush) {
            brush.Ground(0xeaf8ff);
            for (int i = 0; i < 21; ++i) {
              // Seven to a row in three rows. The division is in whole numbers, which keeps a row
              // level: i = 8 gives x 19 and y 39.
              const float x = 6 + i % 7 * 13, y = 8 + i / 7 * 31;
              brush.Box(x, y, 9, 18, Candy(brush.Roll.Below(6)).Darker(.15f), 3);
              brush.Box(x + 3, y - 3, 3, 4, Ink);
              brush.Box(x - 2, y + 19, 13, 6, Ink);
              brush.Box(x + 2, y + 21, 5, 2, 0x7ff0ff);
            }
          }};
}

Picture Cooler() {
  return {"cooler", 1, 1, [](Brush& brush) {
            brush.Ground(0xf0f0f0);
            brush.Box(74, 20, 18, 10, 0x9aa0b0);
            // Ovals shrink from 28 by 40 to 4 by 5.8 in alternating greys, so each leaves a ring
            // of the one before. An eighth would have no width.
            for (int i = 0; i < 7; ++i) {
              brush.Oval(38, 50, 28 - i * 4, 40 - i * 5.7f, i % 2 ? 0xc8ccd4 : 0x8a90a4);
            }
          }};
}

Picture Dial() {
  return {"dial", 1, 1, PaintDial};
}

Picture TeatimeClock() {
  return {"teatime clock", 1, 1, [](Brush& brush) {
            PaintDial(brush);
            brush.Box(48, 20, 4, 32, Ink, 2);
            // The long hand points straight up and this one 29 degrees below the horizontal on the
            // right, which reads as four o'clock.
            brush.Oval(59, 55, 13, 2.6f, Ink, 29);
          }};
}

Picture Manhole() {
  return {"manhole", 1, 1, [](Brush& brush) {
            brush.Dot(50, 50, 49, 0x6c6880);
            brush.Dot(50, 50, 42, 0x5470b0);
            brush.Crescent(48, 44, 24, 0xf0d078);
            // With radius 9 the outer rings end about 41.6 from the centre, just inside the blue
            // disc of 42.
            for (const float x : {28, 50, 72}) brush.Ring(x, 74, 9, 0xa8d8f0, 3);
            brush.Ring(50, 50, 43, 0x8c88a0, 4);
          }};
}

Picture StarChart() {
  return {"star chart", 4, 4, [](Brush& brush) {
            brush.Dot(200, 200, 199, 0xffe9a8);
            brush.Dot(200, 200, 194, 0x3c3c98);
            brush.Dot(200, 200, 166, 0x4c50b4);
            for (const float radius : {166, 108, 52}) brush.Ring(200, 200, radius, 0xc8b890, 1.5f);
            for (float turn = 0; turn < 360; turn += 30) {
              brush.Star(200 + 180 * Cos(turn), 200 + 180 * Sin(turn), 9, 0xffe9a8, 4);
              std::vector<Vector2> figure;
              for (float out = 66; out < 160; out += 22) {
                // A figure strays at most 11 degrees from the middle of its 30 degree sector, so
                // neighbouring figures keep at least 8 degrees apart.
                const float way = turn + brush.Roll(-11, 11);
                figure.push_back({200 + out * Cos(way), 200 + out * Sin(way)});
              }
              // Lines before stars, so that the dots cover the joints.
              brush.Line(figure, 0x9cb4f0, 1.2f);
              for (const Vector2 star : figure) brush.Dot(star.X, star.Y, brush.Roll(2, 4), Cream);
            }
            brush.Star(200, 200, 44, 0xffe9a8, 4);
          }};
}

}  // namespace Zorvan::Studio::Signs
