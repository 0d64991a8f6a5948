#pragma once

#include <map>
#include <optional>

#include "app/realtime/avatars/LiveCustomEvent.h"

namespace Zorvan {

class LiveSessionMemberManager;
class NetworkAvatarModel;

// Decides who gets an object that two tap at once. The session's master is the judge; every peer
// notes its grants, for the day on which it is master itself, and shows nobody on a seat that was
// given to another.
class InteractablePermissionManager {
 public:
  using Message = InteractablePermissionRequestEventArgs;

  // To another member, who may use it already.
  Subject<Message> OnAllowed;
  // What the player uses has become another's.
  Subject<> OnTakenAway;

  ~InteractablePermissionManager() { Dispose(); }

  void Initialize(LiveSessionMemberManager& memberManager);
  // False also when no answer comes, and when it is cancelled.
  Task<bool> RequestInteractablePermissionAsync(std::int32_t interactionId, CancelToken token);
  // For a permission that came to nothing.
  void GiveBack(std::int32_t interactionId);
  // Whether another member may be shown at it, and notes it down.
  bool MayUse(const NetworkAvatarModel& member, std::int32_t interactionId);
  void Dispose();

 private:
  struct Request {
    static constexpr double TIMEOUT_SEC = 30;
    Message Asked;
    CompletionSource<bool> Answer;
  };

  void Follow(NetworkAvatarModel& member);
  // Also without a session.
  bool IsMasterClient() const;
  static Task<bool> AskAsync(Request request, CancelToken token);
  bool TryHold(const Message& message);
  // Than the one with this body.
  bool IsHeldByOther(ReplicatedObjectId member, std::int32_t interactionId) const;
  // Nobody uses two things at once.
  void ReleaseAllBut(std::int32_t interactionId, ReplicatedObjectId holder);
  void OnRequest(const Message& message);
  void OnGrant(const Message& message);
  void OnReject(const Message& message);
  void Release(const Message& message);
  bool IsPending(const Message& message) const;
  bool IsUsed(const Message& message) const;
  void Answer(const Message& message, bool isGranted);
  void GiveUp();
  void OnMasterChanged();
  void ConfirmUse();

  // The holder's avatar for each object.
  std::map<std::int32_t, ReplicatedObjectId> _permissions;
  Ref<NetworkAvatarModel> _localAvatarModel;
  std::optional<Request> _currentRequest;
  SubscriptionBag _disposable;
};

}  // namespace Zorvan
