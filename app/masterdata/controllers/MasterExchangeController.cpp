/*
 * Finds the lineups of an exchange through its group id and the current MasterDataManager. Their
 * terms are not checked, so closed ones can be among them.
 */
#include "app/masterdata/controllers/MasterExchangeController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExchangeLineupController.h"

namespace Zorvan {

Rows<const MasterExchangeLineup*> MasterExchangeExtensions::Lineups(
    const MasterExchange& exchange) {
  return MasterDataManager::Current().ExchangeLineup->GetRecordsByGroup(
      exchange.ExchangeLineupGroupId);
}

}  // namespace Zorvan
