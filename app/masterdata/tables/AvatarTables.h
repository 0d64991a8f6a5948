/*
 * Declares plain row records for avatars, hand-held items and coordinates, followed by a set of
 * item tables that share nearly the same columns. The records have no methods and hold no
 * references to one another; relations are expressed as integer ids and key codes. Optional
 * columns mark values that a row may leave out, which keeps an absent value apart from 0.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct MasterVrAvatar {
  RECORD(MasterVrAvatar, (int32_t, Id), (String, AvatarId), (DateTime, CloseAt));
};

struct MasterHandHeldItem {
  RECORD(MasterHandHeldItem, (int32_t, Id), (int32_t, ItemId), (int32_t, MotionId));
};

// The node and animator codes are plain numbers, while the nine codes from SkinKeyCode to
// AccessoryKeyCode are optional. Test each of those before use, since an empty one is not the same
// as code 0.
struct MasterCoordinate {
  RECORD(MasterCoordinate,
         (int32_t, Id), (int32_t, NodeKeyCode), (int32_t, AnimatorKeyCode),
         (std::optional<int32_t>, SkinKeyCode), (std::optional<int32_t>, FaceKeyCode),
         (std::optional<int32_t>, HairKeyCode), (std::optional<int32_t>, InnerKeyCode),
         (std::optional<int32_t>, OuterKeyCode), (std::optional<int32_t>, BottomsKeyCode),
         (std::optional<int32_t>, ShoesKeyCode), (std::optional<int32_t>, HeadgearKeyCode),
         (std::optional<int32_t>, AccessoryKeyCode));
};

// This and the tables below it are part of the download, but nothing reads them.
struct MasterAvatarMaker {
  // OpenDate and CloseDate are optional independently, so a row can be open-ended on either side.
  // CollaboId is a plain number here, whereas the costume and accessory tables of the wearable
  // parts let it be empty.
  RECORD(MasterAvatarMaker,
         (int32_t, Id), (int32_t, ItemId), (int32_t, ItemCategory), (int32_t, AttachCategory),
         (String, DataPath), (String, HidePos), (String, ThumbnailPath), (int32_t, Price),
         (int32_t, CollaboId), (std::optional<DateTime>, OpenDate),
         (std::optional<DateTime>, CloseDate), (bool, IsNft));
};

struct MasterCollabo {
  RECORD(MasterCollabo,
         (int32_t, Id), (String, Name), (int32_t, Priority), (String, AssetId),
         (DateTime, PublishAt));
};

struct MasterAnimation {
  RECORD(MasterAnimation, (int32_t, Id), (String, FileName), (int32_t, BaseType));
};

// Skin, face and hair rows have the same five columns but remain distinct types, so a row of one
// table cannot be passed where another is expected.
struct MasterSkin {
  RECORD(MasterSkin,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress));
};

struct MasterFace {
  RECORD(MasterFace,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress));
};

struct MasterHair {
  RECORD(MasterHair,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress));
};

// From here on the clothing tables add ColorData to the columns of the skin table. The seven
// records are alike column for column, so a change to the common layout has to be repeated in
// each.
struct MasterInnerCloth {
  RECORD(MasterInnerCloth,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress), (String, ColorData));
};

struct MasterOuterCloth {
  RECORD(MasterOuterCloth,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress), (String, ColorData));
};

struct MasterBottomCloth {
  RECORD(MasterBottomCloth,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress), (String, ColorData));
};

struct MasterShoes {
  RECORD(MasterShoes,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress), (String, ColorData));
};

struct MasterHeadGear {
  RECORD(MasterHeadGear,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress), (String, ColorData));
};

struct MasterSocks {
  RECORD(MasterSocks,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress), (String, ColorData));
};

// This is a different type from MasterAvatarAccessory, which has a category, an attach position
// and exclusion lists instead of FileName, BaseType and ColorData.
struct MasterAccessory {
  RECORD(MasterAccessory,
         (int32_t, Id), (int32_t, ItemId), (String, FileName), (int32_t, BaseType),
         (String, ThumbnailAddress), (String, ColorData));
};

}  // namespace Zorvan
