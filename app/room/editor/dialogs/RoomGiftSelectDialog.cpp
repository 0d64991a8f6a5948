/*
 * Builds one row for each gifted copy and passes the rows' requests on to the callbacks of the
 * argument. The argument is kept for that, and the placed marks in the rows are updated here
 * without refilling the list.
 */
#include "app/room/editor/dialogs/RoomGiftSelectDialog.h"

#include <algorithm>

#include "app/api/ops/item/ItemDetailsExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void RoomGiftSelectDialog::Initialize(const Argument& argument) {
  PlaySe(Se::Popup);
  _argument = argument;
  LocalizedText::Show(_giftSelectionText, Texts::GiftSelectionText);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);

  std::vector<RoomGiftSelectScrollDataContext> rows;
  for (const Box<ItemDetails>& copy : argument.ItemDetails) {
    if (!IsGiftedItem(*copy)) continue;
    // The ids in use cover the whole room; a copy counts as placed when its own id is among them.
    rows.push_back(
        {.ItemDetail = copy,
         .IsPlaced = std::ranges::count(argument.UsingItemIds, std::string(copy->ItemId)) > 0,
         .OnSelected = {this, &RoomGiftSelectDialog::Select},
         .OnDeleteRequested = {this, &RoomGiftSelectDialog::Delete}});
  }
  std::ranges::stable_sort(rows, {}, [](const auto& row) { return row.ItemDetail->CreatedAt; });
  _scrollController->Refill(std::move(rows));
}

void RoomGiftSelectDialog::Select(std::string itemId) {
  // A refused item keeps its row as it was, so it can be selected again.
  if (_argument.OnSelected(itemId)) ShowPlaced(itemId, true);
}

void RoomGiftSelectDialog::Delete(std::string itemId) {
  ShowPlaced(itemId, false);
  _argument.OnDeleteRequested(itemId);
}

void RoomGiftSelectDialog::ShowPlaced(const std::string& itemId, bool isPlaced) {
  // Changes the mark in the existing rows, so their order stays the same.
  _scrollController->Change([&](auto& rows) {
    for (auto& row : rows) {
      if (row.ItemDetail->ItemId == itemId) row.IsPlaced = isPlaced;
    }
  });
}

}  // namespace Zorvan
