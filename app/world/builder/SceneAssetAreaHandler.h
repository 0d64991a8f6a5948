#pragma once

#include "app/world/builder/AreaHandler.h"
#include "app/world/builder/AreaSceneAssets.h"

namespace Zorvan {

// An area that is downloaded scenes, with the factories' objects in them.
template <class T>
class SceneAssetAreaHandler : public AreaHandlerOf<T> {
 public:
  using AreaHandlerOf<T>::AreaHandlerOf;

  virtual std::vector<std::string> GetSceneAssetsKeys() const = 0;

  Task<> LoadAsync(AreaHandler::Factories factories, CancelToken token) override {
    co_await _scenes.LoadAsync(GetSceneAssetsKeys(), token);
    co_await this->BuildObjectsAsync(factories, token);
  }
  Task<> UnloadAsync(CancelToken) override { return _scenes.UnloadAsync(); }

 private:
  AreaSceneAssets _scenes;
};

}  // namespace Zorvan
