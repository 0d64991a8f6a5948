/*
 * Turns an invitation link into the parameters of a visit, and tells from the signed-in character
 * and the room password whether the visitor is the host and whether the visit is over.
 */
#include "app/room/visit/UserRoomSceneParams.h"

#include "app/room/visit/MyRoomPublicInviteUtility.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

std::shared_ptr<const UserRoomSceneParams> UserRoomSceneParams::FromLink(const std::string& url) {
  const auto link = MyRoomPublicInviteUtility::GetRoomInviteData(url);
  // A missing field and an empty one count alike. A link without a name or password is still
  // taken.
  if (!link || link->RoomId.value_or("").empty() || link->HostCharacterId.value_or("").empty()) {
    return nullptr;
  }
  const auto params = std::make_shared<UserRoomSceneParams>(
      RoomInviteType::Share, *link->HostCharacterId, link->HostCharacterName.value_or(""),
      *link->RoomId, link->Password.value_or(""));
  return params->IsHost() ? nullptr : params;
}

bool UserRoomSceneParams::IsHost() const {
  return CharacterID == SignedIn::Character().ID;
}

bool UserRoomSceneParams::IsOver() const {
  return IsHost() && !MyRoomPublicInviteUtility::HasRoomPassword();
}

}  // namespace Zorvan
