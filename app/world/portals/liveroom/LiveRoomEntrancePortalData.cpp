/*
 * Decides when the way into a live room is open, what it shows and where it leads. Refresh derives
 * state and texts from the agenda and the last server record, and FeedAreaLiveRoomData replaces
 * that record and refreshes. The target starts as the plain room, and BuildWarpParamAsync settles
 * it again for each warp, by asking whether the performer has a room of her own.
 */
#include "app/world/portals/liveroom/LiveRoomEntrancePortalData.h"

#include <algorithm>

#include "app/api/facade/NetworkClientArea.h"
#include "app/core/Constants.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/world/areas/CustomRooms.h"
#include "app/world/areas/scenes/IndoorScene.h"
#include "app/world/portals/PortalTextUtil.h"

namespace Zorvan {

using Room = MasterLiveRoomExtensions;

LiveRoomEntrancePortalData::LiveRoomEntrancePortalData(const Zorvan::MasterLiveRoom* room)
    : LiveRoomPortalData(room), _agenda(Room::Agenda(*room)) {
  DestinationMasterArea = Room::GetLiveRoomArea(*room);
  // Gives the door a target early, as Refresh allows no warp while TargetSceneParam is null.
  LeadToPlainRoom();
}

void LiveRoomEntrancePortalData::LeadToPlainRoom() {
  InitWarpData(MasterLiveRoom->LiveRoomAreaId,
               Room::EntrancePortalDestinationSpawnPoint(*MasterLiveRoom));
}

// A performer may have brought a room of her own, and sees her visitors there. She may have come
// after the last news.
Task<> LiveRoomEntrancePortalData::BuildWarpParamAsync(CancelToken token) {
  const auto rooms = co_await NetworkClientArea::Current().RequestAreaLiverRoomGetAsync(
      {MasterLiveRoom->LiveRoomAreaId}, RequestLevel::Silent, token);
  // No record counts the same as a record with an empty room id: both lead to the plain room.
  const std::string ownRoom = rooms.empty() ? "" : rooms[0].LiverCustomRoomId.Str();
  // Set anew, because an earlier call may have left a performer's own room as the target.
  if (ownRoom.empty()) co_return LeadToPlainRoom();
  const CustomRooms::Detail room = co_await CustomRooms::LoadAsync(ownRoom, token);
  SetTarget(WarpTarget{SceneNameOf<IndoorScene>(),
                       std::make_shared<IndoorScene::SceneParams>(
                           *DestinationMasterArea, CustomRooms::SpawnPointOf(room), room)});
}

Vector3 LiveRoomEntrancePortalData::Position() const {
  return Room::EntrancePortalWorldPosition(*MasterLiveRoom);
}

Quaternion LiveRoomEntrancePortalData::Rotation() const {
  return Room::EntrancePortalWorldRotation(*MasterLiveRoom);
}

float LiveRoomEntrancePortalData::PortalRadius() const {
  return MasterLiveRoom->EntrancePortalRadius / Constants::MasterDataUnit;
}

std::string LiveRoomEntrancePortalData::PortalAssetId() const {
  return MasterLiveRoom->EntrancePortalAssetId;
}

void LiveRoomEntrancePortalData::FeedAreaLiveRoomData(const List<AreaLiveRoomData>& list) {
  const auto found =
      std::ranges::find(list, MasterLiveRoom->LiveRoomAreaId, &AreaLiveRoomData::MasterAreaId);
  // An area missing from the list drops the old record, so its texts do not linger.
  _areaLiveRoomData = found == list.end() ? Box<AreaLiveRoomData>() : *found;
  Refresh();
}

void LiveRoomEntrancePortalData::Refresh() {
  const Course* course = _agenda.TryGetHoldingSoonCourse();
  const bool isHolding = course && course->IsHolding();
  const bool isOpen = isHolding && course->IsOpen();
  CanBeginWarp = isOpen && TargetSceneParam;
  // Held and open gives Open, held but not open gives Close, and no course or one still to come
  // gives Hidden.
  PortalState.Set(isOpen ? State::Open : isHolding ? State::Close : State::Hidden);
  // Without a server record an open door shows the room's own name, and a door that closes loses
  // the performer's texts.
  isOpen&& _areaLiveRoomData ? ApplyServerRecord() : Reset();
}

void LiveRoomEntrancePortalData::ApplyServerRecord() {
  PortalLabel.Set(PortalTextUtil::InsertLineBreak(_areaLiveRoomData->PortalText));
  UserName.Set(_areaLiveRoomData->LiverCharacterName);
  PosterImageUrl.Set(_areaLiveRoomData->SignboardImagePath);
  IsStreaming.Set(_areaLiveRoomData->IsStreaming);
}

void LiveRoomEntrancePortalData::Reset() {
  PortalLabel.Set(Room::LocalizedName(*MasterLiveRoom));
  UserName.Set("");
  PosterImageUrl.Set("");
  IsStreaming.Set(false);
}

}  // namespace Zorvan
