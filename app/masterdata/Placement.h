/*
 * Turns the columns of a table row into a position or a rotation. Both go through FromThousandths,
 * so angles are scaled by the same unit as coordinates.
 */
#pragma once

#include <string>

#include "app/core/Constants.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

// Where a row puts its object, in world units.
struct Placement {
  template <class T>
  static Vector3 Position(const T& row) {
    return FromThousandths(row.X, row.Y, row.Z);
  }
  template <class T>
  static Quaternion Rotation(const T& row) {
    return Turn(row.RotationX, row.RotationY, row.RotationZ);
  }

  // All three values must have one type. They become floats before the division, so whole numbers
  // keep their fraction.
  template <class T>
  static Vector3 FromThousandths(T x, T y, T z) {
    return Vector3{static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)} /
           Constants::MasterDataUnit;
  }
  template <class T>
  static Quaternion Turn(T x, T y, T z) {
    return Quaternion::FromEuler(FromThousandths(x, y, z));
  }

  // For debug lines.
  static std::string ToText(Vector3 position);
};

}  // namespace Zorvan
