/*
 * Blends numbers and colours of a renderer's materials from the clips of a track. On taking a
 * renderer, the mixer collects each name that a clip of the track sets and notes its own value in
 * each material. Each frame then mixes from these values, and they are written back when the
 * target changes or the graph stops.
 */
#include <map>

#include "engine/render/Renderer.h"
#include "engine/timeline/Playable.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/timeline/tracks/EngineTracks.h"
#include "engine/timeline/tracks/KeyedValue.h"

namespace Zorvan {

namespace {

struct MaterialClip : PlayableAsset {
  bool SetOther(const std::string& name, const std::string& text) override {
    KeyedValue value = KeyedValue::Parse(text);
    // Material names start with an underscore; other names, and text that is neither number nor
    // colour, are refused.
    if (!name.starts_with('_') || (!value.IsNumber() && !value.IsColor())) return false;
    Values.insert_or_assign(name, std::move(value));
    return true;
  }

  std::map<std::string, KeyedValue> Values;
};

// A number or a colour of one material; a number has four times the same.
struct MaterialValue {
  static MaterialValue Of(std::shared_ptr<Material> material, const std::string& name,
                          bool isColor) {
    // The own value is read before the pointer is moved into the result. A number fills all four
    // channels, so one Color::Lerp serves both kinds.
    const float number = isColor ? 0 : material->GetFloat(name);
    const Color own = isColor ? material->GetColor(name) : Color(number, number, number, number);
    return {std::move(material), name, isColor, own};
  }
  void Set(const Color& value) const {
    // All channels of a number are alike, so the red one gives it back.
    IsColor ? Owner->SetColor(Name, value) : Owner->SetFloat(Name, value.R);
  }

  std::shared_ptr<Material> Owner;
  std::string Name;
  bool IsColor;
  Color Own;
};

// The renderer looks as before wherever no clip counts, and after the run.
class MaterialMixer : public PlayableBehaviour {
 public:
  explicit MaterialMixer(const TimelineTrack& track) : _track(track) {}

  void ProcessFrame(const Playable& self, Object* target) override {
    const auto renderer = dynamic_cast<Renderer*>(target);
    if (renderer != _renderer) Take(renderer);
    // Values that no clip touches at the moment are written too, which brings them back to their
    // own once a clip has ended.
    for (const MaterialValue& value : _values) {
      Color mixed = value.Own;
      for (std::size_t i = 0; i < self.Inputs().size(); ++i) {
        const Playable& clip = self.Inputs()[i];
        const auto found = ValuesOf(i).find(value.Name);
        if (clip.Weight() <= 0 || found == ValuesOf(i).end()) continue;
        // From an own 1, a clip with 0 at weight 0.25 gives 0.75; the next clip mixes into that.
        mixed = Color::Lerp(mixed, At(found->second, clip), clip.Weight());
      }
      value.Set(mixed);
    }
  }

  void OnGraphStop(const Playable&) override { Take(nullptr); }

 private:
  static Color At(const KeyedValue& value, const Playable& clip) {
    if (value.IsColor()) {
      // Two seconds into a clip of 8 the gradient is read at 0.25.
      return value.Colors.Evaluate(static_cast<float>(clip.Time() / clip.Duration()));
    }
    const float number = value.Numbers.Evaluate(static_cast<float>(clip.Time()));
    return {number, number, number, number};
  }

  const std::map<std::string, KeyedValue>& ValuesOf(std::size_t clip) const {
    return static_cast<const MaterialClip&>(*_track.Clips[clip].Asset).Values;
  }

  void Take(Renderer* renderer) {
    // The former renderer gets its values back before the list is cleared, as the list is the one
    // record of them.
    for (const MaterialValue& value : _values) value.Set(value.Own);
    _values.clear();
    _renderer = renderer;
    if (!renderer) return;
    // The map holds each name once, however many clips set it, so its own value is noted once per
    // material. If clips differ in the kind of a name, the last one decides.
    std::map<std::string, bool> names;
    for (std::size_t i = 0; i < _track.Clips.size(); ++i) {
      for (const auto& [name, value] : ValuesOf(i)) names[name] = value.IsColor();
    }
    for (const std::shared_ptr<Material>& material : renderer->OwnMaterials()) {
      if (!material) continue;
      for (const auto& [name, isColor] : names) {
        _values.push_back(MaterialValue::Of(material, name, isColor));
      }
    }
  }

  const TimelineTrack& _track;
  Ref<Renderer> _renderer;
  std::vector<MaterialValue> _values;
};

class MaterialTrack : public TimelineTrackOf<Renderer> {
  std::shared_ptr<PlayableBehaviour> CreateTrackMixer(PlayableGraph&, SceneObject&) const override {
    return std::make_shared<MaterialMixer>(*this);
  }
  bool IsScript() const override { return false; }
};

}  // namespace

void AddMaterialTrack() {
  TimelineKinds::Add<MaterialTrack, MaterialClip>("material");
}

}  // namespace Zorvan
