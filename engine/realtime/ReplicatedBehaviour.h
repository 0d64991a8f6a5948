#pragma once

#include <vector>

#include "engine/realtime/Replicated.h"
#include "engine/realtime/ReplicatedObject.h"
#include "engine/realtime/SessionBehaviour.h"

namespace Zorvan {

// A component with networked properties and calls, on or below a ReplicatedObject; see
// docs/networked-object.md.
class ReplicatedBehaviour : public SessionBehaviour {
 public:
  // From just before Spawned to just after Despawned.
  bool IsSpawned() const { return _object != nullptr; }
  // None unless spawned.
  ReplicatedObject* NetworkObject() const { return _object; }
  ReplicatedObjectId Id() const { return _object ? _object->Id() : 0; }
  bool HasStateAuthority() const { return _object && _object->HasStateAuthority(); }
  bool HasInputAuthority() const { return _object && _object->HasInputAuthority(); }
  bool IsMasterClient() const;

 protected:
  // ReplicatedObject::ChangeAsync; cancelled before the spawn and after the despawn.
  Task<bool> ChangeAsync(std::function<void()> change, CancelToken token = {});

  // On the spawning peer, with the object in its place: the time for SetInitial.
  virtual void BeforeSpawn() {}
  // On every peer, late joiners too; the properties can be read in both.
  virtual void Spawned() {}
  virtual void Despawned(SessionRunner& runner) {}
  // On every peer; on one that asked for it also when it had it already.
  virtual void StateAuthorityChanged() {}
  // The city vouches for something else of the state authority's user, such as a new name.
  virtual void AuthorityIdentityChanged() {}

 private:
  friend class ReplicatedObject;
  friend class ReplicatedProperty;
  friend class SharedLayout;

  bool IsAuthority() const override { return HasStateAuthority(); }
  void Address(Messages::RemoteCall& call) const override;

  ReplicatedObject* _object = nullptr;
  std::uint16_t _index = 0;
  std::vector<ReplicatedProperty*> _properties;
};

}  // namespace Zorvan
