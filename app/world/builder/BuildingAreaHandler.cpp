/*
 * Sets up the handler for a room in a building and answers its sound keys, which are empty when
 * the room has no such sound.
 */
#include "app/world/builder/BuildingAreaHandler.h"

#include "app/masterdata/tables/SoundTables.h"

namespace Zorvan {

BuildingAreaHandler::BuildingAreaHandler(BuildingRoomWithFloorData room)
    : SceneAssetAreaHandler(std::move(room)), _building(AreaData.building()) {
  // Tested once here because the getters in the header dereference _building without a check.
  if (!_building) throw std::invalid_argument("there is no such building");
}

std::string BuildingAreaHandler::GetBgmKey() const {
  const MasterBgm* bgm = BuildingAreaExtensions::GetBgm(Area());
  return bgm ? bgm->Key.Str() : "";
}

std::string BuildingAreaHandler::GetAmbientKey() const {
  const MasterAmbient* ambient = BuildingAreaExtensions::GetAmbient(Area());
  return ambient ? ambient->Key.Str() : "";
}

}  // namespace Zorvan
