/*
 * Switches live emotes on while the weights of the track's clips add up to more than zero, and off
 * otherwise; a target that is no ILiveScene is left alone.
 */
#include "app/emote/live/LiveEmoteActivationMixerBehaviour.h"

#include "app/emote/live/ILiveScene.h"
#include "engine/core/Object.h"

namespace Zorvan {

void LiveEmoteActivationMixerBehaviour::ProcessFrame(const Playable& self, Object* target) {
  const auto scene = dynamic_cast<ILiveScene*>(target);
  if (!scene) return;
  float weight = 0;
  for (const Playable& clip : self.Inputs()) weight += clip.Weight();
  scene->LiveRealtimeParams().SetEnableLiveEmote(weight > 0);
}

}  // namespace Zorvan
