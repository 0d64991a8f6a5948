/*
 * Tells from the master data which shows are on and whether a character gets in. The status of a
 * show follows from the time of the call alone, and the ticket is looked up for the character in
 * question. Both lists are worked out anew at each call.
 */
#include "city/store/Shows.h"

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/server/Call.h"
#include "city/store/EventDays.h"
#include "city/store/Items.h"

namespace Zorvan {

namespace {

using enum SpecialEventStatus;

// A break is a part of the show: who comes then waits for the rest of it.
SpecialEventStatus StatusOf(const Call& call, const MasterLive& live) {
  // Both ends belong to the show: at OpensAt and at ClosesAt themselves it is ONLIVE.
  return call.Now < live.OpensAt ? COMINGSOON : call.Now <= live.ClosesAt ? ONLIVE : EXPIRED;
}

}  // namespace

bool Shows::MayEnter(const Call& call, const std::string& characterId, const MasterLive& live) {
  return StatusOf(call, live) == ONLIVE && HoldsTicket(call, characterId, live.TicketMasterItemId);
}

List<SpecialEventLiveDetail> Shows::DetailsFor(const Call& call,
                                               const SpecialEventRequest& request) {
  const EventDays days(call, request);
  List<SpecialEventLiveDetail> details;
  details.Edit();
  for (const MasterLive& live : call.Content.Master().MasterLives) {
    // Any overlap counts, so a show that began before From and is still open then stays in. What
    // is skipped here doesn't use up the limit.
    if (live.ClosesAt < days.From || live.OpensAt >= days.Until) continue;
    if (static_cast<std::int32_t>(details.size()) >= request.Limit) break;
    // CanJoin tells only of the ticket, as Status stands beside it. In AreasFor it needs open
    // doors too.
    details.Add({.Id = live.Id,
                 .EventType = live.Type,
                 .Status = StatusOf(call, live),
                 .TicketMasterItemId = live.TicketMasterItemId,
                 .CanJoin = HoldsTicket(call, call.CharacterId, live.TicketMasterItemId)});
  }
  return details;
}

List<SpecialEventGmGetJoinableListDetail> Shows::AreasFor(const Call& call,
                                                          const std::string& characterId) {
  List<SpecialEventGmGetJoinableListDetail> areas;
  areas.Edit();
  for (const MasterLive& live : call.Content.Master().MasterLives)
    areas.Add({.MasterAreaId = live.AreaId, .CanJoin = MayEnter(call, characterId, live)});
  return areas;
}

}  // namespace Zorvan
