/*
 * Plays one extra member of the host's session, who sends semi-random messages in each frame. The
 * constructor finds the session through the host's phone, notes the ids of the host's things,
 * joins the voice channel and takes a body, which the later messages need. After that each Act
 * moves the clock, lets the member live and sends one of three kinds of message. Every choice
 * draws from one generator with a fixed seed, so a draw added or removed shifts all later choices.
 */
#include "tests/evening/random/Troublemaker.h"

#include "app/emote/group/NetworkGroupEmote.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/realtime/SessionRunner.h"
#include "tests/evening/random/Reveller.h"

namespace Zorvan {

namespace {

// The manager is looked up inside In, not before it, so that Instance is asked in the setting of
// the host's phone.
std::string SessionOf(Reveller& host) {
  return host.Phone().In([] { return LiveSessionManager::Instance()->Runner()->Session().Name; });
}

}  // namespace

Troublemaker::Troublemaker(City& city, Reveller& host)
    : _member(city, host.UserId, SessionOf(host)) {
  // Ids are kept rather than pointers, so a thing that goes away later leaves only an id that
  // names nothing.
  for (const InteractableObject* thing : host.Things()) _things.push_back(thing->InteractableId);
  _member.Say(Messages::JoinVoice{});
  _member.TakeBody();
}

void Troublemaker::Act(double seconds) {
  // Whole milliseconds: a frame of 1/60 second adds 16, and the rest is dropped.
  _time += static_cast<std::uint32_t>(seconds * 1000);
  _member.Live(seconds);
  switch (Any(3)) {
    case 0:
      return TalkOfSeats();
    case 1:
      return TakeThings();
    default:
      Misbehave();
  }
}

void Troublemaker::TalkOfSeats() {
  using Seat = InteractablePermissionRequestEventArgs;
  _member.Call("RPC_InteractablePermissionRequestEvent", Seat{_member.Body, AnyThing()});
  for (const char* answer : {"Grant", "Reject"})
    _member.Call("RPC_InteractablePermission" + std::string(answer) + "Event",
                 Seat{AnyObject(), AnyThing()});
  _member.Call("RPC_InteractableStateResponseEvent",
               InteractableStateResponseEventArgs{AnyObject(), {{AnyThing(), 1}}});
  // Sits wherever they like.
  _member.Say(
      Messages::State{.Time = _time, .Object = _member.Body, .Values = {{0, ToWire(AnyThing())}}});
  _member.Say(Messages::RemoteCall{.Object = _member.Body,
                                   .NameHash = Crc32("RPC_SetInteracting"),
                                   .Arguments = ToWire(AnyThing())});
}

void Troublemaker::TakeThings() {
  // One object for both messages: its state is sent straight after the request, without waiting
  // for an answer.
  const ReplicatedObjectId object = AnyObject();
  _member.Say(Messages::RequestAuthority{.Object = object, .Question = _time, .IsForChange = true});
  _member.Say(Messages::State{.Time = _time,
                              .Object = object,
                              .Values = {{static_cast<std::uint16_t>(Any(8)), ToWire(_time)}},
                              .Grant = Any(20)});
  if (Any(10) == 0)
    _member.Spawn({.Template = NetworkGroupEmote::Key,
                   .IsShared = true,
                   .Slots = {ToWire(std::int32_t{1}), ToWire(0.f), ToWire(std::int32_t{1})}});
}

void Troublemaker::Misbehave() {
  // The sequence goes up by one for each 20 ms and wraps in its 8 bits: at 5120 ms it is 0 again.
  _member.Say(Messages::VoiceFrame{.Stream = 1,
                                   .Sequence = static_cast<std::uint8_t>(_time / 20),
                                   .Sound = std::string(99, 'x')});
  if (Any(10) == 0)
    _member.Say(Messages::VoiceBegan{.Stream = 1, .IsStereo = true, .UserData = _member.Body});
  if (Any(30) == 0) _member.Call("RPC_MuteUserEvent", Messages::SignOfLife{});
  if (Any(40) != 0) return;
  // A new body follows at once, because the other messages name the member's body.
  _member.Say(Messages::Despawn{_member.Body});
  _member.TakeBody();
}

}  // namespace Zorvan
