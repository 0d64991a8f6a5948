#pragma once

#include "engine/core/SceneObject.h"

namespace Zorvan {

class ZombieSpawnPoint : public Component {
 public:
  // Of the zombie's row in the master data.
  std::int32_t Id = 0;
};

}  // namespace Zorvan
