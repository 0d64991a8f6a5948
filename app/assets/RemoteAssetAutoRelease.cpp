/*
 * Create attaches a component that remembers manager and address, and its destruction releases the
 * asset once.
 */
#include "app/assets/RemoteAssetAutoRelease.h"

#include "app/assets/RemoteAssetManager.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void RemoteAssetAutoRelease::Create(RemoteAssetManager& manager, SceneObject* object,
                                    const std::string& address) {
  if (address.empty()) return;
  auto* release = object->Add<RemoteAssetAutoRelease>();
  release->_remoteAssetManager = manager.weak_from_this();
  release->_assetPath = address;
}

void RemoteAssetAutoRelease::OnDestroyed() {
  // The weak pointer does not keep the manager alive; if it is gone or the app is quitting,
  // nothing is released.
  if (const auto manager = _remoteAssetManager.lock()) manager->ReleaseAsset(_assetPath);
}

}  // namespace Zorvan
