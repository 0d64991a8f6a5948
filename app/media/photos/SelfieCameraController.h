#pragma once

#include "app/avatar/camera/CustomViewCameraController.h"
#include "engine/camera/FramingBody.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

class CameraControl;
class Canvas;

// Looks the player in the face. A finger moves the camera around the avatar or the avatar within
// the picture, two fingers or the wheel bring it nearer. It lies on the column of its own buttons.
class SelfieCameraController : public CustomViewCameraController {
 public:
  enum class CameraMode { Rotate, Dolly };

  void PlaySelfieCamera();
  void StopSelfieCamera() { RequestDeactivate(); }
  CameraMode CameraMoveMode() const { return _cameraMode; }

  Task<> SetCharacterAsync(Ref<CharacterBase> character, CharacterCameraOptions options) override;

 protected:
  void OnCreate() override;
  void OnActivateChanged(bool isActivate) override;
  void OnEachFrame() override;
  void OnDestroyed() override;

 private:
  static Ref<CharacterBase> Player();
  void BuildTouchArea();
  void SetCameraMode(CameraMode mode);
  void OnClickChangeCameraMode();
  void OnClickResetCameraPositionButton();
  void ResetCameraPosition();
  // How near the camera has to come, so that no wall is between it and the face. Who sits may have
  // to be looked at from higher up, too.
  float FindFreeDistance();
  Task<> ResetRotationAsync();
  void FaceCamera();
  void FaceCameraAfterSteps();
  // Of a finger, in units of a canvas.
  void Swipe(Vector2 delta);
  void Zoom(float delta);

  CameraMode _cameraMode = CameraMode::Dolly;
  bool _isWalking = false;
  // As the user wants it.
  float _distance = 0;
  // In the last frame, and how long something that has just come into the way is let pass.
  float _freeDistance = 0, _patience = 0;
  Vector3 _freeOffset;
  Ref<VirtualCamera> _selfieCamera;
  Ref<FramingBody> _framing;
  Quaternion _rotateModeCameraResetRotation;
  // Below the controls that stay over the world.
  Ref<Canvas> _touchArea;
  Ref<CameraControl> _changeCameraModeButton;
  Ref<CameraControl> _resetCameraPositionButton;
};

}  // namespace Zorvan
