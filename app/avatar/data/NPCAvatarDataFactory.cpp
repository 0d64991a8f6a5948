/*
 * Draws avatars for NPCs from groups of items that are kept in a remote asset. InitializeAsync
 * fills the shared Loaded, GetRandomAsync reads it, and CleanUp empties it and releases the asset,
 * after which there are no avatars until the next load.
 */
#include "app/avatar/data/NPCAvatarDataFactory.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/util/CollectionExtensions.h"
#include "app/user/AvatarData.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

struct NPCAvatarItemGroup {
  RECORD(NPCAvatarItemGroup, (int32_t, Category, WireKey("_category")),
         (List<int32_t>, ItemsIds, WireKey("_itemIds")));
};
struct NPCAvatarEquipData {
  RECORD(NPCAvatarEquipData, (List<NPCAvatarItemGroup>, ItemGroups, WireKey("_itemGroups")));
};

namespace NPCAvatarDataFactory {

namespace {

const AppStatic<Box<NPCAvatarEquipData>> Loaded;

Task<> LoadEquipDataAsync(CancelToken token) {
  *Loaded = *co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<NPCAvatarEquipData>(
      DATA_KEY, token);
}

}  // namespace

// A place without strangers is still a place.
Task<> InitializeAsync(CancelToken token) {
  return OrNone(LoadEquipDataAsync(token), token);
}

void CleanUp() {
  // Emptied along with the release, so that GetRandomAsync gives none and does not draw from a
  // released asset.
  Loaded->Reset();
  MainSystem::Instance()->RemoteAssets->ReleaseAsset(DATA_KEY);
}

Task<Box<Avatar>> GetRandomAsync() {
  if (!*Loaded) co_return nullptr;
  AvatarData chosen;
  for (const NPCAvatarItemGroup& group : (*Loaded)->ItemGroups) {
    // Each group adds one id, so three groups make an avatar of three items.
    chosen.ItemIds.Add(GetRandom(group.ItemsIds));
  }
  co_return chosen.ToAvatar();
}

}  // namespace NPCAvatarDataFactory

}  // namespace Zorvan
