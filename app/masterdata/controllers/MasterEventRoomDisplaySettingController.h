/*
 * Lists what event room displays can show and which assets that needs. The two functions at the
 * top tell MasterAssetController the key of a row and whether it has closed. On a move to an area,
 * its AreaAssetGroupId picks the rows whose keys are loaded.
 */
#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/masterdata/tables/DisplayTables.h"

namespace Zorvan {

namespace MasterEventRoomDisplaySettingExtensions {

inline bool IsClosed(const MasterEventRoomDisplaySetting& record) {
  // CloseAt is compared directly, so each row needs one; at that exact moment the row is still
  // open.
  return record.CloseAt < ServerDateTime::Now();
}
inline const String& GetAssetKeys(const MasterEventRoomDisplaySetting& record) {
  return record.AssetId;
}

}  // namespace MasterEventRoomDisplaySettingExtensions

// What the displays of event rooms can show; a group is that of an area's assets.
class MasterEventRoomDisplaySettingController
    : public MasterAssetController<MasterEventRoomDisplaySetting,
                                   MasterEventRoomDisplaySettingExtensions::GetAssetKeys,
                                   MasterEventRoomDisplaySettingExtensions::IsClosed> {
 public:
  // The numbers are fixed values of the data, so keep them when adding a type.
  enum class Type : int32_t { Image = 0, Video = 1 };

  using MasterAssetController::MasterAssetController;

  // Closed rows are not filtered out here.
  Rows<const MasterEventRoomDisplaySetting*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterEventRoomDisplaySetting::GroupId, groupId);
  }
  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override {
    return AssetKeys(GetRecordsByGroup(area.AreaAssetGroupId));
  }
};

}  // namespace Zorvan
