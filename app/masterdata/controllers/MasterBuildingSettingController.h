/*
 * Finds building settings by group and declares helpers that turn the ids in one setting into rows
 * of other tables. The helpers are static and work from the setting they are given. Those other
 * row types are only forward declared here, so code that reads their fields must include their
 * table headers too.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/BuildingTables.h"

namespace Zorvan {

struct MasterAmbient;
struct MasterAreaPortal;
struct MasterBgm;
struct MasterNpc;
struct MasterRecommendDisplay;
struct MasterSpawnPoint;

class MasterBuildingSettingController : public MasterController<MasterBuildingSetting> {
 public:
  using MasterController::MasterController;

  // Gives all rows of the group; an unknown group gives an empty result, not a failure.
  Rows<const MasterBuildingSetting*> GetRecordsByGroupId(int32_t groupId) const {
    return Data().Where(&MasterBuildingSetting::GroupId, groupId);
  }
};

// The lists leave out every slot whose id has no row.
struct MasterBuildingSettingExtensions {
  using Setting = const MasterBuildingSetting&;

  static const MasterSpawnPoint* GetEntranceSpawnPoint(Setting setting);
  static const MasterAreaPortal* GetExitAreaPortal(Setting setting);
  static std::vector<const MasterAreaPortal*> GetEntranceAreaPortals(Setting setting);
  static std::vector<const MasterNpc*> GetSignboardNpcs(Setting setting);
  // Positions here can differ from slots: if slots 0 and 2 have rows and slot 1 has none, slot 2
  // is at position 1. Go by GetExitSpawnPointAt when the slot matters.
  static std::vector<const MasterSpawnPoint*> GetExitSpawnPoints(Setting setting);
  // By its slot, from 0.
  static const MasterSpawnPoint* GetExitSpawnPointAt(Setting setting, int index);
  static const MasterBgm* GetBgm(Setting setting);
  static const MasterAmbient* GetAmbient(Setting setting);
  static std::vector<const MasterRecommendDisplay*> GetRecommendDisplays(Setting setting);
};

}  // namespace Zorvan
