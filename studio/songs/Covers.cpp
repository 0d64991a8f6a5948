// A cover for each song of the Song House, small enough for a list: one thing that the song is
// about.
#include <cmath>
#include <numbers>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"

namespace Zorvan::Studio {
namespace {

// The scenes place most things by plain numbers on a square of 320, so another size here would not
// scale them.
constexpr float CoverSize = 320, Middle = CoverSize / 2;

// y grows downwards, so 90 degrees point down and 270 up: around {160, 178} with a radius of 112,
// 270 gives {160, 66}.
Vector2 OnCircle(Vector2 center, float radius, float degrees) {
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  return {center.X + radius * std::cos(angle), center.Y + radius * std::sin(angle)};
}

void Sky(Brush& brush, Paint top, Paint bottom) {
  brush.Fade(0, 0, CoverSize, CoverSize, top, bottom);
}

void Stars(Brush& brush, int count, float lowest = CoverSize) {
  for (int i = 0; i < count; ++i) {
    brush.Dot(brush.Roll(8, CoverSize - 8), brush.Roll(8, lowest), brush.Roll(1, 2.6f),
              Paint(0xffffff).Faded(brush.Roll(.4f, .95f)));
  }
}

// A line of waves across the picture, filled down to the bottom.
void Sea(Brush& brush, float y, float height, float length, float shift, Paint paint) {
  // The outline starts with the bottom corners, right then left, so that the wave from left to
  // right closes it without crossing. Steps of 8 end exactly on 320; a step that does not divide
  // the width would leave a gap at the right edge. A height of 0 gives flat water.
  std::vector<Vector2> shape{{CoverSize, CoverSize}, {0, CoverSize}};
  for (float x = 0; x <= CoverSize; x += 8)
    shape.push_back({x, y + height * std::sin((x + shift) / length * 6.28f)});
  brush.Shape(shape, paint);
}

void Lantern(Brush& brush, float x, float y, float size, Paint paint) {
  // The glow goes first, for the ovals are to lie on top of it.
  brush.Canvas.Shadow({x - size, y - size, size * 2, size * 2}, paint.Faded(.5f).Tint, size, size);
  brush.Oval(x, y, size * .8f, size, paint);
  brush.Oval(x, y, size * .35f, size * .95f, paint.Lighter(.45f));
  // Each band is moved up by half its thickness to centre it: with a size of 26 the middles lie
  // 25.5 above and below y.
  for (const float end : {-1.f, 1.f})
    brush.Box(x - size * .42f, y + end * size * .98f - size * .09f, size * .84f, size * .18f,
              0x4a2b3c, 3);
}

// Water with the lights of the evening on it, and the bridge over it.
void LightsOnTheWater(Brush& brush) {
  Sky(brush, 0x3b2a72, 0xf08a7a);
  for (int i = 0; i < 5; ++i) {
    const float x = 40 + i * 60;
    brush.Dot(x, 128, 9, 0xffe08a);
    brush.Box(x - 3, 134, 6, 38, 0x1d1740);
  }
  brush.Box(0, 164, CoverSize, 38, 0x1d1740);
  // Sea, drawn next, hides these below 204, which leaves only their tops, from 180 on, as arches.
  for (int i = 0; i < 3; ++i) brush.Oval(55 + i * 105, 208, 43, 28, 0x3d2f6c);
  Sea(brush, 204, 0, 100, 0, 0x2a2c66);
  // Uses the x of the lamps above, so that each reflection hangs under its lamp; it narrows from
  // 17 to 7 and fades from 0.9 to 0.4 on the way down.
  for (int i = 0; i < 5; ++i) {
    for (int wave = 0; wave < 6; ++wave)
      brush.Oval(40 + i * 60 + (wave % 2 ? 5 : -5), 216 + wave * 17, 17 - wave * 2, 4,
                 Paint(0xffc861).Faded(.9f - wave * .1f));
  }
}

void CountedStars(Brush& brush) {
  Sky(brush, 0x1a2358, 0x5967b8);
  Stars(brush, 60);
  brush.Crescent(210, 105, 62, 0xffe9a8);
  const std::vector<Vector2> counted{{50, 215}, {95, 178}, {140, 214}, {190, 196}, {245, 236}};
  // Comes before the stars, which cover its corners.
  brush.Line(counted, Paint(0xffffff).Faded(.5f), 3);
  for (const Vector2 one : counted) brush.Star(one.X, one.Y, 15, 0xffe066);
  brush.Oval(Middle, 330, 200, 50, 0x131a45);
}

void FirstTrain(Brush& brush) {
  Sky(brush, 0xff8a4a, 0xffe08f);
  brush.Dot(Middle, 176, 74, 0xfff6cf);
  // Eighteen rays, 20 degrees apart, open from 6 degrees wide to 10. The farthest corners lie 238
  // from the middle of the sun, so 240 just reaches past them.
  for (int i = 0; i < 18; ++i) {
    brush.Shape({OnCircle({Middle, 176}, 92, i * 20 - 3), OnCircle({Middle, 176}, 240, i * 20 - 5),
                 OnCircle({Middle, 176}, 240, i * 20 + 5), OnCircle({Middle, 176}, 92, i * 20 + 3)},
                Paint(0xffffff).Faded(.28f));
  }
  brush.Shape({{0, 320}, {128, 208}, {192, 208}, {320, 320}}, 0x5b3a4a);
  brush.Box(98, 92, 124, 158, 0xd8323c, 30);
  brush.Box(112, 112, 96, 56, 0x2b2540, 12);
  brush.Box(112, 112, 44, 56, 0x56639a, 12);
  for (const float x : {122.f, 198.f}) brush.Dot(x, 208, 13, 0xfff3a8);
  brush.Box(98, 184, 124, 8, 0xffffff);
}

void BlueSignal(Brush& brush) {
  Sky(brush, 0x0c6f94, 0x7fe0de);
  // The remainders make uneven roofs without dice: 0, 37, 14, 51, 28 and 5 below 130.
  for (int i = 0; i < 6; ++i)
    brush.Box(i * 58 - 6, 130 + (i * 37) % 60, 48, 200, Paint(0x07506f).Faded(.75f), 4);
  brush.Box(116, 40, 88, 210, 0x17304a, 44);
  brush.Box(153, 250, 14, 80, 0x17304a);
  brush.Dot(Middle, 88, 29, 0x3c5670);
  brush.Dot(Middle, 146, 29, 0x3c5670);
  // Centred on the lit lamp at {160, 204}, and drawn before it so that the lamp lies on its glow.
  brush.Canvas.Shadow({110, 154, 100, 100}, Paint(0x8ffcff).Faded(.9f).Tint, 60, 50);
  brush.Dot(Middle, 204, 30, 0x7ff7ff);
  brush.Dot(152, 196, 9, 0xffffff);
}

void GoldfishAndFireworks(Brush& brush) {
  Sky(brush, 0x2b1650, 0x7a2f78);
  constexpr Paint sparks[] = {0xffd35c, 0xff7fa0, 0x8fe4ff};
  const Vector2 bursts[] = {{92, 84}, {222, 66}, {164, 140}};
  for (int burst = 0; burst < 3; ++burst) {
    for (int ray = 0; ray < 16; ++ray) {
      // Each burst is 9 wider than the one before, and odd rays are 12 longer: in the second burst
      // they end at 43 and 55.
      const float angle = ray * 22.5f, far = 34 + (burst * 9) % 20 + (ray % 2) * 12;
      brush.Line({OnCircle(bursts[burst], 12, angle), OnCircle(bursts[burst], far, angle)},
                 sparks[burst], 4);
      const Vector2 end = OnCircle(bursts[burst], far + 7, angle);
      brush.Dot(end.X, end.Y, 3, sparks[burst]);
    }
  }
  Sea(brush, 214, 5, 110, 0, 0x2f66b8);
  // The tail comes before the body, which covers its tip at {196, 262}.
  brush.Shape({{196, 262}, {256, 226}, {246, 264}, {258, 300}}, 0xff8a5c);
  brush.Oval(154, 262, 56, 32, 0xff5a3c);
  brush.Oval(150, 252, 36, 14, Paint(0xffffff).Faded(.3f));
  brush.Dot(120, 256, 9, 0xffffff);
  brush.Dot(118, 256, 5, 0x20142f);
  brush.Shape({{150, 290}, {180, 312}, {176, 282}}, 0xff8a5c);
}

void OneRoofInTheRain(Brush& brush) {
  Sky(brush, 0x55708a, 0xa9c3c8);
  for (int i = 0; i < 70; ++i) {
    const float x = brush.Roll(-10, CoverSize), y = brush.Roll(-10, CoverSize);
    brush.Line({{x, y}, {x - 7, y + 26}}, Paint(0xffffff).Faded(.45f), 2.5f);
  }
  std::vector<Vector2> roof;
  // 180 to 360 is the upper half of the circle, from {48, 178} over {160, 66} to {272, 178}; the
  // ribs start at that top.
  for (int degrees = 180; degrees <= 360; degrees += 10)
    roof.push_back(OnCircle({Middle, 178}, 112, degrees));
  brush.Shape(roof, 0xf2b632);
  for (int i = -1; i <= 1; ++i) brush.Line({{Middle, 66}, {Middle + i * 56.f, 178}}, 0xc98a14, 4);
  brush.Line({{Middle, 60}, {Middle, 262}, {170, 276}, {184, 264}}, 0x4d3a34, 8);
  for (const float side : {-1.f, 1.f}) {
    const Paint coat = side < 0 ? 0xd7566a : 0x3f6fb0;
    brush.Box(Middle + side * 46 - 24, 232, 48, 100, coat, 22);
    brush.Dot(Middle + side * 46, 208, 24, side < 0 ? Paint(0x5a3528) : Paint(0x2c2430));
    // The faces sit 3 nearer the middle than the hair, so the two turn to each other.
    brush.Oval(Middle + side * 43, 215, 18, 17, 0xffdfc4);
  }
}

void MidnightRocket(Brush& brush) {
  Sky(brush, 0x19124a, 0x6b3fb4);
  Stars(brush, 50);
  brush.Dot(254, 74, 34, 0xffe7a3);
  brush.Ring(254, 74, 50, Paint(0xffb3d9).Faded(.8f), 6);
  brush.Shape({{110, 250}, {128, 200}, {128, 262}}, 0xff5b8c);
  brush.Shape({{210, 250}, {192, 200}, {192, 262}}, 0xff5b8c);
  brush.Oval(Middle, 170, 44, 104, 0xf7f4ff);
  brush.Shape({{126, 106}, {Middle, 40}, {194, 106}}, 0xff5b8c);
  brush.Dot(Middle, 150, 25, 0x7de3ff);
  brush.Ring(Middle, 150, 27, 0x4c3b8c, 7);
  // Drawn over the hull, whose lower end is at 274, so that the flame starts on it; the tip at 326
  // runs out of the picture.
  brush.Shape({{138, 268}, {Middle, 326}, {182, 268}}, 0xffb02e);
  brush.Shape({{148, 268}, {Middle, 300}, {172, 268}}, 0xfff2a0);
}

void LetterOverTheSea(Brush& brush) {
  Sky(brush, 0xf9d9c2, 0xfff3e0);
  // From the farthest to the nearest, as each one fills everything below its line. Lengths and
  // shifts differ, so the crests don't stand in line.
  Sea(brush, 206, 9, 130, 0, 0x6fb7c9);
  Sea(brush, 240, 9, 110, 50, 0x4a97b2);
  Sea(brush, 278, 8, 120, 20, 0x2f7699);
  brush.Box(68, 92, 184, 124, 0xffffff, 8);
  brush.Frame(68, 92, 184, 124, 0xd7b9a0, 4, 8);
  brush.Line({{72, 98}, {Middle, 162}, {248, 98}}, 0xd7b9a0, 5);
  // Five wedges of 26 degrees around 270, straight up, meet edge to edge from 205 to 335. For i =
  // -1 the remainder is -1, which still counts as true, so the colours alternate on both sides.
  for (int i = -2; i <= 2; ++i) {
    brush.Shape({{Middle, 190},
                 OnCircle({Middle, 190}, 36, 270 + i * 26 - 13),
                 OnCircle({Middle, 190}, 36, 270 + i * 26 + 13)},
                i % 2 ? Paint(0xff9d8a) : Paint(0xf47c6c));
  }
}

void LongWayHome(Brush& brush) {
  Sky(brush, 0xf3b562, 0xfbe3a6);
  brush.Dot(232, 92, 38, 0xfff7d8);
  brush.Oval(60, 220, 190, 84, 0x7d9a52);
  brush.Oval(270, 236, 170, 76, 0x68873f);
  brush.Box(0, 232, CoverSize, 90, 0x587636);
  // Down the right edge, then back up the left: in another order the outline could cross itself.
  // The band widens from 16 at the top to 166 at the bottom, which gives it depth.
  brush.Shape({{150, 176},
               {166, 176},
               {206, 214},
               {150, 250},
               {250, 320},
               {84, 320},
               {92, 250},
               {168, 212}},
              0x6cb6d8);
  for (const float x : {224.f, 252.f}) {
    brush.Box(x - 9, 252, 18, 40, x < 240 ? Paint(0xb4433c) : Paint(0x34548c), 8);
    brush.Dot(x, 243, 10, 0x4a2f24);
  }
}

void TwoLeftShoes(Brush& brush) {
  Sky(brush, 0xf25f4c, 0xffb38a);
  for (int i = 0; i < 5; ++i) {
    for (int j = 0; j < 5; ++j) {
      if ((i + j) % 2) brush.Box(i * 64, j * 64, 64, 64, Paint(0xffffff).Faded(.12f));
    }
  }
  // One drawing at two places, not mirrored, makes both shoes for the same foot.
  for (const Vector2 at : {Vector2{48, 84}, Vector2{116, 190}}) {
    brush.Box(at.X, at.Y, 66, 62, 0x27233f, 14);
    brush.Oval(at.X + 98, at.Y + 46, 64, 28, 0x27233f);
    brush.Box(at.X, at.Y + 58, 160, 16, 0xfff3dc, 8);
    brush.Box(at.X + 6, at.Y + 6, 54, 10, 0xffd35c, 5);
    for (int lace = 0; lace < 3; ++lace)
      brush.Line({{at.X + 66 + lace * 16.f, at.Y + 16 + lace * 5.f},
                  {at.X + 80 + lace * 16.f, at.Y + 34 + lace * 3.f}},
                 0xffffff, 5);
  }
}

void LastBus(Brush& brush) {
  Sky(brush, 0x0f1a34, 0x2e4470);
  // Down to 90 only, as the roof of the bus begins at 96.
  Stars(brush, 20, 90);
  brush.Box(24, 96, 272, 150, 0x2d8a86, 26);
  for (int i = 0; i < 4; ++i) {
    brush.Box(42 + i * 61, 118, 52, 62, 0xffdf8e, 8);
    if (i == 3) continue;
    brush.Dot(68 + i * 61, 150, 12, 0x3a2b3e);
    brush.Box(53 + i * 61, 160, 30, 20, 0x3a2b3e, 8);
  }
  brush.Box(24, 196, 272, 10, 0xf5efe0);
  for (const float x : {86.f, 234.f}) {
    brush.Dot(x, 248, 28, 0x10131f);
    brush.Dot(x, 248, 11, 0x8f9bb0);
  }
  brush.Dot(286, 222, 9, 0xfff7c8);
  for (int i = 0; i < 5; ++i) brush.Box(i * 70 - 10, 292, 42, 7, Paint(0xffffff).Faded(.6f), 3);
}

void SundaySlippers(Brush& brush) {
  Sky(brush, 0xbfe3d0, 0xf3f6df);
  brush.Oval(Middle, 232, 150, 62, 0xf6c8a8);
  brush.Oval(Middle, 232, 118, 46, 0xfbdcc4);
  for (const float side : {-1.f, 1.f}) {
    const float x = Middle + side * 46;
    // side flips the sign of the last argument as well as the place, so one loop draws a mirrored
    // pair. The parts overlap and must keep their order.
    brush.Oval(x, 188, 36, 76, 0x7b8fd0, side * 8);
    brush.Oval(x, 214, 26, 46, 0xdfe5fb, side * 8);
    brush.Oval(x, 150, 37, 38, 0x5f74bd, side * 8);
    brush.Dot(x, 138, 14, 0xffffff);
  }
  brush.Dot(262, 70, 30, 0xffd97a);
}

void CarriedLanterns(Brush& brush) {
  Sky(brush, 0x14213f, 0x4b3f70);
  Stars(brush, 30, 120);
  brush.Oval(80, 336, 210, 90, 0x141b33);
  brush.Oval(270, 340, 170, 80, 0x101628);
  constexpr Paint lights[] = {0xff8a3c, 0xffb74a, 0xff6a5c, 0xffcf5a, 0xff9a44};
  for (int i = 0; i < 5; ++i) {
    // .785 is an eighth of a turn, so the lanterns stand in an arch: y is 176, 126.5, 106, 126.5
    // and 176.
    const float x = 44 + i * 58, y = 176 - 70 * std::sin(i * .785f);
    brush.Line({{x, y}, {x, 262}}, 0x241d33, 4);
    Lantern(brush, x, y, 26, lights[i]);
  }
}

void TinCanTelephone(Brush& brush) {
  Sky(brush, 0x8fd3f4, 0xe6f7d2);
  brush.Oval(40, 312, 150, 70, 0x8cc152);
  brush.Oval(280, 316, 150, 70, 0x74ab3e);
  std::vector<Vector2> string;
  for (int i = 0; i <= 20; ++i) {
    const float way = i / 20.f;
    // The sag is deepest halfway, 190 / 4 = 47.5, and 0 at both ends, where only the ripple is
    // left. The ends at 88 and 232 lie beneath the cans, which are drawn afterwards.
    string.push_back({88 + way * 144, 150 + 190 * way * (1 - way) + 6 * std::sin(way * 20)});
  }
  brush.Line(string, 0xd0574a, 5);
  for (const float x : {66.f, 254.f}) {
    brush.Box(x - 34, 102, 68, 92, 0xb9c4cf, 8);
    brush.Box(x - 34, 124, 68, 44, x < Middle ? Paint(0xff7f6e) : Paint(0x4f8fe0));
    brush.Oval(x, 104, 34, 10, 0xe4ebf1);
    brush.Oval(x, 104, 25, 6, 0x7c8894);
  }
}

struct Cover {
  int Number;
  void (*Draw)(Brush& brush);
};
// A new scene needs a row here as well as its function, and a Number of its own, since that alone
// tells the files apart.
constexpr Cover Covers[] = {{1001, LightsOnTheWater},
                            {1002, CountedStars},
                            {1003, FirstTrain},
                            {1004, BlueSignal},
                            {1005, GoldfishAndFireworks},
                            {1006, OneRoofInTheRain},
                            {1007, MidnightRocket},
                            {1008, LetterOverTheSea},
                            {1010, LongWayHome},
                            {1011, TwoLeftShoes},
                            {1012, LastBus},
                            {1013, SundaySlippers},
                            {1014, CarriedLanterns},
                            {1015, TinCanTelephone}};

const Commission covers("songs/covers", [](Work& work) {
  for (const Cover& cover : Covers) {
    // A picture for each cover, so that nothing carries over from the one before; each scene also
    // starts with Sky, which paints the whole square.
    Painter painter(static_cast<int>(CoverSize), static_cast<int>(CoverSize));
    Brush brush(painter, work.Roll);
    cover.Draw(brush);
    work.Write("Maps/karaoke/cover_" + std::to_string(cover.Number) + ".png",
               painter.ToTexture()->EncodePng());
  }
});

}  // namespace
}  // namespace Zorvan::Studio
