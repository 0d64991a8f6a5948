/*
 * Runs a door to another area, from loading its look to sending the player through.
 * InitializeAsync subscribes to what may change the door's state, and Refresh recomputes that
 * state and starts a loop that waits for the gate's next switch. BeginWarp then acts on what the
 * refreshes left in Data, above all CanBeginWarp. The loop is bound to _awaiterCts, which is
 * restarted with each Refresh and cancelled when the door is destroyed.
 */
#include "app/world/portals/area/AreaPortalController.h"

#include "app/api/facade/AnsweredState.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterAreaPortalSpawnPointGroupController.h"
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/world/WorldTexts.h"
#include "app/world/livers/LiverSessionManager.h"
#include "app/world/move/floors/SelectFloorDialog.h"
#include "app/world/warp/GateAwaiter.h"
#include "engine/core/Needed.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/physics/SphereCollider.h"

namespace Zorvan {

namespace {
// Keeps the waiting loop from spinning when the gate reports a switch but the recomputed state is
// still the old one.
constexpr double SecondsBeforeNextLook = 15;
}

Task<> AreaPortalController::InitializeAsync(std::shared_ptr<AreaPortalData> data) {
  const std::string assetId = data->MasterAreaPortal->AssetId;
  // An asset id may be empty or the literal text null; either way no look is loaded.
  if (!assetId.empty() && assetId != "null") {
    // A door that has lost its look still leads on.
    const Ref<SceneObject> visual =
        co_await OrNone(MainSystem::Instance()->RemoteAssets->InstantiateAsync(
                            assetId, _renderRoot, LifeToken()),
                        LifeToken());
    if (visual) _portalGraphics.Set(visual->Get<PortalPresenter>());
  }
  // Has to finish before the subscriptions below, whose handlers work on Data.
  co_await PortalObjectController::InitializeAsync(data);

  NetworkClientInventory& network = NetworkClientInventory::Current();
  // Inventory changes go through the full Refresh and so restart the wait for the gate. The live
  // sessions and the Meegrees answer only recompute the data and leave a running wait alone.
  network.CharacterAllInventoryUpdatedObservable().Subscribe(this, [this] { Refresh(); });
  network.CharacterSpecialEventInventoryUpdatedObservable().Subscribe(this, [this] { Refresh(); });
  LiverSessionManager::Current().SessionsObservable().Subscribe(this, [this] { Data->Refresh(); });
  // A gift room has no gate: it opens with the booth beside it.
  AnsweredState::Current().Meegrees.Subscribe(this, [this] { Data->Refresh(); });
  data->OnPlaced(*this);
  UserLanguage().Subscribe(this, [this] { UpdateLocalizedTexts(); });
}

// Does nothing for a door without a look, which has no label to set.
void AreaPortalController::UpdateLocalizedTexts() {
  if (_portalGraphics) _portalGraphics->SetPortalLabel(Data->PortalLabel());
}

void AreaPortalController::OnVisible() {
  // Both subscriptions are tied to the graphics and not to this controller, because their handlers
  // hold a raw pointer to it.
  if (PortalPresenter* graphics = _portalGraphics) {
    Data->PortalStateObservable().Subscribe(
        graphics, [graphics](PortalPresenter::PortalState state) { graphics->SetState(state); });
    Data->IsInLiveObservable().Subscribe(
        graphics, [graphics](bool isInLive) { graphics->SetLiveMarkEnabled(isInLive); });
  }
  Refresh();
  Needed(*this, Get<SphereCollider>()).Radius = Data->Radius();
  _renderRoot->SetActive(true);
}

// The earlier wait is called off first, so that two loops do not work on the same door. The data
// is recomputed before the new loop starts, which reads CanBeginWarp right away.
void AreaPortalController::Refresh() {
  Restart(_awaiterCts);
  Data->Refresh();
  TryWaitForSwitchAsync().Forget();
}

// Until nothing more is to come: a door may open and close more than once while one stands here.
Task<> AreaPortalController::TryWaitForSwitchAsync() {
  const MasterArea* destination = Data->DestinationMasterArea;
  // A destination type without an awaiter has no switch to wait for; such a door changes only
  // through the refreshes from outside.
  GateAwaiter* gate = GateAwaiterFactory::TryGetAwaiter(destination->Type);
  if (!gate) co_return;
  // Taken once, before the loop. Refresh restarts the source, and this loop has to keep the old
  // token to notice that it was called off.
  const CancelToken token = _awaiterCts.Token();
  while (true) {
    // Waits for the opposite of the present state. If a shut door's gate opens and the data
    // agrees, CanBeginWarp goes from false to true, and the next round waits for the close without
    // a delay. If it is still false, the loop pauses 15 seconds and then waits for the opening
    // again.
    const bool wasOpen = Data->CanBeginWarp;
    co_await (wasOpen ? gate->WaitCloseAsync(*destination, token)
                      : gate->WaitOpenAsync(*destination, token));
    Data->Refresh();
    // The city has not come as far as this clock, or has newer dates.
    if (Data->CanBeginWarp == wasOpen) co_await Delay(SecondsBeforeNextLook, token);
  }
}

// The order of the tests decides what the player sees: a door already in use stays silent, a
// closed area comes before other reasons, and a floor is offered only where the way is open.
void AreaPortalController::BeginWarp(Ref<CharacterBase> character) {
  if (IsWarping()) return;
  const MasterAreaPortal& row = *Data->MasterAreaPortal;
  if (!MasterAreaPortalExtensions::IsOpenArea(row)) {
    // The door disappears once the dialog is read. The Ref is tested because the door may be gone
    // by then.
    return OkCancelDialog::ShowAreaClosedDialog(false, [portal = Ref<SceneObject>(Owner())] {
      if (portal) portal->SetActive(false);
    });
  }
  if (!Data->CanBeginWarp) return ExplainWhyShut();
  if (row.PortalType == EnumAreaPortalType::SELECT_PORTAL) return OpenFloorSelection();

  GoToOptions options{.AreaName = MasterAreaPortalExtensions::LocalizedName(row)};
  if (Data->MasterExclusiveLoading) options.ExclusiveLoading = *Data->MasterExclusiveLoading;
  // Taken before the departure, so that a cancelled change finds a hold to release, and walking in
  // again meanwhile is turned away by IsWarping.
  Hold();
  GoToTarget(std::move(options));
}

// For a door of this type Param1 is the id of its floor group, and each record of the group
// becomes one option. The player is not held here.
void AreaPortalController::OpenFloorSelection() {
  const auto& floors = *MasterDataManager::Current().AreaPortalSpawnPointGroup;
  SelectFloorDialog::Argument argument;
  for (const auto* floor : floors.GetRecordsByGroupId(Data->MasterAreaPortal->Param1))
    argument.SelectFloorOptionDatas.push_back({floor});
  SelectFloorDialog::Open(std::move(argument));
}

// Only a full destination is explained here; for other states the data gives the reason itself.
void AreaPortalController::ExplainWhyShut() {
  if (Data->PortalStateValue() == PortalPresenter::PortalState::FullParticipant)
    OkCancelDialog::Open({.Message = Texts::PortalFullText(), .OKButtonText = "OK"});
  else
    Data->ExplainWhyShut();
}

}  // namespace Zorvan
