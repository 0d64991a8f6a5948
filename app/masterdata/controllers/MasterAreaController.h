#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

class MasterAreaController : public MasterController<MasterArea> {
 public:
  using MasterController::MasterController;

  Rows<const MasterArea*> GetRecordsByWorldId(int32_t worldId) const;
  const MasterArea* TryGetRecordBySpawnPointGroup(int32_t spawnPointGroupId) const;
};

struct MasterAreaExtensions {
  // Up to CloseAt, which is no longer open.
  static bool IsOpen(const MasterArea& area);
  static const MasterWorld* GetWorld(const MasterArea& area);
};

}  // namespace Zorvan
