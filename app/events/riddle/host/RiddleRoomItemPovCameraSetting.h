#pragma once

#include "engine/assets/Element.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class LookAtObjectCameraController;

// How the close-up camera shows the thing beside it, where that differs from the usual. Fields of
// view that are below 0 are left as they are, and so is the time.
class RiddleRoomItemPovCameraSetting : public Component {
 public:
  // Before and after the camera gets the thing as its target.
  void PrepareShow();
  void Show();
  // After the screen was turned.
  void Refresh() { SetPovZoom(); }
  void SetPovZoom();

 private:
  static LookAtObjectCameraController* CloseUp();

  TUNED(float, _povMax, -1);
  TUNED(float, _povLandscapeMax, -1);
  TUNED(Vector3, _rotate, Vector3());
  TUNED(float, _cameraTransitionDuration, -1);
};

}  // namespace Zorvan
