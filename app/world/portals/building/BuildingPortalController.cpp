/*
 * Runs the street door of a building, which answers a visitor with a dialog. OnCreate listens for
 * characters walking in, and OnVisible sets up looks and radius. _isEnterAllow joins the two:
 * InitializeState takes it from the current course, and the walk-in handler reads it each time.
 * InitializeState runs again once the course's IsOpen has changed.
 */
#include "app/world/portals/building/BuildingPortalController.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/world/livers/LiveBuildingInfoDialog.h"
#include "app/world/livers/LiverSessionManager.h"
#include "engine/core/Needed.h"
#include "engine/core/Wait.h"
#include "engine/physics/SphereCollider.h"

namespace Zorvan {

void BuildingPortalController::OnCreate() {
  Owner()->GetOrAdd<PlayerZone>()->OnWalkedIn.Subscribe(
      this, [this](const Ref<CharacterBase>& character) {
        if (_isEnterAllow && character->IsUserControl())
          LiveBuildingInfoDialog::OpenAsyncBuildingPortal(*Data, LifeToken()).Forget();
      });
}

void BuildingPortalController::OnVisible() {
  Renderer()->SetActive(Data->IsPortalRenderActive());
  Needed(*this, Get<SphereCollider>()).Radius = Data->EntrancePortalRadius();
  // Comes before TryWaitForSwitchAsync, which compares the course with the _isEnterAllow set here.
  InitializeState();
  LiverSessionManager::Current().SessionsObservable().Subscribe(this, [this] { ShowLiveMark(); });
  TryWaitForSwitchAsync().Forget();
}

void BuildingPortalController::ShowLiveMark() {
  _portalGraphics->SetLiveMarkEnabled(
      MasterBuildingExtensions::HasOnStreamSession(*Data->MasterBuilding));
}

void BuildingPortalController::InitializeState() {
  using State = PortalPresenter::PortalState;
  const MasterBuilding& building = *Data->MasterBuilding;
  _isEnterAllow = Data->CurrentCourse->IsOpen();
  _portalGraphics->SetPortalLabel(building.EntrancePortalText);
  _portalGraphics->SetState(_isEnterAllow ? State::Open : State::Close);
  ShowLiveMark();
}

Task<> BuildingPortalController::TryWaitForSwitchAsync() {
  // The lambda holds its own copies of course and flag, so it compares against the state at the
  // start of the wait. A door that was closed waits for true, an open one for false.
  co_await WaitUntil([course = *Data->CurrentCourse,
                      wasOpen = _isEnterAllow] { return course.IsOpen() != wasOpen; },
                     LifeToken());
  InitializeState();
}

}  // namespace Zorvan
