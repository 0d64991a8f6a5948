#include "app/audio/MusicPause.h"

#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

// One film may begin before the last has ended.
struct Pauses {
  int Music = 0, Ambience = 0;
};
const AppStatic<Pauses> PausesThatHold;

}  // namespace

MusicPause::MusicPause(Options options) : _options(options) {
  ++PausesThatHold->Music;
  SoundManager::Current().PauseBgm();
  if (!_options.HasAmbience) return;
  ++PausesThatHold->Ambience;
  SoundManager::Current().PauseAmbient();
}

MusicPause::~MusicPause() {
  // Not any more in an app that closes.
  if (!MainSystem::IsInstance() || !MainSystem::Instance()->Sound) return;
  SoundManager& sound = SoundManager::Current();
  if (--PausesThatHold->Music == 0) sound.ResumeBgm(_options.FadeIn);
  if (_options.HasAmbience && --PausesThatHold->Ambience == 0) sound.ResumeAmbient(_options.FadeIn);
}

}  // namespace Zorvan
