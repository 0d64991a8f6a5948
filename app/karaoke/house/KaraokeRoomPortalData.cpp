/*
 * Decides whether a karaoke room's door is open, full or shut, from its warp target and the shared
 * member list. OnPlaced registers the door for that list and refreshes it on every new one.
 */
#include "app/karaoke/house/KaraokeRoomPortalData.h"

#include "app/core/MainSystem.h"
#include "app/karaoke/house/KaraokeRoomMemberManager.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/world/portals/area/AreaPortalController.h"

namespace Zorvan {

std::int32_t KaraokeRoomPortalData::KaraokeRoomId() const {
  return _masterKaraokeRoom.Id;
}

std::string KaraokeRoomPortalData::PortalLabel() const {
  return MasterAreaPortalExtensions::LocalizedDestinationAreaName(*MasterAreaPortal).Str();
}

AreaPortalData::PortalState KaraokeRoomPortalData::CalculatePortalState() {
  const auto target = WarpParamsBuilder::TryBuildWarpParam(MasterAreaPortal->SpawnPointId);
  const auto* members =
      MainSystem::Instance()->KaraokeRoomMemberManager->TryGetRoomMembers(KaraokeRoomId());
  // Cleared before the early returns, so a shut or full door keeps no old target.
  ClearWarpParam();
  if (!target || !members) return PortalState::Close;
  // With a limit of 8, the eighth guest makes it full. A list still empty before the first answer
  // counts as nobody inside.
  if (std::ssize(*members) >= DestinationMasterArea->ParticipaintLimit)
    return PortalState::FullParticipant;
  SetTarget(target);
  return PortalState::Open;
}

void KaraokeRoomPortalData::OnPlaced(AreaPortalController& door) {
  KaraokeRoomMemberManager& rooms = *MainSystem::Instance()->KaraokeRoomMemberManager;
  const std::int32_t roomId = KaraokeRoomId();
  rooms.RegisterRoom(roomId).MembersObservable().Subscribe(&door, [this] { Refresh(); });
  // Pairs with RegisterRoom above, so the count falls when the door goes. Only the id is captured,
  // and the system is looked up anew because it may be gone by then.
  door.LifeToken().OnCancel([roomId] {
    MainSystem* system = MainSystem::Instance();
    if (system && system->KaraokeRoomMemberManager)
      system->KaraokeRoomMemberManager->UnregisterRoom(roomId);
  });
}

}  // namespace Zorvan
