/*
 * Turns a spawn point or an area into the scene to load and its parameters. The first two
 * overloads look up records and pass them to the third, which asks the area's kind; a WarpTarget
 * then goes there through SceneTransition. Each lookup that finds nothing ends in nullopt.
 */
#include "app/world/warp/WarpParamsBuilder.h"

#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/world/areas/AreaKinds.h"

namespace Zorvan {

void WarpTarget::Go(GoToOptions options) const {
  MainSystem::Instance()->SceneTransition->GoTo(SceneName, Param, std::move(options));
}

std::optional<WarpTarget> WarpParamsBuilder::TryBuildWarpParam(std::int32_t spawnPointId,
                                                               const std::string& sessionName) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterSpawnPoint* point = master.SpawnPoint->GetRecordById(spawnPointId);
  const MasterArea* area = master.TryGetAreaRecordBySpawnPointId(spawnPointId);
  // Both are needed: the area for its kind, the point for the position to arrive at.
  if (!point || !area) return std::nullopt;
  return TryBuildWarpParam(*area, MasterSpawnPointExtensions::TransformPoint(*point), sessionName);
}

std::optional<WarpTarget> WarpParamsBuilder::TryBuildWarpParam(std::int32_t areaId,
                                                               TransformPoint spawnPoint,
                                                               const std::string& sessionName) {
  const MasterArea* area = MasterDataManager::Current().Area->GetRecordById(areaId);
  return area ? TryBuildWarpParam(*area, spawnPoint, sessionName) : std::nullopt;
}

std::optional<WarpTarget> WarpParamsBuilder::TryBuildWarpParam(const MasterArea& masterArea,
                                                               TransformPoint spawnPoint,
                                                               const std::string& sessionName) {
  const AreaKind* kind = AreaKinds::Find(masterArea.Type);
  // Area types that nobody has added to AreaKinds can't be entered.
  if (!kind) return std::nullopt;
  const SceneParamPtr param = kind->BuildParam({masterArea, spawnPoint, sessionName});
  // BuildParam decides whether the player may enter now; a waiting room, for instance, gives null
  // without a live meet-and-greet.
  if (!param) return std::nullopt;
  return WarpTarget{kind->SceneName, param};
}

}  // namespace Zorvan
