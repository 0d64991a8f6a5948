/*
 * Awaits one recording until End is called, its time is up or it is cancelled, and hands over the
 * clip.
 */
#include "app/audio/recording/VoiceTake.h"

#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<std::shared_ptr<AudioClip>> VoiceTake::RecordAsync(float longestSeconds, CancelToken token) {
  // A microphone that gives no sound at all would be waited for without end.
  constexpr double PatienceSeconds = 3;
  _recorder = std::make_unique<DynamicRecorder>(static_cast<int>(longestSeconds));
  _recorder->RecordingTime.Subscribe([this, longestSeconds](float seconds) {
    Passed.Set(longestSeconds > 0 ? seconds / longestSeconds : 0);
  });
  const CompletionSource<> end(token);
  _end = end;
  // The recording's own finish and a call of End complete the same source, and whichever comes
  // first ends the wait.
  _recorder->StartRecordingAsync(token).OnEnd([end] { end.TrySetResult(); });
  // With 20 seconds asked for, the wait gives up after 23.
  co_await WhenAny(
      {end.GetTask(), Delay(_recorder->MaximumLengthInSeconds + PatienceSeconds, token)});
  token.ThrowIfCanceled();
  // Drop was called during the wait, so there is no clip to return.
  if (!_recorder) throw Canceled();
  const std::shared_ptr<AudioClip> clip = _recorder->EndRecording();
  _recorder.reset();
  co_return clip;
}

}  // namespace Zorvan
