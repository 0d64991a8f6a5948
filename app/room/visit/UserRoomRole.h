#pragma once

#include <string_view>

#include "app/realtime/chat/CommandCodes.h"
#include "app/room/visit/UserRoomSceneParams.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/realtime/SessionShutdownReason.h"

namespace Zorvan {

// What the host or a guest does in an open room, from the join on.
class UserRoomRole : public Component {
 public:
  explicit UserRoomRole(std::shared_ptr<const UserRoomSceneParams> visit)
      : _visit(std::move(visit)) {}

  virtual Task<> InitializeAsync(CancelToken token) = 0;
  // The user's avatar is in the room.
  virtual void OnArrived() {}
  // The session is joined anew after a lost connection.
  virtual Task<> RejoinAsync(CancelToken token) { co_return; }
  // While the session still lasts.
  virtual Task<> LeaveAsync() = 0;
  // The city has ended the visit.
  virtual void OnSentAway(SessionShutdownReason reason) = 0;

 protected:
  // The host's commands travel as lines of the text chat.
  static constexpr std::string_view CMD_ROOM_CLOSE = CommandCodes::RoomClose;
  static constexpr std::string_view CMD_KICK = CommandCodes::Kick;

  const std::shared_ptr<const UserRoomSceneParams> _visit;
};

}  // namespace Zorvan
