#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ItemTables.h"

namespace Zorvan {

// What is asked of one item stands in MasterItemExtensions.h.
class MasterItemController : public MasterController<MasterItem> {
 public:
  using MasterController::MasterController;

  const MasterItem* GetRecord(std::int32_t id) const { return GetRecordById(id); }
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  Rows<String> GetAllAssetKeys() const override;
};

}  // namespace Zorvan
