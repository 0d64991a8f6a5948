#pragma once

#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "engine/audio/AudioMixer.h"

namespace Zorvan {

// A clip on its way through the mixer.
struct AudioVoice {
  std::shared_ptr<AudioClip> Clip;
  // In frames of the clip.
  double Position = 0;
  float Scale = 1;
  bool IsLooping = false;
  bool IsPlaying = false;
  bool IsPaused = false;

  bool IsHeard() const { return IsPlaying && !IsPaused; }

  // Adds the next frames to left and right samples; the volume glides from one value to the other.
  void AddTo(std::span<float> samples, float fromVolume, float toVolume,
             std::vector<float>& scratch) const;
  // Goes on by frames of the mixer. At its natural end the voice no longer plays and stands at 0.
  void Move(double frames);

 private:
  void Fetch(std::span<float> samples, int frame) const;
};

// What the sound device's thread sees of a source; guarded by the mixer's mutex.
struct AudioSource::State {
  explicit State(std::shared_ptr<AudioMixer::Shared> mixer) : Mixer(std::move(mixer)) {}

  void Mix(std::span<float> samples);
  void Move(double frames);

  const std::shared_ptr<AudioMixer::Shared> Mixer;
  AudioVoice Main;
  std::vector<AudioVoice> OneShots;
  float Volume = 1;
  bool IsMuted = false;

 private:
  // Where the last block left the volume. A source that was silent starts at its full volume, one
  // that sounds glides there, because a jump can be heard as a click.
  float _lastVolume = 0;
  bool _wasHeard = false;
  std::vector<float> _scratch;
};

struct AudioMixer::Shared {
  std::mutex Mutex;
  std::vector<AudioSource::State*> Sources;
};

}  // namespace Zorvan
