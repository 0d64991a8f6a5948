#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/audio/AudioSource.h"
#include "engine/core/Component.h"
#include "engine/core/Tween.h"

namespace Zorvan {

class AudioClip;
struct SoundData;

// Plays music and sound effects by their keys in the master data, as loud as the user wants them.
// Nothing sounds before the master data is there.
class SoundManager : public Component {
 public:
  // Fades in over so many seconds. Music that plays already goes on unless a restart is enforced.
  void PlayBgm(std::string key, float transition = 0, bool enforceRestart = false,
               bool isOneShot = false);
  void StopBgm(float transition = 0);
  // Below 0: at the user's volume.
  void PlaySe(const std::string& key, float volume = -1);

 protected:
  void OnCreate() override;

 private:
  Task<> PlayBgmAsync(SoundData music, float transition, bool isOneShot);
  Task<> PlaySeAsync(SoundData sound, float volume);
  static Task<std::shared_ptr<AudioClip>> LoadAsync(std::string address, CancelToken token);

  std::shared_ptr<AudioSource> _bgmAudioSource;
  std::shared_ptr<AudioSource> _seAudioSource;
  // Effects are short and come often: they stay decoded.
  std::map<std::string, std::shared_ptr<AudioClip>> _effects;
  std::string _currentBgm;
  Tween _fade;
};

}  // namespace Zorvan
