#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/time/DateTime.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// While the performer is live it tells the server every minute that her app is still there, and asks
// whether the server still has her on the air. After five minutes without an answer the stream is
// over.
class LiveHeartBeat : public Component {
 public:
  static constexpr float LoopRequestTimeSeconds = 60;
  static constexpr float MaxWaitTimeSeconds = 300;
  static constexpr float ReconnetTimeOut = 60;

  // After the server has ended a stream, for lack of signs or by itself: her place has run out, or
  // somebody else has ended it.
  UiEvent<> ForceEndAction;

  // With bInit it begins anew, as at the start of a stream.
  void StartListenHeartBeat(bool bInit);
  void StopListenHeartBeat();
  // Back in the foreground: only when there was no answer for a minute.
  void RestartListenHeartBeat();
  // Ends the stream if the last answer is too old.
  bool CheckTimeout();
  void HeartBeatTimeout() { EndByForceAsync().Forget(); }
  // The time in the background counts from now.
  void Pause();

 protected:
  void OnDestroyed() override { StopListenHeartBeat(); }

 private:
  Task<> BeatAsync(CancelToken token);
  Task<> TellServerAsync(CancelToken token);
  Task<> EndByForceAsync();
  void OnEnded();

  // By the server's clock, in UTC: the device's may be put forward for the summer meanwhile. None
  // before the first answer.
  std::optional<DateTime> _lastTime;
  double _lastLocalTime = 0;
  CancelSource _cancellationTokenSource;
};

}  // namespace Zorvan
