#pragma once

#include <functional>

#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/karaoke/house/KaraokeRoomParticipantScrollItemObject.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/PlainList.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Who is in a karaoke room. From the front desk it also leads there.
class KaraokeRoomParticipantDialog : public BaseDialog<KaraokeRoomParticipantDialog> {
 public:
  enum class Kind { Front = 0, Portal = 1 };
  struct Argument {
    Kind DialogType = Kind::Front;
    std::int32_t RoomId = 0;
    List<KaraokeRoomGetMembersResponseMembers> Members;
    // Runs when the dialog has closed.
    std::function<void()> MoveRoom;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  // Performers on air first, then friends.
  static std::vector<KaraokeRoomParticipantScrollItemData> InOrder(
      const List<KaraokeRoomGetMembersResponseMembers>& members);
  void OnSelectUserIcon(const KaraokeRoomParticipantScrollItemData& row);

  ELEMENT(Text, _roomName);
  ELEMENT(PlainList<KaraokeRoomParticipantScrollItemObject>, _userScroll);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _closeButton);
  // All around the card.
  ELEMENT(Button, _touchArea);
  ELEMENT(Button, _moveButton);
};

}  // namespace Zorvan
