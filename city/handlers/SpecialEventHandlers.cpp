/*
 * Answers three special event calls. Two hand the request straight to Shows or MeetAndGreets and
 * wrap what comes back; the third gives a game master the areas for another user's character.
 * AddSpecialEventHandlers ties the functions to their API operations.
 */
#include "app/api/ops/specialevent/SpecialEventApi.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/MeetAndGreets.h"
#include "city/store/Shows.h"
#include "engine/store/Database.h"

namespace Zorvan {

// Shows and meet-and-greets: which there are, and who may go in.
namespace {

SpecialEventLivesResponse GetLives(Call& call, const SpecialEventRequest& request) {
  return {.Details = Shows::DetailsFor(call, request)};
}

SpecialEventMeegreesResponse GetMeetAndGreets(Call& call, const SpecialEventRequest& request) {
  return {.Details = MeetAndGreets::DetailsFor(call, request)};
}

// For a game master who wants to take somebody along.
SpecialEventGmGetJoinableListResponse GetAreasFor(
    Call& call, const SpecialEventGmGetJoinableListRequest& request) {
  using Code = SpecialEventGmGetJoinableListResponseCode;
  // Checked before the database is asked, so other callers get the same answer whether or not the
  // user id exists.
  if (!call.IsGameMaster) return {.ResponseCode = Code::INVALID_GM};
  // An account without a character counts as not found, since areas are looked up by character id.
  const auto user =
      call.Db.First("SELECT character_id FROM accounts WHERE user_id = ? AND character_id NOT NULL",
                    request.UserId);
  if (!user) return {.ResponseCode = Code::NOT_FOUND_USER};
  // Areas of shows come first, those of meet-and-greets behind them.
  auto areas = Shows::AreasFor(call, user->Text("character_id"));
  for (const auto& area : MeetAndGreets::AreasFor(call, user->Text("character_id")))
    areas.Add(area);
  return {.List = std::move(areas)};
}

}  // namespace

void AddSpecialEventHandlers(Handlers& handlers) {
  handlers.On(SpecialEventApi::SpecialEventLivesPost, GetLives);
  handlers.On(SpecialEventApi::SpecialEventMeegreesPost, GetMeetAndGreets);
  handlers.On(SpecialEventApi::GmGetJoinableListPost, GetAreasFor);
}

}  // namespace Zorvan
