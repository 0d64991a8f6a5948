/*
 * Creates a controller for each sign of an area that is within its open term, one after the other,
 * and starts the shared sign renderer if there was any.
 */
#include "app/live/signs/SignageFactory.h"

#include "app/core/MainSystem.h"
#include "app/live/signs/SignageController.h"
#include "app/live/signs/SignageRenderer.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

Task<> SignageFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  const MasterArea* area = handler->DataAs<MasterArea>();
  // Handlers without an area as their data get no signs.
  if (!area) co_return;
  bool hasSigns = false;
  for (const MasterSignage* row :
       MasterDataManager::Current().Signage->GetRecordsByAreaId(area->Id)) {
    const auto data = std::make_shared<SignageData>(row);
    if (!data->IsVisible()) continue;
    co_await SceneObject::Create("Signage")->Add<SignageController>()->InitializeAsync(data);
    hasSigns = true;
  }
  // One renderer serves all signs, so it is started once, and not at all for a street without
  // them.
  if (hasSigns) mainSystem->SignageRenderer->StartRender();
}

}  // namespace Zorvan
