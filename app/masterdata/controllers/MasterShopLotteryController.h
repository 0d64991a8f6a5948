#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

class MasterShopLotteryController : public MasterController<MasterShopLottery> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
