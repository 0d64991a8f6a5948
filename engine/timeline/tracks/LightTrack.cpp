/*
 * Blends a light's tint, intensity and range from the clips of a track. When the mixer gets a
 * light it notes the light's own values, starts each frame from them and mixes in the clips by
 * weight. It writes the own values back when the target changes or the graph stops.
 */
#include "engine/render/Light.h"
#include "engine/timeline/Playable.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/timeline/tracks/EngineTracks.h"
#include "engine/timeline/tracks/KeyedValue.h"

namespace Zorvan {

namespace {

// What it doesn't name stays the light's own.
struct LightClip : PlayableAsset {
  // A known name with the wrong kind of value is refused as well: "0.5" is a number and so no
  // tint.
  bool SetOther(const std::string& name, const std::string& text) override {
    KeyedValue value = KeyedValue::Parse(text);
    if (name == "tint" && value.IsColor()) {
      Tint = std::move(value);
    } else if (name == "intensity" && value.IsNumber()) {
      Intensity = std::move(value);
    } else if (name == "range" && value.IsNumber()) {
      Range = std::move(value);
    } else {
      return false;
    }
    return true;
  }

  KeyedValue Tint, Intensity, Range;
};

// The light is as it was wherever no clip counts, and after the run.
class LightMixer : public PlayableBehaviour {
 public:
  explicit LightMixer(const TimelineTrack& track) : _track(track) {}

  void ProcessFrame(const Playable& self, Object* target) override {
    const auto light = dynamic_cast<Light*>(target);
    // This must come before the values are read below, as it puts the former light back and notes
    // those of the new one.
    if (light != _light) Take(light);
    if (!light) return;
    // Starting from the own values and not from the light's present ones keeps the blend from
    // piling up frame by frame.
    Color tint = _tint;
    float intensity = _intensity, range = _range;
    for (std::size_t i = 0; i < self.Inputs().size(); ++i) {
      const Playable& clip = self.Inputs()[i];
      if (clip.Weight() <= 0) continue;
      // Inputs and the track's clips share their order, so one index serves both.
      const auto& values = static_cast<const LightClip&>(*_track.Clips[i].Asset);
      const auto seconds = static_cast<float>(clip.Time());
      const auto mix = [&](float& own, const KeyedValue& value) {
        // Clips mix in one after another: from an own 2, a clip with 4 at weight 0.5 gives 3, and
        // a next one with 1 at weight 0.5 gives 2.
        if (value.IsNumber()) own += (value.Numbers.Evaluate(seconds) - own) * clip.Weight();
      };
      mix(intensity, values.Intensity);
      mix(range, values.Range);
      if (!values.Tint.IsColor()) continue;
      // Gradients run over the clip's whole length, so they take a share of it, while curves take
      // seconds.
      const auto share = static_cast<float>(clip.Time() / clip.Duration());
      tint = Color::Lerp(tint, values.Tint.Colors.Evaluate(share), clip.Weight());
    }
    light->Tint = tint;
    light->Intensity = intensity;
    light->Range = range;
  }

  void OnGraphStop(const Playable&) override { Take(nullptr); }

 private:
  void Take(Light* light) {
    if (_light) {
      _light->Tint = _tint;
      _light->Intensity = _intensity;
      _light->Range = _range;
    }
    _light = light;
    if (!light) return;
    _tint = light->Tint;
    _intensity = light->Intensity;
    _range = light->Range;
  }

  const TimelineTrack& _track;
  Ref<Light> _light;
  Color _tint;
  float _intensity = 0, _range = 0;
};

class LightTrack : public TimelineTrackOf<Light> {
  std::shared_ptr<PlayableBehaviour> CreateTrackMixer(PlayableGraph&, SceneObject&) const override {
    return std::make_shared<LightMixer>(*this);
  }
  bool IsScript() const override { return false; }
};

}  // namespace

void AddLightTrack() {
  TimelineKinds::Add<LightTrack, LightClip>("light");
}

}  // namespace Zorvan
