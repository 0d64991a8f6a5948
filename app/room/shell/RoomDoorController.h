#pragma once

#include "engine/core/Stream.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

// The way out of a room, beside a trigger.
class RoomDoorController : public Component, public ITriggerListener {
 public:
  // Whatever enters, the floor too.
  Subject<Collider*> OnEnterDoor;

  void OnTriggerEnter(Collider& other) override { OnEnterDoor.Publish(&other); }
};

}  // namespace Zorvan
