#pragma once

#include "app/realtime/session/AuthParam.h"
#include "app/realtime/session/ILiveService.h"
#include "app/realtime/session/LiveServiceReply.h"

namespace Zorvan {

class IServiceShutdownHandler;

// The sessions of open rooms. Who may come in is for the city to say.
class UserRoomService : public ILiveService {
 public:
  using JoinResult = LiveServiceReply;

  // How many guests a room takes.
  static int GetFriendLimit();

  std::string LobbyName() const override { return "user_room_lobby"; }
  LiveServiceKind Kind() const override { return LiveServiceKind::UserRoom; }
  void Initialize(ILiveSessionManager& manager) override;
  void Dispose() override { _sessionManager = nullptr; }

  // Shows the city a link's password; only then does it let the guest see the room.
  Task<bool> CheckPasswordAsync(std::string roomId, std::string password, CancelToken token);
  // A failure has shown its dialog. The handler may be none. One who may not open the room finds
  // somebody there or fails.
  Task<JoinResult> JoinAsync(std::string roomId, std::string password, bool mayOpen,
                             std::shared_ptr<IServiceShutdownHandler> shutdownHandler,
                             CancelToken token);
  Task<> LeaveAsync(CancelToken token) override;

 private:
  Ref<ILiveSessionManager> _sessionManager;
};

}  // namespace Zorvan
