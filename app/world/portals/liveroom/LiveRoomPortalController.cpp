/*
 * Brings a live room's door data to the screen and starts the warp through it. Texts, state and
 * live mark reach the graphics through subscriptions to the streams in Data, so a change there is
 * enough to update the door. BeginWarp checks the door, holds it, and has Data build the target
 * before going there.
 */
#include "app/world/portals/liveroom/LiveRoomPortalController.h"

#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/text/UserLanguage.h"
#include "app/world/livers/LiverSessionManager.h"
#include "engine/core/Needed.h"
#include "engine/physics/SphereCollider.h"

namespace Zorvan {

std::int32_t LiveRoomPortalController::TargetNpcId() const {
  return Data->MasterLiveRoom->NpcId;
}

std::int32_t LiveRoomPortalController::TargetAreaId() const {
  return Data->DestinationMasterArea ? Data->DestinationMasterArea->Id : 0;
}

void LiveRoomPortalController::OnVisible() {
  Renderer()->SetActive(Data->IsRenderActive());
  Needed(*this, Get<SphereCollider>()).Radius = Data->PortalRadius();
  Data->IsStreaming.Subscribe(this, [this](bool isOn) { _liveMarkPortal->SetActive(isOn); });
  Data->UserName.Subscribe(this,
                           [this](const std::string& name) { _portalGraphics->SetUserName(name); });
  Data->PortalLabel.Subscribe(
      this, [this](const std::string& label) { _portalGraphics->SetPortalLabel(label); });
  Data->PortalState.Subscribe(
      this, [this](LiveRoomPortalData::State state) { _portalGraphics->ChangeState(state); });
  // Refresh writes the label for the new language into its stream, and the subscription above
  // shows it.
  UserLanguage().Subscribe(this, [this] { Data->Refresh(); });
  LiverSessionManager& sessions = LiverSessionManager::Current();
  sessions.SessionsObservable().Subscribe(this, [this, &sessions] {
    // Goes through the stream instead of the mark itself, because the entrance data writes the
    // same flag from server records.
    Data->IsStreaming.Set(sessions.IsOnStreamByMasterAreaId(TargetAreaId()));
  });
}

void LiveRoomPortalController::BeginWarp(Ref<CharacterBase> character) {
  if (Data->CanBeginWarp && !IsWarping()) TryBeginWarpAsync().Forget();
}

Task<> LiveRoomPortalController::TryBeginWarpAsync() {
  Hold();
  try {
    co_await Data->BuildWarpParamAsync(LifeToken());
  } catch (...) {
    // A failed build must not leave the door held.
    Release();
    throw;
  }
  GoToTarget({.AreaName = MasterAreaExtensions::LocalizedName(*Data->DestinationMasterArea)});
}

}  // namespace Zorvan
