/*
 * Outlines are built as paths of points, and a Decal paints them into a picture that ends as a
 * PNG. Each Fill or Stroke turns its path into pixels, draws it white into one shared stencil, and
 * lets Blend mix in the colour where the stencil is covered. Within and Inside change the origin,
 * scale or clip for the painting in their callback and undo that afterwards.
 */
#include "studio/avatar/kit/Decal.h"

#include <algorithm>
#include <utility>

#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"

namespace Zorvan::Studio::Tailoring {

namespace {

constexpr float Tau = 2 * Math::Pi;

// The last point stops one step short of the first, so a stroke along the path stays open unless
// the first point is added again.
Path Around(int steps, const std::function<Vector2(float)>& point) {
  Path path;
  for (int i = 0; i < steps; ++i) path.push_back(point(Tau * i / steps));
  return path;
}

float Coverage(std::uint32_t pixel) {
  return (pixel >> 24) / 255.f;
}

}  // namespace

// Needs at least one point. Each segment adds 16 points after the start, so four points give 17;
// points left over after the last full segment are ignored.
Path Bezier(const Path& p) {
  Path path{p[0]};
  for (size_t i = 0; i + 3 < p.size(); i += 3) {
    for (int step = 1; step <= 16; ++step) {
      const float t = step / 16.f, s = 1 - t;
      path.push_back(p[i] * (s * s * s) + p[i + 1] * (3 * s * s * t) + p[i + 2] * (3 * s * t * t) +
                     p[i + 3] * (t * t * t));
    }
  }
  return path;
}

Path Oval(Vector2 at, Vector2 radii) {
  return Around(40, [&](float a) { return at + radii * Vector2{std::sin(a), std::cos(a)}; });
}

Path Box(Vector2 a, Vector2 b) {
  return {a, {b.X, a.Y}, b, {a.X, b.Y}};
}

Path Star(Vector2 at, float radius, int points, float inner) {
  // Flips at each call, so it relies on Around asking for the points in order. The first is a tip,
  // straight up.
  bool isTip = false;
  return Around(2 * points, [&](float a) {
    isTip = !isTip;
    return at + Vector2{std::sin(a), std::cos(a)} * (isTip ? radius : radius * inner);
  });
}

Path Heart(Vector2 at, float radius) {
  return Around(28, [&](float a) {
    const float y = 13 * std::cos(a) - 5 * std::cos(2 * a) - 2 * std::cos(3 * a) - std::cos(4 * a);
    return at + Vector2{std::pow(std::sin(a), 3.f), (y + 2) / 16} * radius;
  });
}

Path Crescent(Vector2 at, float radius) {
  return Around(24, [&](float a) {
    const float x = -std::abs(std::sin(a)) * (a < Math::Pi ? 1.3f : .6f) + .45f;
    return at + Vector2{x, std::cos(a)} * radius;
  });
}

Path operator+(Path first, const Path& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

Wash Fade(float y0, Paint at0, float y1, Paint at1) {
  return [=](Vector2 p) { return at0.Mixed(at1, Math::InverseLerp(y0, y1, p.Y)); };
}

Decal::Decal(Vector2 from, Vector2 to, float pixelsPerUnit)
    : _from(from),
      _to(to),
      _density(pixelsPerUnit),
      _width(Math::RoundToInt((to.X - from.X) * pixelsPerUnit)),
      _height(Math::RoundToInt((to.Y - from.Y) * pixelsPerUnit)),
      _stencil(_width, _height),
      _pixels(_width * _height, Color::Clear()) {}

Vector2 Decal::Uv(Vector2 place) const {
  // Held three pixels off the left edge, so that filtering does not draw in the corner pixel that
  // ToPng clears.
  return {Math::Lerp(0, 1, std::max((place.X - _from.X) / (_to.X - _from.X), 3.f / _width)),
          Math::InverseLerp(_from.Y, _to.Y, place.Y)};
}

Path Decal::ToPixels(const Path& path) const {
  Path pixels;
  for (const Vector2 p : path) pixels.push_back((_origin + p * _scale - _from) * _density);
  return pixels;
}

void Decal::Fill(const Path& outline, const Wash& wash) {
  if (IsFinished) return;
  const Path pixels = ToPixels(outline);
  _stencil.Clear();
  _stencil.Polygon(pixels, Color::White());
  Blend(pixels, 0, wash);
}

void Decal::Fill(const Path& outline, Paint paint) {
  Fill(outline, Wash([=](Vector2) { return paint; }));
}

void Decal::Stroke(const Path& line, float width, Paint paint) {
  if (IsFinished) return;
  const Path pixels = ToPixels(line);
  // Only the upright scale counts, without its sign: a line keeps its width when its shape is
  // stretched sideways or mirrored.
  width *= std::abs(_scale.Y) * _density;
  _stencil.Clear();
  _stencil.Lines(pixels, Color::White(), width);
  Blend(pixels, width, [=](Vector2) { return paint; });
}

void Decal::Blush(Vector2 at, Vector2 radii, Paint paint) {
  Within(at, radii, [&] {
    Fill(Oval({}, {1, 1}), Wash([&](Vector2 p) {
           return paint.Faded(paint.Tint.A * Math::SmoothStep(1, .05f, p.Length()));
         }));
  });
}

// Clear pixels nearby take the colour too, or filtering would give every stroke a dark fringe.
void Decal::Blend(const Path& pixels, float reach, const Wash& wash) {
  reach += 10;
  const auto [left, right] = std::ranges::minmax(pixels, {}, &Vector2::X);
  const auto [low, high] = std::ranges::minmax(pixels, {}, &Vector2::Y);
  const std::uint32_t* stencil = _stencil.Pixels();
  for (int y = std::max<int>(low.Y - reach, 0); y < std::min<int>(high.Y + reach, _height); ++y) {
    for (int x = std::max<int>(left.X - reach, 0); x < std::min<int>(right.X + reach, _width);
         ++x) {
      const int i = y * _width + x;
      const float covered = Coverage(stencil[i]) * (_clip.empty() ? 1 : Coverage(_clip[i]));
      Color& pixel = _pixels[i];
      // Painted pixels outside the stroke stay as they are. Clear ones go on with `added` and
      // `alpha` both 0 and take the ink's colour at no opacity.
      if (covered == 0 && pixel.A > 0) continue;
      // ToPixels backwards, from the pixel's middle, so the wash sees the same measures as the
      // path. Neither scale may be 0.
      const Vector2 place = Vector2{x + .5f, y + .5f} / _density + _from - _origin;
      const Color ink = wash({place.X / _scale.X, place.Y / _scale.Y}).Tint;
      const float added = ink.A * covered, alpha = added + pixel.A * (1 - added);
      // Opaque ink at half coverage adds .5: over a clear pixel that gives pure ink at alpha .5,
      // over an opaque one an even mix at alpha 1.
      pixel = Color::Lerp(pixel, ink, alpha > 0 ? added / alpha : 1).WithAlpha(alpha);
    }
  }
}

void Decal::Within(Vector2 at, Vector2 scale, const std::function<void()>& paint) {
  // Moved before the scale changes, as `at` is in the outer measures. Within({1, 0}, {2, 2}) and
  // in it Within({2, 0}, {.5, .5}) put the origin at x = 5 and the scale back at 1.
  const Vector2 origin = std::exchange(_origin, _origin + at * _scale);
  const Vector2 oldScale = std::exchange(_scale, _scale * scale);
  paint();
  _origin = origin;
  _scale = oldScale;
}

void Decal::Inside(const Path& outline, const std::function<void()>& paint) {
  _stencil.Clear();
  _stencil.Polygon(ToPixels(outline), Color::White());
  // A copy, since painting inside reuses the stencil. It replaces an earlier clip instead of
  // adding to it.
  _clip.assign(_stencil.Pixels(), _stencil.Pixels() + _pixels.size());
  paint();
  _clip.clear();
}

void Decal::Pair(const std::function<void()>& paint) {
  paint();
  Within({}, {-1, 1}, paint);
}

std::string Decal::ToPng() const {
  std::vector<Color32> bytes;
  for (const Color& pixel : _pixels) bytes.push_back(pixel.To32());
  bytes[0].A = 0;
  Texture texture(_width, _height);
  texture.SetPixels(0, 0, _width, _height, bytes);
  return texture.EncodePng();
}

}  // namespace Zorvan::Studio::Tailoring
