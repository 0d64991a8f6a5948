/*
 * Draws shapes and centred text on a painter's canvas, coloured by a paint's tint. Round outlines
 * are polygons whose points come from a helper that turns a share of a full turn into a direction.
 * Composed strokes end in simpler ones: ovals, stars and crescents in a polygon, a column in
 * single-letter texts.
 */
#include "studio/kit/Brush.h"

#include <numbers>

#include "engine/graphics/Painter.h"
#include "engine/text/TextLayout.h"

namespace Zorvan::Studio {

namespace {

// Zero turns point up and a growing share runs clockwise, as y goes down: .25 gives (1, 0), the
// right.
Vector2 Around(float turns) {
  const float angle = turns * 2 * std::numbers::pi_v<float>;
  return {std::sin(angle), -std::cos(angle)};
}

std::vector<std::string_view> LettersOf(std::string_view text) {
  std::vector<std::string_view> letters;
  // Bytes of the form 10xxxxxx continue a UTF-8 letter, so the end moves past them and no letter
  // is cut in two. The pieces are views into `text`, which has to outlive them.
  for (std::size_t first = 0, end = 1; first < text.size(); first = end++) {
    while (end < text.size() && (text[end] & 0xc0) == 0x80) ++end;
    letters.push_back(text.substr(first, end - first));
  }
  return letters;
}

}  // namespace

void Brush::Ground(Paint paint) {
  Box(-100, -100, 5000, 5000, paint);
}

void Brush::Box(float x, float y, float width, float height, Paint paint, float round) {
  Canvas.Fill({x, y, width, height}, paint.Tint, round);
}

void Brush::Frame(float x, float y, float width, float height, Paint paint, float line,
                  float round) {
  Canvas.Stroke({x, y, width, height}, paint.Tint, line, round);
}

void Brush::Fade(float x, float y, float width, float height, Paint top, Paint bottom) {
  Canvas.FillGradient({x, y, width, height}, top.Tint, bottom.Tint);
}

void Brush::Dot(float x, float y, float radius, Paint paint) {
  Canvas.Circle({x, y}, radius, paint.Tint);
}

void Brush::Ring(float x, float y, float radius, Paint paint, float line) {
  Canvas.Arc({x, y}, radius, 0, 360, paint.Tint, line);
}

void Brush::Oval(float x, float y, float radiusX, float radiusY, Paint paint, float turn) {
  Canvas.Push();
  Canvas.Translate({x, y});
  Canvas.Rotate(-turn);
  std::vector<Vector2> rim;
  for (int i = 0; i < 32; ++i) rim.push_back(Around(i / 32.f) * Vector2{radiusX, radiusY});
  Shape(rim, paint);
  Canvas.Pop();
}

void Brush::Line(const std::vector<Vector2>& points, Paint paint, float width) {
  Canvas.Lines(points, paint.Tint, width);
}

void Brush::Shape(const std::vector<Vector2>& corners, Paint paint) {
  Canvas.Polygon(corners, paint.Tint);
}

void Brush::Star(float x, float y, float radius, Paint paint, int points) {
  const float waist = points < 5 ? .3f : .46f;
  std::vector<Vector2> corners;
  for (int i = 0; i < points * 2; ++i) {
    // Even corners are tips and odd ones lie at the waist: five points make ten corners 36 degrees
    // apart, the first straight up.
    corners.push_back(Vector2{x, y} + Around(i * .5f / points) * radius * (i % 2 ? waist : 1));
  }
  Shape(corners, paint);
}

void Brush::Crescent(float x, float y, float radius, Paint paint) {
  std::vector<Vector2> rim;
  for (int i = 0; i <= 24; ++i) rim.push_back(Around(.3f + i * .72f / 24));
  // The way back follows the same rim, pulled in furthest at i = 12, where .38 of the radius is
  // left. Corners 0 and 24 are skipped, as the sine is zero there and the tips would be doubled.
  for (int i = 23; i > 0; --i) {
    rim.push_back(rim[i] * (1 - .62f * std::sin(i * std::numbers::pi_v<float> / 24)));
  }
  for (Vector2& point : rim) point = Vector2{x, y} + point * radius;
  Shape(rim, paint);
}

void Brush::Text(std::string_view text, float x, float y, float size, Paint paint, float width) {
  TextStyle style{.Size = size, .Weight = FontWeight::Bold, .Wrap = false, .RichText = false};
  style.Size *= std::min(1.f, width / TextLayout::Measure(text, style).X);
  const TextLayout layout(std::string(text), style);
  const float baseline = y + style.Size * .38f;
  layout.Draw(Canvas, {x - layout.PreferredWidth() / 2, baseline - layout.Lines()[0].Baseline},
              paint.Tint);
}

void Brush::Column(std::string_view text, float x, float y, float size, Paint paint, float height) {
  const auto letters = LettersOf(text);
  // Four letters of size 20 in a height of 80 get a step of min(24.4, 20) = 20, so the first
  // stands 30 above `y`, and they shrink to 19.
  const float step = std::min(size * 1.22f, height / letters.size());
  float at = y - step * (letters.size() - 1) / 2;
  for (const std::string_view letter : letters) {
    // The long vowel stands upright.
    Text(letter == "ー" ? "｜" : letter, x, at, std::min(size, step * .95f), paint);
    at += step;
  }
}

}  // namespace Zorvan::Studio
