/*
 * Gives access to the equip motion table through the base controller, with no lookups of its own.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/MotionTables.h"

namespace Zorvan {

class MasterEquipMotionController : public MasterController<MasterEquipMotion> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
