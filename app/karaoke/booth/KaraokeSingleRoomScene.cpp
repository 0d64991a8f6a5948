/*
 * Runs the scene of the room for one: it creates the main view, enters the live session and then
 * opens the room. Voice goes from the session to the view after a successful join or rejoin, and
 * the view is updated once a frame.
 */
#include "app/karaoke/booth/KaraokeSingleRoomScene.h"

#include "app/karaoke/booth/KaraokeSingleRoomMainView.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

Task<> KaraokeSingleRoomScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = ParamsAs<SceneParams>(param);
  SetTutorialType(Constants::TutorialType::KaraokeSingleRoom);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  // The view must exist before the session is entered, because JoinSessionAsync uses it without a
  // check.
  _mainView = co_await viewManager().ChangeViewAsync<KaraokeSingleRoomMainView>(
      ViewParam(params->MasterKaraokeRoom, {.IsOnline = false, .IsRecorder = true}), {}, token);
  co_await EnterSessionAsync(params->SpawnPoint, token);
  OpenRoom();
}

void KaraokeSingleRoomScene::OnEachFrame() {
  KaraokeRoomSceneBase::OnEachFrame();
  // Frames can pass while the view is still being created, so it may be null here.
  if (_mainView) _mainView->OnUpdate();
}

// Nobody else is there to hear the user.
Task<LiveServiceReply> KaraokeSingleRoomScene::JoinSessionAsync(CancelToken token) {
  const LiveServiceReply reply =
      co_await GetLiveService()->JoinSingleRoomAsync(AreaRecord(), false, ShutdownHandler, token);
  if (reply.Result.IsSuccess()) {
    IVoiceSessionManager& voice = LiveSessionManager::Instance()->Voice();
    // Muted before the view passes the voice session on to its machines.
    voice.SetMute(true);
    _mainView->OnJoinedRoom(voice);
  }
  co_return reply;
}

// The handler goes on listening to the session's end.
Task<LiveServiceReply> KaraokeSingleRoomScene::RejoinSessionAsync(CancelToken token) {
  const LiveServiceReply reply =
      co_await GetLiveService()->JoinSingleRoomAsync(AreaRecord(), true, nullptr, token);
  // A failed rejoin leaves the view with the session it had, and the reply tells the caller.
  if (reply.Result.IsSuccess() && _mainView)
    _mainView->OnJoinedRoom(LiveSessionManager::Instance()->Voice());
  co_return reply;
}

}  // namespace Zorvan
