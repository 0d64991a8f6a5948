/*
 * Shows one copy of an item with its picture, name, type and description. OpenItemDetailDialog
 * looks for the master record before it opens, and Initialize relies on that: it reads the record
 * without asking again, so the dialog has to be opened through that call.
 */
#include "app/economy/itembox/ItemDetailDialog.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ItemDetailDialog::OpenItemDetailDialog(const ItemDetails& itemDetails) {
  if (MasterDataManager::Current().Item->GetRecord(itemDetails.MasterItemId)) Open({itemDetails});
}

void ItemDetailDialog::Initialize(const Argument& argument) {
  using namespace MasterItemExtensions;
  const ItemDetails& copy = argument.ItemDetails;
  const MasterItem& item = *MasterDataManager::Current().Item->GetRecord(copy.MasterItemId);
  _itemFace->Show(copy);
  // Users' names may stand in this text and in the description, so both are set as plain text and
  // a tag in a name stays mere letters.
  _itemNameText->SetPlainText(GetItemNameWithSubstitutedUsernames(item, copy.GiftedItemInfo));
  _itemTypeText->SetText(ItemTypeName(item));
  _detailText->SetPlainText(
      GetItemNameWithSubstitutedUsernames(item, copy.GiftedItemInfo, LocalizedExplanation(item)));
  LocalizedText::Show(_okButton->Label(), Texts::CloseText);
  _okButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
