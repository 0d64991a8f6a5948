#include "app/ui/sidemenu/entries/SideMenuBinderButton.h"

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/item/StampCard.h"
#include "app/core/PlayerDataManager.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"

namespace Zorvan {

void SideMenuBinderButton::OnInitialize() {
  SetActive(IsExpoOpen());
  _inventory.Dispose();
  _inventory =
      playerData().User->CharacterData->ItemInventory.InventoryUpdatedObservable().Subscribe(
          this, [this] { LookForStampCard(); });
  LookForStampCard();
}

void SideMenuBinderButton::LookForStampCard() {
  _stampCardItemDetails = nullptr;
  if (const auto masterItemId = StampCardMasterItemId()) {
    const auto owned =
        playerData().User->CharacterData->ItemInventory.GetItemDetailsByMasterItemId(*masterItemId);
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
