#include "engine/audio/SoundDevice.h"

#include <SDL.h>
#include <dlfcn.h>

namespace Zorvan {

namespace {

constexpr double SecondsBetweenTries = 3;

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

// The machine's sound system, which starts with its first user and ends with the last. Its list of
// devices holds for one start of the sound server, so nobody keeps it longer than a device.
bool OpenSystem() {
  SilenceAlsa();
  return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
}

void CloseSystem() {
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

}  // namespace

bool SoundDevice::IsPresent() const {
  if (!OpenSystem()) return false;
  const int count = SDL_GetNumAudioDevices(_kind == Kind::Microphone);
  CloseSystem();
  // Below 0 the system can't list them, but has a default.
  return count != 0;
}

// A sound server would then give what the loudspeaker plays.
bool SoundDevice::HasNoMicrophone() const {
  return _kind == Kind::Microphone && SDL_GetNumAudioDevices(1) == 0;
}

bool SoundDevice::Open(const SDL_AudioSpec& wanted) {
  Close();
  if (!OpenSystem()) return false;
  if (!HasNoMicrophone()) {
    _id = SDL_OpenAudioDevice(nullptr, _kind == Kind::Microphone, &wanted, nullptr, 0);
  }
  if (_id != 0) {
    // A sound server that is away comes back. Another way to the card would keep it from that.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());
  } else {
    CloseSystem();
  }
  return _id != 0;
}

void SoundDevice::Close() {
  if (_id == 0) return;
  SDL_CloseAudioDevice(_id);
  CloseSystem();
  _id = 0;
}

bool SoundDevice::IsDue(double seconds) {
  if (_id != 0 && (SDL_GetAudioDeviceStatus(_id) == SDL_AUDIO_STOPPED || HasNoMicrophone())) Close();
  _missingSeconds = _id != 0 ? 0 : _missingSeconds + seconds;
  if (_missingSeconds < SecondsBetweenTries) return false;
  _missingSeconds = 0;
  return true;
}

}  // namespace Zorvan
