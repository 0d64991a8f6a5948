#pragma once

#include <string>

namespace Zorvan::Studio::Expo {

// What happens in the pavilion's two rooms, as lines of their scenes. The markers of PavilionRooms
// say where.
std::string PlatformGame();
std::string TracksGame();

}  // namespace Zorvan::Studio::Expo
