#include "app/world/portals/building/BuildingFloorPortalController.h"

#include "app/live/LiverSessionManager.h"
#include "app/live/floors/LiveBuildingInfoDialog.h"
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
  _portalGraphics->SetLiveMarkEnabled(
      LiverSessionManager::Current().IsOnStreamByBuildingAreaId(Data->buildingArea().Id));
}

void BuildingFloorPortalController::BeginWarp(Ref<CharacterBase> character) {
  if (IsWarping()) return;
  if (Data->isEntranceExit()) {
    LiveBuildingInfoDialog::OpenAsyncBuildingFloorPortal(*Data, LifeToken()).Forget();
  } else {
    TryBeginWarpAsync(character).Forget();
  }
}

Task<> BuildingFloorPortalController::TryBeginWarpAsync(Ref<CharacterBase> character) {
  Hold(character);
  try {
    co_await Data->BuildWarpParamAsync(LifeToken());
  } catch (...) {
    Release();
    throw;
  }
  Data->CanBeginWarp ? GoToTarget() : Release();
}

}  // namespace Zorvan
