// What lies over the street while one cleans it up: numbers, the board that they stand on, and the
// button with its gauge.
#include <cmath>
#include <numbers>

#include "engine/graphics/Texture.h"
#include "engine/math/Vector3.h"
#include "studio/frame/Work.h"
#include "studio/papercuts/Halloween.h"

namespace Zorvan::Studio {
namespace {

using namespace PaperNight;

// All pictures of the display go through here, so the folder is named in one place.
std::string HudFile(const std::string& name) {
  return "Halloween/Halloween2023/Hud/" + name + ".png";
}

// Size of one digit's cell. A sheet holds ten of them side by side, 640 by 88.
constexpr int DigitWidth = 64, DigitHeight = 88;

struct Ink {
  Paint Top, Bottom, Rim;
};
// Both inks are used on the same layouts, so the pale and the orange numbers can take each other's
// place without moving.
constexpr Ink Pale{0xffffff, 0xffe2a0, 0x2a1248}, Hot{0xffd45c, 0xff6a1e, 0x4a0c24};

void Digits(Work& work, const std::string& name, const Ink& ink) {
  Paper paper(DigitWidth * 10, DigitHeight);
  for (int i = 0; i < 10; ++i) {
    // Each digit is centred in its own cell whatever its width: 3 is written at x = 224, in the
    // cell from 192 to 256.
    paper.Word(std::to_string(i), {DigitWidth * (i + .5f), DigitHeight / 2.f},
               {.Size = 78, .Top = ink.Top, .Bottom = ink.Bottom, .Rim = ink.Rim, .RimWidth = 6});
  }
  work.Write(HudFile(name), paper.ToPng());
}

// As high as the digits, so that it lines up with them, but only half as wide.
void Colon(Work& work, const std::string& name, const Ink& ink) {
  Paper paper(32, DigitHeight);
  for (const float y : {30.f, 60.f}) {
    paper.Disc({16, y}, 13, ink.Rim, 0);
    // The dots take the two tones of the digits: the one at 30 gets the upper colour, the one at
    // 60 the lower.
    paper.Disc({16, y}, 8, y < 40 ? ink.Top : ink.Bottom, 0);
  }
  work.Write(HudFile(name), paper.ToPng());
}

const Commission numbers("papercuts/numbers", [](Work& work) {
  Digits(work, "digits", Pale);
  Digits(work, "digits_orange", Hot);
  Colon(work, "colon", Pale);
  Colon(work, "colon_orange", Hot);
});

// A board of two strips, with a lantern for the time and a sweet for the points.
void Board(Work& work) {
  Paper paper(760, 190);
  paper.Strip({{60, 0}, {60, 44}}, 8, Wood, -1, 3);
  paper.Strip({{700, 0}, {700, 44}}, 8, Wood, -1, 3);
  Paper::Outline board{{22, 50}, {736, 36}, {746, 158}};
  // Runs the lower edge from right to left, with a notch of 10 hanging down at each fourth point.
  // The 45 points go from x = 746 to 15.6 and sink by 8.8 on the way; the outline then closes up
  // to the first corner.
  for (int i = 0; i <= 44; ++i) {
    board.push_back({746 - i * 16.6f, 160 + (i % 4 == 2 ? 10.f : 0) + i * .2f});
  }
  paper.Cut(board, Dusk, 10);
  // Two dark fields for the figures, the left one beside the clock and the right one beside the
  // sweet.
  paper.Cut({{40, 64}, {366, 58}, {368, 146}, {42, 152}}, Night, 0);
  paper.Cut({{388, 58}, {722, 51}, {728, 140}, {390, 146}}, Night, 0);
  // A clock with a face of the moon.
  paper.Disc({84, 104}, 36, Lantern, 5);
  paper.Disc({84, 104}, 27, Cream, 0);
  // Both hands are one line, bent near the middle of the face.
  paper.Ink.Line({{84, 86}, {84, 105}, {97, 112}}, Night, 6);
  // A wrapped sweet.
  for (const float side : {-1.f, 1.f}) {
    // The ends of the wrapper go first, so that the sweet covers their inner corners.
    paper.Cut({{434 + side * 18, 100},
               {434 + side * 48, 78},
               {434 + side * 42, 100},
               {434 + side * 48, 122}},
              Lilac, 4);
  }
  paper.Disc({434, 100}, 27, Lantern, 5);
  paper.Ink.Line({{420, 84}, {428, 100}, {422, 118}}, Cream, 6);
  paper.Ink.Line({{440, 80}, {448, 100}, {440, 120}}, Cream, 6);
  paper.Cut(Paper::At(Paper::Bat(), {690, 38}, 46, 12), Violet, 5);
  work.Write(HudFile("board"), paper.ToPng());
}

constexpr int ButtonSize = 380;
constexpr Vector2 Middle{ButtonSize / 2.f, ButtonSize / 2.f};
// The radius runs along the middle of the band, which therefore covers 139 to 177. With the 8 of
// the disc behind it that makes 185, just inside the button's half size of 190.
constexpr float RingRadius = 158, RingWidth = 38;

// Writes the ground, the coloured gauge and the foot. The first two share their size and middle,
// so that they fit when laid over each other.
void Ring(Work& work) {
  Paper back(ButtonSize, ButtonSize);
  back.Disc(Middle, RingRadius + RingWidth / 2 + 8, Dusk, 9);
  back.Ink.Ring(Middle.X, Middle.Y, RingRadius, Night, RingWidth);
  for (int i = 0; i < 20; ++i) {
    const float angle = i * std::numbers::pi_v<float> / 10;
    // Sine and negative cosine start at the top and go clockwise, with 18 degrees from one dot to
    // the next.
    back.Ink.Dot(Middle.X + std::sin(angle) * RingRadius, Middle.Y - std::cos(angle) * RingRadius,
                 4, Violet);
  }
  work.Write(HudFile("gauge_ground"), back.ToPng());

  // From violet over orange to yellow, around the pumpkin at the foot.
  Paper ring(ButtonSize, ButtonSize);
  constexpr int Pieces = 180;
  // The first pieces once more: each has round ends.
  for (int piece = 0; piece < Pieces + 20; ++piece) {
    // Pieces 180 to 199 repeat 0 to 19 in place and colour. They cover the round end of the last
    // yellow piece, which would otherwise lie on the violet start.
    const int i = piece % Pieces;
    // The first fifth stays violet. After that, a way of .6 gives .5, which is pure Lantern, and
    // the end comes close to yellow. The violet runs from 144 to 216 degrees, evenly around 180.
    const float way = static_cast<float>(i) / Pieces,
                full = std::clamp((way - .2f) / .8f, 0.f, 1.f);
    const Paint paint = full < .5f ? Paint(0xb05cff).Mixed(Lantern, full * 2)
                                   : Lantern.Mixed(0xffe25a, full * 2 - 1);
    // A piece is 2 degrees long and is drawn .6 longer, so neighbours overlap and no gaps show.
    ring.Canvas.Arc(Middle, RingRadius, 144 + way * 360, 360.f / Pieces + .6f, paint.Tint,
                    RingWidth - 8);
    // A thin lighter line nearer the outer edge, still within the band, makes the gauge look
    // rounded.
    ring.Canvas.Arc(Middle, RingRadius + 7, 144 + way * 360, 360.f / Pieces + .6f,
                    paint.Lighter(.45f).Tint, 6);
  }
  work.Write(HudFile("gauge"), ring.ToPng());

  Paper foot(270, 180);
  foot.Oval({135, 112}, {122, 52}, Dusk, 0, 6);
  for (const float side : {-1.f, 1.f}) {
    // The stretch is negative across for the left side, which mirrors the leaf.
    foot.Cut(Paper::At(Paper::Smooth({{0, 0}, {.5f, -.4f}, {1, -.1f}, {.5f, .25f}}),
                       {135 + side * 48, 106}, {side * 70, 70}),
             Moss, 5);
  }
  Pumpkin(foot, {135, 116}, 54);
  work.Write(HudFile("gauge_foot"), foot.ToPng());
}

void Glows(Work& work) {
  // 30 more on each side than the gauge, as room for the glow. Its widest ring is 108 wide around
  // a radius of 166 and ends at 220, exactly half of this picture.
  Paper glow(ButtonSize + 60, ButtonSize + 60);
  const float center = (ButtonSize + 60) / 2.f;
  // The rings are faint and share one middle line, so they add up to a glow that is strongest
  // there and fades to both sides.
  for (int i = 14; i > 0; --i) {
    glow.Ink.Ring(center, center, RingRadius + 8, Glow.Faded(.07f), RingWidth + i * 5);
  }
  glow.Ink.Ring(center, center, RingRadius, Cream.Faded(.5f), 10);
  work.Write(HudFile("gauge_glow"), glow.ToPng());

  Paper flash(ButtonSize, ButtonSize);
  // Ten faint discs with radii from 140 down to 95 give the flash a soft edge.
  for (int i = 10; i > 0; --i) flash.Ink.Dot(Middle.X, Middle.Y, 90 + i * 5, Cream.Faded(.05f));
  flash.Cut(Paper::At(Paper::Burst(16, .84f), Middle, 132), Cream.Faded(.45f), 0);
  work.Write(HudFile("button_flash"), flash.ToPng());
}

constexpr int DiscSize = 272;

void CleanIcon(Work& work) {
  Paper paper(DiscSize, DiscSize);
  const Vector2 middle{DiscSize / 2.f, DiscSize / 2.f};
  paper.Disc(middle, 124, Ember, 6);
  paper.Disc(middle, 112, Lantern, 0);
  // A lighter disc set 16 higher lights the button from above. Its edge reaches 108 at most, so it
  // stays within the face of 112.
  paper.Disc(middle + Vector2{0, -16}, 92, Paint(0xffa848), 0);
  // Never undone, so it shifts all that follows; the discs of the button are already in place.
  paper.Canvas.Translate({6, -14});
  // What flies into the nozzle.
  for (const auto& [x, y, r] : {Vector3{62, 196, 9}, Vector3{92, 216, 6}, Vector3{56, 166, 6}}) {
    paper.Disc({x, y}, r, Cream, 2);
  }
  const auto wind = [&](float y, float bend) {
    paper.Ink.Line({{84, y + bend}, {104, y + bend * .5f}, {124, y}}, Cream.Faded(.9f), 7);
  };
  wind(176, 8);
  wind(198, 10);
  // The tube goes before the nozzle and the round body, which cover its two ends.
  paper.Strip({{206, 62}, {186, 118}, {160, 160}}, 26, Dusk, 30, 5);
  paper.Cut({{132, 150}, {176, 178}, {150, 222}, {112, 186}}, Violet, 6);
  paper.Disc({206, 70}, 30, Violet, 6);
  paper.Disc({206, 70}, 15, Glow, 0);
  work.Write(HudFile("button_clean"), paper.ToPng());
}

// Uses the same three discs as the other icon in other colours, so both have the same outline on
// the button.
void PurifyIcon(Work& work) {
  Paper paper(DiscSize, DiscSize);
  const Vector2 middle{DiscSize / 2.f, DiscSize / 2.f};
  paper.Disc(middle, 124, Dusk, 6);
  paper.Disc(middle, 112, Violet, 0);
  paper.Disc(middle + Vector2{0, -16}, 92, Paint(0x8458d0), 0);
  Sleeper(paper, middle + Vector2{-8, 16}, 64);
  Sparkle(paper, {206, 92}, 36, Glow);
  Sparkle(paper, {66, 78}, 22);
  Sparkle(paper, {212, 184}, 20);
  work.Write(HudFile("button_purify"), paper.ToPng());
}

// Its tail points at the button below.
void Balloon(Work& work, const std::string& name, float width, float height, Paint paper,
             Paint rim) {
  Paper picture(static_cast<int>(width), static_cast<int>(height));
  const float middle = width / 2, right = width - 22, low = height - 40;
  // Gives the outline pushed out by `grow`, or drawn in when it is negative. Only the direction
  // that faces outwards moves at each corner.
  const auto piece = [&](float grow) {
    return Paper::Smooth({{22 - grow, low / 2 + 4},
                          {38, 14 - grow},
                          {middle, 9 - grow},
                          {right - 16, 14 - grow},
                          {right + grow, low / 2 + 4},
                          {right - 16, low + grow},
                          {middle + 26, low + 5 + grow},
                          {middle + 6, height - 12 + grow},
                          {middle - 14, low + 5 + grow},
                          {38, low + grow}},
                         6);
  };
  // The larger piece shows as a rim around the smaller one, about 5 + 2 = 7 wide. At a height of
  // 106 the tail ends at 99 for the rim and at 92 for the paper.
  picture.Cut(piece(5), rim, 7);
  picture.Cut(piece(-2), paper, 0);
  work.Write(HudFile(name), picture.ToPng());
}

const Commission controls("papercuts/hud", [](Work& work) {
  Board(work);
  Ring(work);
  Glows(work);
  CleanIcon(work);
  PurifyIcon(work);
  Balloon(work, "balloon_clean", 236, 106, Cream, Lantern);
  Balloon(work, "balloon_purify", 300, 132, Violet, Glow);

  Paper splash(420, 260);
  splash.Cut(Paper::At(Paper::Burst(14, .78f), {210, 130}, Vector2{196, 116}), Lantern, 8);
  // As many points as the burst below, so they line up. It sits 2 higher, which leaves the orange
  // border thicker at the bottom.
  splash.Cut(Paper::At(Paper::Burst(14, .8f), {210, 128}, Vector2{168, 94}), Dusk, 0);
  work.Write(HudFile("points"), splash.ToPng());
});

// The edge of the view reddens; its middle stays clear, so that one can run on.
const Commission damage("papercuts/damage", [](Work& work) {
  constexpr int Size = 256;
  Texture texture(Size, Size);
  for (int y = 0; y < Size; ++y) {
    for (int x = 0; x < Size; ++x) {
      // Takes the middle of the pixel and maps it to -1 to 1, so the picture is the same distance
      // from the centre on all sides.
      const Vector2 from{(x + .5f) / Size * 2 - 1, (y + .5f) / Size * 2 - 1};
      const float angle = std::atan2(from.Y, from.X);
      // A distance between that of a circle and that of a square: 1 in the middle of a side and
      // about 1.26 in a corner, so the clear area follows the shape of the view.
      const float far =
          std::pow(std::pow(std::abs(from.X), 3.f) + std::pow(std::abs(from.Y), 3.f), 1 / 3.f);
      // Fourteen gentle waves around the edge, .05 in and out.
      const float edge = far + .05f * std::sin(angle * 14);
      const float share = std::clamp((edge - .7f) / .4f, 0.f, 1.f);
      const Paint paint = Paint(0xff4a5e).Mixed(0x7a1fb0, share * .8f);
      // Eases in and out and stops at .8, so the street shows through even in the corners. In the
      // middle of a side, without the wave, the share is .75 and the cover about .68.
      texture.SetPixel(x, y, paint.Faded(share * share * (3 - 2 * share) * .8f).Tint.To32());
    }
  }
  work.Write(HudFile("damage"), texture.EncodePng());
});

}  // namespace
}  // namespace Zorvan::Studio
