/*
 * Listens to the trigger of each division and, when the local player's avatar enters one, switches
 * that on and the others off. Leaving is not listened to, so the last one stays on.
 */
#include "app/events/expo/ExhibitionManager.h"

#include "app/avatar/motion/NetworkAvatarController.h"
#include "engine/physics/TriggerEvents.h"

namespace Zorvan {

void ExhibitionManager::OnFirstFrame() {
  for (const Ref<ExhibitionDivisionBase>& division : _divisions) {
    auto* events = division->Owner()->GetOrAdd<TriggerEvents>();
    events->Entered.Subscribe(this, [this, division](Collider* other) {
      const auto* avatar = other->Owner()->Get<NetworkAvatarController>();
      // Without IsLocal, another visitor's avatar would switch the hall for this player.
      if (avatar && avatar->IsLocal) EnterDivision(*division);
    });
  }
}

void ExhibitionManager::EnterDivision(const ExhibitionDivisionBase& target) {
  for (const Ref<ExhibitionDivisionBase>& division : _divisions) {
    division->SetActive(division.Get() == &target);
  }
}

}  // namespace Zorvan
