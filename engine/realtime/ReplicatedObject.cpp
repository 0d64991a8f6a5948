#include "engine/realtime/ReplicatedObject.h"

#include "engine/core/Guard.h"
#include "engine/realtime/ReplicatedBehaviour.h"
#include "engine/realtime/ReplicatedState.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

ReplicatedObject::ReplicatedObject() = default;

ReplicatedObject::~ReplicatedObject() = default;

SessionRunner* ReplicatedObject::Runner() const {
  return static_cast<SessionRunner*>(_runner.Get());
}

bool ReplicatedObject::HasStateAuthority() const {
  return _localPlayer != NoPlayer && _stateAuthority == _localPlayer;
}

bool ReplicatedObject::HasInputAuthority() const {
  return _localPlayer != NoPlayer && _inputAuthority == _localPlayer;
}

Messages::Identity ReplicatedObject::AuthorityIdentity() const {
  return Runner() ? Runner()->IdentityOf(_stateAuthority) : Messages::Identity();
}

void ReplicatedObject::RequestStateAuthority() {
  if (!Runner()) return;
  _isAuthorityWanted = true;
  Runner()->Send(Messages::RequestAuthority{_id});
}

Task<> ReplicatedObject::TakeStateAuthorityAsync(CancelToken token) {
  if (!_isSpawned) return Task<>::FromCanceled();
  if (!IsShared() && !HasStateAuthority())
    throw std::logic_error("a personal object stays its owner's");
  Runner()->Send(Messages::RequestAuthority{_id});
  return _authorityWaits.emplace_back(token).GetTask();
}

void ReplicatedObject::AssignInputAuthority(PlayerRef player) {
  if (Runner() && HasStateAuthority()) Runner()->Send(Messages::InputAuthority{_id, player});
}

// Destroyed without a despawn: the others must not keep what nobody moves any more.
void ReplicatedObject::OnDestroyed() {
  if (Runner() && HasStateAuthority() && !IsShared()) Runner()->Send(Messages::Despawn{_id});
  End();
}

template <class F>
void ReplicatedObject::ForEachBehaviour(F work) {
  for (ReplicatedBehaviour* behaviour : _behaviours) {
    if (_isSpawned && !behaviour->IsDestroyed()) RunGuarded([&] { work(*behaviour); });
  }
}

void ReplicatedObject::Prepare(std::string templateKey) {
  _templateKey = std::move(templateKey);
  std::vector<ReplicatedProperty*> properties;
  for (ReplicatedBehaviour* behaviour : Owner()->AllInChildren<ReplicatedBehaviour>(true)) {
    behaviour->_index = static_cast<std::uint16_t>(_behaviours.size());
    _behaviours.push_back(behaviour);
    _keptBehaviours.push_back(std::make_unique<KeepAlive>(*behaviour));
    properties.insert(properties.end(), behaviour->_properties.begin(),
                      behaviour->_properties.end());
  }
  _state = std::make_unique<ReplicatedState>(std::move(properties));
}

void ReplicatedObject::BeforeSpawn() {
  for (ReplicatedBehaviour* behaviour : _behaviours) behaviour->BeforeSpawn();
}

void ReplicatedObject::Begin(SessionRunner& runner, ReplicatedObjectId id,
                             PlayerRef stateAuthority) {
  _runner = &runner;
  _id = id;
  _localPlayer = runner.LocalPlayer();
  _stateAuthority = stateAuthority;
  _isSpawned = true;
  for (ReplicatedBehaviour* behaviour : _behaviours) {
    behaviour->_object = this;
    behaviour->_runner = &runner;
  }
  Owner()->SetActive(true);
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.Spawned(); });
  _state->NotifyChanges();
}

void ReplicatedObject::Tick() {
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.OnNetworkTick(); });
}

void ReplicatedObject::Render() {
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.OnRender(); });
}

void ReplicatedObject::Receive(const Messages::RemoteCall& call) {
  if (call.Behaviour >= _behaviours.size() || _behaviours[call.Behaviour]->IsDestroyed()) return;
  _behaviours[call.Behaviour]->SessionBehaviour::Receive(call);
}

void ReplicatedObject::OnAuthorityChanged(PlayerRef authority,
                                          const std::vector<std::string>& slots) {
  const bool isNew = std::exchange(_stateAuthority, authority) != authority;
  if (isNew) {
    _state->OnWriterChanged();
    _state->Restore(slots);
    _state->NotifyChanges();
  }
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.StateAuthorityChanged(); });
  if (HasStateAuthority()) AnswerAuthorityWaits(isNew);
}

void ReplicatedObject::AnswerAuthorityWaits(bool isNew) {
  const std::vector<CompletionSource<>> waits = std::exchange(_authorityWaits, {});
  const bool isWanted = std::exchange(_isAuthorityWanted, false) || waits.empty() ||
                        std::ranges::any_of(waits, &CompletionSource<>::IsPending);
  if (isNew && !isWanted) return Runner()->Send(Messages::ReturnAuthority{_id});
  for (const CompletionSource<>& wait : waits) wait.TrySetResult();
}

void ReplicatedObject::OnIdentityChanged() {
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.AuthorityIdentityChanged(); });
}

void ReplicatedObject::End() {
  if (!std::exchange(_isSpawned, false)) return;
  _state->End();
  if (SessionRunner* runner = Runner()) {
    for (ReplicatedBehaviour* behaviour : _behaviours) {
      RunGuarded([&] { behaviour->Despawned(*runner); });
    }
  }
  for (ReplicatedBehaviour* behaviour : _behaviours) {
    behaviour->_object = nullptr;
    behaviour->_runner = nullptr;
  }
  _runner = nullptr;
  _localPlayer = NoPlayer;
  for (const CompletionSource<>& wait : std::exchange(_authorityWaits, {})) wait.TrySetCanceled();
}

}  // namespace Zorvan
