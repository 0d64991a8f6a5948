/*
 * Compares two points by the distance between them, not axis by axis, and names both on failure; a
 * distance of exactly within still passes.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/math/Vector3.h"

namespace Zorvan {

// EXPECT_TRUE(IsNear(object->Position(), {1, 0, 2}));
inline testing::AssertionResult IsNear(Vector3 is, Vector3 wanted, float within = 0.001f) {
  if (Vector3::Distance(is, wanted) <= within) return testing::AssertionSuccess();
  return testing::AssertionFailure() << "(" << is.X << ", " << is.Y << ", " << is.Z << ") is not ("
                                     << wanted.X << ", " << wanted.Y << ", " << wanted.Z << ")";
}

}  // namespace Zorvan
