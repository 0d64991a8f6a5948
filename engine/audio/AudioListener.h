#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// The ears: sounds with a place are heard from here. Of several, the one that was enabled last
// counts; without any, all sounds are plain. Left and right are the main camera's, so that what is
// seen on the left is heard there, also while the walker comes towards the camera.
class AudioListener : public Component {
 public:
  static AudioListener* Current();

 protected:
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override;
};

}  // namespace Zorvan
