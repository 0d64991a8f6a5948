#pragma once

#include <functional>
#include <optional>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/realtime/PlayerRef.h"

namespace Zorvan {

class ReplicatedObject;

struct SpawnOptions {
  // The template's own where none is given.
  std::optional<Vector3> Position;
  std::optional<Quaternion> Rotation;
  PlayerRef InputAuthority = NoPlayer;
  // Runs inside the call, before the first state is taken.
  std::function<void(ReplicatedObject&)> BeforeSpawn;
  // Yields the session's object of this template where there is one. The relay decides, so two who
  // ask at once get the same.
  bool UnlessExists = false;
};

}  // namespace Zorvan
