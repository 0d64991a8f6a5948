/*
 * Makes a trigger into a gate that leads to a page in the browser. Walking in starts
 * OpenConfirmDialogAsync, which locks the input and guards against a second start;
 * AskAndLeaveAsync then fetches the address, asks the player and opens it if they agree. The lock
 * and the _isAsking flag last as long as that inner task.
 */
#include "app/events/expo/ExpoWarpGateController.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/events/EventsTexts.h"
#include "app/events/expo/ZivazExpoUtils.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterLinkRedirectUrlController.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Needed.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

void ExpoWarpGateController::OnCreate() {
  auto& collider = Needed(*this, Get<Collider>());
  collider.SetEnabled(!ZivazExpoUtils::IsTutorialScene());
  collider.IsTrigger = true;
  Owner()->GetOrAdd<PlayerZone>()->OnWalkedIn.Subscribe(
      this, [this](const auto&) { OpenConfirmDialogAsync().Forget(); });
}

Task<> ExpoWarpGateController::OpenConfirmDialogAsync() {
  // Sets the flag and reads its old value at once. A second call finds true and ends before the
  // guard below exists, so it can't unlock the input while the first is still asking.
  if (std::exchange(_isAsking, true)) co_return;
  // Runs however the coroutine ends, also when there is no link or the request throws. The gate
  // may be gone by then, so only the flag depends on the Ref; the input is given back in any case.
  const AtEnd done([gate = Ref(this)] {
    GlobalUIManager::Current().SetUserInputEnable(true);
    if (gate) gate->_isAsking = false;
  });
  GlobalUIManager::Current().SetUserInputEnable(false);
  co_await AskAndLeaveAsync();
}

Task<> ExpoWarpGateController::AskAndLeaveAsync() {
  const MasterLinkRedirectUrl* link =
      MasterDataManager::Current().LinkRedirectUrl->TryGetRecordByKey("expo_deep_link_url");
  // Without the record the gate does nothing that the player sees: no dialog opens.
  if (!link) co_return;
  // Fetched before the question, so that the page can open right after the answer.
  const std::string url =
      co_await NetworkClientSystem::Current().RequestLinkRedirectUrlPublishAsync(link->Id,
                                                                                 LifeToken());
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = MasterDataManager::Current().ExpoBasic->GetDeepLinkDialogMessage(),
       .OKButtonText = Texts::OpenConfirmText(),
       .CancelButtonText = Texts::NoOpenConfirmText()});
  if (answer.SelectOK) Platform::Current().Device().Browser->Open(url);
}

}  // namespace Zorvan
