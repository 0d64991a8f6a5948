#pragma once

#include "engine/assets/Element.h"
#include "engine/render/Camera.h"

namespace Zorvan {

// Lets the camera of its object see exactly through the mirror: 10 × 10 units in the plane's x and
// z.
class InteriorMirrorViewPlane : public Component {
 public:
  OPTIONAL_ELEMENT(SceneObject, mirrorPlane);
  // Also turns the camera to the mirror and widens its lens over it, for whoever asks for those.
  TUNED(bool, estimateViewFrustum, true);
  TUNED(bool, setNearClipPlane, false);
  TUNED(float, nearClipDistanceOffset, -0.01f);
  Ref<Camera> mirrorCamera;

 private:
  // As the camera sees them.
  struct Corners {
    Vector3 LowerLeft, LowerRight, UpperLeft;
  };

  void OnFirstFrame() override { mirrorCamera = Get<Camera>(); }
  void OnEachFrame() override;
  Corners CornersFrom(Vector3 eye) const;
  void EstimateFrustum(const Corners& corners, Vector3 eye);
};

}  // namespace Zorvan
