/*
 * Holds the row types for live rooms and their opening times, and for the ranks and events of
 * livers. A room reaches its opening times through LiveRoomOpenSpanGroupId, which several spans
 * can share. A rank reaches its rooms in two steps, through rows that pair a group with one room
 * each.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Positions, sizes and radii are in thousandths of a world unit, angles in thousandths of a degree,
// unless a record says otherwise.

struct MasterLiveRoom {
  // With the units above, an EnterSpawnPointX of 1500 is 1.5 world units and a RotationY of 90000
  // is 90 degrees. The entrance portal names its own area in EntrancePortalAreaId, while the exit
  // portal has no area column. CanRegisterFlag is optional, so unset stays distinct from 0.
  RECORD(MasterLiveRoom,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn),
         (int32_t, LiveRoomAreaId, Required), (int32_t, NpcId, Required),
         (int32_t, LiveRoomOpenSpanGroupId, Required), (std::optional<int32_t>, CanRegisterFlag),
         (int32_t, EnterSpawnPointX, Required), (int32_t, EnterSpawnPointY, Required),
         (int32_t, EnterSpawnPointZ, Required), (int32_t, EnterSpawnPointRotationX, Required),
         (int32_t, EnterSpawnPointRotationY, Required),
         (int32_t, EnterSpawnPointRotationZ, Required), (int32_t, ExitSpawnPointX, Required),
         (int32_t, ExitSpawnPointY, Required), (int32_t, ExitSpawnPointZ, Required),
         (int32_t, ExitSpawnPointRotationX, Required), (int32_t, ExitSpawnPointRotationY, Required),
         (int32_t, ExitSpawnPointRotationZ, Required), (int32_t, EntrancePortalAreaId, Required),
         (int32_t, EntrancePortalX, Required), (int32_t, EntrancePortalY, Required),
         (int32_t, EntrancePortalZ, Required), (int32_t, EntrancePortalRotationX, Required),
         (int32_t, EntrancePortalRotationY, Required), (int32_t, EntrancePortalRotationZ, Required),
         (String, EntrancePortalAssetId, Required), (float, EntrancePortalRadius, Required),
         (String, ExitPortalAssetId, Required), (float, ExitPortalRadius, Required),
         (String, ExitPortalText, Required), (String, ExitPortalTextEn),
         (int32_t, ExitPortalX, Required), (int32_t, ExitPortalY, Required),
         (int32_t, ExitPortalZ, Required), (int32_t, ExitPortalRotationX, Required),
         (int32_t, ExitPortalRotationY, Required), (int32_t, ExitPortalRotationZ, Required),
         (int32_t, StreamRoomSettingId, Required));
};

struct MasterLiveRoomOpenSpan {
  // Appearing and opening are separate times, as are closing and disappearing, so a room can be
  // visible while closed: appearing at 10:00 and opening at 12:00 leaves two such hours. The type
  // does not enforce the order of the four.
  RECORD(MasterLiveRoomOpenSpan,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (DateTime, AppearAt, Required),
         (DateTime, OpenAt, Required), (DateTime, CloseAt, Required),
         (DateTime, DisappearAt, Required));
};

struct MasterLiverRank {
  RECORD(MasterLiverRank, (int32_t, Id), (String, Name), (int32_t, LiverRankRoomGroupId));
};

struct MasterLiverRankRoomGroup {
  // One row adds one room to a group. Ranks with the same LiverRankRoomGroupId share the whole
  // set, so a change here affects all of them.
  RECORD(MasterLiverRankRoomGroup, (int32_t, Id), (int32_t, GroupId), (int32_t, LiveRoomId));
};

struct MasterLiverEvent {
  // Only CloseAt is optional, so an event can have a start without an end.
  RECORD(MasterLiverEvent,
         (int32_t, Id), (String, Name), (DateTime, OpenAt), (std::optional<DateTime>, CloseAt),
         (String, AssetId));
};

}  // namespace Zorvan
