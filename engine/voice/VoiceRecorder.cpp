/*
 * Starts and stops the user's outgoing voice as the settings and the session allow. Settings in
 * _switches are shared with the sender and change under a running voice; the others go through
 * Change, which ends the voice so that OnEachFrame starts a new one. Start picks the source, and
 * StartWith builds the voice for its sample type, announces it and connects the two.
 */
#include "engine/voice/VoiceRecorder.h"

#include "engine/platform/Platform.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/voice/IVoiceCreatedListener.h"
#include "engine/voice/MicrophoneCapture.h"
#include "engine/voice/OutgoingVoice.h"
#include "engine/voice/SessionVoiceClient.h"
#include "engine/voice/VoiceMicAmplifier.h"
#include "engine/voice/VoiceSender.h"

namespace Zorvan {

namespace {

constexpr int LeastBitRate = 6'000;
constexpr int MostBitRate = 128'000;
// The sampling rates that Opus supports.
constexpr std::array SamplingRates = {8'000, 12'000, 16'000, 24'000, 48'000};

}  // namespace

VoiceRecorder::VoiceRecorder() : _switches(std::make_shared<VoiceSwitches>()) {}

VoiceRecorder::~VoiceRecorder() = default;

template <class T>
void VoiceRecorder::Change(T& setting, T value) {
  // Setting the same value again doesn't interrupt the voice.
  if (std::exchange(setting, value) != value) RestartRecording();
}

void VoiceRecorder::SetRecordingEnabled(bool isEnabled) {
  Change(_isRecordingEnabled, isEnabled);
}

void VoiceRecorder::SetTransmitEnabled(bool isEnabled) {
  _switches->IsTransmitting = isEnabled;
}

int VoiceRecorder::BitRate() const {
  return _switches->BitRate;
}

void VoiceRecorder::SetBitRate(int bitsPerSecond) {
  _switches->BitRate = std::clamp(bitsPerSecond, LeastBitRate, MostBitRate);
}

std::uint8_t VoiceRecorder::InterestGroup() const {
  return _switches->Group;
}

void VoiceRecorder::SetInterestGroup(std::uint8_t group) {
  _switches->Group = group;
}

void VoiceRecorder::SetMicrophone(MicrophoneKind kind) {
  Change(_microphone, kind);
}

void VoiceRecorder::SetInputSource(std::shared_ptr<AudioSourceDescription> source) {
  Change(_inputSource, std::move(source));
}

void VoiceRecorder::SetSamplingRate(int rate) {
  // A refused rate throws before anything changes, so a running voice goes on.
  if (!std::ranges::count(SamplingRates, rate)) {
    throw std::invalid_argument("a voice can't have the rate " + std::to_string(rate));
  }
  Change(_samplingRate, rate);
}

void VoiceRecorder::SetUserData(std::uint32_t userData) {
  Change(_userData, userData);
}

void VoiceRecorder::RestartRecording() {
  // Lets OnEachFrame start anew, if recording is still enabled.
  _hasTried = false;
  if (_capture) std::exchange(_capture, nullptr)->Stop();
  if (!_voice) return;
  // An input source of the app's own keeps its callback to this voice. Once stopped, the voice
  // ignores the blocks that still come from there.
  std::exchange(_voice, nullptr)->Stop();
  if (!IsDestroyed()) GetInParents<SessionRunner>()->Send(Messages::VoiceEnded{});
}

void VoiceRecorder::OnEachFrame() {
  const VoiceMicAmplifier* amplifier = Get<VoiceMicAmplifier>();
  // Copied in each frame, so a new factor needs no restart.
  _switches->Amplification = amplifier ? amplifier->AmplificationFactor : 1;
  if (!_isRecordingEnabled || _hasTried) return;
  SessionVoiceClient* client = GetInParents<SessionVoiceClient>();
  if (client && client->IsJoined()) Start(*client->Get<SessionRunner>());
}

void VoiceRecorder::Start(SessionRunner& runner) {
  // Set before anything can fail: a source with an error is not tried again in each frame, but
  // after the next restart.
  _hasTried = true;
  if (!_inputSource) {
    _capture = std::make_shared<MicrophoneCapture>(Platform::Current(),
                                                   _microphone == MicrophoneKind::Native);
  }
  const std::shared_ptr<AudioSourceDescription> source = _inputSource ? _inputSource : _capture;
  if (!source->Error().empty()) return;
  // A source that pushes neither floats nor shorts gets no voice.
  if (!StartWith<float>(runner, source)) StartWith<std::int16_t>(runner, source);
}

template <class TSample>
bool VoiceRecorder::StartWith(SessionRunner& runner,
                              const std::shared_ptr<AudioSourceDescription>& source) {
  auto* pusher = dynamic_cast<AudioPushSource<TSample>*>(source.get());
  if (!pusher) return false;
  // The voice has the recorder's rate but the source's channels; the source's own rate goes to the
  // voice for resampling.
  const VoiceInfo info{_samplingRate, source->Channels()};
  const bool isSpeech = !_inputSource && _microphone == MicrophoneKind::Native;
  const auto voice = std::make_shared<OutgoingVoice<TSample>>(
      source->SamplingRate(),
      std::make_unique<VoiceSender>(info, isSpeech, ++_stream, _switches, runner.Connection()));
  _voice = voice;
  runner.Send(Messages::VoiceBegan{
      .Stream = _stream, .IsStereo = info.Channels == 2, .UserData = _userData});
  for (auto* listener : Owner()->AllInChildren<IVoiceCreatedListener>(true)) {
    listener->OnVoiceCreated(voice, source);
  }
  // Comes last, because blocks may flow from here on: by now the voice is announced and the
  // listeners have added their processors. The callback shares ownership, so the voice lives as
  // long as the source may push to it.
  pusher->SetCallback([voice](std::span<const TSample> block) { voice->Push(block); });
  return true;
}

}  // namespace Zorvan
