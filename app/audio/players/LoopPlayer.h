#pragma once

#include <optional>

#include "app/audio/players/SoundPlayer.h"

namespace Zorvan {

// A channel that plays one thing at a time, with fades. Transitions are seconds; 0 is a cut.
class LoopPlayer : public SoundPlayer {
 public:
  // What plays already goes on unless a restart is enforced. An unknown key changes nothing.
  void Play(const std::string& key, float transition, bool enforceRestart, bool isOneShot);
  // Never so short that it clicks.
  void Stop(float transition);
  // What plays, and what comes meanwhile, waits until the player goes on.
  void Pause(float transition) { PauseAsync(transition).Forget(); }
  void Resume(float transition);
  void Dispose() override;

  // Empty while nothing plays.
  const std::string& CurrentKey() const { return _currentKey; }

 protected:
  virtual std::optional<SoundData> Find(const std::string& key) const = 0;

 private:
  void FadeIn(float transition, float from = 0);
  // Ends as cancelled when something else is wanted meanwhile.
  Task<> FadeOutAsync(float transition);
  Task<> StopAsync(float transition);
  Task<> PauseAsync(float transition);

  std::string _currentKey;
  SoundData _current;
  // Of the full volume, on top of the kind's.
  float _share = 1;
  CancelSource _fadeOut;
};

class BgmPlayer : public LoopPlayer {
 protected:
  std::optional<SoundData> Find(const std::string& key) const override;
  std::span<const std::string_view> ResourceAssetKeys() const override;
};

class AmbientPlayer : public LoopPlayer {
 protected:
  std::optional<SoundData> Find(const std::string& key) const override;
};

}  // namespace Zorvan
