/*
 * Loads an area's scenes on top of those already open and records the keys that succeeded, so that
 * unloading names just these.
 */
#include "app/world/builder/AreaSceneAssets.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> AreaSceneAssets::LoadAsync(std::vector<std::string> keys, CancelToken token) {
  std::string last;
  for (const std::string& key : keys) {
    const auto scene = co_await MainSystem::Instance()->RemoteAssets->LoadSceneAsync(
        key, SceneMode::Additive, token);
    // A failed scene is skipped: if A and B load and C fails, B becomes the active one.
    if (!scene.IsSuccess) continue;
    last = scene.Instance->Name();
    _loadedSceneKeys.push_back(key);
  }
  SceneManager& scenes = App::Current().Scenes();
  if (!scenes.IsLoaded(last)) throw Canceled();
  scenes.SetActive(scenes.Find(last));
  co_await NextFrame(token);
}

Task<> AreaSceneAssets::UnloadAsync() {
  return MainSystem::Instance()->RemoteAssets->UnloadScenesAsync(_loadedSceneKeys);
}

}  // namespace Zorvan
