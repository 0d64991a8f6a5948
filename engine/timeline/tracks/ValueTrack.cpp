/*
 * Lets timeline clips set component values by name, as text. SetOther fills each clip's list of
 * component, name and value; during play ValueMixer asks TextAt for the text at the clip's moment,
 * and Set gives it to the first matching field or element that accepts it. Nothing is blended:
 * where two running clips set the same value, the later one in the track wins.
 */
#include <charconv>

#include "engine/scene/ComponentKinds.h"
#include "engine/timeline/Playable.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/timeline/tracks/EngineTracks.h"
#include "engine/timeline/tracks/KeyedValue.h"

namespace Zorvan {

namespace {

// A value that a scene's file could set too, by its component and name.
struct ComponentValue {
  std::string Component, Name;
  KeyedValue Value;
};

struct ValueClip : PlayableAsset {
  // Splits at the first dot only: "Image.Look.Width" gives component "Image" and name
  // "Look.Width". A name without a dot is refused.
  bool SetOther(const std::string& name, const std::string& text) override {
    const std::size_t dot = name.find('.');
    if (dot == name.npos) return false;
    Values.push_back({name.substr(0, dot), name.substr(dot + 1), KeyedValue::Parse(text)});
    return true;
  }

  std::vector<ComponentValue> Values;
};

std::string AsText(std::initializer_list<float> numbers) {
  std::string text;
  for (const float number : numbers) {
    char digits[32];
    const char* end = std::to_chars(digits, std::end(digits), number).ptr;
    if (!text.empty()) text += ',';
    text.append(digits, end - digits);
  }
  return text;
}

// With two keys or more a number is read at the clip's time, a colour at the fraction of the clip
// that has passed: 1 of 4 reads at 0.25. With fewer keys the text goes on as it was written.
std::string TextAt(const KeyedValue& value, const Playable& clip) {
  if (value.IsNumber() && value.Numbers.Keys.size() > 1) {
    return AsText({value.Numbers.Evaluate(static_cast<float>(clip.Time()))});
  }
  if (!value.IsColor() || value.Colors.Keys.size() < 2) return value.Text;
  const Color color = value.Colors.Evaluate(static_cast<float>(clip.Time() / clip.Duration()));
  return AsText({color.R, color.G, color.B, color.A});
}

// Fields are tried before elements, and a refusal moves on to the next candidate, so any of
// several components of the same kind may take the text. An unknown kind ends in the error.
void Set(SceneObject& object, const ComponentValue& value, std::string_view text) {
  const ComponentKinds::Kind* kind = ComponentKinds::Find(value.Component);
  for (Component* component : object.Components()) {
    void* target = kind ? kind->Cast(component) : nullptr;
    if (!target) continue;
    for (const FieldTable::Entry& entry : kind->Table->Entries) {
      if (entry.Read && entry.Name == value.Name && entry.Read(target, text, nullptr)) return;
    }
    for (ElementBase* element : component->Elements()) {
      if (element->Name() == value.Name && element->SetValue(text)) return;
    }
  }
  throw TemplateError("\"" + object.Name() + "\" has no " + value.Component + " whose \"" +
                      value.Name + "\" can be \"" + std::string(text) + "\"");
}

// Sets the values of whatever components its object has. They stay as the clips leave them.
class ValueMixer : public PlayableBehaviour {
 public:
  explicit ValueMixer(const TimelineTrack& track) : _track(track) {}

  void ProcessFrame(const Playable& self, Object* target) override {
    const auto object = dynamic_cast<SceneObject*>(target);
    if (!object || _isFaulty) return;
    // A fault is told once, not in every frame.
    _isFaulty = true;
    for (std::size_t i = 0; i < self.Inputs().size(); ++i) {
      const Playable& clip = self.Inputs()[i];
      if (clip.Weight() <= 0) continue;
      // Inputs and the track's clips share their index. The cast holds because the track is
      // registered together with ValueClip.
      for (const ComponentValue& value :
           static_cast<const ValueClip&>(*_track.Clips[i].Asset).Values) {
        Set(*object, value, TextAt(value.Value, clip));
      }
    }
    // Reached only when no Set has thrown; otherwise the flag stays up and later frames do
    // nothing.
    _isFaulty = false;
  }

 private:
  const TimelineTrack& _track;
  bool _isFaulty = false;
};

class ValueTrack : public TimelineTrackOf<SceneObject> {
  std::shared_ptr<PlayableBehaviour> CreateTrackMixer(PlayableGraph&, SceneObject&) const override {
    return std::make_shared<ValueMixer>(*this);
  }
  bool IsScript() const override { return false; }
};

}  // namespace

void AddValueTrack() {
  TimelineKinds::Add<ValueTrack, ValueClip>("values");
}

}  // namespace Zorvan
