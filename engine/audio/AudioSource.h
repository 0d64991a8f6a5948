#pragma once

#include <memory>

namespace Zorvan {

class AudioClip;
class AudioMixer;

// One place from which sound comes. Made by the mixer; it falls silent when it is dropped.
class AudioSource {
 public:
  ~AudioSource();

  // Changing the clip stops the old one.
  void SetClip(std::shared_ptr<AudioClip> clip);
  std::shared_ptr<AudioClip> Clip() const;

  // Above 1 amplifies.
  void SetVolume(float volume);
  float Volume() const;
  // A muted source plays on unheard.
  void SetMute(bool isMuted);
  bool IsMuted() const;
  void SetLoop(bool isLooping);
  bool IsLooping() const;

  // Starts the clip, from the position that was set while it did not play; goes on after Pause;
  // starts over when it plays already.
  void Play();
  void Pause();
  void Unpause();
  // Silences the clip and the one-shots; the position returns to 0.
  void Stop();

  // Plays over whatever else the source plays, at its volume times the scale.
  void PlayOneShot(std::shared_ptr<AudioClip> clip, float scale = 1);

  // From the call of Play on to the clip's natural end, and during one-shots; not while paused.
  bool IsPlaying() const;

  // In seconds and in frames of the clip; 0 after the natural end.
  double Time() const;
  void SetTime(double seconds);
  int Position() const;
  void SetPosition(int frame);

 private:
  friend class AudioMixer;
  struct State;

  explicit AudioSource(std::shared_ptr<State> state);

  std::shared_ptr<State> _state;
};

}  // namespace Zorvan
