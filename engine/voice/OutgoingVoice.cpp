/*
 * Turns a source's blocks of any length into frames of one fixed size. Push converts to float,
 * Take resamples, amplifies and limits, and each full frame goes through Process to the sender.
 * One mutex is held all the way, so a processor that calls Stop or AddPostProcessor on its own
 * voice would lock itself out.
 */
#include "engine/voice/OutgoingVoice.h"

#include "engine/voice/Samples.h"
#include "engine/voice/VoiceSender.h"

namespace Zorvan {

namespace {

float ToFloat(float sample) {
  return sample;
}

float ToFloat(std::int16_t sample) {
  return ToFloatSample(sample);
}

}  // namespace

OutgoingVoiceBase::OutgoingVoiceBase(int sourceRate, std::unique_ptr<VoiceSender> sender)
    : _info(sender->Info()),
      _sender(std::move(sender)),
      _resampler(sourceRate, _info.SamplingRate, _info.Channels) {}

OutgoingVoiceBase::~OutgoingVoiceBase() = default;

void OutgoingVoiceBase::Stop() {
  const std::lock_guard lock(_mutex);
  _sender.reset();
}

void OutgoingVoiceBase::Take(std::span<const float> block) {
  if (!_sender) return;
  const float amplification = _sender->Amplification();
  const std::span<const float> samples = _resampler.Convert(block);
  _amplified.assign(samples.begin(), samples.end());
  for (float& sample : _amplified) sample *= amplification;
  _limiter.Run(_amplified);
  for (const float sample : _amplified) {
    _frame.push_back(std::clamp(sample, -1.f, 1.f));
    // What doesn't fill a frame waits for the next block: at 48,000 Hz mono, two blocks of 512
    // give one frame of 960 and leave 64.
    if (std::ssize(_frame) < _info.FrameSize()) continue;
    Process(_frame);
    _sender->Send(_frame);
    _frame.clear();
  }
}

template <class TSample>
void OutgoingVoice<TSample>::AddPostProcessor(std::shared_ptr<IVoiceProcessor<TSample>> processor) {
  const std::lock_guard lock(_mutex);
  _processors.push_back(std::move(processor));
}

template <class TSample>
void OutgoingVoice<TSample>::Push(std::span<const TSample> block) {
  const std::lock_guard lock(_mutex);
  _block.resize(block.size());
  std::ranges::transform(block, _block.begin(), [](TSample sample) { return ToFloat(sample); });
  Take(_block);
}

template <class TSample>
void OutgoingVoice<TSample>::Process(std::span<float> frame) {
  // Without processors a voice of shorts is spared the rounding to 16 bits and back.
  if (_processors.empty()) return;
  _frame.resize(frame.size());
  if constexpr (std::is_same_v<TSample, float>) {
    std::ranges::copy(frame, _frame.begin());
  } else {
    std::ranges::transform(frame, _frame.begin(), ToShortSample);
  }
  std::span<TSample> passed = _frame;
  // Each processor gets what the one before returned, which may lie in memory other than _frame.
  for (const auto& processor : _processors) passed = processor->Process(passed);
  for (std::size_t i = 0; i < frame.size(); ++i) {
    // A result that is too short is filled up with silence, and one that is too long is cut, so
    // the sender gets a full frame.
    frame[i] = i < passed.size() ? ToFloat(passed[i]) : 0;
  }
}

// The members are defined in this file, so other sample types would not link.
template class OutgoingVoice<float>;
template class OutgoingVoice<std::int16_t>;

}  // namespace Zorvan
