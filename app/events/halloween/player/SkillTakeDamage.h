#pragma once

#include "app/events/halloween/player/SkillBase.h"

namespace Zorvan {

class HalloweenPlayer;

// A zombie has got the player, who stumbles, and is then left alone for a while.
class SkillTakeDamage : public SkillBase {
 public:
  static constexpr float InvincibleSecondsTime = 3;

  explicit SkillTakeDamage(HalloweenPlayer& controller);

  // Ends whatever else the avatar was doing.
  Subject<> InterruptByTakeDamage;

  Task<> Active(CancelToken token) override;

 private:
  Task<> StumbleAsync(CancelToken token);

  const Ref<HalloweenPlayer> _controller;
};

}  // namespace Zorvan
