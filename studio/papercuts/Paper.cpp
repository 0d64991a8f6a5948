/*
 * Turns outlines into pieces of cut paper and words into rimmed lettering on a canvas. The static
 * makers give closed outlines of about unit size, At puts them in place, and Cut paints them;
 * Disc, Oval and Strip only work out an outline and end in Cut, so shadow and light edge are the
 * same everywhere. Letters measures and sets out single letters and leaves the painting of each to
 * Word. Things are painted straight away, so what is drawn later covers what came before.
 */
#include "studio/papercuts/Paper.h"

#include <numbers>

#include "engine/graphics/Texture.h"
#include "engine/text/TextLayout.h"

namespace Zorvan::Studio {

namespace {

constexpr Paint ShadowInk = 0x12062a;
constexpr int SoftSteps = 6;

// As y grows downwards, a positive angle turns clockwise on the picture.
Vector2 Turned(Vector2 point, float degrees) {
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  const float c = std::cos(angle), s = std::sin(angle);
  return {point.X * c - point.Y * s, point.X * s + point.Y * c};
}

// Starts at the top and goes clockwise: 0 gives (0, -1) and .25 gives (1, 0).
Vector2 OnCircle(float turns) {
  return Turned({0, -1}, turns * 360);
}

std::vector<std::string> LettersIn(std::string_view text) {
  std::vector<std::string> letters;
  for (const char c : text) {
    // In UTF-8 the bytes after the first of a character have the form 10xxxxxx, so they join the
    // letter begun before. The text must not start with such a byte, as there would be no letter
    // to join.
    if ((c & 0xc0) == 0x80) {
      letters.back() += c;
    } else {
      letters.emplace_back(1, c);
    }
  }
  return letters;
}

TextStyle StyleOf(float size) {
  return {.Size = size, .Weight = FontWeight::Bold, .Wrap = false, .RichText = false};
}

float WidthOf(std::string_view text, float size) {
  return TextLayout::Measure(text, StyleOf(size)).X;
}

}  // namespace

void Paper::Cut(const Outline& piece, Paint paint, float lift) {
  if (lift > 0) {
    Outline shadow = piece;
    for (Vector2& corner : shadow) corner += {lift * .15f, lift * .7f};
    // Six faint outlines, from wide to narrow, add up to a soft edge around the shadow. A lift of
    // 10 moves the shadow by (1.5, 7), and the lines go from 16 down to about 2.7 wide.
    for (int i = SoftSteps; i > 0; --i) {
      Canvas.Lines(shadow, ShadowInk.Faded(.07f).Tint, lift * 1.6f * i / SoftSteps, true);
    }
    Canvas.Polygon(shadow, ShadowInk.Faded(.3f).Tint);
  }
  Canvas.Polygon(piece, paint.Tint);
  // The cut edge catches the light.
  Canvas.Lines(piece, paint.Lighter(.35f).Faded(.55f * paint.Tint.A).Tint, 2, true);
}

void Paper::Disc(Vector2 center, float radius, Paint paint, float lift) {
  Oval(center, {radius, radius}, paint, 0, lift);
}

void Paper::Oval(Vector2 center, Vector2 radius, Paint paint, float turn, float lift) {
  Outline rim;
  for (int i = 0; i < 72; ++i) rim.push_back(OnCircle(i / 72.f));
  // The circle is stretched to the two radii before it is turned, so `turn` tilts the oval itself.
  Cut(At(rim, center, radius, turn), paint, lift);
}

// Goes down one side of the way and back along the other, to make a single closed piece. The way
// needs at least two different points, since the taper divides by their number less one.
void Paper::Strip(const Outline& way, float width, Paint paint, float endWidth, float lift) {
  if (endWidth < 0) endWidth = width;
  Outline left, right;
  for (std::size_t i = 0; i < way.size(); ++i) {
    // The direction at a point comes from its neighbours on both sides, which keeps bends even;
    // the first and last point have only one neighbour and use that.
    const Vector2 ahead = way[std::min(i + 1, way.size() - 1)] - way[i ? i - 1 : 0];
    const Vector2 along = ahead.Normalized();
    const float half = (width + (endWidth - width) * i / (way.size() - 1)) / 2;
    left.push_back(way[i] + Vector2{along.Y, -along.X} * half);
    right.push_back(way[i] - Vector2{along.Y, -along.X} * half);
  }
  left.insert(left.end(), right.rbegin(), right.rend());
  Cut(left, paint, lift);
}

void Paper::Letters(std::string_view text, Vector2 center, const Lettering& look) {
  const float gap = look.RimWidth * .5f;
  const std::vector<std::string> letters = LettersIn(text);
  float width = gap * (letters.size() - 1);
  for (const std::string& letter : letters) width += WidthOf(letter, look.Size);
  // Shrinks a text that is too wide but never enlarges one: 400 into 300 gives .75. The rim, and
  // with it the gap, shrinks alike.
  const float scale = std::min(1.f, look.Width / width);
  Lettering one = look;
  one.Size *= scale;
  one.RimWidth *= scale;

  float x = center.X - width * scale / 2;
  for (std::size_t i = 0; i < letters.size(); ++i) {
    const float step = WidthOf(letters[i], one.Size);
    // Letters tilt and shift to alternate sides, the first one up and the next one down, by 3.5
    // percent of their size.
    const float side = i % 2 ? 1.f : -1.f;
    Canvas.Push();
    Canvas.Translate({x + step / 2, center.Y + side * one.Size * .035f});
    Canvas.Rotate(side * look.Swing);
    Word(letters[i], {}, one);
    Canvas.Pop();
    x += step + gap * scale;
  }
}

void Paper::Word(std::string_view text, Vector2 center, const Lettering& look) {
  // The inner maximum keeps an empty text, with no width, from dividing by zero.
  const float size =
      look.Size * std::min(1.f, look.Width / std::max(1.f, WidthOf(text, look.Size)));
  const auto write = [&](Vector2 by, Paint paint) {
    Ink.Text(text, center.X + by.X, center.Y + by.Y, size, paint);
  };
  const float rim = look.RimWidth;
  for (int i = 0; i < 20; ++i) {
    write(OnCircle(i / 20.f) * rim + Vector2{0, rim * .6f}, ShadowInk.Faded(.12f));
  }
  // The rim is made of copies of the word set in a circle, 28 at the full width and 28 at half of
  // it; the inner ones fill what a wide rim would leave open.
  for (int ring = 2; ring > 0; --ring) {
    for (int i = 0; i < 28; ++i) write(OnCircle(i / 28.f) * (rim * ring / 2), look.Rim);
  }
  write({0, 0}, look.Top);
  // Folded across the middle: the lower half lies in the shade.
  Canvas.Push();
  // Limits the second writing to what lies just below the middle. It must be the same text at the
  // same place, or the halves would not meet.
  Canvas.Clip({center.X - 2000, center.Y + size * .03f, 4000, size * 2});
  write({0, 0}, look.Bottom);
  Canvas.Pop();
}

std::string Paper::ToPng() const {
  return Canvas.ToTexture()->EncodePng();
}

Paper::Outline Paper::Petals(int count, float depth) {
  Outline rim;
  for (int i = 0; i < count * 12; ++i) {
    const float way = i / (count * 12.f);
    // The wave is 0 between petals and 1 at their tips. With 8 petals and a depth of .2, the 96
    // points lie between .8 and 1 from the middle.
    const float wave = std::abs(std::sin(way * count * std::numbers::pi_v<float>));
    rim.push_back(OnCircle(way) * (1 - depth + depth * wave));
  }
  return rim;
}

// A closed Catmull-Rom curve: it passes through each corner, and the neighbours, wrapped around
// the ends, set its direction there. Eight corners at 5 steps give 40 points. The end of a stretch
// is left out, being the start of the next.
Paper::Outline Paper::Smooth(const Outline& corners, int steps) {
  Outline rim;
  const std::size_t count = corners.size();
  for (std::size_t i = 0; i < count; ++i) {
    const Vector2 a = corners[(i + count - 1) % count], b = corners[i],
                  c = corners[(i + 1) % count], d = corners[(i + 2) % count];
    for (int step = 0; step < steps; ++step) {
      const float t = static_cast<float>(step) / steps;
      rim.push_back((b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
                     (b * 3 - a - c * 3 + d) * (t * t * t)) *
                    .5f);
    }
  }
  return rim;
}

Paper::Outline Paper::Burst(int points, float waist) {
  Outline rim;
  for (int i = 0; i < points * 2; ++i) {
    // Even corners are the tips at 1, odd ones lie at the waist; the first tip is at the top.
    rim.push_back(OnCircle(i * .5f / points) * (i % 2 ? waist : 1));
  }
  return rim;
}

Paper::Outline Paper::Bat() {
  const Outline half = {{0, -.1f},  {.06f, -.28f}, {.13f, -.13f}, {.28f, -.16f}, {.5f, -.4f},
                        {1, -.3f},  {.88f, -.12f}, {.84f, .1f},   {.68f, .02f},  {.56f, .2f},
                        {.4f, .1f}, {.24f, .26f},  {.1f, .16f},   {0, .34f}};
  Outline bat = half;
  // Mirrors the right half in reverse to get back to the start. Its first and last corners lie on
  // the middle line and are skipped, so 14 corners become 26 without doubles.
  for (std::size_t i = half.size() - 2; i > 0; --i) bat.push_back({-half[i].X, half[i].Y});
  return bat;
}

Paper::Outline Paper::Flame() {
  // The left shoulder differs a little from the right one, so the flame does not look stiff.
  return Smooth({{0, -1},
                 {.28f, -.35f},
                 {.5f, .2f},
                 {.36f, .75f},
                 {0, .95f},
                 {-.36f, .75f},
                 {-.5f, .2f},
                 {-.2f, -.3f}});
}

Paper::Outline Paper::At(Outline piece, Vector2 center, Vector2 stretch, float turn) {
  // Stretch, then turn, then move: the stretch follows the piece's own axes, and a negative one
  // mirrors it.
  for (Vector2& corner : piece) corner = center + Turned(corner * stretch, turn);
  return piece;
}

}  // namespace Zorvan::Studio
