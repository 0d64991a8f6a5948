#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "engine/voice/VoiceInfo.h"

namespace Zorvan {

class RelayConnection;

// What the main thread sets while the capture thread sends.
struct VoiceSwitches {
  std::atomic<bool> IsTransmitting = false;
  std::atomic<std::uint8_t> Group = 0;
  std::atomic<int> BitRate = 24'000;
  std::atomic<float> Amplification = 1;
};

// Encodes the frames of one voice and sends those that are to be heard. Silence is not sent.
class VoiceSender {
 public:
  VoiceSender(VoiceInfo info, bool isSpeech, std::uint8_t stream,
              std::shared_ptr<const VoiceSwitches> switches,
              std::shared_ptr<RelayConnection> connection);
  ~VoiceSender();
  VoiceSender(const VoiceSender&) = delete;

  const VoiceInfo& Info() const { return _info; }
  float Amplification() const { return _switches->Amplification; }
  void Send(std::span<const float> frame);

 private:
  bool IsWorthSending(std::span<const float> frame);

  const VoiceInfo _info;
  const std::uint8_t _stream;
  const std::shared_ptr<const VoiceSwitches> _switches;
  const std::shared_ptr<RelayConnection> _connection;
  void* _encoder;
  int _bitRate = 0;
  int _framesToHold = 0;
  std::uint8_t _sequence = 0;
};

}  // namespace Zorvan
