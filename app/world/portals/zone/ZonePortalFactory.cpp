/*
 * Places a portal for each row of the area's zone warp group, leaving out those whose term is
 * closed.
 */
#include "app/world/portals/zone/ZonePortalFactory.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"

namespace Zorvan {

Task<> ZonePortalFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  const MasterArea* area = handler->DataAs<MasterArea>();
  if (!area) co_return;
  const auto rows =
      MasterDataManager::Current().ZonePortal->GetRecordsByGroup(area->ZoneWarpGroupId);
  for (const MasterZonePortal* row : rows) {
    // IsVisible asks IsOpen instead, so being placed here does not by itself make a portal
    // visible.
    if (!OpenTermExtension::IsClose(*row))
      co_await PlaceAsync(std::make_shared<ZonePortalData>(row), token);
  }
}

}  // namespace Zorvan
