#pragma once

#include <string>

#include "app/masterdata/Agenda.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiverTables.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

struct MasterStreamRoomSetting;
struct TransformPoint;

// Areas that performers stream from. The exit portal stands in the live room's own area.
class MasterLiveRoomController : public MasterController<MasterLiveRoom> {
 public:
  using MasterController::MasterController;

  // Open or not.
  Rows<const MasterLiveRoom*> GetRecordsByEntrancePortalAreaId(int32_t areaId) const {
    return Data().Where(&MasterLiveRoom::EntrancePortalAreaId, areaId);
  }
  Rows<const MasterLiveRoom*> GetRecordsByExitPortalAreaId(int32_t areaId) const {
    return Data().Where(&MasterLiveRoom::LiveRoomAreaId, areaId);
  }
  const MasterLiveRoom* TryGetRecordByExitPortalAreaId(int32_t areaId) const {
    return GetRecordsByExitPortalAreaId(areaId).FirstOrNone();
  }
  Rows<const MasterLiveRoom*> GetRecordsByStreamRoomSettingId(int32_t streamRoomSettingId) const {
    return Data().Where(&MasterLiveRoom::StreamRoomSettingId, streamRoomSettingId);
  }

  Rows<const MasterLiveRoom*> GetRecordsWhereIsOpen() const;
  bool HasOpen() const { return GetRecordsWhereIsOpen().Any(); }
  const MasterLiveRoom* GetRecordsByLiveRoomAreaIdWhereIsOpen(int32_t areaId) const;
  bool IsLiveRoomByAreaId(int32_t areaId) const {
    return GetRecordsByLiveRoomAreaIdWhereIsOpen(areaId) != nullptr;
  }
};

struct MasterLiveRoomExtensions {
  using Room = const MasterLiveRoom&;

  static const String& LocalizedName(Room room) { return Localized(room.Name, room.NameEn); }
  static const String& LocalizedExitPortalText(Room room) {
    return Localized(room.ExitPortalText, room.ExitPortalTextEn);
  }
  static Zorvan::Agenda Agenda(Room room);
  static const MasterArea* GetEntrancePortalArea(Room room);
  static const MasterArea* GetLiveRoomArea(Room room);
  static const MasterStreamRoomSetting* GetStreamRoomSetting(Room room);

  static Vector3 EntrancePortalWorldPosition(Room room);
  static Quaternion EntrancePortalWorldRotation(Room room);
  static Vector3 EntrancePortalDestinationSpawnPointWorldPosition(Room room);
  static Quaternion EntrancePortalDestinationSpawnPointWorldRotation(Room room);
  static TransformPoint EntrancePortalDestinationSpawnPoint(Room room);

  static Vector3 ExitPortalWorldPosition(Room room);
  static Quaternion ExitPortalWorldRotation(Room room);
  static Vector3 ExitPortalDestinationSpawnPointWorldPosition(Room room);
  static Quaternion ExitPortalDestinationSpawnPointWorldRotation(Room room);
  static TransformPoint ExitPortalDestinationSpawnPoint(Room room);

  static std::string ToEntranceShortText(const MasterLiveRoom* room);
};

}  // namespace Zorvan
