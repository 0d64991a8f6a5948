/*
 * Leads a moderator from the toggle to a choice of display. The toggle opens a list with the
 * settings of the current area's group; a chosen row goes through OnSelected to a confirmation,
 * and its id is passed to Display when that is accepted. A reset in the list passes 0 without
 * asking again.
 */
#include "app/realtime/moderation/display/GMDisplayController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEventRoomDisplaySettingController.h"
#include "app/realtime/moderation/display/DisplayListDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void GMDisplayController::OnCreate() {
  _toggle->OnValueChanged.AddListener([this](bool on) { OnClickOpenDisplay(on); });
  OnSelected.AddListener(
      [this](const EventDisplayScrollData& row) { OnSelectDisplay(row).Forget(); });
  SetActive(false);
}

// The toggle's value is ignored, so switching it either way opens the list. Without a current area
// or the right to moderate nothing happens.
void GMDisplayController::OnClickOpenDisplay(bool) {
  const Box<MasterArea>& area = MainSystem::Instance()->PlayerData->CurrentArea();
  if (!area || !SignedIn::MayModerate()) return;
  // The rows go to a dialog that may outlast this controller, so the callback checks its reference
  // before it raises the event.
  const auto choose = [self = Ref(this)](const EventDisplayScrollData& row) {
    if (self) self->OnSelected.Invoke(row);
  };
  std::vector<EventDisplayScrollData> rows;
  for (const MasterEventRoomDisplaySetting* record :
       MasterDataManager::Current().EventRoomDisplaySetting->GetRecordsByGroup(
           area->AreaAssetGroupId)) {
    rows.push_back({*record, choose});
  }
  // LATER(media): spawns the NetworkDisplayModel, once a session is joined, unless it has one
  OpenDisplayListDialog(std::move(rows)).Forget();
}

Task<> GMDisplayController::OpenDisplayListDialog(std::vector<EventDisplayScrollData> displayList) {
  if ((co_await DisplayListDialog::OpenAsync({displayList}, LifeToken())).IsReset) Display(0);
}

// Taken by value, because the row is still needed after the dialog has been answered.
Task<> GMDisplayController::OnSelectDisplay(EventDisplayScrollData data) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = data.Record.Name.Str() + Texts::DisplayItText()},
      LifeToken());
  if (answer.SelectOK) Display(data.Record.Id);
}

void GMDisplayController::Display(std::int32_t displayItemId) {
  // LATER(media): becomes the DisplayItemId of the NetworkDisplayModel, where there is one
}

}  // namespace Zorvan
