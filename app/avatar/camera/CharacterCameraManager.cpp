/*
 * Switches one main camera between the first-person view, the third-person view and registered
 * custom views. Changes of view end up in _mode, whose subscriber tells the collider whether the
 * camera is behind the player. Custom views ask for the camera through their observables, and
 * _backupMode remembers the standard mode to return to. A new character is handed to the listed
 * views, and the near plane of the third-person lens follows the screen's orientation.
 */
#include "app/avatar/camera/CharacterCameraManager.h"

#include "app/avatar/camera/FirstViewCameraController.h"
#include "app/avatar/camera/LiveCharacterCameraCollider.h"
#include "app/avatar/camera/ThirdViewCameraController.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/util/ZorvanLayers.h"
#include "engine/camera/CameraBrain.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/Layers.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/window/Screen.h"

namespace Zorvan {

using enum CharacterCameraMode;

CharacterCameraManager* CharacterCameraManager::Create(SceneObject* parent) {
  SceneObject* rig = SceneObject::Create("CharacterCameraManager", parent);
  auto* manager = rig->Add<CharacterCameraManager>();

  SceneObject* eye = SceneObject::Create("Main Camera", rig);
  eye->Tag = Camera::MainTag;
  manager->_mainCamera = eye->Add<Camera>();
  manager->_mainCamera->CullingMask &= ~(ZorvanLayers::HiddenMask | ZorvanLayers::SensorMask);
  // Previews stand in the world, for cameras of their own.
  manager->_mainCamera->CullingMask &= ~Layers::GetMask({"UI", "OnlyInMirrors"});
  manager->_cameraBrain = eye->Add<Zorvan::CameraBrain>();
  manager->_cameraCollider = LiveCharacterCameraCollider::Create(eye);
  manager->_mode.Subscribe(manager, [manager](CharacterCameraMode mode) {
    manager->_cameraCollider->SetBehindPlayer(mode == ThirdPerson);
  });

  manager->_firstView = FirstViewCameraController::Create(rig);
  manager->_thirdView = ThirdViewCameraController::Create(rig);
  // Both views must be stored by now, since the list is read from the fields.
  for (const auto& view : manager->CameraViewControllers()) view->SetManager(manager);
  return manager;
}

void CharacterCameraManager::Init(Stream<ScreenOrientation>& screenOrientationObservable) {
  // Sets the default near planes and applies them at once. Values registered before Init are lost,
  // so Init has to come first.
  UnregisterNearClipSettings();
  screenOrientationObservable.Subscribe(this, [this] { ApplyNearClipSettings(); });
}

Ref<Camera> CharacterCameraManager::MainCamera() const {
  return _mainCamera;
}
Ref<CameraBrain> CharacterCameraManager::CameraBrain() const {
  return _cameraBrain;
}

std::vector<Ref<CameraViewController>> CharacterCameraManager::CameraViewControllers() const {
  std::vector<Ref<CameraViewController>> views{_firstView, _thirdView};
  for (const CustomView& custom : _customViews) {
    // A destroyed view leaves an empty reference behind until a later registration clears it.
    if (custom.View) views.push_back(custom.View);
  }
  return views;
}

void CharacterCameraManager::SetCharacter(Ref<CharacterBase> character,
                                          CharacterCameraOptions cameraOptions) {
  _character = character;
  character->SetMainCamera(_mainCamera);
  for (const auto& view : CameraViewControllers()) {
    view->SetCharacterAsync(character, cameraOptions).Forget();
    // In Custom mode the view that has the camera keeps it; the views only learn of the new
    // character.
    if (Mode() != Custom) view->SetActivate(view->TargetMode() == Mode());
  }
  // A wall may push the camera into the avatar before the player has ever changed views.
  if (Mode() == ThirdPerson) _cameraCollider->EnableCheckCharacterTransparency(false);
}

void CharacterCameraManager::ActivateOnly(Ref<CameraViewController> chosen) {
  for (const auto& view : CameraViewControllers()) {
    if (view) view->SetActivate(view == chosen);
  }
}

void CharacterCameraManager::ChangeToFirstPersonView() {
  if (Mode() == FirstPerson) return;
  ActivateOnly(_firstView);
  _backupMode = FirstPerson;
  _mode.Set(FirstPerson);
  _cameraCollider->DisableCheckCharacterTransparency();
}

void CharacterCameraManager::ChangeToThirdPersonView() {
  if (Mode() == ThirdPerson) return;
  ActivateOnly(_thirdView);
  // Mode() must be read before ResetToDefault overwrites it: the argument is true only when coming
  // from first person.
  _cameraCollider->EnableCheckCharacterTransparency(Mode() == FirstPerson);
  ResetToDefault();
}

bool CharacterCameraManager::TrySetMode(CharacterCameraMode mode) {
  if (mode == FirstPerson) ChangeToFirstPersonView();
  if (mode == ThirdPerson) ChangeToThirdPersonView();
  // Also true when the mode was already set. Custom changes nothing here, as a view has to ask for
  // it.
  return mode != Custom;
}

// Changes the modes alone. SetCharacter later compares each view's mode with this one;
// ChangeToThirdPersonView has switched the views itself before it calls.
void CharacterCameraManager::ResetToDefault() {
  _backupMode = ThirdPerson;
  _mode.Set(ThirdPerson);
}

void CharacterCameraManager::ResetThirdPersonView() {
  if (_character) _thirdView->Reset(*_character);
}

Task<> CharacterCameraManager::WaitForCameraChanged(CancelToken cancellation) {
  // The blend may not have begun yet, so waiting only for its end could return too early. If none
  // begins, this lasts until it is cancelled.
  co_await WaitUntil([this] { return _cameraBrain->IsBlending(); }, cancellation);
  co_await WaitUntil([this] { return !_cameraBrain->IsBlending(); }, cancellation);
}

void CharacterCameraManager::RegisterCustomCamera(Ref<CustomViewCameraController> view) {
  std::erase_if(_customViews, [](const CustomView& custom) { return !custom.View; });
  const auto isIt = [&](const CustomView& custom) { return custom.View == view; };
  // A second registration would subscribe to the view's requests twice.
  if (view->TargetMode() != Custom || std::ranges::any_of(_customViews, isIt)) return;
  view->SetManager(this);
  // SetCharacter has already run for this character, so a view that comes late gets it here.
  if (_character) view->SetCharacterAsync(_character, CharacterCameraOptions::Reverse()).Forget();

  SubscriptionBag requests;
  requests.Add(view->RequestActivateObservable().Subscribe(
      this,
      [this](const CustomViewCameraController::Request& asking) { OnRequestActivate(asking); }));
  requests.Add(
      view->RequestDeactivateObservable().Subscribe(this, [this] { OnRequestDeactivate(); }));
  // The subscriptions share an entry with their view, so erasing it removes both.
  _customViews.push_back({view, std::move(requests)});
}

void CharacterCameraManager::UnregisterCustomCamera(Ref<CustomViewCameraController> view) {
  // Its scene may be left in the middle of a look through it.
  if (view && view->IsActivated()) OnRequestDeactivate();
  // Only after the deactivation above, which reaches the view through this list.
  std::erase_if(_customViews, [&](const CustomView& custom) { return custom.View == view; });
}

void CharacterCameraManager::ActivateCustomOnly(Ref<CustomViewCameraController> chosen) {
  for (const auto& view : CameraViewControllers()) {
    if (view && view->TargetMode() == Custom) view->SetActivate(view.Get() == chosen.Get());
  }
}

void CharacterCameraManager::OnRequestActivate(Ref<CustomViewCameraController> view) {
  // From one custom view to another the mode is already Custom, so going from first person to view
  // A, then view B, and back still ends in first person.
  if (Mode() != Custom) _backupMode = Mode();
  _firstView->SetActivate(false);
  _thirdView->SetActivate(false);
  _mode.Set(Custom);
  ActivateCustomOnly(view);
}

void CharacterCameraManager::OnRequestDeactivate() {
  ActivateCustomOnly(nullptr);
  // After a custom view Mode() is still Custom, so the early return in the chosen method does not
  // stop the switch. _backupMode itself is never Custom.
  TrySetMode(_backupMode);
}

void CharacterCameraManager::SetThirdPersonFOV(int fieldOfView) {
  _thirdView->FreeLook->Lens.FieldOfView = fieldOfView;
}

void CharacterCameraManager::RegisterNearClipSettings(CharacterCameraNearClipSettings settings) {
  _nearClipSettings = settings;
  ApplyNearClipSettings();
}

void CharacterCameraManager::ApplyNearClipSettings() {
  float& nearClip = _thirdView->FreeLook->Lens.NearClip;
  switch (Screen::Current().Orientation()) {
    case ScreenOrientation::Portrait:
    case ScreenOrientation::PortraitUpsideDown:
      nearClip = _nearClipSettings.PortraitNearClip;
      break;
    case ScreenOrientation::LandscapeLeft:
    case ScreenOrientation::LandscapeRight:
      nearClip = _nearClipSettings.LandscapeNearClip;
      break;
    // Other orientations keep the near plane that was set last.
    default:
      break;
  }
}

}  // namespace Zorvan
