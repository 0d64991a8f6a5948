/*
 * Shows one gift with its name, date and picture, and offers either to place it or to take it out.
 * The click handlers are set once and look up the row at the time of the click, so they act on
 * whatever gift is shown then.
 */
#include "app/room/editor/dialogs/RoomGiftSelectScrollItemController.h"

#include "app/api/ops/item/ItemDetailsExtensions.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

std::string NameOf(const ItemDetails& gift) {
  const MasterItem* master = GetMasterItem(gift);
  // An item without master data gets an empty name.
  if (!master) return {};
  if (!MasterItemExtensions::IsReceivedMessageItemGift(*master)) {
    return MasterItemExtensions::GetItemNameWithSubstitutedUsernames(*master, gift.GiftedItemInfo);
  }
  // A message gift is named after its sender, or by the text for withdrawn users if that account
  // is deleted. The info must be present here.
  const GiftedItemInfo& info = *gift.GiftedItemInfo;
  return info.FromUserIsDeleted ? Texts::WithdrawnText() : Texts::FromText({info.FromUserName});
}

}  // namespace

void RoomGiftSelectScrollItemController::OnCreate() {
  _rawImage->SetPreserveAspect(true);
  LocalizedText::Show(_selectButton->Label(), Texts::SelectText);
  // The dialog fills the rows anew, so the callbacks are called on a copy.
  _selectButton->AddClickWithAnimation(
      [this] { Data(*Row()).OnSelected(Row()->ItemDetail->ItemId); }, Se::Select);
  _deleteButton->AddClickWithAnimation(
      [this] { Data(*Row()).OnDeleteRequested(Row()->ItemDetail->ItemId); }, Se::Select);
}

void RoomGiftSelectScrollItemController::OnUpdateItemData(
    const RoomGiftSelectScrollDataContext& row) {
  _nameText->SetPlainText(NameOf(*row.ItemDetail));
  _createDateText->SetText(DateTimeExtensions::ToLocalizedDateOnly(row.ItemDetail->CreatedAt));
  // Exactly one of the two buttons is visible, depending on whether the gift stands in the room.
  _selectButton->SetActive(!row.IsPlaced);
  _deleteButton->SetActive(row.IsPlaced);
  PictureSlot::Show(_rawImage, PictureSource::Item(*row.ItemDetail));
}

}  // namespace Zorvan
