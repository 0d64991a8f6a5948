#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

class MasterEmotesGroupController : public MasterController<MasterEmotesGroup> {
 public:
  using MasterController::MasterController;

  // The emotes that wearing an item makes usable.
  Rows<const MasterEmotesGroup*> GetRecordsByUsableItemsId(std::int32_t itemId) const {
    return Data().Where(&MasterEmotesGroup::UsableItemsId, itemId);
  }
};

}  // namespace Zorvan
