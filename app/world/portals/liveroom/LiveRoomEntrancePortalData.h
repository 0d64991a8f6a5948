#pragma once

#include "app/api/ops/area/AreaRecords.h"
#include "app/masterdata/Agenda.h"
#include "app/world/portals/liveroom/LiveRoomPortalData.h"

namespace Zorvan {

// Opens by the live room's schedule, and then shows what its performer has set.
class LiveRoomEntrancePortalData : public LiveRoomPortalData {
 public:
  explicit LiveRoomEntrancePortalData(const Zorvan::MasterLiveRoom* room);

  Vector3 Position() const override;
  Quaternion Rotation() const override;
  float PortalRadius() const override;
  std::string PortalAssetId() const override;
  void Refresh() override;
  Task<> BuildWarpParamAsync(CancelToken token) override;

  // The server's word on all live rooms around.
  void FeedAreaLiveRoomData(const List<AreaLiveRoomData>& list);

 private:
  void LeadToPlainRoom();
  void ApplyServerRecord();
  void Reset();

  Agenda _agenda;
  Box<AreaLiveRoomData> _areaLiveRoomData;
};

}  // namespace Zorvan
