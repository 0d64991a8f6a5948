#pragma once

#include <cstdint>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class NavMeshAgent;

// Marks a member as a bot, and steers it on the device that spawned it. An operator's tool.
class BotController : public Component {
 public:
  static constexpr std::int32_t RandomEmote = -1;

  // To where the player stands.
  void Move();
  // A delay is up to three seconds, so that many bots don't move as one.
  void PlayEmote(std::int32_t emoteId, bool isDelay);
  void SetUserControl(bool isUserControl);

 protected:
  void OnFirstFrame() override { TakeAgentAsync().Forget(); }

 private:
  Task<> TakeAgentAsync();
  Task<> WalkAsync(CancelToken token);
  Task<> PlayEmoteAsync(std::int32_t emoteId, bool isDelay);
  void Halt();

  Ref<NavMeshAgent> _agent;
  CancelSource _moveCts;
};

}  // namespace Zorvan
