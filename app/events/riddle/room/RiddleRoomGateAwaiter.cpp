/*
 * Holds a gate until the term of its riddle opens or closes, then requests the room list again so
 * that the player's data can follow. Both waits share WaitForTurnAsync and differ in the event and
 * the test they hand over.
 */
#include "app/events/riddle/room/RiddleRoomGateAwaiter.h"

#include "app/api/facade/NetworkClientContest.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/events/riddle/room/RiddleRooms.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

Task<> WaitForTurnAsync(const MasterRiddleRoomEvent* event, bool (*isTime)(const Term& term),
                        CancelToken token) {
  // Without an event there is no term to wait for, so the wait ends as canceled and no list is
  // requested.
  if (!event) throw Canceled();
  const Term term = MasterRiddleRoomEventExtensions::OpenTerm(*event);
  co_await WaitUntil([=] { return isTime(term); }, token);
  co_await NetworkClientContest::Current().RequestRiddleRoomListAsync(10, 0, RequestLevel::Block,
                                                                      token);
}

}  // namespace

Task<> RiddleRoomGateAwaiter::WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token) {
  const MasterRiddleRoomEvent* event = RiddleRooms::FindJoinable(masterArea->Id);
  // A riddle that is joinable now goes before one that has yet to start.
  if (!event) event = RiddleRooms::FindComing(masterArea->Id);
  return WaitForTurnAsync(event, [](const Term& term) { return term.IsOpen(); }, token);
}

Task<> RiddleRoomGateAwaiter::WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token) {
  return WaitForTurnAsync(
      RiddleRooms::FindJoinable(masterArea->Id), [](const Term& term) { return term.IsClose(); },
      token);
}

}  // namespace Zorvan
