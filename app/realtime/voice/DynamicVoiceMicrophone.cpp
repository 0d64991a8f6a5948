/*
 * Records by listening in on the audio source of the voice chat. StartAsync hooks a callback into
 * the float or the short source, the callback fills a Take, and End restarts the lender's
 * recording and returns the clip. The callback shares ownership of the Take, so a late block still
 * has a place to go.
 */
#include "app/realtime/voice/DynamicVoiceMicrophone.h"

#include "app/audio/meters/LoudnessMeter.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Wait.h"
#include "engine/voice/Samples.h"
#include "engine/voice/VoiceRecorder.h"

namespace Zorvan {

// What the capture thread writes to; it may outlive the microphone by a block.
struct DynamicVoiceMicrophone::Take {
  // The clip has its full length from the start. The meter gets the number of samples in a tenth
  // of a second: 9600 for stereo at 48000.
  Take(const AudioSourceDescription& source, int seconds)
      : Clip(std::make_shared<AudioClip>("Microphone", seconds * source.SamplingRate(),
                                         source.Channels(), source.SamplingRate())),
        Meter(source.SamplingRate() * source.Channels() / 10) {}

  void Write(std::span<const float> block) {
    // Once the clip is full, further blocks reach neither the clip nor the meter.
    if (Frames >= Clip->Frames()) return;
    Clip->Write(block, Frames);
    // A block counts samples, not frames: 960 samples in stereo add 480 frames. The count moves
    // after the write, so a reader does not count frames that are still missing.
    Frames = std::min<int>(Clip->Frames(), Frames + block.size() / Clip->Channels());
    Meter.Calculate(block);
  }

  const std::shared_ptr<AudioClip> Clip;
  LoudnessMeterFloat Meter;
  std::atomic<int> Frames = 0;
};

DynamicVoiceMicrophone::DynamicVoiceMicrophone(IVoiceSessionManager& voice) : _voice(voice) {}

DynamicVoiceMicrophone::~DynamicVoiceMicrophone() {
  GiveCaptureBack();
}

float DynamicVoiceMicrophone::Loudness() const {
  return _take ? _take->Meter.Loudness() : 0;
}

std::shared_ptr<AudioClip> DynamicVoiceMicrophone::RecordingClip() const {
  return _take ? _take->Clip : nullptr;
}

Task<bool> DynamicVoiceMicrophone::StartAsync(int maximumLengthInSeconds, CancelToken token) {
  if (const auto source = _voice.CurrentFloatAudioPusher(); source && _voice.CurrentVoiceFloat()) {
    _take = std::make_shared<Take>(*source, maximumLengthInSeconds);
    source->SetCallback([take = _take](std::span<const float> block) { take->Write(block); });
  } else if (const auto source = _voice.CurrentShortAudioPusher();
             source && _voice.CurrentVoiceShort()) {
    _take = std::make_shared<Take>(*source, maximumLengthInSeconds);
    source->SetCallback([take = _take](std::span<const std::int16_t> block) {
      // A Take stores floats only, so short samples are converted first.
      std::vector<float> converted(block.size());
      std::ranges::transform(block, converted.begin(), ToFloatSample);
      take->Write(converted);
    });
  } else {
    co_return false;
  }
  _lender = _voice.Recorder();
  _isRecording = true;
  // The flag is already set during this wait, so End or the destructor still gives the capture
  // back if the wait is canceled.
  co_await NextFrame(token);
  co_return true;
}

void DynamicVoiceMicrophone::GiveCaptureBack() {
  // Clearing the flag in the same step keeps the destructor from restarting the recorder again
  // after End.
  if (std::exchange(_isRecording, false) && _lender) _lender->RestartRecording();
}

std::shared_ptr<AudioClip> DynamicVoiceMicrophone::End() {
  GiveCaptureBack();
  // An empty or full clip is returned as it is, and the take stays. A partly filled one is cut: 3
  // seconds of a possible 10 at 48000 give 144000 frames.
  if (!_take || _take->Frames < 1 || _take->Frames == _take->Clip->Frames()) return RecordingClip();
  RecordData data = GetRecordData();
  _take.reset();
  return std::make_shared<AudioClip>("Microphone", std::move(data.Samples), data.Channels,
                                     data.SampleRate);
}

RecordData DynamicVoiceMicrophone::GetRecordData() const {
  if (!_take) return {};
  const AudioClip& clip = *_take->Clip;
  RecordData data{std::vector<float>(_take->Frames * clip.Channels()), clip.Rate(),
                  clip.Channels()};
  clip.Read(data.Samples);
  return data;
}

}  // namespace Zorvan
