/*
 * Keeps switchable things in the same state for the members of a live session. A player's own
 * switch shows at once, is counted as unanswered and sent on; the city's words come back through
 * OnSwitched, one thing at a time, or OnTold, all together. _known and _number hold what was heard
 * last. Single words are neither sent nor taken until OnTold has set _informed to the player's own
 * body, and a new body asks for that answer through Remind.
 */
#include "app/world/interactables/SharedSwitches.h"

#include <utility>

#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "engine/realtime/ReplicatedObject.h"

namespace Zorvan {

namespace {

// None for another member's, and for a bot.
ReplicatedObject* FindOwnBody(ReplicatedObjectId id) {
  const SessionRunner* runner = LiveSessionManager::Instance()->Runner();
  ReplicatedObject* body = runner ? runner->FindObject(id) : nullptr;
  const auto* member = body ? body->Get<NetworkAvatarModel>() : nullptr;
  return member && member->HasStateAuthority() && !member->IsBot() ? body : nullptr;
}

// What somebody has made up leaves it as it was built, also for those who come later.
void Follow(InteractableObject& object, std::int32_t state, std::int32_t built) {
  if (!object.FollowSwitch(state)) object.FollowSwitch(built);
}

}  // namespace

void SharedSwitches::Initialize(const std::vector<Ref<InteractableObject>>& objects) {
  for (const Ref<InteractableObject>& object : objects) {
    const std::int32_t id = object->InteractableId;
    // The state at this moment is kept as the built one, so Initialize must run before anything is
    // switched.
    _things[id] = {object, object->State.Value()};
    object->OnSwitched.Subscribe(_subscriptions,
                                 [this, id](std::int32_t state) { OnSwitchedByPlayer(id, state); });
  }
  LiveCustomEvent::InteractableStateEventObservable().Subscribe(
      _subscriptions, [this](const InteractableStateEventArgs& switched) { OnSwitched(switched); });
  LiveCustomEvent::InteractableStateResponseEventObservable().Subscribe(
      _subscriptions, [this](const InteractableStateResponseEventArgs& told) { OnTold(told); });
  LiveSessionManager::Instance()->MemberManager().MemberJoinedObservable().Subscribe(
      _subscriptions, [this](const LiveSessionMemberManager::Member& member) {
        if (member->HasStateAuthority() && _informed != member->NetworkObject())
          Remind(*member->NetworkObject());
      });
}

void SharedSwitches::OnSwitchedByPlayer(std::int32_t id, std::int32_t state) {
  // Counted even when nothing can be sent yet: OnTold needs the count to ask again.
  ++_things.at(id).Unanswered;
  if (IsInformed()) LiveCustomEvent::InvokeInteractableStateEvent(_informed->Id(), id, state);
}

// It comes with the use or after it, and begins none. What the player has switched since stands
// until the city has heard of that.
void SharedSwitches::OnSwitched(const InteractableStateEventArgs& switched) {
  // Whoever is just back must first say what they knew before.
  if (!IsInformed()) return;
  // Taken before the lookup, so that a word about an unknown thing still moves the number that
  // OnTold compares.
  _number = switched.Number;
  const auto found = _things.find(switched.InteractionId);
  // Somebody may make things up.
  if (found == _things.end() || !found->second.Object) return;
  _known[switched.InteractionId] = switched.State;
  Thing& thing = found->second;
  const bool isOwn = FindOwnBody(switched.NetworkId);
  // Switched to 1 and then to 2, a thing has two unanswered. The answer 1 leaves one and changes
  // nothing, so the thing does not jump back; the answer 2 leaves none and is already seen. Were
  // the last answer 0, the thing would follow it.
  if (isOwn && thing.Unanswered > 0) --thing.Unanswered;
  const bool isSeen = isOwn && thing.Object->State.Value() == switched.State;
  if (thing.Unanswered == 0 && !isSeen) Follow(*thing.Object, switched.State, thing.BuiltState);
}

void SharedSwitches::OnTold(const InteractableStateResponseEventArgs& told) {
  ReplicatedObject* body = FindOwnBody(told.NetworkId);
  if (!body) return;
  // An older number, say 3 against 12 here, has the city reminded and this answer dropped. That
  // happens once for a body: its next answer is taken whatever the number, or the two could go on
  // for ever.
  if (told.Number < _number && _informed != body && _reminder != body) return Remind(*body);
  const bool isBack = std::exchange(_informed, body) != body;
  const States before = std::exchange(_known, told.States);
  std::erase_if(_known, [this](const auto& one) { return !_things.contains(one.first); });
  _number = told.Number;
  for (auto& [id, thing] : _things) {
    if (!thing.Object) continue;
    const std::int32_t state = StateIn(_known, id, thing), own = thing.Object->State.Value();
    const bool isUnanswered = std::exchange(thing.Unanswered, 0) > 0;
    // A wheel that turns for its next state is left alone.
    if (own == state) continue;
    // Known as 0 and switched to 1 on a dead line: if the city still says 0, the 1 is asked for
    // again; if it says 2, the thing follows that.
    if (isBack && isUnanswered && state == StateIn(before, id, thing)) {
      OnSwitchedByPlayer(id, own);
    } else if (isUnanswered || before.contains(id) || _known.contains(id)) {
      // What neither list names and the player has not switched keeps its state, perhaps one from
      // SetObjectsState.
      Follow(*thing.Object, state, thing.BuiltState);
    }
  }
}

bool SharedSwitches::IsInformed() const {
  return _informed && _informed->IsSpawned();
}

// The city answers with all that it knows then.
void SharedSwitches::Remind(ReplicatedObject& body) {
  if (std::exchange(_reminder, &body) != &body)
    LiveCustomEvent::InvokeInteractableStateResponseEvent(body.Id(), _known, _number);
}

void SharedSwitches::SetObjectsState(const States& states) {
  for (const auto& [id, state] : states) {
    const auto found = _things.find(id);
    if (found == _things.end() || _known.contains(id)) continue;
    const Thing& thing = found->second;
    if (thing.Object && thing.Unanswered == 0) thing.Object->State.Set(state);
  }
}

std::int32_t SharedSwitches::StateIn(const States& states, std::int32_t id, const Thing& thing) {
  const auto found = states.find(id);
  return found == states.end() ? thing.BuiltState : found->second;
}

}  // namespace Zorvan
