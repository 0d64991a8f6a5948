/*
 * Builds one lookup by item id out of the tables for body parts, costumes and accessories, and
 * answers from it what a worn item is. UpdateData has to run before the lookups find anything. The
 * other two lookups go through TryGetMasterAvatarPartData, so they agree on which items are parts.
 */
#include "app/user/MasterAvatarPartManager.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarAccessoryController.h"
#include "app/masterdata/controllers/MasterAvatarBodyPartController.h"
#include "app/masterdata/controllers/MasterAvatarCostumeController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/user/MasterAvatarPartDataExtension.h"

namespace Zorvan {

namespace {

// The cast keeps the number, which works because both enums share the numbers 1 to 28.
std::vector<EnumItemCategory> ForEditor(const std::vector<EnumAvatarPartCategory>& categories) {
  std::vector<EnumItemCategory> same;
  for (const auto category : categories) same.push_back(static_cast<EnumItemCategory>(category));
  return same;
}

}  // namespace

// An item that several tables have is what the first of them says.
void MasterAvatarPartManager::UpdateData(const MasterDataManager& master) {
  // This ends the life of every row handed out by pointer before, so nobody may keep one across an
  // update.
  _avatarPartDB.clear();
  const auto add = [&](const auto& table) {
    for (const auto* row : table.Data()) {
      // Rows whose item is not in the item table are left out. try_emplace does nothing when the
      // id is already there, so the order of the add calls below decides which table wins.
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
  return found == _avatarPartDB.end() ? nullptr : &found->second;
}

std::optional<CreateAvatarEquipItem> MasterAvatarPartManager::TryGetCreateAvatarEquipItem(
    std::int32_t masterItemId) const {
  const MasterAvatarPartData* part = TryGetMasterAvatarPartData(masterItemId);
  if (!part) return std::nullopt;
  using namespace MasterAvatarPartDataExtension;
  // ColorIndex, ItemDetailsId and PhotoUrl keep their defaults, since the master data knows
  // nothing of an owned copy.
  return CreateAvatarEquipItem{
      .PartsID = part->ItemId,
      .ItemCategory = static_cast<EnumItemCategory>(part->AvatarPartCategory),
      .MenuCategory = static_cast<EnumMenuCategory>(part->AvatarPartCategory),
      .AttachCategory = static_cast<EnumAttachCategory>(part->AttachPos),
      .DataPath = std::string(part->AssetId),
      .HidePos = ExclusionBodyParts(*part),
      .ExclusionCostumeCategory = ForEditor(ExclusionCostumeCategories(*part)),
      .ExclusionAccessoryCategory = ForEditor(ExclusionAccessoryCategories(*part))};
}

EnumAvatarPartCategory MasterAvatarPartManager::GetAvatarPartCategory(
    std::int32_t masterItemId) const {
  const MasterAvatarPartData* part = TryGetMasterAvatarPartData(masterItemId);
  // An unknown item gives None, so callers need no check of their own.
  return part ? part->AvatarPartCategory : EnumAvatarPartCategory::None;
}

}  // namespace Zorvan
