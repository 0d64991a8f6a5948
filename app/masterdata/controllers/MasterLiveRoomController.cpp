/*
 * Finds live rooms that are open now, and derives from a room's row its agenda, areas, stream
 * setting, portals and spawn points. Whether a room is open follows from the opening spans of its
 * group, which are looked up anew for each check. Each portal has a place of its own and a
 * destination, where those who go through it appear.
 */
#include "app/masterdata/controllers/MasterLiveRoomController.h"

#include "app/core/util/StringExtensions.h"
#include "app/core/util/TransformPoint.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterLiveRoomOpenSpanController.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"

namespace Zorvan {

namespace {

// Takes a pointer so that it can serve directly as the predicate of the row queries below.
bool IsOpenNow(const MasterLiveRoom* room) {
  return MasterLiveRoomExtensions::Agenda(*room).IsOpen();
}

}  // namespace

Rows<const MasterLiveRoom*> MasterLiveRoomController::GetRecordsWhereIsOpen() const {
  return Data().Where(&IsOpenNow);
}

// The area is matched through the exit portal's area. Of several open rooms there, the first is
// returned; without an open one, null.
const MasterLiveRoom* MasterLiveRoomController::GetRecordsByLiveRoomAreaIdWhereIsOpen(
    int32_t areaId) const {
  return GetRecordsByExitPortalAreaId(areaId).FirstOrNone(&IsOpenNow);
}

Agenda MasterLiveRoomExtensions::Agenda(Room room) {
  // Inside this struct the bare name means the method, so the type needs its namespace.
  return Zorvan::Agenda(
      MasterDataManager::Current()
          .LiveRoomOpenSpan->GetRecordsByGroup(room.LiveRoomOpenSpanGroupId)
          .Select([](const auto* span) { return MasterLiveRoomOpenSpanExtensions::Course(*span); })
          .ToList());
}

// The area from which one enters, unlike GetLiveRoomArea, which is the area of the room itself.
const MasterArea* MasterLiveRoomExtensions::GetEntrancePortalArea(Room room) {
  return MasterDataManager::Current().Area->GetRecordById(room.EntrancePortalAreaId);
}

const MasterArea* MasterLiveRoomExtensions::GetLiveRoomArea(Room room) {
  return MasterDataManager::Current().Area->GetRecordById(room.LiveRoomAreaId);
}

const MasterStreamRoomSetting* MasterLiveRoomExtensions::GetStreamRoomSetting(Room room) {
  return MasterDataManager::Current().StreamRoomSetting->GetRecordById(room.StreamRoomSettingId);
}

// Where the portal itself stands; the place it leads to is in the EnterSpawnPoint columns.
Vector3 MasterLiveRoomExtensions::EntrancePortalWorldPosition(Room room) {
  return Placement::FromThousandths(room.EntrancePortalX, room.EntrancePortalY,
                                    room.EntrancePortalZ);
}

Quaternion MasterLiveRoomExtensions::EntrancePortalWorldRotation(Room room) {
  return Placement::Turn(room.EntrancePortalRotationX, room.EntrancePortalRotationY,
                         room.EntrancePortalRotationZ);
}

// Going in uses the EnterSpawnPoint columns and going out the ExitSpawnPoint ones; mixing them
// would put people at the wrong end.
Vector3 MasterLiveRoomExtensions::EntrancePortalDestinationSpawnPointWorldPosition(Room room) {
  return Placement::FromThousandths(room.EnterSpawnPointX, room.EnterSpawnPointY,
                                    room.EnterSpawnPointZ);
}

Quaternion MasterLiveRoomExtensions::EntrancePortalDestinationSpawnPointWorldRotation(Room room) {
  return Placement::Turn(room.EnterSpawnPointRotationX, room.EnterSpawnPointRotationY,
                         room.EnterSpawnPointRotationZ);
}

// Joins place and turn, so that a caller cannot pair the position of one point with the rotation
// of another.
TransformPoint MasterLiveRoomExtensions::EntrancePortalDestinationSpawnPoint(Room room) {
  return {EntrancePortalDestinationSpawnPointWorldPosition(room),
          EntrancePortalDestinationSpawnPointWorldRotation(room)};
}

Vector3 MasterLiveRoomExtensions::ExitPortalWorldPosition(Room room) {
  return Placement::FromThousandths(room.ExitPortalX, room.ExitPortalY, room.ExitPortalZ);
}

Quaternion MasterLiveRoomExtensions::ExitPortalWorldRotation(Room room) {
  return Placement::Turn(room.ExitPortalRotationX, room.ExitPortalRotationY,
                         room.ExitPortalRotationZ);
}

// The far end of the way out, not the place of the exit portal.
Vector3 MasterLiveRoomExtensions::ExitPortalDestinationSpawnPointWorldPosition(Room room) {
  return Placement::FromThousandths(room.ExitSpawnPointX, room.ExitSpawnPointY,
                                    room.ExitSpawnPointZ);
}

Quaternion MasterLiveRoomExtensions::ExitPortalDestinationSpawnPointWorldRotation(Room room) {
  return Placement::Turn(room.ExitSpawnPointRotationX, room.ExitSpawnPointRotationY,
                         room.ExitSpawnPointRotationZ);
}

TransformPoint MasterLiveRoomExtensions::ExitPortalDestinationSpawnPoint(Room room) {
  return {ExitPortalDestinationSpawnPointWorldPosition(room),
          ExitPortalDestinationSpawnPointWorldRotation(room)};
}

// One line that describes the entrance, built for a pointer so that a missing room gives an empty
// text.
std::string MasterLiveRoomExtensions::ToEntranceShortText(const MasterLiveRoom* room) {
  if (!room) return {};
  const String& name = LocalizedName(*room);
  // The list fills the placeholders by position, so its order must follow their numbers. Room 12
  // without a name begins "AreaPortal id:12 name:-".
  return StringExtensions::Format(
      "AreaPortal id:{0} name:{1} {2} entrancePosition:{3}",
      {room->Id, name.IsAbsent() ? "-" : name.Str(),
       MasterAreaExtensions::ToPlaceText(GetEntrancePortalArea(*room), "entranceArea",
                                         "entranceArea.world"),
       Placement::ToText(EntrancePortalWorldPosition(*room))});
}

}  // namespace Zorvan
