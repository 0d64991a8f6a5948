#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

// OpenTerm and PlayTerm are the stretch between the show's breaks that the server time lies in.
struct MasterLiveExtensions {
  static Term OpenTerm(const MasterLive& live);
  static Term PlayTerm(const MasterLive& live);
  static Term MasterPlayTerm(const MasterLive& live) { return PlayTerm(live); }
  static Term MasterOpenTerm(const MasterLive& live) { return {live.OpensAt, live.ClosesAt}; }
  static bool IsClosed(const MasterLive& live) { return live.ClosesAt < ServerDateTime::Now(); }
  static bool IsFreeLive(const MasterLive& live) { return live.TicketMasterItemId == 0; }
  // The show's own, then those of the meet-and-greets that go with it.
  static std::vector<int32_t> GetTicketMasterItemIds(const MasterLive& live);
  static std::vector<String> GetAssetKeys(const MasterLive& live) {
    return {live.TimelineAsset, live.ThumbnailAsset};
  }
};

class MasterLiveController
    : public MasterAssetController<MasterLive, MasterLiveExtensions::GetAssetKeys,
                                   MasterLiveExtensions::IsClosed> {
 public:
  using MasterAssetController::MasterAssetController;

  // The show that an item is the ticket of.
  const MasterLive* TryGetRecordByItemId(int32_t itemId) const {
    return Data().FirstOrNone(&MasterLive::TicketMasterItemId, itemId);
  }
  Rows<const MasterLive*> GetRecordsByAreaId(int32_t areaId) const {
    return Data().Where(&MasterLive::AreaId, areaId);
  }
  Rows<const MasterLive*> GetOpeningRecords() const;
  const MasterLive* FirstOrDefaultOpeningRecord() const {
    return GetOpeningRecords().FirstOrNone();
  }

  Rows<String> GetAssetKeysOnInitialize() const override {
    return Data().Select(&MasterLive::ThumbnailAsset);
  }
  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override;
};

}  // namespace Zorvan
