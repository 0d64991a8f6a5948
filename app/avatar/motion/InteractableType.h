#pragma once

#include <cstdint>

namespace Zorvan {

// The kinds of things that a character can use.
enum class InteractableType : std::int32_t {
  None = -1,
  Seat,
  Lamp,
  Bed,
  Curtains,
  SlidingDoor,
  BookShelf,
  Roulette,
  Display,
  KaraokeRoomPortal
};

}  // namespace Zorvan
