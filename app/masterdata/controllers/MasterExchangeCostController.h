/*
 * Finds the costs of an exchange by group; a group can have several rows, and all of them are
 * given.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

class MasterExchangeCostController : public MasterController<MasterExchangeCost> {
 public:
  using MasterController::MasterController;

  Rows<const MasterExchangeCost*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterExchangeCost::GroupId, groupId);
  }
};

}  // namespace Zorvan
