/*
 * Supplies the mixer that turns the weights of this track's clips into the scene's live emote
 * switch; it needs neither graph nor owner.
 */
#include "app/emote/live/LiveEmoteActivationTrack.h"

#include "app/emote/live/LiveEmoteActivationMixerBehaviour.h"

namespace Zorvan {

std::shared_ptr<PlayableBehaviour> LiveEmoteActivationTrack::CreateTrackMixer(PlayableGraph&,
                                                                              SceneObject&) const {
  return std::make_shared<LiveEmoteActivationMixerBehaviour>();
}

}  // namespace Zorvan
