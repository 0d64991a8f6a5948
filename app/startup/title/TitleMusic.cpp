/*
 * Plays one fixed track through the sound manager, fading it in over a second and ending it
 * without a fade.
 */
#include "app/startup/title/TitleMusic.h"

#include "app/audio/SoundManager.h"

namespace Zorvan::TitleMusic {

namespace {
constexpr const char* Key = "bgm/0037_BGM_Title_Login.mp3";
constexpr float FadeSeconds = 1;
}  // namespace

void Play(bool enforceRestart) {
  SoundManager::Current().PlayBgm(Key, FadeSeconds, enforceRestart);
}

void Stop() {
  SoundManager::Current().StopBgm();
}

}  // namespace Zorvan::TitleMusic
