#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// The ears: sounds with a place are heard from here. Of several, the one that was enabled last
// counts; without any, all sounds are plain.
class AudioListener : public Component {
 public:
  static AudioListener* Current();

 protected:
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override;
};

}  // namespace Zorvan
