#pragma once

#include <string>

#include "app/core/SingletonComponent.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

class ZombieController;
class ZombieSpawnPoint;

// Makes zombies, below its own object.
class ZombieFactory : public SingletonComponentCurrentSceneOnly<ZombieFactory> {
 public:
  // None when the template is no zombie.
  Task<Ref<ZombieController>> GenerateAsync(Ref<ZombieSpawnPoint> spawnPoint, CancelToken token);

 private:
  TUNED(std::string, _zombieBasePath, "Ingame/Zombie/ZombieBase");
};

}  // namespace Zorvan
