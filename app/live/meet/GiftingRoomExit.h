#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Beside a trigger: whoever walks into it leaves the gifting room. A gate below it tells where to.
class GiftingRoomExit : public Component {
 protected:
  void OnCreate() override;
  void OnFirstFrame() override;
};

}  // namespace Zorvan
