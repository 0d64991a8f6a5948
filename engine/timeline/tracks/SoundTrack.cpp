/*
 * Plays the sounds of a track's clips on an emitter and keeps them in step with the timeline. Each
 * frame in which the timeline moves on, the mixer picks one clip and compares the source's time
 * with the time it should have. It starts the sound again only if that is new, has stopped or is
 * too far off, and it silences the emitter when no clip has a sound or the behaviour pauses.
 */
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/timeline/PlayableGraph.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/timeline/tracks/EngineTracks.h"

namespace Zorvan {

namespace {

// A jump in a sound is heard, a small lag behind the picture is not noticed.
constexpr double MostLag = 0.12;

struct SoundClip : PlayableAsset {
  // What is left of the sound after its starting point.
  double NaturalLength() const override { return Sound ? Sound->Seconds() - From : 0; }

  std::shared_ptr<AudioClip> Sound;
  double From = 0;
  bool Loops = false;
};

// Keeps the emitter's sound at the timeline's time. Volume and mute belong to whoever has the
// emitter.
class SoundMixer : public PlayableBehaviour {
 public:
  SoundMixer(const PlayableGraph& graph, const TimelineTrack& track)
      : _graph(graph), _track(track) {}

  void ProcessFrame(const Playable& self, Object* target) override {
    const auto emitter = dynamic_cast<AudioEmitter*>(target);
    // The former emitter must fall silent before it is replaced, since Silence acts on the member.
    if (emitter != _emitter) Silence();
    _emitter = emitter;
    // An evaluation while the timeline stands still neither starts nor moves a sound.
    if (!emitter || !emitter->IsActiveAndEnabled() || !_graph.IsMovingOn()) return;
    // Of several the last one has the emitter.
    for (std::size_t i = self.Inputs().size(); i-- > 0;) {
      const Playable& clip = self.Inputs()[i];
      if (clip.Time() < 0 || clip.Time() >= clip.Duration()) continue;
      const auto& sound = static_cast<const SoundClip&>(*_track.Clips[i].Asset);
      // A clip without a sound is passed over, so an earlier one that overlaps it can be heard.
      if (sound.Sound) return Sound(sound, clip.Time() + sound.From);
    }
    Silence();
  }

  void OnBehaviourPause(const Playable&) override { Silence(); }

 private:
  void Sound(const SoundClip& sound, double at) {
    AudioSource& source = _emitter->Source();
    const double length = sound.Sound->Seconds();
    if (sound.Loops && length > 0) at = std::fmod(at, length);
    // After a pause the flag is down, so the sound counts as new and is set to the timeline's time
    // even if the source still has the clip.
    const bool isNew = !std::exchange(_isSounding, true) || source.Clip() != sound.Sound;
    // It ends by itself, perhaps a little early.
    if (at > length - MostLag && !isNew && !sound.Loops) return;
    double lag = std::abs(source.Time() - at);
    // In a loop the distance may lead across the seam: with a length of 10, a source at 9.95 and a
    // target of 0.03 are 0.08 apart, not 9.92.
    if (sound.Loops) lag = std::min(lag, length - lag);
    if (!isNew && source.IsPlaying() && lag <= MostLag) return;
    source.Stop();
    // A clip may last longer than its sound; then what played before is stopped and nothing
    // follows.
    if (at >= length) return;
    source.SetClip(sound.Sound);
    source.SetLoop(sound.Loops);
    source.SetTime(at);
    source.Play();
  }

  void Silence() {
    // The flag keeps the mixer from stopping a source that it has not started itself.
    if (std::exchange(_isSounding, false) && _emitter) _emitter->Source().Stop();
  }

  const PlayableGraph& _graph;
  const TimelineTrack& _track;
  Ref<AudioEmitter> _emitter;
  bool _isSounding = false;
};

class SoundTrack : public TimelineTrackOf<AudioEmitter> {
  std::shared_ptr<PlayableBehaviour> CreateTrackMixer(PlayableGraph& graph,
                                                      SceneObject&) const override {
    return std::make_shared<SoundMixer>(graph, *this);
  }
  bool IsScript() const override { return false; }
};

}  // namespace

void AddSoundTrack() {
  TimelineKinds::Add<SoundTrack, SoundClip>("sound")
      .Field("sound", &SoundClip::Sound)
      .Field("from", &SoundClip::From)
      .Field("loop", &SoundClip::Loops);
}

}  // namespace Zorvan
