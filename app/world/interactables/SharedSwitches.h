#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <vector>

#include "app/realtime/avatars/InteractableStateArgs.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/core/Subscription.h"

namespace Zorvan {

class InteractablePermissionManager;
class NetworkAvatarModel;
class ReplicatedObject;

// Lamps, curtains and doors stand alike for everybody in the place.
// - The player has switched one: the others are told.
// - Another member has: it follows, unless somebody else has the use of it.
// - The player comes in: the city tells how all stands that was switched before.
// - The player comes back, and the city doesn't know all that was switched here: it was restarted,
//   or the player's line was dead. Then they tell it.
class SharedSwitches {
 public:
  using States = std::map<std::int32_t, std::int32_t>;

  explicit SharedSwitches(const InteractablePermissionManager& permissions)
      : _permissions(permissions) {}

  void Initialize(const std::vector<Ref<InteractableObject>>& objects);
  // As the host of a room has them, by their ids.
  void SetObjectsState(const States& states);

 private:
  void OnSwitchedByPlayer(std::int32_t id, std::int32_t state);
  void OnSwitchedByOther(const InteractableStateEventArgs& switched);
  void OnTold(const InteractableStateResponseEventArgs& told);
  void OnPlayerJoined(const NetworkAvatarModel& player);
  void Follow(std::int32_t id, std::int32_t state);
  InteractableObject* Find(std::int32_t id) const;
  States StatesOf(const std::set<std::int32_t>& ids) const;

  const InteractablePermissionManager& _permissions;
  std::map<std::int32_t, Ref<InteractableObject>> _objects;
  // Since the scene was built.
  std::set<std::int32_t> _switched;
  // The player's body that the city has told.
  Ref<ReplicatedObject> _informed;
  SubscriptionBag _subscriptions;
};

}  // namespace Zorvan
