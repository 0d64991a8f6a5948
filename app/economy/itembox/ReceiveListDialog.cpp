/*
 * Lists received items and closes on a press. Summary prepares the rows beforehand, merging copies
 * into counts, and the opener passes them in as the argument.
 */
#include "app/economy/itembox/ReceiveListDialog.h"

#include <algorithm>

#include "app/economy/EconomyTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

std::vector<ItemBoxReceiveScrollData> ReceiveListDialog::Summary(const List<ItemDetails>& items) {
  std::vector<ItemBoxReceiveScrollData> rows;
  for (const ItemDetails& item : items) {
    if (!MasterDataManager::Current().Item->GetRecord(item.MasterItemId)) continue;
    // The master item and the presented flag together make a row. Three copies of item 7, one of
    // them presented, give two rows.
    const auto known = std::ranges::find_if(rows, [&](const ItemBoxReceiveScrollData& row) {
      return row.ItemId == item.MasterItemId && row.IsPresent == item.IsPresented;
    });
    if (known != rows.end()) {
      ++known->Count;
    } else {
      // The row keeps the details of the first copy met; later ones only raise the count. Rows
      // thus stand in order of first appearance.
      rows.push_back(
          {.ItemId = item.MasterItemId, .IsPresent = item.IsPresented, .ItemDetail = item});
    }
  }
  return rows;
}

void ReceiveListDialog::Initialize(const Argument& argument) {
  _receivedList->SetRows(argument.Data);
  LocalizedText::Show(_titleText, Texts::ReceiveConfirmText);
  LocalizedText::Show(_messageText, Texts::ReceivedPresentText);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
