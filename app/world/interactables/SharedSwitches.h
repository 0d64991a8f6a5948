#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "app/realtime/avatars/InteractableStateArgs.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/core/Subscription.h"

namespace Zorvan {

class ReplicatedObject;

// Lamps, curtains, doors and wheels stand alike for everybody in the place: as the city says.
// - The player has switched one: it stands so at once, and the city is asked. It tells all, the
//   player too, in one order; or the player alone, if another has the use of the thing.
// - The player comes in or back: the city tells how all stands. What the player switched while the
//   line was dead is asked for again, unless somebody else has switched that thing since.
// - The player knows of later words than the city, which was restarted: they remind it.
class SharedSwitches {
 public:
  using States = std::map<std::int32_t, std::int32_t>;

  void Initialize(const std::vector<Ref<InteractableObject>>& objects);
  // As the host of a room has them, by their ids. That holds for what the city has not heard of.
  void SetObjectsState(const States& states);

 private:
  struct Thing {
    Ref<InteractableObject> Object;
    std::int32_t BuiltState;
    // Of the player's: the city will say more about it.
    int Unanswered = 0;
  };

  void OnSwitchedByPlayer(std::int32_t id, std::int32_t state);
  void OnSwitched(const InteractableStateEventArgs& switched);
  void OnTold(const InteractableStateResponseEventArgs& told);
  bool IsInformed() const;
  void Remind(ReplicatedObject& body);
  static std::int32_t StateIn(const States& states, std::int32_t id, const Thing& thing);

  std::map<std::int32_t, Thing> _things;
  // What the city has said, up to the word with this number.
  States _known;
  std::uint32_t _number = 0;
  // The player's body that has reminded the city, and the one that knows how all stands.
  Ref<ReplicatedObject> _reminder, _informed;
  SubscriptionBag _subscriptions;
};

}  // namespace Zorvan
