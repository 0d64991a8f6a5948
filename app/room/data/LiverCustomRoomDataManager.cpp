/*
 * Loads, creates and saves a performer's own streaming rooms and watches one for changes made
 * elsewhere. Server rooms become details in ToLiverCustomRoomDetail, which starts from EmptyRoom;
 * GetRoomObjects, GetStreamItems and CustomStyleOf turn a detail back into records. A room is sent
 * as a whole, with furniture, style and light in one request. GetRoomListAsync fills _roomInfoList
 * and SaveRoomAsync keeps its names in step, while the polling and GetAllCustomRoomAreaStyleAsync
 * leave it alone.
 */
#include "app/room/data/LiverCustomRoomDataManager.h"

#include <algorithm>

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/liver/LiverCustomRoomRecords.h"
#include "app/api/ops/liver/LiverExtensions.h"
#include "app/api/ops/myroom/Placement.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterFloorStyleController.h"
#include "app/masterdata/controllers/MasterLiverRoomCustomizeSettingController.h"
#include "app/masterdata/controllers/MasterStreamItemController.h"
#include "app/masterdata/controllers/MasterWallStyleController.h"
#include "app/room/data/DefaultLayout.h"
#include "app/room/data/LiveAreaStyleItemData.h"
#include "app/room/data/RowOrFirst.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr int CustomRoomsAtOnce = 10;
constexpr double PollSeconds = 120;

std::vector<LiverCustomRoomObject> GetRoomObjects(const LiverCustomRoomDetail& room) {
  std::vector<LiverCustomRoomObject> objects;
  for (const InteriorItemData& item : room.InteriorItems) {
    objects.push_back({.ItemId = item.ItemId,
                       .MasterItemId = item.MasterItemId,
                       .Position = ToPosition<LiverCustomRoomPosition>(item.Position),
                       .Rotation = ToRotation<LiverCustomRoomRotation>(item.Rotation)});
  }
  return objects;
}

std::vector<LiverCustomRoomStreamItem> GetStreamItems(const LiverCustomRoomDetail& room) {
  std::vector<LiverCustomRoomStreamItem> items;
  for (const StreamItemData& item : room.StreamItems) {
    items.push_back({.MasterStreamItemId = item.MasterItemId,
                     .Position = ToPosition<LiverCustomRoomPosition>(item.Position),
                     .Rotation = ToRotation<LiverCustomRoomRotation>(item.Rotation)});
  }
  return items;
}

// A style id of 0 is left out of the record rather than sent. ToLiverCustomRoomDetail likewise
// sets a style only when the record has one, so saving doesn't turn an unset style into a chosen
// one.
LiverCustomRoomStyle CustomStyleOf(const LiverCustomRoomDetail& room) {
  LiverCustomRoomStyle style{.LightIntensity = static_cast<std::int32_t>(room.LightIntensity)};
  if (room.FloorDetail.StyleId) style.MasterFloorStyleId = room.FloorDetail.StyleId;
  if (room.WallDetail.StyleId) style.MasterWallStyleId = room.WallDetail.StyleId;
  return style;
}

}  // namespace

Task<> LiverCustomRoomDataManager::GetRoomListAsync(CancelToken token) {
  const auto rows =
      co_await NetworkClient->RequestLiverCustomRoomGetList(0, CustomRoomsAtOnce, token);
  _roomInfoList = std::vector<RoomInfo>(rows.begin(), rows.end());
  // The first row counts as the active room; attributes aren't looked at here.
  ActiveRoomId = _roomInfoList.empty() ? "" : _roomInfoList.front().CustomRoomId;
}

Task<> LiverCustomRoomDataManager::DeleteRoomAsync(std::string, CancelToken) {
  // No request is sent, and the caller sees a cancelled task.
  return Task<>::FromCanceled();
}

auto LiverCustomRoomDataManager::GetRoomDataAsync(std::string roomId, CancelToken token)
    -> Task<Detail> {
  const Box<LiverCustomRoom> room =
      co_await NetworkClient->RequestLiverCustomRoomGet(roomId, RequestLevel::Block, false, token);
  co_return ToLiverCustomRoomDetail(*room);
}

Task<> LiverCustomRoomDataManager::CreateNewRoomAsync(Detail roomDetail, CancelToken token) {
  co_await NetworkClient->RequestLiverCustomRoomCreate(
      roomDetail->Name, roomDetail->SettingId, GetRoomObjects(*roomDetail),
      GetStreamItems(*roomDetail), CustomStyleOf(*roomDetail), token);
  // Fetched before the event, so that listeners see the new room in the list.
  co_await GetRoomListAsync(token);
  _onCreateSucceedSubject.Publish();
}

Task<> LiverCustomRoomDataManager::SaveRoomAsync(Detail roomDetail, RequestLevel,
                                                 CancelToken token) {
  co_await NetworkClient->RequestLiverCustomRoomUpdate(
      roomDetail->RoomId, roomDetail->Name, roomDetail->SettingId, GetRoomObjects(*roomDetail),
      GetStreamItems(*roomDetail), CustomStyleOf(*roomDetail), token);
  // The list may be opened again before the editor is.
  const auto row = std::ranges::find(_roomInfoList, roomDetail->RoomId, &RoomInfo::CustomRoomId);
  // Corrects the name in place, which spares fetching the list again; a room that isn't listed is
  // not added.
  if (row != _roomInfoList.end()) row->Name = roomDetail->Name;
}

auto LiverCustomRoomDataManager::GetDefaultRoomDetailAsync(CancelToken token) -> Task<Detail> {
  const DefaultLayout layout =
      co_await DefaultLayout::LoadAsync("Room/DefaultLiverCustomLayout.json", token);
  // The file picks the setting, and the setting's row gives the wall and floor styles; the file
  // itself has no say in them.
  const Detail room = EmptyRoom(layout.Number("LiverRoomCustomizeSettingId"));
  room->SetWallStyle(RowOrFirst(*MasterDataManager->WallStyle, room->Setting->WallId));
  room->SetFloorStyle(RowOrFirst(*MasterDataManager->FloorStyle, room->Setting->FloorId));
  room->LightIntensity = LightIntensityLevel::Max;
  room->InteriorItems = layout.InteriorItems();
  room->StreamItems = layout.StreamItems();
  co_return room;
}

auto LiverCustomRoomDataManager::FindUpdateAsync(
    std::shared_ptr<const LiverCustomRoomDetail> detail, CancelToken token) -> Task<Detail> {
  const Box<LiverCustomRoom> room = co_await OrNone(
      NetworkClient->RequestLiverCustomRoomGet(detail->RoomId, RequestLevel::Silent, true, token),
      token);
  // A cancel must end the wait and not be read as an empty answer.
  token.ThrowIfCanceled();
  // Has to be strictly later: an equal time is the state the caller already has. A null result
  // thus means either no change or a failed question.
  const bool isNewer = room && room->UpdatedAt > detail->UpdatedAt;
  co_return isNewer ? ToLiverCustomRoomDetail(*room) : nullptr;
}

auto LiverCustomRoomDataManager::WaitForUpdateAsync(
    std::shared_ptr<const LiverCustomRoomDetail> detail, CancelToken token) -> Task<Detail> {
  // Asks at once and then after each pause of 120 seconds, comparing with the same detail
  // throughout. The loop ends only with a newer room or by a throw, such as that of a cancelled
  // token.
  while (true) {
    token.ThrowIfCanceled();
    // A question that fails is asked again with the next.
    if (const Detail newer = co_await FindUpdateAsync(detail, token)) co_return newer;
    co_await Delay(PollSeconds, token);
  }
}

Task<std::vector<std::shared_ptr<LiveAreaStyleItemData>>>
LiverCustomRoomDataManager::GetAllCustomRoomAreaStyleAsync(CancelToken token) {
  const auto rows =
      co_await NetworkClient->RequestLiverCustomRoomGetList(0, CustomRoomsAtOnce, token);
  std::vector<Task<std::shared_ptr<LiveAreaStyleItemData>>> styles;
  // The shop and roulette flags are worked out from the full room, so each row gets a request of
  // its own and WhenAll gathers the results.
  for (const auto& row : rows) styles.push_back(GetRoomAsync(RoomInfo(row), token));
  co_return co_await WhenAll(std::move(styles));
}

// The row is taken by value, because the caller's temporary is gone by the time this coroutine
// resumes.
Task<std::shared_ptr<LiveAreaStyleItemData>> LiverCustomRoomDataManager::GetRoomAsync(
    RoomInfo row, CancelToken token) {
  const Box<LiverCustomRoom> room = co_await NetworkClient->RequestLiverCustomRoomGet(
      row.CustomRoomId, RequestLevel::Block, false, token);
  const LiverCustomRoomProperties properties = GetProperties(*room);
  co_return std::make_shared<LiveAreaStyleItemData>(row, properties.HasShop,
                                                    properties.HasRoulette);
}

auto LiverCustomRoomDataManager::ToLiverCustomRoomDetail(const LiverCustomRoom& room) const
    -> Detail {
  const Zorvan::MasterDataManager& master = *MasterDataManager;
  const Detail detail = EmptyRoom(room.MasterLiverRoomCustomizeSettingId);
  // EmptyRoom may have fallen back to another setting and noted its id. The server's id replaces
  // it, so that the next save doesn't change the room's setting.
  detail->SettingId = room.MasterLiverRoomCustomizeSettingId;
  detail->Name = room.Name.Str();
  detail->RoomId = room.Id.Str();
  detail->Attribute = RoomAttribute::Active;
  detail->CreatedAt = room.CreatedAt;
  detail->UpdatedAt = room.UpdatedAt;

  const LiverCustomRoomStyle& style = *room.Style;
  detail->LightIntensity = LightIntensityLevel(style.LightIntensity.value_or(0));
  if (style.MasterWallStyleId) {
    const MasterWallStyle* wall = master.WallStyle->GetRecordById(*style.MasterWallStyleId);
    // A retired style is shown as the setting's wall, yet its id stays in the detail. If style 30
    // is gone and the setting has 4, the wall looks like 4 and is saved as 30. The floor below
    // follows the same rule.
    detail->SetWallStyle(wall ? wall : RowOrFirst(*master.WallStyle, detail->Setting->WallId));
    detail->WallDetail.StyleId = *style.MasterWallStyleId;
  }
  if (style.MasterFloorStyleId) {
    const MasterFloorStyle* floor = master.FloorStyle->GetRecordById(*style.MasterFloorStyleId);
    detail->SetFloorStyle(floor ? floor : RowOrFirst(*master.FloorStyle, detail->Setting->FloorId));
    detail->FloorDetail.StyleId = *style.MasterFloorStyleId;
  }

  for (const LiverCustomRoomObject& object : room.Objects) {
    detail->InteriorItems.emplace_back(object.MasterItemId, object.ItemId.Str(),
                                       ToVector(*object.Position), ToQuaternion(*object.Rotation),
                                       object.GiftedItemInfo);
  }
  for (const LiverCustomRoomStreamItem& item : room.StreamItems) {
    const MasterStreamItem* row = master.StreamItem->GetRecordById(item.MasterStreamItemId);
    // Whether a stream item is open can change with time, so two loads of the same record may give
    // different lists.
    if (!row || !OpenTermExtension::IsOpen(*row)) continue;
    detail->StreamItems.emplace_back(*row, ToVector(*item.Position), ToQuaternion(*item.Rotation));
  }
  return detail;
}

// Fills in the setting and its id only; wall, floor, light and furniture are up to the caller. The
// id is that of the row found, which may differ from the one asked for.
auto LiverCustomRoomDataManager::EmptyRoom(std::int32_t settingId) const -> Detail {
  const auto room = std::make_shared<LiverCustomRoomDetail>();
  room->Setting = RowOrFirst(*MasterDataManager->LiverRoomCustomizeSetting, settingId);
  if (!room->Setting) throw std::out_of_range("no room setting " + std::to_string(settingId));
  room->SettingId = room->Setting->Id;
  return room;
}

}  // namespace Zorvan
