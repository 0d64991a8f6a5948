#pragma once

// A picture that lies over a part's vertex colours: a print, a seam, a sheen, an eye. It is painted
// in the part's own measures, y up. Its lower left corner stays clear, for all that is unprinted.
//
//   decal.Fill(Star({0, .86}, .05), 0xffd75e);

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Painter.h"
#include "studio/kit/Paint.h"

namespace Zorvan::Studio::Tailoring {

using Path = std::vector<Vector2>;

// A start, then three points for each Bézier segment.
Path Bezier(const Path& points);
Path Oval(Vector2 at, Vector2 radii);
Path Box(Vector2 corner, Vector2 opposite);
Path Star(Vector2 at, float radius, int points = 5, float inner = .5f);
Path Heart(Vector2 at, float radius);
Path Crescent(Vector2 at, float radius);
Path operator+(Path first, const Path& second);

// A colour for each place.
using Wash = std::function<Paint(Vector2)>;
Wash Fade(float y0, Paint at0, float y1, Paint at1);

class Decal {
 public:
  Decal(Vector2 from, Vector2 to, float pixelsPerUnit);

  Vector2 Uv(Vector2 place) const;

  void Fill(const Path& outline, const Wash& wash);
  void Fill(const Path& outline, Paint paint);
  void Stroke(const Path& line, float width, Paint paint);
  // Strongest in the middle, gone at the rim.
  void Blush(Vector2 at, Vector2 radii, Paint paint);
  // Moves and scales what `paint` does, or keeps it inside an outline.
  void Within(Vector2 at, Vector2 scale, const std::function<void()>& paint);
  void Inside(const Path& outline, const std::function<void()>& paint);
  // Paints once as it is and once mirrored.
  void Pair(const std::function<void()>& paint);

  std::string ToPng() const;

  // While it is set, painting does nothing.
  bool IsFinished = false;

 private:
  Path ToPixels(const Path& path) const;
  void Blend(const Path& pixels, float reach, const Wash& wash);

  Vector2 _from, _to;
  float _density;
  int _width, _height;
  Vector2 _origin, _scale{1, 1};
  Painter _stencil;
  std::vector<Color> _pixels;
  std::vector<std::uint32_t> _clip;
};

}  // namespace Zorvan::Studio::Tailoring
