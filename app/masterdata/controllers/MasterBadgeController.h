#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

class MasterBadgeController : public MasterController<MasterBadge> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
