/*
 * Describes buildings, their floors, their opening times and the layout of their entrance floors.
 * A building row carries its own entrance portal and exit spawn point, and reaches the other three
 * tables through group ids that correspond to their GroupId columns. Several rows can share a
 * GroupId, so such a lookup yields a set and not one row. Places are stored as integers and need
 * scaling before they are used in the world.
 */
#pragma once

#include <array>

#include "engine/record/Record.h"

namespace Zorvan {

// Positions, sizes and radii are in thousandths of a world unit, angles in thousandths of a degree,
// unless a record says otherwise.

NUMBER_ENUM(EnumBuildingSettingType, (DEFAULT, 1), (LIMITED_TIME, 2));

// Voice distances are whole units. The portal asset "null" leaves the portal without graphics.
struct MasterBuilding {
  // By the scales above, EntrancePortalX 1500 is 1.5 units and EntrancePortalRotationY 90000 is 90
  // degrees, but VoiceMinDistance 5 is 5 units and must not be divided. BuildingFloorGroupId may
  // be empty, so check it before looking for floors.
  RECORD(MasterBuilding,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn),
         (int32_t, EntranceAreaId, Required), (int32_t, EntrancePortalX, Required),
         (int32_t, EntrancePortalY, Required), (int32_t, EntrancePortalZ, Required),
         (int32_t, EntrancePortalRotationX, Required), (int32_t, EntrancePortalRotationY, Required),
         (int32_t, EntrancePortalRotationZ, Required), (String, EntrancePortalAssetId, Required),
         (String, EntrancePortalText, Required), (int32_t, EntrancePortalRadius, Required),
         (int32_t, ExitSpawnPointX, Required), (int32_t, ExitSpawnPointY, Required),
         (int32_t, ExitSpawnPointZ, Required), (int32_t, ExitSpawnPointRotationX, Required),
         (int32_t, ExitSpawnPointRotationY, Required), (int32_t, ExitSpawnPointRotationZ, Required),
         (std::optional<int32_t>, BuildingFloorGroupId),
         (int32_t, BuildingOpenSpanGroupId, Required), (std::optional<int32_t>, BuildingSettingId),
         (int32_t, BuildingSettingGroupId, Required), (int32_t, ParticipaintLimit, Required),
         (bool, LandscapeViewAllowed, Required), (bool, TextChatAllowed, Required),
         (int32_t, AreaMotionGroupId, Required), (String, AreaMotionButtonAssetId),
         (int32_t, VoiceMinDistance, Required), (int32_t, VoiceMaxDistance, Required),
         (bool, UiCameraAllowed, Required));
};

// Each floor has a portal and a separate spawn point, both in the same thousandths:
// FloorPortalRadius 2500 is 2.5 units. FloorContainsAreaIds holds its ids in one string, which a
// reader has to split.
struct MasterBuildingFloor {
  RECORD(MasterBuildingFloor,
         (int32_t, Id), (int32_t, GroupId), (String, Name), (int32_t, Priority),
         (int32_t, FloorAreaId), (int32_t, FloorPortalX), (int32_t, FloorPortalY),
         (int32_t, FloorPortalZ), (int32_t, FloorPortalRotationX), (int32_t, FloorPortalRotationY),
         (int32_t, FloorPortalRotationZ), (String, FloorPortalAssetId), (String, FloorPortalText),
         (int32_t, FloorPortalRadius), (int32_t, FloorSpawnPointX), (int32_t, FloorSpawnPointY),
         (int32_t, FloorSpawnPointZ), (int32_t, FloorSpawnPointRotationX),
         (int32_t, FloorSpawnPointRotationY), (int32_t, FloorSpawnPointRotationZ),
         (String, FloorContainsAreaIds));
};

// The entrance shows from AppearAt to DisappearAt and lets visitors in from OpenAt to CloseAt.
struct MasterBuildingOpenSpan {
  // The times are meant to run AppearAt, OpenAt, CloseAt, DisappearAt, though the record does not
  // enforce it. With 10:00, 12:00, 18:00 and 20:00, a visitor at 11:00 or 19:00 sees the entrance
  // but cannot enter.
  RECORD(MasterBuildingOpenSpan,
         (int32_t, Id), (int32_t, GroupId), (DateTime, AppearAt), (DateTime, OpenAt),
         (DateTime, CloseAt), (DateTime, DisappearAt));
};

// The entrance floor of a building; slot n of the numbered columns belongs to stream room n.
struct MasterBuildingSetting {
  // The numbered columns do not stand together in the row, so use the list methods below instead
  // of relying on their position. SettingType may be empty, which is neither DEFAULT nor
  // LIMITED_TIME.
  RECORD(MasterBuildingSetting,
         (int32_t, Id), (std::optional<EnumBuildingSettingType>, SettingType),
         (String, EntranceAssetId), (int32_t, EntranceSpawnPointsId),
         (int32_t, EntranceAreaPortal1), (int32_t, EntranceAreaPortal2),
         (int32_t, EntranceAreaPortal3), (int32_t, EntranceAreaPortal4),
         (int32_t, EntranceAreaPortal5), (int32_t, EntranceAreaPortal6), (int32_t, BgmId),
         (int32_t, AmbientId), (int32_t, SignboardNpcId1), (int32_t, SignboardNpcId2),
         (int32_t, SignboardNpcId3), (int32_t, SignboardNpcId4), (int32_t, SignboardNpcId5),
         (int32_t, SignboardNpcId6), (int32_t, ExitAreaPortalId), (DateTime, OpenAt),
         (DateTime, CloseAt), (int32_t, ExitSpawnPointId1), (int32_t, ExitSpawnPointId2),
         (int32_t, ExitSpawnPointId3), (int32_t, ExitSpawnPointId4), (int32_t, ExitSpawnPointId5),
         (int32_t, ExitSpawnPointId6), (int32_t, GroupId), (int32_t, RecommendDisplayGroupId));

  // The numbered columns as lists of six, empty slots included.
  std::array<int32_t, 6> EntranceAreaPortalIds() const {
    // The array is zero-based while the columns and rooms count from 1: room 3 is at index 2.
    // Empty slots are kept because dropping one would shift the later rooms. A value left out of
    // this list would compile and become 0 at the end.
    return {EntranceAreaPortal1, EntranceAreaPortal2, EntranceAreaPortal3,
            EntranceAreaPortal4, EntranceAreaPortal5, EntranceAreaPortal6};
  }
  // An index means the same room here as in EntranceAreaPortalIds and ExitSpawnPointIds, so the
  // three lists can be walked together.
  std::array<int32_t, 6> SignboardNpcIds() const {
    return {SignboardNpcId1, SignboardNpcId2, SignboardNpcId3,
            SignboardNpcId4, SignboardNpcId5, SignboardNpcId6};
  }
  // Like the other two lists, this is a fresh copy: changing it does not change the row, and it
  // stays valid after the row is gone.
  std::array<int32_t, 6> ExitSpawnPointIds() const {
    return {ExitSpawnPointId1, ExitSpawnPointId2, ExitSpawnPointId3,
            ExitSpawnPointId4, ExitSpawnPointId5, ExitSpawnPointId6};
  }
};

}  // namespace Zorvan
