#pragma once

#include <memory>
#include <vector>

#include "engine/graphics/Color.h"
#include "engine/karaoke/SongSheet.h"

namespace Zorvan {

class Texture;

// The words of a line that stand from one side to the other while it is sung.
struct SongLinePicture {
  // How far the line is filled at this time of the song, from 0 to 1 of the picture's width.
  float FilledAt(float milliseconds) const;

  // Twice the same, the words that are still to be sung above those that have been.
  std::shared_ptr<Zorvan::Texture> Picture;

  struct Place {
    float At, X;
  };
  std::vector<Place> Places;
};

// How the words look before and after they are sung.
struct SongColors {
  Color Text = Color::White(), Edge = Color::Rgb(0x23305c);
  Color SungText = Color::Rgb(0xff7a4d), SungEdge = Color::White();
};

// Both may be painted on any thread.
SongLinePicture PaintSongLine(const SongLine& line, const SongColors& colors);
std::shared_ptr<Texture> PaintSongTitle(const SongSheet& sheet, const SongColors& colors);

// What the pictures are meant for.
constexpr float SongScreenWidth = 1280, SongScreenHeight = 720;

}  // namespace Zorvan
