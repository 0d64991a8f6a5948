#pragma once

#include <cstdint>

struct SDL_AudioSpec;

namespace Zorvan {

// The machine's default loudspeaker or microphone, as it is at the moment. It can be pulled out, its
// sound server can start anew, and one that was missing can be plugged in.
class SoundDevice {
 public:
  enum class Kind { Loudspeaker, Microphone };

  explicit SoundDevice(Kind kind) : _kind(kind) {}
  ~SoundDevice();
  SoundDevice(const SoundDevice&) = delete;

  // Looks again each time.
  bool IsPresent();
  bool IsOpen() const;
  // For SDL's functions.
  std::uint32_t Id() const { return _id; }

  // It begins paused.
  bool Open(const SDL_AudioSpec& wanted);
  void Close();
  // Once per frame while it is wanted open, with the time that has passed. Closes a device that has
  // ended, and says every few seconds that it is time to try again.
  bool IsDue(double seconds);

 private:
  // The machine's sound system, which all devices share.
  bool HasSystem();
  // A sound server that ends takes along what SDL knows of its devices: nothing that is plugged in
  // later would be found.
  static void EndSystem();

  const Kind _kind;
  // The one that the device belongs to.
  int _system = 0;
  std::uint32_t _id = 0;
  double _missingSeconds = 0;
};

}  // namespace Zorvan
