/*
 * Shows one saved layout and reports clicks on it to the callbacks in its data. The row does not
 * mark itself: the mark follows from IsSelected when the data is updated.
 */
#include "app/room/editor/dialogs/RoomLayoutScrollItemController.h"

#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void RoomLayoutScrollItemController::OnCreate() {
  // The dialog fills the rows anew, so the callbacks are called on a copy.
  _selectButton->OnClick.AddListener([this] { Data(*Row()).OnSelected(Row()->RoomInfo); });
  _deleteButton->AddClickWithAnimation([this] { Data(*Row()).OnDeleteRequested(Row()->RoomInfo); },
                                       Se::Select);
}

void RoomLayoutScrollItemController::OnUpdateItemData(const RoomLayoutScrollDataContext& row) {
  const RoomInfo& room = row.RoomInfo;
  // A layout saved without a name gets a general title.
  _nameText->SetPlainText(room.Name.empty() ? Texts::ShopTagMyRoomText() : room.Name);
  _createDateText->SetText(DateTimeExtensions::ToLocalizedDateOnly(room.CreatedAt));
  _selectedMark->SetActive(row.IsSelected);
  // The active layout offers no deletion.
  _deleteButton->SetActive(room.Attribute != RoomAttribute::Active);
}

}  // namespace Zorvan
