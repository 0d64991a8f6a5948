#pragma once

#include "app/world/portals/PortalObjectController.h"
#include "app/world/portals/liveroom/LiveRoomPortalData.h"

namespace Zorvan {

class LiveRoomPortalController : public PortalObjectController<LiveRoomPortalData> {
 public:
  std::int32_t TargetNpcId() const;
  // 0 when it leads nowhere.
  std::int32_t TargetAreaId() const;

  void BeginWarp(Ref<CharacterBase> character) override;
  // LATER(npc): SetPosterController lets the room's poster follow Data->PosterImageUrl.

 protected:
  SceneObject* Renderer() const override { return _portalGraphics->Owner(); }
  void OnVisible() override;

 private:
  ELEMENT(LiveRoomPortalPresenter, _portalGraphics);
  ELEMENT(SceneObject, _liveMarkPortal);
};

}  // namespace Zorvan
