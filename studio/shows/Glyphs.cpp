// The letters of the songs' titles, as tables for the effect that lets them rise, and the crystal.
#include <algorithm>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "studio/kit/Brush.h"
#include "studio/kit/ModelMaker.h"
#include "studio/shows/ShowSong.h"

namespace Zorvan::Studio {
namespace {

// Room for 8 * 4 = 32 different letters; a 33rd, with i = 32, would get y = (3 - 4 + .5) * 96 =
// -48, outside the picture.
constexpr int Columns = 8, Rows = 4, Cell = 96;

// Cuts UTF-8 text in front of the bytes that start a letter, skipping continuation bytes
// (10xxxxxx). For "aあ", four bytes long, the first round takes byte 0, the second starts at 1 and
// pushes end on to 4. An empty title gives an empty list.
std::vector<std::string> LettersOf(const std::string& title) {
  std::vector<std::string> letters;
  for (std::size_t first = 0, end = 1; first < title.size(); first = end++) {
    while (end < title.size() && (title[end] & 0xc0) == 0x80) ++end;
    letters.push_back(title.substr(first, end - first));
  }
  std::erase(letters, " ");
  return letters;
}

std::string Table(const std::vector<std::string>& glyphs, const ShowSong& song) {
  Painter painter(Columns * Cell, Rows * Cell);
  Brush brush(painter);
  for (int i = 0; i < std::ssize(glyphs); ++i) {
    // Glyph 0 sits at x = 48, y = 336, and glyph 9 at x = 144, y = 240.
    const float x = (i % Columns + .5f) * Cell, y = (Rows - 1 - i / Columns + .5f) * Cell;
    const Paint color = i % 2 ? song.Light : song.Accent;
    // Twelve copies on a circle of radius 5 make a coloured rim; the white letter has to come last
    // to cover their middle.
    for (int turn = 0; turn < 12; ++turn) {
      brush.Text(glyphs[i], x + Sin(turn * 30) * 5, y + Cos(turn * 30) * 5, 66, color);
    }
    brush.Text(glyphs[i], x, y, 66, 0xffffff);
  }
  return painter.ToTexture()->EncodePng();
}

const Commission glyphs(
    "shows/glyphs",
    [](Work& work) {
      for (const ShowSong& song : ShowSongs()) {
        const std::vector<std::string> title = LettersOf(std::string(song.SheetIn(work).Title));
        std::vector<std::string> table;
        std::string lyric, reference;
        for (const std::string& letter : title) {
          lyric += letter;
          // "hello" gives the lyric "hello" but the reference "helo", whose order is the order of
          // the cells in the picture.
          if (std::ranges::find(table, letter) != table.end()) continue;
          table.push_back(letter);
          reference += letter;
        }
        const std::string path = "LanternNight/show/" + song.Name + "_glyphs";
        work.Write(path + ".png", Table(table, song));
        work.Write(path + ".data", "set lyricText=" + lyric + " referenceText=" + reference + "\n");
      }
    },
    Scores());

const Commission crystal("shows/crystal", [](Work& work) {
  Kit kit(work.Roll);
  const auto part = kit.Part("stone");
  for (int side = 0; side < 6; ++side) {
    const Vector3 left = Toward(side * 60, .34f), right = Toward(side * 60 + 60, .34f);
    const Paint face = Paint(side % 2 ? 0x58e8f0 : 0x90fff8, .8f);
    kit.Triangle(right, left, {0, .8f, 0}, face);
    // The lower half mirrors the upper, so left and right swap to keep its faces turned outwards.
    kit.Triangle(left, right, {0, -.8f, 0}, face.Darker(.25f));
  }
  work.Write("LanternNight/show/crystal.glb", WriteGlb(MakeModel(kit, {.BakeReach = 0})));
});

}  // namespace
}  // namespace Zorvan::Studio
