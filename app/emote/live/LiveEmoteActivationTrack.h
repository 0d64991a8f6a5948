#pragma once

#include "app/emote/live/ILiveScene.h"
#include "engine/timeline/Playable.h"
#include "engine/timeline/TimelineAsset.h"

namespace Zorvan {

// A clip is there, and that is all that it does.
class LiveEmoteActivationBehaviour : public PlayableBehaviour {};

struct LiveEmoteActivationClip : PlayableAsset {
  std::shared_ptr<PlayableBehaviour> CreatePlayable(PlayableGraph&, SceneObject&) const override {
    return std::make_shared<LiveEmoteActivationBehaviour>(Template);
  }

  LiveEmoteActivationBehaviour Template;
};

// Lets the audience answer the show while one of its clips runs:
//   liveEmote CallAndResponse
//     clip at=42 length=12
class LiveEmoteActivationTrack : public TimelineTrackOf<ILiveScene> {
 public:
  std::shared_ptr<PlayableBehaviour> CreateTrackMixer(PlayableGraph& graph,
                                                      SceneObject& owner) const override;
};

}  // namespace Zorvan
