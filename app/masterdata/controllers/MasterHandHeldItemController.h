#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AvatarTables.h"

namespace Zorvan {

struct MasterAvatarMotion;

class MasterHandHeldItemController : public MasterController<MasterHandHeldItem> {
 public:
  using MasterController::MasterController;

  // The pose in which an item is held; none for most.
  const MasterAvatarMotion* GetAvatarMotion(std::int32_t equipItemId) const;
};

}  // namespace Zorvan
