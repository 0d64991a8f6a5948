/*
 * Takes a host or a guest into an open room and out again. A guest's password is checked first;
 * then the room is built, the session joined, and a host or guest role added, which from then on
 * decides what happens when the visit ends. The shutdown handler serves two later paths: a lost
 * connection leads to ReconnectAndRejoinAsync, an ended visit to the role's OnSentAway. On the way
 * out FormatAsync lets the role do its parting work.
 */
#include "app/room/visit/UserRoomScene.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/realtime/avatars/FreePlace.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/room/RoomTexts.h"
#include "app/room/build/CharacterRoomController.h"
#include "app/room/visit/MyRoomPublicInviteUtility.h"
#include "app/room/visit/UserRoomGuest.h"
#include "app/room/visit/UserRoomHost.h"
#include "app/room/visit/UserRoomMainView.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/WorldTexts.h"
#include "app/world/interactables/InteractableObjectManager.h"
#include "engine/realtime/ReplicatedObject.h"

namespace Zorvan {

class MyRoomScene;

void UserRoomScene::OnCreate() {
  CommandProcessor::AttachScene(this);
}

Task<> UserRoomScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  using enum MyRoomPublicController::RoomStatus;
  LiveCharacterSetting::EnableNavmesh() = false;
  _sceneParams = std::dynamic_pointer_cast<const SceneParams>(param);
  if (!_sceneParams) throw std::invalid_argument("these parameters name no room");

  co_await ShowInvitationAsync(token);
  co_await BuildRoomAsync(_sceneParams->RoomID, token);
  const Ref<UserRoomMainView> view = co_await viewManager().ChangeViewAsync<UserRoomMainView>(
      {IsHost(), _sceneParams->CharacterName}, {}, token);
  // The view's own start has already set a joined status, which is too early: the join is still to
  // come.
  view->MyRoomPublicController().SetRoomStatus(Offline, "");

  _shutdownHandler = std::make_shared<LiveServiceShutdownHandler>(this);
  _shutdownHandler->OnReconnectAsync = [this](CancelToken life) {
    return ReconnectAndRejoinAsync(life);
  };
  // Until the join is done there is no role to tell, so the user is simply led home.
  _shutdownHandler->OnSentAway = [this](SessionShutdownReason reason) {
    _sceneController ? _sceneController->OnSentAway(reason) : CloseScene();
  };
  // Old lines go before the join, as forgetting them afterwards could take lines of the new
  // session along.
  LiveSessionManager::Instance()->Chat().ForgetLines();
  // On entering, only a host may create the session. A join that does not succeed ends the entry
  // here, before a role is added.
  if (co_await JoinAsync(IsHost(), token) != TaskCompletionStatus::Succeed) throw Canceled();

  view->MyRoomPublicController().SetRoomStatus(IsHost() ? JoinPublicRoomHost : JoinPublicRoomGuest,
                                               _sceneParams->CharacterName);
  if (IsHost()) {
    _sceneController = Owner()->Add<UserRoomHost>(_sceneParams);
  } else {
    _sceneController = Owner()->Add<UserRoomGuest>(_sceneParams);
  }
  // Set up before the avatar is spawned, so that a guest already follows the host's commands and
  // the host's room state is in the session.
  co_await _sceneController->InitializeAsync(token);
  co_await SpawnNetworkAvatarAsync(
      FreePlace::ForGuest(_roomController->GetCharacterSpawnPoint()),
      CharacterCameraOptions::Reverse(), token);
  _sceneController->OnArrived();
  WatchDoors();
  PlayRoomMusic();
}

// The host gets a question of its own from MayLeaveAsync.
std::string UserRoomScene::QuestionAtTheDoor() const {
  return IsHost() ? "" : Texts::StreamRoomExitText();
}

// With the host all guests go, whichever way they take.
Task<bool> UserRoomScene::MayLeaveAsync(CancelToken token) {
  // A host whose password has been dropped has no room left to close from this phone, so nothing
  // is asked.
  if (!IsHost() || !MyRoomPublicInviteUtility::HasRoomPassword()) co_return true;
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel, .Message = Texts::EndTheReleaseOfMyRoomText()},
      token);
  co_return answer.SelectOK;
}

Task<> UserRoomScene::FormatAsync(CancelToken token) {
  // Going back after a failed join closes no views.
  co_await viewManager().CloseAllAsync(token);
  // There is no role when the join failed. For a host this sends the closing line, so the session
  // must still be up.
  if (_sceneController) co_await _sceneController->LeaveAsync();
}

std::optional<GlobalUISetting> UserRoomScene::GetGlobalUISetting() {
  using enum ControlType;
  return GlobalUISetting{.EnableOnScreenControl = true,
                         .EnableElPanel = true,
                         .Control = Menu | Motion | Microphone | Camera | HUD | NameSwitcher |
                                    LiverGift | FPPCamera | Landscape | TextEmote};
}

void UserRoomScene::CloseScene() {
  sceneTransition().GoTo<MyRoomScene>(nullptr, {.IsForced = true});
}

Task<> UserRoomScene::ShowInvitationAsync(CancelToken token) {
  if (IsHost()) co_return;
  if (co_await GetLiveService()->CheckPasswordAsync(_sceneParams->RoomID, _sceneParams->Password,
                                                    token)) {
    co_return;
  }
  // A link brings the right password, and the friend list shows open rooms: it has closed since.
  OkCancelDialog::Open(
      {.Message = Texts::RoomPublicationHasBeenStoppedText(), .OKButtonText = Texts::CloseText()},
      {.IsPriority = true});
  // Ends InitializeAsync before a room is built or the view changed.
  throw Canceled();
}

Task<TaskCompletionStatus> UserRoomScene::JoinAsync(bool mayOpen, CancelToken token) {
  const auto joined = co_await GetLiveService()->JoinAsync(
      _sceneParams->RoomID, _sceneParams->Password, mayOpen, _shutdownHandler, token);
  co_return joined.Status();
}

// It may have closed meanwhile, or its host have opened it anew from another phone.
Task<bool> UserRoomScene::IsStillOpenAsync(CancelToken token) {
  const std::string password =
      IsHost() ? MyRoomPublicInviteUtility::GetRoomPassword(false) : _sceneParams->Password;
  // The service takes both strings by value, so the returned task may outlive the local password.
  return GetLiveService()->CheckPasswordAsync(_sceneParams->RoomID, password, token);
}

// After a restart of the city the guests may be back before their host.
Task<TaskCompletionStatus> UserRoomScene::ReconnectAndRejoinAsync(CancelToken token) {
  if (!co_await IsStillOpenAsync(token)) {
    // Without a password the role's LeaveAsync does not try to close a room that is no longer this
    // phone's.
    if (IsHost()) MyRoomPublicInviteUtility::ResetRoomPassword();
    _sceneController->OnSentAway(SessionShutdownReason::GameClosed);
    // Nothing was joined, yet this counts as success: the role is already taking the user home, so
    // there is no join left to try.
    co_return TaskCompletionStatus::Succeed;
  }
  const TaskCompletionStatus status = co_await JoinAsync(true, token);
  if (status != TaskCompletionStatus::Succeed) co_return status;
  co_await _sceneController->RejoinAsync(token);
  co_await SpawnNetworkAvatarAsync(_networkAvatarLastPoint,
                                   CharacterCameraOptions::Custom(_cameraLastPoint), token);
  co_return status;
}

Task<> UserRoomScene::SpawnNetworkAvatarAsync(TransformPoint spawnPoint,
                                              CharacterCameraOptions cameraOptions,
                                              CancelToken token) {
  // Noted before the wait, so that a connection lost during the spawn still leaves a point to come
  // back to.
  _networkAvatarLastPoint = spawnPoint;
  const Ref<ReplicatedObject> avatar =
      co_await LiveSessionManager::Instance()->SpawnAvatarAsync(spawnPoint, token);
  NetworkAvatarModel& model = *avatar->Get<NetworkAvatarModel>();
  // Each spawn brings another avatar, so after a rejoin the camera has to be given its character
  // again.
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(model.Character(), cameraOptions);
  model.AvatarController()->SetAllowRun(false);
  FreePlace::Remember(model, this, _networkAvatarLastPoint, _cameraLastPoint);
  model.SetInteractableProvider(*_interactableObjectManager);
}

}  // namespace Zorvan
