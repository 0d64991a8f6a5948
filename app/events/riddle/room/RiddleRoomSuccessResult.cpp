#include "app/events/riddle/room/RiddleRoomSuccessResult.h"

#include "app/events/riddle/room/RiddleRoomExit.h"
#include "app/events/riddle/room/RiddleRoomRewardDialog.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"

namespace Zorvan {

void RiddleRoomSuccessResult::Init(const MasterRiddleRoomEvent& data, bool gotReward) {
  _hasReward = !gotReward && !RiddleRoomRewardDialog::RewardsOf(data).empty();
  _confirmBtn->SetLabel(_hasReward ? "報酬を受け取る" : "確認");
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
