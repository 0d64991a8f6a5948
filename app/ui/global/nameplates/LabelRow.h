#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/graphics/Rect.h"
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
  // The middle of the label's lower edge, and its size in the world. None where a crowd has taken all
  // rows that are near enough, and before a screen that people watch.
  std::optional<Vector3> Find(const Camera& camera, Vector3 foot, Vector2 size);
  // For what somebody says: within the window, above the names and over nobody's face, also before
  // a screen. The newest asks first, behind the names; older talk may find no room.
  std::optional<Vector3> FindForTalk(const Camera& camera, Vector3 foot, Vector2 size);
  // For words that always hang over somebody: they cover no name, and at the upper edge they leave
  // the window rather than come down over the face. They ask before the names take their rows anew.
  std::optional<Vector3> FindForInvitation(const Camera& camera, Vector3 foot, Vector2 size);
  // How far to the right a balloon over this head has to hang to be whole in the window, which it
  // leaves together with the head.
  static float WayIntoWindow(const Camera& camera, Vector3 head, float width);
  // Before the names take their rows anew.
  static void ClearAll();

  // People watch it together, or read there: it is kept clear while it shows. Where walls may hide it,
  // `isInView` tells whether the player is on the right side of them.
  static void KeepClear(Renderer& screen, std::function<bool()> isInView = nullptr);
  // Before the first label asks that may not cover them.
  static void LookForScreens(const Camera& camera);
  // Below the label, until the rows are taken anew: of what people say, and also of names if all
  // have come to see this one.
  static void KeepFaceClear(const Camera& camera, Vector3 foot, bool alsoOfNames);

 private:
  // All as seen a metre ahead of the camera.
  std::optional<Vector3> FindBeside(const Camera& camera, Vector3 foot, Vector2 size,
                                    bool isLasting);
  std::optional<Rect> PlaceForTalk(const std::vector<Rect>& others, Vector2 speaker, Vector2 size,
                                   Vector2 edge);
  // Glides there from where it was.
  Vector3 MoveTo(const Camera& camera, Vector3 foot, Vector2 way);

  // As a share of the distance; none before the label has shown.
  std::optional<Vector2> _way;
  // Of its speaker, where talk has found room.
  float _side = 0;
};

}  // namespace Zorvan
