#pragma once

#include <optional>

#include "engine/graphics/Vector2.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class Camera;

// Keeps what hangs over people's heads readable where they stand together: a label that would cover
// another one on the screen glides up into the next free row. Each label has one, and whoever asks
// first in a frame stays where it is.
//   const std::optional<Vector3> place = _row.Find(camera, overTheHead, {width, height});
class LabelRow {
 public:
  // The middle of the label's lower edge, and its size in the world. None where a crowd has taken all
  // rows that are near enough.
  std::optional<Vector3> Find(const Camera& camera, Vector3 foot, Vector2 size);
  // Before the names take their rows anew.
  static void ClearAll();

 private:
  // As a share of the distance; none before the label has shown.
  std::optional<float> _rise;
};

}  // namespace Zorvan
