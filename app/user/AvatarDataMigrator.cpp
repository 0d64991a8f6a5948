/*
 * Replaces retired items in avatars by their successors, using a table that InitializeAsync fills
 * from an asset and that all calls share. Migrate handles both forms of avatar: parts are changed
 * in place, while a text in Details is parsed and turned into parts. While the table is empty,
 * each item is its own successor.
 */
#include "app/user/AvatarDataMigrator.h"

#include <set>
#include <unordered_map>

#include "app/assets/RemoteAssetManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/user/CreateAvatarData.h"
#include "engine/core/AppStatic.h"
#include "engine/store/SecretHash.h"

namespace Zorvan {

struct AvatarDataMigrationItem {
  RECORD(AvatarDataMigrationItem, (int32_t, SourceItemId, WireKey("_sourceItemId"), Required),
         (int32_t, DestinationItemId, WireKey("_destinationItemId"), Required));
};
struct AvatarDataMigrationAsset {
  RECORD(AvatarDataMigrationAsset,
         (List<AvatarDataMigrationItem>, Items, WireKey("_items"), Required));
};

namespace {

constexpr const char* AssetKey = "MasterData/AvatarDataMigration";

// From retired items to their successors.
const AppStatic<std::unordered_map<std::int32_t, std::int32_t, SecretHash>> DataDict;

std::int32_t SuccessorOf(std::int32_t itemId) {
  // One step only: with 10 to 20 and 20 to 30 in the table, 10 becomes 20 in one pass.
  const auto found = DataDict->find(itemId);
  return found == DataDict->end() ? itemId : found->second;
}

}  // namespace

Task<> AvatarDataMigrator::InitializeAsync(const MasterDataManager& master,
                                           RemoteAssetManager& assets, CancelToken token) {
  const auto asset = co_await assets.LoadOrEmptyAsync<AvatarDataMigrationAsset>(AssetKey, token);
  assets.ReleaseAsset(AssetKey);
  // Cleared only after the load has been awaited, so the former table serves until then.
  DataDict->clear();
  for (const AvatarDataMigrationItem& item : asset->Items) {
    // An item is not exchanged for one that the master data doesn't know; it keeps its old id.
    if (!master.Item->GetRecordById(item.DestinationItemId)) continue;
    (*DataDict)[item.SourceItemId] = item.DestinationItemId;
  }
}

bool AvatarDataMigrator::Migrate(Avatar& avatar) {
  if (!avatar.AvatarParts.empty()) return MigrateParts(avatar.AvatarParts.Edit());
  if (avatar.Details.empty()) return false;
  std::set<std::int32_t> seen;
  for (const std::int32_t item : MigrateLegacy(CreateAvatarData::Parse(avatar.Details))) {
    // Checked after the exchange, since two retired items can share a successor: if 10 and 11 both
    // lead to 20, one part 20 is added.
    if (seen.insert(item).second) avatar.AvatarParts.Add({.MasterItemId = item});
  }
  // True even if no id was exchanged, because the avatar now has parts.
  return true;
}

std::vector<std::int32_t> AvatarDataMigrator::MigrateLegacy(const CreateAvatarData& data) {
  std::vector<std::int32_t> items;
  for (const CreateAvatarEquipItem& item : data.EquipItems) {
    items.push_back(SuccessorOf(item.PartsID));
  }
  return items;
}

bool AvatarDataMigrator::MigrateParts(std::vector<AvatarPart>& parts) {
  bool isChanged = false;
  for (AvatarPart& part : parts) {
    const std::int32_t item = SuccessorOf(part.MasterItemId);
    // Compared before the assignment below, which would make both sides equal.
    isChanged |= item != part.MasterItemId;
    part.MasterItemId = item;
  }
  return isChanged;
}

}  // namespace Zorvan
