#pragma once

#include <string>

#include "engine/time/DateTime.h"

namespace Zorvan {

struct LiverCustomRoom;
struct LiverDetail;
struct LiverListRow;
struct LiverLiveRoomGetResponse;
struct LiverLiveRoomSetRequest;
struct MasterBuilding;
struct MasterLiveRoom;
struct MasterStreamRoomSetting;
struct MasterWorld;

// What the performers' records mean, partly by the master data. LiverPlace.h tells where they are.

LiverListRow ToLiverListRow(const LiverDetail& detail);
// A row does not tell the followers.
LiverDetail ToLiverDetail(const LiverListRow& row);

// Until when the registration holds, in the device's time. Throws std::invalid_argument when there is
// no readable time.
DateTime GetExpireAt(const LiverLiveRoomGetResponse& registration);

// What a performer wants to register; none where the master data does not know it.
const MasterLiveRoom* GetLiveRoom(const LiverLiveRoomSetRequest& request);
const MasterBuilding* GetBuilding(const LiverLiveRoomSetRequest& request);
const MasterStreamRoomSetting* GetStreamRoomSetting(const LiverLiveRoomSetRequest& request);
// Of the live room or the building.
std::string GetName(const LiverLiveRoomSetRequest& request);
const MasterWorld* GetWorld(const LiverLiveRoomSetRequest& request);

struct LiverCustomRoomProperties {
  bool HasShop = false;
  bool HasRoulette = false;
};
// By the fixtures that stand in the room, also when their time is over.
LiverCustomRoomProperties GetProperties(const LiverCustomRoom& room);

}  // namespace Zorvan
