/*
 * Opens the table of social tips, adding nothing to the base but its constructors.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

class MasterSocialTipController : public MasterController<MasterSocialTip> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
