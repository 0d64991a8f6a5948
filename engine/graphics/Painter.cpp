/*
 * Draws shapes, icons and glyphs with Cairo into a picture in memory, and gives it out as raw
 * pixels, a texture or a PNG file. The state holds the Cairo context and an opacity of its own,
 * which is multiplied into colours as they are used. Upright rectangles are first rounded to whole
 * pixels and then drawn in pixel coordinates; turned ones are drawn as they are. Push and
 * BeginGroup put the opacity on one common stack, so their ends have to be nested in the right
 * order.
 */
#include "engine/graphics/Painter.h"

#include <algorithm>
#include <fstream>
#include <numbers>
#include <span>
#include <stdexcept>

#include "engine/graphics/Icons.h"
#include "engine/graphics/PainterState.h"
#include "engine/graphics/Texture.h"
#include "engine/text/FontFace.h"

namespace Zorvan {

namespace {

constexpr double Pi = std::numbers::pi;

double Radians(float degrees) {
  return degrees * Pi / 180;
}

/// Radii as they come out in the picture.
Corners Scaled(const Corners& corners, const cairo_matrix_t& matrix) {
  // The root of the determinant is the mean scale, which turning does not change: a scale of 2 by
  // 8 makes radii 4 times as large.
  const float factor = float(std::sqrt(std::abs(matrix.xx * matrix.yy - matrix.xy * matrix.yx)));
  return {corners.TopLeft * factor, corners.TopRight * factor, corners.BottomRight * factor,
          corners.BottomLeft * factor};
}

/// The painter's colours come with blue first, and as dim as their opacity makes them.
Color32 Undimmed(std::uint32_t pixel) {
  const std::uint32_t alpha = pixel >> 24;
  const auto channel = [&](int shift) {
    const std::uint32_t value = pixel >> shift & 255;
    // Adding half of alpha rounds to the nearest: 64 at an alpha of 128 becomes 16384 / 128 = 128.
    // An alpha of 0 has nothing to divide by, and 255 dims nothing.
    return std::uint8_t(alpha == 255 || alpha == 0 ? value : (value * 255 + alpha / 2) / alpha);
  };
  return {channel(16), channel(8), channel(0), std::uint8_t(alpha)};
}

}  // namespace

Painter::State::State(int width, int height)
    : Width(std::max(1, width)),
      Height(std::max(1, height)),
      Picture(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, Width, Height)),
      Context(cairo_create(Picture.get())) {
  // Cairo returns objects in an error state rather than null, and a context made for a failed
  // picture takes over its error, so one check covers both.
  if (cairo_status(Cairo()) != CAIRO_STATUS_SUCCESS) {
    throw std::runtime_error("No picture of " + std::to_string(width) + " × " +
                             std::to_string(height) + " pixels can be made");
  }
  cairo_set_line_cap(Cairo(), CAIRO_LINE_CAP_ROUND);
  cairo_set_line_join(Cairo(), CAIRO_LINE_JOIN_ROUND);
}

cairo_matrix_t Painter::State::Matrix() const {
  cairo_matrix_t matrix;
  cairo_get_matrix(Cairo(), &matrix);
  return matrix;
}

Rect Painter::State::ClipPixels() const {
  // From here on coordinates are pixels of the picture. Rounding outwards below keeps the pixels
  // that the clip covers only in part.
  const InPixels pixels(Cairo());
  double left, top, right, bottom;
  cairo_clip_extents(Cairo(), &left, &top, &right, &bottom);
  return Rect::FromMinMax({float(std::floor(left)), float(std::floor(top))},
                          {float(std::ceil(right)), float(std::ceil(bottom))});
}

void Painter::State::SetColor(const Color& color) const {
  cairo_set_source_rgba(Cairo(), color.R, color.G, color.B, color.A * Alpha);
}

// True without turning, skewing or mirroring. Snap needs this, as it looks only at the scale and
// offset of the matrix.
bool Painter::State::IsUpright() const {
  const auto m = Matrix();
  return std::abs(m.xy) < 1e-6 && std::abs(m.yx) < 1e-6 && m.xx > 0 && m.yy > 0;
}

Rect Painter::State::Snap(const Rect& rect) const {
  const auto m = Matrix();
  // A thin line is as thick wherever it lies.
  const auto snap = [](double from, double to) {
    const double size = to - from, first = std::round(from);
    const bool isThin = size >= 0.5 && size < 3;
    return Vector2{float(first), float(isThin ? first + std::round(size) : std::round(to))};
  };
  const Vector2 x = snap(rect.X * m.xx + m.x0, rect.MaxX() * m.xx + m.x0);
  const Vector2 y = snap(rect.Y * m.yy + m.y0, rect.MaxY() * m.yy + m.y0);
  return Rect::FromMinMax({x.X, y.X}, {x.Y, y.Y});
}

void Painter::State::AddPath(const Rect& rect, const Corners& corners) {
  auto* cairo = Cairo();
  if (corners == Corners(0)) {
    cairo_rectangle(cairo, rect.X, rect.Y, rect.Width, rect.Height);
    return;
  }
  // Larger radii would make the arcs of two corners overlap.
  const float largest = std::min(rect.Width, rect.Height) / 2;
  const auto corner = [&](float x, float y, float radius, int quarter) {
    const double r = std::clamp(radius, 0.f, largest);
    const double cx = x + (quarter == 1 || quarter == 2 ? r : -r);
    const double cy = y + (quarter == 2 || quarter == 3 ? r : -r);
    cairo_arc(cairo, cx, cy, r, quarter * Pi / 2, (quarter + 1) * Pi / 2);
  };
  // Keeps Cairo from drawing a line from the shape before, which matters where Stroke adds two.
  // The arcs then go clockwise from the bottom right, and Cairo joins them with the straight
  // sides.
  cairo_new_sub_path(cairo);
  corner(rect.MaxX(), rect.MaxY(), corners.BottomRight, 0);
  corner(rect.X, rect.MaxY(), corners.BottomLeft, 1);
  corner(rect.X, rect.Y, corners.TopLeft, 2);
  corner(rect.MaxX(), rect.Y, corners.TopRight, 3);
  cairo_close_path(cairo);
}

void Painter::State::UsePath(const Rect& rect, const Corners& corners, void (*use)(cairo_t*)) {
  if (!IsUpright()) {
    AddPath(rect, corners);
    return use(Cairo());
  }
  // Both read the current matrix and give pixels, so they have to come before InPixels; inside it
  // the matrix would no longer be the caller's.
  const auto area = Snap(rect);
  const auto radii = Scaled(corners, Matrix());
  const InPixels pixels(Cairo());
  AddPath(area, radii);
  use(Cairo());
}

void Painter::State::DrawMask(const std::uint8_t* coverage, int stride, const Rect& place,
                              const Color& color) {
  const InPixels pixels(Cairo());
  // The surface borrows the coverage without copying it, so the bytes must stay in place during
  // the call. The stride has to be one that Cairo accepts, a multiple of 4.
  const Surface mask(cairo_image_surface_create_for_data(const_cast<unsigned char*>(coverage),
                                                         CAIRO_FORMAT_A8, int(place.Width),
                                                         int(place.Height), stride));
  SetColor(color);
  cairo_mask_surface(Cairo(), mask.get(), place.X, place.Y);
}

Painter::Painter(int width, int height) : _state(std::make_unique<State>(width, height)) {}
Painter::~Painter() = default;

int Painter::Width() const {
  return _state->Width;
}
int Painter::Height() const {
  return _state->Height;
}
void Painter::Resize(int width, int height) {
  // A new state starts afresh: the picture, the transform, the clip and all that was pushed are
  // gone.
  _state = std::make_unique<State>(width, height);
}

void Painter::Push() {
  cairo_save(_state->Cairo());
  // Cairo saves its transform and clip, but knows nothing of this opacity.
  _state->Alphas.push_back(_state->Alpha);
}

void Painter::Pop() {
  // Checked before Cairo is asked, since a restore without a save would leave the context in an
  // error state for good.
  if (_state->Alphas.empty()) throw std::logic_error("Painter::Pop without Push");
  cairo_restore(_state->Cairo());
  _state->Alpha = _state->Alphas.back();
  _state->Alphas.pop_back();
}

void Painter::Translate(Vector2 by) {
  cairo_translate(_state->Cairo(), by.X, by.Y);
}

void Painter::Scale(Vector2 by) {
  // Cairo stops drawing for good after a transform that cannot be undone.
  const auto safe = [](float factor) { return std::abs(factor) < 1e-4f ? 1e-4f : factor; };
  cairo_scale(_state->Cairo(), safe(by.X), safe(by.Y));
}

void Painter::Rotate(float degrees) {
  // With y down, Cairo's positive angles turn clockwise; the minus makes positive degrees turn the
  // other way.
  cairo_rotate(_state->Cairo(), -Radians(degrees));
}

void Painter::Fade(float alpha) {
  // Works on top of earlier fades, so 0.5 twice leaves 0.25. Only Pop or EndGroup brings the
  // former opacity back.
  _state->Alpha *= std::clamp(alpha, 0.f, 1.f);
}

void Painter::BeginGroup() {
  cairo_push_group(_state->Cairo());
  _state->Alphas.push_back(_state->Alpha);
  // Inside the group shapes are drawn at full strength, and EndGroup dims the finished group once.
  // Otherwise overlapping shapes would show through each other.
  _state->Alpha = 1;
}

void Painter::EndGroup(float alpha) {
  if (_state->Alphas.empty()) throw std::logic_error("Painter::EndGroup without BeginGroup");
  _state->Alpha = _state->Alphas.back();
  _state->Alphas.pop_back();
  cairo_pop_group_to_source(_state->Cairo());
  // The opacity from before the group counts as well: 0.5 outside and an alpha of 0.5 paint the
  // group at 0.25.
  cairo_paint_with_alpha(_state->Cairo(), std::clamp(alpha, 0.f, 1.f) * _state->Alpha);
}

bool Painter::CanShow(const Rect& rect) const {
  double left = rect.X, top = rect.Y, right = rect.MaxX(), bottom = rect.MaxY();
  double clipLeft, clipTop, clipRight, clipBottom;
  cairo_clip_extents(_state->Cairo(), &clipLeft, &clipTop, &clipRight, &clipBottom);
  // Both sides are in the caller's coordinates. Under a turn the clip's extents are the box around
  // it, so something hidden may pass. Shapes that only touch the edge don't count as shown.
  return left < clipRight && clipLeft < right && top < clipBottom && clipTop < bottom;
}

void Painter::Clip(const Rect& rect, const Corners& corners) {
  _state->UsePath(rect, corners, cairo_clip);
}

void Painter::Clear(const Color& color) {
  auto* cairo = _state->Cairo();
  // Replaces what is there instead of blending, so a clear colour really empties the picture. The
  // operator has to be set back, or later drawing would replace too. The current opacity is left
  // out, but the clip still holds.
  cairo_set_operator(cairo, CAIRO_OPERATOR_SOURCE);
  cairo_set_source_rgba(cairo, color.R, color.G, color.B, color.A);
  cairo_paint(cairo);
  cairo_set_operator(cairo, CAIRO_OPERATOR_OVER);
}

void Painter::Draw(const Painter& other) {
  cairo_set_source_surface(_state->Cairo(), other._state->Picture.get(), 0, 0);
  cairo_paint_with_alpha(_state->Cairo(), _state->Alpha);
}

void Painter::Fill(const Rect& rect, const Color& color, const Corners& corners) {
  if (rect.IsEmpty() || color.A * _state->Alpha <= 0) return;
  _state->SetColor(color);
  _state->UsePath(rect, corners, cairo_fill);
}

void Painter::FillGradient(const Rect& rect, const Color& top, const Color& bottom,
                           const Corners& corners) {
  if (rect.IsEmpty()) return;
  auto* cairo = _state->Cairo();
  // The shades run over the rectangle as given, in the caller's coordinates; unlike in Fill, its
  // edges are not rounded to pixels.
  const Pattern gradient(cairo_pattern_create_linear(0, rect.Y, 0, rect.MaxY()));
  cairo_pattern_add_color_stop_rgba(gradient.get(), 0, top.R, top.G, top.B, top.A * _state->Alpha);
  cairo_pattern_add_color_stop_rgba(gradient.get(), 1, bottom.R, bottom.G, bottom.B,
                                    bottom.A * _state->Alpha);
  cairo_set_source(cairo, gradient.get());
  _state->AddPath(rect, corners);
  cairo_fill(cairo);
}

void Painter::Stroke(const Rect& rect, const Color& color, float width, const Corners& corners) {
  if (rect.IsEmpty() || width <= 0) return;
  // The outer minus the inner shape: crisp at whole pixels, whatever the width.
  auto* cairo = _state->Cairo();
  _state->SetColor(color);
  const bool isUpright = _state->IsUpright();
  const auto matrix = _state->Matrix();
  const auto outer = isUpright ? _state->Snap(rect) : rect;
  const auto radii = isUpright ? Scaled(corners, matrix) : corners;
  // Upright lines are measured in pixels and are at least one wide, so that a border doesn't fade
  // away when scaled down.
  const float line = isUpright ? std::max(1.f, float(width * matrix.xx)) : width;
  const auto less = [&](float radius) { return std::max(0.f, radius - line); };
  const auto draw = [&] {
    // With this rule the inner shape cuts a hole in the outer one, so the border lies wholly
    // inside the rectangle. If the border leaves no room for a hole, the whole shape is filled.
    // Inner radii are smaller by the width, such as 6 for 8 and a line of 2, which keeps the ring
    // even round the corners.
    cairo_set_fill_rule(cairo, CAIRO_FILL_RULE_EVEN_ODD);
    _state->AddPath(outer, radii);
    if (const auto inner = outer.Grown(-line); !inner.IsEmpty()) {
      _state->AddPath(inner, {less(radii.TopLeft), less(radii.TopRight), less(radii.BottomRight),
                              less(radii.BottomLeft)});
    }
    cairo_fill(cairo);
    cairo_set_fill_rule(cairo, CAIRO_FILL_RULE_WINDING);
  };
  if (isUpright) {
    const InPixels pixels(cairo);
    draw();
  } else {
    draw();
  }
}

void Painter::Line(Vector2 from, Vector2 to, const Color& color, float width) {
  const Vector2 points[] = {from, to};
  Lines(points, color, width);
}

void Painter::Lines(std::span<const Vector2> points, const Color& color, float width, bool closed) {
  auto* cairo = _state->Cairo();
  _state->SetColor(color);
  // Without a current point the first of these only moves there. That relies on an empty path,
  // which filling and stroking leave behind.
  for (const auto point : points) cairo_line_to(cairo, point.X, point.Y);
  if (closed) cairo_close_path(cairo);
  cairo_set_line_width(cairo, width);
  cairo_stroke(cairo);
}

void Painter::Polygon(std::span<const Vector2> points, const Color& color) {
  auto* cairo = _state->Cairo();
  _state->SetColor(color);
  for (const auto point : points) cairo_line_to(cairo, point.X, point.Y);
  cairo_fill(cairo);
}

void Painter::Circle(Vector2 center, float radius, const Color& color) {
  auto* cairo = _state->Cairo();
  _state->SetColor(color);
  cairo_arc(cairo, center.X, center.Y, radius, 0, 2 * Pi);
  cairo_fill(cairo);
}

void Painter::Arc(Vector2 center, float radius, float startDegrees, float sweepDegrees,
                  const Color& color, float width) {
  auto* cairo = _state->Cairo();
  _state->SetColor(color);
  // Taking off 90 puts 0 at the top, and positive sweeps go clockwise: 0 with a sweep of 90 runs
  // from the top to the right. Negative sweeps need the other function, because cairo_arc would
  // add full turns to the end and draw the rest of the circle.
  const double start = Radians(startDegrees - 90), end = Radians(startDegrees + sweepDegrees - 90);
  (sweepDegrees < 0 ? cairo_arc_negative : cairo_arc)(cairo, center.X, center.Y, radius, start,
                                                      end);
  cairo_set_line_width(cairo, width);
  cairo_stroke(cairo);
}

namespace {

void AddIconPath(cairo_t* cairo, std::string_view path) {
  std::size_t at = 0;
  const auto skip = [&] {
    while (at < path.size() && path[at] == ' ') ++at;
  };
  const auto number = [&] {
    skip();
    // A number reaches to the next space or the end of the path, so a command right behind it
    // without a space would be swallowed. Text that is no number makes std::stod throw.
    const auto end = std::min(path.find(' ', at), path.size());
    const double value = std::stod(std::string(path.substr(at, end - at)));
    at = end;
    return value;
  };
  for (skip(); at < path.size(); skip()) {
    const char command = path[at++];
    if (command == 'Z') {
      cairo_close_path(cairo);
      continue;
    }
    const double x = number(), y = number();
    if (command == 'M') cairo_move_to(cairo, x, y);
    if (command == 'L') cairo_line_to(cairo, x, y);
    if (command == 'C') {
      // Declared one by one, these are read from left to right. As arguments of one call they
      // could be read in another order.
      const double x2 = number(), y2 = number(), x3 = number(), y3 = number();
      cairo_curve_to(cairo, x, y, x2, y2, x3, y3);
    }
    if (command == 'O') {
      cairo_new_sub_path(cairo);
      cairo_arc(cairo, x, y, number(), 0, 2 * Pi);
      cairo_close_path(cairo);
    }
  }
}

}  // namespace

bool Painter::DrawIcon(std::string_view name, const Rect& rect, const Color& color) {
  const auto* icon = FindIcon(name);
  if (!icon) return false;
  // An icon that is known but out of sight still counts as drawn; false means only that the name
  // is unknown.
  if (rect.IsEmpty() || !CanShow(rect)) return true;
  const float side = std::min(rect.Width, rect.Height);
  Push();
  // The icon keeps its square shape in the middle of the rectangle: 48 × 30 gives a side of 30, an
  // offset of 9 and a scale of 1.25. The pen is scaled along, from 2 to 2.5.
  Translate(rect.Center() - Vector2{side / 2, side / 2});
  Scale({side / 24, side / 24});
  auto* cairo = _state->Cairo();
  _state->SetColor(color);
  AddIconPath(cairo, icon->Areas);
  cairo_fill(cairo);
  AddIconPath(cairo, icon->Lines);
  cairo_set_line_width(cairo, 2);
  cairo_stroke(cairo);
  Pop();
  return true;
}

void Painter::DrawGlyphs(const FontFace& face, float size, const Color& color,
                         std::span<const PlacedGlyph> glyphs) {
  if (color.A * _state->Alpha <= 0) return;
  const auto m = _state->Matrix();
  // The glyphs are rasterized at their final size and turn, so the offset is left out here and
  // added to each position below.
  const std::array<float, 4> matrix = {float(m.xx * size), float(m.xy * size), float(m.yx * size),
                                       float(m.yy * size)};
  const auto clip = _state->ClipPixels();
  struct Placed {
    std::shared_ptr<const GlyphBitmap> Bitmap;
    int X, Y;
  };
  std::vector<Placed> placed;
  placed.reserve(glyphs.size());
  Rect area;
  for (const auto& glyph : glyphs) {
    const double x = glyph.Position.X * m.xx + glyph.Position.Y * m.xy + m.x0;
    const double y = glyph.Position.X * m.yx + glyph.Position.Y * m.yy + m.y0;
    // Far outside nothing shows, and whole numbers would not hold the place.
    if (!(std::abs(x) < 1e6 && std::abs(y) < 1e6)) continue;
    // The fraction of x goes to the rasterizer, so 10.3 is drawn at 10 with a shift of 0.3 and
    // spacing stays even. Heights are rounded to whole pixels.
    const double left = std::floor(x);
    auto bitmap = face.Rasterize(glyph.Id, matrix, float(x - left));
    const int pixelX = int(left) + bitmap->Left, pixelY = int(std::lround(y)) + bitmap->Top;
    const Rect box = {float(pixelX), float(pixelY), float(bitmap->Width), float(bitmap->Height)};
    if (box.IsEmpty() || !box.Overlaps(clip)) continue;
    area = area.Union(box);
    placed.push_back({std::move(bitmap), pixelX, pixelY});
  }
  // The mask below then never gets larger than what can be seen.
  area = area.Intersection(clip);
  if (area.IsEmpty()) return;

  if (face.IsColored()) {
    auto* cairo = _state->Cairo();
    const InPixels pixels(cairo);
    for (const auto& [bitmap, x, y] : placed) {
      // Borrows the bitmap's memory, which the shared pointer in the list keeps alive. Such glyphs
      // bring their own colours, and only the opacity of the given one counts.
      const Surface surface(cairo_image_surface_create_for_data(
          reinterpret_cast<unsigned char*>(const_cast<std::uint32_t*>(bitmap->Colors.data())),
          CAIRO_FORMAT_ARGB32, bitmap->Width, bitmap->Height, bitmap->Width * 4));
      cairo_set_source_surface(cairo, surface.get(), x, y);
      cairo_paint_with_alpha(cairo, color.A * _state->Alpha);
    }
    return;
  }

  // Cairo wants rows of a multiple of 4 bytes here: a width of 13 gets a stride of 16.
  const int width = int(area.Width), height = int(area.Height), stride = (width + 3) & ~3;
  auto& mask = _state->Mask;
  mask.assign(std::size_t(stride) * height, 0);
  for (const auto& [bitmap, x, y] : placed) {
    const int left = x - int(area.X), top = y - int(area.Y);
    // Cuts the bitmap to the area: one that starts 3 pixels left of it is read from column 3 on.
    const int firstX = std::max(0, -left), lastX = std::min(bitmap->Width, width - left);
    const int firstY = std::max(0, -top), lastY = std::min(bitmap->Height, height - top);
    for (int row = firstY; row < lastY; ++row) {
      const auto* from = &bitmap->Coverage[std::size_t(row) * bitmap->Width];
      auto* to = &mask[std::size_t(top + row) * stride];
      for (int column = firstX; column < lastX; ++column) {
        // The larger coverage wins, not the sum, which could overflow a byte. As the whole mask is
        // then painted once, overlapping glyphs don't get darker in a translucent colour.
        to[left + column] = std::max(to[left + column], from[column]);
      }
    }
  }
  _state->DrawMask(mask.data(), stride, area, color);
}

const std::uint32_t* Painter::Pixels() const {
  // Cairo may still hold back drawing, so it has to finish before the memory is read. The pointer
  // belongs to the picture and is good until Resize or the painter's end.
  cairo_surface_flush(_state->Picture.get());
  return reinterpret_cast<const std::uint32_t*>(
      cairo_image_surface_get_data(_state->Picture.get()));
}

std::shared_ptr<Texture> Painter::ToTexture() const {
  const int width = Width(), height = Height();
  std::vector<Color32> pixels(std::size_t(width) * height);
  auto to = pixels.begin();
  // Cairo has its top row first and the texture its lowest, so the rows are taken from the last
  // one up.
  for (int y = height - 1; y >= 0; --y) {
    const std::uint32_t* row = Pixels() + std::size_t(y) * width;
    to = std::transform(row, row + width, to, Undimmed);
  }
  auto texture = std::make_shared<Texture>(0, 0);
  texture->Swap(width, height, pixels);
  return texture;
}

void Painter::SavePng(const std::string& path) const {
  const auto file = ToTexture()->EncodePng();
  std::ofstream out(path, std::ios::binary);
  // Flushing first brings out errors that would otherwise show only on closing; a file that could
  // not be opened fails the same check.
  out.write(file.data(), std::streamsize(file.size())).flush();
  if (!out) throw std::runtime_error("Cannot write " + path);
}

}  // namespace Zorvan
