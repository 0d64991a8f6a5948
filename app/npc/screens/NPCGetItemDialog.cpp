/*
 * Fills the list of things that the player has received. Initialize wraps each item in a row's
 * data and hands the rows to the scroll list, whose row objects draw the item's face and look its
 * name up in the master data.
 */
#include "app/npc/screens/NPCGetItemDialog.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void NPCGetItemDetailsObject::OnUpdateItemData(const NPCGetItemDetailsData& data) {
  _itemFace->Show(data.Item);
  // An id that the master data does not know leaves the text empty; the face is shown all the
  // same.
  const MasterItem* item = MasterDataManager::Current().Item->GetRecordById(data.Item.MasterItemId);
  _descriptionText->SetText(item ? MasterItemExtensions::LocalizedName(*item) : "");
}

void NPCGetItemDialog::Initialize(const Argument& argument) {
  _titleText->SetText(Texts::GetItemText());
  std::vector<NPCGetItemDetailsData> rows;
  for (const ItemDetails& item : argument.GetItems) rows.push_back({item});
  _scrollRect->SetRows(std::move(rows));
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
