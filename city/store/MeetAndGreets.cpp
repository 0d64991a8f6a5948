/*
 * Tells who may join a meet and greet and when, from the master data and the tickets that a
 * character holds. MayJoin looks only at the ticket, MayJoinNow adds the time of the section, and
 * IsGuest asks whether any section of the event would do. DetailsFor and AreasFor build their
 * answers from these and from StatusOf.
 */
#include "city/store/MeetAndGreets.h"

#include <algorithm>

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/Call.h"
#include "city/store/Characters.h"
#include "city/store/EventDays.h"
#include "city/store/Items.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

using enum SpecialEventStatus;

SpecialEventStatus StatusOf(DateTime now, DateTime begins, DateTime ends) {
  // Both ends belong to it: what runs from 10:00 to 10:30 is still ONLIVE at 10:30 exactly and
  // EXPIRED after that.
  return now < begins ? COMINGSOON : now <= ends ? ONLIVE : EXPIRED;
}

}  // namespace

bool MeetAndGreets::MayJoin(Call& call, const std::string& characterId,
                            const MasterMeegreeSection& section) {
  return HoldsTicket(call, characterId, section.TicketMasterItemId);
}

bool MeetAndGreets::MayJoinNow(Call& call, const std::string& characterId,
                               const MasterMeegreeSection& section) {
  return StatusOf(call.Now, section.BeginsAt, section.EndsAt) == ONLIVE &&
         MayJoin(call, characterId, section);
}

bool MeetAndGreets::IsGuest(Call& call, const std::string& characterId, std::int32_t meegreeId) {
  return FindRow(call.Content.Master().MasterMeegreeSections, [&](const auto& section) {
    return section.MeegreeId == meegreeId && MayJoin(call, characterId, section);
  });
}

List<SpecialEventMeegreeDetail> MeetAndGreets::DetailsFor(Call& call,
                                                          const SpecialEventRequest& request) {
  const EventDays days(call, request);
  List<SpecialEventMeegreeDetail> details;
  details.Edit();
  for (const MasterMeegree& row : call.Content.Master().MasterMeegrees) {
    // Keeps what overlaps the days asked for: one that closes exactly at From still shows, one
    // that opens exactly at Until does not. Rows left out here do not use up the Limit.
    if (row.ClosesAt < days.From || row.OpensAt >= days.Until) continue;
    if (static_cast<std::int32_t>(details.size()) >= request.Limit) break;
    SpecialEventMeegreeDetail detail{.Id = row.Id,
                                     .Status = StatusOf(call.Now, row.OpensAt, row.ClosesAt)};
    detail.Sections.Edit();
    for (const MasterMeegreeSection& section : call.Content.Master().MasterMeegreeSections) {
      if (section.MeegreeId != row.Id) continue;
      // CanJoin speaks of the ticket alone, so it can be true for a section that is over; the time
      // shows in Status.
      detail.Sections.Add({.Seq = section.Seq,
                           .Status = StatusOf(call.Now, section.BeginsAt, section.EndsAt),
                           .TicketMasterItemId = section.TicketMasterItemId,
                           .CanJoin = MayJoin(call, call.CharacterId, section)});
    }
    details.Add(std::move(detail));
  }
  return details;
}

List<SpecialEventGmGetJoinableListDetail> MeetAndGreets::AreasFor(Call& call,
                                                                  const std::string& characterId) {
  List<SpecialEventGmGetJoinableListDetail> areas;
  areas.Edit();
  for (const MasterMeegree& row : call.Content.Master().MasterMeegrees) {
    // The time is that of the whole event and not of a section, so a ticket for a later section
    // opens the areas from the start. Areas that are closed to the character are listed as well,
    // with CanJoin false.
    const bool canJoin = StatusOf(call.Now, row.OpensAt, row.ClosesAt) == ONLIVE &&
                         IsGuest(call, characterId, row.Id);
    for (const std::int32_t area : {row.WaitingAreaId, row.AreaId, row.GiftingAreaId})
      areas.Add({.MasterAreaId = area, .CanJoin = canJoin});
  }
  return areas;
}

}  // namespace Zorvan
