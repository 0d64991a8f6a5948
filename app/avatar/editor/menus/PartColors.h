#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/graphics/Color.h"

namespace Zorvan {

// Hair and eyes come as one item for each style and colour: "avatar/hair/bob_pink".
namespace PartColors {

// The colour's place in the palette; none for a key that ends in no colour.
std::optional<int> IndexOf(std::string_view dataPath);
Color ColorAt(int index);
// What the colours of one style have in common. The body's prefix is no part of it.
std::string StyleOf(std::string_view dataPath, std::string_view bodyPrefix);

}  // namespace PartColors

}  // namespace Zorvan
