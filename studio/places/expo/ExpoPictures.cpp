// What menus show of the Expo: its stamps, the binder, badges, the newspaper, and what its screens
// show while no film runs.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"
#include "studio/places/expo/Expo.h"
#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio::Expo {
namespace {

constexpr Paint White = 0xffffff, Paper = 0xfffaf0, Navy = 0x2c3c78;

// Draws one picture in memory and writes it as a PNG. Coordinates are pixels here, from 0 to the
// given width and height. The callback is done before this returns, so callers may capture by
// reference.
void Save(Work& work, const std::string& path, int width, int height,
          const std::function<void(Brush&)>& draw) {
  Painter painter(width, height);
  Brush brush(painter, work.Roll);
  draw(brush);
  work.Write(path, painter.ToTexture()->EncodePng());
}

// One wave is nine times its size long: a size of 8 swings 8 up and down and repeats after 72
// pixels. The phase hangs on x itself, not on the start, so stacked waves keep in step. The size
// must not be 0.
void Waves(Brush& brush, float from, float to, float y, Paint paint, float line, float size) {
  std::vector<Vector2> wave;
  for (float x = from; x <= to; x += 4) wave.push_back({x, y + size * Sin(x * 360 / (size * 9))});
  brush.Line(wave, paint, line);
}

// A rubber stamp: a scalloped ring around a motif, in one ink.
void Stamp(Brush& brush, Paint ink, const char* name,
           const std::function<void(Brush&, Paint)>& motif) {
  // The 24 dots sit about 28 apart and are 30 across, so they overlap into one scalloped edge that
  // reaches 121 of the 128 available.
  for (float turn = 0; turn < 360; turn += 15)
    brush.Dot(128 + 106 * Cos(turn), 128 + 106 * Sin(turn), 15, ink);
  // Order matters: ink fills the inside of the scallops, paper then leaves a rim 10 wide, and the
  // motif and name go on top.
  brush.Dot(128, 128, 108, ink);
  brush.Dot(128, 128, 98, Paper);
  brush.Ring(128, 128, 90, ink, 4);
  motif(brush, ink);
  brush.Text(name, 128, 192, 30, ink, 120);
}

// Entries are filled in this order. Key becomes part of the file name, while Name is what the
// stamp shows.
struct StampMotif {
  const char* Key;
  const char* Name;
  Paint Ink;
  // A plain function pointer, so the lambdas in the table can't capture anything.
  void (*Draw)(Brush&, Paint);
};

// The motifs stay above the name, which is centred on y 192; the lowest of them, the railway's,
// ends near y 170.
const StampMotif Motifs[] = {
    {"gate", "門", 0xf0605c,
     [](Brush& brush, Paint ink) {
       // Upper halves of three ovals, a quarter taller than wide: the outermost rises from y 150
       // to 72.5.
       for (const float radius : {62, 46, 30}) {
         std::vector<Vector2> bow;
         for (float turn = 180; turn <= 360; turn += 6)
           bow.push_back({128 + radius * Cos(turn), 150 + radius * 1.25f * Sin(turn)});
         brush.Line(bow, radius == 46 ? ink.Lighter(.45f) : ink, 11);
       }
     }},
    {"sea", "海の館", 0x2490c8,
     [](Brush& brush, Paint ink) {
       brush.Dot(128, 96, 34, ink);
       // The paper box cuts the disc down to a dome. The arms must come after it or they would be
       // covered.
       brush.Box(90, 96, 76, 40, Paper);
       for (const float x : {100, 114, 128, 142, 156}) {
         std::vector<Vector2> arm;
         for (float y = 100; y < 158; y += 4) arm.push_back({x + 4 * Sin(y * 14 + x * 9), y});
         brush.Line(arm, ink, 6);
       }
       for (const float x : {116, 140}) brush.Dot(x, 86, 5, Paper);
     }},
    {"sky", "空の館", 0xf08c38,
     [](Brush& brush, Paint ink) {
       brush.Shape({{66, 120}, {190, 66}, {138, 156}, {122, 126}}, ink);
       // The crease is drawn in paper colour over the finished shape, from its notch to its nose.
       brush.Line({{122, 126}, {190, 66}}, Paper, 4);
       brush.Line({{122, 128}, {118, 158}, {136, 150}}, ink, 6);
     }},
    {"railway", "鉄道館", 0x1c8c74,
     [](Brush& brush, Paint ink) {
       brush.Box(88, 60, 80, 84, ink, 26);
       brush.Box(98, 76, 26, 26, Paper, 7);
       brush.Box(132, 76, 26, 26, Paper, 7);
       for (const float x : {104, 152}) brush.Dot(x, 124, 7, Paper);
       brush.Line({{100, 146}, {84, 166}}, ink, 7);
       brush.Line({{156, 146}, {172, 166}}, ink, 7);
     }},
    {"stage", "ステージ", 0xd860a8,
     [](Brush& brush, Paint ink) {
       for (int i = 0; i < 7; ++i) {
         // The blades spread evenly about the upright one: i 3 gives 270, with its tip at y 66.
         const float turn = 198 + i * 24;
         brush.Line({{128, 152}, {128 + 72 * Cos(turn), 144 + 78 * Sin(turn)}},
                    i % 2 ? ink.Lighter(.4f) : ink, 15);
       }
       brush.Star(128, 132, 19, Paper);
     }},
    {"garden", "光の庭", 0x8868d8, [](Brush& brush, Paint ink) {
       brush.Line({{128, 160}, {128, 104}}, ink, 9);
       for (int i = 0; i < 7; ++i) {
         const float turn = 190 + i * 26.5f;
         const Vector2 tip{128 + 60 * Cos(turn), 112 + 54 * Sin(turn)};
         brush.Line({{128, 112}, tip}, ink, 4);
         brush.Dot(tip.X, tip.Y, 10, ink);
       }
     }}};

// The lambda walks the table, so a new motif gets its file without any change here.
const Commission stamps("expo/stamps", [](Work& work) {
  for (const StampMotif& motif : Motifs) {
    // The key "sea" becomes Basics/stamp/expo_sea.png.
    Save(work, std::string("Basics/stamp/expo_") + motif.Key + ".png", 256, 256,
         [&](Brush& brush) { Stamp(brush, motif.Ink, motif.Name, motif.Draw); });
  }
  Save(work, "Basics/stamp/expo_empty.png", 256, 256, [](Brush& brush) {
    // The same 24 steps as a real stamp, with smaller dots that reach 118, so the empty place has
    // nearly a stamp's outline.
    for (float turn = 0; turn < 360; turn += 15)
      brush.Dot(128 + 112 * Cos(turn), 128 + 112 * Sin(turn), 6, 0xd8d0dc);
    brush.Dot(128, 128, 96, Paint(0xece4ec).Faded(.8f));
    brush.Text("？", 128, 130, 92, 0xcfc4d4);
  });
  Save(work, "Basics/stamp/expo_background.png", 600, 600, [](Brush& brush) {
    brush.Fade(0, 0, 600, 600, 0xe8f8ff, 0xfff4e0);
    brush.Dot(300, 470, 120, Paint(0xff9c80).Faded(.5f));
    // Starting at 186 with steps of 14 gives thirteen rays, the seventh at 270, so the fan is even
    // on both sides.
    for (float turn = 186; turn < 360; turn += 14)
      brush.Line({{300 + 138 * Cos(turn), 470 + 138 * Sin(turn)},
                  {300 + 176 * Cos(turn), 470 + 176 * Sin(turn)}},
                 Paint(0xffd060).Faded(.6f), 9);
    // The waves cover the lower part of the sun, which reaches y 590, and run past both edges so
    // that their ends don't show.
    for (int i = 0; i < 5; ++i)
      Waves(brush, -10, 610, 492 + i * 26, i % 2 ? Paint(0x88d8ec) : Paint(0x58b4e0), 20, 8);
    for (int i = 0; i < 12; ++i) {
      // The string of flags hangs in two arcs: the sine's absolute value repeats every 300 pixels,
      // touching y 14 at x 0, 300 and 600 and sagging towards y 30 near 150 and 450.
      const float x = 25 + i * 50.f, y = 14 + 16 * std::abs(Sin(x * .6f));
      brush.Shape({{x - 17, y}, {x + 17, y}, {x, y + 34}},
                  std::array{Coral, Sun, Leaf, Aqua, Orchid}[i % 5]);
    }
  });
});

// 1200 by 628: room for the date, three square pictures and what the visitor has written.
const Commission newspaper("expo/report", [](Work& work) {
  Save(work, "Basics/expo/report.png", 1200, 628, [](Brush& brush) {
    brush.Ground(0xfbf3e2);
    brush.Frame(14, 14, 1172, 600, Navy, 3);
    brush.Frame(20, 20, 1160, 588, Navy.Faded(.4f), 1);
    brush.Box(36, 34, 1128, 96, 0x2c6cd0, 10);
    brush.Text("みなも万博新聞", 470, 84, 66, White, 640);
    brush.Text("THE MINAMO EXPO TIMES", 980, 66, 24, White, 320);
    brush.Box(58, 54, 122, 56, Coral, 28);
    brush.Text("号外", 119, 82, 34, White, 110);
    // Places start at x 38, 368 and 698 and are 316 wide, which leaves gaps of 14. The last ends
    // at 1014, level with the box for writing below. The disc and star mark a place until a
    // picture covers it.
    for (int i = 0; i < 3; ++i) {
      brush.Box(38 + i * 330, 150, 316, 316, White, 8);
      brush.Frame(38 + i * 330, 150, 316, 316, 0xe0cfae, 2, 8);
      brush.Dot(196 + i * 330, 300, 44, 0xf0e4cc);
      brush.Star(196 + i * 330, 302, 30, 0xfbf3e2);
    }
    brush.Box(38, 484, 976, 112, White, 10);
    brush.Frame(38, 484, 976, 112, 0xe0cfae, 2, 10);
    // The column on the right is centred on x 1098, midway between 1034 and 1162, where its waves
    // begin and end. Anything moved here has to keep that middle.
    brush.Dot(1098, 240, 52, Coral);
    for (float turn = 180; turn <= 360; turn += 20)
      brush.Line({{1098 + 60 * Cos(turn), 240 + 60 * Sin(turn)},
                  {1098 + 76 * Cos(turn), 240 + 76 * Sin(turn)}},
                 Sun, 8);
    for (int i = 0; i < 4; ++i) Waves(brush, 1034, 1162, 262 + i * 18, i % 2 ? Aqua : Deep, 12, 6);
    brush.Text("全スタンプ", 1098, 368, 24, Navy, 130);
    brush.Text("達成！", 1098, 408, 40, Coral, 130);
    brush.Text("ALL STAMPS!", 1098, 446, 19, Navy, 130);
    brush.Ring(1098, 526, 42, Coral, 5);
    brush.Text("認定", 1098, 526, 32, Coral, 72);
    brush.Text("PROF. ZENMAI", 1098, 586, 17, Navy, 130);
  });
});

// What the screens of the halls show to nobody.
const Commission titles("expo/titles", [](Work& work) {
  Save(work, "Expo/expo/sea_hall.png", 1280, 720, [](Brush& brush) {
    brush.Fade(0, 0, 1280, 720, 0x2c9cd8, 0x10306c);
    // Bubbles are scattered first, so that the waves and the writing stay on top of them.
    for (int i = 0; i < 60; ++i)
      brush.Ring(brush.Roll(0, 1280), brush.Roll(0, 720), brush.Roll(4, 22),
                 Paint(0xc8f4ff).Faded(.35f), 3);
    for (int i = 0; i < 3; ++i)
      Waves(brush, -10, 1290, 90 + i * 30, Paint(0xa8ecff).Faded(.4f), 12, 14);
    brush.Text("海のいちばん深いところへ", 640, 350, 78, White, 1100);
    brush.Text("DOWN TO WHERE THE SEA IS DEEPEST", 640, 448, 36, 0xb8ecff, 1000);
  });
  Save(work, "Expo/expo/sky_hall.png", 1280, 720, [](Brush& brush) {
    brush.Fade(0, 0, 1280, 720, 0x6c7ce8, 0xffb890);
    // Each cloud lies 13 lower than the one before, from y 420 to 745, so the last ones sink below
    // the edge. Stars keep to the top 260, above the writing.
    for (int i = 0; i < 26; ++i)
      brush.Oval(brush.Roll(0, 1280), 420 + i * 13.f, brush.Roll(60, 170), brush.Roll(16, 34),
                 Paint(White).Faded(.5f));
    for (int i = 0; i < 30; ++i)
      brush.Star(brush.Roll(0, 1280), brush.Roll(0, 260), brush.Roll(4, 11),
                 Paint(0xfff4c8).Faded(.8f));
    brush.Text("雲の上で待ちあわせ", 640, 330, 86, White, 1100);
    brush.Text("MEET ME ABOVE THE CLOUDS", 640, 430, 38, 0xfff0d8, 1000);
  });
});

using namespace Trinkets;

// Leaves the caller's placement as it was, so a badge can go on to draw its motif in front of the
// enamel.
void Pin(Kit& kit, Paint enamel) {
  // A lathe turns about an upright axis; this tips it forward so that the disc faces the viewer.
  const auto facing = kit.At({}, 0, 90);
  kit.Lathe(
      {}, {{0, -.14f}, {.46f, -.14f}, {.5f, -.1f}, {.5f, 0}, {.47f, .04f}, {.43f, .04f}, {.41f, 0}},
      Trinkets::Gold, 64);
  // Undoes the tilt above, because a puff already faces forward. Its radius of .42 reaches just
  // past the inner lip at .41 and closes the gap.
  const auto flat = kit.At({}, 0, -90);
  Puff(kit, {}, Round, {.42f, .42f, .02f}, enamel.Lighter(.3f), enamel.Darker(.08f));
}

const Treasure explorer(
    "badge/expo_explorer",
    [](Kit& kit) {
      Pin(kit, 0x38a8e8);
      Puff(kit, {0, .02f, .03f}, Round, {.17f, .17f, .07f}, Coral);
      // Seven rays from side to side. They begin .215 from the middle, clear of the sun's .17.
      for (float turn = -90; turn <= 90; turn += 30) {
        const auto ray = kit.At({0, .02f, .04f}, 0, 0, turn);
        Puff(kit, {0, .27f, 0}, Round, {.026f, .055f, .03f}, Trinkets::Sun);
      }
      for (const float y : {-.08f, -.19f}) {
        const auto wave = [=](float t) {
          // The lower wave is shorter, .56 instead of .7, because the round pin narrows there.
          // Over t from 0 to 1 the sine makes two and a half waves.
          return Vector3{(t - .5f) * (y < -.1f ? .56f : .7f), y + .03f * Sin(t * 900), .08f};
        };
        kit.Sweep(wave, .042f, y < -.1f ? Paint(0x2c6cd0) : Milk, 30, 8);
      }
    },
    {-.14f, .12f, 1});

const Treasure guardian(
    "badge/guardian_of_the_line",
    [](Kit& kit) {
      Pin(kit, 0x2c9c80);
      // The rails draw together from .36 apart at the foot to .12 at the top, and the sleepers
      // shrink from .44 to .2 to match, which makes the track run into the distance.
      for (const float x : {-.12f, .12f})
        kit.Rod({x * 1.5f, -.33f, .04f}, {x * .5f, .1f, .04f}, .022f, 0xd8dcec, 8);
      for (int i = 0; i < 5; ++i)
        kit.Box({0, -.3f + i * .09f, .03f}, {.44f - i * .06f, .035f, .04f}, 0xb07c58, .01f);
      Puff(kit, {0, .16f, .06f}, Round, {.2f, .12f, .08f}, Trinkets::Sun);
      kit.Box({0, .09f, .08f}, {.5f, .05f, .16f}, Trinkets::Orange, .025f);
      Puff(kit, {0, .18f, .13f}, Trinkets::Star, {.06f, .06f, .03f}, Milk);
    },
    {-.14f, .12f, 1});

const Treasure binder("item/expo_binder", [](Kit& kit) {
  const auto tilted = kit.At({}, 0, 0, 8);
  kit.Box({.02f, -.44f, -.05f}, {.68f, .88f, .1f}, Milk, .02f);
  // Boxes are measured from their foot, so -.46 with a height of .92 is centred on the origin.
  kit.Box({0, -.46f, 0}, {.72f, .92f, .05f}, 0x2c7cd8, .04f);
  // The spine reaches from -.1 to .04 in depth, which takes in both the pages behind and the cover
  // in front.
  kit.Box({.33f, -.46f, -.03f}, {.1f, .92f, .14f}, 0x1c54a8, .04f);
  Puff(kit, {-.03f, .1f, .03f}, Round, {.2f, .2f, .05f}, Coral);
  for (const float y : {-.02f, -.12f}) {
    const auto wave = [=](float t) {
      return Vector3{-.03f + (t - .5f) * .52f, y + .028f * Sin(t * 800), .07f};
    };
    kit.Sweep(wave, .034f, y < -.1f ? Paint(0x88e0f0) : Milk, 26, 8);
  }
  Puff(kit, {-.03f, -.3f, .03f}, Trinkets::Star, {.09f, .09f, .05f}, Trinkets::Sun);
});

const Treasure ticket("item/expo_ticket", [](Kit& kit) {
  const auto tilted = kit.At({}, 0, 0, -14);
  kit.Box({0, -.24f, 0}, {.96f, .48f, .04f}, Trinkets::Sun, .03f);
  // Its front lies .01 before the yellow card, which shows as a border of .05 at the sides and .04
  // above and below.
  kit.Box({0, -.2f, .015f}, {.86f, .4f, .03f}, Milk, .02f);
  Puff(kit, {.2f, 0, .04f}, Round, {.13f, .13f, .05f}, Coral);
  // Lines of print, which end at x .01, just short of the sun's edge at .07.
  for (const float y : {.08f, -.01f, -.1f})
    kit.Box({-.16f, y, .03f}, {.34f, .04f, .03f}, 0x2c7cd8, .01f);
});

}  // namespace
}  // namespace Zorvan::Studio::Expo
