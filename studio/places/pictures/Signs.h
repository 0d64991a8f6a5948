#pragma once

#include "studio/kit/Picture.h"

namespace Zorvan::Studio::Signs {

// Four times as wide as high: a name, and its English below it.
Picture Board(std::string name, std::string english, Paint ground, Paint ink);
// A few letters, cut out.
Picture Letters(std::string text, int width);

inline constexpr int Posters = 3;
Picture Poster(int kind);  // 3 by 2
Picture Banner();          // 1 by 2
Picture Curtain();         // 3 by 1, cut out
Picture Lantern();         // wraps an egg
Picture Drinks();
Picture Cooler();
Picture Dial();          // a clock's, cut out
Picture TeatimeClock();  // cut out
Picture Manhole();       // cut out
Picture StarChart();     // cut out

}  // namespace Zorvan::Studio::Signs
