#pragma once

// The kinds of tracks that a timeline's file may name, each with its kind of clips.
//
//   class RainTrack : public TimelineTrackOf<Weather> { … CreateTrackMixer … };
//   struct RainClip : PlayableAsset { float Strength = 1; … CreatePlayable … };
//   TimelineKinds::Add<RainTrack, RainClip>("rain").Field("strength", &RainClip::Strength);
//
//   rain Showers target=sky
//     clip at=10 length=5 strength=0.5

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Fields.h"
#include "engine/timeline/TimelineAsset.h"

namespace Zorvan {

class TimelineKinds {
 public:
  struct Kind {
    std::shared_ptr<TimelineTrack> (*MakeTrack)();
    std::shared_ptr<PlayableAsset> (*MakeClip)();
    // The clip as the class that the fields are of.
    void* (*Cast)(PlayableAsset& clip);
    std::shared_ptr<const FieldTable> ClipFields;
  };

  // For the current app. A later kind of the same name wins.
  template <class TTrack, class TClip>
  static Fields<TClip> Add(std::string name) {
    const Fields<TClip> fields;
    Current()._byName.insert_or_assign(
        std::move(name),
        Kind{[]() -> std::shared_ptr<TimelineTrack> { return std::make_shared<TTrack>(); },
             []() -> std::shared_ptr<PlayableAsset> { return std::make_shared<TClip>(); },
             [](PlayableAsset& clip) -> void* { return static_cast<TClip*>(&clip); },
             fields.Table()});
    return fields;
  }

  // Those of the engine are always there.
  static const Kind* Find(std::string_view name);

 private:
  static TimelineKinds& Current();

  std::map<std::string, Kind, std::less<>> _byName;
  bool _hasEngineKinds = false;
};

}  // namespace Zorvan
