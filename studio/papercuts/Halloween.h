#pragma once

#include "studio/papercuts/Paper.h"

// What the pictures of the Halloween street have in common: its colours and its figures. `at` is
// the middle of a figure and `size` about half its height.
namespace Zorvan::Studio::PaperNight {

inline constexpr Paint Night = 0x1d0f3a, Dusk = 0x38206a, Violet = 0x6a3fb5, Lilac = 0xb48cf0,
                       Mist = 0xe6d8ff, Lantern = 0xff8a2a, Ember = 0xf0561e, Glow = 0xffd45c,
                       Cream = 0xfff4d8, Moss = 0x5f9e4a, Wood = 0x8a5a3c;

void Moon(Paper& paper, Vector2 at, float size);
void Pumpkin(Paper& paper, Vector2 at, float size, Paint paint = Lantern, bool isAwake = true);
void Broom(Paper& paper, Vector2 at, float size, float turn);
void Cleaner(Paper& paper, Vector2 at, float size);
void DustBunny(Paper& paper, Vector2 at, float size);
// A zombie that would rather be in bed.
void Sleeper(Paper& paper, Vector2 at, float size);
void Cat(Paper& paper, Vector2 at, float size);
void Crown(Paper& paper, Vector2 at, float size);
void Sparkle(Paper& paper, Vector2 at, float size, Paint paint = Cream);
// Crooked roofs with lit windows, from `left` to `right` on the ground at `floor`.
void Street(Paper& paper, float left, float right, float floor, float height, Paint paint);

}  // namespace Zorvan::Studio::PaperNight
