#include <set>

#include "app/api/ops/liver/LiverApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/content/UserText.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"
#include "city/store/Language.h"
#include "city/store/Paging.h"
#include "engine/json/Json.h"
#include "engine/record/Uuid.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

constexpr std::int64_t MostRooms = 10;
constexpr std::size_t LongestCustomRoomName = 40;

bool IsOwnPerformer(Call& call) {
  return call.Db.Number("SELECT liver_rank NOT NULL FROM accounts WHERE id = ?", call.AccountId);
}

// Visitors know a new version by nothing but this.
void SetChanged(const Call& call, LiverCustomRoom& room) {
  room.UpdatedAt = std::max(call.Now, room.UpdatedAt.ToUtc() + TimeSpan::FromSeconds(1));
}

// What has been given away leaves it for all, also for those who are there already.
void DropLostObjects(Call& call, LiverCustomRoom& room, const std::string& owner) {
  const auto lost = std::erase_if(room.Objects.Edit(), [&](const LiverCustomRoomObject& object) {
    return !call.Db.First("SELECT 1 FROM items WHERE item_id = ? AND character_id = ?", object.ItemId,
                          owner);
  });
  if (lost == 0) return;
  SetChanged(call, room);
  call.Db.Run("UPDATE custom_rooms SET content = ? WHERE room_id = ?", ToJson(room), room.Id);
}

// As it stands now: without the furniture that has been given away or retired, and with what gifts
// carry.
std::optional<LiverCustomRoom> FindRoom(Call& call, std::string_view roomId) {
  const auto row = call.Db.First("SELECT * FROM custom_rooms WHERE room_id = ?", roomId);
  if (!row) return std::nullopt;
  auto room = FromJson<LiverCustomRoom>(row->Text("content"));
  DropLostObjects(call, room, row->Text("character_id"));
  for (LiverCustomRoomObject object : std::exchange(room.Objects.Edit(), {})) {
    if (!IsInterior(call, object.MasterItemId)) continue;
    const auto item = call.Db.First("SELECT * FROM items WHERE item_id = ?", object.ItemId);
    object.GiftedItemInfo = GiftInfoOf(call, *item);
    room.Objects.Add(std::move(object));
  }
  return room;
}

// Each object is an interior that the performer owns, at one place only. A default layout also
// names furniture without a copy to go with it; that is left out.
bool Furnish(Call& call, LiverCustomRoom& room, const List<LiverCustomRoomObject>& objects) {
  std::set<std::string> placed;
  room.Objects.Edit().clear();
  for (const LiverCustomRoomObject& object : objects) {
    if (object.ItemId.empty()) continue;
    if (!object.Position || !object.Rotation) return false;
    const auto item = FindOwnItem(call, object.ItemId);
    if (!item || item->Int("master_item_id") != object.MasterItemId) return false;
    if (!IsInterior(call, object.MasterItemId) || !placed.insert(object.ItemId).second) return false;
    room.Objects.Add(
        {object.ItemId, object.MasterItemId, object.Position, object.Rotation, object.Direction});
  }
  return true;
}

// Floors and walls are bought, but for the first ones, those of the table, to which an app falls
// back where others have gone, and those that the room has already, retired or not.
template <class TRow>
bool HasStyle(Call& call, const List<TRow>& styles, std::optional<std::int32_t> id,
              std::int32_t first, std::optional<std::int32_t> present) {
  if (id && id == present) return true;
  const TRow* style = FindId(styles, id.value_or(0));
  return style && (style->Id == first || style->Id == styles[0].Id || Owns(call, style->ItemId));
}

// Whether visitors' apps can build it, of what the performer has.
bool IsSound(Call& call, const LiverCustomRoom& room) {
  const AllMasterdata& master = call.Content.Master();
  const std::int32_t settingId = room.MasterLiverRoomCustomizeSettingId;
  const auto before = FindRoom(call, room.Id);
  const auto* setting = FindId(master.MasterLiverRoomCustomizeSettings, settingId);
  // The one that apps show in the place of a retired one.
  const bool isKept = before && before->MasterLiverRoomCustomizeSettingId == settingId;
  if (!setting && isKept && !master.MasterLiverRoomCustomizeSettings.empty()) {
    setting = &master.MasterLiverRoomCustomizeSettings[0];
  }
  if (!setting || !room.Style) return false;
  const LiverCustomRoomStyle present = before ? *before->Style : LiverCustomRoomStyle();
  return HasStyle(call, master.MasterFloorStyles, room.Style->MasterFloorStyleId, setting->FloorId,
                  present.MasterFloorStyleId) &&
         HasStyle(call, master.MasterWallStyles, room.Style->MasterWallStyleId, setting->WallId,
                  present.MasterWallStyleId) &&
         std::ssize(room.Objects) + std::ssize(room.StreamItems) <= setting->InteriorCapacity &&
         std::ranges::all_of(room.StreamItems.Items(), [&](const LiverCustomRoomStreamItem& item) {
           return item.Position && item.Rotation &&
                  FindId(master.MasterStreamItems, item.MasterStreamItemId);
         });
}

// Takes over what the request names, and keeps the room if that is in order.
template <class TResponse, class TRequest>
TResponse Save(Call& call, LiverCustomRoom room, const TRequest& request) {
  using Code = decltype(TResponse::ResponseCode);
  if (request.Name.HasValue()) room.Name = request.Name;
  if (request.StreamItems.HasValue()) room.StreamItems = request.StreamItems;
  if (request.Style) room.Style = request.Style;
  room.StreamItems.Edit();

  if (!room.Name.empty() && !IsName(room.Name, LongestCustomRoomName)) return {Code::NAME_LIMIT_EXCEEDED};
  if (HasBannedWord(call, room.Name)) return {Code::NAME_NG_WORD};
  const auto objects = request.Objects.HasValue() ? request.Objects : room.Objects;
  if (!Furnish(call, room, objects) || !IsSound(call, room)) return {Code::INVALID_OBJECT};

  call.Db.Run(
      "INSERT INTO custom_rooms (room_id, character_id, content) VALUES (?1, ?2, ?3) "
      "ON CONFLICT (room_id) DO UPDATE SET content = ?3",
      room.Id, OwnCharacter(call), ToJson(room));
  return {.LiverCustomRoom = *FindRoom(call, room.Id)};
}

LiverCustomRoomCreateResponse CreateCustomRoom(Call& call, const LiverCustomRoomCreateRequest& request) {
  using Code = LiverCustomRoomCreateResponseCode;
  if (!IsOwnPerformer(call)) return {Code::INVALID_LIVER};
  if (call.Db.Number("SELECT count(*) FROM custom_rooms WHERE character_id = ?",
                     call.CharacterId) >= MostRooms) {
    return {Code::ROOM_MAX_EXCEED};
  }
  return Save<LiverCustomRoomCreateResponse>(
      call,
      {.Id = Uuid::Random().ToString(),
       .Name = "",
       .MasterLiverRoomCustomizeSettingId = request.MasterLiverRoomCustomizeSettingId,
       .CreatedAt = call.Now,
       .UpdatedAt = call.Now},
      request);
}

LiverCustomRoomUpdateResponse Update(Call& call, const LiverCustomRoomUpdateRequest& request) {
  using Code = LiverCustomRoomUpdateResponseCode;
  if (!IsOwnPerformer(call)) return {Code::INVALID_LIVER};
  if (!call.Db.Number("SELECT 1 FROM custom_rooms WHERE room_id = ? AND character_id = ?",
                      request.LiverCustomRoomId, call.CharacterId)) {
    return {Code::INVALID_TARGET};
  }
  LiverCustomRoom room = *FindRoom(call, request.LiverCustomRoomId);
  room.MasterLiverRoomCustomizeSettingId =
      request.MasterLiverRoomCustomizeSettingId.value_or(room.MasterLiverRoomCustomizeSettingId);
  SetChanged(call, room);
  return Save<LiverCustomRoomUpdateResponse>(call, std::move(room), request);
}

// Anybody may be in the audience.
LiverCustomRoomGetResponse Get(Call& call, const LiverCustomRoomGetRequest& request) {
  const auto room = FindRoom(call, request.LiverCustomRoomId);
  if (!room) return {LiverCustomRoomGetResponseCode::INVALID_TARGET};
  return {.LiverCustomRoom = *room};
}

LiverCustomRoomGetListResponse ListCustomRooms(Call& call, const LiverCustomRoomGetListRequest& request) {
  if (!IsOwnPerformer(call)) return {LiverCustomRoomGetListResponseCode::INVALID_LIVER};
  LiverCustomRoomGetListResponse response;
  response.LiverCustomRooms.Edit();
  // The editor makes the first one, and asks for a name only when it is saved. Who takes a place to
  // stream from chooses by it.
  const String unnamed = InLanguage(ReadsEnglish(call), "自分の配信ルーム", "My streaming room");
  const Paging page(request.Offset, request.Limit);
  for (const DatabaseRow& row :
       call.Db.All("SELECT content FROM custom_rooms WHERE character_id = ? ORDER BY id "
                   "LIMIT ? OFFSET ?",
                   call.CharacterId, page.Limit, page.Offset)) {
    const auto room = FromJson<LiverCustomRoom>(row.Text("content"));
    response.LiverCustomRooms.Add({room.Id, room.Name.IsEmpty() ? unnamed : room.Name,
                                   room.CreatedAt, room.UpdatedAt});
  }
  return response;
}

}  // namespace

void AddCustomRoomHandlers(Handlers& handlers) {
  handlers.On(LiverApi::LiverCustomRoomCreatePost, CreateCustomRoom);
  handlers.On(LiverApi::LiverCustomRoomUpdatePost, Update);
  handlers.On(LiverApi::LiverCustomRoomGetPost, Get);
  handlers.On(LiverApi::LiverCustomRoomGetListPost, ListCustomRooms);
}

}  // namespace Zorvan
