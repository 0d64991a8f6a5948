/*
 * Polls the server for the live rooms behind the registered entrances and publishes each answer to
 * the subscribers. The first controller added creates the cancel source and starts the loop; later
 * ones only join the list, which is read afresh for each request. When the current area becomes
 * null, the list is emptied and the loop cancelled.
 */
#include "app/world/portals/liveroom/LiveRoomPortalManager.h"

#include "app/api/facade/NetworkClientArea.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/world/portals/liveroom/LiveRoomPortalController.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void LiveRoomPortalManager::Initialize(MainSystem& mainSystem) {
  _appLife = mainSystem.LifeToken();
  mainSystem.PlayerData->CurrentAreaObservable().Subscribe(&mainSystem,
                                                           [this](const Box<MasterArea>& area) {
                                                             if (!area) Clear();
                                                           });
}

void LiveRoomPortalManager::AddLiveRoomPortalController(Ref<LiveRoomPortalController> controller) {
  _controllers.push_back(controller);
  // The cancel source doubles as the sign that the loop has been started, so a second entrance
  // must not start another.
  if (_cts) return;
  _cts = CancelSource::Linked({_appLife});
  RefreshAsync(_cts->Token()).Forget();
}

void LiveRoomPortalManager::Clear() {
  _controllers.clear();
  // The exchange empties _cts before the cancelling, so that an entrance added from then on starts
  // a new loop.
  if (auto running = std::exchange(_cts, std::nullopt)) running->Cancel();
}

Task<> LiveRoomPortalManager::RefreshAsync(CancelToken token) {
  // The area's other entrances are added in the same frame, and belong into the first request.
  co_await NextFrame(token);
  while (true) {
    co_await WithoutCancel(RequestAsync(token));
    // 1 * 60 = 60 seconds, counted from the end of a request, so the loop never has two under way.
    co_await Delay(API_CONNECT_INTERVAL_MINUTE * 60, token);
  }
}

Task<> LiveRoomPortalManager::RequestAsync(CancelToken token) {
  std::vector<std::int32_t> areaIds;
  for (const Ref<LiveRoomPortalController>& controller : _controllers) {
    // A Ref may have become empty since it was added. It is passed over here and stays in the list
    // until Clear.
    if (controller) areaIds.push_back(controller->TargetAreaId());
  }
  const List<AreaLiveRoomData> rooms =
      co_await NetworkClientArea::Current().RequestAreaLiverRoomGetAsync(std::move(areaIds),
                                                                     RequestLevel::Silent, token);
  _liveRoomsUpdateSubject.Publish(rooms);
}

}  // namespace Zorvan
