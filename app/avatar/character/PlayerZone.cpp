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
  const bool wasInside = IsPlayerInside(), hasStayed = IsPlayerWhereItStood();
  _inside.push_back({&other});
  _standing = other.Owner()->Position();
  OnEntered.Publish(Player());
  if (!wasInside) OnArrived.Publish(Player());
  if (!wasInside && !hasStayed) OnWalkedIn.Publish(Player());
}

void PlayerZone::OnTriggerStay(Collider& other) {
  for (Contact& contact : _inside) {
    if (contact.With != &other) continue;
    contact.StepsUnheard = 0;
    _standing = other.Owner()->Position();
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
  // After a lost line the player gets a new body where the old one was.
  if (_inside.empty() && Player() && !IsPlayerWhereItStood()) _standing.reset();
}

void PlayerZone::OnDisabled() {
  _inside.clear();
  _standing.reset();
}

bool PlayerZone::IsPlayerWhereItStood() const {
  constexpr float Sway = 0.05f;
  const Ref<CharacterBase> player = _standing ? Player() : nullptr;
  return player && Vector3::Distance(player->Owner()->Position(), *_standing) < Sway;
}

}  // namespace Zorvan
