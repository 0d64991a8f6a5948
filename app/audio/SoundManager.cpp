/*
 * Plays the app's music, ambience, effects and spoken lines, with one player and one audio source
 * for each. OnCreate prepares settings and players and then hands the manager to SoundLevels,
 * which sets the volumes from there on. Music and ambience of an area are tied to the life of the
 * object that asked for them, and a newer area takes over from an older one.
 */
#include "app/audio/SoundManager.h"

#include <algorithm>
#include <cmath>

#include "app/core/MainSystem.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/SoundTables.h"
#include "app/user/AvatarDataExtension.h"
#include "app/user/SignedIn.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceAudioFocus.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr float FadeSeconds = 1;
// With the usual settings people who speak are at some -20 LUFS, spoken lines a little below, and the
// music 10 dB below them: heard, and never in the way.
constexpr float MusicTrim = 1.5f, AmbienceTrim = 1.5f, LinesTrim = 1.6f;

std::optional<AvatarPartBgm> WornMusic() {
  const auto& avatar = SignedIn::Character().Avatar;
  return avatar ? AvatarDataExtension::TryGetValidAvatarPartBgm(*avatar) : std::nullopt;
}

}  // namespace

SoundManager& SoundManager::Current() {
  return *MainSystem::Instance()->Sound;
}

void SoundManager::OnCreate() {
  const auto start = [this](SoundPlayer& player, SoundKind kind, SoundSettings& settings,
                            float trim) {
    // The settings are prepared before the player gets them, and before SoundLevels reads their
    // levels.
    settings.Init();
    const auto source = Platform::Current().Audio().CreateSource();
    source->SetTrim(trim);
    player.Init(source, kind, settings, LifeToken());
  };
  start(_bgmPlayer, SoundKind::Music, BgmSettings, MusicTrim);
  start(_sePlayer, SoundKind::Effects, SeSettings, 1);
  start(_ambientPlayer, SoundKind::Ambience, AmbientSettings, AmbienceTrim);
  start(_voicePlayer, SoundKind::Lines, VoiceSettings, LinesTrim);
  // Media has no player here: its sources are made elsewhere and join through
  // RegisterMediaAudioSource.
  MediaSettings.Init();
  // Comes last, when the settings above have been initialised, because SoundLevels works with
  // their levels.
  SoundLevels::Current().Follow(*this);
}

void SoundManager::PlaySe(const std::string& key, float volume) {
  volume < 0 ? _sePlayer.Play(key) : _sePlayer.Play(key, volume);
}

void SoundManager::SetForceMuteSePlayer(bool isMuted) {
  // The new silence begins before the old one is let go. Muting twice takes the count from 1 to 2
  // and back to 1, so no sound slips through between.
  _effectsSilence = isMuted ? SoundSilence({SoundKind::Effects}) : SoundSilence();
}

bool SoundManager::IsMuteSePlayer() const {
  return !SeSettings.IsOn.Value() || SoundLevels::Current().IsSilent(SoundKind::Effects);
}

void SoundManager::RegisterMediaAudioSource(const std::shared_ptr<AudioSource>& audioSource) {
  audioSource->SetGroup(SoundLevels::Current()[SoundKind::Media]);
}

void SoundManager::UnregisterMediaAudioSource(const std::shared_ptr<AudioSource>& audioSource) {
  // A new group with the present volume cuts the tie to the shared one, so later changes to the
  // media volume don't reach this source.
  audioSource->SetGroup(AudioGroup(SoundLevels::Current()[SoundKind::Media].Volume()));
}

void SoundManager::PlayVoice(const std::string& key) {
  _voicePlayer.Stop();
  _voicePlayer.Play(key);
}

void SoundManager::PlayAreaSounds(SceneObject* holder, const std::string& bgmKey,
                                  const std::string& ambientKey) {
  // The wait for worn music hangs on two lives, the holder's and the manager's, and a newer area
  // restarts it through the same _areaSounds.
  PlayAreaSoundsAsync(bgmKey, ambientKey, Restart(_areaSounds, {holder->LifeToken(), LifeToken()}))
      .Forget();

  // The number is taken now, not when the holder goes. If area 1 is followed by area 2, the count
  // is 2; the first holder's end then compares 2 with 1 and stops nothing. The Ref covers a
  // manager that has gone before the holder.
  holder->LifeToken().OnCancel([sound = Ref(this), area = ++_areaCount] {
    // A holder that goes late must not silence the next area.
    if (!sound || sound->_areaCount != area) return;
    sound->StopBgm();
    sound->StopAmbient();
  });
}

Task<> SoundManager::PlayAreaSoundsAsync(std::string bgmKey, std::string ambientKey,
                                         CancelToken token) {
  // Where there is no music one listens to something else: a song, a show, a film.
  if (const auto worn = bgmKey.empty() ? std::nullopt : WornMusic()) {
    co_await PlayAvatarPartBgmAsync(*worn, bgmKey, token);
  } else {
    PlayBgm(bgmKey, FadeSeconds);
  }
  PlayAmbient(ambientKey, FadeSeconds);
}

Task<> SoundManager::PlayAvatarPartBgmAsync(AvatarPartBgm avatarPartBgm, std::string alternativeBgm,
                                            CancelToken token) {
  PlayBgm(avatarPartBgm.MasterBgm->Key.Str(), FadeSeconds);
  // The end is compared with the server's time, not with the device's clock.
  co_await WaitUntil([end = avatarPartBgm.ExpireTime] { return ServerDateTime::Now() >= end; },
                     token);
  PlayBgm(alternativeBgm, FadeSeconds);
}

float SoundManager::Pa01ToDb(float pa01) {
  // A factor of 1 gives 0 dB, 0.1 gives -20 and 0.0001 gives -80. The lower bound keeps 0 away
  // from the logarithm, which would be minus infinity.
  return 20 * std::log10(std::clamp(pa01, 0.0001f, 1.f));
}

void SoundManager::OnAppFocused(bool focused) {
  DeviceAudioFocus& focus = *Platform::Current().Device().AudioFocus;
  if (focused) {
    focus.RequestFocus();
  } else if (focus.IsHeld()) {
    focus.ReleaseFocus();
  }
}

void SoundManager::OnDestroyed() {
  _bgmPlayer.Dispose();
  _sePlayer.Dispose();
  _ambientPlayer.Dispose();
  _voicePlayer.Dispose();
}

}  // namespace Zorvan
