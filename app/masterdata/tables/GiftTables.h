/*
 * Describes gifts, the effects they play, who may receive them and which items they grant. Gift
 * rows refer to effects, triggers and targets by group id, so one gift can have several of each.
 * Message and photo gifts keep their extra data in tables of their own, which carry an ItemId as
 * the gift rows do.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

NUMBER_ENUM(EnumGiftTargetType, (LIVER, 1), (KARAOKE_ARCHIVE_UPLOADER, 2));
// These numbers are not those of EnumEmoteType: SEQUENTIAL_EMOTE is 2 here and 4 there, ONCE_EMOTE
// is 7 here and 6 there. Never cast one to the other.
NUMBER_ENUM(EnumGiftType, (ITEM, 1), (SEQUENTIAL_EMOTE, 2), (INDIVIDUAL_NFT, 3), (COMMON_NFT, 4),
            (NOTHING, 5), (PHOTO_ITEM, 6), (ONCE_EMOTE, 7), (MESSAGE_ITEM, 8));
// ITEM_TO_BOTH is a value of its own, so a check that an item goes to the listener must accept
// both 2 and 3.
NUMBER_ENUM(EnumGiftItemActionType, (ITEM_TO_LILVER, 1), (ITEM_TO_LISTENER, 2), (ITEM_TO_BOTH, 3));
NUMBER_ENUM(EnumMessageItemType, (FLOWER_STAND, 1));
NUMBER_ENUM(EnumPhotoItemType, (CHEKI, 1), (T_SHIRT, 2), (POSTER, 3));

struct MasterGift {
  // The WireKey columns use snake_case names in the data, so renaming a field must leave its key
  // as it is. GiftType is a bare number here, while MasterLiverGift holds an optional enum.
  RECORD(MasterGift,
         (int32_t, Id), (int32_t, ItemId, WireKey("item_id")),
         (int32_t, GiftType, WireKey("gift_type")),
         (std::optional<int32_t>, GiftEffectGroupId, WireKey("gift_effect_group_id")),
         (std::optional<int32_t>, GiftTriggerGroupId, WireKey("gift_trigger_group_id")),
         (int32_t, Priority), (bool, IsNft, WireKey("is_nft")),
         (std::optional<int32_t>, ExpirationSpan, WireKey("expiration_span")),
         (std::optional<DateTime>, CloseDate, WireKey("close_date")),
         (std::optional<int32_t>, SequentialGroupId, WireKey("sequential_group_id")));
};

// Effects with Target 1 play on the sender.
struct MasterGiftEffect {
  RECORD(MasterGiftEffect,
         (int32_t, Id), (int32_t, GroupId, WireKey("group_id")),
         (String, AssetId, WireKey("asset_id")), (int32_t, Target));
};

struct MasterGiftTrigger {
  RECORD(MasterGiftTrigger,
         (int32_t, Id), (int32_t, GroupId, WireKey("group_id")),
         (String, UserId, WireKey("user_id")));
};

struct MasterGiftTarget {
  RECORD(MasterGiftTarget,
         (int32_t, Id), (int32_t, GroupId), (std::optional<EnumGiftTargetType>, Type));
};

// Param1 is a sequential emote's group, the kind of print, or the flower stand's interior, by
// GiftType.
struct MasterLiverGift {
  // Look at GiftType before Param1: the same 2 is an emote group for SEQUENTIAL_EMOTE but a kind
  // of print for PHOTO_ITEM. GiftType may be empty, and Param1 then has no defined meaning.
  RECORD(MasterLiverGift,
         (int32_t, Id), (int32_t, ItemId), (std::optional<EnumGiftType>, GiftType),
         (int32_t, Param1), (int32_t, GiftEffectGroupId), (int32_t, Priority),
         (std::optional<int32_t>, ExpirationSpan), (std::optional<DateTime>, CloseDate),
         (bool, IsNft), (int32_t, GiftTargetGroupId));
};

struct MasterGiftGrantItem {
  RECORD(MasterGiftGrantItem,
         (int32_t, Id, Required), (int32_t, GroupId, Required), (int32_t, ReturnItemId, Required),
         (int32_t, Priority, Required), (EnumGiftItemActionType, ActionType, Required));
};

struct MasterMessageItemGift {
  RECORD(MasterMessageItemGift,
         (int32_t, Id, Required), (int32_t, ItemId, Required),
         (EnumMessageItemType, Type, Required), (String, AssetId, Required),
         (EnumGiftItemActionType, ActionType, Required));
};

// Param1 is the colour of the performer's name on the print, in hex.
struct MasterPhotoItemGift {
  // This Param1 is a string and unrelated to the integer Param1 of MasterLiverGift.
  RECORD(MasterPhotoItemGift,
         (int32_t, Id, Required), (int32_t, ItemId, Required), (EnumPhotoItemType, Type, Required),
         (String, AssetId, Required), (String, Param1, Required),
         (EnumGiftItemActionType, ActionType, Required));
};

}  // namespace Zorvan
