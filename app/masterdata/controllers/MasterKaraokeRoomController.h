#pragma once

#include <vector>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

// The size of a room, which is what its RoomGroupId says.
enum class KaraokeRoomGroupType : std::int32_t {
  Large = 1,
  Mid = 2,
  Small = 3,
  Individual = 4,
  Archive = 1433001
};

class MasterKaraokeRoomController : public MasterController<MasterKaraokeRoom> {
 public:
  using MasterController::MasterController;

  const MasterKaraokeRoom* TryGetRecordByAreaId(int32_t areaId) const {
    return Data().FirstOrNone(&MasterKaraokeRoom::AreaId, areaId);
  }
  // In the order of the ids, with none for an unknown one.
  Rows<const MasterKaraokeRoom*> GetRecordByIds(std::vector<int32_t> roomIds) const;
  // Those that take guests at this hour.
  Rows<const MasterKaraokeRoom*> GetOpeningRooms() const;
};

struct MasterKaraokeRoomExtensions {
  using Room = const MasterKaraokeRoom&;

  static const MasterArea* GetMasterArea(Room room);
  // In English it is that of the area.
  static const String& LocalizedName(Room room);
  static KaraokeRoomGroupType RoomGroupType(Room room) {
    return static_cast<KaraokeRoomGroupType>(room.RoomGroupId);
  }
  // Where the singer of a recording stands.
  static Vector3 GetArchiveAvatarSpawnPos(Room room);
  static Quaternion GetArchiveAvatarSpawnRotate(Room room);
};

}  // namespace Zorvan
