/*
 * Decides who may enter a character's room: its owner, anybody while it is open to all, or an
 * invited guest. A right password is turned into an invitation, so that afterwards MayEnterRoom
 * alone answers.
 */
#include "city/store/Rooms.h"

#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "city/City.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/Passwords.h"
#include "engine/store/Database.h"
#include "engine/store/Hash.h"

namespace Zorvan {

bool IsOwnRoom(Call& call, std::string_view roomId) {
  return call.Db.Number("SELECT 1 FROM rooms WHERE room_id = ? AND character_id = ?", roomId,
                        call.CharacterId);
}

bool MayEnterRoom(Call& call, std::string_view roomId) {
  // The owner needs no open room. For others a host seen four minutes ago is near enough, and one
  // seen six minutes ago is not, even while the row is still there.
  return IsOwnRoom(call, roomId) ||
         call.Db.Number(
             "SELECT 1 FROM open_rooms WHERE room_id = ?1 AND seen_at > ?2 AND (visibility = ?3 OR "
             "EXISTS (SELECT 1 FROM room_invitations WHERE room_id = ?1 AND character_id = ?4))",
             roomId, call.Now - HostSilence, static_cast<std::int32_t>(EnumMyroomVisibility::OPEN),
             call.CharacterId);
}

bool IsOpenedWith(Call& call, std::string_view roomId, std::string_view password) {
  const auto room = call.Db.First("SELECT password_hash FROM open_rooms WHERE room_id = ?", roomId);
  return room && IsPassword(password, room->Text("password_hash"));
}

bool TryRoomPassword(Call& call, const std::string& roomId, std::string_view password) {
  // Asked before a try is counted, so an empty password or an empty room costs none.
  if (password.empty() || !call.Town.Relay().IsSomebodyIn(roomId)) return false;
  // Counted by guesser: by room, a stranger could lock the real guests out.
  const std::string guesser = "room guest " + call.CharacterId;
  // Taken before the comparison, and given back only if the password is right.
  TakeTry(call, guesser);
  if (!IsOpenedWith(call, roomId, password)) return false;
  call.Town.Guesses().GiveBack(guesser);
  call.Db.Run("INSERT OR IGNORE INTO room_invitations (room_id, character_id) VALUES (?, ?)",
              roomId, call.CharacterId);
  // Asked again, since the password may fit a room whose host has been silent for too long.
  return MayEnterRoom(call, roomId);
}

}  // namespace Zorvan
