/*
 * Keeps the friend requests and friendships between characters and answers the app's contact
 * calls. A friendship is two rows in friends, one for each side, so counting or listing a
 * character's friends needs only the rows of that character; a request is a single row from the
 * one who asks to the one who is asked. SendRequest and Approve check the limits and then both go
 * through Befriend, which turns a waiting request into the two rows. The lists take their rows
 * from Others, and ToRows shapes them into the row type of each reply.
 */
#include "app/api/ops/contact/ContactApi.h"
#include "app/realtime/session/PlaceName.h"
#include "city/City.h"
#include "city/push/PushService.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Givers.h"
#include "city/store/Paging.h"
#include "city/store/Pictures.h"
#include "city/store/Rewards.h"
#include "city/store/Rooms.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

constexpr std::int64_t MostFriends = 1000;
// Counts requests sent and not yet answered: with 19 waiting another one may go out, with 20 it is
// refused.
constexpr std::int64_t MostRequests = 20;
constexpr TimeSpan NewFor = TimeSpan::FromDays(3);

// Counts one side only, which is enough because Befriend writes and Unfriend deletes both
// directions together.
std::int64_t FriendCount(Call& call, std::string_view characterId) {
  return call.Db.Number("SELECT count(*) FROM friends WHERE character_id = ?", characterId);
}

// The direction matters: a request from A to B is not found when asking for one from B to A.
bool HasRequest(Call& call, std::string_view from, std::string_view to) {
  return call.Db.First("SELECT 1 FROM friend_requests WHERE from_id = ? AND to_id = ?", from, to)
      .has_value();
}

// Of those who wait for an answer.
bool MakeRoomForRequest(Call& call, std::string_view receiver) {
  // Below this number nothing is deleted. From 1000 waiting requests on, one has to go before the
  // next may come in.
  constexpr std::size_t MostWaiting = 1000;
  // Oldest first. The sender is named giver here because the chosen row is read back under that
  // name below.
  const auto waiting = call.Db.All(
      "SELECT from_id AS giver, address FROM friend_requests "
      "JOIN characters ON characters.character_id = from_id JOIN accounts ON accounts.id = account_id "
      "WHERE to_id = ? ORDER BY friend_requests.created_at",
      receiver);
  if (waiting.size() < MostWaiting) return true;
  const auto goes = WhatMakesRoom(call, waiting);
  // False when no row was chosen or the delete removed nothing; the caller must then not insert
  // its request.
  return goes && call.Db.Run("DELETE FROM friend_requests WHERE from_id = ? AND to_id = ?",
                             goes->Text("giver"), receiver);
}

// Callers must have made sure that the two aren't friends yet and that both are below MostFriends,
// as nothing is checked here.
void Befriend(Call& call, std::string_view characterId) {
  // Clears a request in either direction, so that nobody stays in a waiting list of somebody who
  // is already a friend.
  call.Db.Run(
      "DELETE FROM friend_requests WHERE (from_id = ?1 AND to_id = ?2) "
      "OR (from_id = ?2 AND to_id = ?1)",
      call.CharacterId, characterId);
  // One statement writes both directions with the same time, so both sides show the same date.
  call.Db.Run(
      "INSERT INTO friends (character_id, friend_id, created_at) VALUES (?1, ?2, ?3), (?2, ?1, ?3)",
      call.CharacterId, characterId, call.Now);
  PushService::TellOfFriendship(call, characterId);
  // Comes after the insert, so that whatever it reads from the database already includes the new
  // friendship.
  HandOutRewards(call);
}

ContactRequestResponse SendRequest(Call& call, const ContactRequestRequest& request) {
  using Code = ContactRequestResponseCode;
  const String& id = request.CharacterId;
  // Turned away first, since a character that befriended itself would get two identical rows.
  if (id == OwnCharacter(call)) return {.ResponseCode = Code::INVALID_INPUT};
  if (!FindCharacter(call, id)) return {.ResponseCode = Code::TARGET_NOT_FOUND};
  if (ContactStatusOf(call, id) == EnumContactStatus::FRIEND) {
    return {.ResponseCode = Code::EXISTED_FRIENDSHIP};
  }
  // Who asks back says yes.
  const bool isAsked = HasRequest(call, id, call.CharacterId);
  // Only a repeated request without one from the other side is a duplicate. If the other side has
  // asked, the call goes on and ends in a friendship.
  if (!isAsked && HasRequest(call, call.CharacterId, id)) {
    return {.ResponseCode = Code::DUPLICATE_REQUEST};
  }
  // The app says of this code that the other one has too many friends, of the next that one can't
  // send any more requests.
  if (FriendCount(call, id) >= MostFriends) return {.ResponseCode = Code::FRIEND_MAX_EXCEED};
  // The limit on sent requests is skipped when the other side has asked, because that path adds no
  // request but removes one.
  if (FriendCount(call, call.CharacterId) >= MostFriends ||
      (!isAsked && call.Db.Number("SELECT count(*) FROM friend_requests WHERE from_id = ?",
                                  call.CharacterId) >= MostRequests)) {
    return {.ResponseCode = Code::FRIEND_REQUEST_MAX_EXCEED};
  }
  if (isAsked) {
    Befriend(call, id);
    return {.CharacterId = id, .Status = EnumContactStatus::FRIEND};
  }
  // Comes after all the other checks because it may delete somebody else's waiting request, which
  // a refused call must not cost.
  if (!MakeRoomForRequest(call, id)) return {.ResponseCode = Code::FRIEND_MAX_EXCEED};
  call.Db.Run("INSERT INTO friend_requests (from_id, to_id, created_at) VALUES (?, ?, ?)",
              call.CharacterId, id, call.Now);
  PushService::TellOfFriendRequest(call, id);
  return {.CharacterId = id, .Status = EnumContactStatus::REQUESTING_FRIEND};
}

ContactRequestApproveResponse Approve(Call& call, const ContactRequestApproveRequest& request) {
  using Code = ContactRequestApproveResponseCode;
  const String& id = request.CharacterId;
  if (!FindCharacter(call, id)) return {.ResponseCode = Code::TARGET_NOT_FOUND};
  if (ContactStatusOf(call, id) == EnumContactStatus::FRIEND) {
    return {.ResponseCode = Code::EXISTED_FRIENDSHIP};
  }
  // Without this check anybody could become a friend of a character who never asked for it.
  if (!HasRequest(call, id, call.CharacterId)) return {.ResponseCode = Code::REQUEST_NOT_FOUND};
  // Both sides gain a row, so both need room. The caller's own side is checked first and decides
  // the code when both are full.
  if (FriendCount(call, call.CharacterId) >= MostFriends) {
    return {.ResponseCode = Code::SELF_FRIEND_MAX_EXCEED};
  }
  if (FriendCount(call, id) >= MostFriends) return {.ResponseCode = Code::TARGET_FRIEND_MAX_EXCEED};
  Befriend(call, id);
  return {.CharacterId = id, .Status = EnumContactStatus::FRIEND};
}

ContactRequestDeclineResponse Decline(Call& call, const ContactRequestDeclineRequest& request) {
  using Code = ContactRequestDeclineResponseCode;
  if (!FindCharacter(call, request.CharacterId)) return {.ResponseCode = Code::TARGET_NOT_FOUND};
  if (ContactStatusOf(call, request.CharacterId) == EnumContactStatus::FRIEND) {
    return {.ResponseCode = Code::EXISTED_FRIENDSHIP};
  }
  // One that was withdrawn meanwhile is gone, as the user wants it.
  call.Db.Run("DELETE FROM friend_requests WHERE from_id = ? AND to_id = ?", request.CharacterId,
              call.CharacterId);
  return {.CharacterId = request.CharacterId, .Status = EnumContactStatus::NONE};
}

ContactRequestCancelResponse Cancel(Call& call, const ContactRequestCancelRequest& request) {
  using Code = ContactRequestCancelResponseCode;
  // The row is kept because the reply also carries the user id of the one who was asked.
  const auto target = FindCharacter(call, request.CharacterId);
  if (!target) return {.ResponseCode = Code::TARGET_NOT_FOUND};
  if (ContactStatusOf(call, request.CharacterId) == EnumContactStatus::FRIEND) {
    return {.ResponseCode = Code::EXISTED_FRIENDSHIP};
  }
  // Unlike in Decline, a request that is already gone is reported, so the result of the delete
  // decides the reply.
  if (!call.Db.Run("DELETE FROM friend_requests WHERE from_id = ? AND to_id = ?", call.CharacterId,
                   request.CharacterId)) {
    return {.ResponseCode = Code::REQUEST_NOT_FOUND};
  }
  return {.UserId = target->Text("user_id"),
          .CharacterId = request.CharacterId,
          .Status = EnumContactStatus::NONE};
}

ContactDeleteResponse Unfriend(Call& call, const ContactDeleteRequest& request) {
  // Both directions go at once. An unknown character and one who is no friend both match no row
  // and get the same code.
  if (!call.Db.Run("DELETE FROM friends WHERE (character_id = ?1 AND friend_id = ?2) "
                   "OR (character_id = ?2 AND friend_id = ?1)",
                   call.CharacterId, request.CharacterId)) {
    return {.ResponseCode = ContactDeleteResponseCode::TARGET_NOT_FOUND};
  }
  // Else an invitation from before would still open the door.
  call.Db.Run(
      "DELETE FROM room_invitations WHERE (character_id = ?1 AND room_id IN "
      "(SELECT room_id FROM open_rooms WHERE character_id = ?2)) OR (character_id = ?2 AND "
      "room_id IN (SELECT room_id FROM open_rooms WHERE character_id = ?1))",
      call.CharacterId, request.CharacterId);
  return {.CharacterId = request.CharacterId, .Status = EnumContactStatus::NONE};
}

// The order is part of the query in Others: the values 0, 1 and 2 are compared there with ?1.
enum class Relation { Friend, Asking, Asked };

// The other characters of some relation, by its age: ascending puts the newest first, as the app
// says on its sort button.
std::vector<DatabaseRow> Others(Call& call, Relation relation, std::optional<std::int32_t> order,
                                const Paging& page) {
  // The first parameter lets just one of the three selects yield rows; Asking, for example, is 1
  // and reads the requests sent to the caller. Order 1 multiplies the time by 1 and so puts the
  // oldest first, while another value or none multiplies by -1 and puts the newest first. Rows of
  // the same time are sorted by rowid in the same direction, which keeps pages stable. A character
  // without an open room still appears, with a null open_room.
  return call.Db.All(
      "SELECT relation.created_at AS since, relation.other, user_id, name, icon, "
      "(SELECT room_id FROM open_rooms WHERE character_id = relation.other) AS open_room FROM ("
      "SELECT friend_id AS other, created_at, rowid AS made FROM friends "
      "WHERE ?1 = 0 AND character_id = ?2 "
      "UNION ALL SELECT from_id, created_at, rowid FROM friend_requests WHERE ?1 = 1 AND to_id = ?2 "
      "UNION ALL SELECT to_id, created_at, rowid FROM friend_requests WHERE ?1 = 2 AND from_id = ?2"
      ") AS relation JOIN characters ON characters.character_id = relation.other "
      "JOIN accounts ON accounts.id = account_id "
      "ORDER BY ?3 * since, ?3 * made LIMIT ?4 OFFSET ?5",
      static_cast<std::int32_t>(relation), call.CharacterId, order == 1 ? 1 : -1, page.Limit,
      page.Offset);
}

// The row types of the replies share these field names, so one template fills them all from the
// columns that Others selects.
template <class TRow>
List<TRow> ToRows(const Call& call, const std::vector<DatabaseRow>& others) {
  List<TRow> rows;
  rows.Edit();
  for (const DatabaseRow& other : others) {
    TRow row;
    row.UserId = other.Text("user_id");
    row.CharacterId = other.Text("other");
    row.CharacterName = other.Text("name");
    row.IconPath = PictureUrl(call, other.Text("icon"));
    row.CreatedAt = other.Date("since").Format("O");
    // Compiled in only for row types that have IsNew. A row made two days ago is new, one made
    // exactly three days ago no longer is.
    if constexpr (requires { row.IsNew; }) row.IsNew = other.Date("since") > call.Now - NewFor;
    rows.Add(std::move(row));
  }
  return rows;
}

template <class TRequest>
Paging PageOf(const TRequest& request) {
  // A request that names neither gets the first 100 rows.
  return {request.Offset.value_or(0), request.Limit.value_or(100)};
}

// Those who can be visited now come first: the notice of an invitation leads to this list.
std::vector<DatabaseRow> Friends(Call& call, const ContactListRequest& request) {
  auto friends = Others(call, Relation::Friend, request.Order, PageOf(request));
  // Taken once before sorting, so that all friends are judged by the same state of the places.
  const auto people = call.Town.Relay().PeopleByPlace();
  // Stable, so each of the two groups keeps the order of the query. Only the fetched page is
  // rearranged. The tests run from cheap to costly: an open room, somebody in it, and only then
  // whether the caller may enter.
  std::ranges::stable_partition(friends, [&](const DatabaseRow& other) {
    const std::string room = other.Text("open_room");
    return !room.empty() && people.contains(PlaceName(PlaceKind::UserRoom, room).ToString()) &&
           MayEnterRoom(call, room);
  });
  return friends;
}

}  // namespace

void AddContactHandlers(Handlers& handlers) {
  handlers.On(ContactApi::ContactRequestPost, SendRequest);
  handlers.On(ContactApi::ContactRequestApprovePost, Approve);
  handlers.On(ContactApi::ContactRequestDeclinePost, Decline);
  handlers.On(ContactApi::ContactRequestCancelPost, Cancel);
  handlers.On(ContactApi::ContactDeletePost, Unfriend);

  handlers.On(ContactApi::ContactListPost, [](Call& call, const ContactListRequest& request) {
    return ContactListResponse{
        .Friends = ToRows<ContactListResponseFriends>(call, Friends(call, request))};
  });
  handlers.On(
      ContactApi::ContactPendingApproveListPost,
      [](Call& call, const ContactPendingApprovalListRequest& request) {
        return ContactPendingApprovalListResponse{
            .PendingApprovals = ToRows<ContactPendingApprovalListResponsePendingApprovals>(
                call, Others(call, Relation::Asking, request.Order, PageOf(request)))};
      });
  handlers.On(
      ContactApi::ContactPendingRequestListPost,
      [](Call& call, const ContactPendingRequestListRequest& request) {
        return ContactPendingRequestListResponse{
            .PendingRequests = ToRows<ContactPendingRequestListResponsePendingRequests>(
                call, Others(call, Relation::Asked, request.Order, Paging(0, 0)))};
      });
  handlers.On(ContactApi::ContactTotalCountPost, [](Call& call) {
    return ContactTotalCountResponse{
        .TotalCount = static_cast<std::int32_t>(FriendCount(call, call.CharacterId))};
  });
  // Counts the requests that wait for the caller's answer, not those the caller has sent.
  handlers.On(ContactApi::ContactTotalRequestCountPost, [](Call& call) {
    return ContactTotalRequestCountResponse{
        .TotalRequestCount = static_cast<std::int32_t>(call.Db.Number(
            "SELECT count(*) FROM friend_requests WHERE to_id = ?", call.CharacterId))};
  });
}

}  // namespace Zorvan
