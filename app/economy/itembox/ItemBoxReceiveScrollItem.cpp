/*
 * Fills the row of an item just received. The item id leads to the master data for name, type and
 * explanation, while the received copy supplies the face and the usernames in the name.
 */
#include "app/economy/itembox/ItemBoxReceiveScrollItem.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"

namespace Zorvan {

void ItemBoxReceiveScrollItem::OnUpdateItemData(const ItemBoxReceiveScrollData& data) {
  using namespace MasterItemExtensions;
  const MasterItem& item = *MasterDataManager::Current().Item->GetRecord(data.ItemId);
  _itemFace->Show(*data.ItemDetail);
  // Set as plain text because the name can contain what users call themselves.
  _itemName->SetPlainText(
      GetItemNameWithSubstitutedUsernames(item, data.ItemDetail->GiftedItemInfo) + "×" +
      std::to_string(data.Count));
  _itemType->SetText(ItemTypeName(item));
  _explanation->SetText(LocalizedExplanation(item));
  _presentIcon->SetActive(data.IsPresent);
}

}  // namespace Zorvan
