#pragma once

#include <cstdint>
#include <vector>

#include "app/avatar/camera/CharacterCameraOptions.h"
#include "app/avatar/camera/CustomViewCameraController.h"

namespace Zorvan {

class Camera;
class CameraBrain;
class FirstViewCameraController;
class LiveCharacterCameraCollider;
class ThirdViewCameraController;
enum class ScreenOrientation : std::int32_t;

// Owns the main camera and says which view has it: third person, first person, or one that a
// feature has registered.
//   MainSystem::Instance()->CharacterCameraManager->SetCharacter(character);
class CharacterCameraManager : public Component {
 public:
  // With the camera and the two standard views, on an object of its own.
  static CharacterCameraManager* Create(SceneObject* parent);
  void Init(Stream<ScreenOrientation>& screenOrientationObservable);

  Ref<Camera> MainCamera() const;
  Ref<Zorvan::CameraBrain> CameraBrain() const;
  CharacterCameraMode Mode() const { return _mode.Value(); }
  ObservableValue<CharacterCameraMode>& ModeObservable() { return _mode; }
  // First person, third person, then the custom views.
  std::vector<Ref<CameraViewController>> CameraViewControllers() const;

  void SetCharacter(Ref<CharacterBase> character, CharacterCameraOptions cameraOptions = {});
  // The camera with all its views, for as long as something else shows the world.
  void SetEnable(bool isEnable) { SetActive(isEnable); }

  void ChangeToFirstPersonView();
  void ChangeToThirdPersonView();
  // False for Custom.
  bool TrySetMode(CharacterCameraMode mode);
  // The views follow with the next character.
  void ResetToDefault();
  void ResetThirdPersonView();
  // Until a blend has begun and ended.
  Task<> WaitForCameraChanged(CancelToken cancellation = {});

  void RegisterCustomCamera(Ref<CustomViewCameraController> view);
  void UnregisterCustomCamera(Ref<CustomViewCameraController> view);
  template <class T>
  Ref<T> FirstOrDefaultCustomCamera() const {
    for (const CustomView& custom : _customViews) {
      if (T* found = dynamic_cast<T*>(custom.View.Get())) return found;
    }
    return nullptr;
  }

  void SetThirdPersonFOV(int fieldOfView);
  void ResetFOV() { SetThirdPersonFOV(60); }
  void RegisterNearClipSettings(CharacterCameraNearClipSettings settings);
  void UnregisterNearClipSettings() { RegisterNearClipSettings({}); }

 private:
  struct CustomView {
    Ref<CustomViewCameraController> View;
    SubscriptionBag Requests;
  };

  void ActivateOnly(Ref<CameraViewController> chosen);
  void ActivateCustomOnly(Ref<CustomViewCameraController> chosen);
  void OnRequestActivate(Ref<CustomViewCameraController> view);
  void OnRequestDeactivate();
  void ApplyNearClipSettings();

  Ref<Camera> _mainCamera;
  Ref<Zorvan::CameraBrain> _cameraBrain;
  Ref<FirstViewCameraController> _firstView;
  Ref<ThirdViewCameraController> _thirdView;
  Ref<LiveCharacterCameraCollider> _cameraCollider;
  ObservableValue<CharacterCameraMode> _mode{CharacterCameraMode::ThirdPerson};
  // Where a custom view returns to.
  CharacterCameraMode _backupMode = CharacterCameraMode::ThirdPerson;
  std::vector<CustomView> _customViews;
  CharacterCameraNearClipSettings _nearClipSettings;
  Ref<CharacterBase> _character;
};

}  // namespace Zorvan
