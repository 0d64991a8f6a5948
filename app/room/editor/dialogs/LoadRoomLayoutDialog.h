/*
 * The dialog gets the data manager as its argument, keeps the selection as a copy of a room's
 * info, and hands that copy back when the load is confirmed.
 */
#pragma once

#include "app/room/editor/dialogs/RoomLayoutScrollItemController.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

class RoomDataManager;

// Lists the saved layouts, to load one or to delete some.
class LoadRoomLayoutDialog : public BaseDialog<LoadRoomLayoutDialog> {
 public:
  struct Argument {
    std::shared_ptr<Zorvan::RoomDataManager> RoomDataManager;
  };
  struct Result {
    // Set once a load is confirmed.
    std::optional<Zorvan::RoomInfo> RoomInfo;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  void UpdateScrollView();
  void Select(std::optional<RoomInfo> room);
  Task<> ConfirmLoadAsync();
  // Takes a copy, as the room's id is still needed after the question, when its row may be gone.
  Task<> TryDeleteLayoutAsync(RoomInfo room);

  std::shared_ptr<RoomDataManager> _roomDataManager;
  // Empty while no row is marked.
  std::optional<RoomInfo> _selectedRoomInfo;
  ELEMENT(Text, _titleText);
  ELEMENT(LoopList<RoomLayoutScrollItemController>, _scrollController);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _decideButton);
};

}  // namespace Zorvan
