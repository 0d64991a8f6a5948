/*
 * Converts avatars between the server's parts and the editor's items, changes or copies them, and
 * finds the music that worn parts bring along. Categories and editor items come from the part
 * manager of MainSystem, so that must exist before the functions that use it are called. The music
 * is looked up in the master data and checked against the server's clock.
 */
#include "app/user/AvatarDataExtension.h"

#include <set>

#include "app/api/ops/character/CharacterRecords.h"
#include "app/core/MainSystem.h"
#include "app/core/util/CollectionExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterEquipSoundsController.h"
#include "app/user/MasterAvatarPartManager.h"

namespace Zorvan {

namespace AvatarDataExtension {

namespace {
const MasterAvatarPartManager& Parts() {
  return *MainSystem::Instance()->MasterAvatarPartManager;
}
}  // namespace

std::vector<CharacterCreateRequestAvatarParts> ToAvatarParts(const CreateAvatarData& data) {
  std::vector<CharacterCreateRequestAvatarParts> parts;
  std::set<std::int32_t> seen;
  for (const CreateAvatarEquipItem& item : data.EquipItems) {
    // The first of equal ids keeps its place: 5, 7, 5 becomes 5, 7.
    if (seen.insert(item.PartsID).second) parts.push_back({.MasterItemId = item.PartsID});
  }
  return parts;
}

std::vector<CreateAvatarEquipItem> ToAvatarEquipItems(const Avatar& avatar) {
  std::vector<CreateAvatarEquipItem> items;
  for (const AvatarPart& part : avatar.AvatarParts) {
    auto item = Parts().TryGetCreateAvatarEquipItem(part.MasterItemId);
    if (!item) continue;
    // Without these the editor would take another copy of a gift, with another photo.
    if (const auto& owned = part.ItemDetails) {
      item->ItemDetailsId = owned->ItemId.Str();
      if (owned->GiftedItemInfo) item->PhotoUrl = owned->GiftedItemInfo->PhotoUrl.Str();
    }
    items.push_back(std::move(*item));
  }
  return items;
}

bool IsEmpty(const Avatar& avatar) {
  // An avatar that has only the Details text and no parts yet is not empty.
  return avatar.Details.IsEmpty() && avatar.AvatarParts.empty();
}

void ReplacePart(Avatar& avatar, std::int32_t masterItemId) {
  const EnumAvatarPartCategory category = Parts().GetAvatarPartCategory(masterItemId);
  if (category == EnumAvatarPartCategory::None) return;
  for (AvatarPart& part : avatar.AvatarParts.Edit()) {
    // Only the first match is replaced. With hat A, shoes B and hat C, putting on hat D gives D,
    // B, C.
    if (Parts().GetAvatarPartCategory(part.MasterItemId) != category) continue;
    part.MasterItemId = masterItemId;
    return;
  }
  avatar.AvatarParts.Add({.MasterItemId = masterItemId});
}

Avatar Clone(const Avatar& avatar) {
  Avatar clone = avatar;
  // Each part is cut down to its master id; AvatarId and Details stay as copied.
  for (AvatarPart& part : clone.AvatarParts.Edit()) part = Clone(part);
  return clone;
}

AvatarPart Clone(const AvatarPart& part) {
  return {.MasterItemId = part.MasterItemId};
}

std::vector<AvatarPartBgm> FindOpeningAvatarPartBgm(const Avatar& avatar) {
  using namespace MasterEquipSoundsExtensions;
  std::vector<AvatarPartBgm> tunes;
  for (const AvatarPart& part : avatar.AvatarParts) {
    // The music belongs to an owned item: what is only tried on has none.
    if (!part.ItemDetails) continue;
    const auto* sounds =
        MasterDataManager::Current().EquipSounds->GetRecordByItemId(part.MasterItemId);
    if (!sounds) continue;
    // The end depends on when this copy was created, so two owners of the same item can have
    // different ends. The moment of the end itself still counts as valid.
    const DateTime end = GetExpirationDateTime(*sounds, part.ItemDetails->CreatedAt);
    if (end >= ServerDateTime::Now()) tunes.push_back({GetMasterBgm(*sounds), end});
  }
  return tunes;
}

std::optional<AvatarPartBgm> TryGetValidAvatarPartBgm(const Avatar& avatar) {
  const std::vector<AvatarPartBgm> tunes = FindOpeningAvatarPartBgm(avatar);
  // The random choice needs at least one tune to pick from.
  if (tunes.empty()) return std::nullopt;
  return GetRandom(tunes);
}

}  // namespace AvatarDataExtension

}  // namespace Zorvan
