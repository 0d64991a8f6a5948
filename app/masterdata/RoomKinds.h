#pragma once

#include <cstdint>

namespace Zorvan {

enum class RoomType : std::int32_t { CharacterRoom = 0, LiverCustomRoom = 1 };

// Where an item may stand.
enum class RoomPlacementType : std::int32_t { Default = 0, Floor = 1, Wall = 2, Ceiling = 3 };

// Interiors of which a room takes only so many.
enum class InteriorPartType : std::int32_t {
  Default = 0,
  Mirror = 1,
  Curtain = 2,
  CeilingLight = 3,
  Carpet = 4
};

}  // namespace Zorvan
