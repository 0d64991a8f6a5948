/*
 * Gives access to the coordinate table through the base controller, with no lookups of its own.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AvatarTables.h"

namespace Zorvan {

class MasterCoordinateController : public MasterController<MasterCoordinate> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
