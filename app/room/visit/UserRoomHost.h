#pragma once

#include "app/room/visit/UserRoomRole.h"

namespace Zorvan {

// Invites, keeps the room open on the server, and closes it on leaving.
class UserRoomHost final : public UserRoomRole {
 public:
  using UserRoomRole::UserRoomRole;

  Task<> InitializeAsync(CancelToken token) override;
  void OnArrived() override;
  Task<> RejoinAsync(CancelToken token) override;
  Task<> LeaveAsync() override;
  void OnSentAway(SessionShutdownReason reason) override;

 private:
  Task<> InviteFriendsAsync();
  Task<> KeepOpenAsync(CancelToken token);
  void Command(std::string message) const;

  CancelSource _hostCts;
};

}  // namespace Zorvan
