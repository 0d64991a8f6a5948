/*
 * Declares the row types for worlds, areas and what an area loads: assets, sounds, motions and
 * loading screens. An area points to its world by WorldId and to its surroundings mostly by group
 * ids, which match the GroupId column of the other tables. The rows are plain data, and the
 * controllers do the joining and the term checks.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Rows store these numbers, so a new type needs an unused number and existing ones must not be
// renumbered.
NUMBER_ENUM(EnumAreaType, (CITY, 1), (LIVE, 2), (WAITING_ROOM, 3), (GALLERY, 4), (BACK_STAGE, 5),
            (MEET_AND_GREET, 6), (GIFTING_ROOM, 7), (ROOF, 8), (INDOOR, 9), (RIDDLE_ROOM, 10),
            (KARAOKE_FRONT, 11), (KARAOKE_ROOM, 12), (HALLOWEEN2023_STAGE, 13),
            (INDOOR_OFFLINE, 14), (MAIDCAFE, 15), (KARAOKE_ARCHIVE_ROOM, 16), (FORUM, 17));
// Decides which table Param1 of MasterExclusiveLoading refers to.
NUMBER_ENUM(EnumExclusiveLoadingType, (AREA_PORTAL, 1), (WORLD, 2));

struct MasterWorld {
  RECORD(MasterWorld,
         (int32_t, Id), (String, Name), (String, AssetId), (int32_t, DefaultSpawnPointId),
         (String, TransportName));
};

// Tables of an area's surroundings are found by its group ids, whatever rows those groups hold.
// Voice distances are whole units, speeds thousandths of a unit per second. An area without
// CloseAt never closes.
struct MasterArea {
  // WorldId is a Decimal while the Id of MasterWorld is an int32_t, so matching the two crosses
  // number types. The optional columns keep an unset value apart from 0. A WalkingSpeed of 3500
  // means 3.5 units per second, whereas a VoiceMaxDistance of 20 means 20 units.
  RECORD(MasterArea,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn),
         (Decimal, WorldId, Required), (EnumAreaType, Type, Required),
         (int32_t, AreaAssetGroupId, Required), (int32_t, AreaSoundAssetId, Required),
         (std::optional<int32_t>, BgmGroupId), (std::optional<int32_t>, AmbientGroupId),
         (int32_t, ZoneWarpGroupId, Required), (int32_t, AreaWarpGateGroupId, Required),
         (int32_t, RoomWarpGateGroupId, Required), (int32_t, SpawnPointGroupId, Required),
         (int32_t, ParticipaintLimit, Required), (bool, LandscapeViewAllowed, Required),
         (bool, TextChatAllowed, Required), (int32_t, AreaMotionGroupId, Required),
         (String, AreaMotionButtonAssetId), (int32_t, VoiceMinDistance, Required),
         (int32_t, VoiceMaxDistance, Required), (bool, UiCameraAllowed, Required),
         (bool, IsSingleInstance, Required), (int32_t, DefaultSpawnPointId, Required),
         (std::optional<DateTime>, CloseAt), (std::optional<int32_t>, ForcedExitSpawnPointId),
         (std::optional<int32_t>, ForumAreaModeratorLimit),
         (std::optional<int32_t>, ForumAreaGMLimit), (int32_t, WalkingSpeed, Required),
         (int32_t, RunningSpeed, Required));
};

// Type 0 loads at any hour, 1 by day, 2 by night.
struct MasterAreaAsset {
  // By day the rows of type 0 and 1 apply, by night those of type 0 and 2. The term columns are
  // StartAt and EndAt here, not OpenAt and CloseAt as in MasterExclusiveLoading.
  RECORD(MasterAreaAsset,
         (int32_t, Id), (int32_t, GroupId), (int32_t, Type), (String, AssetId), (DateTime, StartAt),
         (DateTime, EndAt));
};

struct MasterAreaSoundAsset {
  // Has no GroupId, so an area refers to one row here, which holds both its music and its ambient
  // sound.
  RECORD(MasterAreaSoundAsset, (int32_t, Id), (String, AssetIdBgm), (String, AssetIdAmbient));
};

struct MasterAreaMotion {
  RECORD(MasterAreaMotion,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (int32_t, MotionId, Required),
         (String, AssetId, Required), (String, AssetIdEn), (int32_t, Priority, Required),
         (bool, OnceOnly, Required), (String, OnceOnlyMessage), (String, OnceOnlyMessageEn));
};

// Param1 is the portal or the world that the loading screen belongs to.
struct MasterExclusiveLoading {
  // Ids of portals and worlds can coincide, so a lookup has to match Type as well as Param1: type
  // 1 with 5 is portal 5, type 2 with 5 is world 5.
  RECORD(MasterExclusiveLoading,
         (int32_t, Id, Required), (EnumExclusiveLoadingType, Type, Required),
         (int32_t, Param1, Required), (String, PortraitBackgroundAssetId, Required),
         (String, LandscapeBackgroundAssetId, Required), (String, LoadingAssetId),
         (String, PerformanceAssetId), (DateTime, OpenAt, Required), (DateTime, CloseAt, Required));
};

}  // namespace Zorvan
