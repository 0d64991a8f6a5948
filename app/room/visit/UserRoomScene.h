#pragma once

#include "app/avatar/camera/CharacterCameraOptions.h"
#include "app/core/TaskCompletionStatus.h"
#include "app/core/scene/AsksWhenLeft.h"
#include "app/core/util/TransformPoint.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/room/RoomSceneBase.h"
#include "app/room/visit/UserRoomSceneParams.h"
#include "app/room/visit/UserRoomService.h"

namespace Zorvan {

class LiveServiceShutdownHandler;
class NetworkAvatarModel;
class UserRoomRole;

// A user's room while it is open, for its host and for its guests.
class UserRoomScene : public RoomSceneBase,
                      public ILiveServiceSubscriber<UserRoomService>,
                      public AsksWhenLeft {
 public:
  using SceneParams = UserRoomSceneParams;

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  Task<bool> MayLeaveAsync(CancelToken token) override;
  Task<> FormatAsync(CancelToken token) override;
  std::optional<GlobalUISetting> GetGlobalUISetting() override;

  bool IsHost() const { return _sceneParams->IsHost(); }
  bool IsRoomOf(const std::string& characterId) const {
    return _sceneParams && _sceneParams->CharacterID == characterId;
  }
  // Leads home.
  static void CloseScene();

 protected:
  void OnCreate() override;
  std::string QuestionAtTheDoor() const override;

 private:
  Task<> ShowInvitationAsync(CancelToken token);
  Task<TaskCompletionStatus> JoinAsync(bool mayOpen, CancelToken token);
  Task<bool> IsStillOpenAsync(CancelToken token);
  Task<TaskCompletionStatus> ReconnectAndRejoinAsync(CancelToken token);
  Task<> SpawnNetworkAvatarAsync(TransformPoint spawnPoint, CharacterCameraOptions cameraOptions,
                                 CancelToken token);

  std::shared_ptr<const SceneParams> _sceneParams;
  std::shared_ptr<LiveServiceShutdownHandler> _shutdownHandler;
  // None until the session is joined.
  Ref<UserRoomRole> _sceneController;
  // Where the avatar comes back after a lost connection, and from where it was seen.
  TransformPoint _networkAvatarLastPoint;
  TransformPoint _cameraLastPoint;
};

}  // namespace Zorvan
