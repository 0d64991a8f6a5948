#pragma once

#include <string>

#include "app/core/util/TransformPoint.h"
#include "app/world/portals/PortalObjectData.h"
#include "app/world/portals/presenters/LiveRoomPortalPresenter.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct MasterArea;
struct MasterLiveRoom;

// The way into a live room or out of it, and all that the portal shows.
class LiveRoomPortalData : public PortalObjectData {
 public:
  using State = LiveRoomPortalPresenter::PortalState;
  static constexpr const char* HIDE_TEXT = "null";

  bool IsVisible() const override { return true; }
  bool IsRenderActive() const { return PortalAssetId() != HIDE_TEXT; }
  virtual float PortalRadius() const = 0;
  virtual std::string PortalAssetId() const = 0;
  virtual void Refresh() = 0;
  // Looks up where it leads now. Keep the data alive meanwhile.
  virtual Task<> BuildWarpParamAsync(CancelToken token) { co_return; }

  const Zorvan::MasterLiveRoom* const MasterLiveRoom;
  // None when the row names an area that does not exist.
  const MasterArea* DestinationMasterArea = nullptr;
  ObservableValue<State> PortalState{State::Hidden};
  ObservableValue<std::string> PortalLabel;
  ObservableValue<std::string> UserName;
  ObservableValue<std::string> PosterImageUrl;
  ObservableValue<bool> IsStreaming{false};

 protected:
  explicit LiveRoomPortalData(const Zorvan::MasterLiveRoom* room) : MasterLiveRoom(room) {}

  void InitWarpData(std::int32_t areaId, TransformPoint spawnPoint) {
    SetTarget(WarpParamsBuilder::TryBuildWarpParam(areaId, spawnPoint));
  }
};

}  // namespace Zorvan
