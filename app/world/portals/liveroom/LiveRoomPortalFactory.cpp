/*
 * Puts up the live room portals of an area: first the entrances that stand in it, then the exits.
 * The data of each placed entrance subscribes to the manager's room updates, and only afterwards
 * are the controllers handed to the manager, which starts asking with the first of them. A handler
 * whose data is not a MasterArea gets no portals.
 */
#include "app/world/portals/liveroom/LiveRoomPortalFactory.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/world/portals/liveroom/LiveRoomEntrancePortalData.h"
#include "app/world/portals/liveroom/LiveRoomExitPortalData.h"
#include "app/world/portals/liveroom/LiveRoomPortalManager.h"

namespace Zorvan {

Task<> LiveRoomPortalFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  const MasterArea* area = handler->DataAs<MasterArea>();
  if (!area) co_return;
  co_await PlaceEntrancesAsync(area->Id, token);
  const auto rooms = MasterDataManager::Current().LiveRoom->GetRecordsByExitPortalAreaId(area->Id);
  for (const MasterLiveRoom* room : rooms)
    co_await PlaceAsync(std::make_shared<LiveRoomExitPortalData>(room), token);
}

Task<> LiveRoomPortalFactory::PlaceEntrancesAsync(std::int32_t areaId, CancelToken token) {
  std::vector<Ref<LiveRoomPortalController>> entrances;
  const auto rooms =
      MasterDataManager::Current().LiveRoom->GetRecordsByEntrancePortalAreaId(areaId);
  for (const MasterLiveRoom* room : rooms) {
    const auto data = std::make_shared<LiveRoomEntrancePortalData>(room);
    const Ref<LiveRoomPortalController> entrance = co_await PlaceAsync(data, token);
    if (!entrance) continue;
    entrances.push_back(entrance);
    // The lambda holds a bare pointer and does not keep the data alive. The subscription names the
    // entrance as its owner.
    mainSystem->LiveRoomPortalManager->LiveRoomUpdateObservable().Subscribe(
        entrance.Get(), [data = data.get()](const List<AreaLiveRoomData>& list) {
          data->FeedAreaLiveRoomData(list);
        });
  }
  // Added after all the waits above. Placing can take several frames, and the manager's first
  // request goes out one frame after the first controller is added, so adding them one by one
  // could leave later areas out of it.
  for (const auto& entrance : entrances)
    mainSystem->LiveRoomPortalManager->AddLiveRoomPortalController(entrance);
}

}  // namespace Zorvan
