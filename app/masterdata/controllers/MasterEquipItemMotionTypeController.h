/*
 * Gives access to the table of equip item motion types through the base controller, with no
 * lookups of its own.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/MotionTables.h"

namespace Zorvan {

class MasterEquipItemMotionTypeController : public MasterController<MasterEquipItemMotionType> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
