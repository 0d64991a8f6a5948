/*
 * Works out when a copy of a gift expires and picks or lists copies by that. EndOf holds the rule
 * and IsOver compares its result with the server time; the other functions build on these two.
 */
#include "app/economy/itembox/GiftTerm.h"

#include <algorithm>

#include "app/economy/EconomyTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/text/DateTimeExtensions.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"

namespace Zorvan::GiftTerm {

// The earlier of two ends counts: days after the copy was created, and the gift's CloseDate. With
// a span of 30, a copy created on day 1 ends on day 31, or on day 20 if the gift closes then. A
// span of 0 leaves only CloseDate; no span at all means no end, whatever CloseDate says.
std::optional<DateTime> EndOf(const ItemDetails& copy) {
  const MasterLiverGift* gift =
      MasterDataManager::Current().LiverGift->TryGetRecordByItemId(copy.MasterItemId);
  if (!gift || !gift->ExpirationSpan) return std::nullopt;
  std::optional<DateTime> end = gift->CloseDate;
  if (const std::int32_t days = *gift->ExpirationSpan; days != 0) {
    end = std::min(copy.CreatedAt.AddDays(days), end.value_or(DateTime::MaxValue()));
  }
  return end;
}

bool IsOver(const ItemDetails& copy) {
  const auto end = EndOf(copy);
  // The moment of the end itself already counts as over.
  return end && *end <= ServerDateTime::Now();
}

std::string TextFor(const ItemDetails& copy) {
  if (IsOver(copy)) return Texts::GiftTermOverText();
  const auto end = EndOf(copy);
  return end ? Texts::ExpireDateTimeText() + DateTimeExtensions::ToLocalizedLongDateTime(*end) : "";
}

ItemDetails FreshCopy(const ItemDetails& chosen) {
  if (!IsOver(chosen)) return chosen;
  const auto copies =
      SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(chosen.MasterItemId);
  const auto fresh = std::ranges::find_if(copies, [](const auto& copy) { return !IsOver(*copy); });
  // When all copies have expired the chosen one comes back, so the result may still be over.
  return fresh == copies.end() ? chosen : **fresh;
}

std::vector<ItemDetails> ExpiredCopies(std::int32_t masterItemId) {
  std::vector<ItemDetails> expired;
  for (const auto& copy :
       SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(masterItemId)) {
    if (IsOver(*copy)) expired.push_back(*copy);
  }
  return expired;
}

}  // namespace Zorvan::GiftTerm
