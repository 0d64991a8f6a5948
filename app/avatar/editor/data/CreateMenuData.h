#pragma once

#include "app/user/CreateAvatarData.h"

namespace Zorvan {

struct CreateAvatarMotionData;

// The editor's names for the category numbers of the master tables.
using EnumCharacterPartsCategory = EnumAvatarBodyPartCategory;
using EnumCostumePartsCategory = EnumAvatarCostumeCategory;
using EnumAccessoriesPartsCategory = EnumAvatarAccessoriesCategory;

// One thing that a menu of the editor offers. Two of the same item are equal.
struct CreateMenuData {
  using Copies = std::vector<Box<ItemDetails>>;

  CreateMenuData() = default;
  CreateMenuData(const MasterAvatarFaceType& row, Copies copies);
  CreateMenuData(const MasterAvatarBodyPart& row, Copies copies);
  CreateMenuData(const MasterAvatarCostume& row, Copies copies);
  CreateMenuData(const MasterAvatarAccessory& row, Copies copies);

  std::int32_t PartsID = 0;
  EnumItemCategory ItemCategory{};
  std::int32_t Priority = 0;
  EnumAttachCategory AttachCategory{};
  std::string DataPath;
  SharedList<std::string> HidePos;
  std::string ThumbnailPath;
  // Of a motion: its name, and that of its animation.
  std::string ItemName;
  std::string ItemExplanation;
  // 0 for none.
  std::int64_t CollaboId = 0;
  bool IsNft = false;
  // Set on what is still to be bought.
  bool IsPurchased = false;
  SharedList<EnumItemCategory> ExclusionBodyCategory;
  SharedList<EnumItemCategory> ExclusionCostumeCategory;
  SharedList<EnumItemCategory> ExclusionAccessoryCategory;
  // The copies that the player owns.
  SharedList<Box<ItemDetails>> ItemDetailsList;

  Box<ItemDetails> FirstCopy() const;
  // The copies that came as gifts with a photo, oldest first.
  Copies PhotoCopies() const;
  // This thing as it is worn in a slot.
  CreateAvatarEquipItem ToEquip(EnumMenuCategory slot, std::int32_t colorIndex,
                                const Box<ItemDetails>& copy) const;

  void Reset();
  void SetDataInMotionData(const CreateAvatarMotionData& motion);
  // A member's name or number; None for anything else.
  static EnumItemCategory ChangeStringCategoryToEnumCategory(std::string_view text);

  bool operator==(const CreateMenuData& other) const { return PartsID == other.PartsID; }

 private:
  template <class TRow>
  void Take(const TRow& row, Copies copies);
};

// An item as those who author the editor's content note it down.
struct CreateAvatarItemData {
  CreateMenuData Entry;
  std::vector<EnumAttachCategory> ExclusiveItems;
};

// The place of a master row's category among the editor's; None for an unknown one.
EnumItemCategory ChangeCategoryFormat(EnumCharacterPartsCategory category);
EnumItemCategory ChangeCategoryFormat(EnumCostumePartsCategory category);
EnumItemCategory ChangeCategoryFormat(EnumAccessoriesPartsCategory category);

}  // namespace Zorvan
