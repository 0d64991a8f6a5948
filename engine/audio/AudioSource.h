#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <span>

#include "engine/audio/AudioGroup.h"
#include "engine/audio/DistanceCurve.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class AudioClip;
class AudioMixer;
class IAudioStream;

// One place from which sound comes. Made by the mixer; it falls silent when it is dropped.
class AudioSource : public std::enable_shared_from_this<AudioSource> {
 public:
  ~AudioSource();

  // Changing the clip stops the old one.
  void SetClip(std::shared_ptr<AudioClip> clip);
  std::shared_ptr<AudioClip> Clip() const;

  // Above 1 amplifies. With some seconds it fades there, by the time for which the source is heard:
  // however long a frame takes, and whenever its clip has loaded.
  void SetVolume(float volume, double seconds = 0);
  float Volume() const;
  // Its volume counts too. Whatever is in no other group belongs to the mixer's own.
  void SetGroup(AudioGroup group);
  // How loud it is now, with its group; 0 while muted.
  float Level() const;
  // Levels one kind of sound against the others, whatever volume the user gives it.
  void SetTrim(float trim);
  // A muted source plays on unheard.
  void SetMute(bool isMuted);
  bool IsMuted() const;
  void SetLoop(bool isLooping);
  bool IsLooping() const;

  // Starts the clip, from the position that was set while it did not play; goes on after Pause;
  // starts over when it plays already. What is cut off by this or the others, or because the source
  // goes, dies away within a moment, as a jump to silence clicks.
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

  // A film's sound. Like a stream it plays beside the clip, whatever Play and Stop say; none ends
  // it.
  void PlayTrack(std::shared_ptr<AudioClip> track, double seconds = 0, float speed = 1);
  // How far it is; none when it doesn't play.
  std::optional<double> TrackTime() const;

  // Plays beside the clip until it is replaced, whatever Play and Stop say; none ends it.
  void SetStream(std::shared_ptr<IAudioStream> stream);

  // Where the sound comes from, in the world; an AudioEmitter keeps it up to date.
  void SetPlace(Vector3 place);
  void SetMaxDistance(float distance);
  float MaxDistance() const;
  // The volume over the distance.
  void SetRolloffCurve(DistanceCurve curve);
  DistanceCurve RolloffCurve() const;
  // How much the place counts: at 0, as it begins, the sound is plain; at 1 it has a direction and
  // follows the roll-off.
  void SetSpatialBlendCurve(DistanceCurve curve);
  DistanceCurve SpatialBlendCurve() const;
  // The same at every distance.
  void SetSpatialBlend(float blend) { SetSpatialBlendCurve({{{0, blend}}}); }

  // A filter sees and may change every block, also a silent one, before volume, mute and place:
  // left and right samples in turn, on the sound thread. It must not call into any source. The
  // number takes it back.
  int AddFilter(std::function<void(std::span<float> samples)> filter);
  void RemoveFilter(int id);

 private:
  friend class AudioMixer;
  struct State;

  explicit AudioSource(std::shared_ptr<State> state);

  std::shared_ptr<State> _state;
};

}  // namespace Zorvan
