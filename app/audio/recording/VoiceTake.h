#pragma once

#include <memory>

#include "app/audio/recording/DynamicRecorder.h"

namespace Zorvan {

// What a user says when asked to, awaited:
//   const std::shared_ptr<AudioClip> said = co_await _take.RecordAsync(20, token);
class VoiceTake {
 public:
  // The share of the time that has passed, from 0 to 1.
  ObservableValue<float> Passed;

  // Lasts until End is called or the whole seconds are over. None when nothing was recorded.
  Task<std::shared_ptr<AudioClip>> RecordAsync(float longestSeconds, CancelToken token);
  void End() { _end.TrySetResult(); }
  // What was said is lost, and the microphone is free at once.
  void Drop() { _recorder.reset(); }

  // None while nobody records.
  const DynamicRecorder* Recorder() const { return _recorder.get(); }

 private:
  std::unique_ptr<DynamicRecorder> _recorder;
  CompletionSource<> _end;
};

}  // namespace Zorvan
