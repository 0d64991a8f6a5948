/*
 * Paints a song's lines and title as textures. A line is laid out once at its natural size and
 * drawn twice, unsung in the upper half and sung in the lower, shrunk if it is too wide. Its marks
 * become pairs of a time and a share of the picture's width, from which FilledAt later tells how
 * far the line is sung without any painting.
 */
#include "engine/karaoke/SongPictures.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/graphics/Painter.h"
#include "engine/text/TextLayout.h"

namespace Zorvan {

namespace {

constexpr float WordSize = 64, ReadingSize = 28;
constexpr float EdgeWidth = 5, ReadingEdgeWidth = 3;
// Above the words, with the readings.
constexpr float ReadingHeight = 37;
// Not to be less than EdgeWidth, or the picture's border cuts the outline of the outer letters.
constexpr float LineMargin = 8;
constexpr float WidestLine = SongScreenWidth - 80;

TextStyle WordStyle(float size) {
  return {.Size = size, .Weight = FontWeight::Bold, .Wrap = false, .RichText = false};
}

// Sixteen copies on a circle with the radius `width` make the outline; the text itself comes last,
// to cover their inside.
void DrawEdged(Painter& painter, const TextLayout& text, Vector2 at, const Color& color,
               const Color& edge, float width) {
  constexpr int Around = 16;
  for (int i = 0; i < Around; ++i) {
    const float angle = 2 * std::numbers::pi_v<float> * i / Around;
    text.Draw(painter, at + Vector2{std::cos(angle), std::sin(angle)} * width, edge);
  }
  text.Draw(painter, at, color);
}

struct PiecePlace {
  float Left, Right;
};

// Where each piece stands in the line that they make together.
std::vector<PiecePlace> PlacesOf(const SongLine& line, const TextLayout& words) {
  std::vector<PiecePlace> places;
  // Counts bytes, which CharacterOf turns into characters. It fits only if `words` was laid out
  // from the same pieces, in order and with nothing between them.
  std::size_t byte = 0;
  const auto edge = [&] { return words.CaretAt(words.CharacterOf(byte)).X; };
  for (const SongPiece& piece : line.Pieces) {
    const float left = edge();
    byte += piece.Text.size();
    places.push_back({left, edge()});
  }
  return places;
}

void DrawReading(Painter& painter, const SongPiece& piece, PiecePlace place, const Color& color,
                 const Color& edge) {
  std::string reading;
  for (const String& syllable : piece.Reading) reading += syllable;
  if (reading.empty()) return;
  const TextLayout text(reading, WordStyle(ReadingSize));
  // A long reading may stand over its neighbours a little.
  const float room = place.Right - place.Left + WordSize / 3;
  // Narrows long readings and never widens short ones: over a piece 64 wide there is room for 85,
  // so a reading of 112 gets 0.76. The 1 keeps a width of zero from dividing.
  const float scale = std::min(1.f, room / std::max(text.PreferredWidth(), 1.f));
  painter.Push();
  painter.Translate({(place.Left + place.Right - text.PreferredWidth() * scale) / 2, 0});
  painter.Scale({scale, 1});
  DrawEdged(painter, text, {}, color, edge, ReadingEdgeWidth);
  painter.Pop();
}

// A piece is filled evenly from mark to mark.
void AddPlaces(SongLinePicture& picture, const SongPiece& piece, PiecePlace place, float width) {
  const int marks = piece.Marks.size();
  for (int i = 0; i < marks; ++i) {
    // Three marks lie at 0, 0.5 and 1 of the piece. A single one lies at its right end, so the
    // piece is full at that time; without marks it adds no place and is filled on the way between
    // its neighbours.
    const float part = marks > 1 ? static_cast<float>(i) / (marks - 1) : 1;
    picture.Places.push_back({static_cast<float>(piece.Marks[i]),
                              std::lerp(place.Left, place.Right, part) / width});
  }
}

}  // namespace

// Needs the places in order of time. Before the first it is 0, also when there are none, and from
// the last on 1. Between 0.2 at 1000 ms and 0.4 at 1500 ms, 1250 ms gives 0.3.
float SongLinePicture::FilledAt(float milliseconds) const {
  const auto next = std::ranges::upper_bound(Places, milliseconds, {}, &Place::At);
  if (next == Places.begin()) return 0;
  const Place& last = *std::prev(next);
  if (next == Places.end()) return 1;
  // Never divides by zero: `last` is at or before this time, `next` after it, even where several
  // places share one time.
  const float part = (milliseconds - last.At) / (next->At - last.At);
  return std::lerp(last.X, next->X, part);
}

SongLinePicture PaintSongLine(const SongLine& line, const SongColors& colors) {
  std::string text;
  for (const SongPiece& piece : line.Pieces) text += piece.Text;
  const TextLayout words(text, WordStyle(WordSize));
  std::vector<PiecePlace> places = PlacesOf(line, words);

  const float natural = words.PreferredWidth() + 2 * LineMargin;
  const float scale = std::min(1.f, WidestLine / natural);
  const float height = ReadingHeight + words.PreferredHeight() + LineMargin;
  // Each half is rounded up by itself, so the sung one begins on a whole pixel.
  Painter painter(static_cast<int>(std::ceil(natural * scale)),
                  2 * static_cast<int>(std::ceil(height * scale)));
  for (const bool isSung : {false, true}) {
    const Color& color = isSung ? colors.SungText : colors.Text;
    const Color& edge = isSung ? colors.SungEdge : colors.Edge;
    painter.Push();
    // Before the scaling, as it is in pixels of the picture; the margin comes after it and shrinks
    // with the words.
    painter.Translate({0, isSung ? painter.Height() / 2.f : 0});
    painter.Scale({scale, scale});
    painter.Translate({LineMargin, 0});
    DrawEdged(painter, words, {0, ReadingHeight}, color, edge, EdgeWidth);
    for (std::size_t i = 0; i < line.Pieces.size(); ++i)
      DrawReading(painter, line.Pieces[i], places[i], color, edge);
    painter.Pop();
  }

  SongLinePicture picture{.Picture = painter.ToTexture(), .Places = {}};
  for (std::size_t i = 0; i < line.Pieces.size(); ++i) {
    // The places were measured from the text's start, but the picture begins a margin earlier.
    // Divided by the natural width they hold at any scale: (492 + 8) / 1000 is 0.5.
    const PiecePlace place{places[i].Left + LineMargin, places[i].Right + LineMargin};
    AddPlaces(picture, line.Pieces[i], place, natural);
  }
  return picture;
}

std::shared_ptr<Texture> PaintSongTitle(const SongSheet& sheet, const SongColors& colors) {
  const bool isJapanese = sheet.Language == "ja";
  Painter painter(static_cast<int>(SongScreenWidth), 360);
  const auto draw = [&](const std::string& text, float top, float size) {
    TextStyle style = WordStyle(size);
    style.Horizontal = HorizontalAlignment::Center;
    style.AutoSize = true;
    const TextLayout layout(text, style, WidestLine);
    // The edge grows with the letters, from about 2.3 at size 30 to 6.5 at 84.
    DrawEdged(painter, layout, {(SongScreenWidth - WidestLine) / 2, top}, colors.Text, colors.Edge,
              size / 13);
  };
  draw(sheet.Title, 20, 84);
  draw(sheet.Singer, 160, 40);
  // Every language but Japanese gets the English labels, and a label stays even if its name is
  // empty.
  std::string makers = isJapanese ? "作詞 " : "Words: ";
  makers.append(sheet.Writer).append(isJapanese ? "　　作曲 " : "     Music: ").append(sheet.Composer);
  draw(makers, 240, 30);
  return painter.ToTexture();
}

}  // namespace Zorvan
