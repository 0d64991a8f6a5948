#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

class MasterExchangeController : public MasterController<MasterExchange> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
