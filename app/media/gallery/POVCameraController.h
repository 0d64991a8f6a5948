#pragma once

#include "app/media/gallery/CloseUpCameraController.h"

namespace Zorvan {

class GalleryArtWork;
class POVCameraConfineVolume;

// Looks at a work of the gallery, and stays within the work's box.
class POVCameraController : public CloseUpCameraController {
 public:
  static POVCameraController* Create(SceneObject* parent) {
    return CreateBelow<POVCameraController>(parent, "POVCamera");
  }

  void SetLookAtTarget(SceneObject* lookAt) override;
  // The work that it looks at, or none.
  GalleryArtWork* Target() const;

 protected:
  void OnEndOfUpdate() override;

 private:
  // Until the work fills the picture, or the user takes over.
  void StepUp();
  float PlateBelow() const;
  // From side to side of the screen, when the work and its plate fill it.
  float FilledSpan() const;
  // The same from where the camera begins.
  float WidestSpan() const;

  Ref<POVCameraConfineVolume> _cameraVolume;
  // In the last frame.
  float _filledSpan = 0;
  bool _isSteppingUp = false;
};

}  // namespace Zorvan
