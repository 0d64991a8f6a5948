#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/realtime/PlayerRef.h"
#include "engine/realtime/protocol/Messages.h"

namespace Zorvan {

class ReplicatedBehaviour;
class ReplicatedState;
class SessionRunner;

// The root of an object that exists on every peer of a session. It outlasts changes of scene, and
// goes with its despawn or with the session.
class ReplicatedObject : public Component {
 public:
  ReplicatedObject();
  ~ReplicatedObject() override;

  // A personal object, such as an avatar, vanishes with its spawner, who alone ever writes it or
  // calls on it to others. A shared one stays without a holder and goes to whoever asks.
  bool IsShared() const { return _shared; }
  // For the template.
  void SetShared(bool isShared) { _shared.Set(isShared); }

  // 0 before the spawn; it stays after the despawn.
  ReplicatedObjectId Id() const { return _id; }
  const std::string& TemplateKey() const { return _templateKey; }
  bool IsSpawned() const { return _isSpawned; }
  // None unless spawned.
  SessionRunner* Runner() const;

  // NoPlayer where there is none.
  PlayerRef StateAuthority() const { return _stateAuthority; }
  PlayerRef InputAuthority() const { return _inputAuthority; }
  bool HasStateAuthority() const;
  bool HasInputAuthority() const;
  // Who is behind the state authority, as the city vouches; a property says what its writer likes.
  Messages::Identity AuthorityIdentity() const;
  std::string AuthorityUserId() const { return AuthorityIdentity().UserId; }

  void RequestStateAuthority();
  // Asks, and ends after the behaviours have heard of it. Cancelled when the object is despawned,
  // or the relay's rules give it to others. What comes when nobody waits for it any more goes back
  // to whom it was taken from.
  Task<> TakeStateAuthorityAsync(CancelToken token = {});
  // Changes a shared object, and ends when the city has kept that. `change` runs with the authority;
  // it runs again when somebody else had taken that before the change arrived, so it looks at the
  // state first. False when the city refuses the change. One runs at a time.
  Task<bool> ChangeAsync(std::function<void()> change, CancelToken token = {});
  // What stands here now may still be undone.
  bool IsChanging() const { return _isChanging; }
  // For the state authority.
  void AssignInputAuthority(PlayerRef player);

 protected:
  void OnDestroyed() override;

 private:
  friend class ReplicatedObjects;
  friend class ReplicatedProperty;

  struct AuthorityWait {
    std::uint32_t Question;
    // False for one who may not have it.
    CompletionSource<bool> Source;
  };
  // What became of the latest change.
  enum class Verdict : std::uint8_t { Kept, Late, Refused };

  // Finds the behaviours and lays out their slots.
  void Prepare(std::string templateKey);
  void BeforeSpawn();
  void Begin(SessionRunner& runner, ReplicatedObjectId id, PlayerRef stateAuthority,
             std::uint32_t grant = 0);
  void Tick();
  void Render();
  void Receive(const Messages::RemoteCall& call);
  Task<bool> TryTakeAsync(CancelToken token);
  void Ask();
  void OnAuthorityChanged(const Messages::AuthorityChanged& change);
  void OnAuthorityRefused(std::uint32_t question);
  bool IsAuthorityAwaited() const;
  void AnswerAuthorityWaits(std::uint32_t question, bool isNew);
  std::vector<AuthorityWait> TakeWaitsUpTo(std::uint32_t question);
  void OnIdentityChanged();
  void End();
  ReplicatedState& State() { return *_state; }
  template <class F>
  void ForEachBehaviour(F work);

  Ref<Component> _runner;
  std::string _templateKey;
  std::vector<ReplicatedBehaviour*> _behaviours;
  // The state points into the behaviours, which anybody may destroy.
  std::vector<std::unique_ptr<KeepAlive>> _keptBehaviours;
  std::unique_ptr<ReplicatedState> _state;
  std::vector<AuthorityWait> _authorityWaits;
  std::uint32_t _lastQuestion = 0;
  double _askedAt = 0;
  bool _isAuthorityWanted = false;
  Verdict _verdict = Verdict::Kept;
  bool _isChanging = false;
  ReplicatedObjectId _id = 0;
  PlayerRef _localPlayer = NoPlayer;
  PlayerRef _stateAuthority = NoPlayer;
  // What the relay has said last.
  std::uint32_t _grant = 0;
  // When what was sent last was written, in milliseconds of the session.
  std::uint32_t _latestState = 0;
  PlayerRef _inputAuthority = NoPlayer;
  bool _isSpawned = false;

  TUNED(bool, _shared, false);
};

}  // namespace Zorvan
