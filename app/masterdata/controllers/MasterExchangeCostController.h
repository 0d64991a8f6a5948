#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

class MasterExchangeCostController : public MasterController<MasterExchangeCost> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
