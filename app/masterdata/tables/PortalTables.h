#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Positions, sizes and radii are in thousandths of a world unit, angles in thousandths of a degree,
// unless a record says otherwise.

NUMBER_ENUM(EnumAreaPortalType, (DEFAULT, 1), (SELECT_PORTAL, 2), (KEYWORD_PORTAL, 3),
            (TICKET_PORTAL, 4));

// Avatars appear anywhere in a box of the given range around the point, turned with the view.
struct MasterSpawnPoint {
  RECORD(MasterSpawnPoint,
         (int32_t, Id), (int32_t, GroupId), (int32_t, X), (int32_t, Y), (int32_t, Z),
         (int32_t, ViewX), (int32_t, ViewY), (int32_t, ViewZ), (int32_t, RangeX), (int32_t, RangeY),
         (int32_t, RangeZ));
};

// Param1 is the group of a select portal's choices, or a ticket portal's ticket item.
struct MasterAreaPortal {
  RECORD(MasterAreaPortal,
         (int32_t, Id, Required), (String, Name), (String, NameEn), (int32_t, GroupId, Required),
         (int32_t, X, Required), (int32_t, Y, Required), (int32_t, Z, Required),
         (int32_t, RotationX, Required), (int32_t, RotationY, Required),
         (int32_t, RotationZ, Required), (int32_t, Radius, Required),
         (int32_t, SpawnPointId, Required), (String, DestinationAreaName, Required),
         (String, DestinationAreaNameEn), (String, AssetId), (DateTime, StartAt, Required),
         (DateTime, EndAt, Required), (String, VisualAssetId), (DateTime, VisualStartAt, Required),
         (DateTime, VisualEndAt, Required), (EnumAreaPortalType, PortalType, Required),
         (int32_t, Param1, Required));
};

// One choice of a select portal. FloorAreaId lists area ids, joined by commas.
struct MasterAreaPortalSpawnPointGroup {
  RECORD(MasterAreaPortalSpawnPointGroup,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (String, Name, Required),
         (String, NameEn), (int32_t, Priority, Required), (int32_t, SpawnPoint, Required),
         (String, FloorAreaId));
};

struct MasterZonePortal {
  RECORD(MasterZonePortal,
         (int32_t, Id), (int32_t, GroupId), (int32_t, X), (int32_t, Y), (int32_t, Z),
         (int32_t, RotationX), (int32_t, RotationY), (int32_t, RotationZ), (int32_t, RangeX),
         (int32_t, RangeY), (int32_t, RangeZ), (int32_t, SpawnPointId), (DateTime, StartAt),
         (DateTime, EndAt));
};

// Type 1 is listed among the city's places, 2 among the recommendations.
struct MasterTransportMenu {
  RECORD(MasterTransportMenu,
         (int32_t, Id, Required), (int32_t, WorldId, Required), (int32_t, LiveId, Required),
         (int32_t, Type, Required), (String, AssetId, Required), (String, AssetIdEn),
         (int32_t, SpawnPointId, Required), (int32_t, Priority, Required),
         (DateTime, OpenAt, Required), (DateTime, CloseAt, Required));
};

// Type 1 asks for the item Value1.
struct MasterRoomWarpCondition {
  RECORD(MasterRoomWarpCondition,
         (int32_t, Id), (int32_t, GroupId), (int32_t, SpawnPointId), (int32_t, Type),
         (int32_t, Value1));
};

struct MasterRoomWarpGate {
  RECORD(MasterRoomWarpGate,
         (int32_t, Id), (int32_t, GroupId), (int32_t, X), (int32_t, Y), (int32_t, Z),
         (std::optional<int32_t>, RotationX), (std::optional<int32_t>, RotationY),
         (std::optional<int32_t>, RotationZ), (int32_t, Radius), (DateTime, StartAt),
         (DateTime, EndAt), (String, VisualAssetId), (DateTime, VisualStartAt),
         (DateTime, VisualEndAt), (int32_t, RoomWarpConditionsGroupId), (DateTime, PassageStartAt),
         (DateTime, PassageEndAt));
};

}  // namespace Zorvan
