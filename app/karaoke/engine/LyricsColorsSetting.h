#pragma once

#include <array>
#include <vector>

#include "engine/graphics/Color.h"

namespace Zorvan {

// Whose words they are.
enum class LyricsRole { Singer = 0, Partner = 1, Together = 2 };

// The words and their edge, before and after they are sung.
struct LyricRoleColor {
  LyricsRole Role = LyricsRole::Singer;
  std::array<Color, 4> Colors{};
};

struct LyricsColorsSetting {
  std::vector<LyricRoleColor> LyricsColors;
};

}  // namespace Zorvan
