/*
 * Decides whether a map layer is open, names its settings asset, and lists a world's open layers
 * sorted by Layer.
 */
#include "app/masterdata/controllers/MasterWorldMapController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterWorldController.h"
#include "engine/assets/AssetFolder.h"

namespace Zorvan {

bool MasterWorldMapExtensions::IsOpen(const MasterWorldMap& map) {
  // Read once so that both comparisons use the same moment. A map open from 10:00 to 12:00 counts
  // as open at 10:00 but not at 12:00.
  const DateTime now = ServerDateTime::Now();
  return map.OpenAt <= now && now < map.ClosesAt;
}

const MasterWorld* MasterWorldMapExtensions::GetWorld(const MasterWorldMap& map) {
  return MasterDataManager::Current().World->GetRecordById(map.WorldId);
}

std::string MasterWorldMapExtensions::SettingAssetIdOf(std::string_view assetId) {
  // An empty id stays empty instead of turning into a bare ".asset".
  return assetId.empty() ? "" : std::string(WithoutSuffix(assetId)) + ".asset";
}

Rows<const MasterWorldMap*> MasterWorldMapController::GetRecordsByWorldIdWhereIsOpen(
    int32_t worldId) const {
  return Data()
      .Where(&MasterWorldMap::WorldId, worldId)
      .Where([](const MasterWorldMap* map) { return MasterWorldMapExtensions::IsOpen(*map); })
      .OrderBy(&MasterWorldMap::Layer);
}

}  // namespace Zorvan
