/*
 * Places a box for each range of those tips in the area that are unread and open at the time of
 * building.
 */
#include "app/world/portals/tips/RangeTipPortalFactory.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"

namespace Zorvan {

Task<> RangeTipPortalFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  const MasterArea* area = handler->DataAs<MasterArea>();
  if (!area) co_return;
  for (const MasterRangeTip* tip :
       MasterDataManager::Current().RangeTip->GetRecordsByArea(area->Id)) {
    // This only spares needless boxes. The controller asks both again before it shows the tip, as
    // either can change later.
    if (MasterRangeTipExtensions::CheckRangeTipRead(*tip) || !OpenTermExtension::IsOpen(*tip))
      continue;
    // The tip's id is the group of its ranges: three ranges make three boxes, and none makes no
    // box.
    const auto ranges = MasterDataManager::Current().RangeGroup->GetRecordsByGroup(tip->Id);
    for (const MasterRangeGroup* range : ranges)
      co_await PlaceAsync(std::make_shared<RangeTipPortalData>(tip, range), token);
  }
}

}  // namespace Zorvan
