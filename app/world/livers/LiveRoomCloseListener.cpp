/*
 * Decides whether the player's area still counts as in use, and where to send the player if not.
 * SetArea stores the area and starts the first check, which tells the base class whether to watch
 * at all. From then on the base asks IsLiveRoomInUseNow at intervals and calls ExitLiveRoom once
 * the answer is no. Whether the room was empty on arrival is remembered between these calls.
 */
#include "app/world/livers/LiveRoomCloseListener.h"

#include "app/api/facade/NetworkClientArea.h"
#include "app/api/ops/area/AreaRecords.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/world/warp/GoThereOrHome.h"

namespace Zorvan {

void LiveRoomCloseListener::SetArea(Box<MasterArea> area, std::string ownRoomId) {
  if (!area) return;
  _area = std::move(area);
  _ownRoomId = std::move(ownRoomId);
  DoInitialCheckIsIsNeedsForceDisplacementObserve().Forget();
}

// Who came into an empty one may stay there, unless a performer brings a room of her own.
Task<bool> LiveRoomCloseListener::IsNeedsForceDisplacementObserve() {
  if (co_await IsLiveRoomInUseNow()) co_return true;
  _wasEmpty = MasterAreaExtensions::IsLiveRoom(*_area);
  co_return _wasEmpty;
}

// As the room that the player has entered.
Task<bool> LiveRoomCloseListener::IsLiveRoomInUseNow() {
  const CancelToken life = LifeToken();
  const List<AreaLiveRoomData> rooms =
      co_await NetworkClientArea::Current().RequestAreaLiverRoomGetAsync({_area->Id});
  // The listener may be gone after the wait, so this must come before its members are read again.
  life.ThrowIfCanceled();
  // Nobody streams here: that closes a room that was in use on arrival, but not one that was empty
  // then.
  if (rooms.empty()) co_return _wasEmpty;
  // With no own room id, a stream without a custom room matches and the player stays; one that
  // brings a custom room differs, and the player has to leave.
  co_return rooms[0].LiverCustomRoomId == _ownRoomId;
}

void LiveRoomCloseListener::ExitLiveRoom() {
  const MasterLiveRoom* room = MasterAreaExtensions::GetLiveRoom(*_area);
  if (!room) return GoToOwnRoom();
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(
      room->EntrancePortalAreaId, MasterLiveRoomExtensions::ExitPortalDestinationSpawnPoint(*room));
  warp ? GoThereOrHome(*warp, {.IsForced = true}, LifeToken()) : GoToOwnRoom();
}

}  // namespace Zorvan
