// Floor and wall styles. The brush's units are centimetres.
#include "studio/rooms/shell/Styles.h"

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/rooms/kit/Joinery.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

// Parquet, Tiles and Tatami have steps that add up to 200 (4 x 50, 5 x 40, 2 x 100) and so need a
// FloorSide of 200. Other repeats have to be whole fractions of the side as well, or the pattern
// breaks at the seam.
constexpr float FloorSide = Styles::FloorRepeat * 100, WallWidth = Styles::WallRepeat * 100;
// Heights count downwards from the ceiling. Dado is where the wainscot begins, which leaves it the
// lowest 88 of the wall.
constexpr float WallHeight = 290, Dado = 202;

using Draw = std::function<void(Brush&)>;

// Draws it once more to the left and to the right, so that nothing is cut at the seam.
void Repeating(Painter& painter, float period, const Draw& draw, Paint ground) {
  painter.Fill({-period, 0, 3 * period, WallHeight}, ground.Tint);
  for (const float shift : {-period, 0.f, period}) {
    painter.Push();
    painter.Translate({shift, 0});
    // Each pass gets fresh dice with the same seed, so the three copies are identical. With one
    // brush for all of them, the two halves of a shape cut at the seam would no longer match.
    Brush brush(painter, Dice(7));
    draw(brush);
    painter.Pop();
  }
}

struct Paper {
  Paint Ground;
  Draw Pattern;
};

std::string Swatch(const Texture& map, const std::vector<Rect>& areas) {
  Painter painter(256, 256);
  painter.Clip({20, 20, 216, 216}, 24);
  // The areas share the 216 pixels side by side. Two wall areas of 270 x 540 get 108 x 216 each,
  // the same proportion, so nothing is stretched; a new area should keep to that.
  const float width = 216.f / areas.size();
  for (float x = 20; const Rect& area : areas) {
    painter.Draw(map, area, {x, 20, width, 216}, Color::White());
    x += width;
  }
  painter.Stroke({20, 20, 216, 216}, Color::Rgb(0x2f2c4a, .12f), 4, 24);
  return painter.ToTexture()->EncodePng();
}

// The map is the full texture, the plain .png a small swatch cut from it, and the .data file
// points to the map by name. `shown` is in the map's pixels, not in centimetres.
void Write(Work& work, const std::string& name, const Painter& painter,
           const std::vector<Rect>& shown) {
  const auto map = painter.ToTexture();
  work.Write("Room/room/" + name + "_map.png", map->EncodePng());
  work.Write("Room/room/" + name + ".png", Swatch(*map, shown));
  work.Write("Room/room/" + name + ".data", "material _MainTex=@room/" + name + "_map.png\n");
}

void FloorStyle(Work& work, const std::string& name, Paint joints, const Draw& draw) {
  Painter painter(768, 768);
  painter.Scale(Vector2{1, 1} * (768 / FloorSide));
  Repeating(painter, FloorSide, draw, joints);
  Write(work, name, painter, {{0, 0, 560, 560}});
}

void Wainscot(Brush& brush, Paint boards, Paint rail) {
  brush.Box(0, Dado, WallWidth + 1, 90, boards.Darker(.22f));
  for (float x = 0; x < WallWidth; x += 12.5f)
    brush.Box(x + .4f, Dado, 11.7f, 90, boards.Darker(brush.Roll(0, .06f)));
  brush.Box(0, Dado, WallWidth, 4, Navy.Faded(.14f));
  brush.Box(0, Dado - 4, WallWidth + 1, 5, rail);
  brush.Box(0, Dado - 4, WallWidth + 1, 1.4f, rail.Lighter(.4f));
}

// One texture holds two papers, 768 pixels each: `sides` in the upper half and `ends` in the
// lower.
void WallStyle(Work& work, const std::string& name, const Paper& sides, const Paper& ends,
               Paint boards, Paint rail) {
  Painter painter(384, 1536);
  painter.Scale({384 / WallWidth, 768 / WallHeight});
  for (const Paper& paper : {sides, ends}) {
    painter.Push();
    // Without the clip the first paper would run into the second half: the wainscot ends at 292
    // and the trunks of the firs lower still, but the paper at 290.
    painter.Clip({0, 0, WallWidth, WallHeight});
    Repeating(painter, WallWidth, paper.Pattern, paper.Ground);
    // The ground is fully transparent here, because Repeating fills its whole area first and would
    // otherwise wipe out the paper just drawn.
    Repeating(
        painter, WallWidth, [&](Brush& brush) { Wainscot(brush, boards, rail); }, Paint().Faded(0));
    painter.Pop();
    painter.Translate({0, WallHeight});
  }
  // Both areas start 60 pixels below the top of their paper: 828 is 768 + 60.
  Write(work, name, painter, {{0, 60, 270, 540}, {0, 828, 270, 540}});
}

// In rows that are shifted against each other.
Draw Strewn(float step, std::function<void(Brush&, float, float)> motif) {
  // Step and motif are captured by value, as the returned Draw outlives this call. With a step of
  // 25, row 1 starts at x = 12.5 and y = 37.5. The 1 taken off the width keeps rounding in the
  // summed x from adding a column that belongs to the next repeat.
  return [=](Brush& brush) {
    for (int row = 0; row * step < Dado; ++row) {
      for (float x = 0; x < WallWidth - 1; x += step)
        motif(brush, x + row % 2 * step / 2, (row + .5f) * step);
    }
  };
}

Draw Stripes(float width, Paint paint) {
  return [=](Brush& brush) {
    for (float x = 0; x < WallWidth; x += 2 * width) brush.Box(x, 0, width, WallHeight, paint);
  };
}

void Boards(Brush& brush, Paint wood) {
  for (float y = 0; y < FloorSide; y += 12.5f) {
    // Each row is two boards that together fill the side once round. With a side of 200, start 50
    // and cut 100, the first covers 50 to 150 and the second -50 to 50, which Repeating brings
    // back at 150 to 250.
    const float start = brush.Roll(0, FloorSide), cut = brush.Roll(70, 130);
    for (const Vector2 board :
         {Vector2{start, cut}, Vector2{start + cut - FloorSide, FloorSide - cut}}) {
      brush.Box(board.X + .3f, y + .3f, board.Y - .6f, 11.9f, wood.Darker(brush.Roll(0, .11f)),
                .5f);
    }
  }
  for (float y = 0; y < FloorSide; y += 1.3f) {
    brush.Box(brush.Roll(0, FloorSide), y, brush.Roll(30, 90), .4f, Walnut.Faded(.1f));
  }
}

void Parquet(Brush& brush) {
  for (int square = 0; square < 16; ++square) {
    const float x = square % 4 * 50, y = square / 4 * 50;
    for (float slat = 0; slat < 50; slat += 10) {
      // Adding the row number makes a chequerboard. With four squares to a row, `square % 2` alone
      // would turn whole columns the same way.
      const Paint wood = Paint(0xb07c58).Darker(brush.Roll(0, .2f));
      (square + square / 4) % 2 ? brush.Box(x + slat + .3f, y + .3f, 9.4f, 49.4f, wood)
                                : brush.Box(x + .3f, y + slat + .3f, 49.4f, 9.4f, wood);
    }
  }
}

void Tiles(Brush& brush) {
  for (int tile = 0; tile < 25; ++tile) {
    brush.Box(tile % 5 * 40 + .5f, tile / 5 * 40 + .5f, 39, 39,
              Paint(0xf8f6f4).Darker(brush.Roll(0, .05f)), 1.5f);
  }
  // Six by six corners for five by five tiles: Repeating copies only sideways, so the stars at y =
  // 0 and y = 200 must both be drawn for their halves to meet where the floor repeats.
  for (int corner = 0; corner < 36; ++corner)
    brush.Star(corner % 6 * 40, corner / 6 * 40, 7, 0x8cb8dc, 4);
}

void Tatami(Brush& brush) {
  for (int mat = 0; mat < 4; ++mat) {
    const float x = mat % 2 * 100, y = mat / 2 * 100;
    // The two mats on one diagonal have their lines upright and a yellower tint, the other two lie
    // across.
    const bool isTurned = mat == 1 || mat == 2;
    const Paint rush = isTurned ? 0xd4d498 : 0xc4cc88;
    brush.Box(x + 2, y + 2, 96, 96, rush);
    for (float line = 3; line < 97; line += 2.5f) {
      isTurned ? brush.Box(x + line, y + 2, .7f, 96, rush.Darker(.15f))
               : brush.Box(x + 2, y + line, 96, .7f, rush.Darker(.15f));
    }
  }
}

void Firs(Brush& brush) {
  for (int row = 0; row < 3; ++row) {
    // Row 0 is the farthest: palest, highest and drawn first, so that nearer rows cover it. The
    // mix is 0, .5 and 1; a whole-number division would give 0, 0 and 1.
    const Paint green = Paint(0xb4dcc0).Mixed(0x4c9878, row / 2.f);
    for (float x = row * 13; x < WallWidth + row * 13; x += 37.5f) {
      const float top = 70 + row * 32 + brush.Roll(-12, 12);
      brush.Box(x - 2, top + 40, 4, 160, green);
      for (float tier = 0; tier < 4; ++tier) {
        const float y = top + tier * 15, half = 10 + tier * 4;
        brush.Shape({{x, y}, {x + half, y + 26}, {x - half, y + 26}}, green);
      }
    }
  }
}

void Leaf(Brush& brush, float x, float y) {
  for (const float side : {-1, 1}) brush.Oval(x + side * 2.4f, y, 3.4f, 1.4f, 0xb4d8b0, side * -45);
}

void Constellations(Brush& brush) {
  for (int i = 0; i < 90; ++i)
    brush.Dot(brush.Roll(0, WallWidth), brush.Roll(0, Dado), brush.Roll(.3f, .8f), Linen);
  for (int figure = 0; figure < 3; ++figure) {
    std::vector<Vector2> stars;
    // Figures start 55 apart and are 52 long, so they do not run into each other. What reaches
    // past the right edge comes back on the left through Repeating.
    for (float i = 0; i < 5; ++i)
      stars.push_back({figure * 55 + i * 13, 40 + figure * 56 + brush.Roll(-18, 18)});
    brush.Line(stars, 0x98a4e8, .5f);
    for (const Vector2 star : stars) brush.Star(star.X, star.Y, 3, Mustard, 4);
  }
  brush.Crescent(115, 46, 9, Mustard.Lighter(.4f));
}

void Blossom(Brush& brush, float x, float y) {
  const float turn = brush.Roll(0, 72), size = brush.Roll(1.8f, 3);
  // Stops at 359 so that rounding cannot add a sixth petal on top of the first. Five petals look
  // the same after 72 degrees, so `turn` needs to go no further.
  for (float petal = turn; petal < turn + 359; petal += 72) {
    brush.Oval(x + Cos(petal) * size, y + Sin(petal) * size, size * .85f, size * .6f, 0xfff6f6,
               petal);
  }
  brush.Dot(x, y, .9f, 0xf090a8);
}

const Commission styles("rooms/styles", [](Work& work) {
  FloorStyle(work, "floor_oak", 0x80543c, [](Brush& brush) { Boards(brush, 0xd09c74); });
  FloorStyle(work, "floor_parquet", 0x6c4434, Parquet);
  FloorStyle(work, "floor_tile", 0xc8c4d0, Tiles);
  FloorStyle(work, "floor_tatami", 0x5c7058, Tatami);

  const auto dot = [](Brush& brush, float x, float y) { brush.Star(x, y, 1.7f, 0xf0d4b4, 4); };
  const auto star = [](Brush& brush, float x, float y) { brush.Star(x, y, 2.4f, 0xd8d0f8); };
  WallStyle(work, "wall_cream", {0xa8d4c8, Stripes(7.5f, 0xafd9cd)},
            {0xfcecd8, Strewn(18.75f, dot)}, Linen, Oak);
  WallStyle(work, "wall_forest", {0xe4f2d8, Firs}, {0xf2f6e0, Strewn(25, Leaf)}, Oak, Walnut);
  WallStyle(work, "wall_night", {0x484c9c, Constellations}, {0x6c6cbc, Strewn(30, star)}, 0x8c8cd0,
            Brass);
  WallStyle(work, "wall_blossom", {0xfcc4d0, Strewn(25, Blossom)},
            {0xfff2ee, Stripes(12.5f, 0xffe2e4)}, Linen, Coral);
});

}  // namespace
}  // namespace Zorvan::Studio
