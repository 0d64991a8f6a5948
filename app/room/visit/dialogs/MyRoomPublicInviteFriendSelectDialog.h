/*
 * Declares the dialog in which guests are picked. _selection decides what is shown: ShowSelection
 * has to run after each change to it or to the rows, or the check marks, the count and the button
 * fall out of step.
 */
#pragma once

#include "app/room/visit/dialogs/MyRoomPublicInviteFriendScrollItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Picks as many friends as the room has places for guests.
class MyRoomPublicInviteFriendSelectDialog
    : public BaseDialog<MyRoomPublicInviteFriendSelectDialog> {
 public:
  struct Argument {
    // May be empty: ConfirmAsync tests it before the call.
    InviteFriendsAction OnInviteMyRoom;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  Task<> LoadFriendsAsync();
  void OnSelectFriend(const MyRoomPublicInviteFriendSelectData& picked);
  void ShowSelection();
  Task<> ConfirmAsync(InviteFriendsAction invite);

  // Holds copies of the friends' data, so refilling the list does not touch what has been picked.
  InviteFriendSet _selection;
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _countText);
  ELEMENT(Text, _noFriendsText);
  ELEMENT(LoopList<MyRoomPublicInviteFriendScrollItem>, _userScroll);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _selectedButton);
};

}  // namespace Zorvan
