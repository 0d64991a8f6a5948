/*
 * Finds karaoke rooms by a list of ids or by whether their open-span group is open now, and
 * derives a room's area, name and spawn point from its row.
 */
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomOpenSpanController.h"

namespace Zorvan {

Rows<const MasterKaraokeRoom*> MasterKaraokeRoomController::GetRecordByIds(
    std::vector<int32_t> roomIds) const {
  // The sequence runs only when it is walked, so it owns the ids by move. It still points to this
  // controller and must not outlive it.
  return Rows<const MasterKaraokeRoom*>([this, roomIds = std::move(roomIds)](const auto& visitor) {
    for (const int32_t id : roomIds) {
      // A visitor that returns false has seen enough, and the walk ends.
      if (!visitor(GetRecordById(id))) return;
    }
  });
}

Rows<const MasterKaraokeRoom*> MasterKaraokeRoomController::GetOpeningRooms() const {
  return Data().Where([this](const MasterKaraokeRoom* room) {
    return Manager.KaraokeRoomOpenSpan->IsGroupOpening(room->KaraokeOpenSpanGroupId);
  });
}

const MasterArea* MasterKaraokeRoomExtensions::GetMasterArea(Room room) {
  return MasterDataManager::Current().Area->GetRecordById(room.AreaId);
}

const String& MasterKaraokeRoomExtensions::LocalizedName(Room room) {
  const MasterArea* area = GetMasterArea(room);
  // A room whose area is unknown keeps its own name in any language.
  return area ? Localized(room.Name, area->NameEn) : room.Name;
}

Vector3 MasterKaraokeRoomExtensions::GetArchiveAvatarSpawnPos(Room room) {
  // Each absent coordinate counts as 0 on its own.
  return Placement::FromThousandths(room.X.value_or(0), room.Y.value_or(0), room.Z.value_or(0));
}

Quaternion MasterKaraokeRoomExtensions::GetArchiveAvatarSpawnRotate(Room room) {
  return Placement::Turn(room.RotateX.value_or(0), room.RotateY.value_or(0),
                         room.RotateZ.value_or(0));
}

}  // namespace Zorvan
