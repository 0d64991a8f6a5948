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
  float Speed = 1;
  bool IsLooping = false;
  bool IsPlaying = false;
  bool IsPaused = false;

  bool IsHeard() const { return IsPlaying && !IsPaused; }

  // Adds the next frames to left and right samples.
  void AddTo(std::span<float> samples, std::vector<float>& scratch) const;
  // Goes on by frames of the mixer. At its natural end the voice no longer plays and stands at 0.
  void Move(double frames);

 private:
  // In frames of the clip for one of the mixer.
  double Step() const;
  void Fetch(std::span<float> samples, int frame) const;
};

struct StereoGains {
  float Left = 0, Right = 0;
  // How far the two sides are folded into one point.
  float Fold = 0;

  bool IsSilent() const { return Left == 0 && Right == 0; }
  StereoGains Times(float factor) const { return {Left * factor, Right * factor, Fold}; }
};

// What was cut off, for the moment in which it dies away. What loops, such as music, takes longer.
class CutVoice {
 public:
  CutVoice(AudioVoice voice, StereoGains gains)
      : _voice(std::move(voice)),
        _gains(gains),
        _frames(AudioMixer::Rate * (_voice.IsLooping ? 0.3f : 0.025f)) {}

  void Mix(std::span<float> samples);
  bool IsOver() const { return _framesLeft <= 0 || !_voice.IsPlaying; }

 private:
  AudioVoice _voice;
  StereoGains _gains;
  float _frames;
  float _framesLeft = _frames;
};

// What the sound device's thread sees of a source; guarded by the mixer's mutex.
struct AudioSource::State {
  explicit State(std::shared_ptr<AudioMixer::Shared> mixer) : Mixer(std::move(mixer)) {}

  void Mix(std::span<float> samples);
  void Move(double frames);
  void FadeTo(float volume, double seconds);
  // Before a voice stops or is replaced in the middle.
  void CutOff(const AudioVoice& voice);
  void CutOffClips();
  float Level() const { return IsMuted ? 0 : Volume * Group.Volume(); }
  bool IsHeard() const;
  // It has work that can't be skipped.
  bool IsLive() const { return Stream || !Filters.IsEmpty(); }

  const std::shared_ptr<AudioMixer::Shared> Mixer;
  AudioVoice Main;
  std::vector<AudioVoice> OneShots;
  AudioVoice Track;
  AudioGroup Group;
  float Volume = 1;
  float Trim = 1;
  bool IsMuted = false;
  std::shared_ptr<IAudioStream> Stream;
  AudioTaps<float> Filters;
  Vector3 Place;
  float MaxDistance = 500;
  DistanceCurve Rolloff{{{0, 1}, {0.002f, 1}, {1, 0}}};
  DistanceCurve SpatialBlend{{{0, 0}}};

 private:
  StereoGains CurrentGains() const;
  void Render(std::size_t count);

  // Where the last block left the volume. A source that was silent starts at its full volume, one
  // that sounds glides there, because a jump can be heard as a click.
  StereoGains _lastGains;
  bool _wasHeard = false;
  // Where the volume fades to, and by how much in a frame.
  float _wantedVolume = 1, _fadeStep = 0;
  std::vector<float> _block, _scratch;
};

struct AudioMixer::Shared {
  std::mutex Mutex;
  std::vector<AudioSource::State*> Sources;
  std::vector<CutVoice> CutVoices;
  AudioGroup Others;
  std::optional<AudioMixer::Ears> Ears;
};

}  // namespace Zorvan
