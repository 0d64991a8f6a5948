#pragma once

#include <map>
#include <memory>
#include <span>

#include "app/masterdata/SoundData.h"
#include "engine/core/Subscription.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;
class AudioSource;
class SoundSettings;
struct SoundAsset;

// Plays one channel on one source, as loud as the channel's settings and the app's rate say.
class SoundPlayer {
 public:
  virtual ~SoundPlayer() = default;

  // The token is that of the owner's life; the settings live as long.
  void Init(std::shared_ptr<AudioSource> audioSource, SoundSettings& settings, CancelToken token);
  virtual void Dispose();

  // On top of the setting.
  void SetForceMute(bool isMuted);
  bool IsMute() const;
  void OnVolumeAdjustmentRateChanged(float rate);
  const std::shared_ptr<AudioSource>& Source() const { return _source; }

 protected:
  // The addresses of sounds that come with the app, as "sounds/<file name>".
  virtual std::span<const std::string_view> ResourceAssetKeys() const { return {}; }

  // What was asked for earlier and is still loading does not sound any more.
  Task<> PlayAsync(SoundData data, float volume, bool isOneShot);
  Task<> PlayOneShotAsync(SoundData data, float volume);
  // What sounds goes on, but nothing follows it.
  void CancelPending();
  void StopAudioSource();
  // Holds also for a sound that is still loading.
  void SetPaused(bool isPaused);
  Task<> FadeInAsync(float volume, float duration, CancelToken token);
  Task<> FadeOutAsync(float duration, CancelToken token);

  float ChannelVolume() const;
  // Without the app's rate; during a fade, where that leads.
  float Level() const { return _fades > 0 ? _fadeTarget : _level; }
  void SetLevel(float level);
  const CancelToken& OwnerToken() const { return _ownerToken; }

 private:
  void UpdateMute();
  void PlayAudioClipInternal(std::shared_ptr<AudioClip> clip, float volume, bool isOneShot);
  Task<> PlaySoundAssetAsync(std::shared_ptr<SoundAsset> asset, float volume, CancelToken token);
  Task<> FadeAsync(float from, float to, float duration, CancelToken token);
  std::shared_ptr<AudioClip> BuiltInClip(const std::string& address);

  std::shared_ptr<AudioSource> _source;
  SoundSettings* _settings = nullptr;
  CancelToken _ownerToken;
  SubscriptionBag _subscriptions;
  // Ends with what the source plays.
  CancelSource _play;
  std::map<std::string, std::shared_ptr<AudioClip>> _builtInClips;
  float _volumeAdjustmentRate = 1;
  float _level = 0;
  float _fadeTarget = 0;
  int _fades = 0;
  bool _isPaused = false;
  bool _forceMute = false;
};

}  // namespace Zorvan
