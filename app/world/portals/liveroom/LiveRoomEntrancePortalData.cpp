#include "app/world/portals/liveroom/LiveRoomEntrancePortalData.h"

#include <algorithm>

#include "app/core/Constants.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/world/portals/PortalTextUtil.h"

namespace Zorvan {

using Room = MasterLiveRoomExtensions;

LiveRoomEntrancePortalData::LiveRoomEntrancePortalData(const Zorvan::MasterLiveRoom* room)
    : LiveRoomPortalData(room), _agenda(Room::Agenda(*room)) {
  DestinationMasterArea = Room::GetLiveRoomArea(*room);
  InitWarpData(room->LiveRoomAreaId, Room::EntrancePortalDestinationSpawnPoint(*room));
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
  _areaLiveRoomData = found == list.end() ? Box<AreaLiveRoomData>() : *found;
  Refresh();
}

void LiveRoomEntrancePortalData::Refresh() {
  const Course* course = _agenda.TryGetHoldingSoonCourse();
  const bool isHolding = course && course->IsHolding();
  const bool isOpen = isHolding && course->IsOpen();
  CanBeginWarp = isOpen && TargetSceneParam;
  PortalState.Set(isOpen ? State::Open : isHolding ? State::Close : State::Hidden);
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
