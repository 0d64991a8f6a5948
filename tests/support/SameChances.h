#pragma once

#include <cstdint>

namespace Zorvan {

// Ids, tickets and links come by chance, and much stands in the order of ids. So that the same
// program says the same each time, every test draws the same, whichever ran before it. From here on
// it draws others.
void DrawOthers(std::uint32_t seed);

}  // namespace Zorvan
