#include "engine/audio/SoundDevice.h"

#include <SDL.h>
#include <dlfcn.h>

#include <string>
#include <utility>

namespace Zorvan {

namespace {

constexpr double SecondsBetweenTries = 3;

// Which of the sound systems that this program has had is the present one.
int Systems = 1;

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

SoundDevice::~SoundDevice() {
  Close();
  if (_system == Systems) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool SoundDevice::HasSystem() {
  if (_system == Systems) return true;
  SilenceAlsa();
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
  _id = 0;
  _system = Systems;
  return true;
}

void SoundDevice::EndSystem() {
  // While the server is away, another kind of system would take its place.
  if (const char* kind = SDL_GetCurrentAudioDriver()) {
    SDL_SetHint(SDL_HINT_AUDIODRIVER, std::string(kind).c_str());
  }
  ++Systems;
  while (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool SoundDevice::IsOpen() const { return _id != 0 && _system == Systems; }

// Below 0 the system can't list them, but has a default.
bool SoundDevice::IsPresent() {
  return HasSystem() && SDL_GetNumAudioDevices(_kind == Kind::Microphone) != 0;
}

bool SoundDevice::Open(const SDL_AudioSpec& wanted) {
  Close();
  const bool isMicrophone = _kind == Kind::Microphone;
  // In place of a missing microphone a sound server gives what the loudspeaker plays.
  if (!HasSystem() || (isMicrophone && !IsPresent())) return false;
  _id = SDL_OpenAudioDevice(nullptr, isMicrophone, &wanted, nullptr, 0);
  return IsOpen();
}

void SoundDevice::Close() {
  if (IsOpen()) SDL_CloseAudioDevice(std::exchange(_id, 0));
}

bool SoundDevice::IsDue(double seconds) {
  const bool hasEnded = IsOpen() && SDL_GetAudioDeviceStatus(_id) == SDL_AUDIO_STOPPED;
  if (hasEnded && _kind == Kind::Loudspeaker) EndSystem();
  if (hasEnded || (IsOpen() && _kind == Kind::Microphone && !IsPresent())) Close();
  _missingSeconds = IsOpen() ? 0 : _missingSeconds + seconds;
  if (_missingSeconds < SecondsBetweenTries) return false;
  _missingSeconds = 0;
  return true;
}

}  // namespace Zorvan
