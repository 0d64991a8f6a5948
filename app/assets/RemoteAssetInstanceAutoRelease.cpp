/*
 * Gives an instance's use of its asset back at most once, since releasing first empties the
 * manager pointer.
 */
#include "app/assets/RemoteAssetInstanceAutoRelease.h"

#include "app/assets/RemoteAssetManager.h"

namespace Zorvan {

void RemoteAssetInstanceAutoRelease::Release() {
  if (const auto manager = std::exchange(_manager, {}).lock()) manager->ReleaseAsset(_address);
}

void RemoteAssetInstanceAutoRelease::OnDestroyed() {
  if (_autoRelease) Release();
}

}  // namespace Zorvan
