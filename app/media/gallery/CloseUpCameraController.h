#pragma once

#include "app/avatar/camera/CustomViewCameraController.h"

namespace Zorvan {

class BoxCollider;
class CameraOffsetStage;
class FollowZoom;
class PovAim;

// Base of the cameras that look at one thing from the place that was chosen for it. One finger
// moves the picture, two fingers or the mouse wheel come nearer, and nobody is in the way.
class CloseUpCameraController : public CustomViewCameraController {
 public:
  // None lets the last target go.
  virtual void SetLookAtTarget(SceneObject* lookAt) = 0;

  Task<> SetCharacterAsync(Ref<CharacterBase> character, CharacterCameraOptions options) override {
    co_return;
  }

 protected:
  template <class T>
  static T* CreateBelow(SceneObject* parent, const std::string& name) {
    T* view = SceneObject::Create(name, parent)->Add<T>();
    view->AddStages();
    return view;
  }
  void OnCreate() override;
  void OnActivateChanged(bool isActivate) override;

  // Without a target it only keeps what it had.
  void LookFrom(Vector3 place, float distance, float span);
  void ResetOffset();
  // The span fills the picture from side to side, however the screen lies.
  void FitToScreen();

  // What the fingers and the wheel do in this frame.
  void MoveByTouch();
  void Dolly(float way);
  void KeepWithin(const BoxCollider* volume);

  Ref<VirtualCamera> _virtualCamera;
  Ref<PovAim> _aim;
  Ref<FollowZoom> _followZoom;
  Ref<CameraOffsetStage> _cameraOffset;
  float _pinchSpeed = 0.5f;

 private:
  void AddStages();
  void Pan(Vector2 delta);
  void Pinch(Vector2 one, Vector2 other, bool hasBegun);

  float _zoomScale = 1;
  float _targetDistance = 1;
  // Between the fingers, in the last frame.
  float _fingerDistance = 0;
};

}  // namespace Zorvan
