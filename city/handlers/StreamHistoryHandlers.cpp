/*
 * Shows a performer her own past: streams grouped by day, the people who visited or gave, what one
 * of them did, and the gifts she got. Each handler first asks CallingPerformer and answers with an
 * error code when that fails. After that its queries are tied to call.CharacterId, so a request
 * can choose the visitor, the month or the page, but not the performer. Rows are read by column
 * name, so a query and the code that reads its rows must change together.
 */
#include "app/api/ops/liver/LiverApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/handlers/Distinct.h"
#include "city/server/Handlers.h"
#include "city/store/CityDay.h"
#include "city/store/Items.h"
#include "city/store/Language.h"
#include "city/store/Paging.h"
#include "city/store/Performers.h"
#include "city/store/Pictures.h"
#include "city/store/Streams.h"

namespace Zorvan {

// What a performer finds afterwards: her streams, who came to them, and what she was given.
namespace {

constexpr std::size_t MostSummaries = 100;

// --- Her streams, by the days in Japan on which they began.

LiverStreamHistoryData ToHistory(const DatabaseRow& stream) {
  const DateTime start = stream.Date("started_at"), end = stream.Date("ended_at");
  // The cast drops fractions: a stream of 90.7 seconds counts as 90. The totals add up these whole
  // numbers, so they match the histories shown.
  return {.PortalText = stream.Text("portal_text"),
          .StreamStartAt = start,
          .StreamEndAt = end,
          .StreamSeconds = static_cast<std::int32_t>((end - start).TotalSeconds())};
}

LiverStreamHistoriesResponse ListStreams(Call& call, const LiverStreamHistoriesRequest& request) {
  using Code = LiverStreamHistoriesResponseCode;
  if (!CallingPerformer(call)) return {Code::INVALID_LIVER};
  LiverStreamHistoriesResponse response{
      .Year = request.Year, .Month = request.Month, .Summaries = List<LiverStreamHistorySummaryData>{}};
  // Must stand before the DateTime is built, which needs a real month. A month such as 13 gets an
  // empty list with the year and month sent back, not an error.
  if (request.Month < 1 || request.Month > 12 || request.Year < 2000 || request.Year > 9000) {
    return response;
  }
  const DateTime first(request.Year, request.Month, 1);
  // Kept in a vector while the last day still grows, and turned into the response's list at the
  // end.
  std::vector<LiverStreamHistorySummaryData> days;
  for (const DatabaseRow& stream :
       Streams::Between(call, call.CharacterId, CityDay::Moment(first),
                        CityDay::Moment(first.AddMonths(1)))) {
    const DateTime day = CityDay::Reading(stream.Date("started_at")).Date();
    // A stream that began before the month is left out even if Between returns it: for May, one
    // begun on 30 April at 23:50 in Japan is skipped.
    if (day < first) continue;
    // Only the last day is compared, so this relies on streams of one day standing next to each
    // other. Streams on the 3rd, 3rd and 5th make two entries, the first with two histories.
    if (days.empty() || days.back().Date != day) days.push_back({.Date = day});
    const LiverStreamHistoryData history = ToHistory(stream);
    days.back().TotalStreamSeconds += history.StreamSeconds;
    days.back().Histories.Add(history);
    response.TotalStreamSeconds += history.StreamSeconds;
  }
  response.Summaries = List(std::move(days));
  return response;
}

// --- Her audience.

LiverListenerSummary ToSummary(const DatabaseRow& row) {
  // Shared by ListListeners and Summarise; both queries must name their columns as they are read
  // here.
  return {.UserId = row.Text("user_id"),
          .CharacterId = row.Text("character_id"),
          .Name = row.Text("name"),
          .VisitCount = row.Int("visits"),
          .LastVisitedAt = row.Number("last_visit"),
          .EL = row.Int("el")};
}

// Visits and gifts are put into one shape and summed by person: a visit counts 1 and brings its
// time, a gift brings its EL with 0 visits and time 0. Three visits and gifts of 100 and 50 become
// one row with 3 visits and 150 EL. Who gave but never visited has 0 as the last visit.
LiverListenersResponse ListListeners(Call& call, const LiverListenersRequest& request) {
  if (!CallingPerformer(call)) {
    return {.ResponseCode = LiverResponseCode::_300101,
            .Summaries = List<LiverListenerSummary>{}};
  }
  const Paging page(request.Offset, request.Limit);
  // The sort key is multiplied by -1 for descending order: 5 and 2 visits become -5 and -2, so 5
  // comes first. Ties go by character id, which keeps pages from overlapping. The outer query
  // sorts again because a join need not keep the order of the inner one.
  LiverListenersResponse response{.ResponseCode = LiverResponseCode::_0,
                                  .Summaries = List<LiverListenerSummary>{}};
  // Each visitor and giver once. Names are looked up only for the page. The + keeps SQLite from trying
  // everybody in the city as a giver.
  for (const DatabaseRow& row : call.Db.All(
           "SELECT user_id, characters.character_id, name, people.visits, last_visit, el FROM ("
           "SELECT who, sum(visits) AS visits, max(last_visit) AS last_visit, sum(el) AS el FROM ("
           "SELECT visitor_id AS who, 1 AS visits, created_at AS last_visit, 0 AS el "
           "FROM visits WHERE performer_id = ?1 UNION ALL "
           "SELECT from_id, 0, 0, el FROM gifts WHERE character_id = ?1 "
           "AND +from_id IN (SELECT character_id FROM characters)) GROUP BY who "
           "ORDER BY ?3 * CASE ?2 WHEN 1 THEN sum(visits) WHEN 2 THEN sum(el) ELSE max(last_visit) END, "
           "who LIMIT ?4 OFFSET ?5) AS people JOIN characters ON characters.character_id = who "
           "JOIN accounts ON accounts.id = account_id "
           "ORDER BY ?3 * CASE ?2 WHEN 1 THEN people.visits WHEN 2 THEN el ELSE last_visit END, who",
           call.CharacterId, static_cast<std::int32_t>(request.SortBy),
           request.Order == EnumOrderType::DESC ? -1 : 1, page.Limit, page.Offset)) {
    response.Summaries.Add(ToSummary(row));
  }
  // Counts the whole audience, not just the page. UNION drops duplicates, so somebody who both
  // visited and gave counts once.
  response.Visitors = static_cast<std::int32_t>(call.Db.Number(
      "SELECT count(*) FROM (SELECT visitor_id AS who FROM visits WHERE performer_id = ?1 "
      "UNION SELECT from_id FROM gifts WHERE character_id = ?1) "
      "WHERE who IN (SELECT character_id FROM characters)",
      call.CharacterId));
  // Also from those who have left the city.
  response.EL = static_cast<std::int32_t>(
      call.Db.Number("SELECT sum(el) FROM gifts WHERE character_id = ?", call.CharacterId));
  return response;
}

// Looks up the characters the request names. An id without a character is left out, while a
// character who never came is still listed, with 0 visits.
LiverListenerSummariesResponse Summarise(Call& call, const LiverListenerSummariesRequest& request) {
  if (!CallingPerformer(call)) {
    return {.ResponseCode = LiverResponseCode::_300101, .Visitors = List<LiverListenerSummary>{}};
  }
  LiverListenerSummariesResponse response{.ResponseCode = LiverResponseCode::_0,
                                          .Visitors = List<LiverListenerSummary>{}};
  for (const String& id : Distinct(request.CharacterIds)) {
    // The limit counts visitors found, so ids that lead to nobody take no place in it.
    if (response.Visitors.size() == MostSummaries) break;
    // Each figure has its own subquery, because joining both tables would multiply their rows: 3
    // visits and 2 gifts would make 6 rows, counting 6 visits and each gift three times.
    const auto row = call.Db.First(
        "SELECT user_id, characters.character_id, name, (SELECT count(*) FROM visits "
        "WHERE performer_id = ?1 AND visitor_id = ?2) AS visits, (SELECT max(created_at) FROM visits "
        "WHERE performer_id = ?1 AND visitor_id = ?2) AS last_visit, (SELECT sum(el) FROM gifts "
        "WHERE gifts.character_id = ?1 AND from_id = ?2) AS el "
        "FROM characters JOIN accounts ON accounts.id = account_id WHERE characters.character_id = ?2",
        call.CharacterId, id);
    if (row) response.Visitors.Add(ToSummary(*row));
  }
  return response;
}

// --- What one of them did, the latest first.

LiverHistory ToVisit(const DatabaseRow& row) {
  return {.Type = row.Number("is_to_stream") ? EnumUserInteractionType::VISITSTREAM
                                             : EnumUserInteractionType::VISITAREA,
          .CreatedAt = row.Number("created_at")};
}

LiverHistory ToGift(Call& call, const DatabaseRow& row) {
  // The item may be missing from the master tables. The gift is then still listed, with an empty
  // name.
  const MasterItem* item = MasterOf(call, row.Number("master_item_id"));
  return {.MasterLiverGiftId = row.Int("master_item_id"),
          .GiftedItemName = item ? InLanguage(ReadsEnglish(call), item->Name, item->NameEn) : "",
          .Type = row.Number("is_for_song")
                      ? EnumUserInteractionType::SENDGIFTFORKARAOKEARCHIVEUPLOADER
                      : EnumUserInteractionType::SENDGIFT,
          .CreatedAt = row.Number("created_at"),
          .EL = row.Int("el")};
}

// Merges visits and gifts of one person into a single list, so that paging runs over both
// together.
LiverListenerDetailResponse Detail(Call& call, const LiverListenerDetailRequest& request) {
  if (!CallingPerformer(call)) {
    return {.ResponseCode = LiverResponseCode::_300101, .Histories = List<LiverHistory>{}};
  }
  const Paging page(request.Offset, request.Limit);
  LiverListenerDetailResponse response{.ResponseCode = LiverResponseCode::_0,
                                       .Histories = List<LiverHistory>{}};
  // Visits carry NULL as master_item_id, which tells the two kinds apart below. At the same moment
  // a gift stands before a visit, as IS NULL gives 0 for it and 1 for the visit. The id comes
  // last, because ids of two tables say nothing about each other's order.
  for (const DatabaseRow& row : call.Db.All(
           "SELECT * FROM (SELECT id, created_at, is_to_stream, NULL AS master_item_id, 0 AS el, "
           "0 AS is_for_song "
           "FROM visits WHERE performer_id = ?1 AND visitor_id = ?2 "
           "UNION ALL SELECT id, created_at, 0, master_item_id, el, is_for_song "
           "FROM gifts WHERE character_id = ?1 AND from_id = ?2) "
           "ORDER BY created_at DESC, master_item_id IS NULL, id DESC LIMIT ?3 OFFSET ?4",
           call.CharacterId, request.CharacterId, page.Limit, page.Offset)) {
    response.Histories.Add(row.IsNull("master_item_id") ? ToVisit(row) : ToGift(call, row));
  }
  return response;
}

// --- What she was given.

LiverIncomeListResponse ListIncome(Call& call, const LiverIncomeListRequest& request) {
  using Code = LiverIncomeListResponseCode;
  if (!CallingPerformer(call)) return {Code::INVALID_LIVER};
  const Paging page(request.Offset, request.Limit);
  LiverIncomeListResponse response{.Incomes = List<LiverIncome>{}};
  // The LEFT JOIN keeps gifts whose giver no longer has a character; an inner join would drop them
  // from her income. Their name and icon are then NULL.
  for (const DatabaseRow& row :
       call.Db.All("SELECT gifts.*, name, icon FROM gifts "
                   "LEFT JOIN characters ON characters.character_id = from_id "
                   "WHERE gifts.character_id = ? ORDER BY id DESC LIMIT ? OFFSET ?",
                   call.CharacterId, page.Limit, page.Offset)) {
    response.Incomes.Add({.FromCharacterId = row.Text("from_id"),
                          .FromCharacterName = row.Text("name"),
                          .IconPath = PictureUrl(call, row.Text("icon")),
                          .MasterItemId = row.Int("master_item_id"),
                          .EL = row.Int("el"),
                          .Message = row.Text("message"),
                          .ReceivedAt = row.Date("created_at")});
  }
  return response;
}

}  // namespace

// Nothing here checks who calls, so a handler added to this list needs its own CallingPerformer
// check.
void AddStreamHistoryHandlers(Handlers& handlers) {
  handlers.On(LiverApi::LiverStreamHistoriesPost, ListStreams);
  handlers.On(LiverApi::LiverListenersPost, ListListeners);
  handlers.On(LiverApi::LiverListenerSummariesPost, Summarise);
  handlers.On(LiverApi::LiverListenerDetailPost, Detail);
  handlers.On(LiverApi::LiverIncomeListPost, ListIncome);
}

}  // namespace Zorvan
