#pragma once

#include <string>
#include <vector>

#include "app/core/SceneParam.h"
#include "app/core/scene/EndsWhenLeft.h"

namespace Zorvan {

enum class RoomInviteType { Friend = 0, Share = 1 };

// Whose open room is entered, and on which invitation.
//   sceneTransition().GoTo("UserRoom", std::make_shared<UserRoomSceneParams>(
//       RoomInviteType::Friend, room.OwnerId, room.OwnerName, room.RoomId));
class UserRoomSceneParams : public SceneParam, public EndsWhenLeft {
 public:
  UserRoomSceneParams(RoomInviteType inviteType, std::string characterId, std::string characterName,
                      std::string roomId, std::string password = {})
      : InviteType(inviteType),
        CharacterID(std::move(characterId)),
        CharacterName(std::move(characterName)),
        RoomID(std::move(roomId)),
        Password(std::move(password)) {}

  // None for a link that names no room and host, and for the signed-in user's own link.
  static std::shared_ptr<const UserRoomSceneParams> FromLink(const std::string& url);

  // The room is the signed-in user's.
  bool IsHost() const;
  // The host closes the room by leaving it.
  bool IsOver() const override;

  RoomInviteType InviteType;
  // Of the room's owner.
  std::string CharacterID;
  std::string CharacterName;
  std::string RoomID;
  std::string Password;
  std::vector<std::string> InviteFriends;
};

}  // namespace Zorvan
