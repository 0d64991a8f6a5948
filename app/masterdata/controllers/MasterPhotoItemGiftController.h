#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterPhotoItemGiftController : public MasterController<MasterPhotoItemGift> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
