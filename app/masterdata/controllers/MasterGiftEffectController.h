/*
 * Serves the effect rows of gifts. One group's rows come from a filter on GroupId, and asset keys
 * are the AssetId column of the whole table.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

// Where an effect plays.
enum class GiftTargetType { Default = 0, SentUser = 1, ReceiveUser = 2, Area = 3 };

class MasterGiftEffectController : public MasterController<MasterGiftEffect> {
 public:
  using MasterController::MasterController;

  Rows<const MasterGiftEffect*> GetRecordsByGroupId(std::int32_t groupId) const {
    return Data().Where(&MasterGiftEffect::GroupId, groupId);
  }
  // Startup asks for the full set, so narrowing GetAllAssetKeys narrows this too.
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  Rows<String> GetAllAssetKeys() const override {
    return Data().Select(&MasterGiftEffect::AssetId);
  }
};

}  // namespace Zorvan
