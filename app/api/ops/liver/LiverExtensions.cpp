/*
 * Works out what the performers' records mean by looking up their ids in the master data. The ids
 * in a LiverLiveRoomSetRequest lead to a live room or a building, from which the name and the
 * world follow, the world by way of LiverPlace. A custom room is scanned fixture by fixture for a
 * shop or a roulette. Each lookup goes through MasterDataManager::Current() and nothing is kept
 * between calls, so results follow the master data of that moment.
 */
#include "app/api/ops/liver/LiverExtensions.h"

#include <stdexcept>

#include "app/api/ops/liver/LiverCustomRoomRecords.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverPlace.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/masterdata/controllers/MasterStreamItemController.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"

namespace Zorvan {

namespace {

// An NPC id without a record counts as selling nothing. The null test must stay in front, as npc
// is dereferenced for HasAIAction.
bool SellsThings(std::int32_t masterNpcId) {
  const MasterNpc* npc = MasterDataManager::Current().Npc->GetRecordById(masterNpcId);
  return npc && MasterNpcExtensions::HasAIAction(*npc, NPCActionType::OpenShop);
}

// Fills in a row with nothing but the area, so that LiverPlace's way from an area to its world is
// reused. Row and LiverPlace are gone when the function returns, so the pointer from GetWorld must
// not point into either.
const MasterWorld* WorldOfArea(std::int32_t masterAreaId) {
  return LiverPlace(LiverListRow{.MasterAreaId = masterAreaId}).GetWorld();
}

}  // namespace

LiverListRow ToLiverListRow(const LiverDetail& detail) {
  // Designated initializers must follow the order in which LiverListRow declares its fields.
  // Followers is dropped, so a detail turned into a row and back has lost its count.
  return {.CharacterId = detail.CharacterId,
          .CharacterName = detail.CharacterName,
          .IconPath = detail.IconPath,
          .MasterAreaId = detail.MasterAreaId,
          .BuildingArea = detail.BuildingArea,
          .IsStreaming = detail.IsStreaming,
          .StreamStartAt = detail.StreamStartAt,
          .RegisteredAt = detail.RegisteredAt};
}

// Followers is not set, so do not show it as a real count. A field added to both records has to be
// added to both conversions by hand.
LiverDetail ToLiverDetail(const LiverListRow& row) {
  return {.CharacterId = row.CharacterId,
          .CharacterName = row.CharacterName,
          .IconPath = row.IconPath,
          .MasterAreaId = row.MasterAreaId,
          .BuildingArea = row.BuildingArea,
          .IsStreaming = row.IsStreaming,
          .StreamStartAt = row.StreamStartAt,
          .RegisteredAt = row.RegisteredAt};
}

DateTime GetExpireAt(const LiverLiveRoomGetResponse& registration) {
  // ExpiredAt is a String in the record, so the time is parsed on each call and an unreadable one
  // first shows here.
  const std::optional<DateTime> time = DateTime::Parse(registration.ExpiredAt);
  if (!time) throw std::invalid_argument("the registration has no readable end");
  return *time;
}

const MasterLiveRoom* GetLiveRoom(const LiverLiveRoomSetRequest& request) {
  return MasterDataManager::Current().LiveRoom->GetRecordById(request.LiveRoomId);
}

const MasterBuilding* GetBuilding(const LiverLiveRoomSetRequest& request) {
  return MasterDataManager::Current().Building->GetRecordById(request.MasterBuildingId);
}

const MasterStreamRoomSetting* GetStreamRoomSetting(const LiverLiveRoomSetRequest& request) {
  return MasterDataManager::Current().StreamRoomSetting->GetRecordById(
      request.MasterStreamRoomSettingId);
}

std::string GetName(const LiverLiveRoomSetRequest& request) {
  // The live room wins when both ids find a record; the building is asked just when there is no
  // live room. With neither, the name is empty and nothing is thrown.
  if (const MasterLiveRoom* room = GetLiveRoom(request)) {
    return Localized(room->Name, room->NameEn);
  }
  const MasterBuilding* building = GetBuilding(request);
  return building ? Localized(building->Name, building->NameEn).Str() : std::string();
}

const MasterWorld* GetWorld(const LiverLiveRoomSetRequest& request) {
  if (const MasterLiveRoom* room = GetLiveRoom(request)) {
    // Unlike in GetName, finding the live room does not end the search: when its area has no
    // world, the code goes on to the building and its entrance area.
    if (const MasterWorld* world = WorldOfArea(room->LiveRoomAreaId)) return world;
  }
  const MasterBuilding* building = GetBuilding(request);
  return building ? WorldOfArea(building->EntranceAreaId) : nullptr;
}

// The flags start false and |= never clears them, so the order of the fixtures does not matter: a
// shop NPC followed by a roulette gives true for both, and an empty room gives false for both.
LiverCustomRoomProperties GetProperties(const LiverCustomRoom& room) {
  LiverCustomRoomProperties properties;
  for (const LiverCustomRoomStreamItem& fixture : room.StreamItems) {
    const MasterStreamItem* item =
        MasterDataManager::Current().StreamItem->GetRecordById(fixture.MasterStreamItemId);
    // A fixture without a master record is passed over, so it neither sets a flag nor stops the
    // scan.
    if (!item) continue;
    // The type is tested before Param1 is used, because Param1 is read as an NPC id for NPC
    // fixtures alone.
    properties.HasShop |= item->Type == EnumStreamItemType::NPC && SellsThings(item->Param1);
    properties.HasRoulette |= item->Type == EnumStreamItemType::ROULETTE;
  }
  return properties;
}

}  // namespace Zorvan
