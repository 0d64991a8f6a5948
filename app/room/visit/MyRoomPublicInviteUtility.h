#pragma once

#include <optional>
#include <string>

#include "app/core/device/LinkSharing.h"

namespace Zorvan {

// The password of the user's open room, and the link that carries it to a guest.
namespace MyRoomPublicInviteUtility {

// What the link lacks is none.
struct MyRoomPublicInviteData {
  std::optional<std::string> RoomId;
  std::optional<std::string> HostCharacterId;
  std::optional<std::string> HostCharacterName;
  std::optional<std::string> Password;
};

std::string GetInviteLink(const std::string& roomId, const std::string& characterId,
                          const std::string& name, const std::string& password);
// None for an empty text.
std::optional<MyRoomPublicInviteData> GetRoomInviteData(const std::string& customUrl);

// Kept in memory only; made when there is none.
std::string GetRoomPassword(bool isResetPassword);
// From the opening of the room until its host has left it.
bool HasRoomPassword();
void ResetRoomPassword();
std::string CreateRoomPassword();

LinkSharing::Outcome OpenLineApp(const std::string& message, const std::string& url);

}  // namespace MyRoomPublicInviteUtility

}  // namespace Zorvan
