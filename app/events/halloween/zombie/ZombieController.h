#pragma once

#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

// A zombie of this player's street.
class ZombieController : public Component {
 public:
  ObservableValue<bool> IsInitialized{false};
  // Purified, and faded away.
  ObservableValue<bool> IsDead{false};

  Task<> InitializeAsync(std::int32_t id, CancelToken token);

  // The player begins to purify it.
  void ReceiveAttack();
  void ResetAfterPlayerInterrupt();
  // It is purified. Only the player's own hit costs the player's power.
  void Die(bool isByPlayer);
};

}  // namespace Zorvan
