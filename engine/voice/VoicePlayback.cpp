/*
 * Decodes a remote voice at the pace at which the sound thread asks for samples. Put stores
 * packets from the transport's thread; AddTo plays _frame and calls DecodeNext when it is used up.
 * The mutex guards _buffer, _decoded and _taken, while the decoder, _frame, _position and _level
 * belong to the sound thread and need no lock.
 */
#include "engine/voice/VoicePlayback.h"

#include <opus.h>

#include "engine/audio/AudioMixer.h"

namespace Zorvan {

namespace {

// Half a second at 50 frames per second.
constexpr std::size_t MostWaitingFrames = 25;

}  // namespace

VoicePlayback::VoicePlayback(int channels)
    : _info{AudioMixer::Rate, channels},
      _decoder(opus_decoder_create(_info.SamplingRate, channels, nullptr)),
      _frame(_info.FrameSize()),
      _position(_frame.size()) {
  if (!_decoder) throw std::bad_alloc();
}

VoicePlayback::~VoicePlayback() {
  opus_decoder_destroy(static_cast<OpusDecoder*>(_decoder));
}

void VoicePlayback::Put(std::uint8_t sequence, const std::string& sound) {
  const std::lock_guard lock(_mutex);
  _buffer.Put(sequence, sound);
}

void VoicePlayback::AddTo(std::span<float> samples) {
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
    if (_position == _frame.size()) DecodeNext();
    samples[i] += _frame[_position];
    // For mono this is the same sample again, for stereo the right one. Both are added, not
    // assigned, so that other streams in the block remain.
    samples[i + 1] += _frame[_position + _info.Channels - 1];
    _position += _info.Channels;
  }
}

std::vector<float> VoicePlayback::TakeDecoded() {
  const std::lock_guard lock(_mutex);
  return std::exchange(_decoded, {});
}

VoicePlayback::Counts VoicePlayback::TakeCounts() {
  const std::lock_guard lock(_mutex);
  const Counts before = std::exchange(_taken, {_buffer.FramesPlayed(), _buffer.FramesLost()});
  // If 100 frames were played by the last call and 120 by now, this gives 20.
  return {_taken.Played - before.Played, _taken.Lost - before.Lost};
}

void VoicePlayback::DecodeNext() {
  using Kind = JitterBuffer::Turn::Kind;
  std::unique_lock lock(_mutex);
  const JitterBuffer::Turn turn = _buffer.Next();
  // Decoding runs without the lock, so it doesn't hold up Put.
  lock.unlock();
  _position = 0;
  std::ranges::fill(_frame, 0);
  if (turn.What == Kind::Silence) return;
  // Without bytes Opus carries on what it played last; a frame that it refuses stays silent.
  const auto* sound = reinterpret_cast<const unsigned char*>(turn.Sound.data());
  if (opus_decode_float(static_cast<OpusDecoder*>(_decoder), turn.Sound.empty() ? nullptr : sound,
                        static_cast<opus_int32>(turn.Sound.size()), _frame.data(),
                        _info.FrameSize() / _info.Channels, turn.What == Kind::Recover) < 0) {
    return;
  }
  for (float& sample : _frame) sample = std::isfinite(sample) ? std::clamp(sample, -1.f, 1.f) : 0;
  _level.Run(_frame, IsMusic);
  lock.lock();
  // When nobody collects the frames, the whole backlog goes at once, not just its oldest frame.
  if (_decoded.size() >= MostWaitingFrames * _frame.size()) _decoded.clear();
  _decoded.insert(_decoded.end(), _frame.begin(), _frame.end());
}

}  // namespace Zorvan
