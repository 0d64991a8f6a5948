#pragma once

#include <cairo.h>

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/graphics/Painter.h"

namespace Zorvan {

struct DeleteCairo {
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
  void operator()(cairo_pattern_t* pattern) const { cairo_pattern_destroy(pattern); }
  void operator()(cairo_t* context) const { cairo_destroy(context); }
};
using Surface = std::unique_ptr<cairo_surface_t, DeleteCairo>;
using Pattern = std::unique_ptr<cairo_pattern_t, DeleteCairo>;

/// What the parts of the painter share; the only header that knows Cairo.
struct Painter::State {
  int Width;
  int Height;
  Surface Picture;
  std::unique_ptr<cairo_t, DeleteCairo> Context;
  float Alpha = 1;
  std::vector<float> Alphas;  // one for each Push and BeginGroup
  std::vector<std::uint8_t> Mask;

  State(int width, int height);

  cairo_t* Cairo() const { return Context.get(); }
  cairo_matrix_t Matrix() const;
  /// The clip in whole pixels of the picture.
  Rect ClipPixels() const;
  void SetColor(const Color& color) const;
  /// True when rectangles stay upright rectangles: only then do edges meet whole pixels.
  bool IsUpright() const;
  /// The rectangle in the picture's pixels, its edges on whole pixels; for upright transforms.
  Rect Snap(const Rect& rect) const;
  /// A path around the rectangle, in the picture's pixels when upright.
  void AddPath(const Rect& rect, const Corners& corners);
  /// Fills the rectangle or clips to it, its edges on whole pixels when upright.
  void UsePath(const Rect& rect, const Corners& corners, void (*use)(cairo_t*));
  /// Draws coverage, one byte a pixel with `stride` bytes a row, at whole pixels of the picture.
  void DrawMask(const std::uint8_t* coverage, int stride, const Rect& place, const Color& color);
};

/// Between construction and destruction one unit is one pixel of the picture.
class InPixels {
 public:
  explicit InPixels(cairo_t* context) : _context(context) {
    cairo_get_matrix(context, &_matrix);
    cairo_identity_matrix(context);
  }
  ~InPixels() { cairo_set_matrix(_context, &_matrix); }
  InPixels(const InPixels&) = delete;
  InPixels& operator=(const InPixels&) = delete;

 private:
  cairo_t* _context;
  cairo_matrix_t _matrix;
};

}  // namespace Zorvan
