/*
 * Runs the part of an area scene that needs no session: it keeps the phone awake, builds the area,
 * starts its sounds and undoes this when the scene is taken down. Building yields the area
 * handler, which then decides about sounds, interface controls and area motions; until it is
 * there, those methods fall back to plain defaults. OnCreate and OnFormatted are a pair, as the
 * second gives back the sleep timeout and the command scene that the first took.
 */
#include "app/world/areas/AreaControlSceneBase.h"

#include "app/audio/SoundManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/user/UserRoleType.h"
#include "app/world/builder/AreaBuilder.h"
#include "app/world/interactables/InteractableObjectManager.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceScreen.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr int NeverSleeps = -1;

DeviceScreen& PhoneScreen() {
  return *Platform::Current().Device().Screen;
}

}  // namespace

void AreaControlSceneBase::OnCreate() {
  // Read before the next line overwrites it, since OnFormatted restores this value.
  _preSleepTimeout = PhoneScreen().SleepTimeout();
  PhoneScreen().SetSleepTimeout(NeverSleeps);
  CommandProcessor::AttachScene(this);
  FollowVoices();
  LiveCharacterSetting::EnableNavmesh() = true;
}

Task<> AreaControlSceneBase::BuildAreaAsync(SceneParamPtr sceneParams, CancelToken token) {
  _areaHandler = co_await MainSystem::Instance()->AreaBuilder->BuildAsync(sceneParams, token);
  // Searched only after the build has finished, so that interactable objects made by it are found
  // too.
  const auto objects = App::Current().Scenes().FindAll<InteractableObject>();
  co_await Owner()->Add<InteractableObjectManager>()->InitializeAsync(
      {objects.begin(), objects.end()}, token);
  TryPlayBgmAndAmbient();
}

void AreaControlSceneBase::TryPlayBgmAndAmbient() {
  if (!_areaHandler) return;
  SoundManager::Current().PlayAreaSounds(Owner(), _areaHandler->GetBgmKey(),
                                         _areaHandler->GetAmbientKey());
}

Task<> AreaControlSceneBase::SetupVRAsync(bool online) {
  if (!UserUtility::IsVR()) co_return;
  const TaskCompletionStatus status = co_await sceneTransition().AddAsync(
      online ? "StreamerWindowsLive" : "StreamerWindowsWaitingRoom");
  // The character camera is switched off only once the streamer scene is really there; otherwise
  // the player would be left without a view.
  if (status != TaskCompletionStatus::Succeed) co_return;
  // The windows show the world with cameras of their own.
  const Ref<CharacterCameraManager> cameras = MainSystem::Instance()->CharacterCameraManager;
  cameras->SetEnable(false);
  // The camera manager belongs to MainSystem and outlives this scene, so the end of the scene's
  // life has to switch it on again.
  LifeToken().OnCancel([cameras] {
    if (cameras) cameras->SetEnable(true);
  });
}

std::optional<GlobalUISetting> AreaControlSceneBase::GetGlobalUISetting() {
  GlobalUISetting setting = CreateGlobalUISetting();
  if (!_areaHandler) return setting;
  if (_areaHandler->LandscapeViewAllowed())
    setting.Control = setting.Control | ControlType::Landscape;
  // Landscape can only be added by the area, while the camera control is set either way: an area
  // that forbids it removes it even if the scene asked for it.
  setting.Control = _areaHandler->UiCameraAllowed() ? setting.Control | ControlType::Camera
                                                    : Remove(setting.Control, ControlType::Camera);
  return setting;
}

std::int32_t AreaControlSceneBase::areaMotionGroupId() const {
  return _areaHandler ? _areaHandler->AreaMotionGroupId() : 0;
}

std::string AreaControlSceneBase::areaMotionButtonAssetId() const {
  return _areaHandler ? _areaHandler->AreaMotionButtonAssetId() : "";
}

Task<> AreaControlSceneBase::FormatAsync(CancelToken token) {
  if (_areaHandler) co_await _areaHandler->UnloadAsync(token);
}

void AreaControlSceneBase::OnFormatted() {
  CommandProcessor::DetachScene();
  PhoneScreen().SetSleepTimeout(_preSleepTimeout);
  PlayerDataManager::Current().ClearCurrentArea();
}

}  // namespace Zorvan
