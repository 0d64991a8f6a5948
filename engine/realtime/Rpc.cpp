/*
 * Decides where a remote call runs: here, at other peers through the runner, or both.
 */
#include "engine/realtime/Rpc.h"

#include "engine/realtime/SessionBehaviour.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/realtime/protocol/Messages.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/store/Hash.h"

namespace Zorvan {

RpcBase::RpcBase(SessionBehaviour* owner, const char* name, RpcTarget target)
    : _owner(owner), _name(name), _nameHash(Crc32(name)), _target(target) {
  owner->_calls.push_back(this);
}

void RpcBase::Send(std::string arguments, std::string speech) {
  // Checked first, so too large a call fails even without a session.
  if (arguments.size() + speech.size() > RelayLimits::CallBytes) {
    throw std::length_error("the arguments of a remote call are too large");
  }
  const bool isForMe =
      _target == RpcTarget::All || (_target == RpcTarget::Authority && _owner->IsAuthority());
  // All does both. Authority does one: its holder runs the call here and sends nothing, anybody
  // else only sends. Others only sends.
  const bool isForOthers = _target != RpcTarget::Authority || !isForMe;
  SessionRunner* runner = _owner->Runner();
  if (isForOthers && runner && runner->IsJoined()) {
    Messages::RemoteCall call{
        .NameHash = _nameHash, .Target = _target, .Arguments = arguments, .Speech = speech};
    _owner->Address(call);
    runner->Send(call);
  }
  // Runs at once, without a trip through the relay, and with NoPlayer as sender when there is no
  // runner.
  if (isForMe) Receive(runner ? runner->LocalPlayer() : NoPlayer, arguments, speech);
}

}  // namespace Zorvan
