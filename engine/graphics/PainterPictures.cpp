/*
 * Draws textures, sprites and coloured triangles onto a painter's Cairo picture. A sprite is cut
 * into parts that all end in the Draw taking a texture area, which fetches a premultiplied copy of
 * roughly the right size and paints it scaled. These copies are made on demand and kept with the
 * texture, so painters share them. Triangles goes its own way: it works out colours pixel by pixel
 * in a temporary picture and lets Cairo cut out the shape. Transform, clip and fade come from the
 * painter's state, and Push and Pop enclose each clip set for a sprite.
 */
#include <list>
#include <numbers>

#include "engine/graphics/PainterState.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

/// A part of a texture as Cairo draws it, with halved copies: drawing from the one next in size is
/// both fast and smooth, also while a picture grows or shrinks.
struct Texture::DrawingCopies {
  // Area and Tint together are the key. Levels[0] has the area's full size and each further level
  // half the size of the one before.
  struct Part {
    Rect Area;
    Color32 Tint;
    std::vector<Surface> Levels;
  };
  // Most recently used first, so the one to drop is at the back.
  std::list<Part> Parts;
};

class PainterSurfaces {
 public:
  // Gives the copy to draw from for a target of width by height pixels. The surface still belongs
  // to the texture's copies, so the caller must not destroy it. Pixels are read only when a part
  // is first made; whoever changes them has to drop `_copies` as well.
  static cairo_surface_t* Find(const Texture& texture, const Rect& area, Color32 tint, float width,
                               float height) {
    if (!texture._copies) texture._copies = std::make_shared<Texture::DrawingCopies>();
    auto& parts = texture._copies->Parts;
    const auto known = std::find_if(parts.begin(), parts.end(), [&](const auto& part) {
      return part.Area == area && part.Tint == tint;
    });
    if (known != parts.end()) {
      // Splicing moves the node itself to the front, so no surface is copied and `parts.front()`
      // is right in both branches.
      parts.splice(parts.begin(), parts, known);
    } else {
      parts.push_front({area, tint, {}});
      parts.front().Levels.push_back(Copy(texture, area, tint));
      // An atlas has hundreds of parts; colours that change in an animation leave old copies.
      if (parts.size() > 256) parts.pop_back();
    }
    auto& levels = parts.front().Levels;
    // Goes down while the copy is at least twice the target on both axes. A 256 x 256 part drawn
    // at 50 x 50 passes 256 and 128 (both at least 100) and stops at 64. Smaller levels are made
    // only when first needed.
    std::size_t level = 0;
    while (true) {
      const int levelWidth = cairo_image_surface_get_width(levels[level].get());
      const int levelHeight = cairo_image_surface_get_height(levels[level].get());
      const bool isSmallEnough = levelWidth < 2 * width || levelHeight < 2 * height;
      // Halve needs two pixels each way, so a copy one pixel wide or high is the last.
      if (isSmallEnough || levelWidth < 2 || levelHeight < 2) return levels[level].get();
      if (++level == levels.size()) levels.push_back(Halve(levels.back().get()));
    }
  }

 private:
  static Surface Copy(const Texture& texture, const Rect& area, Color32 tint) {
    const int width = int(area.Width), height = int(area.Height);
    const auto pixels = texture.Pixels();
    // The texture's rows run from below, Cairo's from above: with area.Y 10 and height 4, y = 0
    // reads row 13 and y = 3 reads row 10. The area must be whole pixels inside the texture, as
    // nothing is checked here.
    const auto row = [&](int y) {
      return &pixels[std::size_t(int(area.Y) + height - 1 - y) * texture.Width() + int(area.X)];
    };
    // A single pixel below 255 is enough to need the format with alpha. RGB24 ignores the top
    // byte, so the loop below can write both formats alike.
    bool isOpaque = true;
    for (int y = 0; y < height && isOpaque; ++y) {
      isOpaque = std::all_of(row(y), row(y) + width, [](Color32 pixel) { return pixel.A == 255; });
    }
    Surface surface(cairo_image_surface_create(isOpaque ? CAIRO_FORMAT_RGB24 : CAIRO_FORMAT_ARGB32,
                                               width, height));
    auto* to = Words(surface.get());
    // Product of two bytes as a byte again, rounded: 255 and 255 give 255, 128 and 128 give 64.
    const auto times = [](std::uint32_t a, std::uint32_t b) { return (a * b + 127) / 255; };
    const bool isPlain = tint == Color32{255, 255, 255, 255};
    for (int y = 0; y < height; ++y) {
      for (const auto *from = row(y), *end = from + width; from != end; ++from) {
        auto pixel = *from;
        if (!isPlain) {
          // The tint comes before premultiplying and leaves alpha as it is; the tint's own alpha
          // is applied when painting.
          pixel = {std::uint8_t(times(pixel.R, tint.R)), std::uint8_t(times(pixel.G, tint.G)),
                   std::uint8_t(times(pixel.B, tint.B)), pixel.A};
        }
        *to++ = std::uint32_t(pixel.A) << 24 | times(pixel.R, pixel.A) << 16 |
                times(pixel.G, pixel.A) << 8 | times(pixel.B, pixel.A);
      }
    }
    // Cairo has to be told about words written behind its back, or it may go on using what it knew
    // before.
    cairo_surface_mark_dirty(surface.get());
    return surface;
  }

  // Averages blocks of 2 x 2 pixels. An odd last column or row is left out, so 5 x 5 becomes 2 x
  // 2. As the words are premultiplied, the hidden colour of transparent pixels does not bleed into
  // the result.
  static Surface Halve(cairo_surface_t* from) {
    const int fromWidth = cairo_image_surface_get_width(from);
    const int width = fromWidth / 2, height = cairo_image_surface_get_height(from) / 2;
    Surface half(cairo_image_surface_create(cairo_image_surface_get_format(from), width, height));
    const auto* source = Words(from);
    auto* to = Words(half.get());
    for (int y = 0; y < height; ++y) {
      // Starts each row afresh from the source width, which steps over an odd last column.
      const auto* upper = source + std::size_t(2 * y) * fromWidth;
      const auto* lower = upper + fromWidth;
      for (int x = 0; x < width; ++x, upper += 2, lower += 2) {
        std::uint32_t pixel = 0;
        for (int shift = 0; shift < 32; shift += 8) {
          const auto channel = [&](std::uint32_t word) { return word >> shift & 255; };
          const auto sum =
              channel(upper[0]) + channel(upper[1]) + channel(lower[0]) + channel(lower[1]);
          pixel |= (sum + 2) / 4 << shift;
        }
        *to++ = pixel;
      }
    }
    cairo_surface_mark_dirty(half.get());
    return half;
  }

  // Callers step through the words without asking for a stride: both formats used here take four
  // bytes a pixel, so rows have no padding.
  static std::uint32_t* Words(cairo_surface_t* surface) {
    return reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface));
  }
};

void Painter::Draw(const Texture& texture, const Rect& rect, const Color& tint) {
  Draw(texture, {0, 0, float(texture.Width()), float(texture.Height())}, rect, tint);
}

void Painter::Draw(const Texture& texture, const Rect& area, const Rect& rect, const Color& tint) {
  // The tint's alpha is capped before the fade is applied, so a value above 1 cannot make up for a
  // fade.
  const float alpha = std::min(1.f, tint.A) * _state->Alpha;
  if (texture.IsDestroyed() || rect.IsEmpty() || alpha <= 0 || !CanShow(rect)) return;
  if (&texture == Texture::White().get()) return Fill(rect, tint);
  // Whole pixels within the texture are what Copy relies on. If this cuts the area down, the
  // remainder still fills the entire rectangle.
  const auto whole =
      Rect{std::round(area.X), std::round(area.Y), std::round(area.Width), std::round(area.Height)}
          .Intersection({0, 0, float(texture.Width()), float(texture.Height())});
  if (whole.IsEmpty()) return;

  auto* cairo = _state->Cairo();
  const auto m = _state->Matrix();
  const bool isUpright = _state->IsUpright();
  // Upright pictures are placed in the picture's own pixels, hence the identity matrix below.
  // Turned ones stay in the caller's coordinates, and only their size on screen is worked out:
  // with a matrix column of length 2, a width of 10 counts as 20.
  const auto place = isUpright ? _state->Snap(rect) : rect;
  if (place.IsEmpty()) return;
  const float width = isUpright ? place.Width : float(std::hypot(m.xx, m.yx) * rect.Width);
  const float height = isUpright ? place.Height : float(std::hypot(m.xy, m.yy) * rect.Height);
  // Alpha is left out of the key, so a picture fading in or out keeps using one copy.
  auto* surface = PainterSurfaces::Find(texture, whole, tint.WithAlpha(1).To32(), width, height);
  const int surfaceWidth = cairo_image_surface_get_width(surface);
  const int surfaceHeight = cairo_image_surface_get_height(surface);

  cairo_save(cairo);
  if (isUpright) cairo_identity_matrix(cairo);
  // The path goes in before translating and scaling: Cairo fixes its points at once, while the
  // source set afterwards follows the new matrix.
  cairo_rectangle(cairo, place.X, place.Y, place.Width, place.Height);
  cairo_translate(cairo, place.X, place.Y);
  cairo_scale(cairo, place.Width / surfaceWidth, place.Height / surfaceHeight);
  cairo_set_source_surface(cairo, surface, 0, 0);
  // One copy pixel per target pixel needs no blending, and nearest keeps it sharp.
  const bool isExact = isUpright && width == surfaceWidth && height == surfaceHeight;
  cairo_pattern_set_filter(cairo_get_source(cairo),
                           isExact ? CAIRO_FILTER_NEAREST : CAIRO_FILTER_BILINEAR);
  // Without padding, smooth scaling would mix the outermost pixels with transparency and leave
  // soft edges. Filter and extend belong to the source pattern, so they must follow
  // cairo_set_source_surface.
  cairo_pattern_set_extend(cairo_get_source(cairo), CAIRO_EXTEND_PAD);
  if (alpha >= 1) {
    cairo_fill(cairo);
  } else {
    // cairo_fill takes no alpha, so the rectangle becomes a clip to paint through; the restore
    // below lifts it again.
    cairo_clip(cairo);
    cairo_paint_with_alpha(cairo, alpha);
  }
  cairo_restore(cairo);
}

namespace {

/// Cuts the rectangle down to the part that an amount of filling shows.
void ClipFill(cairo_t* cairo, const Rect& rect, const ImageFill& fill) {
  // A clip can only get narrower, so the caller must Push before and Pop after.
  const float amount = std::clamp(fill.Amount, 0.f, 1.f);
  const float width = rect.Width * amount, height = rect.Height * amount;
  switch (fill.Way) {
    case ImageFill::Direction::None:
      return;
    case ImageFill::Direction::LeftToRight:
      cairo_rectangle(cairo, rect.X, rect.Y, width, rect.Height);
      break;
    case ImageFill::Direction::RightToLeft:
      cairo_rectangle(cairo, rect.MaxX() - width, rect.Y, width, rect.Height);
      break;
    case ImageFill::Direction::TopToBottom:
      cairo_rectangle(cairo, rect.X, rect.Y, rect.Width, height);
      break;
    case ImageFill::Direction::BottomToTop:
      cairo_rectangle(cairo, rect.X, rect.MaxY() - height, rect.Width, height);
      break;
    case ImageFill::Direction::Radial: {
      // A full turn hides nothing, so it needs no clip.
      if (amount >= 1) return;
      const auto center = rect.Center();
      // Cairo counts angles from the right, clockwise with y down; taking off 90 puts 0 at the
      // top. A quarter clockwise from 0 thus runs from the top to the right.
      const double start = (fill.StartDegrees - 90) * std::numbers::pi / 180;
      const double turn = amount * 2 * std::numbers::pi;
      cairo_move_to(cairo, center.X, center.Y);
      if (fill.Clockwise) {
        // The radius is the whole diagonal, so the arc lies outside the rectangle and only the two
        // straight sides cut it.
        cairo_arc(cairo, center.X, center.Y, rect.Size().Length(), start, start + turn);
      } else {
        cairo_arc_negative(cairo, center.X, center.Y, rect.Size().Length(), start, start - turn);
      }
      cairo_close_path(cairo);
      break;
    }
  }
  cairo_clip(cairo);
}

struct Band {
  float From, FromSize;  // in the texture
  float To, ToSize;      // in the target
};

/// Border, middle and border along one axis; borders shrink together when there is no room.
std::array<Band, 3> Bands(float from, float fromSize, float to, float toSize, float first,
                          float last) {
  // With borders 10 and 30, a target of 100 gives 10, 60 and 30; a target of 20 gives factor 0.5,
  // so 5, 0 and 15. The tiny minimum avoids dividing by zero when there is no border.
  const float factor = std::min(1.f, toSize / std::max(first + last, 1e-6f));
  const float begin = first * factor, end = last * factor;
  return {{{from, first, to, begin},
           {from + first, fromSize - first - last, to + begin, toSize - begin - end},
           {from + fromSize - last, last, to + toSize - end, end}}};
}

}  // namespace

void Painter::Draw(const Sprite& sprite, const Rect& rect, const Color& tint, SpriteStretch stretch,
                   const ImageFill& fill) {
  if (sprite.IsDestroyed() || rect.IsEmpty()) return;
  if (fill.Way != ImageFill::Direction::None) {
    if (fill.Amount <= 0) return;
    Push();
    ClipFill(_state->Cairo(), rect, fill);
    // Leaves out the fill, so this call goes straight on to the drawing below.
    Draw(sprite, rect, tint, stretch);
    Pop();
    return;
  }
  const auto& texture = *sprite.Texture();
  const auto& area = sprite.Area();
  const auto& border = sprite.Border();
  // Tiled without a border goes on: its border bands are empty, and the middle alone is repeated.
  if (stretch == SpriteStretch::Simple || (stretch == SpriteStretch::Sliced && border.IsEmpty())) {
    return Draw(texture, area, rect, tint);
  }
  const auto columns = Bands(area.X, area.Width, rect.X, rect.Width, border.Left, border.Right);
  const auto rows = Bands(area.Y, area.Height, rect.Y, rect.Height, border.Bottom, border.Top);
  for (int row = 0; row < 3; ++row) {
    // The texture counts its rows from below, the target from above.
    const auto& [fromY, fromHeight, fromBelow, toHeight] = rows[std::size_t(row)];
    // Mirrors the band within the rectangle. With Y 100, height 50 and a bottom border of 10, row
    // 0 has fromBelow 100 and lands at 100 + 150 - 100 - 10 = 140, the lowest ten pixels.
    const float toY = rect.Y + rect.MaxY() - fromBelow - toHeight;
    for (int column = 0; column < 3; ++column) {
      const auto& [fromX, fromWidth, toX, toWidth] = columns[std::size_t(column)];
      const Rect part = {fromX, fromY, fromWidth, fromHeight};
      const Rect place = {toX, toY, toWidth, toHeight};
      // Also keeps the steps below above zero; with a zero step the tiling loops would not end.
      if (part.IsEmpty() || place.IsEmpty()) continue;
      if (stretch == SpriteStretch::Sliced || (row != 1 && column != 1)) {
        Draw(texture, part, place, tint);
        continue;
      }
      // Along a middle band a tile keeps its texture size, one unit per pixel; across a border it
      // takes the border's size, shrunk or not.
      const float stepX = column == 1 ? fromWidth : toWidth;
      const float stepY = row == 1 ? fromHeight : toHeight;
      Push();
      Clip(place);
      // Tiles start at the lower left, and the clip cuts those reaching over the top or right.
      // From 0 to 60 with step 16, y runs 44, 28, 12, -4.
      for (float y = place.MaxY() - stepY; y > place.Y - stepY; y -= stepY) {
        for (float x = place.X; x < place.MaxX(); x += stepX) {
          Draw(texture, part, {x, y, stepX, stepY}, tint);
        }
      }
      Pop();
    }
  }
}

namespace {

struct Sample {
  float R = 0, G = 0, B = 0, A = 0;
};

/// The texture's colour at a point, smooth between its pixels; premultiplied.
Sample SampleAt(const Texture& texture, Vector2 uv) {
  // Pixel centres lie at halves: in a texture 4 wide, uv.X 0.5 gives 1.5, midway between pixels 1
  // and 2. At the edges GetPixel is asked for -1 or Width(), so it must accept these.
  const float x = uv.X * texture.Width() - 0.5f, y = uv.Y * texture.Height() - 0.5f;
  const int left = int(std::floor(x)), bottom = int(std::floor(y));
  const float right = x - left, up = y - bottom;
  Sample sum;
  for (int i = 0; i < 4; ++i) {
    const Color color = texture.GetPixel(left + (i & 1), bottom + (i >> 1));
    // Bit 0 of i picks right over left, bit 1 upper over lower; the four weights add up to 1.
    const float weight = (i & 1 ? right : 1 - right) * (i >> 1 ? up : 1 - up);
    sum.R += weight * color.R * color.A;
    sum.G += weight * color.G * color.A;
    sum.B += weight * color.B * color.A;
    sum.A += weight * color.A;
  }
  return sum;
}

}  // namespace

void Painter::Triangles(std::span<const Vertex> vertices, const Texture* texture) {
  if (texture && texture->IsDestroyed()) return;
  // Plain white would not change the tints, so sampling it is spared.
  if (texture == Texture::White().get()) texture = nullptr;
  const auto m = _state->Matrix();
  const auto toPixels = [&](Vector2 p) {
    return Vector2{float(p.X * m.xx + p.Y * m.xy + m.x0), float(p.X * m.yx + p.Y * m.yy + m.y0)};
  };
  Rect bounds;
  for (const auto& vertex : vertices) {
    bounds =
        bounds.Union(Rect{toPixels(vertex.Position).X, toPixels(vertex.Position).Y, 0, 0}.Grown(1));
  }
  // Whole pixels make the colour picture line up with the target; what the clip hides is not
  // worked out at all.
  bounds = Rect::FromMinMax({std::floor(bounds.X), std::floor(bounds.Y)},
                            {std::ceil(bounds.MaxX()), std::ceil(bounds.MaxY())})
               .Intersection(_state->ClipPixels());
  if (bounds.IsEmpty()) return;

  // Colours go into a picture of their own, a little beyond each edge; all triangles together then
  // cut it out, so that outer edges are smooth and inner ones leave no seam.
  const int width = int(bounds.Width), height = int(bounds.Height);
  const Surface colors(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
  auto* pixels = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(colors.get()));
  // Marks pixels whose centre lies in a triangle, so that the rim of a neighbour does not paint
  // over them.
  std::vector<bool> isInside(std::size_t(width) * height);
  auto* cairo = _state->Cairo();
  const InPixels inPixels(cairo);
  // One or two vertices left over at the end are ignored.
  for (std::size_t i = 0; i + 2 < vertices.size(); i += 3) {
    const std::array corners = {toPixels(vertices[i].Position), toPixels(vertices[i + 1].Position),
                                toPixels(vertices[i + 2].Position)};
    const auto cross = [](Vector2 a, Vector2 b) { return a.X * b.Y - a.Y * b.X; };
    // Twice the area, its sign telling the sense of turning. Triangles without area are skipped,
    // as the shares are divided by it.
    const float area = cross(corners[1] - corners[0], corners[2] - corners[0]);
    if (std::abs(area) < 1e-6f) continue;
    // One sense of turning for all, or overlapping edges would cancel out.
    for (int k = 0; k < 3; ++k) {
      const auto& corner = corners[std::size_t(area > 0 ? k : 2 - k)];
      (k == 0 ? cairo_move_to : cairo_line_to)(cairo, corner.X, corner.Y);
    }
    cairo_close_path(cairo);
    Rect box;
    for (const auto corner : corners) box = box.Union(Rect{corner.X, corner.Y, 0, 0}.Grown(1));
    box = box.Intersection(bounds);
    for (int y = int(box.Y - bounds.Y); y < std::min(height, int(box.MaxY() - bounds.Y) + 1); ++y) {
      for (int x = int(box.X - bounds.X); x < std::min(width, int(box.MaxX() - bounds.X) + 1);
           ++x) {
        const Vector2 point = {bounds.X + x + 0.5f, bounds.Y + y + 0.5f};
        std::array<float, 3> share;
        for (std::size_t k = 0; k < 3; ++k) {
          // Each corner's weight, from the edge opposite to it. For corners (0, 0), (4, 0), (0, 4)
          // and point (1, 1) the shares are 0.5, 0.25 and 0.25. Dividing by the signed area makes
          // them positive inside for either sense of turning.
          share[k] =
              cross(corners[(k + 2) % 3] - corners[(k + 1) % 3], point - corners[(k + 1) % 3]) /
              area;
        }
        const float least = std::min({share[0], share[1], share[2]});
        const auto index = std::size_t(y) * width + x;
        const bool isHere = least >= 0;
        if (!isHere && isInside[index]) continue;
        if (!isHere) {
          float sum = 0;
          // Outside, negative shares become 0 and the rest are scaled back to a sum of 1, which
          // carries the edge colour outwards: 1.2, -0.3, 0.1 become about 0.92, 0, 0.08. The sum
          // cannot be 0, as the shares added up to 1 before.
          for (auto& value : share) sum += value = std::max(0.f, value);
          for (auto& value : share) value /= sum;
        }
        isInside[index] = isInside[index] || isHere;
        Sample color;
        Vector2 uv;
        for (std::size_t k = 0; k < 3; ++k) {
          const auto& [position, tint, corner] = vertices[i + k];
          color.R += share[k] * tint.R;
          color.G += share[k] * tint.G;
          color.B += share[k] * tint.B;
          color.A += share[k] * tint.A;
          uv += corner * share[k];
        }
        Sample texel = {1, 1, 1, 1};
        if (texture) texel = SampleAt(*texture, uv);
        const auto channel = [](float value) {
          return std::uint32_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f);
        };
        // The texel is already premultiplied and the tint is not, so only the tint's alpha is
        // multiplied in. The word is replaced, not blended: where triangles overlap, the later one
        // shows.
        pixels[index] =
            channel(texel.A * color.A) << 24 | channel(texel.R * color.R * color.A) << 16 |
            channel(texel.G * color.G * color.A) << 8 | channel(texel.B * color.B * color.A);
      }
    }
  }
  cairo_surface_mark_dirty(colors.get());
  cairo_save(cairo);
  // Takes the paths of all triangles gathered in the loop as one clip, within the clip already
  // set.
  cairo_clip(cairo);
  cairo_set_source_surface(cairo, colors.get(), bounds.X, bounds.Y);
  cairo_paint_with_alpha(cairo, _state->Alpha);
  cairo_restore(cairo);
}

}  // namespace Zorvan
