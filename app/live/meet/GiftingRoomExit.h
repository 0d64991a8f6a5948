#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Beside a trigger: whoever walks into it leaves the gifting room.
class GiftingRoomExit : public Component {
 protected:
  void OnCreate() override;
};

}  // namespace Zorvan
