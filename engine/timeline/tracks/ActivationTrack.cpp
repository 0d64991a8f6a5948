/*
 * Switches a scene object on while a clip of its track runs and off otherwise. The mixer decides
 * this anew in each frame from the clips' times, so it keeps no state.
 */
#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/timeline/Playable.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/timeline/tracks/EngineTracks.h"

namespace Zorvan {

namespace {

// Its object shows during the clips, and only then.
class ActivationMixer : public PlayableBehaviour {
  void ProcessFrame(const Playable& self, Object* target) override {
    const auto object = dynamic_cast<SceneObject*>(target);
    if (!object) return;
    object->SetActive(std::ranges::any_of(self.Inputs(), [](const Playable& clip) {
      // The end is exclusive: a clip of 5 seconds counts at 0 and at 4.9, but not at 5.
      return clip.Time() >= 0 && clip.Time() < clip.Duration();
    }));
  }
};

class ActivationTrack : public TimelineTrackOf<SceneObject> {
  std::shared_ptr<PlayableBehaviour> CreateTrackMixer(PlayableGraph&, SceneObject&) const override {
    return std::make_shared<ActivationMixer>();
  }
  bool IsScript() const override { return false; }
};

}  // namespace

void AddActivationTrack() {
  TimelineKinds::Add<ActivationTrack, PlayableAsset>("activation");
}

}  // namespace Zorvan
