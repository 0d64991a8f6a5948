/*
 * Keeps the rooms that characters furnish, and opens them to guests. The host works on rooms and
 * room_objects; opening a room adds a row to open_rooms and copies style and objects, and guests
 * are shown that copy. A character has one room open at a time, and the host's app must renew
 * seen_at by heartbeat, or the room drops out of the joinable list and takes no more invitations.
 * After each change of visibility, the admissions to the rooms concerned are reviewed.
 */
#include "app/api/ops/myroom/MyroomApi.h"
#include "app/api/ops/myroom/RoomEnums.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/realtime/session/PlaceName.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Distinct.h"
#include "city/push/PushService.h"
#include "city/relay/Admission.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"
#include "city/store/Paging.h"
#include "city/store/Rewards.h"
#include "city/store/Rooms.h"
#include "engine/store/Database.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

constexpr std::int64_t MostLayouts = 9;
// Limits what PlaceObjects accepts, and is also told to the app as ObjectNumLimit.
constexpr std::int64_t MostObjects = 100;
constexpr std::size_t LongestRoomName = 40;
constexpr std::int32_t MostGuests = 100;

// Asks for room and owner at once, so a room that doesn't exist and one of somebody else both give
// nothing. Callers that got a row may then write by room_id alone.
std::optional<DatabaseRow> FindOwnRoom(Call& call, std::string_view roomId) {
  return call.Db.First("SELECT * FROM rooms WHERE room_id = ? AND character_id = ?", roomId,
                       call.CharacterId);
}

// A row in open_rooms isn't enough: the host must have been seen within HostSilence. SetVisibility
// sets seen_at and KeepOpen renews it.
bool IsOpenToGuests(Call& call, std::string_view roomId) {
  return call.Db.First("SELECT 1 FROM open_rooms WHERE room_id = ? AND seen_at > ?", roomId,
                       call.Now - HostSilence)
      .has_value();
}

// Guests see it as its host does: as it stood when it was opened. Meanwhile the host's other phone may
// furnish it anew, or give away the bed on which somebody lies.
std::optional<DatabaseRow> FindVisibleRoom(Call& call, std::string_view roomId) {
  // The one check for guests. The query on open_rooms below asks for neither an invitation nor a
  // recent heartbeat.
  if (!MayEnterRoom(call, roomId)) return std::nullopt;
  return IsOwnRoom(call, roomId)
             ? FindOwnRoom(call, roomId)
             : call.Db.First("SELECT * FROM open_rooms WHERE room_id = ?", roomId);
}

// The room has just been opened.
void KeepForGuests(Call& call, std::string_view roomId) {
  // Only updates, so the row in open_rooms must have been inserted before.
  call.Db.Run("UPDATE open_rooms SET room_data = rooms.room_data, floor_style = rooms.floor_style, "
              "wall_style = rooms.wall_style, light = rooms.light FROM rooms "
              "WHERE rooms.room_id = open_rooms.room_id AND open_rooms.room_id = ?",
              roomId);
  // The copy takes master_item_id and gift_info along, so that listing it needs no join with
  // items, where the thing may have a new owner by then. It keeps the ids too, so guests get the
  // same ObjectIds in the same order as the host.
  call.Db.Run("INSERT INTO open_room_objects (id, room_id, item_id, type, x, y, z, turn_x, turn_y, "
              "turn_z, direction, master_item_id, gift_info) SELECT id, room_id, item_id, type, x, y, z, "
              "turn_x, turn_y, turn_z, direction, master_item_id, gift_info "
              "FROM room_objects JOIN items USING (item_id) WHERE room_id = ?",
              roomId);
}

// Floors and walls are bought, but for the first ones, to which an app falls back where others have
// gone. Which kind of room somebody has is for the city to say. What one of their rooms has already
// may stay, retired or not.
bool IsOwnStyle(Call& call, const MyroomStyle& style) {
  const AllMasterdata& master = call.Content.Master();
  // Takes in all rooms of the character, not just the one being changed: a floor in use in one
  // room may be laid in another.
  const auto own = call.Db.All(
      "SELECT room_data, floor_style, wall_style FROM rooms WHERE character_id = ?", call.CharacterId);
  const auto isInUse = [&](const char* column, std::int32_t id) {
    return std::ranges::any_of(own, [&](const DatabaseRow& room) { return room.Int(column) == id; });
  };
  // A style passes if none was asked for, if one of the character's rooms has it, or if the master
  // data knows it and it is either the first row or owned. So a retired floor may stay where it is
  // in use, but can't be newly chosen. The lookup with 0 for a missing id does no harm, as !id
  // decides first.
  const auto has = [&](const auto& rows, const char* column, std::optional<std::int32_t> id) {
    const auto* row = FindId(rows, id.value_or(0));
    return !id || isInUse(column, *id) ||
           (row && (row->Id == rows[0].Id || Owns(call, row->ItemId)));
  };
  // The first category is the usual one, and stands in when the request names none. Any other
  // passes only if one of the character's rooms has it already, so an app can't pick a new kind by
  // itself. The tables must have at least one row, here and in the lambda above.
  const std::int32_t usual = master.MasterRoomCategories[0].Id;
  const std::int32_t category = style.RoomDataId.value_or(usual);
  return (category == usual || isInUse("room_data", category)) &&
         has(master.MasterFloorStyles, "floor_style", style.FloorStyleId) &&
         has(master.MasterWallStyles, "wall_style", style.WallStyleId);
}

// Each caller turns these into the codes of its own response.
enum class Placing { Done, NotOwned, Full };

// In an empty room. Every object is an owned item, which stands at one place only.
Placing PlaceObjects(Call& call, std::string_view roomId, const List<MyroomObject>& objects) {
  // Counted before the first insert, so a list that is too long changes nothing.
  if (std::ssize(objects) > MostObjects) return Placing::Full;
  for (const MyroomObject& object : objects) {
    const std::string id = object.ItemInventoryId;
    // Finds an item that is named twice in one list, since the first of the two is in the table by
    // then. This is also why the room must be empty: whatever still stood there would be taken for
    // a duplicate. It looks at this room only.
    const bool isThere = call.Db.First(
        "SELECT 1 FROM room_objects WHERE room_id = ? AND item_id = ?", roomId, id).has_value();
    const auto item = FindOwnItem(call, id);
    // A duplicate, an item of somebody else and one that isn't furniture all end in the same
    // answer.
    if (isThere || !item || !IsInterior(call, item->Number("master_item_id"))) {
      return Placing::NotOwned;
    }
    // An object without position or rotation gets the default values of these types.
    const auto place = object.Position ? *object.Position : MyroomGetObjectListResponsePosition();
    const auto turn = object.Rotation ? *object.Rotation : MyroomGetObjectListResponseRotation();
    call.Db.Run(
        "INSERT INTO room_objects (room_id, item_id, type, x, y, z, turn_x, turn_y, turn_z, "
        "direction) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
        roomId, id, object.ItemType, double{place.X}, double{place.Y}, double{place.Z}, turn.X,
        turn.Y, turn.Z, object.Direction);
  }
  return Placing::Done;
}

MyroomGetListResponse ListRooms(Call& call, const MyroomGetListRequest& request) {
  MyroomGetListResponse response;
  response.Rooms.Edit();
  // Here the query cuts the page, not Paging::Of, so only the rooms of this page are read.
  const Paging page(request.Offset, request.Limit);
  // Counting in a subquery keeps rooms without objects in the list, with 0; a plain join would
  // drop them.
  for (const DatabaseRow& room :
       call.Db.All("SELECT *, (SELECT count(*) FROM room_objects "
                   "WHERE room_objects.room_id = rooms.room_id) AS objects FROM rooms "
                   "WHERE character_id = ? ORDER BY created_at LIMIT ? OFFSET ?",
                   call.CharacterId, page.Limit, page.Offset)) {
    response.Rooms.Add({.CustomRoomId = room.Text("room_id"),
                        .Name = room.Text("name"),
                        .Attribute = room.Int("attribute"),
                        .CharacterId = call.CharacterId,
                        .ObjectNum = room.Number("objects"),
                        .ObjectNumLimit = MostObjects,
                        .CretaedAt = room.Date("created_at").Format("O"),
                        .UpdatedAt = room.Date("updated_at").Format("O")});
  }
  return response;
}

MyroomGetNewCustomRoomIdResponse CreateRoom(Call& call,
                                            const MyroomGetNewCustomRoomIdRequest& request) {
  using Code = MyroomGetNewCustomRoomIdResponseCode;
  const std::string& owner = OwnCharacter(call);
  // The room that the character lives in, and the layouts saved beside it.
  const bool isActive = request.Attribute == static_cast<std::int32_t>(RoomAttribute::Active);
  // Compares two truth values, so that one query counts either the active room or the layouts. A
  // character with 8 layouts may save a ninth, and the next is refused; a second active room is
  // refused at once.
  const auto count = call.Db.Number(
      "SELECT count(*) FROM rooms WHERE character_id = ? AND (attribute = 1) = ?", owner, isActive);
  if (count >= (isActive ? 1 : MostLayouts)) return {.ResponseCode = Code::_200601};

  // The fault is itself the number of a response code, and 0 stands for a good name.
  if (const std::int32_t fault = FaultOfName(call, request.Name, LongestRoomName)) {
    return {.ResponseCode = static_cast<Code>(fault)};
  }

  const MyroomStyle style = request.Style ? *request.Style : MyroomStyle();
  if (!IsOwnStyle(call, style)) return {.ResponseCode = Code::_200602};
  const std::string id = Uuid::Random().ToString();
  // The room's row comes before its objects, which refer to it by id. The time is bound once as
  // ?8, so created_at and updated_at start out the same.
  call.Db.Run(
      "INSERT INTO rooms (room_id, character_id, name, attribute, room_data, floor_style, "
      "wall_style, created_at, updated_at) VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?8)",
      id, owner, request.Name.View(), isActive, style.RoomDataId.value_or(0),
      style.FloorStyleId.value_or(0), style.WallStyleId.value_or(0), call.Now);
  switch (PlaceObjects(call, id, request.Objects)) {
    case Placing::NotOwned: return {.ResponseCode = Code::_200602};
    case Placing::Full: return {.ResponseCode = Code::_200603};
    case Placing::Done: break;
  }
  return {.CustomRoomId = id};
}

MyroomDeleteCustomRoomIdResponse DeleteRoom(Call& call,
                                            const MyroomDeleteCustomRoomIdRequest& request) {
  using Code = MyroomDeleteCustomRoomIdResponseCode;
  const auto room = FindOwnRoom(call, request.CustomRoomId);
  if (!room) return {Code::_200701};
  // Only layouts can be deleted, not the room that the character lives in.
  if (room->Number("attribute") == 1) return {Code::_200702};
  call.Db.Run("DELETE FROM rooms WHERE room_id = ?", request.CustomRoomId);
  return {};
}

MyroomGetObjectListResponse ListObjects(Call& call, const MyroomGetObjectListRequest& request) {
  // Rooms that don't exist and rooms that the caller may not enter get the same code.
  const auto room = FindVisibleRoom(call, request.CustomRoomId);
  if (!room) return {.ResponseCode = MyroomGetObjectListResponseCode::_200501};
  MyroomGetObjectListResponse response{
      .Style = MyroomStyle{room->Int("room_data"), room->Int("floor_style"),
                           room->Int("wall_style")}};
  response.RoomObjects.Edit();
  const Paging page(request.Offset.value_or(0), request.Limit.value_or(0));
  // The host reads the living tables, a guest the copy from the opening. The loop below reads both
  // alike, so a column added to one query must be in the other as well.
  const char* const objects =
      IsOwnRoom(call, request.CustomRoomId)
          ? "SELECT room_objects.*, master_item_id, gift_info FROM room_objects "
            "JOIN items USING (item_id) WHERE room_id = ? ORDER BY id LIMIT ? OFFSET ?"
          : "SELECT * FROM open_room_objects WHERE room_id = ? ORDER BY id LIMIT ? OFFSET ?";
  for (const DatabaseRow& row :
       call.Db.All(objects, request.CustomRoomId, page.Limit, page.Offset)) {
    response.RoomObjects.Add({
        .ObjectId = row.Number("id"),
        .CustomRoomId = request.CustomRoomId,
        .ItemInventoryId = row.Text("item_id"),
        .MasterItemId = std::to_string(row.Number("master_item_id")),
        .ItemType = row.Int("type"),
        .Position = MyroomGetObjectListResponsePosition{static_cast<float>(row.Real("x")),
                                                        static_cast<float>(row.Real("y")),
                                                        static_cast<float>(row.Real("z"))},
        .Rotation = MyroomGetObjectListResponseRotation{row.Int("turn_x"), row.Int("turn_y"),
                                                        row.Int("turn_z")},
        .Direction = row.Int("direction"),
        .GiftedItemInfo = GiftInfoOf(call, row)});
  }
  return response;
}

MyroomUpdateObjectResponse SaveObjects(Call& call, const MyroomUpdateObjectRequest& request) {
  using Code = MyroomUpdateObjectResponseCode;
  if (!FindOwnRoom(call, request.CustomRoomId)) return {Code::_200901};
  // The list from the app replaces the whole room. Without this, PlaceObjects would meet the
  // objects that stay, take them for duplicates and answer NotOwned.
  call.Db.Run("DELETE FROM room_objects WHERE room_id = ?", request.CustomRoomId);
  switch (PlaceObjects(call, request.CustomRoomId, request.Objects)) {
    case Placing::NotOwned: return {Code::_200902};
    case Placing::Full: return {Code::_200903};
    case Placing::Done: break;
  }
  call.Db.Run("UPDATE rooms SET updated_at = ? WHERE room_id = ?", call.Now, request.CustomRoomId);
  // Stands after the writes, so that it finds the room as newly furnished.
  HandOutRewards(call);
  return {};
}

MyroomGetStyleResponse GetStyle(Call& call, const MyroomGetStyleRequest& request) {
  // Guests get style and light as copied at the opening, so what SetStyle changes later doesn't
  // reach them until the room is opened anew.
  const auto room = FindVisibleRoom(call, request.CustomRoomId);
  if (!room) return {.ResponseCode = MyroomGetStyleResponseCode::_200801};
  return {.RoomDataId = room->Int("room_data"),
          .FloorStyleId = room->Int("floor_style"),
          .WallStyleId = room->Int("wall_style"),
          .LightIntensity = room->Int("light")};
}

MyroomSetStyleResponse SetStyle(Call& call, const MyroomSetStyleRequest& request) {
  using Code = MyroomSetStyleResponseCode;
  const auto room = FindOwnRoom(call, request.CustomRoomId);
  if (!room) return {Code::_200401};
  // Light is not among the things one must own, so it isn't checked here.
  if (!IsOwnStyle(call, {request.RoomDataId, request.FloorStyleId, request.WallStyleId})) {
    return {Code::_200402};
  }
  // What the request leaves out keeps its value: one that names only a floor changes neither wall
  // nor light, but does move updated_at.
  call.Db.Run(
      "UPDATE rooms SET room_data = ?, floor_style = ?, wall_style = ?, light = ?, updated_at = ? "
      "WHERE room_id = ?",
      request.RoomDataId.value_or(room->Int("room_data")),
      request.FloorStyleId.value_or(room->Int("floor_style")),
      request.WallStyleId.value_or(room->Int("wall_style")),
      request.LightIntensity.value_or(room->Int("light")), call.Now, request.CustomRoomId);
  return {};
}

// Whoever comes home closes what their phone once left open. Meanwhile they may be in the room with
// guests, by another phone: that one knows the password.
bool IsHostedByAnotherPhone(Call& call, const MyroomSetVisibilityRequest& request) {
  const auto room = call.Db.First("SELECT opening FROM open_rooms WHERE room_id = ?", request.RoomId);
  // A room that isn't open has no host to protect, and whoever knows the password is taken for the
  // phone that opened it.
  if (!room || IsOpenedWith(call, request.RoomId, request.Password.View())) return false;
  // Every opening has its own random id. An admission that is left from an earlier opening of the
  // same room therefore doesn't count as its host.
  return std::ranges::any_of(call.Town.Relay().Admissions(), [&](const Admission& admission) {
    return admission.IsHost && admission.Opening == room->Text("opening");
  });
}

void ReviewGuests(Call& call, const std::string& roomId) {
  Admission::Review(call, PlaceName(PlaceKind::UserRoom, roomId).ToString());
}

MyroomSetVisibilityResponse SetVisibility(Call& call, const MyroomSetVisibilityRequest& request) {
  using Code = MyroomSetVisibilityResponseCode;
  // Only a secured room has a password. One that is sent along with another visibility is not
  // stored.
  const bool hasPassword =
      request.Visibility == EnumMyroomVisibility::SECURED && !request.Password.Str().empty();
  const std::string passwordHash =
      hasPassword ? HashPassword(request.Password.Str(), RoomPasswordRounds) : "";
  if (!FindOwnRoom(call, request.RoomId)) return {.ResponseCode = Code::_200001};
  // Both 0 and MostGuests are allowed.
  if (request.Capacity < 0 || request.Capacity > MostGuests) return {.ResponseCode = Code::_200002};
  if (const std::int32_t fault = FaultOfName(call, request.RoomName, LongestRoomName)) {
    return {.ResponseCode = static_cast<Code>(fault)};
  }
  const bool isClosing = request.Visibility == EnumMyroomVisibility::CLOSED;
  // Comes before the delete, so that a phone coming home can't shut the room that another one is
  // hosting.
  if (isClosing && IsHostedByAnotherPhone(call, request)) return {.ResponseCode = Code::_200001};
  // Deletes by character and not by room, which is what keeps a character to one open room. If A
  // is open and B is to be opened, the row of A goes and its id comes back for the review below.
  // Opening A again replaces its row too, so it gets a new opening and a fresh copy.
  const auto former = call.Db.First("DELETE FROM open_rooms WHERE character_id = ? RETURNING room_id",
                                    call.CharacterId);
  if (!isClosing) {
    // The new row must be there before KeepForGuests, which fills in its style.
    call.Db.Run(
        "INSERT INTO open_rooms (room_id, character_id, name, visibility, capacity, valid_from, "
        "seen_at, password_hash, opening) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)",
        request.RoomId, call.CharacterId, request.RoomName.View(),
        static_cast<std::int32_t>(request.Visibility), request.Capacity, request.ValidFrom,
        call.Now, passwordHash, Uuid::Random().ToString());
    KeepForGuests(call, request.RoomId);
  }
  // Runs after the rows have changed, so that the review meets the new state, also when the room
  // was only closed.
  ReviewGuests(call, request.RoomId);
  // Another room that was closed on the way has guests of its own. If it is the same room, the
  // review above has done it.
  if (former && former->Text("room_id") != request.RoomId) {
    ReviewGuests(call, former->Text("room_id"));
  }
  return {.RoomId = request.RoomId,
          .RoomName = request.RoomName,
          .Visibility = request.Visibility,
          .Password = request.Password,
          .Capacity = request.Capacity,
          .ValidFrom = request.ValidFrom};
}

MyroomHostHeartbeatResponse KeepOpen(Call& call, const MyroomHostHeartbeatRequest& request) {
  // No changed row means that the caller has no such room open. The query doesn't look at the old
  // seen_at, so a late heartbeat brings a silent room back, as long as its row is there.
  if (!call.Db.Run("UPDATE open_rooms SET seen_at = ? WHERE room_id = ? AND character_id = ?",
                   call.Now, request.RoomId, call.CharacterId)) {
    return {.ResponseCode = MyroomHostHeartbeatResponseCode::_200001};
  }
  return {.UnixtimestampSeconds = call.Now.ToUnixMilliseconds() / 1000, .DateTime = call.Now};
}

MyroomInviteGuestsResponse Invite(Call& call, const MyroomInviteGuestsRequest& request) {
  // Inviting needs a room that is the caller's own and whose host has been seen lately.
  if (!FindOwnRoom(call, request.RoomId) || !IsOpenToGuests(call, request.RoomId)) {
    return {.ResponseCode = MyroomInviteGuestsResponseCode::_200001};
  }
  // As many as one may have friends.
  constexpr std::int64_t MostInvited = 1000;
  if (call.Db.Number("SELECT count(*) FROM room_invitations WHERE room_id = ?", request.RoomId) >=
      MostInvited) {
    return {.ResponseCode = MyroomInviteGuestsResponseCode::_200001};
  }
  MyroomInviteGuestsResponse response;
  // Unknown characters are left out of the answer without an error. With A, A and B in the request
  // and B invited before, only A gets a message, and the answer names A and B.
  for (const String& guest : Distinct(request.CharacterIds)) {
    if (!FindCharacter(call, guest)) continue;
    // An invitation that exists already changes no row, so nobody is told twice.
    if (call.Db.Run("INSERT OR IGNORE INTO room_invitations (room_id, character_id) VALUES (?, ?)",
                    request.RoomId, guest)) {
      PushService::TellOfRoomInvitation(call, guest);
    }
    response.Guests.Add(guest);
  }
  return response;
}

// Of friends only: the app marks its menu for any room here, and shows them in the friend list.
MyroomGetJoinableListResponse ListJoinable(Call& call, const MyroomGetListRequest& request) {
  MyroomGetJoinableListResponse response;
  const Paging page(request.Offset, request.Limit);
  // Fetched once for the whole list; the places are looked up by name in the loop.
  const auto people = call.Town.Relay().PeopleByPlace();
  // A friend's room shows if it is open to all or if the caller has been invited to it. Both kinds
  // need a recent heartbeat, and the rooms seen last come first.
  for (const DatabaseRow& room : call.Db.All(
           "SELECT open_rooms.*, characters.name AS owner FROM open_rooms "
           "JOIN characters USING (character_id) "
           "WHERE character_id IN (SELECT friend_id FROM friends WHERE friends.character_id = ?1) "
           "AND seen_at > ?2 AND (visibility = ?3 OR room_id IN "
           "(SELECT room_id FROM room_invitations WHERE room_invitations.character_id = ?1)) "
           "ORDER BY seen_at DESC LIMIT ?4 OFFSET ?5",
           call.CharacterId, call.Now - HostSilence,
           static_cast<std::int32_t>(EnumMyroomVisibility::OPEN), page.Limit, page.Offset)) {
    const auto there = people.find(PlaceName(PlaceKind::UserRoom, room.Text("room_id")).ToString());
    // Rooms that the relay has no people for are dropped after the query has cut the page, so a
    // page can be shorter than its limit without being the last.
    if (there == people.end()) continue;
    response.Rooms.Add({.OwnerId = room.Text("character_id"),
                        .OwnerName = room.Text("owner"),
                        .RoomId = room.Text("room_id"),
                        .RoomName = room.Text("name"),
                        .Visibility = static_cast<EnumMyroomVisibility>(room.Int("visibility")),
                        .Participants = there->second,
                        .Capacity = room.Int("capacity")});
  }
  return response;
}

}  // namespace

void AddRoomHandlers(Handlers& handlers) {
  handlers.On(MyroomApi::MyroomGetListPost, ListRooms);
  handlers.On(MyroomApi::MyroomGetNewCustomRoomIdPost, CreateRoom);
  handlers.On(MyroomApi::MyroomdeleteCustomRoomIdPost, DeleteRoom);
  handlers.On(MyroomApi::MyroomGetObjectListPost, ListObjects);
  handlers.On(MyroomApi::MyroomUpdateObjectPost, SaveObjects);
  handlers.On(MyroomApi::MyroomGetStylePost, GetStyle);
  handlers.On(MyroomApi::MyroomSetStylePost, SetStyle);

  handlers.On(MyroomApi::MyroomSetVisibilityPost, SetVisibility);
  handlers.On(MyroomApi::MyroomHostHeartbeatPost, KeepOpen);
  handlers.On(MyroomApi::MyroomInviteGuestsPost, Invite);
  handlers.On(MyroomApi::MyroomGetJoinableListPost, ListJoinable);
}

}  // namespace Zorvan
