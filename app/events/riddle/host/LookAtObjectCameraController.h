#pragma once

#include "app/media/gallery/CloseUpCameraController.h"

namespace Zorvan {

class CameraLookAtObject;

// Looks closely at the things of a riddle room, and at its screens while they show a film. Its
// parent is the rig: whoever turns that tilts the view.
class LookAtObjectCameraController : public CloseUpCameraController {
 public:
  // Whether the user may move the view. A new target holds still for a second in any case.
  bool Interactable = false;

  // With a rig of its own.
  static LookAtObjectCameraController* Create(SceneObject* parent);
  SceneObject* Rig() const { return Owner()->Parent(); }

  // Something with a CameraLookAtObject.
  void SetLookAtTarget(SceneObject* lookAt) override;
  // The same target once more, for a screen that was turned.
  void Refresh();
  CameraLookAtObject* Target() const;

  // Until the next target.
  void SetMaxFieldOfView(float degrees);
  // How long a change of cameras takes, for as long as this lives.
  void SetTransitionDuration(float seconds);

 protected:
  void OnCreate() override;
  void OnEndOfUpdate() override;
  void OnDestroyed() override;

 private:
  float _maxOffsetZ = 0;
  // Since the target was set.
  float _seconds = 0;
  // Of a change of cameras everywhere else.
  float _usualTransition = 0;

  TUNED(int, _blankSpace, 0);
};

}  // namespace Zorvan
