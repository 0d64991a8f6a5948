/*
 * Works out what a row of the item box says and whether it can be chosen, from the row's own
 * fields and the server's clock. Both texts read MasterItem and ItemDetails unasked, so these must
 * be set first.
 */
#include "app/economy/itembox/ItemBoxScrollData.h"

#include "app/economy/itembox/WornItems.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/ItemTables.h"

namespace Zorvan {

using MasterItemExtensions::GetItemNameWithSubstitutedUsernames;

std::string ItemBoxScrollData::GetNameString() const {
  const bool hasTitle = PresentBox && !PresentBox->PresentTitle.View().empty();
  return GetItemNameWithSubstitutedUsernames(*MasterItem, ItemDetails->GiftedItemInfo,
                                             hasTitle ? PresentBox->PresentTitle : String());
}

std::string ItemBoxScrollData::GetMessageString() const {
  return GetItemNameWithSubstitutedUsernames(
      *MasterItem, ItemDetails->GiftedItemInfo,
      MasterItemExtensions::LocalizedExplanation(*MasterItem));
}

// Without a present or a PeriodDate there is no deadline to miss, and at the very moment of the
// deadline the present still counts.
bool ItemBoxScrollData::IsOutOfPeriod() const {
  return PresentBox && PresentBox->PeriodDate && *PresentBox->PeriodDate < ServerDateTime::Now();
}

// Being worn blocks an item only when the box is open for giving; in Normal it can still be
// chosen.
bool ItemBoxScrollData::IsBlocked() const {
  return !IsEnable || (ItemBoxViewState != ItemBoxState::Normal && IsWornByPlayer(MasterItem->Id));
}

}  // namespace Zorvan
