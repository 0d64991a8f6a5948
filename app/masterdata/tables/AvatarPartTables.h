/*
 * Holds the row records of the wearable avatar parts and the number spaces that classify them.
 * Body parts, costumes and accessories are separate tables, and MasterAvatarPartData flattens a
 * row of one of these three into a single shape through an overloaded constructor. That view keeps
 * string views into its source row, so the row has to stay alive and unmoved for as long as the
 * view is used. The face type table has no such constructor.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// The one category space of all wearable parts.
NUMBER_ENUM(EnumAvatarPartCategory, (None, 0), (Hair, 1), (Eye, 2), (Nose, 3), (Mouth, 4),
            (Eyebrow, 5), (Skin, 6), (Freckles, 25), (AllInOne, 7), (Set, 8), (Tops, 9),
            (Bottoms, 10), (Socks, 11), (Shoes, 12), (Covering, 13), (Head, 14), (Face, 15),
            (FaceDown, 16), (Neck, 17), (Hand, 18), (Waist, 19), (Leg, 20), (Floating, 21),
            (Back, 22), (Handheld, 23), (Ear, 24), (FaceMask, 26), (LeftHandBack, 27),
            (RightHandBack, 28));
// Each table numbers its categories from 1, so a bare number means nothing without its table: 3 is
// Nose here, Tops among costumes and HeadUnder among accessories.
NUMBER_ENUM(EnumAvatarBodyPartCategory, (Hair, 1), (Eye, 2), (Nose, 3), (Mouth, 4), (Eyebrow, 5),
            (Skin, 6), (Freckles, 7));
NUMBER_ENUM(EnumAvatarCostumeCategory, (AllInOne, 1), (Set, 2), (Tops, 3), (Bottoms, 4), (Socks, 5),
            (Shoes, 6));
// No fixed offset leads to EnumAvatarPartCategory: Neck goes from 5 to 17, but Ear from 13 to 24,
// and LeftHandheld and RightHandheld face a single Handheld there.
NUMBER_ENUM(EnumAvatarAccessoriesCategory, (Covering, 1), (HeadTop, 2), (HeadUnder, 3), (Face, 4),
            (Neck, 5), (Hand, 6), (Waist, 7), (Leg, 8), (Floating, 9), (Back, 10),
            (LeftHandheld, 11), (RightHandheld, 12), (Ear, 13), (FaceMask, 14), (LeftHandBack, 15),
            (RightHandBack, 16));
// Where an accessory is attached.
NUMBER_ENUM(EnumAttachCategory, (None, 0), (Back, 1), (Ear_L, 2), (Ear_R, 3), (Eye, 4), (Head, 5),
            (Mouth, 6), (Neck, 7), (Hand_L, 8), (Hand_R, 9), (Wrist_L, 10), (Wrist_R, 11),
            (Ankle_L, 12), (Ankle_R, 13), (Mask, 14), (BackHand_L, 15), (BackHand_R, 16),
            (Waist, 17));

struct MasterAvatarFaceType {
  RECORD(MasterAvatarFaceType,
         (int32_t, Id), (int32_t, ItemId), (int32_t, Priority), (String, AssetId),
         (DateTime, PublishAt), (bool, IsNft), (bool, IsTutorial));
};

struct MasterAvatarBodyPart {
  RECORD(MasterAvatarBodyPart,
         (int32_t, Id), (int32_t, ItemId), (int32_t, Priority),
         (std::optional<int32_t>, CharacterId), (int32_t, Category), (String, AssetId),
         (String, AssetThumbnail), (DateTime, PublishAt), (bool, IsNft), (bool, IsTutorial));
};

struct MasterAvatarCostume {
  RECORD(MasterAvatarCostume,
         (int32_t, Id), (int32_t, ItemId), (int32_t, Priority), (int32_t, Category),
         (String, AssetId), (String, AssetThumbnail), (std::optional<int32_t>, CollaboId),
         (String, ExclusionBodyId), (String, ExclusionCostumeCateroryId),
         (String, ExclusionAccessoryCategoryId), (bool, IsNft), (bool, IsTutorial));
};

struct MasterAvatarAccessory {
  RECORD(MasterAvatarAccessory,
         (int32_t, Id), (int32_t, ItemId), (int32_t, Priority), (int32_t, Category),
         (String, AssetId), (String, AssetThumbnail), (std::optional<int32_t>, CollaboId),
         (int32_t, AttachPos), (String, ExclusionBodyId), (String, ExclusionCostumeCateroryId),
         (String, ExclusionAccessoryCategoryId), (bool, IsNft), (bool, IsTutorial));
};

// The common view of the wearable parts; it refers to the row that it was made from.
struct MasterAvatarPartData {
  // A temporary row also binds to this const reference, and the views would dangle once it is
  // destroyed.
  explicit MasterAvatarPartData(const MasterAvatarBodyPart& part);
  explicit MasterAvatarPartData(const MasterAvatarCostume& costume);
  explicit MasterAvatarPartData(const MasterAvatarAccessory& accessory);

  // This and the next three fields have no initializer, so each constructor must set them. No
  // source row has an ItemType column, so its value has to come from the constructor itself.
  int32_t ItemId;
  int32_t ItemType;
  EnumAvatarPartCategory AvatarPartCategory;
  int32_t Category;
  // Only accessory rows have this column; the default 0 equals None in EnumAttachCategory.
  int32_t AttachPos = 0;
  std::string_view AssetId;
  // What the part hides while it is worn, each a list joined by "#".
  std::string_view ExclusionBodyId;
  std::string_view ExclusionCostumeCateroryId;
  std::string_view ExclusionAccessoryCategoryId;
};

}  // namespace Zorvan
