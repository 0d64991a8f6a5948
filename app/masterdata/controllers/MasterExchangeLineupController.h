#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

class MasterExchangeLineupController : public MasterController<MasterExchangeLineup> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
