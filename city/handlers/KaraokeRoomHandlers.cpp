/*
 * Answers who is in the karaoke rooms and whether the caller is in one. Nothing is stored here:
 * rooms come from the master data, and presence is asked of the relay anew for each request, with
 * the room's area turned into a place name as the key. One path goes from a room to its guests,
 * for the room list and the member list. The other goes from the caller's admissions back to a
 * room, for the room info and the heartbeat.
 */
#include <algorithm>
#include <set>

#include "app/api/ops/karaoke/KaraokeApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/realtime/session/PlaceName.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Distinct.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Pictures.h"
#include "city/store/Streams.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// Guests are looked up and admissions matched by this same text, so both directions agree on what
// a room's place is called.
std::string PlaceOf(const MasterKaraokeRoom& room) {
  return PlaceName(PlaceKind::Area, room.AreaId).ToString();
}

// Whom one would meet there: a list at the door must not betray who watches over the room unseen.
std::set<std::string> GuestsOf(const Call& call, const MasterKaraokeRoom& room) {
  // Who sings alone has a booth to themselves, so it is never taken.
  const auto* area = FindId(call.Content.Master().MasterAreas, room.AreaId);
  // An area that isn't single-instance reports nobody, whoever sings there. A room whose area has
  // no row goes on to the relay.
  if (area && !area->IsSingleInstance) return {};
  return call.Town.Relay().PeopleSeenAt(PlaceOf(room));
}

const MasterKaraokeRoom* RoomWithCaller(Call& call) {
  const std::string& own = OwnCharacter(call);
  // Fetched once before the search, so that all rooms are compared with the same list. The result
  // is null when no session admission of the caller is at a room's place.
  const std::vector<Admission> admissions = call.Town.Relay().Admissions();
  return FindRow(call.Content.Master().MasterKaraokeRooms, [&](const MasterKaraokeRoom& room) {
    return std::ranges::any_of(admissions, [&](const Admission& admission) {
      return admission.Service == RelayService::Session && admission.Place == PlaceOf(room) &&
             admission.Who.CharacterId == own;
    });
  });
}

bool IsFriend(Call& call, const std::string& characterId) {
  return ContactStatusOf(call, characterId) == EnumContactStatus::FRIEND;
}

KaraokeRoomGetInfoResponse GetInfo(Call& call, const KaraokeRoomGetInfoRequest& request) {
  KaraokeRoomGetInfoResponse response;
  response.Rooms.Edit();
  for (const std::int32_t id : Distinct(request.MasterKaraokeRoomIds)) {
    const auto* room = FindId(call.Content.Master().MasterKaraokeRooms, id);
    // One unknown id fails the whole request, and the rows gathered so far are dropped.
    if (!room) return {.ResponseCode = KaraokeRoomGetInfoResponseCode::INVALID_TARGET};
    // A set holds each character once, so nobody is counted twice, and the count and both flags
    // below describe the same people. With no guests both flags are false.
    const std::set<std::string> guests = GuestsOf(call, *room);
    const auto hasOne = [&](const auto& test) {
      return std::ranges::any_of(guests, [&](const std::string& guest) { return test(call, guest); });
    };
    KaraokeRoomGetInfoResponseStatus status;
    status.UserCount = static_cast<std::int32_t>(guests.size());
    status.HasFriend = hasOne(IsFriend);
    status.HasStreaming = hasOne(Streams::IsOnAir);
    KaraokeRoomGetInfoResponseRooms row;
    row.MasterKaraokeRoomId = id;
    row.Status = status;
    response.Rooms.Add(row);
  }
  return response;
}

KaraokeRoomGetMembersResponse GetMembers(Call& call, const KaraokeRoomGetMembersRequest& request) {
  const auto* room =
      FindId(call.Content.Master().MasterKaraokeRooms, request.MasterKaraokeRoomId);
  if (!room) return {.ResponseCode = KaraokeRoomGetMembersResponseCode::INVALID_TARGET};
  KaraokeRoomGetMembersResponse response;
  response.Members.Edit();
  for (const std::string& guest : GuestsOf(call, *room)) {
    const auto character = FindCharacter(call, guest);
    // A guest without a character row is left out, so this list can be shorter than the UserCount
    // that GetInfo gives.
    if (!character) continue;
    KaraokeRoomGetMembersResponseMembers member;
    member.CharacterId = guest;
    member.CharacterName = character->Text("name");
    member.IconPath = PictureUrl(call, character->Text("icon"));
    member.IsFriend = IsFriend(call, guest);
    member.IsStreaming = Streams::IsOnAir(call, guest);
    response.Members.Add(member);
  }
  return response;
}

// All rooms are open to everybody, so there is nothing private to tell.
KaraokeRoomGetRoomInfoResponse GetRoomInfo(Call& call) {
  const MasterKaraokeRoom* room = RoomWithCaller(call);
  if (!room) return {.ResponseCode = KaraokeRoomGetRoomInfoResponseCode::BAD_REQUEST};
  return {.MasterKaraokeRoomId = room->Id};
}

KaraokeRoomHeartbeatResponse BeatInRoom(Call& call) {
  using enum KaraokeRoomHeartbeatResponseCode;
  // A heartbeat only looks the caller up again and records nothing.
  return {.ResponseCode = RoomWithCaller(call) ? SUCCESS : NOT_IN_KARAOKE_ROOM};
}

}  // namespace

void AddKaraokeRoomHandlers(Handlers& handlers) {
  handlers.On(KaraokeApi::KaraokeRoomGetInfoPost, GetInfo);
  handlers.On(KaraokeApi::KaraokeRoomGetMembersPost, GetMembers);
  handlers.On(KaraokeApi::KaraokeRoomGetRoomInfoPost, GetRoomInfo);
  handlers.On(KaraokeApi::KaraokeRoomHeartbeatPost, BeatInRoom);
}

}  // namespace Zorvan
