#pragma once

#include <memory>
#include <string>

#include "engine/core/Component.h"

namespace Zorvan {

class RemoteAssetManager;

// Releases an asset together with the object that uses it. Load the asset first, then:
//   RemoteAssetAutoRelease::Create(assets, object, address);
class RemoteAssetAutoRelease : public Component {
 public:
  static void Create(RemoteAssetManager& manager, SceneObject* object, const std::string& address);

 protected:
  void OnAppQuitting() override { _remoteAssetManager.reset(); }
  void OnDestroyed() override;

 private:
  std::weak_ptr<RemoteAssetManager> _remoteAssetManager;
  std::string _assetPath;
};

}  // namespace Zorvan
