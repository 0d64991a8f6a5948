/*
 * Looks up riddle room tips by group, sorted by priority, and gives their localized pictures and
 * texts. The selection of open tips builds on the sorted one, and the asset keys for an area build
 * on the open tips.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RiddleRoomTables.h"

namespace Zorvan {

class MasterRiddleRoomTipController : public MasterController<MasterRiddleRoomTip> {
 public:
  using MasterController::MasterController;

  // In the order in which they are read.
  Rows<const MasterRiddleRoomTip*> GetRecordsByGroupId(int32_t groupId) const {
    // The sort applies to the one group only, so priorities need to be comparable just within it.
    return Data().Where(&MasterRiddleRoomTip::GroupId, groupId).OrderBy(PriorityOf);
  }
  // Those that are open now.
  Rows<const MasterRiddleRoomTip*> GetOpeningRecordsByGroupId(int32_t groupId) const;
  // The pictures of the tips.
  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override;

 private:
  static int32_t PriorityOf(const MasterRiddleRoomTip* tip) { return tip->Priority; }
};

struct MasterRiddleRoomTipExtensions {
  // The same choice that the area change uses, so the picture shown matches the key that was asked
  // for.
  static const String& LocalizedAssetId(const MasterRiddleRoomTip& tip) {
    return Localized(tip.AssetId, tip.AssetIdEn);
  }
  static const String& LocalizedText(const MasterRiddleRoomTip& tip) {
    return Localized(tip.Text, tip.TextEn);
  }
};

}  // namespace Zorvan
