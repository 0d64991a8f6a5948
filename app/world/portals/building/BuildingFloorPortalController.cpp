#include "app/world/portals/building/BuildingFloorPortalController.h"

#include "app/world/livers/LiveBuildingInfoDialog.h"
#include "app/world/livers/LiverSessionManager.h"
#include "app/world/portals/PortalTextUtil.h"
#include "engine/core/App.h"
#include "engine/physics/SphereCollider.h"

namespace Zorvan {

namespace {
constexpr double LiveMarkSeconds = 60;
}

void BuildingFloorPortalController::OnVisible() {
  Renderer()->SetActive(true);
  Get<SphereCollider>()->Radius = Data->FloorPortalRadius();
  _portalGraphics->SetPortalLabel(PortalTextUtil::InsertLineBreak(Data->portalText()));
  _portalGraphics->SetState(PortalPresenter::PortalState::Open);
  _portalGraphics->SetLiveMarkEnabled(Data->isStreamRoomEnter() && Data->buildingRoom.IsStreaming);
  SetupUserNameText();
}

void BuildingFloorPortalController::SetupUserNameText() {
  _userNameParent->SetActive(Data->isStreamRoomEnter() &&
                             !Data->buildingRoom.LiverCharacterName.IsEmpty());
  _userNameText->SetText(Data->liverNameToShow());
}

void BuildingFloorPortalController::OnEachFrame() {
  if (!Data || !Data->isStreamRoomEnter()) return;
  // LATER(npc): every five seconds, look for the NPC of targetPosterNpcId and give it the
  // signboard.
  const double now = App::Current().Time().RealTime();
  if (now <= _lastLiveMarkUpdated + LiveMarkSeconds) return;
  _lastLiveMarkUpdated = now;
  UpdateLiveMarkAsync().Forget();
}

// All doors of a lobby ask at once, and share one answer.
Task<> BuildingFloorPortalController::UpdateLiveMarkAsync() {
  LiverSessionManager& sessions = LiverSessionManager::Current();
  co_await sessions.ReloadLiversIfNeeded(LifeToken());
  _portalGraphics->SetLiveMarkEnabled(
      sessions.IsOnStreamByBuildingAreaId(Data->buildingArea().Id));
}

void BuildingFloorPortalController::BeginWarp(Ref<CharacterBase> character) {
  if (IsWarping()) return;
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
    Release();
    throw;
  }
  Data->CanBeginWarp ? GoToTarget() : Release();
}

}  // namespace Zorvan
