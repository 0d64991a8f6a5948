#pragma once

#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/realtime/Rpc.h"

namespace Zorvan {

class SessionRunner;
namespace Messages {
struct RemoteCall;
}

// A component that takes part in a session. By itself it belongs to no networked object: on the
// runner's object, or given to SessionRunner::AddBehaviour, its calls go to the whole session, and
// their authority is the master client. Its hooks also run while its object is inactive.
class SessionBehaviour : public Component {
 public:
  // None outside a session.
  SessionRunner* Runner() const;

 protected:
  // On every peer, SessionRunner::DeltaTime apart.
  virtual void OnNetworkTick() {}
  // On every peer, once a frame, after the ticks and before all other hooks of the frame.
  virtual void OnRender() {}

 private:
  friend class ReplicatedObject;
  friend class RpcBase;
  friend class SessionRunner;
  friend class SharedLayout;

  virtual bool IsAuthority() const;
  virtual void Address(Messages::RemoteCall& call) const {}
  void Receive(const Messages::RemoteCall& call);

  Ref<Component> _runner;
  std::vector<RpcBase*> _calls;
};

}  // namespace Zorvan
