#pragma once

#include <optional>

#include "engine/graphics/Vector2.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class Camera;
class Renderer;

// Keeps what hangs over people's heads readable where they stand together: a label that would cover
// another one on the screen glides up into the next free row. Each label has one, and whoever asks
// first in a frame stays where it is.
//   const std::optional<Vector3> place = _row.Find(camera, overTheHead, {width, height});
class LabelRow {
 public:
  // A label that soon passes may lie over what people watch.
  bool MayCoverScreens = false;

  // The middle of the label's lower edge, and its size in the world. None where a crowd has taken all
  // rows that are near enough, and before a screen that people watch.
  std::optional<Vector3> Find(const Camera& camera, Vector3 foot, Vector2 size);
  // Before the names take their rows anew.
  static void ClearAll();

  // People watch it together, or read there: it is kept clear while it shows.
  static void KeepClear(Renderer& screen);
  // Before the first label asks that may not cover them.
  static void LookForScreens(const Camera& camera);
  // Below the label of somebody whom all have come to see, until the rows are taken anew.
  static void KeepFaceClear(const Camera& camera, Vector3 foot);

 private:
  // As a share of the distance; none before the label has shown.
  std::optional<float> _rise;
};

}  // namespace Zorvan
