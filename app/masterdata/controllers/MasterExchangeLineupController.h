/*
 * Finds exchange lineups by group and tells when each is open.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

class MasterExchangeLineupController : public MasterController<MasterExchangeLineup> {
 public:
  using MasterController::MasterController;

  // Gives all rows of the group whatever their term; check OpenTerm for those on offer.
  Rows<const MasterExchangeLineup*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterExchangeLineup::GroupId, groupId);
  }
};

struct MasterExchangeLineupExtensions {
  static Term OpenTerm(const MasterExchangeLineup& lineup) {
    // A lineup without CloseAt runs to the highest date, so it has no real end.
    return {lineup.OpenAt, lineup.CloseAt.value_or(DateTime::MaxValue())};
  }
};

}  // namespace Zorvan
