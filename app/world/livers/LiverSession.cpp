/*
 * Reads the building ids out of a list row, giving 0 when it has no building area.
 */
#include "app/world/livers/LiverSession.h"

namespace Zorvan {

std::int64_t LiverSession::BuildingAreaId() const {
  return _response.BuildingArea ? _response.BuildingArea->Id : 0;
}

std::int64_t LiverSession::MasterBuildingId() const {
  return _response.BuildingArea ? _response.BuildingArea->MasterBuildingId : 0;
}

}  // namespace Zorvan
