/*
 * Waits until a meet-and-greet or a section opens or closes. Each gate method picks a status,
 * COMINGSOON for opening and ONLIVE for closing; the helpers look up the first joinable entry with
 * that status and hand its term to WaitForTurnAsync.
 */
#include "app/world/warp/MeegreeGateAwaiters.h"

#include "app/api/facade/NetworkClientEvent.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "app/world/warp/JoinableEvents.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

using enum SpecialEventStatus;

// What is to come is waited for until it has begun, what is on until it closes. The player may have
// been told of either long ago, so what has begun may be over too.
Task<> WaitForTurnAsync(std::optional<Term> term, SpecialEventStatus status, CancelToken token) {
  // Without an entry there is nothing to wait for, which whoever awaits the gate learns as a
  // cancellation.
  if (!term) throw Canceled();
  // IsClose ends either wait: a term that is already over may never be open again, and would
  // otherwise be waited for without end.
  co_await WaitUntil([=] { return term->IsClose() || (status == COMINGSOON && term->IsOpen()); },
                     token);
  // The task ends only after this request is done, not at the moment of the term itself.
  co_await NetworkClientEvent::Current().RequestMeegreeDetails(0, 0, 100, RequestLevel::Block,
                                                               token);
}

Task<> WaitForMeegreeAsync(SpecialEventStatus status, CancelToken token) {
  std::optional<Term> term;
  const auto meegrees = JoinableEvents::Meegrees(status);
  if (!meegrees.empty()) term = MasterMeegreeExtensions::OpenTerm(*meegrees.front());
  // The term goes by value, since this function returns before the wait is over.
  return WaitForTurnAsync(term, status, token);
}

Task<> WaitForSectionAsync(std::int32_t areaId, SpecialEventStatus status, CancelToken token) {
  std::optional<Term> term;
  const auto* section = JoinableEvents::SectionIn(&MasterMeegree::AreaId, areaId, status);
  if (section) term = MasterMeegreeSectionExtensions::OpenTerm(*section);
  return WaitForTurnAsync(term, status, token);
}

}  // namespace

Task<> WaitingRoomGateAwaiter::WaitOpenAsync(Box<MasterArea>, CancelToken token) {
  return WaitForMeegreeAsync(COMINGSOON, token);
}

Task<> WaitingRoomGateAwaiter::WaitCloseAsync(Box<MasterArea>, CancelToken token) {
  return WaitForMeegreeAsync(ONLIVE, token);
}

Task<> MeetAndGreetGateAwaiter::WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token) {
  return WaitForSectionAsync(masterArea->Id, COMINGSOON, token);
}

Task<> MeetAndGreetGateAwaiter::WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token) {
  return WaitForSectionAsync(masterArea->Id, ONLIVE, token);
}

}  // namespace Zorvan
