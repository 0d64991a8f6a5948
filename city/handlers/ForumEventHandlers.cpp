/*
 * Answers the calls that plan, change, delete and list the events of the forums, show what comes
 * next, and ban people from a running event. Creating and updating share one path: the request
 * becomes a plan, the plan is checked against the masterdata and the other events of its area,
 * ForumEvents keeps it, and Admission reviews the area. Deleting and banning end in the same
 * review, after the change is stored. Every check answers with a code of the caller's own response
 * type, which is why the shared checks are templates over that type.
 */
#include "app/api/ops/forumevent/ForumEventApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/realtime/session/PlaceName.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Distinct.h"
#include "city/relay/Admission.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/CityDay.h"
#include "city/store/ForumEvents.h"
#include "engine/store/Database.h"

namespace Zorvan {

// The events of the forums. Only game masters plan them; who moderates one may ban people from it.
namespace {

// The year stops at 9998 because the callers add a month or a day: December 9998 plus one month is
// January 9999. The month is tested before DaysInMonth gets it. For 2023-02-29 the last test
// compares 29 with 28 and fails.
bool IsDay(std::int32_t year, std::int32_t month, std::int32_t day) {
  return year >= 1 && year <= 9998 && month >= 1 && month <= 12 && day >= 1 &&
         day <= DateTime::DaysInMonth(year, month);
}

// Those that begin in this time.
std::vector<ForumEventDetail> EventsFrom(Call& call, std::int32_t areaId, DateTime from,
                                         DateTime to) {
  // Planned also gives events that merely reach into the time, which the overlap check below
  // needs. Here they are dropped, so an event from 23:00 to 01:00 is listed on the day when it
  // begins and not again on the next.
  auto events = ForumEvents::Planned(call, areaId, from, to);
  std::erase_if(events, [&](const ForumEventDetail& event) { return event.StartAt < from; });
  return events;
}

// Works with any enum that has these three names. Success also means that the area exists in the
// masterdata.
template <class TCode>
TCode CheckForum(const Call& call, std::int32_t areaId) {
  const MasterArea* area = FindId(call.Content.Master().MasterAreas, areaId);
  if (!area) return TCode::AREA_NOT_FOUND;
  return area->Type == EnumAreaType::FORUM ? TCode::SUCCESS : TCode::AREA_IS_NOT_FORUM_AREA;
}

// The join leaves out accounts without a character, so a user id that is known but has no
// character yet counts as not found.
bool HasCharacter(Call& call, std::string_view userId) {
  return call.Db.Number(
             "SELECT count(*) FROM accounts JOIN characters USING (character_id) WHERE user_id = ?",
             userId) > 0;
}

// Of what was asked for; it may only overlap the event that it replaces.
template <class TCode>
TCode CheckForumPlan(Call& call, const ForumEventDetail& plan) {
  // This comes first because the moderator limit below reads the area without asking again whether
  // it exists.
  if (const TCode code = CheckForum<TCode>(call, plan.AreaId); code != TCode::SUCCESS) return code;
  // An event needs some length and must end after now. It may have begun already, so that a
  // running one can still be changed.
  if (plan.EndAt <= plan.StartAt || plan.EndAt <= call.Now) return TCode::INVALID_PERIOD;
  for (const ForumEventDetail& other :
       ForumEvents::Planned(call, plan.AreaId, plan.StartAt, plan.EndAt)) {
    // An update finds the event's own stored version among these and passes over it. One other
    // event in the time is enough to refuse.
    if (other.ForumEventId != plan.ForumEventId) return TCode::PERIOD_IS_OVERLAPED;
  }
  const MasterArea* area = FindId(call.Content.Master().MasterAreas, plan.AreaId);
  // An area without a limit allows no moderators: one name against 0 is already too many. The
  // sizes are compared by value, whatever their signedness.
  if (std::cmp_greater(plan.Moderators.size(), area->ForumAreaModeratorLimit.value_or(0))) {
    return TCode::MODERATOR_LENGTH_OVER;
  }
  for (const ForumEventDetailModerators& moderator : plan.Moderators) {
    if (!HasCharacter(call, moderator.UserId)) return TCode::MODERATOR_USER_NOT_FOUND;
  }
  return TCode::SUCCESS;
}

void ReviewForum(Call& call, std::int32_t areaId) {
  Admission::Review(call, PlaceName(PlaceKind::Area, areaId).ToString());
}

template <class TResponse, class TRequest>
TResponse PlanForumEvent(Call& call, const TRequest& request, const String& id) {
  using Code = decltype(TResponse::ResponseCode);
  // Times are brought to UTC first, as they are compared with the present and with the stored
  // events.
  ForumEventDetail plan{.ForumEventId = id,
                        .AreaId = request.AreaId,
                        .StartAt = request.StartAt.ToUtc(),
                        .EndAt = request.EndAt.ToUtc()};
  // A name given twice counts once against the limit of moderators.
  for (const String& userId : Distinct(request.Moderators)) plan.Moderators.Add({userId, ""});
  if (const Code code = CheckForumPlan<Code>(call, plan); code != Code::SUCCESS) return {code};
  // The answer and the review use what Keep returns and not the plan that went in.
  const ForumEventDetail kept = ForumEvents::Keep(call, plan);
  ReviewForum(call, kept.AreaId);
  return {.Result = kept};
}

ForumEventCreateResponse CreateForumEvent(Call& call, const ForumEventCreateRequest& request) {
  if (!call.IsGameMaster) return {ForumEventCreateResponseCode::USER_IS_NOT_GM};
  return PlanForumEvent<ForumEventCreateResponse>(call, request, "");
}

ForumEventUpdateResponse UpdateForumEvent(Call& call, const ForumEventUpdateRequest& request) {
  using Code = ForumEventUpdateResponseCode;
  if (!call.IsGameMaster) return {Code::USER_IS_NOT_GM};
  // Read before the plan is kept, since afterwards the former area could no longer be learned from
  // the store.
  const auto former = ForumEvents::FindPlanned(call, request.ForumEventId);
  if (!former) return {Code::FORUM_EVENT_NOT_FOUND};
  auto response = PlanForumEvent<ForumEventUpdateResponse>(call, request, request.ForumEventId);
  // An event that moves to another forum changes two places. PlanForumEvent reviews the new one,
  // this line the one that it left.
  if (former->AreaId != request.AreaId) ReviewForum(call, former->AreaId);
  return response;
}

ForumEventDeleteResponse DeleteForumEvent(Call& call, const ForumEventDeleteRequest& request) {
  using Code = ForumEventDeleteResponseCode;
  if (!call.IsGameMaster) return {Code::USER_IS_NOT_GM};
  // The event is read before it goes, because the review needs its area.
  const auto event = ForumEvents::FindPlanned(call, request.ForumEventId);
  if (!event) return {Code::FORUM_EVENT_NOT_FOUND};
  ForumEvents::Delete(call, request.ForumEventId);
  ReviewForum(call, event->AreaId);
  return {};
}

ForumEventGetDetailResponse GetForumEvent(Call& call, const ForumEventGetDetailRequest& request) {
  using Code = ForumEventGetDetailResponseCode;
  if (!call.IsGameMaster) return {Code::USER_IS_NOT_GM};
  const auto event = ForumEvents::FindPlanned(call, request.ForumEventId);
  if (!event) return {Code::FORUM_EVENT_NOT_FOUND};
  return {.Result = *event};
}

ForumEventGetListByMonthResponse ListForumMonth(Call& call,
                                                const ForumEventGetListByMonthRequest& request) {
  using Code = ForumEventGetListByMonthResponseCode;
  if (!call.IsGameMaster) return {Code::USER_IS_NOT_GM};
  // The request names no day, so the first stands in for it and only year and month are really
  // tested.
  if (!IsDay(request.Year, request.Month, 1)) return {Code::INVALID_DATE};
  if (const Code code = CheckForum<Code>(call, request.AreaId); code != Code::SUCCESS)
    return {code};
  const DateTime first(request.Year, request.Month, 1);
  std::vector<ForumEventGetListByMonthResponseResult> days;
  // The time runs from the first of the month to the first of the next, so the length of the month
  // needs no care.
  for (const auto& event : EventsFrom(call, request.AreaId, CityDay::Moment(first),
                                      CityDay::Moment(first.AddMonths(1)))) {
    const DateTime day = CityDay::BeginningOf(event.StartAt);
    // Looking at the last entry alone is enough only while the events come in the order of their
    // start. Starts on the 3rd, the 3rd and the 5th give two entries with counts 2 and 1, and
    // FirstEvent is the one that opened the entry.
    if (days.empty() || days.back().Date != day) {
      days.push_back({.Date = day, .FirstEvent = event, .Count = 0});
    }
    ++days.back().Count;
  }
  return {.Result = days};
}

ForumEventGetListByDateResponse ListForumDay(Call& call,
                                             const ForumEventGetListByDateRequest& request) {
  using Code = ForumEventGetListByDateResponseCode;
  if (!call.IsGameMaster) return {Code::USER_IS_NOT_GM};
  if (!IsDay(request.Year, request.Month, request.Day)) return {Code::INVALID_DATE};
  if (const Code code = CheckForum<Code>(call, request.AreaId); code != Code::SUCCESS)
    return {code};
  const DateTime day = CityDay::Moment(DateTime(request.Year, request.Month, request.Day));
  // The day's own beginning serves both as the date in the answer and as the start of the search.
  return {.Date = day, .Events = EventsFrom(call, request.AreaId, day, day.AddDays(1))};
}

// Apps lead people of the same event together. Those who came for the one before are there for the
// next, too.
void GatherForNext(Call& call, std::int32_t areaId) {
  const auto events = ForumEvents::Coming(call, areaId);
  // With nothing to come the place declares "0", as front() must not be called on an empty list.
  call.Town.Relay().Declare(PlaceName(PlaceKind::Area, areaId).ToString(), "eventId",
                            events.empty() ? "0" : events.front().ForumEventId.Str());
}

// Anybody may know what comes. Apps ask all the time while they are there, which is when the city
// notices that a moderator's time has come, or is over, and that people wait for something else.
ForumEventGetScheduleResponse GetForumSchedule(Call& call,
                                               const ForumEventGetScheduleRequest& request) {
  using Code = ForumEventGetScheduleResponseCode;
  if (const Code code = CheckForum<Code>(call, request.AreaId); code != Code::SUCCESS)
    return {code};
  // A caller may have no character yet, and then there is nobody to review.
  if (!call.CharacterId.empty()) Admission::Review(call, call.CharacterId);
  GatherForNext(call, request.AreaId);
  // A limit above 100 is cut to 100.
  return {.Result = ForumEvents::Coming(call, request.AreaId, std::min(request.Limit, 100))};
}

// A moderator can't ban game masters.
ForumEventBanResponse BanFromForum(Call& call, const ForumEventBanRequest& request) {
  using Code = ForumEventBanResponseCode;
  const auto event = ForumEvents::Find(call, request.ForumEventId);
  const auto self = call.Db.First("SELECT user_id FROM accounts WHERE id = ?", call.AccountId);
  // This reads the event and the account without testing them. It is only a definition here; the
  // call below comes after the test for a missing event, and not at all for game masters.
  const auto isModerator = [&] {
    return FindRow(event->Moderators,
                   [&](const auto& one) { return one.UserId == self->Text("user_id"); }) != nullptr;
  };
  if (!event) return {Code::FORUM_EVENT_NOT_FOUND};
  if (!call.IsGameMaster && !isModerator()) return {Code::NOT_PERMITTED_BAN_OPERATION};
  // Game masters are bound to the time of the event as well.
  if (!IsBetween(call.Now, event->StartAt, event->EndAt)) return {Code::FORUM_EVENT_OUT_OF_TERM};
  const std::vector<String> targets = Distinct(request.TargetUserIds);
  // All targets are checked before the first ban. If the second of three is unknown, nobody is
  // banned.
  for (const String& userId : targets) {
    const auto target = call.Db.First("SELECT * FROM accounts WHERE user_id = ?", userId);
    if (!target) return {Code::TARGET_USER_NOT_FOUND};
    if (target->Number("is_game_master")) return {Code::NOT_PERMITTED_BAN_OPERATION};
  }
  for (const String& userId : targets) {
    ForumEvents::Ban(call, *event, userId);
  }
  // One review after the last ban covers all of them.
  ReviewForum(call, event->AreaId);
  return {};
}

}  // namespace

// The handlers above are local to this file, so other code reaches them only through what is
// registered here.
void AddForumEventHandlers(Handlers& handlers) {
  handlers.On(ForumEventApi::ForumEventCreate, CreateForumEvent);
  handlers.On(ForumEventApi::ForumEventUpdate, UpdateForumEvent);
  handlers.On(ForumEventApi::ForumEventDelete, DeleteForumEvent);
  handlers.On(ForumEventApi::ForumEventGetDetail, GetForumEvent);
  handlers.On(ForumEventApi::ForumEventGetListByMonth, ListForumMonth);
  handlers.On(ForumEventApi::ForumEventGetListByDate, ListForumDay);
  handlers.On(ForumEventApi::ForumEventGetSchedule, GetForumSchedule);
  handlers.On(ForumEventApi::ForumEventBan, BanFromForum);
}

}  // namespace Zorvan
