/*
 * Gives typed access to the MasterUncheckApi table, with no queries beyond the base controller's.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TextTables.h"

namespace Zorvan {

class MasterUncheckApiController : public MasterController<MasterUncheckApi> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
