/*
 * Builds invitation links, reads them back and keeps the password of the user's room.
 * GetInviteLink writes four fields behind fixed marks and GetRoomInviteData cuts out what lies
 * between one mark and the next, so both depend on the same marks in the same order.
 */
#include "app/room/visit/MyRoomPublicInviteUtility.h"

#include "app/api/facade/ZorvanServiceSettings.h"
#include "engine/core/AppStatic.h"
#include "engine/http/Url.h"
#include "engine/store/Random.h"

namespace Zorvan::MyRoomPublicInviteUtility {

namespace {

// Each mark also ends the field before it: room=r1host=c7name=Bopass=Xy holds r1, c7, Bo and Xy.
const std::string ROOM_SEPARATE = "room=";
const std::string HOST_CHARACTER_ID_SEPARATE = "host=";
const std::string HOST_NAME_SEPARATE = "name=";
const std::string PASSWORD_SEPARATE = "pass=";

// The const applies to the holder, not to the string, which the functions below change through it.
const AppStatic<std::string> RoomPassword;

// Takes the first opening and the first closing after it. A missing mark gives nothing, but two
// adjacent marks give an empty string.
std::optional<std::string> Between(const std::string& text, const std::string& opening,
                                   const std::string& closing) {
  const std::size_t found = text.find(opening);
  if (found == std::string::npos) return std::nullopt;
  const std::size_t begin = found + opening.size();
  const std::size_t end = text.find(closing, begin);
  if (end == std::string::npos) return std::nullopt;
  return text.substr(begin, end - begin);
}

}  // namespace

std::string GetInviteLink(const std::string& roomId, const std::string& characterId,
                          const std::string& name, const std::string& password) {
  const ZorvanServiceSettings& settings = ZorvanServiceSettings::Current();
  return settings.AttributionLinkAddress() + "/" + settings.RoomInviteTrackerToken +
         "?label=roompublic&deeplink=kelmor%3A%2F%2F" + settings.DeepLinkHost + "%3Froompublic%3D" +
         ROOM_SEPARATE + roomId + HOST_CHARACTER_ID_SEPARATE + characterId + HOST_NAME_SEPARATE +
         name + PASSWORD_SEPARATE + password;
}

// Only an empty link gives no data at all. Otherwise each field may be missing by itself, and
// callers must check the ones they need.
std::optional<MyRoomPublicInviteData> GetRoomInviteData(const std::string& customUrl) {
  if (customUrl.empty()) return std::nullopt;
  // Cut out first and unescaped afterwards, so that an escaped mark within the name does not end
  // it.
  const auto name = Between(customUrl, HOST_NAME_SEPARATE, PASSWORD_SEPARATE);
  // No mark follows the password, so the added & gives it an end: pass=Xy becomes pass=Xy& and
  // yields Xy.
  return MyRoomPublicInviteData{
      .RoomId = Between(customUrl, ROOM_SEPARATE, HOST_CHARACTER_ID_SEPARATE),
      .HostCharacterId = Between(customUrl, HOST_CHARACTER_ID_SEPARATE, HOST_NAME_SEPARATE),
      .HostCharacterName = name ? std::optional(UnescapeUriData(*name)) : std::nullopt,
      .Password = Between(customUrl + "&", PASSWORD_SEPARATE, "&")};
}

// With false the present password is kept, and one is drawn only if there is none yet.
std::string GetRoomPassword(bool isResetPassword) {
  if (isResetPassword || RoomPassword->empty()) *RoomPassword = CreateRoomPassword();
  return *RoomPassword;
}

bool HasRoomPassword() {
  return !RoomPassword->empty();
}

void ResetRoomPassword() {
  RoomPassword->clear();
}

std::string CreateRoomPassword() {
  constexpr std::string_view Alphabet =
      "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
  std::string password;
  while (password.size() < 10) {
    // Drawing again keeps all letters equally likely.
    const std::size_t draw = static_cast<unsigned char>(RandomBytes(1)[0]) % 64;
    // The 256 byte values give each remainder from 0 to 63 four times; 62 and 63 lie beyond the 62
    // characters and are dropped.
    if (draw < Alphabet.size()) password += Alphabet[draw];
  }
  return password;
}

LinkSharing::Outcome OpenLineApp(const std::string& message, const std::string& url) {
  return LinkSharing::OpenLineApp(message, url, EscapeUriData);
}

}  // namespace Zorvan::MyRoomPublicInviteUtility
