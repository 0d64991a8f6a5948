#include "app/world/interactables/SharedSwitches.h"

#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/world/interactables/InteractablePermissionManager.h"
#include "engine/realtime/ReplicatedObject.h"

namespace Zorvan {

void SharedSwitches::Initialize(const std::vector<Ref<InteractableObject>>& objects) {
  for (const Ref<InteractableObject>& object : objects) {
    const std::int32_t id = object->InteractableId;
    _objects[id] = object;
    object->OnSwitched.Subscribe(_subscriptions,
                                 [this, id](std::int32_t state) { OnSwitchedByPlayer(id, state); });
  }
  LiveCustomEvent::InteractableStateEventObservable().Subscribe(
      _subscriptions,
      [this](const InteractableStateEventArgs& switched) { OnSwitchedByOther(switched); });
  LiveCustomEvent::InteractableStateResponseEventObservable().Subscribe(
      _subscriptions, [this](const InteractableStateResponseEventArgs& told) { OnTold(told); });
  LiveSessionManager::Instance()->MemberManager().MemberJoinedObservable().Subscribe(
      _subscriptions, [this](const LiveSessionMemberManager::Member& member) {
        if (member->HasStateAuthority()) OnPlayerJoined(*member);
      });
}

void SharedSwitches::OnSwitchedByPlayer(std::int32_t id, std::int32_t state) {
  _switched.insert(id);
  for (const auto& player : LiveSessionManager::Instance()->MemberManager().LocalMembers())
    LiveCustomEvent::InvokeInteractableStateEvent(player->Id(), id, state);
}

// It comes with the use or after it, and begins none.
void SharedSwitches::OnSwitchedByOther(const InteractableStateEventArgs& switched) {
  if (!_permissions.IsHeldByOther(switched.NetworkId, switched.InteractionId))
    Follow(switched.InteractionId, switched.State);
}

void SharedSwitches::OnTold(const InteractableStateResponseEventArgs& told) {
  const SessionRunner* runner = LiveSessionManager::Instance()->Runner();
  ReplicatedObject* body = runner ? runner->FindObject(told.NetworkId) : nullptr;
  if (!body || !body->HasStateAuthority()) return;
  _informed = body;
  std::set<std::int32_t> untold = _switched;
  for (const auto& [id, state] : told.States) {
    untold.erase(id);
    Follow(id, state);
  }
  for (const auto& [id, state] : StatesOf(untold))
    LiveCustomEvent::InvokeInteractableStateEvent(told.NetworkId, id, state);
}

void SharedSwitches::OnPlayerJoined(const NetworkAvatarModel& player) {
  if (!_switched.empty() && _informed != player.NetworkObject())
    LiveCustomEvent::InvokeInteractableStateResponseEvent(player.Id(), StatesOf(_switched));
}

SharedSwitches::States SharedSwitches::StatesOf(const std::set<std::int32_t>& ids) const {
  States states;
  for (const std::int32_t id : ids) {
    if (const InteractableObject* object = Find(id)) states[id] = object->State.Value();
  }
  return states;
}

void SharedSwitches::Follow(std::int32_t id, std::int32_t state) {
  InteractableObject* object = Find(id);
  if (!object) return;
  _switched.insert(id);
  object->FollowSwitch(state);
}

void SharedSwitches::SetObjectsState(const States& states) {
  for (const auto& [id, state] : states) {
    if (InteractableObject* object = Find(id)) object->State.Set(state);
  }
}

InteractableObject* SharedSwitches::Find(std::int32_t id) const {
  const auto found = _objects.find(id);
  return found == _objects.end() ? nullptr : found->second.Get();
}

}  // namespace Zorvan
