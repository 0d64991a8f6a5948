/*
 * Declares a microphone without a device of its own, fed by the voice session. StartAsync answers
 * false when there is no voice to borrow from.
 */
#pragma once

#include "app/audio/recording/IDynamicMicrophone.h"
#include "engine/core/Object.h"

namespace Zorvan {

class IVoiceSessionManager;
class VoiceRecorder;

// Borrows the capture of the voice chat, which hears nothing until the recording ends.
class DynamicVoiceMicrophone : public IDynamicMicrophone {
 public:
  explicit DynamicVoiceMicrophone(IVoiceSessionManager& voice);
  ~DynamicVoiceMicrophone() override;

  float Loudness() const override;
  bool IsRecording() const override { return _isRecording; }
  std::shared_ptr<AudioClip> RecordingClip() const override;
  Task<bool> StartAsync(int maximumLengthInSeconds, CancelToken token) override;
  std::shared_ptr<AudioClip> End() override;
  RecordData GetRecordData() const override;

 private:
  struct Take;

  void GiveCaptureBack();

  // Held by reference, so the manager must outlive this object.
  IVoiceSessionManager& _voice;
  Ref<VoiceRecorder> _lender;
  // Empty before the first successful start and after an End that cut the clip.
  std::shared_ptr<Take> _take;
  bool _isRecording = false;
};

}  // namespace Zorvan
