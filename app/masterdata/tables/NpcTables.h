#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumNpcJudgeJudgeType, (AND, 1), (OR, 2));
NUMBER_ENUM(EnumNpcJudgeConditionParamType, (GET_ITEM, 1), (GET_FLAG, 2));
NUMBER_ENUM(EnumNpcOmikujiMaskType, (NONE, 0), (ROUND, 1));
NUMBER_ENUM(EnumConversationNpcSystemSerifType, (AGREEMENT, 1), (POKE, 2), (GREETING, 3),
            (FAREWELL_GREETING, 4));

// What a row of an NPC's script does. Those that wait for a tap are told apart by
// NPCActionTypeExtension.
NUMBER_ENUM(NPCActionType, (Move, 0), (Wait, 1), (Rotate, 2), (Sit, 3), (Stand, 4), (Warp, 5),
            (Stop, 6), (Restart, 7), (MovePosition, 8), (RandomMove, 9), (AppearancePosition, 10),
            (ExitPosition, 11), (OpenShop, 12), (InteractableItemDelivery, 13), (UpdateFlag, 15),
            (Judge, 16), (VendingMachine, 17), (KaraokeFront, 18), (IdCampaign, 19),
            (SocialShare, 20), (RandomLottery, 21), (InteractableSerifConversation, 22),
            (AIConversation, 23), (StampCollect, 24), (VirtualCPS, 25), (InteractableJudge, 26),
            (SerifConversation, 27), (ItemDelivery, 28));

// The place is in whole units and degrees. Rate is the chance in percent that the NPC appears. With
// a FlagName it shows only while that flag is 1.
struct MasterNpc {
  RECORD(MasterNpc,
         (int32_t, Id, Required), (int32_t, Type, Required), (int32_t, AreaId, Required),
         (float, StartX, Required), (float, StartY, Required), (float, StartZ, Required),
         (float, RotateX, Required), (float, RotateY, Required), (float, RotateZ, Required),
         (String, AssetId, Required), (String, PosterAssetId), (String, PosterAssetIdEn),
         (String, NpcAiGroupId), (std::optional<int32_t>, EventId), (bool, UseAvoidance, Required),
         (int32_t, Rate, Required), (std::optional<DateTime>, OpenAt),
         (std::optional<DateTime>, CloseAt), (int32_t, IsHighlight, Required),
         (int32_t, IsLabel, Required), (String, LabelWords), (String, LabelWordsEn),
         (std::optional<int32_t>, AvatarId), (String, FlagName));
};

// One row of an NPC's script; what the parameters mean depends on the action.
struct MasterNpcAi {
  RECORD(MasterNpcAi,
         (int32_t, Id), (String, NpcAiGroupId), (NPCActionType, ActionId), (String, AnimationId),
         (std::optional<double>, Param1), (std::optional<double>, Param2),
         (std::optional<double>, Param3), (std::optional<double>, Param4),
         (std::optional<double>, Param5), (std::optional<double>, Param6),
         (std::optional<double>, Param7), (String, FlagName));
};

// BodyType 0 is an adult. ItemList holds item ids, joined by commas.
struct MasterNpcAvatar {
  RECORD(MasterNpcAvatar,
         (int32_t, Id, Required), (int32_t, BodyType, Required), (String, ItemList, Required));
};

struct MasterNpcJudge {
  RECORD(MasterNpcJudge,
         (int32_t, Id), (std::optional<EnumNpcJudgeJudgeType>, JudgeType),
         (int32_t, NpcJudgeConditionGroupId));
};

// Param1 is an item id or a flag's name, Param2 the count or value that it must have.
struct MasterNpcJudgeCondition {
  RECORD(MasterNpcJudgeCondition,
         (int32_t, Id), (int32_t, GroupId),
         (std::optional<EnumNpcJudgeConditionParamType>, ParamType), (String, Param1),
         (int32_t, Param2));
};

struct MasterNpcWord {
  RECORD(MasterNpcWord,
         (int32_t, Id, Required), (String, AssetId, Required), (String, NameJp, Required),
         (String, NameEn), (String, SerifJp, Required), (String, SerifEn));
};

struct MasterNpcOmikuji {
  RECORD(MasterNpcOmikuji,
         (int32_t, Id, Required), (int32_t, NpcOmikujiRateGroupId, Required),
         (EnumNpcOmikujiMaskType, MaskType, Required), (String, AnimationAssetId, Required),
         (String, AnimationAssetIdEn), (int32_t, BlockDuration, Required));
};

// Duration is in milliseconds.
struct MasterNpcOmikujiRate {
  RECORD(MasterNpcOmikujiRate,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (int32_t, Priority, Required),
         (String, Name, Required), (String, Description, Required), (String, NameEn),
         (String, DescriptionEn), (int32_t, Weight, Required), (String, EffectAssetId, Required),
         (int32_t, Duration, Required));
};

struct MasterConversationNpc {
  RECORD(MasterConversationNpc,
         (int32_t, Id, Required), (int32_t, LimitPlayNum, Required),
         (String, ThumbnailAssetId, Required), (int32_t, SystemSerifGroupId, Required));
};

struct MasterConversationNpcSystemSerif {
  RECORD(MasterConversationNpcSystemSerif,
         (int32_t, Id, Required), (int32_t, GroupId, Required),
         (EnumConversationNpcSystemSerifType, Type, Required), (String, SerifJp, Required),
         (String, SerifEn), (String, VoiceAssetIdJp, Required), (String, VoiceAssetIdEn));
};

struct MasterScenario {
  RECORD(MasterScenario,
         (int32_t, Id), (int32_t, ScenarioGroupId), (String, ActionName),
         (std::optional<int32_t>, ActionArg1), (std::optional<int32_t>, ActionArg2),
         (std::optional<int32_t>, ActionArg3), (std::optional<int32_t>, ActionArg4),
         (std::optional<int32_t>, ActionArg5));
};

}  // namespace Zorvan
