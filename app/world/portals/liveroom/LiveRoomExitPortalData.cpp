/*
 * Describes the way out of a live room. Place, radius and asset come from the exit fields of the
 * room's record, while target and state are set in the constructor. Refresh sets nothing but the
 * label.
 */
#include "app/world/portals/liveroom/LiveRoomExitPortalData.h"

#include "app/core/Constants.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"

namespace Zorvan {

using Room = MasterLiveRoomExtensions;

LiveRoomExitPortalData::LiveRoomExitPortalData(const Zorvan::MasterLiveRoom* room)
    : LiveRoomPortalData(room) {
  DestinationMasterArea = Room::GetEntrancePortalArea(*room);
  PortalState.Set(State::Exit);
  InitWarpData(room->EntrancePortalAreaId, Room::ExitPortalDestinationSpawnPoint(*room));
}

Vector3 LiveRoomExitPortalData::Position() const {
  return Room::ExitPortalWorldPosition(*MasterLiveRoom);
}

Quaternion LiveRoomExitPortalData::Rotation() const {
  return Room::ExitPortalWorldRotation(*MasterLiveRoom);
}

float LiveRoomExitPortalData::PortalRadius() const {
  return MasterLiveRoom->ExitPortalRadius / Constants::MasterDataUnit;
}

std::string LiveRoomExitPortalData::PortalAssetId() const {
  return MasterLiveRoom->ExitPortalAssetId;
}

void LiveRoomExitPortalData::Refresh() {
  // Looked up anew on each call, since the controller calls Refresh through its language
  // subscription.
  PortalLabel.Set(Room::LocalizedExitPortalText(*MasterLiveRoom));
}

}  // namespace Zorvan
