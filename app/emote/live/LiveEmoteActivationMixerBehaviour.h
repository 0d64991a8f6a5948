#pragma once

#include "engine/timeline/Playable.h"

namespace Zorvan {

// After the run the switch keeps its last value.
class LiveEmoteActivationMixerBehaviour : public PlayableBehaviour {
 public:
  void ProcessFrame(const Playable& self, Object* target) override;
};

}  // namespace Zorvan
