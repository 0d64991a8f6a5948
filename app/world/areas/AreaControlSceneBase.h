#pragma once

#include <memory>
#include <stdexcept>

#include "app/avatar/camera/CharacterCameraOptions.h"
#include "app/core/SceneMainBase.h"
#include "app/core/TaskCompletionStatus.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/ui/MainServices.h"

namespace Zorvan {

class AreaHandler;
class LiveCharacter;
class LiveServiceShutdownHandler;
class LiveSessionManager;
class NetworkAvatarController;
struct LiveServiceReply;

// Base of all scenes in which the player is somewhere in the city: builds the area, plays its
// sounds, keeps the player in its session and takes it all down again. See docs/area.md.
class AreaControlSceneBase : public SceneMainBase, protected MainServices {
 public:
  Task<> FormatAsync(CancelToken token) override;
  void OnFormatted() override;
  // What the scene wants, as far as the area allows it.
  std::optional<GlobalUISetting> GetGlobalUISetting() override;

  std::int32_t areaMotionGroupId() const;
  std::string areaMotionButtonAssetId() const;
  bool IsSessionReconnecting() const;

  // A new avatar where the old one stood, seen from where that was seen.
  Task<> ReplaceNetworkAvatarAsync();
  void TryPlayBgmAndAmbient();

 protected:
  // Everything but the turn to landscape, and what of it makes sense without other players.
  static constexpr ControlType LonelyControls = ControlType::Menu | ControlType::Motion |
                                                ControlType::Camera | ControlType::HUD |
                                                ControlType::FPPCamera | ControlType::TextEmote;
  static constexpr ControlType SharedControls = LonelyControls | ControlType::Microphone |
                                                ControlType::Chat | ControlType::NameSwitcher |
                                                ControlType::LiverGift | ControlType::Live;

  void OnCreate() override;
  virtual GlobalUISetting CreateGlobalUISetting() { return WithControls(SharedControls); }
  static GlobalUISetting WithControls(ControlType controls) {
    return {.EnableOnScreenControl = true, .EnableElPanel = true, .Control = controls};
  }

  // Parameters of another scene make the change fail.
  template <class TParams>
  std::shared_ptr<const TParams> ParamsAs(const SceneParamPtr& param) const {
    auto params = std::dynamic_pointer_cast<const TParams>(param);
    if (!params) throw std::invalid_argument("these are no parameters of " + Name());
    return params;
  }
  Task<> BuildAreaAsync(SceneParamPtr sceneParams, CancelToken token);
  // Does nothing but for the user who streams the city.
  Task<> SetupVRAsync(bool online);

  // --- For scenes with a session.

  // Joins and spawns the player; cancelled when that fails. From then on a lost session is
  // rejoined.
  Task<> EnterSessionAsync(TransformPoint spawnPoint, CancelToken token);
  // The first hands ShutdownHandler to the scene's service.
  virtual Task<LiveServiceReply> JoinSessionAsync(CancelToken token);
  virtual Task<LiveServiceReply> RejoinSessionAsync(CancelToken token);
  virtual Task<> PrepareReconnectAndRejoinAsync(CancelToken token);
  // True when the scene leads the player out of a session that has filled up meanwhile.
  virtual bool TryLeaveFullSession() { return false; }
  Task<TaskCompletionStatus> ReconnectAndRejoinAsync(CancelToken token);

  Task<> SpawnNetworkAvatarAsync(Ref<LiveSessionManager> sessionManager, TransformPoint spawnPoint,
                                 CancelToken token = {}, CharacterCameraOptions cameraOptions = {});
  virtual void InitializeNetworkAvatar(LiveCharacter& liveCharacter,
                                       NetworkAvatarController& avatarController,
                                       CharacterCameraOptions cameraOptions);

  std::shared_ptr<LiveServiceShutdownHandler> ShutdownHandler;
  std::shared_ptr<AreaHandler> _areaHandler;
  // Where the player was spawned or last despawned.
  TransformPoint _networkAvatarLastPoint;

 private:
  void FollowVoices();

  TransformPoint _cameraLastPoint;
  int _preSleepTimeout = -2;
};

}  // namespace Zorvan
