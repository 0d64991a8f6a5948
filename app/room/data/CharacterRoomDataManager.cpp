/*
 * Keeps the list of the user's rooms, reads a room from the server into a detail that can be
 * built, and writes one back. GetRoomListAsync fills _roomInfoList, and GetRoomDataAsync takes a
 * room missing from it for somebody else's, so the list has to be loaded first. Server styles pass
 * through RoomInStyleAsync and EmptyRoom, which show a substitute for a row that is gone but keep
 * the stored id. Saving turns the detail back into records with ObjectsOf and StyleOf.
 */
#include "app/room/data/CharacterRoomDataManager.h"

#include <algorithm>
#include <charconv>

#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/myroom/MyroomRecords.h"
#include "app/api/ops/myroom/Placement.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterFloorStyleController.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterRoomCategoryController.h"
#include "app/masterdata/controllers/MasterRoomFloorController.h"
#include "app/masterdata/controllers/MasterRoomWallController.h"
#include "app/masterdata/controllers/MasterWallStyleController.h"
#include "app/room/data/DefaultLayout.h"
#include "app/room/data/RowOrFirst.h"
#include "app/user/SignedIn.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

constexpr int PageSize = 100;
constexpr const char* FirstLayout = "Room/DefaultLayout.json";

using WireObject = MyroomGetObjectListResponseRoomObjects;

// An operator may retire what somebody lives with.
template <class TRow>
std::int32_t KnownOr(const TRow* row, std::int32_t id, std::int32_t fallback, const char* what) {
  if (row) return id;
  App::Current().ReportFailure(std::make_exception_ptr(
      std::out_of_range("no " + std::string(what) + " " + std::to_string(id))));
  return fallback;
}

std::optional<std::int32_t> OwnedMasterItemId(const WireObject& object) {
  const auto& inventory = SignedIn::Character().ItemInventory;
  const auto owned = inventory.TryGetItemByItemId(object.ItemInventoryId);
  return owned ? std::optional(owned->MasterItemId) : std::nullopt;
}

// Used for the rooms of others, whose pieces aren't looked up in the user's inventory. The whole
// text must be a number that fits 32 bits: "12" gives 12, while "12a", "" and "99999999999" give
// none.
std::optional<std::int32_t> ToldMasterItemId(const WireObject& object) {
  const std::string_view text = object.MasterItemId;
  std::int32_t id = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return id;
}

// A piece is named by its inventory id alone. Its kind isn't sent, which is why GetRoomDataAsync
// has to look it up again.
std::vector<MyroomObject> ObjectsOf(const RoomDetail& room) {
  std::vector<MyroomObject> objects;
  for (const InteriorItemData& item : room.InteriorItems) {
    objects.push_back({.ItemInventoryId = item.ItemId,
                       .ItemType = static_cast<std::int32_t>(Constants::ItemType::Interior),
                       .Position = ToPosition<MyroomGetObjectListResponsePosition>(item.Position),
                       .Rotation = ToRotation<MyroomGetObjectListResponseRotation>(item.Rotation)});
  }
  return objects;
}

// Takes CategoryId and not the id of the row shown, so saving a room whose category is retired
// doesn't change the category.
MyroomStyle StyleOf(const CharacterRoomDetail& room) {
  return {.RoomDataId = room.CategoryId,
          .FloorStyleId = room.FloorDetail.StyleId,
          .WallStyleId = room.WallDetail.StyleId};
}

}  // namespace

// Only saved layouts count, not the active room. With a limit of 9, eight layouts leave space for
// one more and nine leave none.
bool CharacterRoomDataManager::CanSaveNewLayout() const {
  return std::ranges::count(_roomInfoList, RoomAttribute::Layout, &RoomInfo::Attribute) <
         MasterDataManager->Basic->GetValueInt("MAX_SAVE_ROOM_LAYOUT", 9);
}

Task<> CharacterRoomDataManager::GetRoomListAsync(CancelToken token) {
  const auto rows = co_await NetworkClient->RequestGetList(0, PageSize, token);
  _roomInfoList = std::vector<RoomInfo>(rows.begin(), rows.end());
  const auto active = std::ranges::find_if(_roomInfoList, [](const RoomInfo& room) {
    return room.Attribute == RoomAttribute::Active && !room.CustomRoomId.empty() &&
           !room.CharacterId.empty();
  });
  ActiveRoomId = active == _roomInfoList.end() ? "" : active->CustomRoomId;
}

Task<> CharacterRoomDataManager::DeleteRoomAsync(std::string customRoomId, CancelToken token) {
  // Another phone may have been faster.
  const Task<> deletion = NetworkClient->RequestDeleteCustomRoomId(customRoomId, token);
  // The deletion is awaited twice: here so that the list is fetched again even if it was
  // cancelled, and at the end to hand its outcome to the caller.
  co_await WithoutCancel(deletion);
  co_await GetRoomListAsync(token);
  co_await deletion;
}

auto CharacterRoomDataManager::GetRoomDataAsync(std::string roomId, CancelToken token)
    -> Task<Detail> {
  const auto objects = co_await NetworkClient->RequestGetObjectList(roomId, 0, PageSize, token);
  const auto style = co_await NetworkClient->RequestGetStyle(roomId, token);
  const bool isListed = std::ranges::count(_roomInfoList, roomId, &RoomInfo::CustomRoomId) > 0;
  // Only in the user's own room does an unknown piece hint at an old inventory. If the refresh
  // fails, the room opens anyway and the piece is left out below.
  if (isListed &&
      std::ranges::any_of(objects, [](const auto& object) { return !OwnedMasterItemId(object); })) {
    // Another phone may have bought it.
    co_await OrNone(NetworkClientItem::Current().RequestItemInventory(RequestLevel::Block, token),
                    token);
  }

  const Detail room = co_await RoomInStyleAsync(style, token);
  // Searched again rather than kept from above, as the list may have been replaced during the
  // awaits and an iterator into it would no longer hold.
  const auto row = std::ranges::find(_roomInfoList, roomId, &RoomInfo::CustomRoomId);
  const bool isOwn = row != _roomInfoList.end();
  room->RoomId = roomId;
  room->Name = isOwn ? row->Name : "";
  room->Attribute = isOwn ? row->Attribute : RoomAttribute::Guest;
  // A level of 0 is not taken over, so the Max from EmptyRoom stays.
  if (style.LightIntensity != 0) room->LightIntensity = LightIntensityLevel(style.LightIntensity);

  for (const WireObject& object : objects) {
    const auto masterItemId = isOwn ? OwnedMasterItemId(object) : ToldMasterItemId(object);
    if (!masterItemId || !MasterDataManager->Interior->GetRecordByItemId(*masterItemId)) continue;
    room->InteriorItems.emplace_back(
        *masterItemId, object.ItemInventoryId.Str(),
        object.Position ? ToVector(*object.Position) : Vector3(),
        object.Rotation ? ToQuaternion(*object.Rotation) : Quaternion(), object.GiftedItemInfo);
  }
  // Any skip above shows as a difference in size: 12 objects and 11 items set the flag. A guest's
  // view never sets it, so DropLostItemsAsync doesn't write to a host's room.
  room->HasLostItems = isOwn && room->InteriorItems.size() < objects.size();
  co_return room;
}

Task<> CharacterRoomDataManager::CreateNewRoomAsync(Detail roomDetail, CancelToken token) {
  const String id = co_await NetworkClient->RequestGetNewCustomRoomId(
      roomDetail->Attribute, roomDetail->Name, ObjectsOf(*roomDetail), StyleOf(*roomDetail), token);
  // Only this call carries the light.
  co_await SetStyleAsync(id, roomDetail, RequestLevel::Block, token);
  // The list comes before the event, so that listeners find the new room in it.
  co_await GetRoomListAsync(token);
  _onCreateSucceedSubject.Publish();
}

// Sends all the furniture, then the style with the light. The event and the analytics follow only
// when both requests succeed, since a failed await leaves the method.
Task<> CharacterRoomDataManager::SaveRoomAsync(Detail roomDetail, RequestLevel level,
                                               CancelToken token) {
  co_await NetworkClient->RequestUpdateObject(roomDetail->RoomId, ObjectsOf(*roomDetail), level,
                                              token);
  co_await SetStyleAsync(roomDetail->RoomId, roomDetail, level, token);
  _onSaveSucceedSubject.Publish();
  AnalyticsEventSender::SendRoomEditHistory(roomDetail->RoomId);
}

Task<> CharacterRoomDataManager::SaveLightAsync(Detail roomDetail) {
  co_await NetworkClient->RequestSetLight(roomDetail->RoomId, roomDetail->LightIntensity,
                                          RequestLevel::Notice);
  _onSaveSucceedSubject.Publish();
  AnalyticsEventSender::SendRoomEditHistory(roomDetail->RoomId);
}

auto CharacterRoomDataManager::GetDefaultRoomDetailAsync(CancelToken token) -> Task<Detail> {
  const DefaultLayout layout = co_await DefaultLayout::LoadAsync(FirstLayout, token);
  const Detail room = EmptyRoom(layout.Number("RoomCategoryId"), layout.Number("FloorStyleId"),
                                layout.Number("WallStyleId"));
  room->Name = layout.Text("Name");
  room->Attribute = RoomAttribute(layout.Number("Attribute"));
  room->InteriorItems = layout.InteriorItems();
  // A saved piece is named by its inventory id, so one that has neither an owned copy nor an id
  // from the file can't be kept.
  std::erase_if(room->InteriorItems, [](const auto& item) { return item.ItemId.empty(); });
  co_return room;
}

Task<> CharacterRoomDataManager::DropLostItemsAsync(std::string roomId, CancelToken token) {
  const Detail room = co_await GetRoomDataAsync(roomId, token);
  // The detail already lacks the lost pieces, so writing it back as loaded is what removes them.
  if (room->HasLostItems) co_await SaveRoomAsync(room, RequestLevel::Block, token);
}

// What is gone gives way to that of a first room.
auto CharacterRoomDataManager::RoomInStyleAsync(MyroomGetStyleResponse style, CancelToken token)
    -> Task<Detail> {
  const Zorvan::MasterDataManager& master = *MasterDataManager;
  const MasterRoomCategory* category = master.RoomCategory->GetRecordById(style.RoomDataId);
  const MasterFloorStyle* floor = master.FloorStyle->GetRecordById(style.FloorStyleId);
  const MasterWallStyle* wall = master.WallStyle->GetRecordById(style.WallStyleId);
  if (category && floor && wall) {
    co_return EmptyRoom(style.RoomDataId, style.FloorStyleId, style.WallStyleId);
  }
  const DefaultLayout first = co_await DefaultLayout::LoadAsync(FirstLayout, token);
  const Detail room = EmptyRoom(
      KnownOr(category, style.RoomDataId, first.Number("RoomCategoryId"), "room category"),
      KnownOr(floor, style.FloorStyleId, first.Number("FloorStyleId"), "floor style"),
      KnownOr(wall, style.WallStyleId, first.Number("WallStyleId"), "wall style"));
  // The rows shown are substitutes, but the stored ids go back into the detail. If category 7 is
  // gone and the first room has 1, the room is built as 1 and still saved as 7.
  room->CategoryId = style.RoomDataId;
  room->FloorDetail.StyleId = style.FloorStyleId;
  room->WallDetail.StyleId = style.WallStyleId;
  co_return room;
}

// The category decides which wall and floor the room has, the styles only how they look.
// CategoryId becomes that of the row found, not the id asked for; RoomInStyleAsync puts the stored
// one back where it used a substitute.
auto CharacterRoomDataManager::EmptyRoom(std::int32_t categoryId, std::int32_t floorStyleId,
                                         std::int32_t wallStyleId) const -> Detail {
  const Zorvan::MasterDataManager& master = *MasterDataManager;
  const MasterRoomCategory* category = RowOrFirst(*master.RoomCategory, categoryId);
  if (!category) throw std::out_of_range("there are no rooms");

  const auto room = std::make_shared<CharacterRoomDetail>();
  room->MasterRoomCategory = category;
  room->CategoryId = category->Id;
  room->WallDetail.Wall = master.RoomWall->GetRecordById(category->WallId);
  room->FloorDetail.Floor = master.RoomFloor->GetRecordById(category->FloorId);
  room->SetWallStyle(RowOrFirst(*master.WallStyle, wallStyleId));
  room->SetFloorStyle(RowOrFirst(*master.FloorStyle, floorStyleId));
  room->LightIntensity = LightIntensityLevel::Max;
  return room;
}

Task<> CharacterRoomDataManager::SetStyleAsync(std::string roomId, Detail room, RequestLevel level,
                                               CancelToken token) {
  // StyleOf fills all three ids, so they can be dereferenced here without a check.
  const MyroomStyle style = StyleOf(*room);
  co_await NetworkClient->RequestSetStyle(roomId, *style.RoomDataId, *style.FloorStyleId,
                                          *style.WallStyleId, room->LightIntensity, level, token);
}

}  // namespace Zorvan
