#pragma once

#include <functional>
#include <memory>

#include "app/core/TaskCompletionStatus.h"
#include "engine/core/Stream.h"
#include "engine/realtime/SessionShutdownReason.h"

namespace Zorvan {

class Component;

class IServiceShutdownHandler {
 public:
  virtual ~IServiceShutdownHandler() = default;
  virtual void HandleShutDown(Stream<SessionShutdownReason>& shutdowns) = 0;
};

// Gets a scene back into its session after a lost connection, or else the user to the title. Whom
// the city has sent away goes home instead.
//   _handler = std::make_shared<LiveServiceShutdownHandler>(this);
//   _handler->OnReconnectAsync = [this](CancelToken token) { return ReconnectAsync(token); };
class LiveServiceShutdownHandler : public IServiceShutdownHandler,
                                   public std::enable_shared_from_this<LiveServiceShutdownHandler> {
 public:
  // It works for as long as the scene lives; the callbacks get that one's token.
  explicit LiveServiceShutdownHandler(Component* scene);

  bool IsServiceReconnecting = false;
  std::function<Task<>(CancelToken)> OnPrepareReconnectAsync;
  // Joins again and spawns the player. Asked six times at most; Cancelled gives up at once.
  std::function<Task<TaskCompletionStatus>(CancelToken)> OnReconnectAsync;
  // A moderator, a closed room, or the same account on another device. As a rule a notice, and
  // home.
  std::function<void(SessionShutdownReason)> OnSentAway;

  // Only the first call counts.
  void HandleShutDown(Stream<SessionShutdownReason>& shutdowns) override;
  void OnServiceShutdown(SessionShutdownReason reason);

 private:
  Task<> ReconnectAsync();

  const CancelToken _sceneLife;
  bool _isSubscribed = false;
  // Why the last try to come back has failed.
  SessionShutdownReason _refusal = SessionShutdownReason::Ok;
};

}  // namespace Zorvan
