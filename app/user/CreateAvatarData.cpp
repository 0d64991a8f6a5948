/*
 * Translates the avatar editor's items to JSON text and back. Parse reads the text into
 * StoredAvatar and then builds the editor's items from it; ToJsonText goes the same way in
 * reverse. The stored records fix the keys and hold enumerations as plain numbers, so the editor's
 * own types can differ from the file. The local avatar file and the migration of text avatars both
 * rely on Parse.
 */
#include "app/user/CreateAvatarData.h"

#include "app/api/ops/item/ItemDetails.h"
#include "engine/json/Json.h"

namespace Zorvan {

// Categories are numbers here: records write their enumerations first, and the file has an order.
struct StoredEquipItem {
  // The keys are the file's format: changing one would leave the values of existing files unread.
  // A new field has to be added here, in Parse and in ToJsonText, or it is lost on the way.
  RECORD(StoredEquipItem,
         (int32_t, PartsID, WireKey("_partsID")),
         (int32_t, ItemCategory, WireKey("_itemCategory")),
         (int32_t, EquipCategory, WireKey("_equipCategory")),
         (int32_t, AttachCategory, WireKey("_attachCategory")),
         (String, DataPath, WireKey("_dataPath")),
         (List<String>, HidePos, WireKey("_hidePos")),
         (List<int32_t>, ExclusionCostumeCategory, WireKey("_exclusionCostumeCategory")),
         (List<int32_t>, ExclusionAccessoryCategory, WireKey("_exclusionAccessoryCategory")),
         (int32_t, ColorIndex, WireKey("_colorIndex")),
         (String, ItemDetailsId, WireKey("_itemDetailsId")),
         (String, PhotoUrl, WireKey("_photoUrl")));
};
struct StoredAvatar {
  RECORD(StoredAvatar, (List<StoredEquipItem>, EquipItems, WireKey("_equipItems")));
};

namespace {

template <class T>
std::vector<T> Converted(const auto& values) {
  std::vector<T> converted;
  // The cast doesn't check whether the enumeration has a name for a number. Order and duplicates
  // are kept.
  for (const auto& value : values) converted.push_back(static_cast<T>(value));
  return converted;
}

std::vector<std::string> Texts(const List<String>& texts) {
  std::vector<std::string> plain;
  for (const String& text : texts) plain.push_back(text.Str());
  return plain;
}

}  // namespace

void CreateAvatarEquipItem::SetItemDetails(const Box<ItemDetails>& copy) {
  // Both fields are written in every case, so no photo of an earlier copy stays behind: without a
  // copy both become empty, and a copy that was no gift gets its id and an empty photo.
  ItemDetailsId = copy ? copy->ItemId.Str() : "";
  PhotoUrl = copy && copy->GiftedItemInfo ? copy->GiftedItemInfo->PhotoUrl.Str() : "";
}

// Empties the slot but keeps its two exclusion lists. The new value is built in full from the old
// lists before it is assigned, so reading them here is sound.
void CreateAvatarEquipItem::Reset() {
  *this = {.ItemCategory = EnumItemCategory::None,
           .MenuCategory = EnumMenuCategory::AllInOne,
           .ExclusionCostumeCategory = ExclusionCostumeCategory,
           .ExclusionAccessoryCategory = ExclusionAccessoryCategory};
}

CreateAvatarData CreateAvatarData::Parse(std::string_view json) {
  CreateAvatarData data;
  // Expects an object that holds the item list; AvatarDataLoader turns away a text that begins
  // with a bracket before it gets here.
  const auto stored = FromJson<StoredAvatar>(json);
  for (const StoredEquipItem& item : stored.EquipItems) {
    data.EquipItems.push_back(
        {.PartsID = item.PartsID,
         .ItemCategory = static_cast<EnumItemCategory>(item.ItemCategory),
         .MenuCategory = static_cast<EnumMenuCategory>(item.EquipCategory),
         .AttachCategory = static_cast<EnumAttachCategory>(item.AttachCategory),
         .DataPath = item.DataPath,
         .HidePos = Texts(item.HidePos),
         .ExclusionCostumeCategory = Converted<EnumItemCategory>(item.ExclusionCostumeCategory),
         .ExclusionAccessoryCategory = Converted<EnumItemCategory>(item.ExclusionAccessoryCategory),
         .ColorIndex = item.ColorIndex,
         .ItemDetailsId = item.ItemDetailsId,
         .PhotoUrl = item.PhotoUrl});
  }
  return data;
}

// MenuCategory goes by another name in the file: a value of 3 is written as 3 under
// _equipCategory, and Parse puts it back into MenuCategory.
std::string CreateAvatarData::ToJsonText() const {
  std::vector<StoredEquipItem> stored;
  for (const CreateAvatarEquipItem& item : EquipItems) {
    stored.push_back(
        {.PartsID = item.PartsID,
         .ItemCategory = static_cast<int32_t>(item.ItemCategory),
         .EquipCategory = static_cast<int32_t>(item.MenuCategory),
         .AttachCategory = static_cast<int32_t>(item.AttachCategory),
         .DataPath = item.DataPath,
         .HidePos = Converted<String>(*item.HidePos),
         .ExclusionCostumeCategory = Converted<int32_t>(*item.ExclusionCostumeCategory),
         .ExclusionAccessoryCategory = Converted<int32_t>(*item.ExclusionAccessoryCategory),
         .ColorIndex = item.ColorIndex,
         .ItemDetailsId = item.ItemDetailsId,
         .PhotoUrl = item.PhotoUrl});
  }
  return ToJson(StoredAvatar{.EquipItems = std::move(stored)});
}

}  // namespace Zorvan
