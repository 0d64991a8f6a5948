/*
 * Draws soft shadows by blurring a small tile once and stretching it over the rectangle. Shadow
 * turns the rectangle, blur and radii into whole pixels and asks TileFor for a tile, which comes
 * from a short list kept for the thread or is made anew by MakeTile, where the shape is painted
 * and box-blurred. Shadow then spreads the tile over the part of the shadow inside the clip, using
 * the mask in the painter's state, and draws that mask in the shadow's colour.
 */
#include <list>

#include "engine/graphics/PainterState.h"

namespace Zorvan {

namespace {

/// A blurred shape that is only as large as it must be: its middle row and column stand for all
/// that lies between the corners.
struct ShadowTile {
  int Width;
  int Height;
  Corners Radii;
  int Blur;
  int Stride = 0;
  std::vector<std::uint8_t> Coverage = {};

  bool IsFor(int width, int height, const Corners& radii, int blur) const {
    return Width == width && Height == height && Radii == radii && Blur == blur;
  }
};

/// Averages `count` lines of bytes over 2 × radius + 1 neighbours.
void BoxBlur(std::uint8_t* bytes, int length, int step, int count, int next, int radius) {
  // Each line is copied first: averages written in place would otherwise feed into later sums.
  std::vector<std::uint8_t> line(length);
  const std::uint32_t window = std::uint32_t(2 * radius + 1);
  for (int i = 0; i < count; ++i, bytes += next) {
    for (int at = 0; at < length; ++at) line[at] = bytes[at * step];
    const auto value = [&](int at) { return at < 0 || at >= length ? 0u : line[at]; };
    std::uint32_t sum = 0;
    for (int at = -radius; at <= radius; ++at) sum += value(at);
    for (int at = 0; at < length; ++at) {
      bytes[at * step] = std::uint8_t((sum + window / 2) / window);
      // The window slides by one, so the cost per byte does not grow with the radius. The unsigned
      // difference may wrap, but the sum still comes out right.
      sum += value(at + radius + 1) - value(at - radius);
    }
  }
}

std::shared_ptr<const ShadowTile> MakeTile(int width, int height, const Corners& radii, int blur) {
  auto tile = std::make_shared<ShadowTile>(ShadowTile{width, height, radii, blur});
  Painter shape(width, height);
  const float margin = float(blur);
  shape.Fill({margin, margin, width - 2 * margin, height - 2 * margin}, Color::Black(), radii);
  // Rows are padded to a multiple of four bytes, as cairo wants for A8: a width of 65 gives 68.
  tile->Stride = (width + 3) & ~3;
  tile->Coverage.resize(std::size_t(tile->Stride) * height);
  const auto* pixels = shape.Pixels();
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      tile->Coverage[std::size_t(y) * tile->Stride + x] = std::uint8_t(*pixels++ >> 24);
    }
  }
  // Three averages come close to a bell curve that ends at the blur's width.
  const int radius = std::max(1, blur / 3);
  // For blur 12 the radius is 4, and three passes reach 12 pixels, just the margin around the
  // shape.
  for (int pass = 0; pass < 3; ++pass) {
    BoxBlur(tile->Coverage.data(), width, 1, height, tile->Stride, radius);
    BoxBlur(tile->Coverage.data(), height, tile->Stride, width, 1, radius);
  }
  return tile;
}

std::shared_ptr<const ShadowTile> TileFor(int width, int height, const Corners& radii, int blur) {
  // The same few shapes come again in every frame.
  thread_local std::list<std::shared_ptr<const ShadowTile>> tiles;
  for (auto it = tiles.begin(); it != tiles.end(); ++it) {
    if (!(*it)->IsFor(width, height, radii, blur)) continue;
    // Keeps the list in order of last use, so that pop_back drops the tile that has been idle
    // longest.
    tiles.splice(tiles.begin(), tiles, it);
    return tiles.front();
  }
  tiles.push_front(MakeTile(width, height, radii, blur));
  if (tiles.size() > 24) tiles.pop_back();
  return tiles.front();
}

}  // namespace

void Painter::Shadow(const Rect& rect, const Color& color, float blur, const Corners& corners) {
  if (rect.IsEmpty() || !CanShow(rect.Grown(blur))) return;
  const auto m = _state->Matrix();
  // A turned shadow is rare and soft: upright bounds do for it.
  const float factor = float(std::sqrt(std::abs(m.xx * m.yy - m.xy * m.yx)));
  // The factor is the root of the area's scale: at twice the size the determinant is 4, the factor
  // 2, and a blur of 6 covers 12 pixels.
  const int soft = std::max(1, int(std::lround(blur * factor)));
  const auto inner = _state->Snap(rect);
  const auto outer = inner.Grown(float(soft));
  const auto round = [&](float radius) { return std::round(radius * factor); };
  const Corners radii = {round(corners.TopLeft), round(corners.TopRight),
                         round(corners.BottomRight), round(corners.BottomLeft)};
  const float largest =
      std::max({radii.TopLeft, radii.TopRight, radii.BottomRight, radii.BottomLeft});
  // Beyond the margin, the largest radius and the blur's inward reach, a corner has no more
  // influence. Blur 12 and radius 8 give an edge of 32, so the tile is at most 65 pixels a side.
  const int edge = 2 * soft + int(largest), fullWidth = int(outer.Width),
            fullHeight = int(outer.Height);
  const auto tile =
      TileFor(std::min(fullWidth, 2 * edge + 1), std::min(fullHeight, 2 * edge + 1), radii, soft);

  const auto area = outer.Intersection(_state->ClipPixels());
  if (area.IsEmpty()) return;
  const int width = int(area.Width), height = int(area.Height), stride = (width + 3) & ~3;
  // Resizing does not clear old bytes; the loop below writes each visible one.
  auto& mask = _state->Mask;
  mask.resize(std::size_t(stride) * height);
  // Maps a place in the full shadow to the tile: with full 324 and small 65, 10 stays 10, 100
  // becomes 32 and 323 becomes 64.
  const auto source = [](int at, int full, int small) {
    const int half = small / 2;
    return at < half ? at : at >= full - half ? at - full + small : half;
  };
  const int firstX = int(area.X - outer.X), firstY = int(area.Y - outer.Y);
  const int half = tile->Width / 2;
  for (int y = 0; y < height; ++y) {
    const int row = source(firstY + y, fullHeight, tile->Height);
    auto* to = &mask[std::size_t(y) * stride];
    if (y > 0 && row == source(firstY + y - 1, fullHeight, tile->Height)) {
      std::memcpy(to, to - stride, std::size_t(width));
      continue;
    }
    const auto* from = &tile->Coverage[std::size_t(row) * tile->Stride];
    // If the clip hides the first 100 of those 324 columns, the left part is empty and the middle
    // ends at 324 - 32 - 100 = 192.
    const int middleBegin = std::clamp(half - firstX, 0, width);
    const int middleEnd = std::clamp(fullWidth - half - firstX, middleBegin, width);
    for (int x = 0; x < middleBegin; ++x) to[x] = from[firstX + x];
    std::memset(to + middleBegin, from[half], std::size_t(middleEnd - middleBegin));
    for (int x = middleEnd; x < width; ++x) to[x] = from[firstX + x - fullWidth + tile->Width];
  }
  _state->DrawMask(mask.data(), stride, area, color);
}

}  // namespace Zorvan
