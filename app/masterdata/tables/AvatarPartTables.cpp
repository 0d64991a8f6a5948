/*
 * Converts rows of the body part, costume and accessory tables into one common part record. Each
 * table numbers its categories from 1, so a helper per table maps that number into the shared
 * EnumAvatarPartCategory. The record keeps the table's own number in Category beside the shared
 * one, and ItemType tells which table that number belongs to.
 */
#include "app/masterdata/tables/AvatarPartTables.h"

#include "app/core/Constants.h"

namespace Zorvan {

namespace {

// The index is the accessory category, with None filling the unused index 0. Categories 11 and 12
// both give Handheld, so the mapping cannot be reversed. The order must follow the accessory
// table's numbers.
constexpr EnumAvatarPartCategory AccessoryParts[] = {
    EnumAvatarPartCategory::None,         EnumAvatarPartCategory::Covering,
    EnumAvatarPartCategory::Head,         EnumAvatarPartCategory::Face,
    EnumAvatarPartCategory::FaceDown,     EnumAvatarPartCategory::Neck,
    EnumAvatarPartCategory::Hand,         EnumAvatarPartCategory::Waist,
    EnumAvatarPartCategory::Leg,          EnumAvatarPartCategory::Floating,
    EnumAvatarPartCategory::Back,         EnumAvatarPartCategory::Handheld,
    EnumAvatarPartCategory::Handheld,     EnumAvatarPartCategory::Ear,
    EnumAvatarPartCategory::FaceMask,     EnumAvatarPartCategory::LeftHandBack,
    EnumAvatarPartCategory::RightHandBack};

// The first six categories of body parts and costumes lie side by side in the common space.
EnumAvatarPartCategory BodyPart(int32_t category) {
  // Tested before the range check below, as freckles do not follow the rule of equal numbers.
  if (category == static_cast<int32_t>(EnumAvatarBodyPartCategory::Freckles)) {
    return EnumAvatarPartCategory::Freckles;
  }
  // Categories 1 to 6 keep their number, and others become 0.
  return EnumAvatarPartCategory(category >= 1 && category <= 6 ? category : 0);
}

// Costumes follow the six body parts, so category 1 becomes 7 and 6 becomes 12. Others become 0.
EnumAvatarPartCategory CostumePart(int32_t category) {
  return EnumAvatarPartCategory(category >= 1 && category <= 6 ? category + 6 : 0);
}

// The range check keeps the index inside the 17 entries, so a new category needs both a new entry
// and a higher bound.
EnumAvatarPartCategory AccessoryPart(int32_t category) {
  return category >= 1 && category <= 16 ? AccessoryParts[category] : EnumAvatarPartCategory::None;
}

}  // namespace

// Sets no attach position or exclusions, so those members keep their defaults.
MasterAvatarPartData::MasterAvatarPartData(const MasterAvatarBodyPart& part)
    : ItemId(part.ItemId),
      ItemType(static_cast<int32_t>(Constants::ItemType::Parts)),
      AvatarPartCategory(BodyPart(part.Category)),
      Category(part.Category),
      AssetId(part.AssetId) {}

MasterAvatarPartData::MasterAvatarPartData(const MasterAvatarCostume& costume)
    : ItemId(costume.ItemId),
      ItemType(static_cast<int32_t>(Constants::ItemType::Clothes)),
      AvatarPartCategory(CostumePart(costume.Category)),
      Category(costume.Category),
      AssetId(costume.AssetId),
      ExclusionBodyId(costume.ExclusionBodyId),
      ExclusionCostumeCateroryId(costume.ExclusionCostumeCateroryId),
      ExclusionAccessoryCategoryId(costume.ExclusionAccessoryCategoryId) {}

// The only one of the three constructors that fills AttachPos.
MasterAvatarPartData::MasterAvatarPartData(const MasterAvatarAccessory& accessory)
    : ItemId(accessory.ItemId),
      ItemType(static_cast<int32_t>(Constants::ItemType::Accessory)),
      AvatarPartCategory(AccessoryPart(accessory.Category)),
      Category(accessory.Category),
      AttachPos(accessory.AttachPos),
      AssetId(accessory.AssetId),
      ExclusionBodyId(accessory.ExclusionBodyId),
      ExclusionCostumeCateroryId(accessory.ExclusionCostumeCateroryId),
      ExclusionAccessoryCategoryId(accessory.ExclusionAccessoryCategoryId) {}

}  // namespace Zorvan
