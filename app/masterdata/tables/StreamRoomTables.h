/*
 * Holds the row types for stream rooms, the items placed in them, and the settings of customizable
 * liver rooms. A stream room row gathers the ids of its NPC, talk themes, web displays, sounds,
 * spawn point and exit portal, whereas an item row holds a single id whose meaning depends on its
 * type.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumStreamRoomSettingRoomType, (ZIDEZ_BUILDING, 1), (OTHERS, 2));
NUMBER_ENUM(EnumStreamItemType, (NPC, 1), (ROULETTE, 2), (WEBVIEW_DISPLAY, 3));

// Shop NPC or talk theme 0 means that the room has none.
struct MasterStreamRoomSetting {
  // The shop NPC and talk theme columns are Required and use 0 for none, so test for 0 before
  // looking up either id.
  RECORD(MasterStreamRoomSetting,
         (int32_t, Id, Required), (EnumStreamRoomSettingRoomType, RoomType, Required),
         (String, Name, Required), (String, NameEn), (String, AssetId, Required),
         (String, ThumbnailAssetId, Required), (int32_t, ShopNpcId, Required),
         (int32_t, TalkThemesId, Required), (int32_t, WebviewDisplay1, Required),
         (int32_t, WebviewDisplay2, Required), (int32_t, BgmId, Required),
         (int32_t, AmbientId, Required), (int32_t, SpawnPointId, Required),
         (int32_t, ExitAreaPortalId, Required), (bool, IsSingleInstance, Required));
};

// Param1 is the NPC, talk theme or web display that is placed, by Type.
struct MasterStreamItem {
  // Read Type before Param1: the number 12 is an NPC with type NPC, a talk theme with ROULETTE and
  // a web display with WEBVIEW_DISPLAY. Changing Type alone makes the same number point into
  // another table.
  RECORD(MasterStreamItem,
         (int32_t, Id, Required), (EnumStreamItemType, Type, Required), (int32_t, Param1, Required),
         (String, ThumbnailAssetId, Required), (int32_t, Priority, Required),
         (DateTime, OpenAt, Required), (DateTime, CloseAt, Required));
};

// Voice distances are whole units.
struct MasterLiverRoomCustomizeSetting {
  // A VoiceMaxDistance of 20 is twenty world units, so it must not be divided by 1000 as the
  // portal and spawn point positions are.
  RECORD(MasterLiverRoomCustomizeSetting,
         (int32_t, Id, Required), (String, AssetId, Required), (int32_t, FloorId, Required),
         (int32_t, WallId, Required), (int32_t, InteriorCapacity, Required),
         (int32_t, SpawnPointId, Required), (int32_t, ParticipaintLimit, Required),
         (bool, LandscapeViewAllowed, Required), (bool, TextChatAllowed, Required),
         (bool, UiCameraAllowed, Required), (int32_t, VoiceMinDistance, Required),
         (int32_t, VoiceMaxDistance, Required), (bool, IsSingleInstance, Required),
         (int32_t, AreaMotionGroupId, Required), (String, AreaMotionButtonAssetId));
};

}  // namespace Zorvan
