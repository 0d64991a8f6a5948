#include "engine/realtime/SessionBehaviour.h"

#include "engine/core/Guard.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/realtime/protocol/Messages.h"

namespace Zorvan {

SessionRunner* SessionBehaviour::Runner() const {
  return static_cast<SessionRunner*>(_runner.Get());
}

bool SessionBehaviour::IsAuthority() const {
  return Runner() && Runner()->IsMasterClient();
}

void SessionBehaviour::Receive(const Messages::RemoteCall& call) {
  for (RpcBase* rpc : _calls) {
    // The relay judges a call by the target that it names, so that must be the declared one.
    if (rpc->NameHash() != call.NameHash || rpc->Target() != call.Target) continue;
    RunGuarded([&] { rpc->Receive(call.Sender, call.Arguments, call.Speech); });
  }
}

}  // namespace Zorvan
