#pragma once

#include <span>
#include <string_view>

namespace Zorvan {

/// A drawing on a 24 × 24 grid, y down, as paths of M x y, L x y, C x1 y1 x2 y2 x y, Z and
/// O x y radius (a circle).
struct Icon {
  std::string_view Name;
  std::string_view Lines;  ///< drawn with a round pen 2 wide
  std::string_view Areas;  ///< filled
};

/// The built-in icons; their names stand in Icons.cpp.
std::span<const Icon> AllIcons();
const Icon* FindIcon(std::string_view name);

}  // namespace Zorvan
