#pragma once

#include <cmath>
#include <cstdint>

#include "engine/math/Quaternion.h"

namespace Zorvan {

// The server stores where an object stands as a position and three angles in whole degrees. Several
// operations have records of their own for them, which differ in nothing but their names.

template <class TPosition>
TPosition ToPosition(Vector3 place) {
  return {place.X, place.Y, place.Z};
}

template <class TPosition>
Vector3 ToVector(const TPosition& position) {
  return {position.X, position.Y, position.Z};
}

// Halves go to the even neighbour; a turn just short of a full one stays 360.
template <class TRotation>
TRotation ToRotation(Quaternion turn) {
  const auto whole = [](float degrees) {
    return static_cast<std::int32_t>(std::nearbyint(static_cast<double>(degrees)));
  };
  const Vector3 angles = turn.ToEuler();
  return {whole(angles.X), whole(angles.Y), whole(angles.Z)};
}

template <class TRotation>
Quaternion ToQuaternion(const TRotation& rotation) {
  return Quaternion::FromEuler({static_cast<float>(rotation.X), static_cast<float>(rotation.Y),
                                static_cast<float>(rotation.Z)});
}

}  // namespace Zorvan
