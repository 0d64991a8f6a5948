/*
 * Keeps a map from character id to spawned avatar, filled by spawn events and emptied by despawn
 * events or the end of the session. A new avatar waits for its character id, then for the
 * injector, and is announced as joined after that. Session and model tokens end this work early,
 * so what was read before a wait is checked again after it. Mute events lead to a throttled
 * refresh of all members through the same injector.
 */
#include "app/realtime/members/LiveSessionMemberManager.h"

#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/session/SessionParam.h"
#include "engine/core/Wait.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

using Member = LiveSessionMemberManager::Member;

namespace {

constexpr double MuteCheckSeconds = 5;

}  // namespace

LiveSessionMemberManager::LiveSessionMemberManager() {
  NetworkAvatarModel::OnSpawned().Subscribe(_models, [this](const Member& model) {
    if (!model->IsBot()) RegisterMemberAsync(model).Forget();
  });
  NetworkAvatarModel::OnDespawned().Subscribe(_models,
                                              [this](const Member& model) { Unregister(model); });
}

Task<> LiveSessionMemberManager::StartSessionAsync(SessionParam sessionParam, CancelToken token) {
  // An earlier session is ended first, so its members and injector cannot mix with the new ones,
  // even when this start then fails for want of an injector.
  ShutdownSession();
  const std::shared_ptr<IMemberDataInjector> injector = sessionParam.MemberDataInjector;
  if (!injector) throw Canceled();
  _injector = injector;
  _session = CancelSource();
  const CancelToken session = _session.Token();
  co_await injector->StartAsync(*this, token);
  // A check cancelled during its wait leaves this set, and with it set no event of the new session
  // would start a check.
  _isMuteCheckDue = false;
  LiveCustomEvent::MuteUserEventObservable().Subscribe(session, [this, session] {
    if (!std::exchange(_isMuteCheckDue, true)) CheckMutesAsync(session).Forget();
  });
}

// Anybody can send the event, as often as they like; one question answers all that come meanwhile.
Task<> LiveSessionMemberManager::CheckMutesAsync(CancelToken session) {
  const Clock& clock = App::Current().Time();
  // With a check at second 100, the next may run at 105. An event at 101 starts the wait, and one
  // at 103 finds the flag set and adds nothing.
  co_await WaitUntil([this, &clock] { return clock.RealTime() >= _nextMuteCheck; }, session);
  _nextMuteCheck = clock.RealTime() + MuteCheckSeconds;
  // Cleared before the request, so an event that arrives while the server answers gets a check of
  // its own.
  _isMuteCheckDue = false;
  co_await _injector->InjectAllAsync(session);
}

void LiveSessionMemberManager::ShutdownSession() {
  _session.Cancel();
  // The member is emptied before ShutDown runs, so a registration that resumes later finds no
  // injector and stops.
  if (const auto injector = std::exchange(_injector, nullptr)) injector->ShutDown();
  _members.clear();
}

void LiveSessionMemberManager::Dispose() {
  _session.Cancel();
  _models.Clear();
  _joined.Complete();
  _left.Complete();
  _members.clear();
}

Task<> LiveSessionMemberManager::RegisterMemberAsync(Member model) {
  const CancelSource wanted = CancelSource::Linked({model->LifeToken(), _session.Token()});
  const std::string characterId = co_await model->characterIdObservable().First(
      [](const std::string& id) { return !id.empty(); }, wanted.Token());
  // This copy keeps the injector alive through the wait below, even if the session drops its own.
  const std::shared_ptr<IMemberDataInjector> injector = _injector;
  if (!injector) co_return;
  co_await injector->InjectAsync(model, wanted.Token());
  if (wanted.IsCanceled() || !model || !model->IsSpawned()) co_return;
  // What a lost connection has left behind must not displace the one who came back.
  const NetworkAvatarModel* known = TryGetMember(characterId);
  // The higher id counts as the newer model: with 7 registered, a late 5 is dropped and a 9 takes
  // its place.
  if (known && known->Id() > model->Id()) co_return;
  _members[characterId] = model;
  _joined.Publish(model);
}

void LiveSessionMemberManager::Unregister(const Member& model) {
  // Compared by model, not by character id, so the despawn of an outdated avatar leaves its
  // successor in the map.
  std::erase_if(_members, [&](const auto& entry) { return entry.second.Get() == model.Get(); });
  if (model && !model->IsBot() && !model->characterIdValue().empty()) _left.Publish(model);
}

std::vector<Member> LiveSessionMemberManager::AllMembers() const {
  std::vector<Member> members;
  for (const auto& [id, member] : _members) {
    if (member) members.push_back(member);
  }
  return members;
}

std::vector<Member> LiveSessionMemberManager::LocalMembers() const {
  std::vector<Member> members = AllMembers();
  std::erase_if(members, [](const Member& member) { return !member->HasStateAuthority(); });
  return members;
}

std::vector<Member> LiveSessionMemberManager::RemoteMembers() const {
  std::vector<Member> members = AllMembers();
  std::erase_if(members, [](const Member& member) { return member->HasStateAuthority(); });
  return members;
}

NetworkAvatarModel* LiveSessionMemberManager::TryGetMember(const std::string& characterId) const {
  const auto found = _members.find(characterId);
  return found == _members.end() ? nullptr : found->second.Get();
}

NetworkAvatarModel* LiveSessionMemberManager::TryGetMemberByUserId(
    const std::string& userId) const {
  for (const auto& [id, member] : _members) {
    if (member && member->userIdValue() == userId) return member;
  }
  return nullptr;
}

void LiveSessionMemberManager::DespawnLocalMembers() {
  // LocalMembers returns a list of its own, so entries may leave the map through Unregister while
  // this loop runs.
  for (const Member& member : LocalMembers()) member->Runner()->Despawn(member->NetworkObject());
}

}  // namespace Zorvan
