// The signs of the ranks, from a plain E to an SSS with wings, rays and a crown; and the night that
// lies behind them.
#include "studio/frame/Work.h"
#include "studio/papercuts/Halloween.h"

namespace Zorvan::Studio {
namespace {

using namespace PaperNight;

// Cuts the emblems of the ranks and two night backdrops out of layered paper and writes each sheet
// as a PNG. Emblem builds its sheet from back to front, so the order of its cuts decides what
// covers what. The drawing sits in lambdas held by static Commission objects; each is handed a
// Work, which takes the finished files and lends the dice for the street's pumpkins.
constexpr int EmblemSize = 480;
constexpr Vector2 Heart{EmblemSize / 2.f, EmblemSize / 2.f + 12};

struct Grade {
  const char* Letters;
  Paint Ground, Edge;
  // Compared with thresholds, so a higher grade keeps the layers of the lower ones: 1 adds the
  // dots, 2 the wings and a sparkle, 3 the rays. Only 4 swaps something, putting a crown where the
  // sparkle was.
  int Splendour;
};

// A bat's, with a bow from tip to tip.
void Wings(Paper& paper, Paint paint) {
  constexpr Vector2 tips[] = {{1.06f, -.84f}, {1.1f, -.2f}, {.94f, .34f}, {.5f, .62f}};
  Paper::Outline wing{{0, .1f}, {.3f, -.5f}, {.66f, -.72f}};
  for (int i = 0; i < 3; ++i) {
    // The midpoint of two tips, pulled towards (0, 0), is the control point that hollows the edge
    // between them: (1.08, -.52) becomes about (.80, -.38).
    const Vector2 bow = Vector2::Lerp(tips[i], tips[i + 1], .5f) * .74f;
    for (int step = 0; step <= 8; ++step) {
      const float t = step / 8.f;
      // Nested Lerps give a quadratic curve that starts and ends exactly on the tips.
      wing.push_back(
          Vector2::Lerp(Vector2::Lerp(tips[i], bow, t), Vector2::Lerp(bow, tips[i + 1], t), t));
    }
  }
  for (const float side : {-1.f, 1.f}) {
    // The negative width mirrors the same outline for the left wing.
    const Vector2 size{side * 212, 212};
    paper.Cut(Paper::At(wing, Heart, size), paint, 9);
    for (const Vector2 tip : tips) {
      paper.Ink.Line(Paper::At({{.2f, -.1f}, tip * .96f}, Heart, size), paint.Lighter(.3f), 4);
    }
  }
}

void Emblem(Work& work, const Grade& grade, const std::string& name) {
  Paper paper(EmblemSize, EmblemSize);
  if (grade.Splendour >= 3) {
    paper.Cut(Paper::At(Paper::Burst(20, .8f), Heart, 222), Glow.Mixed(Lantern, .2f), 8);
  }
  if (grade.Splendour >= 2) Wings(paper, Violet);
  paper.Cut(Paper::At(Paper::Petals(16, .08f), Heart, 172), grade.Edge, 10);
  paper.Disc(Heart, 148, grade.Ground, 6);
  // Smaller and 10 higher than the disc below, so the darker ground shows 8 wide at the top and 28
  // at the bottom.
  paper.Disc(Heart + Vector2{0, -10}, 130, grade.Ground.Lighter(.14f), 0);
  if (grade.Splendour >= 1) {
    for (int i = 0; i < 12; ++i) {
      // A one-point outline lets At do the trigonometry. The 15 degrees keep the dots off the very
      // top and bottom, and 140 + 7 stays inside the ground's 148.
      const Paper::Outline place = Paper::At({{0, -1}}, Heart, 140, i * 30.f + 15);
      paper.Disc(place[0], 7, Glow, 2);
    }
  }
  const bool isShort = std::string_view(grade.Letters).size() == 1;
  paper.Letters(grade.Letters, Heart + Vector2{0, -6},
                {.Size = isShort ? 200.f : 170.f,
                 .RimWidth = 14,
                 .Width = 236,
                 .Swing = isShort ? 0.f : 5.f});
  if (grade.Splendour >= 4) {
    Crown(paper, {Heart.X, 62}, 58);
  } else if (grade.Splendour >= 2) {
    Sparkle(paper, {Heart.X, 62}, 40, Glow);
  }
  Pumpkin(paper, {Heart.X - 122, Heart.Y + 132}, 44, Lantern, grade.Splendour > 0);
  Pumpkin(paper, {Heart.X + 122, Heart.Y + 132}, 44, Lantern, grade.Splendour > 0);
  work.Write("Halloween/Halloween2023/Result/rank_" + name + ".png", paper.ToPng());
}

const Commission emblems("papercuts/ranks", [](Work& work) {
  Emblem(work, {"E", 0x6d6484, 0x9a92b0, 0}, "e");
  Emblem(work, {"D", 0x4c7a48, 0x86b870, 0}, "d");
  Emblem(work, {"C", 0x2c7f8c, 0x64c0c4, 0}, "c");
  Emblem(work, {"B", 0x3a5cc4, 0x86a8ff, 1}, "b");
  Emblem(work, {"A", 0xb43a8c, 0xff8ec8, 1}, "a");
  Emblem(work, {"S", 0xd9481e, 0xffb04a, 2}, "s");
  Emblem(work, {"SS", 0xc42a3c, 0xffcf5a, 3}, "ss");
  Emblem(work, {"SSS", 0x5a2aa8, 0xffe27a, 4}, "sss");
});

// The end of the street, seen from afar: wide enough for a window that lies.
const Commission night("papercuts/night", [](Work& work) {
  constexpr int Width = 2600, Height = 620;
  Paper paper(Width, Height);
  Street(paper, -40, Width + 40, Height - 120, 420, Paint(0x3c2470));
  paper.Cut(
      {{0, Height}, {0, 520}, {500, 486}, {1200, 520}, {1900, 480}, {2600, 516}, {2600, Height}},
      Night, 12);
  for (int i = 0; i < 18; ++i) {
    // The last one stands at 60 + 17 * 146 = 2542, so even a roll of 30 keeps its middle within
    // the 2600.
    const float x = 60 + i * 146.f + work.Roll(-30, 30);
    Pumpkin(paper, {x, 540 + work.Roll(0, 36)}, work.Roll(26, 50),
            Lantern.Mixed(Glow, work.Roll(0, .4f)), !work.Roll.OneIn(3));
  }
  work.Write("Halloween/Halloween2023/Result/street.png", paper.ToPng());

  Paper sky(560, 420);
  Moon(sky, {300, 200}, 120);
  sky.Cut(Paper::At(Paper::Bat(), {190, 150}, 84, -12), Night, 8);
  sky.Cut(Paper::At(Paper::Bat(), {432, 292}, 56, 10), Night, 6);
  sky.Cut(Paper::At(Paper::Bat(), {84, 300}, 40, 6), Dusk, 5);
  work.Write("Halloween/Halloween2023/Result/moon.png", sky.ToPng());
});

}  // namespace
}  // namespace Zorvan::Studio
