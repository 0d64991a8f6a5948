#include "app/realtime/services/LiveServiceShutdownHandler.h"

#include "app/api/facade/NetworkClient.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

namespace {

using Status = TaskCompletionStatus;

constexpr int Attempts = 6;

// A user who has closed the notice waits behind the shield.
Task<> ShowNoticeAsync(CancelToken token) {
  co_await OkCancelDialog::OpenAsync({.Message = Texts::CommunicationIsUnstableErrorText()}, token);
  if (token.IsCanceled()) co_return;
  const Ref<NetworkClient> client = &NetworkClient::Current();
  client->SetConnectingCanvas(true);
  token.OnCancel([client] {
    if (client) client->SetConnectingCanvas(false);
  });
}

}  // namespace

LiveServiceShutdownHandler::LiveServiceShutdownHandler(Component* scene)
    : OnPrepareReconnectAsync([](CancelToken) -> Task<> { co_return; }),
      OnReconnectAsync([](CancelToken) -> Task<Status> { co_return Status::Cancelled; }),
      _sceneLife(scene->LifeToken()) {}

void LiveServiceShutdownHandler::HandleShutDown(Stream<SessionShutdownReason>& shutdowns) {
  if (std::exchange(_isSubscribed, true)) return;
  shutdowns.Subscribe(_sceneLife, [handler = weak_from_this()](SessionShutdownReason reason) {
    if (const auto living = handler.lock()) living->OnServiceShutdown(reason);
  });
}

void LiveServiceShutdownHandler::OnServiceShutdown(SessionShutdownReason reason) {
  if (reason != SessionShutdownReason::Ok && !IsServiceReconnecting) ReconnectAsync().Forget();
}

Task<> LiveServiceShutdownHandler::ReconnectAsync() {
  const auto kept = shared_from_this();
  IsServiceReconnecting = true;
  co_await OnPrepareReconnectAsync(_sceneLife);

  Status status = Status::Unknown;
  {
    CancelSource trying = CancelSource::Linked({_sceneLife});
    const AtEnd done([&trying] { trying.Cancel(); });
    ShowNoticeAsync(trying.Token()).Forget();
    for (int attempt = 0; attempt < Attempts; ++attempt) {
      status = co_await AttemptAsync();
      _sceneLife.ThrowIfCanceled();
      if (status == Status::Succeed || status == Status::Cancelled) break;
    }
  }
  if (status != Status::Succeed) {
    co_await OkCancelDialog::OpenAsync(
        {.Message = Texts::NetworkConnectionFailedReturnToTitleScreenText()}, {.IsPriority = true},
        _sceneLife);
    _sceneLife.ThrowIfCanceled();
    MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE);
  }
  IsServiceReconnecting = false;
}

// The connection may go again while the player is spawned, which must not strand the user.
Task<Status> LiveServiceShutdownHandler::AttemptAsync() {
  try {
    co_return co_await OnReconnectAsync(_sceneLife);
  } catch (const Canceled&) {
    co_return Status::Fault;
  }
}

}  // namespace Zorvan
