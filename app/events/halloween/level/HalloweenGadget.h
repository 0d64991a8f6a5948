#pragma once

#include "engine/core/SceneObject.h"

namespace Zorvan {

// The cleaner on a player's back.
class HalloweenGadget : public Component {
 public:
  void PlayInhaleDust();
  void PlayInhaleDustSound();
  void PlayInhaleDustFx(bool active);
  void PlayFightOff();
  void PlayFightOffSound();
  void PlayFightOffFx(bool active);
  // Back to rest at once; what it was about to take stays.
  void PlayDefault();
};

}  // namespace Zorvan
