/*
 * Ends a solved riddle either with the reward dialog or directly with the exit. Init decides
 * which, and both the button's label and Confirm follow that choice.
 */
#include "app/events/riddle/room/RiddleRoomSuccessResult.h"

#include "app/events/EventsTexts.h"
#include "app/events/riddle/room/RiddleRoomExit.h"
#include "app/events/riddle/room/RiddleRoomRewardDialog.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

void RiddleRoomSuccessResult::Init(const MasterRiddleRoomEvent& data, bool gotReward) {
  // A first clear still counts as without reward if RewardsOf finds no existing item, so the
  // player never meets an empty dialog.
  _hasReward = !gotReward && !RiddleRoomRewardDialog::RewardsOf(data).empty();
  _confirmBtn->SetLabel(_hasReward ? Texts::RiddleReceiveRewardText() : Texts::ConfirmationText());
  Prepare(data, MasterRiddleRoomEventExtensions::LocalizedClearMessage(data));
}

void RiddleRoomSuccessResult::Confirm(const MasterRiddleRoomEvent& event) {
  if (_hasReward) {
    RiddleRoomRewardDialog::OpenAsync({.Data = event}, LifeToken()).Forget();
  } else {
    RiddleRoomExit::Go(event);
  }
}

}  // namespace Zorvan
