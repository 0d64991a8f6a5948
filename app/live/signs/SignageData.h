/*
 * Wraps a sign's master row and derives its place, rotation and visibility from it whenever asked.
 */
#pragma once

#include "app/masterdata/controllers/MasterSignageController.h"
#include "app/world/builder/AreaObjectController.h"

namespace Zorvan {

// A sign, as its row places it.
struct SignageData : IAreaObjectData {
  explicit SignageData(const MasterSignage* row) : Row(row) {}

  Vector3 Position() const override { return MasterSignageExtensions::WorldPosition(*Row); }
  Quaternion Rotation() const override { return MasterSignageExtensions::WorldRotation(*Row); }
  bool IsVisible() const override { return MasterSignageExtensions::OpenTerm(*Row).IsOpen(); }

  // Not owned, and read without a check, so it must not be null and must outlive this object.
  const MasterSignage* const Row;
};

}  // namespace Zorvan
