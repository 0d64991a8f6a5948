#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Positions, sizes and radii are in thousandths of a world unit, angles in thousandths of a degree,
// unless a record says otherwise.

// The exit is in thousandths, though its columns are not whole numbers.
struct MasterRiddleRoomEvent {
  RECORD(MasterRiddleRoomEvent,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn),
         (int32_t, GameContextId, Required), (bool, CanPlayCleared, Required),
         (int32_t, LimitPlayNum, Required), (int32_t, RewardItemsGroupId, Required),
         (int32_t, RiddleEventOpenSpanId, Required), (int32_t, AreaPortalId, Required),
         (int32_t, ExitAreaId, Required), (float, ExitSpawnPointX, Required),
         (float, ExitSpawnPointY, Required), (float, ExitSpawnPointZ, Required),
         (float, ExitSpawnPointRotationX, Required), (float, ExitSpawnPointRotationY, Required),
         (float, ExitSpawnPointRotationZ, Required), (String, TutorialMovieAssetId, Required),
         (String, EndMovieAssetId, Required), (int32_t, RiddleRoomTipGroupId, Required),
         (String, ClearMessage, Required), (String, FailMessage, Required),
         (String, ClearMessageEn), (String, FailMessageEn));
};

struct MasterRiddleRoomEventReward {
  RECORD(MasterRiddleRoomEventReward,
         (int32_t, Id), (int32_t, GroupId), (int32_t, ItemId), (int32_t, Count));
};

struct MasterRiddleRoomOpenSpan {
  RECORD(MasterRiddleRoomOpenSpan, (int32_t, Id), (DateTime, StartAt), (DateTime, EndAt));
};

struct MasterRiddleRoomTip {
  RECORD(MasterRiddleRoomTip,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (int32_t, Count, Required),
         (int32_t, Priority, Required), (String, AssetId, Required), (String, Text, Required),
         (String, AssetIdEn), (String, TextEn), (DateTime, OpenAt, Required),
         (DateTime, CloseAt, Required));
};

}  // namespace Zorvan
