/*
 * Picks the rule by which the item box decides what can be given, and applies it to single copies.
 * For chooses by the state the box was opened in: presents follow the master data's receiver
 * rules, gifts for performers the player's gift inventory, and other states accept everything.
 */
#include "app/economy/itembox/InventoryScrollItemValidator.h"

#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterPresentableItemController.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

std::unique_ptr<InventoryScrollItemValidator> InventoryScrollItemValidator::For(
    const ItemBoxParam& param) {
  if (param.State == ItemBoxState::Present) {
    return std::make_unique<PresentScrollItemValidator>(param.IsFriend);
  }
  if (param.State == ItemBoxState::LiverGift) {
    return std::make_unique<LiverGiftScrollItemValidator>(param.IsLiver);
  }
  return std::make_unique<DefaultScrollItemValidator>();
}

bool PresentScrollItemValidator::Validate(const ItemDetails& copy) const {
  const MasterPresentableItem* rule =
      MasterDataManager::Current().PresentableItem->TryGetRecordByItemId(copy.MasterItemId);
  // An item without a rule can't be given as a present, nor can one outside its open term.
  if (!rule || !MasterPresentableItemExtensions::OpenTerm(*rule).IsOpen()) return false;
  if (rule->ReceiverType == EnumPresentMasterDataReceiverType::FRIEND) return _isFriend;
  // Receiver types other than FRIEND and ALL are refused.
  return rule->ReceiverType == EnumPresentMasterDataReceiverType::ALL;
}

bool LiverGiftScrollItemValidator::Validate(const ItemDetails& copy) const {
  const CharacterData& player = SignedIn::Character();
  // Asks by the copy's own ItemId, so two copies of one master item can get different answers.
  return _isLiver && player.GiftInventory.CanSendAsGift(copy.ItemId);
}

}  // namespace Zorvan
