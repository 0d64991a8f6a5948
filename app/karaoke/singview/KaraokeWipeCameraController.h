#pragma once

#include "app/avatar/camera/CameraViewController.h"

namespace Zorvan {

class Camera;
class RenderTexture;

// Films the user into a picture of its own, from the front or from behind, beside the main camera.
class KaraokeWipeCameraController : public CameraViewController {
 public:
  static constexpr int Width = 720, Height = 540;

  // Off at first.
  static KaraokeWipeCameraController* Create(SceneObject* parent = nullptr);

  const std::shared_ptr<RenderTexture>& wipeRenderTexture() const;
  Ref<Camera> WipeCamera() const { return _wipeCamera; }

  CharacterCameraMode TargetMode() const override { return CharacterCameraMode::ThirdPerson; }
  // Begins with the first view.
  Task<> SetCharacterAsync(Ref<CharacterBase> character, CharacterCameraOptions options) override;
  void SetActivate(bool isActivate) override;
  void ChangeView();
  int CurrentIndex() const { return _currentIndex; }

 protected:
  void OnLateFrame() override;

 private:
  Ref<Camera> _wipeCamera;
  Ref<SceneObject> _target;
  int _currentIndex = -1;
};

}  // namespace Zorvan
