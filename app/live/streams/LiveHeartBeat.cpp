/*
 * Runs a loop that reports to the server once a minute and ends the stream when answers stay away
 * or the server no longer has it live. Each answer renews two times: the server's, from which
 * CheckTimeout measures the silence, and the device's running clock, which RestartListenHeartBeat
 * consults. Both endings meet in OnEnded.
 */
#include "app/live/streams/LiveHeartBeat.h"

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void LiveHeartBeat::StartListenHeartBeat(bool bInit) {
  // Cancels the former loop, so that two don't beat side by side.
  StopListenHeartBeat();
  _cancellationTokenSource = CancelSource::Linked({LifeToken()});
  // Without bInit the last answer's time stays, and the silence before the restart still counts.
  if (bInit) {
    _lastTime.reset();
    _lastLocalTime = App::Current().Time().RealTime();
  }
  BeatAsync(_cancellationTokenSource.Token()).Forget();
}

void LiveHeartBeat::StopListenHeartBeat() { _cancellationTokenSource.Cancel(); }

void LiveHeartBeat::RestartListenHeartBeat() {
  if (App::Current().Time().RealTime() > _lastLocalTime + ReconnetTimeOut)
    StartListenHeartBeat(false);
}

Task<> LiveHeartBeat::BeatAsync(CancelToken token) {
  while (true) {
    if (_lastTime) CheckTimeout();
    // Not awaited, so a slow answer can't hold up the next check.
    TellServerAsync(token).Forget();
    co_await Delay(LoopRequestTimeSeconds, token, TimeKind::Real);
  }
}

Task<> LiveHeartBeat::TellServerAsync(CancelToken token) {
  const CancelToken life = LifeToken();
  co_await NetworkClientAccount::Current().RequestHeartBeat();
  // Asks the life token, not the loop's: an answer counts even if the loop was stopped meanwhile,
  // but not once the component is gone.
  if (life.IsCanceled()) co_return;
  _lastTime = ServerDateTime::Now().ToUtc();
  _lastLocalTime = App::Current().Time().RealTime();

  // Without an answer she is asked about again in a minute.
  const auto self = co_await NetworkClientLiver::Current().RequestLiverGetWithIdAsync(
      SignedIn::User().ID(), token, true);
  // A loop that was stopped must not end the stream with a late answer.
  token.ThrowIfCanceled();
  if (!self || !self->IsStreaming) OnEnded();
}

bool LiveHeartBeat::CheckTimeout() {
  const TimeSpan silence = ServerDateTime::Now().ToUtc() - *_lastTime;
  // A silence of 299 seconds passes, one of 300 ends the stream.
  if (silence.TotalSeconds() < MaxWaitTimeSeconds) return false;
  HeartBeatTimeout();
  return true;
}

Task<> LiveHeartBeat::EndByForceAsync() {
  const CancelToken life = LifeToken();
  co_await NetworkClientLiver::Current().RequestLiverStreamForceEndAsync(RequestLevel::Silent);
  if (!life.IsCanceled()) OnEnded();
}

// Both ways of learning it may end together.
void LiveHeartBeat::OnEnded() {
  if (!UserSettings::Current().IsLiveStreamingState.Value()) return;
  OkCancelDialog::Open({.Message = Texts::SessionEndedLIVEEndedText()},
                       {.DialogType = EDialogType::Leave});
  StopListenHeartBeat();
  ForceEndAction.Invoke();
}

void LiveHeartBeat::Pause() { _lastTime = ServerDateTime::Now().ToUtc(); }

}  // namespace Zorvan
