#pragma once

#include "app/realtime/services/LiveServiceBase.h"

namespace Zorvan {

// The sessions of open rooms. Who may come in is for the city to say.
class UserRoomService : public LiveServiceBase {
 public:
  // How many guests a room takes.
  static int GetFriendLimit();

  std::string LobbyName() const override { return "user_room_lobby"; }
  LiveServiceKind Kind() const override { return LiveServiceKind::UserRoom; }

  // Shows the city a link's password; only then does it let the guest see the room.
  Task<bool> CheckPasswordAsync(std::string roomId, std::string password, CancelToken token);
  // A failure has shown its dialog. One who may not open the room finds somebody there or fails.
  Task<JoinResult> JoinAsync(std::string roomId, std::string password, bool mayOpen,
                             Handler shutdownHandler, CancelToken token);
};

}  // namespace Zorvan
