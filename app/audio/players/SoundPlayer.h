#pragma once

#include <limits>
#include <map>
#include <memory>
#include <span>

#include "app/audio/SoundLevels.h"
#include "app/masterdata/SoundData.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioClip;
class AudioSource;
class SoundSettings;
struct SoundAsset;

// Plays one channel on one source, as loud as its kind of sound is.
class SoundPlayer {
 public:
  virtual ~SoundPlayer() = default;

  // The token is that of the owner's life; the settings live as long.
  void Init(std::shared_ptr<AudioSource> audioSource, SoundKind kind, SoundSettings& settings,
            CancelToken token);
  virtual void Dispose() { _play.Cancel(); }

  const std::shared_ptr<AudioSource>& Source() const { return _source; }

 protected:
  // The addresses of sounds that come with the app, as "sounds/<file name>".
  virtual std::span<const std::string_view> ResourceAssetKeys() const { return {}; }

  // What was asked for earlier and is still loading does not sound any more.
  Task<> PlayAsync(SoundData data, bool isOneShot);
  // One that has taken more seconds than this to load is not played.
  Task<> PlayOneShotAsync(SoundData data, float volume,
                          double latest = std::numeric_limits<double>::infinity());
  // What sounds goes on, but nothing follows it.
  void CancelPending();
  void StopAudioSource();
  // Holds for all that the source begins from then on.
  void SetPaused(bool isPaused) { _isPaused = isPaused; }
  // And for what sounds already.
  void ApplyPause();
  bool IsPaused() const { return _isPaused; }

  float ChannelVolume() const;
  const CancelToken& OwnerToken() const { return _ownerToken; }

 private:
  void PlayAudioClipInternal(std::shared_ptr<AudioClip> clip, bool isOneShot);
  Task<> PlaySoundAssetAsync(std::shared_ptr<SoundAsset> asset, CancelToken token);
  std::shared_ptr<AudioClip> BuiltInClip(const std::string& address);

  std::shared_ptr<AudioSource> _source;
  SoundSettings* _settings = nullptr;
  CancelToken _ownerToken;
  // Ends with what the source plays.
  CancelSource _play;
  std::map<std::string, std::shared_ptr<AudioClip>> _builtInClips;
  bool _isPaused = false;
};

}  // namespace Zorvan
