/*
 * Finds the signage of an area and turns a row's columns into a position, a rotation and a term.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/DisplayTables.h"

namespace Zorvan {

class MasterSignageController : public MasterController<MasterSignage> {
 public:
  using MasterController::MasterController;

  // Does not look at terms; a caller who wants only open signage must check OpenTerm.
  Rows<const MasterSignage*> GetRecordsByAreaId(int32_t areaId) const {
    return Data().Where(&MasterSignage::AreaId, areaId);
  }
};

struct MasterSignageExtensions {
  // The columns count in thousandths: 2500 stands for 2.5.
  static Vector3 WorldPosition(const MasterSignage& row) {
    return Placement::FromThousandths(row.X, row.Y, row.Z);
  }
  static Quaternion WorldRotation(const MasterSignage& row) {
    return Placement::Turn(row.RotationX, row.RotationY, row.RotationZ);
  }
  // Begins at StartAt and ends at CloseAt.
  static Term OpenTerm(const MasterSignage& row) { return {row.StartAt, row.CloseAt}; }
};

}  // namespace Zorvan
