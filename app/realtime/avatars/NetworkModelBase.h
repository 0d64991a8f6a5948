#pragma once

#include "engine/realtime/ReplicatedBehaviour.h"

namespace Zorvan {

class INetworkModel {};

// The networked half of an object; what the user sees of it is a NetworkViewBase beside it. An
// override calls these hooks last, so that the view finds the model ready.
class NetworkModelBase : public ReplicatedBehaviour, public INetworkModel {
 public:
  Stream<SessionRunner*>& SpawnedObservable() { return _spawned; }
  Stream<SessionRunner*>& DespawnedObservable() { return _despawned; }

 protected:
  void Spawned() override { _spawned.Publish(Runner()); }
  void Despawned(SessionRunner& runner) override { _despawned.Publish(&runner); }

 private:
  Subject<SessionRunner*> _spawned;
  Subject<SessionRunner*> _despawned;
};

}  // namespace Zorvan
