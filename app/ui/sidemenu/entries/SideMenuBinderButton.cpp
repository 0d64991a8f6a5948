/*
 * Enables the button only while the character's inventory holds the stamp card item, and looks
 * again at each inventory update. A press requests the card by the id of the owned item and stores
 * it before SelectAsync, because OpenAsync shows what is in _card.
 */
#include "app/ui/sidemenu/entries/SideMenuBinderButton.h"

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/item/StampCard.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void SideMenuBinderButton::OnInitialize() {
  SetActive(IsExpoOpen());
  // Ends the subscription of an earlier initialization before a new one replaces it.
  _inventory.Dispose();
  _inventory = SignedIn::Character().ItemInventory.InventoryUpdatedObservable().Subscribe(
      this, [this] { LookForStampCard(); });
  LookForStampCard();
}

void SideMenuBinderButton::LookForStampCard() {
  _stampCardItemDetails = nullptr;
  if (const auto masterItemId = StampCardMasterItemId()) {
    const auto owned =
        SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(*masterItemId);
    if (!owned.empty()) _stampCardItemDetails = owned.front();
  }
  EnableButton(static_cast<bool>(_stampCardItemDetails));
}

Task<> SideMenuBinderButton::OnPressedAsync() {
  _card = co_await NetworkClientItem::Current().RequestStampCardAsync(_stampCardItemDetails->ItemId,
                                                         RequestLevel::Block, LifeToken());
  co_await SelectAsync();
}

}  // namespace Zorvan
