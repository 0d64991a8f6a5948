#pragma once

#include "engine/realtime/protocol/Wire.h"

namespace Zorvan {

struct NetworkTransform {
  Vector3 Position;
  // Degrees, from 0 up to 360.
  Vector3 Rotation;
  // The animator's speed in thousandths.
  std::int32_t Speed = 0;
  WIRE_FIELDS(Position, Rotation, Speed);

  static NetworkTransform Of(Vector3 position, Quaternion rotation, std::int32_t speed);
  // Angles go the short way, beyond 360 if need be; a speed of a half goes to the even one.
  static NetworkTransform Between(const NetworkTransform& from, const NetworkTransform& to,
                                  float fraction);
};

}  // namespace Zorvan
