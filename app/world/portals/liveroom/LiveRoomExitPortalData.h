#pragma once

#include "app/world/portals/liveroom/LiveRoomPortalData.h"

namespace Zorvan {

// Leads from a live room back to where its entrance stands. Only the language changes it.
class LiveRoomExitPortalData : public LiveRoomPortalData {
 public:
  explicit LiveRoomExitPortalData(const Zorvan::MasterLiveRoom* room);

  Vector3 Position() const override;
  Quaternion Rotation() const override;
  float PortalRadius() const override;
  std::string PortalAssetId() const override;
  void Refresh() override;
};

}  // namespace Zorvan
