#pragma once

#include "app/audio/recording/IDynamicMicrophone.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Records one short utterance. While the voice chat has the microphone, it borrows it from there.
// Dropping the recorder ends a recording under way, as a cancellation.
class DynamicRecorder {
 public:
  explicit DynamicRecorder(int maximumLengthInSeconds = 20)
      : MaximumLengthInSeconds(maximumLengthInSeconds) {}
  ~DynamicRecorder() { _life.Cancel(); }

  // Whoever may hold the microphone lends it, or none while it is free.
  using Lender = std::function<std::unique_ptr<IDynamicMicrophone>()>;
  static void BorrowFrom(Lender lender);

  const int MaximumLengthInSeconds;
  // Seconds so far.
  ObservableValue<float> RecordingTime;
  // The clip then waits for EndRecording.
  Subject<> OnRecordingLengthMaxed;

  // Lasts as long as the recording; false when it could not begin.
  Task<bool> StartRecordingAsync(CancelToken token);
  // None when nothing was recorded.
  std::shared_ptr<AudioClip> EndRecording();

  bool IsRecording() const { return _isRecording; }
  float Loudness() const { return _source ? _source->Loudness() : 0; }
  std::shared_ptr<AudioClip> RecordingClip() const {
    return _source ? _source->RecordingClip() : nullptr;
  }
  RecordData GetRecordData() const { return _source ? _source->GetRecordData() : RecordData(); }

 private:
  std::unique_ptr<IDynamicMicrophone> _source;
  std::shared_ptr<AudioClip> _keptClip;
  // Of the present recording.
  CancelSource _life;
  bool _isRecording = false;
};

}  // namespace Zorvan
