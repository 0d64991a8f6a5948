#pragma once

#include <string>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

struct MasterWorldMap;

class MasterWorldController : public MasterController<MasterWorld> {
 public:
  using MasterController::MasterController;
};

struct MasterWorldExtensions {
  // The label of the world's assets; empty for no world.
  static std::string GetLabel(const MasterWorld* world);
  static Rows<const MasterArea*> GetAreas(const MasterWorld& world);
  static Rows<const MasterWorldMap*> GetWorldMaps(const MasterWorld& world);
};

}  // namespace Zorvan
