#include "app/avatar/character/PlayerZone.h"

#include <algorithm>

#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"

namespace Zorvan {

namespace {

Ref<CharacterBase> Player() {
  return MainSystem::IsInstance() ? PlayerDataManager::Current().PlayerCharacter : nullptr;
}

}  // namespace

bool ColliderExtension::IsMyPlayerCollider(const Collider& collider) {
  const Ref<CharacterBase> player = Player();
  return player && player->Owner() == collider.Owner();
}

bool PlayerZone::IsPlayerInside() const {
  return std::ranges::any_of(_inside, [](const Contact& contact) {
    return contact.With && contact.With->IsActiveAndEnabled();
  });
}

void PlayerZone::OnTriggerEnter(Collider& other) {
  if (!ColliderExtension::IsMyPlayerCollider(other)) return;
  // One that was switched off and on comes again without having left.
  std::erase_if(_inside, [&](const Contact& contact) { return contact.With == &other; });
  const bool wasInside = IsPlayerInside();
  _inside.push_back({&other});
  OnEntered.Publish(Player());
  if (!wasInside) OnArrived.Publish(Player());
}

void PlayerZone::OnTriggerStay(Collider& other) {
  for (Contact& contact : _inside) {
    if (contact.With == &other) contact.StepsUnheard = 0;
  }
}

void PlayerZone::OnTriggerExit(Collider& other) {
  if (!ColliderExtension::IsMyPlayerCollider(other)) return;
  std::erase_if(_inside, [&](const Contact& contact) { return contact.With == &other; });
  if (!IsPlayerInside()) OnExited.Publish(Player());
}

// A collider that is switched off leaves without a word, and may come back on somewhere else.
void PlayerZone::OnPhysicsStep() {
  for (Contact& contact : _inside) ++contact.StepsUnheard;
  std::erase_if(_inside, [](const Contact& contact) { return contact.StepsUnheard > 1; });
}

}  // namespace Zorvan
