/*
 * Sorts the end of a session into three outcomes: the scene gets back in, the user is led home, or
 * the user lands on the title scene. HandleShutDown subscribes, OnServiceShutdown picks the way by
 * reason, and ReconnectAsync runs the tries while ShowNoticeAsync keeps the user informed beside
 * it. As long as IsServiceReconnecting is set, further shutdowns start nothing and are only noted
 * in _refusal, which the loop reads after each try. The scene's life token runs through the waits,
 * so the flow does not act for a scene that is gone.
 */
#include "app/realtime/services/LiveServiceShutdownHandler.h"

#include "app/api/facade/NetworkClient.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/scene/Stay.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/session/ComingBack.h"
#include "app/realtime/session/LiveSessionErrorHandler.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/settings/AccountFlows.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/RealtimeSettings.h"

namespace Zorvan {

namespace {

using Status = TaskCompletionStatus;

// Six attempts have five pauses between them, so the pauses alone add 15 seconds to the wait for
// the city.
constexpr int Attempts = 6;
// A guest can't be back in a room before its host is.
constexpr double SecondsBetweenAttempts = 3;
// A city that restarts takes some time, in which an attempt would count as refused.
constexpr double CityPatienceSeconds = 60;
const DialogOptions NoticeThatLeadsAway{.DialogType = EDialogType::Question, .IsPriority = true};

using Reason = SessionShutdownReason;

// When one of these ends a running session, no reconnect is tried. CustomAuthenticationFailed is
// not among them, so there it still starts the tries and bars the way only as the answer to one of
// them.
bool IsSentAway(Reason reason) {
  return reason == Reason::GameClosed || reason == Reason::DisconnectedByPluginLogic ||
         reason == Reason::AlreadyRunning;
}

// On the way back, where no further try changes it.
bool IsBarred(Reason reason) {
  return IsSentAway(reason) || reason == Reason::CustomAuthenticationFailed;
}

std::string TextOf(Reason reason) {
  if (reason == Reason::DisconnectedByPluginLogic) return Texts::AreaReentryNotPermitted();
  // The city lets nobody in any more.
  if (reason == Reason::CustomAuthenticationFailed) return Texts::AreaForcedText();
  // GameClosed and AlreadyRunning share this text, as does any reason not picked out above.
  return Texts::SentAwayText();
}

// Whoever deletes their account is sent away too, and goes to the title.
Task<> FollowOrderAsync(Reason reason, std::function<void(Reason)> onSentAway,
                        CancelToken sceneLife) {
  // Without a deletion under way the callback runs at once. Otherwise both the deletion and the
  // scene change have to be over first, or the callback would cut into the way to the title.
  if (AccountFlows::IsDeletingAccount()) {
    co_await WaitUntil(
        [] {
          return !AccountFlows::IsDeletingAccount() &&
                 !MainSystem::Instance()->SceneTransition->IsChangingScene();
        },
        sceneLife);
  }
  onSentAway(reason);
}

Task<> LeaveForHomeAsync(Reason reason, CancelToken sceneLife) {
  const Stay stay;
  co_await OkCancelDialog::OpenAsync({.Message = TextOf(reason)}, NoticeThatLeadsAway,
                                     stay.Token());
  // The dialog hangs on the stay's token, not on the scene's, so both are asked once it has
  // closed. If either is over, nobody is moved.
  if (stay.IsOver() || sceneLife.IsCanceled()) co_return;
  MainSystem::Instance()->SceneTransition->GoTo(std::string(SceneNames::MyRoom), nullptr,
                                                {.IsForced = true});
}

// Any answer will do.
Task<> WaitForCityAsync(CancelToken token) {
  const Clock& clock = App::Current().Time();
  const double end = clock.RealTime() + CityPatienceSeconds;
  // The clock is read only before a request, so the last one may run past the end. When the time
  // is up this returns as it does after an answer, and the tries begin anyway.
  while (clock.RealTime() < end) {
    const HttpResponse answer = co_await SendHttp(
        {.Method = "GET", .Url = RealtimeSettings::Current().CityUrl + "/"}, token);
    if (answer.Result != HttpResult::ConnectionError) co_return;
    co_await Delay(SecondsBetweenAttempts, token);
  }
}

// A user who has closed the notice waits behind the shield.
Task<> ShowNoticeAsync(CancelToken token, CancelToken sceneLife) {
  const Stay stay;
  CancelSource reading = CancelSource::Linked({stay.Token()});
  // The end of the tries closes a notice that is still open. If the scene's life is over by then,
  // closing it is left to the stay's token.
  token.OnCancel([reading, sceneLife]() mutable {
    if (!sceneLife.IsCanceled()) reading.Cancel();
  });
  co_await OkCancelDialog::OpenAsync({.Message = Texts::CommunicationIsUnstableErrorText()},
                                     reading.Token());
  // Going on from here means that the user closed the notice while the tries still run. The canvas
  // set below is taken down when the token is cancelled.
  if (token.IsCanceled() || stay.IsOver()) co_return;
  const Ref<NetworkClient> client = &NetworkClient::Current();
  client->SetConnectingCanvas(true);
  token.OnCancel([client] {
    if (client) client->SetConnectingCanvas(false);
  });
}

}  // namespace

// The defaults make a handler work without callbacks: OnReconnectAsync answers Cancelled, so a
// lost connection leads to the title after a single try.
LiveServiceShutdownHandler::LiveServiceShutdownHandler(Component* scene)
    : OnPrepareReconnectAsync([](CancelToken) -> Task<> { co_return; }),
      OnReconnectAsync([](CancelToken) -> Task<Status> { co_return Status::Cancelled; }),
      OnSentAway([life = scene->LifeToken()](Reason reason) {
        LeaveForHomeAsync(reason, life).Forget();
      }),
      _sceneLife(scene->LifeToken()) {}

void LiveServiceShutdownHandler::HandleShutDown(Stream<SessionShutdownReason>& shutdowns) {
  if (std::exchange(_isSubscribed, true)) return;
  // The subscription holds the handler weakly and so does not keep it alive. The handler has to be
  // owned by a shared_ptr, or the lock finds nothing and the shutdown is passed over.
  shutdowns.Subscribe(_sceneLife, [handler = weak_from_this()](SessionShutdownReason reason) {
    if (const auto living = handler.lock()) living->OnServiceShutdown(reason);
  });
}

void LiveServiceShutdownHandler::OnServiceShutdown(SessionShutdownReason reason) {
  // A shutdown during the tries belongs to the current try. It is kept for the loop, and no second
  // run starts beside the first.
  if (IsServiceReconnecting) _refusal = reason;
  if (reason == SessionShutdownReason::Ok || IsServiceReconnecting) return;
  (IsSentAway(reason) ? FollowOrderAsync(reason, OnSentAway, _sceneLife) : ReconnectAsync())
      .Forget();
}

Task<> LiveServiceShutdownHandler::ReconnectAsync() {
  // Keeps the handler alive across the waits below, even if its owner lets go of it.
  const auto kept = shared_from_this();
  IsServiceReconnecting = true;
  co_await OnPrepareReconnectAsync(_sceneLife);

  Status status = Status::Unknown;
  {
    // Held for this block only: meanwhile the city is told of the return, and the error handler
    // holds back the dialogs for barred users.
    const ComingBack back;
    CancelSource trying = CancelSource::Linked({_sceneLife});
    // Runs however the block is left, and before the dialogs further down, so the notice is gone
    // when they open.
    const AtEnd done([&trying] {
      LiveSessionErrorHandler::SetTriesAgain(false);
      trying.Cancel();
    });
    ShowNoticeAsync(trying.Token(), _sceneLife).Forget();
    co_await WaitForCityAsync(_sceneLife);
    for (int attempt = 0; attempt < Attempts; ++attempt) {
      if (attempt > 0) co_await Delay(SecondsBetweenAttempts, _sceneLife);
      // Attempts 0 to 4 announce another try and so keep most error dialogs back. For attempt 5, 5
      // + 1 < 6 is false, and its error is shown.
      LiveSessionErrorHandler::SetTriesAgain(attempt + 1 < Attempts);
      // Cleared each time, so that the check below sees only what this try has met.
      _refusal = SessionShutdownReason::Ok;
      // The connection may go again while the player is spawned, which must not strand the user.
      status = co_await OrNone(OnReconnectAsync(_sceneLife), _sceneLife);
      _sceneLife.ThrowIfCanceled();
      // Cancelled ends the loop but is no success: unless the reason bars the user, the title
      // follows.
      if (status == Status::Succeed || status == Status::Cancelled || IsBarred(_refusal)) break;
    }
  }
  if (status != Status::Succeed && IsBarred(_refusal)) {
    co_await FollowOrderAsync(_refusal, OnSentAway, _sceneLife);
  } else if (status != Status::Succeed) {
    co_await OkCancelDialog::OpenAsync(
        {.Message = Texts::NetworkConnectionFailedReturnToTitleScreenText()}, NoticeThatLeadsAway,
        _sceneLife);
    _sceneLife.ThrowIfCanceled();
    MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE, nullptr,
                                                  {.IsForced = true});
  }
  // Reset only after the closing dialogs, so a shutdown that comes while one is open starts
  // nothing new.
  IsServiceReconnecting = false;
}

}  // namespace Zorvan
