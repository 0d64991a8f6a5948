/*
 * Runs a visit to a show from entry to the way out. InitializeAsync prepares the clock, the view,
 * the schedule and the session in turn, and OnInitialized then sets the show going along with the
 * reports about the visit. The visit ends through Exit, reached from the view's exit button or,
 * once the show is over, from LeadOutAsync. The background tasks wait on the scene's life token,
 * so they need no stopping of their own. The schedule decides what counts as over, and
 * reconnecting, leaving and the final notice all ask it.
 */
#include "app/live/hall/LiveScene.h"

#include "app/api/facade/NetworkClientAccount.h"
#include "app/audio/device/DeviceAudioSettingUtility.h"
#include "app/core/Constants.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/live/LiveTexts.h"
#include "app/live/hall/LiveEventScheduleController.h"
#include "app/live/hall/LiveMainView.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/world/warp/GoThereOrHome.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/store/Hash.h"

namespace Zorvan {

void LiveScene::OnCreate() {
  MasterAreaControlSceneBase::OnCreate();
  _schedule = SceneObject::Create("LiveMain", Owner())->Add<LiveEventScheduleController>();
}

Task<> LiveScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  // Live() reads through this, so it has to be set before anything that asks for the show.
  _params = ParamsAs<SceneParams>(param);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  co_await SetupVRAsync(true);
  // The show follows the server's clock.
  co_await NetworkClientAccount::Current().RequestHeartBeat(token);
  _mainView = co_await viewManager().ChangeViewAsync<LiveMainView>({}, {}, token);
  // Loads the timeline and the times of the show. Only after this may StartLive run, which
  // OnAppPaused checks by IsInitialized.
  co_await _schedule->InitializeAsync(Live(), token);
  co_await EnterSessionAsync(_params->SpawnPoint, token);
  // The handler holds a Ref instead of a bare this, as it is stored outside the scene.
  ShutdownHandler->OnReconnectAsync = [scene = Ref(this)](CancelToken life) {
    return scene->ReconnectAsync(life);
  };
  _mainView->OnExitLive().Subscribe(this, [this] { Exit(); });
  // Not waited for, so that the visitor gets in while the pictures are still loading.
  _mainView->CallAndResponseController()
      .InitializeAsync(_schedule, _realtimeParams.EnableLiveEmote())
      .Forget();
  WaitForEndAsync().Forget();
  AnalyticsEventSender::SendLiveVisitHistory(Live().Id);
}

Task<LiveServiceReply> LiveScene::JoinSessionAsync(CancelToken token) {
  return GetLiveService()->JoinAsViewerAsync(AreaRecord(), Live(), ShutdownHandler, token);
}

void LiveScene::OnInitialized() {
  MasterAreaControlSceneBase::OnInitialized();
  // Kept until OnFormatted, which works out the stay from it.
  _enteredAt = ServerDateTime::Now().ToUtc();
  SendConnectionsAsync().Forget();
  LogOwnComments();
  DeviceAudioSettingUtility::CheckAndShowMuteNoticeAsync(LifeToken()).Forget();
  // Comes before StartLive so that it already listens when the start is published.
  SilenceOthersAtStartAsync().Forget();
  StartLive();
}

// Restart cancels the former run and gives a token for the new one. Two runs at once would both
// set the time of the same timeline.
void LiveScene::StartLive() {
  _schedule->StartAsync(Restart(_start, {LifeToken()})).Forget();
}

void LiveScene::OnAppPaused(bool isPaused) {
  // After a pause the timeline may be far behind the clock, and a new run puts it at the right
  // place at once. Without the check, a return during loading would reach for a timeline that
  // isn't there yet; OnInitialized starts the show in that case.
  if (!isPaused && _schedule->IsInitialized()) StartLive();
}

// Once: whoever wants to hear them during the show turns them on again.
Task<> LiveScene::SilenceOthersAtStartAsync() {
  // The start is published again after each pause or jump of the clock. Taking only the first
  // keeps the visitor's later choice.
  co_await _schedule->OnStartLive().First(nullptr, LifeToken());
  _mainView->OnVoiceToggleChanged(false);
}

Task<> LiveScene::WaitForEndAsync() {
  co_await WaitUntil([this] { return _schedule->IsEnd(); }, LifeToken());
  // Not waited for: the time until the visitor is led out runs whether or not they close the
  // notice.
  OkCancelDialog::OpenAsync({.Message = Texts::LiveEndedText()}, LifeToken()).Forget();
  co_await Delay(Constants::AUTO_EXIT_LIVE_AFTER, LifeToken());
  // They may have left the session during the delay.
  if (LiveSessionManager::Instance()->IsAlreadyJoinedSession()) co_await LeadOutAsync();
}

// Whoever is on their way already may still be asked about a download, or wait for it.
Task<> LiveScene::LeadOutAsync() {
  co_await WaitUntil([] { return !sceneTransition().HasJourney(); }, LifeToken());
  Exit();
}

// Tries the show's own spawn point first, then a return to the city, and the visitor's room when
// neither can be had.
void LiveScene::Exit() {
  if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(Live().SpawnPointId)) {
    // The notice about the end may still be open.
    dialogManager().CloseDialogAll();
    _schedule->IsEnd() ? GoThereOrHome(*warp, {}, LifeToken()) : warp->Go();
  } else if (!sceneTransition().BackToScene(SceneNames::City)) {
    sceneTransition().GoTo(std::string(SceneNames::MyRoom));
  }
}

// Nobody comes back to a show that is over.
Task<TaskCompletionStatus> LiveScene::ReconnectAsync(CancelToken token) {
  if (_schedule->IsEnd()) {
    LeadOutAsync().Forget();
    // Says only that nothing is left to do; no session has been joined.
    co_return TaskCompletionStatus::Succeed;
  }
  co_return co_await ReconnectAndRejoinAsync(token);
}

Task<> LiveScene::SendConnectionsAsync() {
  const Ref<LiveSessionManager> sessions = LiveSessionManager::Instance();
  // The cast keeps the bits but may turn the sign: a checksum of 4294967295 is sent as -1.
  const auto hash = static_cast<std::int32_t>(Crc32(sessions->SessionName()));
  while (true) {
    AnalyticsEventSender::SendLiveConnectionAmount(Live().Id, sessions->PlayerCount(), hash);
    // The first report goes out at once, the others after each delay until the scene's life ends.
    co_await Delay(60 * Constants::SEND_LIVE_CONNECTION_AMOUNT_INTERVAL, LifeToken());
  }
}

void LiveScene::LogOwnComments() {
  LiveSessionManager::Instance()->Chat().OnChatUpdateStream().Subscribe(
      this, [this](const ChatSessionManager::Line& line) {
        // The stream carries the lines of everybody, and each device reports just those of its own
        // user.
        if (line.UserId == SignedIn::User().ID())
          AnalyticsEventSender::SendLiveCommentLog(Live().Id);
      });
}

void LiveScene::OnFormatted() {
  MasterAreaControlSceneBase::OnFormatted();
  // Taking the time out makes a second call send nothing, as does a scene that was given up before
  // OnInitialized.
  if (const auto entered = std::exchange(_enteredAt, std::nullopt)) {
    AnalyticsEventSender::SendEventStayDurationHistory(Live().Id, *entered,
                                                       ServerDateTime::Now().ToUtc());
  }
}

}  // namespace Zorvan
