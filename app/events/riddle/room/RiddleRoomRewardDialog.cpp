/*
 * Lists the rewards of a solved riddle and leads out of the room when the player closes the
 * dialog. Initialize keeps the event because the close button needs it later for RiddleRoomExit.
 */
#include "app/events/riddle/room/RiddleRoomRewardDialog.h"

#include "app/events/riddle/room/RiddleRoomExit.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventRewardController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

// Needs no open dialog, so RiddleRoomSuccessResult can ask beforehand whether there is anything to
// show. An empty result makes it skip this dialog.
std::vector<RiddleRoomRewardRow> RiddleRoomRewardDialog::RewardsOf(
    const MasterRiddleRoomEvent& event) {
  const MasterDataManager& master = MasterDataManager::Current();
  std::vector<RiddleRoomRewardRow> rows;
  for (const MasterRiddleRoomEventReward* reward :
       master.RiddleRoomEventReward->GetRecordsByGroupId(event.RewardItemsGroupId)) {
    // A reward whose item has no master record gets no row.
    if (master.Item->HasRecord(reward->ItemId)) rows.push_back({reward->ItemId});
  }
  return rows;
}

void RiddleRoomRewardDialog::Initialize(const Argument& argument) {
  PlaySe(Se::Popup);
  _data = argument.Data;
  _titleText->SetText(Texts::GetItemText());
  _content->SetRows(RewardsOf(argument.Data));
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { OnTapCloseButton(); }, Se::Ok);
}

void RiddleRoomRewardDialog::OnTapCloseButton() {
  RiddleRoomExit::Go(*_data);
  Close();
}

}  // namespace Zorvan
