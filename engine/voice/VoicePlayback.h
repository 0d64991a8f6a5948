#pragma once

#include <atomic>
#include <cstdint>
#include <mutex>
#include <vector>

#include "engine/audio/IAudioStream.h"
#include "engine/voice/JitterBuffer.h"
#include "engine/voice/VoiceInfo.h"
#include "engine/voice/VoiceLevel.h"

namespace Zorvan {

// A remote voice between the transport's thread, which brings its frames, and the sound thread,
// which decodes them as they are due. It goes on while the app runs no frames.
class VoicePlayback : public IAudioStream {
 public:
  struct Counts {
    std::int64_t Played = 0, Lost = 0;
  };

  explicit VoicePlayback(int channels);
  ~VoicePlayback() override;
  VoicePlayback(const VoicePlayback&) = delete;

  const VoiceInfo& Info() const { return _info; }
  // It has quiet passages, which speech has not.
  std::atomic<bool> IsMusic = false;
  void Put(std::uint8_t sequence, const std::string& sound);
  void AddTo(std::span<float> samples) override;
  // The frames that were played since the last call, one after the other, as they are heard.
  std::vector<float> TakeDecoded();
  Counts TakeCounts();

 private:
  void DecodeNext();

  const VoiceInfo _info;
  void* _decoder;
  std::vector<float> _frame;
  std::size_t _position;
  VoiceLevel _level;

  std::mutex _mutex;
  JitterBuffer _buffer;
  std::vector<float> _decoded;
  Counts _taken;
};

}  // namespace Zorvan
