/*
 * Answers where a door stands, how large it is and whether its term is open from its portal row,
 * while Refresh works out its live flag and state and publishes them to observers.
 */
#include "app/world/portals/area/AreaPortalData.h"

#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/world/livers/LiverSessionManager.h"

namespace Zorvan {

Vector3 AreaPortalData::Position() const {
  return MasterAreaPortalExtensions::WorldPosition(*MasterAreaPortal);
}

Quaternion AreaPortalData::Rotation() const {
  return MasterAreaPortalExtensions::WorldRotation(*MasterAreaPortal);
}

bool AreaPortalData::IsVisible() const {
  return OpenTermExtension::IsOpen(*MasterAreaPortal);
}

float AreaPortalData::Radius() const {
  // The cast comes before the division, so a whole-number unit cannot cut off the fraction.
  return static_cast<float>(MasterAreaPortal->Radius) / Constants::MasterDataUnit;
}

void AreaPortalData::Refresh() {
  // Needs a destination, as its Id is read without a check.
  _isInLive.Set(LiverSessionManager::Current().IsOnStreamByMasterAreaId(DestinationMasterArea->Id));
  _portalState.Set(CalculatePortalState());
}

void AreaPortalData::ClearWarpParam() {
  CanBeginWarp = false;
  TargetScene.clear();
  TargetSceneParam = nullptr;
}

}  // namespace Zorvan
