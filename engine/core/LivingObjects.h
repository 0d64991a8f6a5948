#pragma once

#include <cstddef>

#include "engine/core/AppStatic.h"

namespace Zorvan {

// How many objects an app has. Whoever makes them without end stops here, before the memory does.
struct ObjectCount {
  std::size_t Living = 0;
  std::size_t LivingComponents = 0;
  // Objects destroyed in this frame. Their memory goes at its end.
  std::size_t Gone = 0;

  // For the app's own screens, which must open in the fullest place: the way out leads through
  // them.
  bool HasRoom() const { return Living + Gone < 400000; }
  // For places, and for whatever files and copies make.
  bool HasRoomInPlace(std::size_t more = 1) const {
    return Living + more <= 350000 && LivingComponents < 700000;
  }
};
inline AppStatic<ObjectCount> LivingObjects;

}  // namespace Zorvan
