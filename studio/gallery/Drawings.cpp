// The gallery's drawn works: a gilded screen, a chart, a plan, a scroll and a play of lines. Each
// has more to find for whoever comes close.
#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/gallery/Exhibit.h"
#include "studio/gallery/Sheet.h"
#include "studio/kit/Brush.h"
#include "studio/kit/Kit.h"

namespace Zorvan::Studio {
namespace {

using Points = std::vector<Vector2>;

// --- Carp before gold leaf.

void GoldLeaf(Brush& brush, float width, float height) {
  // Leaves 174 wide lie 170 apart and shift by up to 3 each way, so neighbours may overlap or
  // leave a gap of up to 2. The ground laid first shows through such a gap.
  constexpr float Leaf = 170;
  brush.Ground(0xd9a93f);
  for (float y = 0; y < height; y += Leaf) {
    for (float x = 0; x < width; x += Leaf) {
      const Paint leaf = Paint(0xe4b850).Mixed(0xd2a03c, brush.Roll(0, 1));
      brush.Box(x + brush.Roll(-3, 3), y + brush.Roll(-3, 3), Leaf + 4, Leaf + 4, leaf);
      // The seams keep to the unshifted grid, light along the top of a leaf and dark down its left
      // side, so they stay straight while the leaves beneath them wander.
      brush.Line({{x, y}, {x + Leaf, y}}, Paint(0xf6dc8c).Faded(.55f), 2);
      brush.Line({{x, y}, {x, y + Leaf}}, Paint(0x9c6c20).Faded(.35f), 2);
    }
  }
  for (int i = 0; i < 2600; ++i) {
    brush.Dot(brush.Roll(0, width), brush.Roll(0, height), brush.Roll(.6f, 2.4f),
              Paint(brush.Roll.OneIn(2) ? 0xfff0b4 : 0x8c6018).Faded(.35f));
  }
}

// Draws rings around one middle, 13 to 30 apart, each flattened to .62 of its width so that the
// water seems to be seen at a slant. Sin and Cos take degrees here, unlike std::sin further down.
// The ink fades with the radius: for a radius of 900 it starts at about .53 and nears nothing at
// the outermost ring.
void Ripples(Brush& brush, Vector2 middle, float radius) {
  for (float r = 40; r < radius; r += brush.Roll(13, 30)) {
    Points ring;
    for (int i = 0; i <= 90; ++i) {
      const float turn = i * 4.f, wave = 1 + Noise(turn * .05f, r * .02f, 3) * .03f;
      ring.push_back(middle + Vector2{Sin(turn), Cos(turn) * .62f} * r * wave);
    }
    brush.Line(ring, Paint(0x2c5c84).Faded(.55f * (1 - r / radius)), 3.2f);
  }
}

// A fish described by its bent spine. At turns shares of the body into places in the picture, and
// the drawing methods find their points through it, so a change of Bend or Length carries fins,
// scales and face along. The fields are filled by position where the carp are made, so their order
// matters.
struct Carp {
  Vector2 Middle;
  float Length, Turn, Bend;
  Paint Body, Patches;

  // By shares of the length from the nose on, and of the width from the left side on.
  Vector2 At(float along, float side) const {
    // The spine's direction changes evenly from nose to tail, by Bend * 62 degrees in all. With
    // Turn 62 and Bend .55 the nose points to about 45 degrees and the tail end to about 79. An
    // angle of 0 looks up the picture, and angles grow clockwise.
    const float way = along - .5f, angle = Turn + Bend * way * 62;
    const Vector2 ahead{Sin(angle), -Cos(angle)}, right{Cos(angle), Sin(angle)};
    // Half the body's width as a share of Length. It is nothing at the nose, and halfway along it
    // is .14 * 1 * .75 = .105, or 94.5 for a carp of 900. The clamp matters because the sine is
    // negative beyond the ends, and a fractional power of a negative number is NaN.
    const float width =
        .14f * std::pow(Sin(std::clamp(along, 0.f, 1.f) * 180), .55f) * (1 - along * .5f);
    return Middle - ahead * way * Length + right * side * width * Length;
  }

  // Later strokes cover earlier ones, so the order counts: shade, fins, body, patches, scales,
  // outline, then eyes and barbels. The fins come before the body so that it hides their roots,
  // and the outline comes late to tidy the rims of patches and scales.
  void Draw(Brush& brush) const {
    // Goes down the left side and back up the right. The width is nothing at the nose, so first
    // and last point coincide there, and the outline closes as a line without repeating a point.
    const auto outline = [&](float from, float to, float inset) {
      Points points;
      for (int i = 0; i <= 40; ++i) points.push_back(At(std::lerp(from, to, i / 40.f), -1 + inset));
      for (int i = 40; i >= 0; --i) points.push_back(At(std::lerp(from, to, i / 40.f), 1 - inset));
      return points;
    };
    // Two faint shades with different shifts: where they overlap it is darker, and where one shows
    // alone it is lighter, which softens the edge.
    for (const float shift : {26.f, 14.f}) {
      Points shade = outline(0, 1, 0);
      for (Vector2& point : shade) point += {shift, shift * 1.6f};
      brush.Shape(shade, Paint(0x1c3c60).Faded(.14f));
    }
    Fins(brush);
    brush.Shape(outline(0, 1, 0), Body);
    for (int i = 0; i < 5; ++i) {
      // A patch starts at most .05 late and is at most .14 long, so it ends by .04 + .05 + .14 =
      // .23, just where the next may begin. Only the uneven edge can make two of them touch.
      const float from = .04f + i * .19f + brush.Roll(0, .05f), to = from + brush.Roll(.07f, .14f);
      Points patch;
      for (int j = 0; j < 72; ++j) {
        // The same chance where the outline closes.
        const float turn = j * 5.f,
                    edge = 1 + Noise(Sin(turn) * 2.4f + i * 9, Cos(turn) * 2.4f + Length, 7) * .34f;
        // The sine runs along the body and the cosine across it. At limits the width but not the
        // way along, so without the first clamp a patch could run past nose or tail. The second
        // keeps it just inside the outline.
        patch.push_back(
            At(std::clamp((from + to) / 2 + Sin(turn) * (to - from) / 2 * edge, 0.f, 1.f),
               std::clamp(Cos(turn) * .96f * edge, -.98f, .98f)));
      }
      brush.Shape(patch, Patches);
    }
    Scales(brush);
    brush.Line(outline(0, 1, 0), Paint(0x2c2438).Faded(.8f), 3);
    for (const float side : {-.62f, .62f}) {
      const Vector2 eye = At(.085f, side);
      brush.Dot(eye.X, eye.Y, Length * .0105f, 0xf8e8b0);
      brush.Dot(eye.X, eye.Y, Length * .0065f, 0x181420);
      // The directions are measured between points of the body, since the bend makes the head look
      // elsewhere than Turn says. The barbels are sized by Length and so suit a small carp as well
      // as a large one.
      const Vector2 lip = At(.02f, side * .6f), ahead = (At(0, 0) - At(.1f, 0)).Normalized();
      const Vector2 aside = (At(.1f, side) - At(.1f, 0)).Normalized();
      brush.Line({lip, lip + (ahead + aside * .5f) * Length * .03f,
                  lip + (ahead * .7f + aside * 1.6f) * Length * .038f},
                 Paint(0x4c3440), 2.4f);
    }
  }

  void Scales(Brush& brush) const {
    for (float along = .2f; along < .9f; along += .021f) {
      for (float side = -.85f; side < .9f; side += .17f) {
        // Every other row moves by half of the .17 between scales, so that tips fall between those
        // of the row before. The first row gives .2 / .021 = 9.5, and each further row adds one,
        // which keeps the cut to a whole number far from a rounding error.
        const float shift = static_cast<int>(along / .021f) % 2 ? .085f : 0;
        const Vector2 left = At(along, side + shift - .08f), tip = At(along + .019f, side + shift),
                      right = At(along, side + shift + .08f);
        brush.Line({left, (left + tip * 3) / 4, tip, (right + tip * 3) / 4, right},
                   Paint(0x7c4434).Faded(.42f), 1.6f);
      }
    }
  }

  void Fins(Brush& brush) const {
    // Spreads rays evenly around a direction, from minus half the spread to plus half. It draws
    // rays + 1 of them: the tail's 14 steps over 74 degrees give 15 rays, about 5.3 degrees apart.
    // The direction must have length 1, or the fin would not be as long as asked.
    const auto fan = [&](Vector2 root, Vector2 way, float length, float spread, int rays) {
      Points edge{root};
      for (int i = 0; i <= rays; ++i) {
        const float turn = (i / static_cast<float>(rays) - .5f) * spread;
        const Vector2 ray{way.X * Cos(turn) - way.Y * Sin(turn),
                          way.X * Sin(turn) + way.Y * Cos(turn)};
        // Every second ray is 18 percent shorter, which notches the fin's edge.
        edge.push_back(root + ray * length * (1 - .18f * (i % 2)));
      }
      brush.Shape(edge, Body.Mixed(0xffffff, .3f).Faded(.82f));
      // Starts at 1 because the first point is the root itself.
      for (std::size_t i = 1; i < edge.size(); ++i) {
        brush.Line({root, edge[i]}, Paint(0x7c5048).Faded(.5f), 1.7f);
      }
    };
    // The way the spine runs near the tail. The side fins mix it with their own outward direction,
    // so that they sweep backwards however the carp is bent.
    const Vector2 back = (At(.99f, 0) - At(.86f, 0)).Normalized();
    fan(At(.95f, 0), back, Length * .2f, 74, 14);
    for (const float side : {-1.f, 1.f}) {
      const Vector2 out = (At(.3f, side) - At(.3f, 0)).Normalized();
      fan(At(.27f, side * .9f), (out + back * .9f).Normalized(), Length * .13f, 58, 10);
      fan(At(.62f, side * .9f), (out * .7f + back).Normalized(), Length * .075f, 50, 7);
    }
  }
};

void LotusLeaf(Brush& brush, Vector2 middle, float radius, float cut) {
  Points rim;
  // Leaves out 8 degrees on either side of the cut. The middle, added after the loop, turns that
  // gap into the leaf's notch.
  for (int i = 8; i <= 352; i += 4) {
    const float wave = 1 + Noise(i * .06f, radius, 2) * .05f;
    rim.push_back(middle + Vector2{Sin(i + cut), Cos(i + cut) * .8f} * radius * wave);
  }
  rim.push_back(middle);
  Points shade = rim;
  for (Vector2& point : shade) point += {16, 24};
  brush.Shape(shade, Paint(0x1c3c60).Faded(.2f));
  brush.Shape(rim, 0x3c7c50);
  // The last entry of the rim is the middle, so the loop stops short of it. That also keeps the
  // veins away from both sides of the notch, and each ends at .94 of the way to the rim.
  for (std::size_t i = 3; i + 3 < rim.size(); i += 5) {
    brush.Line({middle, (middle + rim[i]) / 2 + Vector2{3, 3}, middle + (rim[i] - middle) * .94f},
               Paint(0x9cc890).Faded(.75f), 3);
  }
  // Closes the rim for the line only. Done earlier, it would shift the count that the veins rely
  // on.
  rim.push_back(rim.front());
  brush.Line(rim, 0xe8c860, 4);
}

// The left carp on a card, as the gallery offers it.
void Postcard(Work& work, const Texture& picture) {
  // The outer 22 dots on each side keep the card's own pale colour as a border.
  constexpr int Width = 620, Height = 440, Rim = 22;
  const Sheet seen(picture);
  Sheet card(Width, Height, {.99f, .97f, .92f});
  for (int y = Rim; y < Height - Rim; ++y) {
    for (int x = Rim; x < Width - Rim; ++x) {
      // The window is .4 by .56 of the screen, about 1024 by 717 dots. That is 1.43 to 1, close to
      // the card's 1.41, so the carp is hardly stretched. It surrounds the carp at {1150, 690},
      // which is .45 across and .54 down. Moving that carp means moving the window.
      card.At(x, y) = seen.Sample(.2f + .4f * x / Width, .22f + .56f * y / Height);
    }
  }
  work.Write("Basics/item/carp_postcard.png", card.ToTexture()->EncodePng());
}

const Commission koi("gallery/golden_carp", [](Work& work) {
  // Built up from the back: gold, water, carp, leaves, and last the folds, which must cross
  // everything. Where two carp meet, the later one swims on top.
  constexpr int Width = 2560, Height = 1280;
  Painter painter(Width, Height);
  Brush brush(painter, work.Roll);
  GoldLeaf(brush, Width, Height);
  Ripples(brush, {1680, 560}, 900);
  Ripples(brush, {560, 900}, 560);
  Carp{{1150, 690}, 900, 62, .55f, 0xfcf4e8, 0xd8402c}.Draw(brush);
  Carp{{1870, 455}, 760, 235, -.6f, 0xf08c3c, 0x2c2838}.Draw(brush);
  Carp{{560, 420}, 560, 130, .7f, 0xfdf2d8, 0x38303c}.Draw(brush);
  Carp{{2130, 960}, 420, 300, -.4f, 0xf4b83c, 0xfff0d0}.Draw(brush);
  LotusLeaf(brush, {230, 1080}, 250, 30);
  LotusLeaf(brush, {520, 1210}, 150, 130);
  LotusLeaf(brush, {2390, 190}, 230, 210);
  // The screen has six folds.
  for (int fold = 1; fold < 6; ++fold) {
    // Five creases make six panels of about 427. A light line just right of the dark one gives the
    // crease its lit edge.
    const float x = Width * fold / 6.f;
    brush.Line({{x, 0}, {x, Height}}, Paint(0x5c3c14).Faded(.55f), 5);
    brush.Line({{x + 5, 0}, {x + 5, Height}}, Paint(0xfff0c0).Faded(.4f), 3);
  }
  // Taken after the last stroke and used for both the exhibit and the card, so both show the same
  // finished screen.
  const auto screen = painter.ToTexture();
  Exhibit(work, "golden_carp", *screen);
  Postcard(work, *screen);
});

// --- The sky over Minamo, with what its people see in it.

constexpr Paint Line = 0xe8c878, Faint = 0x6c7cb4;

// One constellation. Stars are places around At in shares of Size, and Links are pairs of indexes
// into Stars, counted from 0. Nothing checks the indexes, so removing or reordering a star means
// renumbering the links.
struct Figure {
  const char* Name;
  const char* English;
  Vector2 At;
  float Size;
  std::vector<Vector2> Stars;  // from -1 to 1
  std::vector<std::pair<int, int>> Links;
};

// At is in the chart's own units, where the middle is {1024, 1024} and the scattered stars end 860
// away from it. A new figure needs room there for its captions too.
const Figure Figures[] = {
    {"かに座のカニさん",
     "THE CRAB WHO WAVES",
     {640, 660},
     190,
     {{-.9f, -.8f},
      {-.6f, -.3f},
      {-.35f, .1f},
      {.35f, .1f},
      {.6f, -.3f},
      {.9f, -.8f},
      {0, .45f},
      {-.7f, .6f},
      {.7f, .6f}},
     {{0, 1}, {1, 2}, {2, 3}, {3, 4}, {4, 5}, {2, 6}, {3, 6}, {2, 7}, {3, 8}}},
    {"ふくろう博士",
     "THE PROFESSOR",
     {1420, 610},
     200,
     {{-.5f, -.9f},
      {.5f, -.9f},
      {-.3f, -.5f},
      {.3f, -.5f},
      {0, -.25f},
      {-.7f, .2f},
      {.7f, .2f},
      {0, .9f}},
     {{0, 2}, {2, 4}, {4, 3}, {3, 1}, {0, 5}, {1, 6}, {5, 7}, {6, 7}, {0, 1}}},
    {"ちょうちん",
     "THE LANTERN",
     {1010, 1010},
     150,
     {{0, -1}, {0, -.7f}, {-.6f, -.3f}, {.6f, -.3f}, {-.6f, .4f}, {.6f, .4f}, {0, .75f}, {0, 1.1f}},
     {{0, 1}, {1, 2}, {1, 3}, {2, 4}, {3, 5}, {4, 6}, {5, 6}, {6, 7}, {2, 3}, {4, 5}}},
    {"月アイス",
     "THE MOON ICE CREAM",
     {560, 1320},
     180,
     {{0, 1}, {-.45f, -.1f}, {.45f, -.1f}, {-.5f, -.5f}, {.5f, -.5f}, {0, -.95f}},
     {{0, 1}, {0, 2}, {1, 2}, {1, 3}, {2, 4}, {3, 5}, {4, 5}}},
    {"ロープウェイ",
     "THE ROPEWAY",
     {1490, 1330},
     210,
     {{-1, .5f},
      {-.2f, .05f},
      {1, -.6f},
      {-.2f, .35f},
      {-.5f, .45f},
      {.15f, .4f},
      {-.45f, .9f},
      {.2f, .85f}},
     {{0, 1}, {1, 2}, {1, 3}, {4, 3}, {3, 5}, {4, 6}, {5, 7}, {6, 7}}},
    {"ねこのしっぽ",
     "THE CAT'S TAIL",
     {1010, 380},
     140,
     {{-1, .6f}, {-.5f, .7f}, {0, .4f}, {.1f, -.1f}, {.45f, -.5f}, {.9f, -.4f}},
     {{0, 1}, {1, 2}, {2, 3}, {3, 4}, {4, 5}}},
};

void Draw(Brush& brush, const Figure& figure) {
  const auto place = [&](int star) { return figure.At + figure.Stars[star] * figure.Size; };
  for (const auto& [from, to] : figure.Links) {
    // Cuts 13 off both ends so that the line does not touch its stars. A link shorter than 26
    // would turn round; the shortest here, at the lantern's top, is .3 * 150 = 45 long and keeps
    // 19.
    const Vector2 a = place(from), b = place(to), way = (b - a).Normalized() * 13;
    brush.Line({a + way, b - way}, Line.Faded(.75f), 2.4f);
  }
  for (int star = 0; star < std::ssize(figure.Stars); ++star) {
    const Vector2 at = place(star);
    // Sizes come from the star's number, not from a roll: stars 0 to 4 get 10.8, 6, 9.2, 12.4 and
    // 7.6, and then it repeats. A figure thus keeps its bright and faint stars.
    const float size = 6.f + (star * 7 + 3) % 5 * 1.6f;
    brush.Dot(at.X, at.Y, size * 2, Line.Faded(.18f));
    brush.Star(at.X, at.Y, size * 1.5f, 0xfff8e0, 4);
  }
  // The captions hang below the figure by more than its Size, since a star may lie a little beyond
  // 1, as the lantern's lowest does at 1.1.
  brush.Text(figure.Name, figure.At.X, figure.At.Y + figure.Size * 1.22f + 18, 30, 0xfff0d0);
  brush.Text(figure.English, figure.At.X, figure.At.Y + figure.Size * 1.22f + 50, 17, Line);
}

const Commission chart("gallery/star_chart", [](Work& work) {
  constexpr float Size = 2048, Middle = Size / 2;
  Painter painter(Size, Size);
  Brush brush(painter, work.Roll);
  brush.Fade(0, 0, Size, Size, 0x141c4c, 0x0c1034);
  // Turns degrees and a distance into a place on the chart, with 0 at the top and going clockwise.
  const auto round = [&](float turn, float radius) {
    return Vector2{Middle + Sin(turn) * radius, Middle - Cos(turn) * radius};
  };
  // The river of stars runs across the whole sky.
  for (int i = 0; i < 15'000; ++i) {
    // The product of three rolls is mostly near 0, so the stars crowd along the river's spine and
    // thin out towards its banks.
    const float along = brush.Roll(-1, 1),
                off = brush.Roll(-1, 1) * brush.Roll(0, 1) * brush.Roll(.2f, 1);
    const Vector2 at{Middle + along * 900,
                     Middle + along * -420 + off * 330 + Noise(along * 4, 0) * 90};
    // The river rises from lower left to upper right, and its spine reaches about 993 from the
    // middle before the noise is added. What lies outside the round sky is dropped.
    if ((at - Vector2{Middle, Middle}).Length() > 860) continue;
    brush.Dot(at.X, at.Y, brush.Roll(.5f, 1.5f), Paint(0xc8d4ff).Faded(brush.Roll(.15f, .6f)));
  }
  for (int i = 0; i < 1400; ++i) {
    // The root spreads the stars evenly over the disc. Half the radius holds a quarter of the
    // area, and a roll of .25 lands just there, at 430. Without the root they would crowd in the
    // middle.
    const Vector2 at = round(brush.Roll(0, 360), 860 * std::sqrt(brush.Roll(0, 1)));
    brush.Dot(at.X, at.Y, brush.Roll(.8f, 3), Paint(0xf0f0ff).Faded(brush.Roll(.3f, .95f)));
  }
  for (const float radius : {215.f, 430.f, 645.f})
    brush.Ring(Middle, Middle, radius, Faint.Faded(.5f), 1.6f);
  for (int hour = 0; hour < 24; ++hour) {
    // The rays start 60 from the middle to leave room for the crescent, and end at the ring that
    // borders the sky.
    brush.Line({round(hour * 15.f, 60), round(hour * 15.f, 868)}, Faint.Faded(.32f), 1.4f);
  }
  // The first entry names its type so that the braces after it can be read as the same pair.
  for (const auto& [radius, width] :
       {std::pair(868.f, 5.f), {884.f, 2.f}, {950.f, 2.f}, {968.f, 7.f}}) {
    brush.Ring(Middle, Middle, radius, Line, width);
  }
  for (int degree = 0; degree < 360; ++degree) {
    // Tens are longest, then fives, then single degrees. The longest ends at 886 + 26 = 912, short
    // of the month names at 928.
    const float length = degree % 10 == 0 ? 26 : degree % 5 == 0 ? 17 : 10;
    brush.Line({round(degree, 886), round(degree, 886 + length)}, Line.Faded(.8f), 1.7f);
  }
  constexpr const char* Months[] = {"睦月", "如月", "弥生", "卯月",   "皐月", "水無月",
                                    "文月", "葉月", "長月", "神無月", "霜月", "師走"};
  for (int month = 0; month < 12; ++month) {
    // The extra 15 degrees put a name in the middle of its twelfth of the ring rather than on the
    // border.
    const Vector2 at = round(month * 30.f + 15, 928);
    brush.Text(Months[month], at.X, at.Y, 25, 0xfff0d0);
  }
  for (const Figure& figure : Figures) Draw(brush, figure);
  brush.Crescent(Middle, Middle - 10, 26, 0xffe8a0);
  for (const auto& [x, y, ja, en] : {std::tuple(200.f, 110.f, "星図", "CHART OF THE SKY"),
                                     {1848.f, 110.f, "水面の空", "OVER MINAMO"}}) {
    brush.Text(ja, x, y - 22, 56, Line);
    brush.Text(en, x, y + 28, 20, 0xfff0d0);
  }
  brush.Text("見上げた人が、ひとつずつ描き足しました。", 330, 1990, 22, Line.Faded(.9f));
  brush.Text("Drawn star by star by those who looked up.", 1720, 1990, 20, Line.Faded(.9f));
  Exhibit(work, "star_chart", *painter.ToTexture());
});

// --- How the street's crab is made.

constexpr Paint Chalk = 0xe8f2ff;

// Draws a toothed wheel as one line, four steps to a tooth: two points at the full radius, then
// two at .88 of it. With 24 teeth a step is 3.75 degrees. The last point is at 360 degrees and
// again at the full radius, so the rim closes on its start.
void Wheel(Brush& brush, Vector2 hub, float radius, int teeth) {
  Points rim;
  for (int i = 0; i <= teeth * 4; ++i) {
    const float turn = i * 90.f / teeth, r = radius * (i % 4 < 2 ? 1 : .88f);
    rim.push_back(hub + Vector2{Sin(turn), Cos(turn)} * r);
  }
  brush.Line(rim, Chalk, 2.6f);
  brush.Ring(hub.X, hub.Y, radius * .66f, Chalk.Faded(.7f), 1.7f);
  brush.Ring(hub.X, hub.Y, radius * .16f, Chalk, 2.6f);
  for (int i = 0; i < 5; ++i) {
    const Vector2 spoke{Sin(i * 72.f), Cos(i * 72.f)};
    brush.Line({hub + spoke * radius * .16f, hub + spoke * radius * .66f}, Chalk.Faded(.7f), 4);
  }
  // The crossed lines through the hub reach a quarter beyond the rim, as centre lines do on a
  // drawing.
  brush.Line({hub - Vector2{radius * 1.25f, 0}, hub + Vector2{radius * 1.25f, 0}},
             Chalk.Faded(.28f), 1.3f);
  brush.Line({hub - Vector2{0, radius * 1.25f}, hub + Vector2{0, radius * 1.25f}},
             Chalk.Faded(.28f), 1.3f);
}

void Note(Brush& brush, Vector2 at, Vector2 to, const char* ja, const char* en) {
  brush.Line({to, at}, Chalk.Faded(.6f), 1.6f);
  brush.Dot(to.X, to.Y, 5, Chalk);
  // The words stand 130 beyond the line's end, on the side away from what is pointed at, so the
  // line does not run through them. For an end at 420 that points right, they are at 290.
  const float x = at.X + (at.X < to.X ? -130 : 130);
  brush.Text(ja, x, at.Y - 14, 27, Chalk, 240);
  brush.Text(en, x, at.Y + 16, 17, Chalk.Faded(.75f), 240);
}

// Draws a dimension line with a cross stroke and an arrowhead at both ends. The text is shown as
// given and not worked out from the length, so moving an end does not change the number. The two
// ends must differ, or there is no direction to draw along.
void Measure(Brush& brush, Vector2 from, Vector2 to, const char* text) {
  brush.Line({from, to}, Chalk.Faded(.7f), 1.6f);
  const Vector2 way = (to - from).Normalized(), side{-way.Y, way.X};
  // The second of each pair points inwards from its end, so both arrowheads have their tips on the
  // ends and their bases 18 further in.
  for (const auto& [end, back] : {std::pair(from, way), std::pair(to, way * -1)}) {
    brush.Line({end - side * 16, end + side * 16}, Chalk.Faded(.7f), 1.6f);
    brush.Shape({end, end + back * 18 + side * 5, end + back * 18 - side * 5}, Chalk);
  }
  const Vector2 middle = (from + to) / 2 - Vector2{0, 22};
  brush.Text(text, middle.X, middle.Y, 22, Chalk);
}

const Commission plan("gallery/crab_plan", [](Work& work) {
  constexpr int Width = 2048, Height = 1365;
  Painter painter(Width, Height);
  Brush brush(painter, work.Roll);
  brush.Ground(0x24549c);
  for (int i = 0; i < 900; ++i) {
    brush.Oval(brush.Roll(0, Width), brush.Roll(0, Height), brush.Roll(20, 130), brush.Roll(8, 40),
               Paint(brush.Roll.OneIn(2) ? 0x2c62b0 : 0x1c4888).Faded(.1f), brush.Roll(0, 180));
  }
  // A line every 32, with each fourth one stronger, which makes large squares of 128.
  for (int i = 0; i <= Width / 32; ++i)
    brush.Line({{i * 32.f, 0}, {i * 32.f, Height}}, Chalk.Faded(i % 4 ? .07f : .16f), 1.2f);
  for (int i = 0; i <= Height / 32; ++i)
    brush.Line({{0, i * 32.f}, {Width, i * 32.f}}, Chalk.Faded(i % 4 ? .07f : .16f), 1.2f);
  brush.Frame(36, 36, Width - 72, Height - 72, Chalk, 4);

  const Vector2 body{1000, 640};
  for (const float inset : {0.f, 14.f}) {
    Points shell;
    for (int i = 0; i <= 72; ++i) {
      const float turn = i * 5.f;
      // The upper half is 250 high and the lower 150. They join without a step, because the cosine
      // that is multiplied by the height is 0 where it changes sign.
      shell.push_back(body + Vector2{Sin(turn) * (370 - inset),
                                     -Cos(turn) * (Cos(turn) > 0 ? 250 - inset : 150 - inset)});
    }
    brush.Line(shell, Chalk.Faded(inset > 0 ? .5f : 1), inset > 0 ? 1.6f : 4);
  }
  // Legs, arm, claw and eye are set out once and mirrored by the sign of side.
  for (const float side : {-1.f, 1.f}) {
    for (int leg = 0; leg < 4; ++leg) {
      const Vector2 hip = body + Vector2{side * (300 - leg * 46), 90 + leg * 16.f};
      const Vector2 knee = hip + Vector2{side * (210 - leg * 26), 20 + leg * 34.f};
      const Vector2 foot = knee + Vector2{side * (46 - leg * 10), 150};
      for (const float shift : {-11.f, 11.f}) {
        // The two strokes of a leg are 22 apart at hip and knee but share one foot, so the leg
        // ends in a point.
        brush.Line({hip + Vector2{0, shift}, knee + Vector2{0, shift}, foot}, Chalk, 2.6f);
      }
      brush.Ring(hip.X, hip.Y, 14, Chalk, 2.6f);
      brush.Ring(knee.X, knee.Y, 12, Chalk, 2.6f);
    }
    const Vector2 shoulder = body + Vector2{side * 310, -110},
                  elbow = shoulder + Vector2{side * 170, -110},
                  hand = elbow + Vector2{side * -20, -140};
    for (const float shift : {-16.f, 16.f}) {
      brush.Line({shoulder + Vector2{shift, shift}, elbow + Vector2{shift, shift},
                  hand + Vector2{shift, 0}},
                 Chalk, 3);
    }
    Points claw;
    // The curve leaves out 60 degrees at the top. The point added after it lies deeper inside and
    // turns that opening into the notch between the pincers.
    for (int i = 30; i <= 330; i += 6)
      claw.push_back(hand + Vector2{Sin(i) * 72, -Cos(i) * 88 - 40});
    claw.push_back(hand + Vector2{0, -52});
    claw.push_back(claw.front());
    brush.Line(claw, Chalk, 3.4f);
    brush.Ring(elbow.X, elbow.Y, 22, Chalk, 3);
    const Vector2 eye = body + Vector2{side * 92, -292};
    brush.Line({body + Vector2{side * 80, -240}, eye}, Chalk, 7);
    brush.Ring(eye.X, eye.Y, 27, Chalk, 3.4f);
    brush.Dot(eye.X, eye.Y, 11, Chalk);
  }
  // Radius and teeth go together: 128 / 24, 84 / 16, 72 / 14 and 46 / 9 all lie between 5.1 and
  // 5.4, so the teeth look alike in size on all four wheels.
  Wheel(brush, body + Vector2{-120, -20}, 128, 24);
  Wheel(brush, body + Vector2{56, 52}, 84, 16);
  Wheel(brush, body + Vector2{172, -42}, 72, 14);
  Wheel(brush, body + Vector2{262, 34}, 46, 9);
  for (int i = 0; i < 12; ++i) {
    // Each piece starts where the one before ended: even ones go from 92 down to 122, odd ones
    // back up. Twelve pieces of 9 make a spring 108 long.
    const Vector2 at = body + Vector2{-300 + i * 9.f, 92 + i % 2 * 30.f};
    brush.Line({at, at + Vector2{9, i % 2 ? -30.f : 30.f}}, Chalk, 3);
  }
  Measure(brush, {630, 1080}, {1370, 1080}, "3600 mm");
  Measure(brush, {1690, 390}, {1690, 790}, "1900 mm");
  // The notes point at places written out again from the drawing above, such as the hubs of the
  // wheels. Whoever moves a part must move its note as well.
  Note(brush, {420, 520}, body + Vector2{-120, -20}, "大歯車", "great wheel, 24 teeth");
  Note(brush, {1500, 940}, body + Vector2{262, 34}, "ごはん検知歯車", "notices supper");
  Note(brush, {1590, 230}, body + Vector2{462, -290}, "ふれあい用はさみ",
       "for waving, never for pinching");
  Note(brush, {420, 900}, body + Vector2{-250, 108}, "うれしいばね", "spring of joy");
  brush.Text("看板のカニ  仕組み図", 400, 1150, 58, Chalk, 640);
  brush.Text("THE CRAB ABOVE THE SHOP: HOW IT WORKS", 400, 1204, 24, Chalk.Faded(.85f), 640);
  brush.Frame(1420, 1130, 556, 164, Chalk, 3);
  // The inner lines repeat the frame's edges, 1420 + 556 = 1976 and 1130 + 164 = 1294, and have to
  // follow if it is resized.
  brush.Line({{1420, 1184}, {1976, 1184}}, Chalk, 2);
  brush.Line({{1700, 1184}, {1700, 1294}}, Chalk, 2);
  brush.Text("水辺の通り からくり工房", 1698, 1158, 28, Chalk);
  brush.Text("縮尺 1 : 10", 1560, 1240, 26, Chalk);
  brush.Text("図番 三十八", 1838, 1240, 26, Chalk);
  brush.Text("※ えさをあげすぎないこと  (Do not feed it too much)", 400, 1270, 24,
             Chalk.Faded(.85f), 640);
  Exhibit(work, "crab_plan", *painter.ToTexture());
});

// --- A year along the river, as a scroll: from spring on the left to winter on the right.

Vector3 SeasonOf(float across, const Vector3 (&colours)[4]) {
  // A season is pure in the middle of its quarter: .125 across gives 0 and .375 gives 1, while the
  // border at .25 gives .5, an even mix. The upper limit stays below 3 so that season + 1 is at
  // most 3, the last colour.
  const float at = std::clamp(across * 4 - .5f, 0.f, 2.999f);
  const int season = static_cast<int>(at);
  const float share = at - season, eased = share * share * (3 - 2 * share);
  return colours[season] * (1 - eased) + colours[season + 1] * eased;
}

const Commission scroll("gallery/four_seasons", [](Work& work) {
  constexpr int Width = 4096, Height = 1024;
  constexpr Vector3 skies[4] = {
      {.98f, .9f, .88f}, {.84f, .92f, .93f}, {.97f, .86f, .7f}, {.82f, .85f, .91f}};
  constexpr Vector3 hills[4] = {
      {.55f, .62f, .5f}, {.2f, .45f, .38f}, {.66f, .3f, .16f}, {.45f, .5f, .62f}};
  Sheet sheet(Width, Height);
  // The upper edge of a hill as a share of the height. Later rows start lower and vary less, as
  // nearer hills do here, and the row also goes into the noise so that no two share a shape.
  const auto ridge = [](float x, int row) {
    return .3f + row * .115f -
           Clouds(x * (.0016f + row * .0003f), row * 9.f, row * 5, 6) * (.34f - row * .03f);
  };
  // A dot is worked out from its own place alone, without rolls or neighbours, so the order in
  // which the dots are visited does not matter.
  sheet.ForEach([&](int x, int y, Vector3& dot) {
    const float across = x / static_cast<float>(Width), down = y / static_cast<float>(Height);
    dot = SeasonOf(across, skies) * (1.02f - down * .05f);
    for (int row = 0; row < 5; ++row) {
      const float top = ridge(x, row), below = down - top;
      // Above this hill, but a later row may still reach the dot, so the loop goes on.
      if (below < 0) continue;
      // Ink runs down a hill and is lost in the mist at its foot.
      const float strength = (.2f + row * .16f) * std::exp(-below * (9 - row)) *
                             (1 + Noise(x * .05f, y * .02f, row) * .2f);
      dot = dot * (1 - strength) + SeasonOf(across, hills) * strength * (.9f - row * .07f);
    }
    const float bank = .8f + Noise(x * .003f, 1) * .025f;
    if (down > bank) {
      // This sine takes radians. From the bank at about .8 to the lower edge is .2, which makes 52
      // radians, or some eight waves, before the noise bends them.
      const float wave = std::sin((down - bank) * 260 + Noise(x * .012f, down * 20, 4) * 4);
      const Vector3 water = SeasonOf(across, skies) * .82f + Vector3{-.03f, .01f, .05f};
      // A quarter of the hills stays visible in the water as a dim reflection.
      dot = dot * .25f + water * .75f * (1 + wave * .035f);
    }
    dot = dot * (1 + Noise(x * .4f, y * .4f, 8) * .018f);
  });
  Painter painter(Width, Height);
  painter.Draw(*sheet.ToTexture(), Rect(0, 0, Width, Height));
  Brush brush(painter, work.Roll);
  brush.Dot(1560, 170, 58, Paint(0xe8604c).Faded(.75f));
  brush.Dot(3760, 190, 62, Paint(0xfffaf0).Faded(.9f));

  const auto tree = [&](float x, float y, float height, Paint leaves, int count) {
    // A std::function, because a branch has to call itself by name. It is held by reference and
    // used only while this tree is being drawn.
    std::function<void(Vector2, float, float, float)> branch = [&](Vector2 from, float turn,
                                                                   float length, float width) {
      const Vector2 to = from + Vector2{Sin(turn), -Cos(turn)} * length;
      const Vector2 bend = (from + to) / 2 + Vector2{brush.Roll(-6, 6), 0};
      brush.Line({from, bend, to}, Paint(0x38303c).Faded(.85f), width);
      // Lengths start at .3 of the height and shrink to between .68 and .82 at each fork, so a
      // branch ends in leaves after four to seven forks. Measuring against the height gives small
      // and large trees equally many forks. The factor must stay below 1, or this would never end.
      if (length < height * .09f) {
        for (int i = 0; i < count; ++i) {
          const Vector2 at = to + Vector2{brush.Roll(-1, 1), brush.Roll(-1, 1)} * height * .075f;
          brush.Dot(at.X, at.Y, brush.Roll(1.6f, 5),
                    leaves.Mixed(0xffffff, brush.Roll(0, .35f)).Faded(.72f));
        }
        return;
      }
      for (const float side : {-1.f, 1.f}) {
        branch(to, turn + side * brush.Roll(14, 38), length * brush.Roll(.68f, .82f), width * .66f);
      }
    };
    branch({x, y}, brush.Roll(-6, 6), height * .3f, height * .045f);
  };
  // The scroll gives 1024 to a season, and each row of trees keeps within its own quarter.
  for (const float x : {130.f, 330.f, 610.f, 870.f})
    tree(x, 835, brush.Roll(230, 330), 0xf49cb8, 16);
  for (const float x : {1180.f, 1400.f, 1790.f}) tree(x, 838, brush.Roll(210, 300), 0x3c8c58, 18);
  for (const float x : {2140.f, 2330.f, 2620.f, 2880.f})
    tree(x, 836, brush.Roll(220, 320), brush.Roll.OneIn(2) ? 0xe05c28 : 0xd83c34, 15);
  for (const float x : {3190.f, 3420.f, 3900.f}) tree(x, 838, brush.Roll(220, 300), 0xf4f6ff, 7);
  for (int i = 0; i < 420; ++i) {
    // Petals fall over the spring end and snow over the winter end, leaving the two seasons
    // between them clear.
    brush.Dot(brush.Roll(0, 1000), brush.Roll(300, 1000), brush.Roll(1.5f, 4),
              Paint(0xf8b0c4).Faded(.8f));
    brush.Dot(brush.Roll(3080, 4096), brush.Roll(40, 1000), brush.Roll(1.5f, 4.5f),
              Paint(0xffffff).Faded(.9f));
  }
  // A boat for each season, with somebody in it.
  const Paint cloaks[] = {0xd86c8c, 0x3c78b8, 0xc8682c, 0x5c5c8c};
  for (int season = 0; season < 4; ++season) {
    // The boats are 1030 apart, one to a quarter, and every other one lies 26 higher so that they
    // do not form a straight row.
    const Vector2 at{470 + season * 1030.f, 925 - season % 2 * 26.f};
    brush.Shape({at + Vector2{-96, -12}, at + Vector2{-70, 14}, at + Vector2{66, 14},
                 at + Vector2{104, -20}, at + Vector2{60, -4}, at + Vector2{-60, -2}},
                0x4c3c3c);
    brush.Shape({at + Vector2{-8, -4}, at + Vector2{6, -46}, at + Vector2{24, -4}}, cloaks[season]);
    brush.Dot(at.X + 7, at.Y - 52, 9, 0xf4d8bc);
    brush.Shape({at + Vector2{-14, -54}, at + Vector2{7, -72}, at + Vector2{28, -54}}, 0xd8b878);
    brush.Line({at + Vector2{18, -30}, at + Vector2{70, 40}}, 0x4c3c3c, 3);
    for (int i = 0; i < 4; ++i) {
      // The ripples under a boat get shorter and fainter downwards, from 170 wide at .5 to 86 wide
      // at .2.
      brush.Line(
          {at + Vector2{-80 + i * 12.f, 24 + i * 9.f}, at + Vector2{90 - i * 16.f, 24 + i * 9.f}},
          Paint(0xffffff).Faded(.5f - i * .1f), 2);
    }
  }
  // Geese fly home in autumn.
  for (int i = 0; i < 9; ++i) {
    // The fifth goose leads at the left, and the others fall back by 46 and spread by 24 to both
    // sides, which makes the wedge.
    const Vector2 at{2260 + std::abs(i - 4) * 46.f, 150 + (i - 4) * 24.f};
    brush.Line({at + Vector2{-17, -9}, at, at + Vector2{17, -9}}, Paint(0x40384c).Faded(.85f),
               3.4f);
  }
  const char* words[] = {"花", "涼", "紅", "雪"};
  for (int season = 0; season < 4; ++season) {
    const float x = 70 + season * 1024.f;
    brush.Column(words[season], x, 60, 76, Paint(0x2c2838).Faded(.85f), 90);
    // The seal is 38 wide and starts 19 left of the column's middle, so it is centred under the
    // word. Its sign sits at 150 + 19 = 169.
    brush.Box(x - 19, 150, 38, 38, 0xc23a34, 6);
    brush.Text("水", x, 169, 25, 0xfaf0dc);
  }
  Exhibit(work, "four_seasons", *painter.ToTexture());
});

// --- Thirty thousand lines that follow one current.

const Commission tide("gallery/tide", [](Work& work) {
  constexpr int Width = 1536, Height = 2048;
  Painter painter(Width, Height);
  Brush brush(painter, work.Roll);
  brush.Fade(0, 0, Width, Height, 0x101c44, 0x1c0c34);
  const Paint colours[] = {0x2c8cc8, 0x48c8c0, 0xf4e4c0, 0xf07c6c, 0x6c58c8, 0xfcc860};
  for (int i = 0; i < 11'000; ++i) {
    // Lines may start up to 80 outside, so that the edges are also crossed by lines flowing in.
    Vector2 at{brush.Roll(-80, Width + 80), brush.Roll(-80, Height + 80)};
    // The colour follows slow clouds, so lines that start close together mostly share it, and the
    // roll blurs the borders between colours. The clamp below keeps the index within the six
    // colours.
    const float tone = Clouds(at.X * .0011f, at.Y * .0011f, 20) * 5 + 3 + brush.Roll(-.7f, .7f);
    const Paint colour = colours[std::clamp(static_cast<int>(tone), 0, 5)];
    Points line{at};
    // Makes 16 to 65 steps of 8, so a line is 128 to 520 long.
    const int steps = 16 + brush.Roll.Below(50);
    for (int step = 0; step < steps; ++step) {
      // The direction depends on the place alone and is read anew at each step. All lines thus
      // follow the same field, and neighbours run side by side.
      const float turn = Clouds(at.X * .0013f, at.Y * .0013f, 3, 3) * 560 + 60;
      at += Vector2{Sin(turn), Cos(turn)} * 8;
      line.push_back(at);
    }
    brush.Line(line, colour.Mixed(0xffffff, brush.Roll(0, .25f)).Faded(brush.Roll(.35f, .9f)),
               brush.Roll(.8f, 4.5f));
  }
  Exhibit(work, "tide", *painter.ToTexture());
});

}  // namespace
}  // namespace Zorvan::Studio
