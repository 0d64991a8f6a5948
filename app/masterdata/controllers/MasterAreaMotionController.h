/*
 * Offers the area motions by group, the asset keys of their icons, and their asset id and message
 * in the fitting language.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

class MasterAreaMotionController : public MasterController<MasterAreaMotion> {
 public:
  using MasterController::MasterController;

  Rows<const MasterAreaMotion*> GetRecordsByGroup(std::int32_t groupId) const;
  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override;
  Rows<String> GetAllAssetKeys() const override;

  // Returns a std::string of its own, so the caller may keep it without holding on to the motion.
  static std::string LocalizedAssetId(const MasterAreaMotion& motion);
  static std::string LocalizedOnceOnlyMessage(const MasterAreaMotion& motion);
};

}  // namespace Zorvan
