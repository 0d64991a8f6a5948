#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// On the object of something that is placed in a room.
class RoomItemController : public Component {};

template <class T>
class RoomItemControllerOf : public RoomItemController {
 public:
  // A copy of what it was placed from.
  T RoomItemData;
};

}  // namespace Zorvan
