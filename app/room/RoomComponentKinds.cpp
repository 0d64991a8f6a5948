/*
 * Registers the component types of rooms, from shell to furniture, with ComponentKinds under a
 * name for each.
 */
#include "app/room/RoomFeature.h"
#include "app/room/furniture/InteriorClockAnalog.h"
#include "app/room/furniture/InteriorClockDigital.h"
#include "app/room/furniture/InteriorGlass.h"
#include "app/room/furniture/RoomPhotoItemController.h"
#include "app/room/myroom/DeliveryCatController.h"
#include "app/room/shell/LiverCustomRoomAssetController.h"
#include "app/room/shell/RoomDoorController.h"
#include "app/room/shell/RoomExteriorController.h"
#include "app/room/shell/RoomLightingController.h"
#include "app/room/shell/RoomMeshRendererController.h"
#include "app/room/shell/RoomSpawnPoint.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

// AddRoomFeature calls this before it registers the room scenes. The names are plain strings:
// renaming a class does not change its key, and editing a string does. A new room component needs
// its own entry here.
void AddRoomKinds() {
  ComponentKinds::Add<RoomMeshRendererController>("RoomMeshRendererController");
  ComponentKinds::Add<RoomLightingController>("RoomLightingController");
  ComponentKinds::Add<RoomDoorController>("RoomDoorController");
  ComponentKinds::Add<RoomSpawnPoint>("RoomSpawnPoint");
  ComponentKinds::Add<RoomExteriorController>("RoomExteriorController");
  ComponentKinds::Add<LiverCustomRoomAssetController>("LiverCustomRoomAssetController");
  ComponentKinds::Add<InteriorGlass>("InteriorGlass");
  ComponentKinds::Add<InteriorClockAnalog>("InteriorClockAnalog");
  ComponentKinds::Add<InteriorClockDigital>("InteriorClockDigital");
  ComponentKinds::Add<RoomPhotoItemController>("RoomPhotoItemController");
  // This one registers through its own method, so its name is not to be found in this list.
  DeliveryCatController::AddKind();
}

}  // namespace Zorvan
