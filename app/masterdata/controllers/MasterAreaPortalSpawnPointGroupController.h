/*
 * Finds the spawn point groups that share a group id and picks each one's name in the user's
 * language.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

class MasterAreaPortalSpawnPointGroupController
    : public MasterController<MasterAreaPortalSpawnPointGroup> {
 public:
  using MasterController::MasterController;

  // Several rows may share one GroupId, so this yields a set of rows, not one record.
  Rows<const MasterAreaPortalSpawnPointGroup*> GetRecordsByGroupId(int32_t groupId) const {
    return Data().Where(&MasterAreaPortalSpawnPointGroup::GroupId, groupId);
  }
};

struct MasterAreaPortalSpawnPointGroupExtensions {
  static const String& LocalizedName(const MasterAreaPortalSpawnPointGroup& choice) {
    return Localized(choice.Name, choice.NameEn);
  }
};

}  // namespace Zorvan
