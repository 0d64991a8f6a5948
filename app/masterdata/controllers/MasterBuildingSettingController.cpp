/*
 * Follows the ids in a building setting to the rows they name: spawn points, portals, signboard
 * characters, sounds and recommended displays. Single ids become one record lookup each, and sets
 * of six id columns go through RowsOf. Recommended displays are found by group id instead. All
 * lookups use the current MasterDataManager, so those tables must be loaded first.
 */
#include "app/masterdata/controllers/MasterBuildingSettingController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAmbientController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/masterdata/controllers/MasterRecommendDisplayController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"

namespace Zorvan {

namespace {

// Collects the rows for six id slots in slot order, leaving out ids without a row. Positions
// therefore shift: with rows for 7 and 9 only, the slots 7, 0, 9, 0, 0, 0 give two rows, and 9
// moves from slot 2 to index 1. An id that occurs twice gives its row twice.
template <class TRecord>
std::vector<const TRecord*> RowsOf(const MasterController<TRecord>& table,
                                   const std::array<int32_t, 6>& ids) {
  std::vector<const TRecord*> rows;
  for (const int32_t id : ids) {
    if (const TRecord* row = table.GetRecordById(id)) rows.push_back(row);
  }
  return rows;
}

}  // namespace

const MasterSpawnPoint* MasterBuildingSettingExtensions::GetEntranceSpawnPoint(Setting setting) {
  return MasterDataManager::Current().SpawnPoint->GetRecordById(setting.EntranceSpawnPointsId);
}

const MasterAreaPortal* MasterBuildingSettingExtensions::GetExitAreaPortal(Setting setting) {
  return MasterDataManager::Current().AreaPortal->GetRecordById(setting.ExitAreaPortalId);
}

// May be empty, and is never longer than the six slots.
std::vector<const MasterAreaPortal*> MasterBuildingSettingExtensions::GetEntranceAreaPortals(
    Setting setting) {
  return RowsOf(*MasterDataManager::Current().AreaPortal, setting.EntranceAreaPortalIds());
}

std::vector<const MasterNpc*> MasterBuildingSettingExtensions::GetSignboardNpcs(Setting setting) {
  return RowsOf(*MasterDataManager::Current().Npc, setting.SignboardNpcIds());
}

std::vector<const MasterSpawnPoint*> MasterBuildingSettingExtensions::GetExitSpawnPoints(
    Setting setting) {
  return RowsOf(*MasterDataManager::Current().SpawnPoint, setting.ExitSpawnPointIds());
}

// The index counts the raw slots, not the entries of GetExitSpawnPoints, which closes its gaps.
// Use it where the slot number itself has a meaning.
const MasterSpawnPoint* MasterBuildingSettingExtensions::GetExitSpawnPointAt(Setting setting,
                                                                             int index) {
  const auto ids = setting.ExitSpawnPointIds();
  // An index outside the slots is looked up as id 0 instead of reading past the array. ssize is
  // signed, so it compares cleanly with the int index.
  return MasterDataManager::Current().SpawnPoint->GetRecordById(
      index >= 0 && index < std::ssize(ids) ? ids[index] : 0);
}

const MasterBgm* MasterBuildingSettingExtensions::GetBgm(Setting setting) {
  return MasterDataManager::Current().Bgm->GetRecordById(setting.BgmId);
}

const MasterAmbient* MasterBuildingSettingExtensions::GetAmbient(Setting setting) {
  return MasterDataManager::Current().Ambient->GetRecordById(setting.AmbientId);
}

// Copies the matches into a vector, as a group has no fixed number of slots.
std::vector<const MasterRecommendDisplay*> MasterBuildingSettingExtensions::GetRecommendDisplays(
    Setting setting) {
  return MasterDataManager::Current()
      .RecommendDisplay->GetRecordsByGroupId(setting.RecommendDisplayGroupId)
      .ToList();
}

}  // namespace Zorvan
