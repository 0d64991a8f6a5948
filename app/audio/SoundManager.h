#pragma once

#include "app/audio/SoundSilence.h"
#include "app/audio/players/LoopPlayer.h"
#include "app/audio/players/SePlayer.h"
#include "app/audio/players/VoicePlayer.h"
#include "app/audio/settings/VolumeAdjustmentSetting.h"
#include "app/user/AvatarPartBgm.h"
#include "engine/core/Component.h"

namespace Zorvan {

// Plays music, ambient sound, effects and spoken lines by their keys in the master data, as loud as
// SoundLevels says. Nothing sounds before the master data is there. Transitions are seconds.
//   SoundManager::Current().PlayBgm("Plaza", 1);
class SoundManager : public Component {
 public:
  static SoundManager& Current();

  BgmSoundSettings BgmSettings;
  SeSoundSettings SeSettings;
  AmbientSoundSetting AmbientSettings;
  VoiceSoundSettings VoiceSettings;
  MediaSoundSettings MediaSettings;
  Zorvan::VolumeAdjustmentSetting& VolumeAdjustmentSetting =
      Zorvan::VolumeAdjustmentSetting::Current();
  // How loud the app's own sounds are, in all.
  ObservableValue<float>& VolumeAdjustmentRate = VolumeAdjustmentSetting.VolumeAdjustmentRate();

  // Music that plays already goes on unless a restart is enforced.
  void PlayBgm(const std::string& key, float transition = 0, bool enforceRestart = false,
               bool isOneShot = false) {
    _bgmPlayer.Play(key, transition, enforceRestart, isOneShot);
  }
  void StopBgm(float transition = 0) { _bgmPlayer.Stop(transition); }
  // Whoever pauses it lets it go on.
  void PauseBgm(float transition = 0) { _bgmPlayer.Pause(transition); }
  void ResumeBgm(float transition = 0) { _bgmPlayer.Resume(transition); }
  const LoopPlayer& Bgm() const { return _bgmPlayer; }

  void PlayAmbient(const std::string& key, float transition = 0, bool enforceRestart = false,
                   bool isOneShot = false) {
    _ambientPlayer.Play(key, transition, enforceRestart, isOneShot);
  }
  void StopAmbient(float transition = 0) { _ambientPlayer.Stop(transition); }
  void PauseAmbient(float transition = 0) { _ambientPlayer.Pause(transition); }
  void ResumeAmbient(float transition = 0) { _ambientPlayer.Resume(transition); }
  const LoopPlayer& Ambient() const { return _ambientPlayer; }

  // Below 0: at the user's volume.
  void PlaySe(const std::string& key, float volume = -1);
  // On top of the setting.
  void SetForceMuteSePlayer(bool isMuted);
  bool IsMuteSePlayer() const;

  // The line before it stops in any case.
  void PlayVoice(const std::string& key);
  void StopVoice() { _voicePlayer.Stop(); }
  bool IsVoiceHeard(const std::string& key) const { return _voicePlayer.IsPlaying(key); }
  // On a slow line it may take its time.
  bool IsVoiceLoading(const std::string& key) const { return _voicePlayer.IsLoading(key); }

  void RegisterMediaAudioSource(const std::shared_ptr<AudioSource>& audioSource);
  // The source stays as loud as it is.
  void UnregisterMediaAudioSource(const std::shared_ptr<AudioSource>& audioSource);

  // Until the holder goes. Music that the user's avatar wears comes first, while it lasts.
  void PlayAreaSounds(SceneObject* holder, const std::string& bgmKey,
                      const std::string& ambientKey);
  // The part's music while it lasts, then the other one.
  Task<> PlayAvatarPartBgmAsync(AvatarPartBgm avatarPartBgm, std::string alternativeBgm,
                                CancelToken token);

  // From a factor to decibels, -80 to 0.
  static float Pa01ToDb(float pa01);

 protected:
  void OnCreate() override;
  void OnAppFocused(bool focused) override;
  void OnDestroyed() override;

 private:
  Task<> PlayAreaSoundsAsync(std::string bgmKey, std::string ambientKey, CancelToken token);

  BgmPlayer _bgmPlayer;
  SePlayer _sePlayer;
  AmbientPlayer _ambientPlayer;
  VoicePlayer _voicePlayer;
  SoundSilence _effectsSilence;
  // Ends with the sounds of the area that asked last.
  CancelSource _areaSounds;
  int _areaCount = 0;
};

}  // namespace Zorvan
