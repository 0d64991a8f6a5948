/*
 * Declares the interior lookups, in which FileName serves as the asset key both for the whole
 * table and for a single row.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterInteriorController : public MasterController<MasterInterior> {
 public:
  using MasterController::MasterController;

  const MasterInterior* GetRecordByItemId(int32_t itemId) const;

  // Startup asks for every interior's key.
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  Rows<String> GetAllAssetKeys() const override;
};

struct MasterInteriorExtensions {
  static const String& GetAssetKeys(const MasterInterior& interior) { return interior.FileName; }
};

}  // namespace Zorvan
