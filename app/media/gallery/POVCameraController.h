#pragma once

#include "app/avatar/camera/CustomViewCameraController.h"

namespace Zorvan {

class CameraOffsetStage;
class FollowZoom;
class GalleryArtWork;
class PovAim;
class POVCameraConfineVolume;

// Looks at a work from the place that was chosen for it. One finger moves the work, two fingers or
// the mouse wheel bring it nearer, and the view stays within the work's box.
class POVCameraController : public CustomViewCameraController {
 public:
  static POVCameraController* Create(SceneObject* parent);

  // None lets the last work go.
  void SetLookAtTarget(SceneObject* lookAt);
  // The work that it looks at, or none.
  GalleryArtWork* Target() const;

  Task<> SetCharacterAsync(Ref<CharacterBase> character, CharacterCameraOptions options) override {
    co_return;
  }

 protected:
  void OnCreate() override;
  void OnActivateChanged(bool isActivate) override;
  void OnEndOfUpdate() override;

 private:
  void Reset();
  void Pan(Vector2 delta);
  void Pinch(Vector2 one, Vector2 other, bool hasBegun);
  void Dolly(float way);
  void Confine();
  // Until the work fills the picture, or the user takes over.
  void StepUp();

  Ref<VirtualCamera> _POVCameraBase;
  Ref<PovAim> _povCamera;
  Ref<FollowZoom> _POVCameraZoom;
  Ref<CameraOffsetStage> _CameraOffset;
  Ref<POVCameraConfineVolume> _cameraVolume;
  float _zoomScale = 1;
  float _pinchSpeed = 0.2f;
  // Between the fingers, in the last frame.
  float _distance = 0;
  bool _isSteppingUp = false;
};

}  // namespace Zorvan
