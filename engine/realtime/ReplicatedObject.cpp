/*
 * Ties the behaviours below an object, their shared state and its authority to a session. Prepare
 * collects them, BeforeSpawn lets them set first values, Begin links them to the runner, and End
 * undoes that. Authority is asked for with rising question numbers; OnAuthorityChanged and
 * OnAuthorityRefused settle the waits up to the number they answer. ChangeAsync builds on this: it
 * writes, asks once more, and learns from the answer whether the write was kept.
 */
#include "engine/realtime/ReplicatedObject.h"

#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Guard.h"
#include "engine/core/Wait.h"
#include "engine/realtime/ReplicatedBehaviour.h"
#include "engine/realtime/ReplicatedState.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

namespace {

// The relay leaves a question without an answer when the object has grown too large for one who asks
// too often.
constexpr double SecondsBetweenQuestions = 2;

}  // namespace

ReplicatedObject::ReplicatedObject() = default;

ReplicatedObject::~ReplicatedObject() = default;

SessionRunner* ReplicatedObject::Runner() const {
  return static_cast<SessionRunner*>(_runner.Get());
}

bool ReplicatedObject::HasStateAuthority() const {
  // After End the local player is NoPlayer, and the authority may be too; without the first test
  // they would match.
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
  // Leaves no wait behind, so Tick doesn't repeat this question. The flag keeps
  // AnswerAuthorityWaits from giving the authority back.
  _isAuthorityWanted = true;
  ++_lastQuestion;
  Ask();
}

// Needs a runner. It sends the latest number, whose answer settles all earlier waits too, so a
// repeat needs no new one.
void ReplicatedObject::Ask() {
  _askedAt = App::Current().Time().RealTime();
  Runner()->Send(Messages::RequestAuthority{_id, _lastQuestion, _isChanging});
}

Task<> ReplicatedObject::TakeStateAuthorityAsync(CancelToken token) {
  if (!co_await TryTakeAsync(token)) throw Canceled();
}

Task<bool> ReplicatedObject::TryTakeAsync(CancelToken token) {
  if (!_isSpawned) return Task<bool>::FromCanceled();
  if (!IsShared() && !HasStateAuthority())
    throw std::logic_error("a personal object stays its owner's");
  const CompletionSource<bool> answer(token);
  // Appended with a rising number, which keeps the list sorted as TakeWaitsUpTo needs it. The
  // holder asks as well: the answer shows that its earlier writes were judged.
  _authorityWaits.push_back({++_lastQuestion, answer});
  Ask();
  return answer.GetTask();
}

// Messages keep their order: the answer to a question comes after the write before it was judged.
Task<bool> ReplicatedObject::ChangeAsync(std::function<void()> change, CancelToken token) {
  while (_isChanging) co_await NextFrame(token);
  // Nothing suspends between the test and this, so only one of several waiting changes gets in.
  _isChanging = true;
  // Runs on an exception or a cancellation too. The flag falls first, so that the question sent
  // here says that no change is going on.
  const AtEnd over([this] {
    _isChanging = false;
    // The next one waits no longer, also when the change was given up.
    if (Runner() && HasStateAuthority()) Ask();
  });
  // A late change runs again on the state that came in, so it must read its values afresh. If two
  // peers add 1 to a score of 5, the later one finds 6 the second time and writes 7.
  do {
    if (!HasStateAuthority() && !co_await TryTakeAsync(token)) co_return false;
    _verdict = Verdict::Kept;
    change();
    // Sent now, so that the question below follows the write.
    if (Runner()) Runner()->SendState(*this);
    // Whoever may no longer have it doesn't know what became of the change, and can't repeat it.
    if (!co_await TryTakeAsync(token) && _verdict == Verdict::Late) co_return false;
  } while (_verdict == Verdict::Late);
  // A refused change isn't repeated. One that was kept counts as done even if the authority was
  // lost afterwards.
  co_return _verdict == Verdict::Kept;
}

void ReplicatedObject::AssignInputAuthority(PlayerRef player) {
  if (Runner() && HasStateAuthority()) Runner()->Send(Messages::InputAuthority{_id, player});
}

// Destroyed without a despawn: the others must not keep what nobody moves any more.
void ReplicatedObject::OnDestroyed() {
  if (Runner() && HasStateAuthority() && !IsShared()) Runner()->Send(Messages::Despawn{_id});
  // Comes last, as it clears the runner and the local player that the test above needs.
  End();
}

template <class F>
void ReplicatedObject::ForEachBehaviour(F work) {
  for (ReplicatedBehaviour* behaviour : _behaviours) {
    // Tested anew for each behaviour, since the work of one may end the object or destroy the
    // next.
    if (_isSpawned && !behaviour->IsDestroyed()) RunGuarded([&] { work(*behaviour); });
  }
}

void ReplicatedObject::Prepare(std::string templateKey) {
  _templateKey = std::move(templateKey);
  std::vector<ReplicatedProperty*> properties;
  for (ReplicatedBehaviour* behaviour : Owner()->AllInChildren<ReplicatedBehaviour>(true)) {
    behaviour->_index = static_cast<std::uint16_t>(_behaviours.size());
    _behaviours.push_back(behaviour);
    // The plain pointers are still asked IsDestroyed later on, so the behaviours must stay in
    // memory.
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
                             PlayerRef stateAuthority, std::uint32_t grant) {
  _runner = &runner;
  _id = id;
  _localPlayer = runner.LocalPlayer();
  _stateAuthority = stateAuthority;
  _grant = grant;
  _isSpawned = true;
  // All are linked before the first Spawned runs, so that one behaviour can use another there.
  for (ReplicatedBehaviour* behaviour : _behaviours) {
    behaviour->_object = this;
    behaviour->_runner = &runner;
  }
  Owner()->SetActive(true);
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.Spawned(); });
  // After Spawned, so that listeners added there hear the first state.
  _state->NotifyChanges();
}

void ReplicatedObject::Tick() {
  const double now = App::Current().Time().RealTime();
  if (IsAuthorityAwaited() && now - _askedAt > SecondsBetweenQuestions) Ask();
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.OnNetworkTick(); });
}

void ReplicatedObject::Render() {
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.OnRender(); });
}

void ReplicatedObject::Receive(const Messages::RemoteCall& call) {
  // The index comes from another peer: with three behaviours, 3 is already outside and the call is
  // dropped.
  if (call.Behaviour >= _behaviours.size() || _behaviours[call.Behaviour]->IsDestroyed()) return;
  _behaviours[call.Behaviour]->SessionBehaviour::Receive(call);
}

void ReplicatedObject::OnAuthorityChanged(const Messages::AuthorityChanged& change) {
  const bool isNew = std::exchange(_stateAuthority, change.Authority) != change.Authority;
  _grant = change.Grant;
  // With an unchanged authority the slots are left alone, or they could overwrite what the holder
  // has written since.
  if (isNew) {
    // Only a refusal takes an object from its holder and gives it to nobody.
    if (!_state->IsIn(change.Slots))
      _verdict = change.Authority == NoPlayer ? Verdict::Refused : Verdict::Late;
    _state->OnWriterChanged();
    // Only after the comparison above, which needs the state as it was before.
    _state->Restore(change.Slots);
    _state->NotifyChanges();
  }
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.StateAuthorityChanged(); });
  if (HasStateAuthority()) AnswerAuthorityWaits(change.Question, isNew);
}

void ReplicatedObject::OnAuthorityRefused(std::uint32_t question) {
  for (const AuthorityWait& wait : TakeWaitsUpTo(question)) wait.Source.TrySetResult(false);
}

// Takes the waits out before anyone answers them, so that a new wait can't disturb the caller's
// loop. Of the questions 3, 4 and 6, an answer to 4 takes the first two.
std::vector<ReplicatedObject::AuthorityWait> ReplicatedObject::TakeWaitsUpTo(
    std::uint32_t question) {
  const auto later = std::ranges::find_if(
      _authorityWaits, [&](const AuthorityWait& wait) { return wait.Question > question; });
  std::vector<AuthorityWait> waits(_authorityWaits.begin(), later);
  _authorityWaits.erase(_authorityWaits.begin(), later);
  return waits;
}

bool ReplicatedObject::IsAuthorityAwaited() const {
  return std::ranges::any_of(_authorityWaits,
                             [](const AuthorityWait& wait) { return wait.Source.IsPending(); });
}

void ReplicatedObject::AnswerAuthorityWaits(std::uint32_t question, bool isNew) {
  // Must be worked out before the waits are taken. Authority that came without any wait is kept;
  // it goes back only if there were waits, none is pending any more, and RequestStateAuthority
  // didn't ask.
  const bool isWanted =
      std::exchange(_isAuthorityWanted, false) || _authorityWaits.empty() || IsAuthorityAwaited();
  const std::vector<AuthorityWait> answered = TakeWaitsUpTo(question);
  if (isNew && !isWanted) return Runner()->Send(Messages::ReturnAuthority{_id});
  for (const AuthorityWait& wait : answered) wait.Source.TrySetResult(true);
}

void ReplicatedObject::OnIdentityChanged() {
  ForEachBehaviour([](ReplicatedBehaviour& behaviour) { behaviour.AuthorityIdentityChanged(); });
}

void ReplicatedObject::End() {
  // A second call does nothing, such as when the object is destroyed after its despawn.
  if (!std::exchange(_isSpawned, false)) return;
  _state->End();
  if (SessionRunner* runner = Runner()) {
    // ForEachBehaviour would skip them all, as the object no longer counts as spawned.
    for (ReplicatedBehaviour* behaviour : _behaviours) {
      RunGuarded([&] { behaviour->Despawned(*runner); });
    }
  }
  // Unlinked only after the last Despawned, so that each can still reach its object there.
  for (ReplicatedBehaviour* behaviour : _behaviours) {
    behaviour->_object = nullptr;
    behaviour->_runner = nullptr;
  }
  _runner = nullptr;
  _localPlayer = NoPlayer;
  // A ChangeAsync that waits here ends as cancelled instead of hanging, and finds no runner to
  // ask.
  for (const AuthorityWait& wait : std::exchange(_authorityWaits, {})) wait.Source.TrySetCanceled();
}

}  // namespace Zorvan
