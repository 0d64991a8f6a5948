#pragma once

#include <cstdint>

namespace Zorvan {

enum class AudioFocusRequest : std::int32_t { Failed = 0, Granted = 1, Delayed = 2 };

// The right to sound, for which the other apps of a phone fall silent.
class DeviceAudioFocus {
 public:
  virtual ~DeviceAudioFocus() = default;

  virtual AudioFocusRequest RequestFocus() {
    _isHeld = true;
    return AudioFocusRequest::Granted;
  }
  virtual void ReleaseFocus() { _isHeld = false; }
  bool IsHeld() const { return _isHeld; }

 private:
  bool _isHeld = false;
};

}  // namespace Zorvan
