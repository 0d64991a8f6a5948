/*
 * Records one mono take into a clip of fixed length and cuts it to the time that has passed.
 * StartAsync waits for the first samples before it notes the start time; GetRecordData measures
 * from there, and End makes a clip of the result.
 */
#include "app/audio/recording/DynamicDeviceMicrophone.h"

#include "app/audio/AudioUtilities.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/MicrophoneRecording.h"
#include "engine/core/App.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

DynamicDeviceMicrophone::DynamicDeviceMicrophone() = default;
DynamicDeviceMicrophone::~DynamicDeviceMicrophone() = default;

float DynamicDeviceMicrophone::Loudness() const {
  constexpr int window = 128;
  const float level =
      _isRecording ? AudioUtilities::GetLoudness(*_clip, _recording->Position(), window) : 0;
  // A level of 0.05 shows as 0.5, and 0.1 or more fills the meter.
  return std::clamp(10 * level, 0.1f, 1.f);
}

Task<bool> DynamicDeviceMicrophone::StartAsync(int maximumLengthInSeconds, CancelToken token) {
  _isRecording = false;
  _recording = std::make_unique<MicrophoneRecording>(
      Platform::Current().Microphone(), maximumLengthInSeconds, SAMPLING_FREQUENCY, false);
  _clip = _recording->Clip();
  // The wait also ends when End drops the recording meanwhile, and the start then counts as
  // failed.
  co_await WaitUntil([this] { return !_recording || _recording->Position() > 0; }, token);
  _startTime = App::Current().Time().RealTime();
  _isRecording = _recording != nullptr;
  co_return _isRecording;
}

std::shared_ptr<AudioClip> DynamicDeviceMicrophone::End() {
  // A take that never began loses its clip here, so GetRecordData gives no samples and the result
  // is null.
  if (!std::exchange(_isRecording, false)) _clip.reset();
  _recording.reset();
  std::vector<float> samples = GetRecordData().Samples;
  if (_clip && std::ssize(samples) == _clip->Frames()) return _clip;
  _clip.reset();
  if (samples.empty()) return nullptr;
  return std::make_shared<AudioClip>("Microphone", std::move(samples), 1, SAMPLING_FREQUENCY);
}

RecordData DynamicDeviceMicrophone::GetRecordData() const {
  RecordData data{.SampleRate = SAMPLING_FREQUENCY, .Channels = 1};
  if (!_clip) return data;
  // Rounded to whole seconds: 2.4 seconds give 88,200 samples and 2.6 give 132,300, but no more
  // than the clip holds. Less than half a second gives none.
  const double seconds = std::nearbyint(App::Current().Time().RealTime() - _startTime);
  data.Samples.resize(
      static_cast<std::size_t>(std::min<double>(seconds * SAMPLING_FREQUENCY, _clip->Frames())));
  _clip->Read(data.Samples);
  return data;
}

}  // namespace Zorvan
