#pragma once

#include "app/core/SingletonComponent.h"
#include "engine/core/Task.h"

namespace Zorvan {

class ZombieController;
class ZombieSpawnPoint;

class ZombieFactory : public SingletonComponentCurrentSceneOnly<ZombieFactory> {
 public:
  // None when the template is no zombie.
  Task<Ref<ZombieController>> GenerateAsync(Ref<ZombieSpawnPoint> spawnPoint, CancelToken token);
};

}  // namespace Zorvan
