/*
 * Keeps a table of which avatar may use which object, and changes it by the requests, grants,
 * rejections and returns that the peers send. On a peer that isn't master, a request waits in
 * _currentRequest until OnGrant, OnReject, the timeout or GiveUp settles its Answer; a master
 * settles its own straight from the table. OnRequest judges for the other members, first come,
 * first served, through TryHold. Until the player's own avatar has joined, requests are granted
 * without a note.
 */
#include "app/world/interactables/InteractablePermissionManager.h"

#include "app/api/facade/NetworkClient.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void InteractablePermissionManager::Initialize(LiveSessionMemberManager& memberManager) {
  using Member = LiveSessionMemberManager::Member;
  memberManager.MemberJoinedObservable().Subscribe(_disposable, [this](const Member& member) {
    if (member->HasStateAuthority()) _localAvatarModel = member;
  });
  memberManager.MemberLeftObservable().Subscribe(_disposable, [this](const Member& member) {
    // Without this, TryHold would go on refusing everybody an object whose holder has left.
    std::erase_if(_permissions, [&](const auto& held) { return held.second == member->Id(); });
    // The player's own leaves with a lost session, and nobody answers for it any more.
    if (_currentRequest && _currentRequest->Asked.NetworkId == member->Id()) GiveUp();
  });
  for (const Member& member : memberManager.RemoteMembers()) Follow(*member);
  NetworkAvatarModel::OnSpawned().Subscribe(_disposable,
                                            [this](const Member& member) { Follow(*member); });

  LiveCustomEvent::InteractablePermissionRequestEventObservable().Subscribe(
      _disposable, [this](const Message& message) { OnRequest(message); });
  LiveCustomEvent::InteractablePermissionGrantEventObservable().Subscribe(
      _disposable, [this](const Message& message) { OnGrant(message); });
  LiveCustomEvent::InteractablePermissionRejectEventObservable().Subscribe(
      _disposable, [this](const Message& message) { OnReject(message); });
  LiveCustomEvent::InteractablePermissionReturnEventObservable().Subscribe(
      _disposable, [this](const Message& message) { Release(message); });
  LiveSessionManager::Instance()->SessionEvent().MasterClientChange().Subscribe(
      _disposable, [this] { OnMasterChanged(); });
}

// A permission ends by its holder's own word, which comes also while their body is still being made
// here. What is seen may end earlier or later.
void InteractablePermissionManager::Follow(NetworkAvatarModel& member) {
  // MayUse is called for the note it leaves in the table, not for its answer.
  if (const std::int32_t used = member.GetInteractingObjectId()) MayUse(member, used);
  // The id is captured by value, so the handler doesn't need the member itself. A value of 0,
  // which is no object's id, frees everything the holder had.
  member.InteractingObservable().Subscribe(
      _disposable,
      [this, holder = member.Id()](std::int32_t used) { ReleaseAllBut(used, holder); });
}

bool InteractablePermissionManager::IsMasterClient() const {
  return !_localAvatarModel || _localAvatarModel->IsMasterClient();
}

Task<bool> InteractablePermissionManager::RequestInteractablePermissionAsync(
    std::int32_t interactionId, CancelToken token) {
  if (!_localAvatarModel) co_return true;
  const Message message{_localAvatarModel->Id(), interactionId};
  if (IsMasterClient()) co_return TryHold(message);

  // Whoever waits for the earlier request gets false; if its grant still arrives, OnGrant hands it
  // back.
  GiveUp();
  _currentRequest = Request{message, {}};
  // AskAsync works on its own copy, which outlives the clearing of _currentRequest. The copies
  // must share one Answer, because the handlers settle it through _currentRequest.
  co_return co_await NetworkClient::Current().ExecuteAsync(
      [request = *_currentRequest, token] { return AskAsync(request, token); });
}

Task<bool> InteractablePermissionManager::AskAsync(Request request, CancelToken token) {
  LiveCustomEvent::InvokeInteractablePermissionRequestEvent(request.Asked.NetworkId,
                                                            request.Asked.InteractionId);
  CancelSource patience = CancelSource::Linked({token});
  Delay(Request::TIMEOUT_SEC, patience.Token()).OnEnd([request] {
    // The first result wins: after a grant or a rejection this fails, and no return is sent.
    if (!request.Answer.TrySetResult(false)) return;
    // A master who answers later would lock the object for good.
    LiveCustomEvent::InvokeInteractablePermissionReturnEvent(request.Asked.NetworkId,
                                                             request.Asked.InteractionId);
  });
  const bool isGranted = co_await request.Answer.GetTask();
  patience.Cancel();
  co_return isGranted;
}

// The last master may never have read the request.
void InteractablePermissionManager::OnMasterChanged() {
  ConfirmUse();
  if (!_currentRequest || !IsPending(_currentRequest->Asked)) return;
  const Message asked = _currentRequest->Asked;
  // A peer that has become master judges its own request by the grants it noted before. Answer
  // clears _currentRequest, hence the copy in asked.
  if (IsMasterClient()) return Answer(asked, TryHold(asked));
  // Asking twice does no harm, as TryHold says yes again to the same holder. The timeout still
  // runs from the first request.
  LiveCustomEvent::InvokeInteractablePermissionRequestEvent(asked.NetworkId, asked.InteractionId);
}

// What a master allows itself while its line is cut off is news to the next one.
void InteractablePermissionManager::ConfirmUse() {
  const std::int32_t used = _localAvatarModel ? _localAvatarModel->GetInteractingObjectId() : 0;
  // No _currentRequest stands behind this one. A grant is kept because IsUsed recognises it, and a
  // rejection makes OnReject publish OnTakenAway.
  if (used != 0 && !IsMasterClient())
    LiveCustomEvent::InvokeInteractablePermissionRequestEvent(_localAvatarModel->Id(), used);
}

void InteractablePermissionManager::GiveBack(std::int32_t interactionId) {
  if (!_localAvatarModel) return;
  const Message message{_localAvatarModel->Id(), interactionId};
  Release(message);
  LiveCustomEvent::InvokeInteractablePermissionReturnEvent(message.NetworkId, interactionId);
}

void InteractablePermissionManager::Release(const Message& message) {
  const auto held = _permissions.find(message.InteractionId);
  // A late return must not free what somebody else has got since: if 12 is noted for avatar 9, a
  // return of 12 from avatar 7 changes nothing.
  if (held != _permissions.end() && held->second == message.NetworkId) _permissions.erase(held);
}

bool InteractablePermissionManager::IsHeldByOther(ReplicatedObjectId member,
                                                  std::int32_t interactionId) const {
  const auto held = _permissions.find(interactionId);
  return held != _permissions.end() && held->second != member;
}

// Nobody hears what the master grants to itself, nor what was granted before one came. Ids rise, so
// a lower one was here first.
bool InteractablePermissionManager::MayUse(const NetworkAvatarModel& member,
                                           std::int32_t interactionId) {
  const bool isOfMaster = member.Runner() && member.NetworkObject()->StateAuthority() ==
                                                 member.Runner()->MasterClient();
  if (!isOfMaster) {
    // Whenever the result is true, the table names this member as the holder, here already and
    // below by the new note.
    if (_permissions.contains(interactionId)) return !IsHeldByOther(member.Id(), interactionId);
    // With nothing noted and the player's avatar being 5, member 8 is refused until a grant for
    // them arrives, while member 3 passes and is noted.
    if (_localAvatarModel && member.Id() > _localAvatarModel->Id()) return false;
  }
  // What was noted before is a former master's word, perhaps one's own from before a nap.
  _permissions[interactionId] = member.Id();
  return true;
}

bool InteractablePermissionManager::TryHold(const Message& message) {
  // try_emplace leaves an existing holder in place, so the first one keeps the object. A member
  // who is refused also keeps what they held before.
  const auto held = _permissions.try_emplace(message.InteractionId, message.NetworkId).first;
  if (held->second != message.NetworkId) return false;
  ReleaseAllBut(message.InteractionId, message.NetworkId);
  return true;
}

void InteractablePermissionManager::ReleaseAllBut(std::int32_t interactionId,
                                                  ReplicatedObjectId holder) {
  // If avatar 7 holds 12 and 15, a call with 15 and 7 drops only 12.
  std::erase_if(_permissions, [&](const auto& held) {
    return held.second == holder && held.first != interactionId;
  });
}

void InteractablePermissionManager::OnRequest(const Message& message) {
  if (!IsMasterClient()) return;
  if (TryHold(message)) {
    LiveCustomEvent::InvokeInteractablePermissionGrantEvent(message.NetworkId,
                                                            message.InteractionId);
    // Published after TryHold has noted the holder, because a subscriber that asks MayUse needs to
    // find the note.
    OnAllowed.Publish(message);
  } else {
    LiveCustomEvent::InvokeInteractablePermissionRejectEvent(message.NetworkId,
                                                             message.InteractionId);
  }
}

void InteractablePermissionManager::OnGrant(const Message& message) {
  if (!_localAvatarModel) return;
  const bool isOwn = message.NetworkId == _localAvatarModel->Id();
  // A grant for a request that was given up or timed out would keep the object locked, so it goes
  // back. One for the object in use is the answer to ConfirmUse and stays.
  if (isOwn && !IsPending(message) && !IsUsed(message)) return GiveBack(message.InteractionId);
  // The master's word replaces whatever was noted here, unlike in TryHold.
  _permissions[message.InteractionId] = message.NetworkId;
  ReleaseAllBut(message.InteractionId, message.NetworkId);
  isOwn ? Answer(message, true) : OnAllowed.Publish(message);
}

void InteractablePermissionManager::OnReject(const Message& message) {
  Release(message);
  // A refused new request doesn't get here, since the player isn't using that object yet; only a
  // use that is already running is ended.
  if (IsUsed(message)) OnTakenAway.Publish();
  Answer(message, false);
}

bool InteractablePermissionManager::IsPending(const Message& message) const {
  // A request that timed out stays in _currentRequest with its Answer settled, so its presence
  // alone doesn't mean that it is pending.
  return _currentRequest && _currentRequest->Answer.IsPending() &&
         _currentRequest->Asked.NetworkId == message.NetworkId &&
         _currentRequest->Asked.InteractionId == message.InteractionId;
}

// By the player.
bool InteractablePermissionManager::IsUsed(const Message& message) const {
  return _localAvatarModel && _localAvatarModel->Id() == message.NetworkId &&
         _localAvatarModel->GetInteractingObjectId() == message.InteractionId;
}

void InteractablePermissionManager::Answer(const Message& message, bool isGranted) {
  if (!IsPending(message)) return;
  // Emptied before the result is set, so that a waiter who resumes at once and asks anew doesn't
  // lose the new request. GiveUp passes a reference into _currentRequest, so message must not be
  // read after this.
  std::exchange(_currentRequest, std::nullopt)->Answer.TrySetResult(isGranted);
}

void InteractablePermissionManager::GiveUp() {
  if (_currentRequest) Answer(_currentRequest->Asked, false);
}

void InteractablePermissionManager::Dispose() {
  // May run twice, from the owner and from the destructor; the second time there is nothing left
  // to clear or to answer.
  _disposable.Clear();
  GiveUp();
}

}  // namespace Zorvan
