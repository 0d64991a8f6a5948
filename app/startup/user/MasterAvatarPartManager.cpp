/*
 * Merges the body part, costume and accessory tables into one lookup by item id and turns its rows
 * into items for the avatar editor. UpdateData has to run before the lookups find anything, and
 * again when the master data changes. The other methods all go through TryGetMasterAvatarPartData
 * and differ in what they make of an unknown id.
 */
#include "app/startup/user/MasterAvatarPartManager.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarAccessoryController.h"
#include "app/masterdata/controllers/MasterAvatarBodyPartController.h"
#include "app/masterdata/controllers/MasterAvatarCostumeController.h"
#include "app/masterdata/controllers/MasterItemController.h"

namespace Zorvan {

namespace {

List<String> SplitExclusions(std::string_view text) {
  // An empty column means no exclusions and gives an empty list; otherwise "A#B" gives "A" and
  // "B".
  if (text.empty()) return std::vector<String>();
  const std::vector<std::string> pieces = StringExtensions::Split(text, '#');
  return std::vector<String>(pieces.begin(), pieces.end());
}

// Categories stand there by name or by number; what is neither is left out.
List<int32_t> ReadCategories(std::string_view text) {
  List<int32_t> categories;
  categories.Edit();
  for (const String& piece : SplitExclusions(text)) {
    int32_t category = 0;
    // A piece that cannot be read is skipped on its own, and the rest of the list still counts.
    if (InfoOf(EnumAvatarPartCategory()).Read(piece, category)) categories.Add(category);
  }
  return categories;
}

}  // namespace

// An item that several tables have is what the first of them says.
void MasterAvatarPartManager::UpdateData(const MasterDataManager& master) {
  // Rebuilding from nothing drops rows that are gone, but pointers handed out by
  // TryGetMasterAvatarPartData do not survive it.
  _avatarPartDB.clear();
  const auto add = [&](const auto& table) {
    for (const auto* row : table.Data()) {
      // Rows without a record in the item table are passed over. try_emplace leaves an existing
      // entry alone, which makes the order of the three calls below the order of precedence.
      if (master.Item->HasRecord(row->ItemId)) _avatarPartDB.try_emplace(row->ItemId, *row);
    }
  };
  add(*master.AvatarBodyPart);
  add(*master.AvatarCostume);
  add(*master.AvatarAccessory);
}

const MasterAvatarPartData* MasterAvatarPartManager::TryGetMasterAvatarPartData(
    std::int32_t masterItemId) const {
  const auto found = _avatarPartDB.find(masterItemId);
  // Points into the table itself, so use it before the next UpdateData and do not store it.
  return found == _avatarPartDB.end() ? nullptr : &found->second;
}

std::optional<CreateAvatarEquipItem> MasterAvatarPartManager::TryGetCreateAvatarEquipItem(
    std::int32_t masterItemId) const {
  const MasterAvatarPartData* part = TryGetMasterAvatarPartData(masterItemId);
  if (!part) return std::nullopt;
  // The master data has a single category per part, which fills both the item and the equip
  // category.
  const auto category = static_cast<int32_t>(part->AvatarPartCategory);
  return CreateAvatarEquipItem{
      .PartsID = part->ItemId,
      .ItemCategory = category,
      .EquipCategory = category,
      .AttachCategory = part->AttachPos,
      .DataPath = part->AssetId,
      .HidePos = SplitExclusions(part->ExclusionBodyId),
      .ExclusionCostumeCategory = ReadCategories(part->ExclusionCostumeCateroryId),
      .ExclusionAccessoryCategory = ReadCategories(part->ExclusionAccessoryCategoryId),
      .ItemDetailsId = "",
      .PhotoUrl = ""};
}

EnumAvatarPartCategory MasterAvatarPartManager::GetAvatarPartCategory(
    std::int32_t masterItemId) const {
  const MasterAvatarPartData* part = TryGetMasterAvatarPartData(masterItemId);
  // An unknown id gives None, so callers cannot tell it from a row whose category is None.
  return part ? part->AvatarPartCategory : EnumAvatarPartCategory::None;
}

}  // namespace Zorvan
