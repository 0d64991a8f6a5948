/*
 * Compares an offer's cost rows with the copies in the player's inventory. The check, the counts
 * on screen and the ids handed over rest on one lookup.
 */
#include "app/economy/rewards/ExchangeCosts.h"

#include <algorithm>

#include "app/api/ops/item/ItemDetails.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExchangeCostController.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"

namespace Zorvan::ExchangeCosts {

static auto OwnedCopies(std::int32_t masterItemId) {
  const auto& player = PlayerDataManager::Current();
  return player.User->CharacterData->ItemInventory.GetItemDetailsByMasterItemId(masterItemId);
}

static Rows<const MasterExchangeCost*> CostsOf(const MasterExchangeLineup& lineup) {
  return MasterDataManager::Current().ExchangeCost->GetRecordsByGroup(lineup.ExchangeCostGroupId);
}

int CountOwned(std::int32_t masterItemId) {
  return static_cast<int>(OwnedCopies(masterItemId).size());
}

// An offer without cost rows passes, since no row can be short.
bool IsSufficient(const MasterExchangeLineup& lineup) {
  const auto isShort = [](const MasterExchangeCost* cost) {
    return CountOwned(cost->ItemId) < cost->Count;
  };
  return !CostsOf(lineup).Where(isShort).Any();
}

std::vector<String> GetCostItems(const MasterExchangeLineup& lineup) {
  std::vector<String> ids;
  for (const MasterExchangeCost* cost : CostsOf(lineup)) {
    const auto copies = OwnedCopies(cost->ItemId);
    // Capped at what is owned: a cost of 3 with 2 copies gives 2 ids. A negative count becomes 0
    // first, as an unsigned size would turn it into a huge number.
    const std::size_t count = std::min<std::size_t>(copies.size(), std::max(cost->Count, 0));
    for (std::size_t i = 0; i < count; ++i) ids.push_back(copies[i]->ItemId);
  }
  return ids;
}

}  // namespace Zorvan::ExchangeCosts
