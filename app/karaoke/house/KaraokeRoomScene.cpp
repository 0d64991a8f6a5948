/*
 * Runs a shared karaoke room: it builds the main view, joins the public session and ties the two
 * together. Each frame drives the view after the base class has driven the karaoke engines. A
 * rejoin repeats only the tie between view and session, and the calls about other guests go
 * through the same view.
 */
#include "app/karaoke/house/KaraokeRoomScene.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> KaraokeRoomScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = ParamsAs<SceneParams>(param);
  SetTutorialType(Constants::TutorialType::KaraokeRoom);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  // The view comes before the session because the synchronizer set up below needs both. OpenRoom
  // is last, so the heartbeat starts only once all of this has succeeded.
  _mainView = co_await viewManager().ChangeViewAsync<KaraokeRoomMainView>(
      ViewParam(params->MasterKaraokeRoom, {.IsOnline = true, .IsRecorder = false}), {}, token);
  co_await EnterSessionAsync(params->SpawnPoint, token);
  co_await _mainView->SetupNetworkSynchronizerAsync(LiveSessionManager::Instance(), token);
  OpenRoom(false);
}

void KaraokeRoomScene::OnEachFrame() {
  KaraokeRoomSceneBase::OnEachFrame();
  // Frames may come while InitializeAsync is still waiting, before there is a view.
  if (_mainView) _mainView->OnUpdate();
}

Task<LiveServiceReply> KaraokeRoomScene::JoinSessionAsync(CancelToken token) {
  return GetLiveService()->JoinPublicRoomAsync(AreaRecord(), false, ShutdownHandler, token);
}

// The handler goes on listening to the session's end.
Task<LiveServiceReply> KaraokeRoomScene::RejoinSessionAsync(CancelToken token) {
  const LiveServiceReply reply =
      co_await GetLiveService()->JoinPublicRoomAsync(AreaRecord(), true, nullptr, token);
  // Not awaited: the reply goes back at once, while the setup waits for the local member to
  // appear.
  if (reply.Result.IsSuccess()) SetUpAfterRejoinAsync(token).Forget();
  co_return reply;
}

// Who was singing counts as back only with a body.
Task<> KaraokeRoomScene::SetUpAfterRejoinAsync(CancelToken token) {
  const Ref<LiveSessionManager> session = LiveSessionManager::Instance();
  co_await WaitUntil([session] { return !session->MemberManager().LocalMembers().empty(); }, token);
  // The view is checked after the wait, not before it, as time has passed in between.
  if (_mainView) co_await _mainView->SetupNetworkSynchronizerAsync(session, token);
}

Task<> KaraokeRoomScene::FetchRoomInfoAsync() {
  // All rooms are open to everybody: what a private one would tell changes nothing here.
  co_await NetworkClientKaraoke::Current().GetKaraokeRoomInfoAsync(LifeToken());
}

// The user id is first turned into a character id, because reservations are kept by character. A
// user who is not in the session, a view not yet made or an empty stage all give false.
bool KaraokeRoomScene::IsTurnOf(const std::string& userId) const {
  const auto* member = LiveSessionManager::Instance()->MemberManager().TryGetMemberByUserId(userId);
  const auto playing =
      _mainView ? _mainView->Reservations().GetPlayingReservationInfo(ReservationType::Karaoke)
                : std::nullopt;
  return member && playing && playing->ReservationCharacterId == member->characterIdValue();
}

void KaraokeRoomScene::OnReceivedOtherUserSongResult(
    const KaraokeSongSaveResultResponseResult& songResult, float lastScore) {
  if (_mainView) _mainView->ShowResultViewOthers(songResult, lastScore);
}

}  // namespace Zorvan
