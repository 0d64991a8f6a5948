#pragma once

#include <vector>

#include "app/events/riddle/room/RiddleRoomRewardItem.h"
#include "app/masterdata/tables/RiddleRoomTables.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// What the solved riddle brings. The city has given it already; closing this leads out of the room.
//   RiddleRoomRewardDialog::OpenAsync({.Data = event}, LifeToken()).Forget();
class RiddleRoomRewardDialog : public BaseDialog<RiddleRoomRewardDialog> {
 public:
  struct Argument {
    MasterRiddleRoomEvent Data;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }
  // In the order of the table, without things that there are no more.
  static std::vector<RiddleRoomRewardRow> RewardsOf(const MasterRiddleRoomEvent& event);

 protected:
  void Initialize(const Argument& argument);

 private:
  void OnTapCloseButton();

  ELEMENT(Text, _titleText);
  ELEMENT(PlainList<RiddleRoomRewardItem>, _content);
  ELEMENT(Button, _closeButton);

  Box<MasterRiddleRoomEvent> _data;
};

}  // namespace Zorvan
