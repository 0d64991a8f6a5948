#pragma once

#include <optional>
#include <vector>

#include "app/api/ops/area/AreaRecords.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class LiveRoomPortalController;
class MainSystem;

// Asks the server once a minute for the live rooms whose entrances stand in the player's area.
class LiveRoomPortalManager {
 public:
  static constexpr int API_CONNECT_INTERVAL_MINUTE = 1;

  void Initialize(MainSystem& mainSystem);

  // The first one starts the asking.
  void AddLiveRoomPortalController(Ref<LiveRoomPortalController> controller);
  // Ends the asking; the portals stay as they are.
  void Clear();

  Stream<List<AreaLiveRoomData>>& LiveRoomUpdateObservable() { return _liveRoomsUpdateSubject; }

 private:
  Task<> RefreshAsync(CancelToken token);
  Task<> RequestAsync(CancelToken token);

  std::vector<Ref<LiveRoomPortalController>> _controllers;
  CancelToken _appLife;
  std::optional<CancelSource> _cts;
  Subject<List<AreaLiveRoomData>> _liveRoomsUpdateSubject;
};

}  // namespace Zorvan
