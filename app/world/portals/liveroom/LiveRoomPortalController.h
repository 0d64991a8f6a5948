/*
 * Declares the live room door's controller, written against the base class that entrance and exit
 * data share.
 */
#pragma once

#include "app/world/portals/PortalObjectController.h"
#include "app/world/portals/liveroom/LiveRoomPortalData.h"

namespace Zorvan {

class LiveRoomPortalController : public PortalObjectController<LiveRoomPortalData> {
 public:
  std::int32_t TargetNpcId() const;
  // 0 when it leads nowhere.
  std::int32_t TargetAreaId() const;

  // Does nothing while CanBeginWarp is false or a warp is under way.
  void BeginWarp(Ref<CharacterBase> character) override;

 protected:
  SceneObject* Renderer() const override { return _portalGraphics->Owner(); }
  void OnVisible() override;

 private:
  Task<> TryBeginWarpAsync();

  ELEMENT(LiveRoomPortalPresenter, _portalGraphics);
  ELEMENT(SceneObject, _liveMarkPortal);
};

}  // namespace Zorvan
