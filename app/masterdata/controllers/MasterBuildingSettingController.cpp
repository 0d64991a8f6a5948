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

const MasterDataManager& Master() {
  return MasterDataManager::Current();
}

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
  return Master().SpawnPoint->GetRecordById(setting.EntranceSpawnPointsId);
}

const MasterAreaPortal* MasterBuildingSettingExtensions::GetExitAreaPortal(Setting setting) {
  return Master().AreaPortal->GetRecordById(setting.ExitAreaPortalId);
}

std::vector<const MasterAreaPortal*> MasterBuildingSettingExtensions::GetEntranceAreaPortals(
    Setting setting) {
  return RowsOf(*Master().AreaPortal, setting.EntranceAreaPortalIds());
}

std::vector<const MasterNpc*> MasterBuildingSettingExtensions::GetSignboardNpcs(Setting setting) {
  return RowsOf(*Master().Npc, setting.SignboardNpcIds());
}

std::vector<const MasterSpawnPoint*> MasterBuildingSettingExtensions::GetExitSpawnPoints(
    Setting setting) {
  return RowsOf(*Master().SpawnPoint, setting.ExitSpawnPointIds());
}

const MasterSpawnPoint* MasterBuildingSettingExtensions::GetExitSpawnPointAt(Setting setting,
                                                                             int index) {
  const auto ids = setting.ExitSpawnPointIds();
  return Master().SpawnPoint->GetRecordById(index >= 0 && index < std::ssize(ids) ? ids[index] : 0);
}

const MasterBgm* MasterBuildingSettingExtensions::GetBgm(Setting setting) {
  return Master().Bgm->GetRecordById(setting.BgmId);
}

const MasterAmbient* MasterBuildingSettingExtensions::GetAmbient(Setting setting) {
  return Master().Ambient->GetRecordById(setting.AmbientId);
}

std::vector<const MasterRecommendDisplay*> MasterBuildingSettingExtensions::GetRecommendDisplays(
    Setting setting) {
  return Master().RecommendDisplay->GetRecordsByGroupId(setting.RecommendDisplayGroupId).ToList();
}

}  // namespace Zorvan
