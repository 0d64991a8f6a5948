#include "app/live/hall/LiveGateAwaiter.h"

#include "app/api/facade/NetworkClientEvent.h"
#include "app/live/hall/JoinableLive.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// The term is worked out anew each time: it tells only of the stretch between two breaks.
Task<> WaitForLiveAsync(std::int32_t areaId, SpecialEventStatus status,
                        std::function<bool(const Term& term)> isTime, CancelToken token) {
  const MasterLive* live = FindJoinableLive(areaId, status);
  if (!live) throw Canceled();
  co_await WaitUntil([=] { return isTime(MasterLiveExtensions::OpenTerm(*live)); }, token);
  co_await NetworkClientEvent::Current().RequestLiveDetails(0, 0, 100, RequestLevel::Block, token);
}

}  // namespace

Task<> LiveGateAwaiter::WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token) {
  return WaitForLiveAsync(
      masterArea->Id, SpecialEventStatus::COMINGSOON,
      // The player may have been told of it long ago, and it may be over by now.
      [](const Term& term) { return term.IsOpen() || term.IsClose(); }, token);
}

Task<> LiveGateAwaiter::WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token) {
  return WaitForLiveAsync(
      masterArea->Id, SpecialEventStatus::ONLIVE, [](const Term& term) { return term.IsClose(); },
      token);
}

}  // namespace Zorvan
