/*
 * Joins one tip with one of its ranges: the range gives the place and size, the tip gives the
 * term, priority and area. Several boxes can therefore share a tip, and with it the priority by
 * which tips take turns.
 */
#pragma once

#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterRangeGroupController.h"
#include "app/masterdata/controllers/MasterRangeTipController.h"
#include "app/world/builder/AreaObjectController.h"

namespace Zorvan {

// One of the boxes on the ground that open a tip.
class RangeTipPortalData : public IAreaObjectData {
 public:
  RangeTipPortalData(const Zorvan::MasterRangeTip* tip, const Zorvan::MasterRangeGroup* range)
      : MasterRangeTip(tip), MasterRangeGroup(range) {}

  Vector3 Position() const override {
    return MasterRangeGroupExtensions::WorldPosition(*MasterRangeGroup);
  }
  Quaternion Rotation() const override { return {}; }
  // Worked out on each call and not kept, so the answer can change after the box has been placed.
  bool IsVisible() const override { return OpenTermExtension::IsOpen(*MasterRangeTip); }
  Vector3 Range() const { return MasterRangeGroupExtensions::Size(*MasterRangeGroup); }
  std::int32_t Priority() const { return MasterRangeTip->Priority; }
  std::int32_t AreaId() const { return MasterRangeTip->AreaId; }

  // Neither row is owned; both have to outlive this object.
  const Zorvan::MasterRangeTip* const MasterRangeTip;
  const Zorvan::MasterRangeGroup* const MasterRangeGroup;
};

}  // namespace Zorvan
