#pragma once

// The library with doubles: in single precision a foot's distance from a floor of 200 m is off by
// millimetres.
#ifndef BT_USE_DOUBLE_PRECISION
#define BT_USE_DOUBLE_PRECISION
#endif

#include <LinearMath/btVector3.h>

#include "engine/math/Vector3.h"

namespace Zorvan {

inline btVector3 ToBullet(Vector3 v) {
  return {v.X, v.Y, v.Z};
}
inline Vector3 FromBullet(const btVector3& v) {
  return {static_cast<float>(v.x()), static_cast<float>(v.y()), static_cast<float>(v.z())};
}

}  // namespace Zorvan
