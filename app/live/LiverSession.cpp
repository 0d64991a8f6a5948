/*
 * Answers from the stored row: without a building area both building ids are 0, and the icon is
 * loaded by the row's path through the cached loader.
 */
#include "app/live/LiverSession.h"

#include "app/assets/CachedImageLoader.h"

namespace Zorvan {

std::int64_t LiverSession::BuildingAreaId() const {
  return _response.BuildingArea ? _response.BuildingArea->Id : 0;
}

std::int64_t LiverSession::MasterBuildingId() const {
  return _response.BuildingArea ? _response.BuildingArea->MasterBuildingId : 0;
}

Task<std::shared_ptr<Texture>> LiverSession::GetIconAsync(CancelToken token) const {
  return CachedImageLoader::LoadUserIconAsync(_response.IconPath.Str(), token);
}

}  // namespace Zorvan
