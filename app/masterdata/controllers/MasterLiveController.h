#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiveTables.h"
#include "app/masterdata/Term.h"

namespace Zorvan {

class MasterLiveController : public MasterController<MasterLive> {
 public:
  using MasterController::MasterController;
};

// Both are the stretch between the show's breaks that the server time lies in.
struct MasterLiveExtensions {
  static Term OpenTerm(const MasterLive& live);
  static Term PlayTerm(const MasterLive& live);
};

}  // namespace Zorvan
