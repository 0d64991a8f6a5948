/*
 * Opens the table of shop preview adjustments, adding nothing to the base but its constructors.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ItemTables.h"

namespace Zorvan {

class MasterShopPreviewAdjustmentController : public MasterController<MasterShopPreviewAdjustment> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
