/*
 * Fills the dialog that lists a room's guests, with a title, sorted rows and buttons that depend
 * on where it was opened from. The guests come with the argument and are not fetched again here. A
 * tap on a row opens that user's own dialog.
 */
#include "app/karaoke/house/KaraokeRoomParticipantDialog.h"

#include <algorithm>

#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/social/profile/UserDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/WayOn.h"

namespace Zorvan {

void KaraokeRoomParticipantDialog::Initialize(const Argument& argument) {
  PlaySe(Se::Popup);
  const MasterKaraokeRoom* room =
      MasterDataManager::Current().KaraokeRoom->GetRecordById(argument.RoomId);
  // A missing room leaves the name blank, and a missing room or area makes the limit 0. With both
  // found, 3 guests and a limit of 8 give "Name (3/8)".
  const MasterArea* area = room ? MasterKaraokeRoomExtensions::GetMasterArea(*room) : nullptr;
  const std::string name = room ? MasterKaraokeRoomExtensions::LocalizedName(*room).Str() : "";
  _roomName->SetPlainText(name + " (" + std::to_string(argument.Members.size()) + "/" +
                          std::to_string(area ? area->ParticipaintLimit : 0) + ")");
  _messageText->SetText(Texts::KaraokeNobodyInRoomText());
  _messageText->SetActive(argument.Members.empty());
  _userScroll->Items.OnClickRow.AddListener(
      [this](const KaraokeRoomParticipantScrollItemData& row) { OnSelectUserIcon(row); });
  _userScroll->SetRows(InOrder(argument.Members));

  _closeButton->SetLabel(Texts::CloseText());
  for (Button* button : {_closeButton.Get(), _touchArea.Get()})
    button->AddClickWithAnimation([this] { Close(); }, Se::Close);
  // Opened from a portal, the dialog hides the move button and the close button gets the WayOn
  // instead.
  const bool leadsThere = argument.DialogType == Kind::Front;
  if (!leadsThere) _closeButton->Owner()->Add<WayOn>();
  _moveButton->SetActive(leadsThere);
  _moveButton->SetLabel(Texts::KaraokeMoveText());
  // MoveRoom is copied into the handler because the argument is only a reference, while the tap
  // comes later. It may be empty, and then the button just closes.
  _moveButton->AddClickWithAnimation(
      [this, move = argument.MoveRoom] {
        Close();
        if (move) move();
      },
      Se::Ok);
}

std::vector<KaraokeRoomParticipantScrollItemData> KaraokeRoomParticipantDialog::InOrder(
    const List<KaraokeRoomGetMembersResponseMembers>& members) {
  std::vector<KaraokeRoomParticipantScrollItemData> rows;
  for (const auto& member : members) {
    rows.push_back({.Id = member.CharacterId.Str(),
                    .Name = member.CharacterName.Str(),
                    .IconUrl = member.IconPath.Str(),
                    .IsFriend = member.IsFriend,
                    .IsStreaming = member.IsStreaming});
  }
  // Pairs compare from the left, so the order is streaming friends, other streamers, other
  // friends, then the rest. Being stable, the sort keeps the incoming order among equals.
  std::ranges::stable_sort(rows, std::greater(), [](const auto& row) {
    return std::pair(row.IsStreaming, row.IsFriend);
  });
  return rows;
}

void KaraokeRoomParticipantDialog::OnSelectUserIcon(
    const KaraokeRoomParticipantScrollItemData& row) {
  UserDialog::Open({.CharacterId = row.Id,
                    .UseLiveStatus = true,
                    .UserDialogType = Zorvan::UserDialogType::Friend});
}

}  // namespace Zorvan
