/*
 * Registers the riddle host's two components under text names, the form in which object
 * descriptions ask for them.
 */
#include "app/events/riddle/host/RiddleHostFeature.h"

#include "app/events/riddle/host/RiddleDisplayController.h"
#include "app/events/riddle/host/RiddleRoomItemPovCameraSetting.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddRiddleHostFeature() {
  ComponentKinds::Add<RiddleDisplayController>("RiddleDisplayController");
  ComponentKinds::Add<RiddleRoomItemPovCameraSetting>("RiddleRoomItemPovCameraSetting");
}

}  // namespace Zorvan
