#pragma once

#include <utility>

#include "engine/core/Component.h"

namespace Zorvan {

class LiveCharacter;

// Says whose capsule the camera has entered.
class LiveCharacterCameraTrigger : public Component {
 public:
  Ref<Zorvan::LiveCharacter> LiveCharacter;

  void Init(Ref<Zorvan::LiveCharacter> liveCharacter) { LiveCharacter = std::move(liveCharacter); }
};

}  // namespace Zorvan
