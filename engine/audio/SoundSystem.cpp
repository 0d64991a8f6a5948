#include "engine/audio/SoundSystem.h"

#include <SDL.h>
#include <dlfcn.h>

namespace Zorvan {

namespace {

constexpr double RestartSeconds = 3;

// ALSA writes a line to standard error for every card that it looks for in vain. It is reached by
// name because only SDL links it, and not on every system.
void SilenceAlsa() {
  using Handler = void (*)(const char*, int, const char*, int, const char*, ...);
  struct Quiet {
    static void Ignore(const char*, int, const char*, int, const char*, ...) {}
  };
  if (void* setHandler = dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler")) {
    reinterpret_cast<int (*)(Handler)>(setHandler)(Quiet::Ignore);
  }
}

}  // namespace

bool OpenSoundSystem() {
  SilenceAlsa();
  return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
}

bool DeviceWatch::IsLost(std::uint32_t device, double seconds) {
  const bool isGone = device != 0 && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED;
  _goneSeconds = isGone ? _goneSeconds + seconds : 0;
  return _goneSeconds > RestartSeconds;
}

}  // namespace Zorvan
