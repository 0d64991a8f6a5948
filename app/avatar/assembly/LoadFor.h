#pragma once

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"

namespace Zorvan {

// Loads an asset that is released with `holder`. Ends as cancelled when that is gone by then.
template <class T>
Task<std::shared_ptr<T>> LoadForAsync(Ref<SceneObject> holder, std::string key, CancelToken token) {
  const auto asset = co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<T>(key, token);
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  if (!holder) {
    assets.ReleaseAsset(key);
    throw Canceled();
  }
  RemoteAssetAutoRelease::Create(assets, holder, key);
  co_return asset;
}

// The same at once, of an asset that has been downloaded.
template <class T>
std::shared_ptr<T> LoadFor(SceneObject& holder, const std::string& key) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  const std::shared_ptr<T> asset = assets.LoadAsset<T>(key);
  if (asset) RemoteAssetAutoRelease::Create(assets, &holder, key);
  return asset;
}

}  // namespace Zorvan
