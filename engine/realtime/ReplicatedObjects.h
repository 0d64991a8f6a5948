#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/realtime/ReplicatedObject.h"
#include "engine/realtime/SpawnOptions.h"
#include "engine/realtime/protocol/Messages.h"

namespace Zorvan {

// The networked objects of one runner, kept in step with the relay.
class ReplicatedObjects {
 public:
  explicit ReplicatedObjects(SessionRunner& runner) : _runner(runner) {}

  Task<Ref<ReplicatedObject>> SpawnAsync(const std::string& key, const SpawnOptions& options,
                                         const CancelToken& token);
  void Despawn(ReplicatedObject& object, bool allowPredicted);
  ReplicatedObject* Find(ReplicatedObjectId id) const;
  // Oldest first.
  std::vector<Ref<ReplicatedObject>> All() const;

  void On(const Messages::SpawnAnswer& answer);
  void On(const Messages::Spawned& spawned);
  void On(const Messages::Despawn& despawn);
  void On(const Messages::State& state);
  void On(const Messages::Poses& poses);
  void On(const Messages::AuthorityChanged& change);
  void On(const Messages::AuthorityRefused& refusal);
  void On(const Messages::InputAuthority& change);
  void On(const Messages::RemoteCall& call);

  // Those that the player holds.
  void OnIdentityChanged(PlayerRef player);

  // The steps of a frame, in their order, around the messages.
  void BeginFrame(double now);
  void Tick();
  void Flush();
  void Flush(ReplicatedObject& object) { Flush(object, nullptr); }
  void Render();
  void EndAll();

 private:
  struct Request {
    Ref<ReplicatedObject> Object;
    CompletionSource<Ref<ReplicatedObject>> Result;
  };

  static ReplicatedObject* Instantiate(const std::string& key);
  void Flush(ReplicatedObject& object, std::vector<Messages::State>* poses);
  void End(ReplicatedObjectId id);

  SessionRunner& _runner;
  std::map<ReplicatedObjectId, Ref<ReplicatedObject>> _objects;
  std::map<std::uint32_t, Request> _requests;
  std::uint32_t _lastRequest = 0;
  // Seconds since the runner was made, at this frame and at the one before.
  double _now = 0;
  double _lastFrame = 0;
};

}  // namespace Zorvan
