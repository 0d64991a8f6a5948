/*
 * Declares the hub for session events and the arguments that travel with them. Each event has a
 * static Invoke call, an RPC to the other peers and an Observable stream, tied together by a
 * shared name. Use of a thing runs from a request to a grant or reject, which receivers accept
 * only from the master client, and ends with a return. Since the RPCs go to the others, the
 * invoking peer's own streams stay silent, and it has to apply the change to itself.
 */
#pragma once

#include <map>
#include <string>

#include "app/realtime/avatars/InteractableStateArgs.h"
#include "engine/core/Stream.h"
#include "engine/realtime/SessionBehaviour.h"

namespace Zorvan {

// NetworkId is the object of the member who asks, or who is answered.
struct InteractablePermissionRequestEventArgs {
  ReplicatedObjectId NetworkId = 0;
  std::int32_t InteractionId = 0;
  // Names every field of the struct. A new field belongs here too if it is to travel with the
  // event.
  WIRE_FIELDS(NetworkId, InteractionId);
};
// These add no fields but must stay separate types: streams are looked up by argument type, so a
// mere alias would mix grants with requests.
struct InteractablePermissionGrantEventArgs : InteractablePermissionRequestEventArgs {};
struct InteractablePermissionRejectEventArgs : InteractablePermissionRequestEventArgs {};
struct InteractablePermissionReturnEventArgs : InteractablePermissionRequestEventArgs {};
struct RouletteStateRequestEventArgs : InteractablePermissionRequestEventArgs {};

// The first two fields repeat those of the request, so that a receiver can tell which question is
// being answered.
struct RouletteStateResponseEventArgs {
  ReplicatedObjectId NetworkId = 0;
  std::int32_t InteractionId = 0;
  std::int32_t SelectedIndex = 0;
  Quaternion Rotation;
  WIRE_FIELDS(NetworkId, InteractionId, SelectedIndex, Rotation);
};

// Empty, yet needed: it gives the mute event a stream of its own.
struct MuteUserEventArgs {};

// Has no NetworkId, since the effect is placed by its own position and rotation and not by a
// member's object.
struct RandomLotteryEffectEventArgs {
  std::string AssetId;
  // Milliseconds.
  std::int32_t Duration = 0;
  Vector3 Position;
  Quaternion Rotation;
  WIRE_FIELDS(AssetId, Duration, Position, Rotation);
};

// Events of the whole session. What one peer invokes comes out of the stream of the same name on
// all the others. The streams outlast sessions; between sessions nothing is sent.
class LiveCustomEvent : public SessionBehaviour {
 public:
  // Receivers drop this unless the calling peer has state authority over the object of networkId.
  static void InvokeInteractablePermissionRequestEvent(ReplicatedObjectId networkId,
                                                       std::int32_t interactionId);
  // Counts only when the master client calls it. Here networkId is the object of the member who is
  // answered, not one of the master's.
  static void InvokeInteractablePermissionGrantEvent(ReplicatedObjectId networkId,
                                                     std::int32_t interactionId);
  static void InvokeInteractablePermissionRejectEvent(ReplicatedObjectId networkId,
                                                      std::int32_t interactionId);
  // From one who no longer wants what was asked for or granted.
  static void InvokeInteractablePermissionReturnEvent(ReplicatedObjectId networkId,
                                                      std::int32_t interactionId);
  // Needs state authority over the object of networkId, as a request does.
  static void InvokeInteractableStateEvent(ReplicatedObjectId networkId, std::int32_t interactionId,
                                           std::int32_t state);
  // Counts only from the master client. The map is taken by value, so a caller who is done with it
  // can move it in.
  static void InvokeInteractableStateResponseEvent(ReplicatedObjectId networkId,
                                                   std::map<std::int32_t, std::int32_t> states,
                                                   std::uint32_t number);
  static void InvokeRouletteStateRequestEvent(ReplicatedObjectId networkId,
                                              std::int32_t interactionId);
  static void InvokeRouletteStateResponseEvent(ReplicatedObjectId networkId,
                                               std::int32_t interactionId,
                                               std::int32_t selectedIndex, Quaternion rotation);
  static void InvokeMuteUserEvent();
  static void InvokeRandomLotteryEffectEvent(std::string assetId, std::int32_t duration,
                                             Vector3 position, Quaternion rotation);

  static Stream<InteractablePermissionRequestEventArgs>&
  InteractablePermissionRequestEventObservable();
  static Stream<InteractablePermissionGrantEventArgs>& InteractablePermissionGrantEventObservable();
  static Stream<InteractablePermissionRejectEventArgs>&
  InteractablePermissionRejectEventObservable();
  static Stream<InteractablePermissionReturnEventArgs>&
  InteractablePermissionReturnEventObservable();
  static Stream<InteractableStateEventArgs>& InteractableStateEventObservable();
  static Stream<InteractableStateResponseEventArgs>& InteractableStateResponseEventObservable();
  static Stream<RouletteStateRequestEventArgs>& RouletteStateRequestEventObservable();
  static Stream<RouletteStateResponseEventArgs>& RouletteStateResponseEventObservable();
  static Stream<MuteUserEventArgs>& MuteUserEventObservable();
  static Stream<RandomLotteryEffectEventArgs>& RandomLotteryEffectEventObservable();

 protected:
  // Registers this hub, or destroys it if another is registered already.
  void OnCreate() override;

 private:
  // None while there is no hub with a runner.
  static LiveCustomEvent* Sender();
  // Needs a runner, so it is meant for handlers of RPCs that have come in.
  bool IsObjectOf(PlayerRef sender, ReplicatedObjectId id) const;

  // Each RPC_ here has an OnRPC_ handler that takes the sender before the arguments. Macros in the
  // source file define the permission, state and roulette handlers, so a search for their full
  // names won't find them there.
  RPC(Others, RPC_InteractablePermissionRequestEvent, InteractablePermissionRequestEventArgs args);
  RPC(Others, RPC_InteractablePermissionGrantEvent, InteractablePermissionGrantEventArgs args);
  RPC(Others, RPC_InteractablePermissionRejectEvent, InteractablePermissionRejectEventArgs args);
  RPC(Others, RPC_InteractablePermissionReturnEvent, InteractablePermissionReturnEventArgs args);
  RPC(Others, RPC_InteractableStateEvent, InteractableStateEventArgs args);
  RPC(Others, RPC_InteractableStateResponseEvent, InteractableStateResponseEventArgs args);
  RPC(Others, RPC_RouletteStateRequestEvent, RouletteStateRequestEventArgs args);
  RPC(Others, RPC_RouletteStateResponseEvent, RouletteStateResponseEventArgs args);
  RPC(Others, RPC_MuteUserEvent);
  RPC(Others, RPC_RandomLotteryEffectEvent, RandomLotteryEffectEventArgs args);
};

}  // namespace Zorvan
