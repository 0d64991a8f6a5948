#pragma once

#include <map>
#include <optional>

#include "app/realtime/avatars/LiveCustomEvent.h"

namespace Zorvan {

class IInteractableProvider;
class LiveSessionMemberManager;
class NetworkAvatarModel;

// Decides who gets an object that two tap at once. The session's master is the judge; every peer
// notes its grants, for the day on which it is master itself.
class InteractablePermissionManager {
 public:
  ~InteractablePermissionManager() { Dispose(); }

  void Initialize(IInteractableProvider& interactableObjectManager,
                  LiveSessionMemberManager& memberManager);
  // False also when no answer comes, and when it is cancelled.
  Task<bool> RequestInteractablePermissionAsync(std::int32_t interactionId, CancelToken token);
  // Also without a session.
  bool IsMasterClient() const;
  void Dispose();

 private:
  using Message = InteractablePermissionRequestEventArgs;
  struct Request {
    static constexpr double TIMEOUT_SEC = 30;
    Message Asked;
    CompletionSource<bool> Answer;
  };

  static Task<bool> AskAsync(Request request, CancelToken token);
  bool TryHold(const Message& message);
  void OnRequest(const Message& message);
  void OnGrant(const Message& message);
  void Answer(const Message& message, bool isGranted);
  void GiveUp();

  // The holder's avatar for each object.
  std::map<std::int32_t, ReplicatedObjectId> _permissions;
  Ref<NetworkAvatarModel> _localAvatarModel;
  std::optional<Request> _currentRequest;
  SubscriptionBag _disposable;
};

}  // namespace Zorvan
