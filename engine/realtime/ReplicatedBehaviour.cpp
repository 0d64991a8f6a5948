/*
 * Passes a behaviour's requests on to its runner and object; without them it is no master client,
 * and a change is cancelled.
 */
#include "engine/realtime/ReplicatedBehaviour.h"

#include "engine/realtime/SessionRunner.h"
#include "engine/realtime/protocol/Messages.h"

namespace Zorvan {

bool ReplicatedBehaviour::IsMasterClient() const {
  return Runner() && Runner()->IsMasterClient();
}

Task<bool> ReplicatedBehaviour::ChangeAsync(std::function<void()> change, CancelToken token) {
  return _object ? _object->ChangeAsync(std::move(change), token) : Task<bool>::FromCanceled();
}

void ReplicatedBehaviour::Address(Messages::RemoteCall& call) const {
  // ReplicatedObject::Receive finds the behaviour by this index, so peers must number them alike.
  call.Object = Id();
  call.Behaviour = _index;
}

}  // namespace Zorvan
