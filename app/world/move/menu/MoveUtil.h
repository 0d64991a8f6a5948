#pragma once

#include <cstdint>
#include <functional>

namespace Zorvan {

// Asked before every move that the user picks from a menu or a map. For a spawn point in an area
// that has closed it tells the user so, calls back when that is read, and answers true.
bool RefuseClosedArea(std::int32_t spawnPointId, std::function<void()> onRead = nullptr);

}  // namespace Zorvan
