/*
 * Turns rows of the master tables, and motions, into the one kind of entry that the menus work
 * with, and such an entry into the record of a worn thing. A constructor lets Take copy the
 * columns that the tables have in common, then adds the category and whatever is particular to its
 * table. Category numbers are translated by ChangeCategoryFormat, while exclusion columns arrive
 * as texts and pass through CategoriesOf.
 */
#include "app/avatar/editor/data/CreateMenuData.h"

#include <algorithm>

#include "app/api/ops/item/ItemDetails.h"
#include "app/avatar/editor/data/CreateAvatarMotion.h"
#include "app/masterdata/controllers/MasterAvatarPartController.h"

namespace Zorvan {

namespace {

// The common view of the rows knows the same order, but its "none" is the editor's Character.
template <class TRow>
EnumItemCategory CategoryIn(auto category) {
  // A throwaway row with nothing but its category is enough to learn the common category. None has
  // to be caught before the cast, which keeps the number and would turn it into a real category of
  // the editor.
  const MasterAvatarPartData part(TRow{.Category = static_cast<std::int32_t>(category)});
  if (part.AvatarPartCategory == EnumAvatarPartCategory::None) return EnumItemCategory::None;
  return static_cast<EnumItemCategory>(part.AvatarPartCategory);
}

// Texts that name no category are dropped, so the result can be shorter than the input.
std::vector<EnumItemCategory> CategoriesOf(const std::vector<std::string>& ids) {
  std::vector<EnumItemCategory> categories;
  for (const std::string& id : ids) {
    const EnumItemCategory category = CreateMenuData::ChangeStringCategoryToEnumCategory(id);
    if (category != EnumItemCategory::None) categories.push_back(category);
  }
  return categories;
}

}  // namespace

// The row type in these three overloads says which table's numbering the category belongs to.
EnumItemCategory ChangeCategoryFormat(EnumCharacterPartsCategory category) {
  return CategoryIn<MasterAvatarBodyPart>(category);
}

EnumItemCategory ChangeCategoryFormat(EnumCostumePartsCategory category) {
  return CategoryIn<MasterAvatarCostume>(category);
}

EnumItemCategory ChangeCategoryFormat(EnumAccessoriesPartsCategory category) {
  return CategoryIn<MasterAvatarAccessory>(category);
}

// The requires tests look at compile time for columns that not all row types need to have; where
// one is missing, the member keeps its default. ItemCategory is left to the constructors.
template <class TRow>
void CreateMenuData::Take(const TRow& row, Copies copies) {
  PartsID = row.ItemId;
  Priority = row.Priority;
  DataPath = row.AssetId.Str();
  IsNft = row.IsNft;
  ItemDetailsList = std::move(copies);
  if constexpr (requires { row.AssetThumbnail; }) ThumbnailPath = row.AssetThumbnail.Str();
  if constexpr (requires { row.ExclusionBodyId; }) {
    using Columns = MasterAvatarPartExtensions;
    // A row without a collaboration gets 0, the entry's sign for none.
    CollaboId = row.CollaboId.value_or(0);
    HidePos = Columns::ExclusionBodyIds(row);
    ExclusionCostumeCategory = CategoriesOf(Columns::ExclusionCostumeCategoryIds(row));
    ExclusionAccessoryCategory = CategoriesOf(Columns::ExclusionAccessoryCategoryIds(row));
  }
}

CreateMenuData::CreateMenuData(const MasterAvatarFaceType& row, Copies copies) {
  Take(row, std::move(copies));
  ItemCategory = EnumItemCategory::Character;
}

CreateMenuData::CreateMenuData(const MasterAvatarBodyPart& row, Copies copies) {
  Take(row, std::move(copies));
  ItemCategory = ChangeCategoryFormat(static_cast<EnumCharacterPartsCategory>(row.Category));
}

CreateMenuData::CreateMenuData(const MasterAvatarCostume& row, Copies copies) {
  Take(row, std::move(copies));
  ItemCategory = ChangeCategoryFormat(static_cast<EnumCostumePartsCategory>(row.Category));
  // Must follow Take, which fills HidePos. The same exclusion ids are kept twice: as texts in
  // HidePos, and here as those categories that could be read from them.
  ExclusionBodyCategory = CategoriesOf(*HidePos);
}

CreateMenuData::CreateMenuData(const MasterAvatarAccessory& row, Copies copies) {
  Take(row, std::move(copies));
  ItemCategory = ChangeCategoryFormat(static_cast<EnumAccessoriesPartsCategory>(row.Category));
  AttachCategory = static_cast<EnumAttachCategory>(row.AttachPos);
}

// Null when the player owns no copy.
Box<ItemDetails> CreateMenuData::FirstCopy() const {
  return ItemDetailsList->empty() ? nullptr : ItemDetailsList->front();
}

CreateMenuData::Copies CreateMenuData::PhotoCopies() const {
  // Filters and sorts a list of its own, so the order of the shared one is untouched. Copies made
  // at 3, 1 and 2, of which the second has no photo, come out as 2, 3; equal times keep their
  // order.
  Copies copies = *ItemDetailsList;
  std::erase_if(copies, [](const Box<ItemDetails>& copy) {
    return !copy->GiftedItemInfo || copy->GiftedItemInfo->PhotoUrl.empty();
  });
  std::ranges::stable_sort(copies, {},
                           [](const Box<ItemDetails>& copy) { return copy->CreatedAt; });
  return copies;
}

// The slot, the colour and the particular copy come from the caller, since the entry knows only
// the item. ExclusionBodyCategory is not passed on by itself, but HidePos carries the ids from
// which a costume's was read.
CreateAvatarEquipItem CreateMenuData::ToEquip(EnumMenuCategory slot, std::int32_t colorIndex,
                                              const Box<ItemDetails>& copy) const {
  CreateAvatarEquipItem equip{.PartsID = PartsID,
                              .ItemCategory = ItemCategory,
                              .MenuCategory = slot,
                              .AttachCategory = AttachCategory,
                              .DataPath = DataPath,
                              .HidePos = HidePos,
                              .ExclusionCostumeCategory = ExclusionCostumeCategory,
                              .ExclusionAccessoryCategory = ExclusionAccessoryCategory,
                              .ColorIndex = colorIndex};
  equip.SetItemDetails(copy);
  return equip;
}

void CreateMenuData::Reset() {
  SetDataInMotionData({});
  // Has to come after SetDataInMotionData, which sets the category to None.
  ItemCategory = EnumItemCategory::AllInOne;
  ItemDetailsList = {};
}

// A motion has no fields of its own in an entry, so its name goes into ItemName and its animation
// into ItemExplanation. CreateAvatarEquipMotion relies on this pairing when a motion is bound to a
// flick.
void CreateMenuData::SetDataInMotionData(const CreateAvatarMotionData& motion) {
  PartsID = motion.PartsID;
  ItemCategory = EnumItemCategory::None;
  AttachCategory = EnumAttachCategory::None;
  DataPath.clear();
  HidePos = {};
  ThumbnailPath = motion.ThumbnailPath;
  ItemName = motion.MotionName;
  ItemExplanation = motion.AnimeName;
  CollaboId = 0;
  IsNft = false;
  IsPurchased = true;
}

EnumItemCategory CreateMenuData::ChangeStringCategoryToEnumCategory(std::string_view text) {
  std::int32_t number = 0;
  // The None returned for unreadable text is what CategoriesOf filters out.
  if (!InfoOf(EnumItemCategory()).Read(text, number)) return EnumItemCategory::None;
  return static_cast<EnumItemCategory>(number);
}

}  // namespace Zorvan
