#pragma once

#include <string>

#include "app/world/portals/PortalObjectData.h"
#include "app/world/portals/presenters/PortalPresenter.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class AreaPortalController;
struct MasterArea;
struct MasterAreaPortal;
struct MasterExclusiveLoading;

// A door of the city: a row of the portal table, and how things stand behind it.
class AreaPortalData : public PortalObjectData {
 public:
  using PortalState = PortalPresenter::PortalState;

  AreaPortalData(const Zorvan::MasterAreaPortal* portal, const MasterArea* destination,
                 const Zorvan::MasterExclusiveLoading* exclusiveLoading)
      : MasterAreaPortal(portal),
        DestinationMasterArea(destination),
        MasterExclusiveLoading(exclusiveLoading) {}

  Vector3 Position() const override;
  Quaternion Rotation() const override;
  bool IsVisible() const override;
  float Radius() const;
  virtual std::string PortalLabel() const = 0;

  Stream<PortalState>& PortalStateObservable() { return _portalState; }
  PortalState PortalStateValue() const { return _portalState.Value(); }
  Stream<bool>& IsInLiveObservable() { return _isInLive; }

  void Refresh();
  void ClearWarpParam();
  // The door stands: a kind of areas puts more beside it here, or follows those inside.
  virtual void OnPlaced(AreaPortalController& door) {}
  // Somebody walked into it while it is shut. By default its closed look is the answer.
  virtual void ExplainWhyShut() const {}

  const Zorvan::MasterAreaPortal* const MasterAreaPortal;
  const MasterArea* const DestinationMasterArea;
  // A loading screen of this door's own, or none.
  const Zorvan::MasterExclusiveLoading* const MasterExclusiveLoading;

 protected:
  // Also sets the target.
  virtual PortalState CalculatePortalState() = 0;

 private:
  ObservableValue<PortalState> _portalState{PortalState::Open};
  ObservableValue<bool> _isInLive{false};
};

}  // namespace Zorvan
