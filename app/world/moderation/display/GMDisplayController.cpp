/*
 * Lets a moderator pick a display item from the current area's settings and writes the pick into a
 * networked model. A click gathers the rows and opens the list; a tapped row raises OnSelected,
 * which asks for confirmation, and a yes ends in DisplayAsync with the row's id. A reset takes a
 * shorter way, to DisplayAsync with 0 and no further question.
 */
#include "app/world/moderation/display/GMDisplayController.h"

#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEventRoomDisplaySettingController.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/RowText.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"
#include "app/world/moderation/display/DisplayListDialog.h"

namespace Zorvan {

void GMDisplayController::OnCreate() {
  OnSelected.AddListener(
      [this](const EventDisplayScrollData& row) { OnSelectDisplay(row).Forget(); });
}

void GMDisplayController::OnClickOpenDisplay(bool) {
  const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
  if (!area || !SignedIn::MayModerate()) return;
  // The rows live on in the dialog after this call returns, so they hold a Ref that is tested
  // before use instead of a bare this.
  const auto choose = [self = Ref(this)](const EventDisplayScrollData& row) {
    if (self) self->OnSelected.Invoke(row);
  };
  std::vector<EventDisplayScrollData> rows;
  for (const MasterEventRoomDisplaySetting* record :
       MasterDataManager::Current().EventRoomDisplaySetting->GetRecordsByGroup(
           area->AreaAssetGroupId)) {
    rows.push_back({*record, choose});
  }
  OpenDisplayListDialog(std::move(rows)).Forget();
}

Task<> GMDisplayController::OpenDisplayListDialog(std::vector<EventDisplayScrollData> displayList) {
  const auto answer = co_await DisplayListDialog::OpenAsync({displayList}, LifeToken());
  if (answer.IsReset) co_await DisplayAsync(0);
}

// Taken by value, because the record is read again after the answer, when the listener's reference
// may be gone.
Task<> GMDisplayController::OnSelectDisplay(EventDisplayScrollData data) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message =
           RowText("EventRoomDisplay", data.Record.Id, data.Record.Name) + Texts::DisplayItText()},
      LifeToken());
  if (answer.SelectOK) co_await DisplayAsync(data.Record.Id);
}

Task<> GMDisplayController::DisplayAsync(std::int32_t displayItemId) {
  // Tested before spawning, so outside a joined session the choice is dropped and no model is
  // requested.
  if (!LiveSessionManager::Instance()->IsAlreadyJoinedSession()) co_return;
  const Ref<NetworkDisplayModel> display = co_await SpawnNetworkDisplayModelAsync();
  // The lambda may capture locals by reference, since the coroutine's frame keeps them until the
  // awaited change is done.
  co_await display->NetworkObject()->ChangeAsync([&] { display->DisplayItemId = displayItemId; },
                                                 LifeToken());
}

Task<Ref<NetworkDisplayModel>> GMDisplayController::SpawnNetworkDisplayModelAsync() {
  return LiveSessionManager::Instance()->SpawnIfNotExistAsync<NetworkDisplayModel>(
      NetworkDisplayModel::TemplateKey, LifeToken());
}

}  // namespace Zorvan
