#pragma once

#include <set>

#include "app/realtime/chat/ChatSessionManager.h"
#include "app/room/visit/UserRoomRole.h"
#include "app/ui/MainServices.h"

namespace Zorvan {

class NetworkAvatarModel;

// Goes home when the host closes the room, sends the guest out, or stays away.
class UserRoomGuest final : public UserRoomRole, private MainServices {
 public:
  using UserRoomRole::UserRoomRole;

  Task<> InitializeAsync(CancelToken token) override;
  Task<> LeaveAsync() override;
  void OnSentAway(SessionShutdownReason reason) override;

 private:
  void StopWatching();
  bool IsHost(const NetworkAvatarModel& member) const;
  void OnHostPresent(const NetworkAvatarModel& host);
  Task<> WaitForHostReconnectingAsync();
  void OnChatUpdateStream(const ChatSessionManager::Line& line);
  void ObeyHost();
  Task<> GoHomeAsync(std::string reason);

  // As of the last time that the host was here.
  std::string _hostUserId;
  // Who has told this guest to go. A command may come before its sender is known as the host.
  std::set<std::string> _dismissedBy;
  CancelSource _hostWaitingCts;
  bool _isGoingHome = false;
  SubscriptionBag _activeComposite;
};

}  // namespace Zorvan
