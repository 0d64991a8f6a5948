/*
 * Fits the trigger box and the visual to the zone's range and looks up the target when the portal
 * becomes visible; a warp starts only if the data allows it and none is under way.
 */
#include "app/world/portals/zone/ZonePortalController.h"

#include "engine/core/Needed.h"
#include "engine/physics/BoxCollider.h"

namespace Zorvan {

void ZonePortalController::OnVisible() {
  Data->TryBuildWarpParam();
  Needed(*this, Get<BoxCollider>()).Size = Data->Range();
  _renderTransform->SetLocalScale(Data->Range());
}

void ZonePortalController::BeginWarp(Ref<CharacterBase> character) {
  if (!Data->CanBeginWarp || IsWarping()) return;
  Hold();
  GoToTarget();
}

}  // namespace Zorvan
