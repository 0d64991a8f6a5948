#pragma once

#include <cstdint>

namespace Zorvan {

// Starts the machine's sound system for one more user, who ends it with SDL_QuitSubSystem. False
// where there is none.
bool OpenSoundSystem();

// Notices that a device has ended: it was pulled out, or its sound server starts anew. It says so
// only when that has had the time to.
class DeviceWatch {
 public:
  // Once per frame, with the time that has passed. The device is to be opened again then.
  bool IsLost(std::uint32_t device, double seconds);

 private:
  double _goneSeconds = 0;
};

}  // namespace Zorvan
