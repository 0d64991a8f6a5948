/*
 * Loads the default avatar's JSON text as an asset and parses it into the record, whose ItemIds
 * are read from the wire name _itemIds.
 */
#include "app/startup/avatar/AvatarData.h"

#include "app/core/MainSystem.h"
#include "app/startup/assets/RemoteAssetManager.h"
#include "engine/json/Json.h"

namespace Zorvan {

Task<AvatarData> AvatarData::LoadDefaultAsync(CancelToken token) {
  constexpr const char* key = "MasterData/GuestAvatarData";
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  const auto text = co_await assets.LoadAssetAsync<std::string>(key, token);
  assets.ReleaseAsset(key);
  co_return FromJson<AvatarData>(*text);
}

}  // namespace Zorvan
