/*
 * Instantiates the zombie template at a spawn point, below the factory's own object, and returns
 * its controller once that has been initialised with the spawn point's id.
 */
#include "app/events/halloween/zombie/ZombieFactory.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/events/halloween/zombie/ZombieSpawnPoint.h"

namespace Zorvan {

Task<Ref<ZombieController>> ZombieFactory::GenerateAsync(Ref<ZombieSpawnPoint> spawnPoint,
                                                         CancelToken token) {
  const Ref<SceneObject> zombie = co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(
      _zombieBasePath, TransformPoint(*spawnPoint->Owner()), Owner(), token);
  // An instantiation that yields no object ends the same way as a cancelled one.
  if (!zombie) throw Canceled();
  const Ref<ZombieController> controller = zombie->Get<ZombieController>();
  try {
    // A template without a controller skips this step, and the caller gets none.
    if (controller) co_await controller->InitializeAsync(spawnPoint->Id, token);
  } catch (...) {
    // Nobody else knows of it.
    Destroy(zombie.Get());
    throw;
  }
  co_return controller;
}

}  // namespace Zorvan
