#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumEmoteType, (DEFAULT_EMOTE, 1), (AVATAR_EMOTE, 2), (AREA_EMOTE, 3),
            (SEQUENTIAL_EMOTE, 4), (ONCE_EMOTE, 6));
// Rows also carry 97, emotes that come with a worn part, and 99, emotes that are used up.
NUMBER_ENUM(EnumEmoteCategory, (POSITIVE, 1), (NEGATIVE, 2), (ACTION, 3), (DANCE_CHEER, 4),
            (SELFIE, 5));
NUMBER_ENUM(EnumSequentialEmotePlayType, (AUTO, 1), (LOOP_UNTIL_STOP, 2));

// State is the motion state that the emote needs. EnableStateId other than 0 bars the emote.
struct MasterEmote {
  RECORD(MasterEmote,
         (int32_t, Id, Required), (std::optional<int32_t>, ItemId), (int32_t, EffectId, Required),
         (int32_t, MotionId, Required), (String, ThumbnailAddress, Required),
         (String, ThumbnailAddressEn), (EnumEmoteType, EmoteType, Required),
         (int32_t, IconFlag, Required), (int32_t, State, Required),
         (int32_t, EffectTriggerId, Required), (int32_t, EnableStateId, Required),
         (int32_t, EquipMotionType, Required), (String, AttachItemAddress),
         (String, AttachItemParent), (std::optional<float>, StartDisplayItemSeconds),
         (std::optional<float>, EndDisplayItemSeconds), (EnumEmoteCategory, Category, Required),
         (std::optional<Decimal>, AddCategory), (int32_t, Priority, Required),
         (bool, LocationMyroom, Required), (bool, LocationCity, Required),
         (bool, LocationLive, Required), (bool, LocationGallery, Required),
         (bool, LocationMeetandgreet, Required), (bool, LocationWaitingroom, Required),
         (bool, LocationGifting, Required), (bool, LocationRoof, Required),
         (bool, LocationIndoor, Required), (DateTime, OpenAt, Required),
         (DateTime, CloseAt, Required), (std::optional<int32_t>, SequentialEmoteGroupId),
         (std::optional<int32_t>, GroupEmoteId));
};

struct MasterEmoteAddCategory {
  RECORD(MasterEmoteAddCategory,
         (int32_t, Id), (int32_t, Type), (String, BeforeAssetId), (String, AfterAssetId),
         (int32_t, Priority), (DateTime, OpenAt), (DateTime, CloseAt));
};

// Puts an emote into a group that gifts grant, and ties it to the part that makes it usable.
struct MasterEmotesGroup {
  RECORD(MasterEmotesGroup,
         (int32_t, Id), (std::optional<int32_t>, GroupId), (int32_t, EmotesId),
         (int32_t, UsableItemsId));
};

// TimeLimit is in milliseconds; the radii are whole units.
struct MasterGroupEmote {
  RECORD(MasterGroupEmote,
         (int32_t, Id), (String, StandByAssetId), (String, FinishAssetId), (int32_t, TargetNum),
         (int32_t, TimeLimit), (int32_t, CityRadius), (int32_t, RoomRadius));
};

struct MasterSequentialEmote {
  RECORD(MasterSequentialEmote,
         (int32_t, Id, Required), (std::optional<int32_t>, Target), (int32_t, GroupId, Required),
         (int32_t, EmoteId, Required), (std::optional<int32_t>, IconId),
         (int32_t, SequenceId, Required), (EnumSequentialEmotePlayType, PlayType, Required),
         (String, PlayTypeParam1), (String, PlayTypeParam2), (String, PlayTypeParam1En),
         (String, PlayTypeParam2En));
};

struct MasterTextEmoteDefaultWording {
  RECORD(MasterTextEmoteDefaultWording,
         (int32_t, Id, Required), (String, Text, Required), (int32_t, Priority, Required));
};

}  // namespace Zorvan
