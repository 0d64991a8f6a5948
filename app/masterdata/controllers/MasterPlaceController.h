#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PlaceTables.h"

namespace Zorvan {

class MasterPlaceController : public MasterController<MasterPlace> {
 public:
  using MasterController::MasterController;


};

struct MasterPlaceExtensions {
  // The places that are open at a time, those without a priority first.
  static Rows<const MasterPlace*> Periods(const Rows<const MasterPlace*>& source, DateTime time);
};

}  // namespace Zorvan
