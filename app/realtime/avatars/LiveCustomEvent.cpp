/*
 * Carries session-wide events between peers. A static Invoke call sends an RPC through the one
 * registered hub, and the handler on the receiving peers publishes the arguments on a stream kept
 * for their type. Before publishing, handlers for questions and state changes check that the
 * sender holds the object named, and handlers for answers check that the sender is the master
 * client; the mute and lottery events are published as they come. The streams do not belong to the
 * hub, so subscribing needs none, while invoking without one does nothing.
 */
#include "app/realtime/avatars/LiveCustomEvent.h"

#include "engine/core/AppStatic.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

namespace {

// The hub that sends for the whole app. It is empty until the first one is created, so it is
// tested before use.
const AppStatic<Ref<LiveCustomEvent>> Instance;

// The argument type alone picks the stream. Two events with the same argument type would share one
// and hear each other, so every event needs a type of its own.
template <class TArgs>
Subject<TArgs>& Events() {
  // A local static in a template exists once for each TArgs, so the getter and the handler of an
  // event reach the same stream.
  static const AppStatic<Subject<TArgs>> events;
  return *events;
}

}  // namespace

void LiveCustomEvent::OnCreate() {
  // A second hub removes itself and leaves the registered one in place, so there is one sender at
  // a time.
  if (*Instance) return Destroy(this);
  *Instance = this;
}

LiveCustomEvent* LiveCustomEvent::Sender() {
  // A registered hub may still be without a runner, and then it cannot send. Callers take null as
  // a reason to drop the event: nothing is queued for later.
  return *Instance && (*Instance)->Runner() ? Instance->Get() : nullptr;
}

void LiveCustomEvent::InvokeInteractablePermissionRequestEvent(ReplicatedObjectId networkId,
                                                               std::int32_t interactionId) {
  if (auto* hub = Sender()) hub->RPC_InteractablePermissionRequestEvent({networkId, interactionId});
}

void LiveCustomEvent::InvokeInteractablePermissionGrantEvent(ReplicatedObjectId networkId,
                                                             std::int32_t interactionId) {
  // The outer braces are for the derived struct, which has no fields of its own, and the inner
  // ones for its base, which holds both values.
  if (auto* hub = Sender()) hub->RPC_InteractablePermissionGrantEvent({{networkId, interactionId}});
}

void LiveCustomEvent::InvokeInteractablePermissionRejectEvent(ReplicatedObjectId networkId,
                                                              std::int32_t interactionId) {
  if (auto* hub = Sender())
    hub->RPC_InteractablePermissionRejectEvent({{networkId, interactionId}});
}

void LiveCustomEvent::InvokeInteractablePermissionReturnEvent(ReplicatedObjectId networkId,
                                                              std::int32_t interactionId) {
  if (auto* hub = Sender())
    hub->RPC_InteractablePermissionReturnEvent({{networkId, interactionId}});
}

void LiveCustomEvent::InvokeInteractableStateEvent(ReplicatedObjectId networkId,
                                                   std::int32_t interactionId,
                                                   std::int32_t state) {
  if (auto* hub = Sender()) hub->RPC_InteractableStateEvent({networkId, interactionId, state});
}

void LiveCustomEvent::InvokeInteractableStateResponseEvent(
    ReplicatedObjectId networkId, std::map<std::int32_t, std::int32_t> states,
    std::uint32_t number) {
  if (auto* hub = Sender())
    hub->RPC_InteractableStateResponseEvent({networkId, std::move(states), number});
}

void LiveCustomEvent::InvokeRouletteStateRequestEvent(ReplicatedObjectId networkId,
                                                      std::int32_t interactionId) {
  if (auto* hub = Sender()) hub->RPC_RouletteStateRequestEvent({{networkId, interactionId}});
}

void LiveCustomEvent::InvokeRouletteStateResponseEvent(ReplicatedObjectId networkId,
                                                       std::int32_t interactionId,
                                                       std::int32_t selectedIndex,
                                                       Quaternion rotation) {
  if (auto* hub = Sender())
    hub->RPC_RouletteStateResponseEvent({networkId, interactionId, selectedIndex, rotation});
}

void LiveCustomEvent::InvokeMuteUserEvent() {
  if (auto* hub = Sender()) hub->RPC_MuteUserEvent();
}

void LiveCustomEvent::InvokeRandomLotteryEffectEvent(std::string assetId, std::int32_t duration,
                                                     Vector3 position, Quaternion rotation) {
  if (auto* hub = Sender())
    hub->RPC_RandomLotteryEffectEvent({assetId, duration, position, rotation});
}

Stream<RandomLotteryEffectEventArgs>& LiveCustomEvent::RandomLotteryEffectEventObservable() {
  return Events<RandomLotteryEffectEventArgs>();
}

void LiveCustomEvent::OnRPC_RandomLotteryEffectEvent(PlayerRef, RandomLotteryEffectEventArgs args) {
  Events<RandomLotteryEffectEventArgs>().Publish(args);
}

Stream<MuteUserEventArgs>& LiveCustomEvent::MuteUserEventObservable() {
  return Events<MuteUserEventArgs>();
}

void LiveCustomEvent::OnRPC_MuteUserEvent(PlayerRef) {
  Events<MuteUserEventArgs>().Publish();
}

// False as well for an id this peer doesn't find, so an event about an object that is not here is
// dropped. If A has state authority over object 7, a request naming 7 passes from A and fails from
// B.
bool LiveCustomEvent::IsObjectOf(PlayerRef sender, ReplicatedObjectId id) const {
  const ReplicatedObject* object = Runner()->FindObject(id);
  return object && object->StateAuthority() == sender;
}

// Nobody asks, gives back or switches for another.
#define MEMBERS_EVENT(name)                                                     \
  Stream<name##Args>& LiveCustomEvent::name##Observable() {                     \
    return Events<name##Args>();                                                \
  }                                                                             \
  void LiveCustomEvent::OnRPC_##name(PlayerRef sender, name##Args args) {       \
    if (IsObjectOf(sender, args.NetworkId)) Events<name##Args>().Publish(args); \
  }

// Each line defines the stream getter and the RPC handler of one event. The name must match the
// header's RPC_ and Observable declarations, and its Args struct needs a NetworkId for the check
// on the sender.
MEMBERS_EVENT(InteractablePermissionRequestEvent)
MEMBERS_EVENT(InteractablePermissionReturnEvent)
MEMBERS_EVENT(InteractableStateEvent)
MEMBERS_EVENT(RouletteStateRequestEvent)

// Only the master has a say in who uses what, and in how things stand.
#define MASTERS_EVENT(name)                                                     \
  Stream<name##Args>& LiveCustomEvent::name##Observable() {                     \
    return Events<name##Args>();                                                \
  }                                                                             \
  void LiveCustomEvent::OnRPC_##name(PlayerRef sender, name##Args args) {       \
    if (sender == Runner()->MasterClient()) Events<name##Args>().Publish(args); \
  }

MASTERS_EVENT(InteractablePermissionGrantEvent)
MASTERS_EVENT(InteractablePermissionRejectEvent)
MASTERS_EVENT(InteractableStateResponseEvent)
MASTERS_EVENT(RouletteStateResponseEvent)

}  // namespace Zorvan
