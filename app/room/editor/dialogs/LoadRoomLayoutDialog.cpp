/*
 * Fills the list from the data manager and keeps one selection, which decides whether the load
 * button can be pressed. Rows call back into Select or TryDeleteLayoutAsync. Loading only closes
 * the dialog with the chosen room as its result, whereas deletion is carried out here and followed
 * by a refill of the list.
 */
#include "app/room/editor/dialogs/LoadRoomLayoutDialog.h"

#include <algorithm>

#include "app/room/RoomTexts.h"
#include "app/room/data/RoomDataManager.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/CarefulQuestion.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

void LoadRoomLayoutDialog::Initialize(const Argument& argument) {
  PlaySe(Se::Popup);
  _roomDataManager = argument.RoomDataManager;
  LocalizedText::Show(_titleText, Texts::LoadLayoutText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_decideButton->Label(), Texts::LoadText);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _decideButton->AddClickWithAnimation([this] { ConfirmLoadAsync().Forget(); }, Se::Ok);
  UpdateScrollView();
}

void LoadRoomLayoutDialog::UpdateScrollView() {
  std::vector<RoomInfo> rooms = _roomDataManager->RoomInfoList();
  // Oldest first; rooms of the same time keep the manager's order.
  std::ranges::stable_sort(rooms, {}, &RoomInfo::CreatedAt);
  std::vector<RoomLayoutScrollDataContext> rows;
  for (const RoomInfo& room : rooms) {
    rows.push_back(
        {.RoomInfo = room,
         .OnSelected = [this](RoomInfo chosen) { Select(chosen); },
         .OnDeleteRequested = [this](RoomInfo chosen) { TryDeleteLayoutAsync(chosen).Forget(); }});
  }
  _scrollController->Refill(std::move(rows));
  // The new rows are all unmarked, so the selection is applied again. This also turns the load
  // button off when nothing is selected.
  Select(_selectedRoomInfo);
}

void LoadRoomLayoutDialog::Select(std::optional<RoomInfo> room) {
  _selectedRoomInfo = room;
  _decideButton->SetInteractable(room.has_value());
  _scrollController->Change([&](auto& rows) {
    // Rooms are compared by id, since the rows hold copies. Without a room no row is marked.
    for (auto& row : rows) row.IsSelected = room && row.RoomInfo.CustomRoomId == room->CustomRoomId;
  });
}

Task<> LoadRoomLayoutDialog::ConfirmLoadAsync() {
  const auto answer =
      co_await CarefulQuestion::AskAsync({.Title = Texts::ConfirmLoadText(),
                                          .Message = Texts::ConfirmLoadLayoutMessageText(),
                                          .OKButtonText = Texts::LoadText(),
                                          .CancelButtonText = Texts::CancelText()},
                                         LifeToken());
  if (answer.SelectOK) CloseWith({_selectedRoomInfo});
}

Task<> LoadRoomLayoutDialog::TryDeleteLayoutAsync(RoomInfo room) {
  // A room about to be deleted must not stay loadable. The selection remains cleared even if the
  // question is then declined.
  if (_selectedRoomInfo && _selectedRoomInfo->CustomRoomId == room.CustomRoomId)
    Select(std::nullopt);
  const auto answer =
      co_await CarefulQuestion::AskAsync({.Title = Texts::ConfirmDeletion(),
                                          .Message = Texts::ConfirmDeleteLayoutMessageText(),
                                          .OKButtonText = Texts::DeleteDoText(),
                                          .CancelButtonText = Texts::CancelText()},
                                         LifeToken());
  if (!answer.SelectOK) co_return;
  // Once confirmed, the deletion is not cancelled with the dialog. The dialog may therefore be
  // gone when it ends, which is checked before any member is touched.
  const bool isDeleted =
      co_await WithoutCancel(_roomDataManager->DeleteRoomAsync(room.CustomRoomId));
  if (IsDestroyed()) co_return;
  // The list is refilled after a failure too, so that it shows what the manager now holds; only
  // the message depends on success.
  UpdateScrollView();
  if (!isDeleted) co_return;
  OkCancelDialog::Open({.Title = Texts::DeletedText(),
                        .Message = Texts::LayoutDeletedText(),
                        .OKButtonText = Texts::ConfirmationText()});
}

}  // namespace Zorvan
