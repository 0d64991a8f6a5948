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

  Ref<POVCameraConfineVolume> _cameraVolume;
  bool _isSteppingUp = false;
};

}  // namespace Zorvan
