/*
 * Runs the shared street around each player's own round. Characters that join get a
 * HalloweenPlayer, and InitializeAsync opens the stage view, hands it to the game and then enters
 * the session. From then on a reconnect goes through RejoinUnlessOverAsync, which consults the
 * state of RubbishGame so that a finished round is not taken for a lost connection.
 */
#include "app/events/halloween/game/Halloween2023StageScene.h"

#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/screens/Halloween2023StageView.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

void Halloween2023StageScene::OnCreate() {
  MasterAreaControlSceneBase::OnCreate();
  LiveSessionManager::Instance()->MemberManager().MemberJoinedObservable().Subscribe(
      this, [](const Ref<NetworkAvatarModel>& member) {
        // A member can be announced without a character; there is nothing to equip then.
        if (member->Character()) SetupAdditionalAvatarController(*member->Character());
      });
}

void Halloween2023StageScene::SetupAdditionalAvatarController(LiveCharacter& liveCharacter) {
  // GetOrAdd reuses a HalloweenPlayer that is already there, so a repeated call does not add a
  // second one.
  liveCharacter.InitMiniGamePlayerController(
      Ref(liveCharacter.Owner()->GetOrAdd<HalloweenPlayer>()));
}

Task<> Halloween2023StageScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = ParamsAs<SceneParams>(param);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  co_await viewManager().ChangeViewAsync<Halloween2023StageView>({}, {}, token);
  // Null makes the game look up the main view, so this has to follow the change of view. If the
  // game does not exist yet, it finds the view itself before it starts.
  if (const Ref<RubbishGame> game = RubbishGame::Instance()) game->SetViewData(nullptr);
  co_await EnterSessionAsync(params->SpawnPoint, token);
  ShutdownHandler->OnReconnectAsync = [scene = Ref(this)](CancelToken life) {
    return scene->RejoinUnlessOverAsync(life);
  };
}

Task<LiveServiceReply> Halloween2023StageScene::JoinSessionAsync(CancelToken token) {
  return GetLiveService()->JoinAsync(AreaRecord(), MINI_GAME_TYPE, ShutdownHandler, token);
}

Task<LiveServiceReply> Halloween2023StageScene::RejoinSessionAsync(CancelToken token) {
  return GetLiveService()->RejoinAsync(AreaRecord(), MINI_GAME_TYPE, token);
}

// The end of the round leaves the session. To a line that is just being mended that would look like
// a failure, which leads to the title.
Task<TaskCompletionStatus> Halloween2023StageScene::RejoinUnlessOverAsync(CancelToken token) {
  const auto isOver = [] {
    const Ref<RubbishGame> game = RubbishGame::Instance();
    return game && game->CurrentState.Value() == RubbishGame::GameState::Finished;
  };
  // Reported as a success, since a finished round needs no session.
  if (isOver()) co_return TaskCompletionStatus::Succeed;
  const TaskCompletionStatus status = co_await OrNone(ReconnectAndRejoinAsync(token), token);
  // Asked again because the round can end while the rejoin is awaited. The session may then have
  // been entered anew, so it is left once more.
  if (!isOver()) co_return status;
  co_await RubbishGame::LeaveAsync();
  co_return TaskCompletionStatus::Succeed;
}

GlobalUISetting Halloween2023StageScene::CreateGlobalUISetting() {
  return WithControls(ControlType::Motion | ControlType::Microphone | ControlType::Camera |
                      ControlType::Chat | ControlType::HUD | ControlType::NameSwitcher);
}

}  // namespace Zorvan
