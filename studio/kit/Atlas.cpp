/*
 * Packs pictures, measured in whole cells, onto one texture and paints them there. The constructor
 * enlarges the grid until everything fits, after which the areas stay fixed. Texture coordinates
 * and painting both take the same margin off an area, so they have to change together.
 */
#include "studio/kit/Atlas.h"

#include <numeric>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"

namespace Zorvan::Studio {

namespace {

constexpr int Cell = 128;
constexpr int MostColumns = 16;
// What is painted beyond a picture's edge lands here, and keeps its neighbours out of the mipmaps.
constexpr int Margin = 8;

// Filtering mixes clear pixels into the edge of a cut-out; black ones would give it a dark rim.
Color32 WhiteWhereClear(Color32 pixel) {
  return pixel.A < 8 ? Color32{235, 235, 235, 0} : pixel;
}

}  // namespace

Atlas::Atlas(std::vector<Picture> pictures)
    : _pictures(std::move(pictures)), _areas(_pictures.size()) {
  // A grid narrower than the widest picture could not be filled by adding rows, and the loop would
  // not end.
  for (const Picture& picture : _pictures) _columns = std::max(_columns, picture.Width);
  while (!Pack()) {
    // Grows in turn to stay nearly square, then only downwards once the most columns are reached.
    const bool widens = _columns <= _rows && _columns < MostColumns;
    widens ? ++_columns : ++_rows;
  }
}

bool Atlas::Pack() {
  std::vector<int> order(_pictures.size());
  std::iota(order.begin(), order.end(), 0);
  // Tall and wide pictures go first, while there are large gaps; the index settles ties, so the
  // layout is repeatable.
  std::ranges::sort(
      order, {}, [&](int i) { return std::tuple(-_pictures[i].Height, -_pictures[i].Width, i); });
  std::vector<Rect> taken;
  for (const int index : order) {
    const Picture& picture = _pictures[index];
    const auto fitsAt = [&](int cell) {
      const int x = cell % _columns, y = cell / _columns;
      Rect& area = _areas[index];
      area = {1.f * x * Cell, 1.f * y * Cell, 1.f * picture.Width * Cell,
              1.f * picture.Height * Cell};
      return x + picture.Width <= _columns && y + picture.Height <= _rows &&
             std::ranges::none_of(taken, [&](const Rect& other) { return other.Overlaps(area); });
    };
    // The test writes each cell it tries into the picture's area, and the search stops at the
    // first that fits, which leaves the right one there. A failed attempt leaves stale areas that
    // the next overwrites.
    if (std::ranges::none_of(std::views::iota(0, _columns * _rows), fitsAt)) return false;
    taken.push_back(_areas[index]);
  }
  return true;
}

Vector2 Atlas::UvOf(int picture, Vector2 within) const {
  const Rect area = _areas[picture].Grown(-Margin);
  // Turns y over, as areas count from the top. In an atlas of a single cell, (0, 0) becomes
  // (.0625, .0625), 8 pixels in from the lower left.
  return {(area.X + area.Width * within.X) / (_columns * Cell),
          1 - (area.MaxY() - area.Height * within.Y) / (_rows * Cell)};
}

std::shared_ptr<Texture> Atlas::Painted(bool isNight) const {
  Painter painter(_columns * Cell, _rows * Cell);
  for (std::size_t i = 0; i < _pictures.size(); ++i) {
    const Picture& picture = _pictures[i];
    const Rect inner = _areas[i].Grown(-Margin);
    painter.Push();
    // Clips to the whole area, not the inner one, so that paint can run into the margin but not
    // into a neighbour.
    painter.Clip(_areas[i]);
    painter.Translate(inner.Min());
    // Pictures draw in units of 100 to a cell: one cell scales by 112 / 100, two by 240 / 200.
    painter.Scale({inner.Width / (picture.Width * 100), inner.Height / (picture.Height * 100)});
    // Seeding by name makes a picture's dice independent of its place in the atlas.
    Brush brush(painter, Dice(picture.Name), isNight);
    picture.Draw(brush);
    painter.Pop();
  }
  const auto texture = painter.ToTexture();
  texture->ChangePixels(WhiteWhereClear);
  return texture;
}

}  // namespace Zorvan::Studio
