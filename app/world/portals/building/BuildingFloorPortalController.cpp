/*
 * Shows a door inside a building and starts the way through it. OnVisible fills in radius, label,
 * name and live mark, and keeps label and mark current through subscriptions. BeginWarp then
 * either opens the building dialog or has Data fetch its target before the warp goes on.
 */
#include "app/world/portals/building/BuildingFloorPortalController.h"

#include "app/text/UserLanguage.h"
#include "app/world/livers/LiveBuildingInfoDialog.h"
#include "app/world/livers/LiverSessionManager.h"
#include "app/world/portals/PortalTextUtil.h"
#include "engine/core/Needed.h"
#include "engine/physics/SphereCollider.h"

namespace Zorvan {

void BuildingFloorPortalController::OnVisible() {
  Renderer()->SetActive(true);
  Needed(*this, Get<SphereCollider>()).Radius = Data->FloorPortalRadius();
  UserLanguage().Subscribe(this, [this] {
    _portalGraphics->SetPortalLabel(PortalTextUtil::InsertLineBreak(Data->portalText()));
  });
  _portalGraphics->SetState(PortalPresenter::PortalState::Open);
  _portalGraphics->SetLiveMarkEnabled(Data->isStreamRoomEnter() && Data->buildingRoom.IsStreaming);
  SetupUserNameText();
  // The mark stays off on the other kinds of door, so they need no news of sessions.
  if (!Data->isStreamRoomEnter()) return;
  LiverSessionManager& sessions = LiverSessionManager::Current();
  sessions.SessionsObservable().Subscribe(this, [this, &sessions] {
    _portalGraphics->SetLiveMarkEnabled(
        sessions.IsOnStreamByBuildingAreaId(Data->buildingArea().Id));
  });
}

void BuildingFloorPortalController::SetupUserNameText() {
  _userNameParent->SetActive(Data->isStreamRoomEnter() &&
                             !Data->buildingRoom.LiverCharacterName.IsEmpty());
  _userNameText->SetText(Data->liverNameToShow());
}

void BuildingFloorPortalController::BeginWarp(Ref<CharacterBase> character) {
  if (IsWarping()) return;
  // BuildWarpParamAsync sets no target for this kind, so the dialog takes over.
  if (Data->isEntranceExit()) {
    LiveBuildingInfoDialog::OpenAsyncBuildingFloorPortal(*Data, LifeToken()).Forget();
  } else {
    TryBeginWarpAsync().Forget();
  }
}

Task<> BuildingFloorPortalController::TryBeginWarpAsync() {
  Hold();
  try {
    co_await Data->BuildWarpParamAsync(LifeToken());
  } catch (...) {
    // The hold taken above must be given back before the error goes on.
    Release();
    throw;
  }
  // CanBeginWarp is false when no scene param came back, and then the hold ends without a warp.
  Data->CanBeginWarp ? GoToTarget() : Release();
}

}  // namespace Zorvan
