#include "engine/audio/Resampler.h"

#include <speex/speex_resampler.h>

namespace Zorvan {

Resampler::Resampler(int fromRate, int toRate, int channels)
    : _ratio(static_cast<double>(toRate) / fromRate), _channels(channels) {
  if (fromRate == toRate) return;
  _state =
      speex_resampler_init(channels, fromRate, toRate, SPEEX_RESAMPLER_QUALITY_DESKTOP, nullptr);
  if (!_state) throw std::invalid_argument("can't convert between these sample rates");
}

Resampler::~Resampler() {
  if (_state) speex_resampler_destroy(static_cast<SpeexResamplerState*>(_state));
}

std::span<const float> Resampler::Convert(std::span<const float> samples) {
  if (!_state) return samples;
  auto frames = static_cast<spx_uint32_t>(samples.size() / _channels);
  auto made = static_cast<spx_uint32_t>(frames * _ratio) + 2;
  _converted.resize(static_cast<std::size_t>(made) * _channels);
  speex_resampler_process_interleaved_float(static_cast<SpeexResamplerState*>(_state),
                                            samples.data(), &frames, _converted.data(), &made);
  return std::span(_converted).first(static_cast<std::size_t>(made) * _channels);
}

}  // namespace Zorvan
