#pragma once

#include <string>
#include <string_view>

#include "engine/time/TimeSpan.h"

namespace Zorvan {

struct Call;

// A room stays open as long as its host is heard of.
inline constexpr TimeSpan HostSilence = TimeSpan::FromMinutes(5);

// A room's password is told to guests and ends with the visit, so a quick hash is enough.
inline constexpr int RoomPasswordRounds = 1000;

bool IsOwnRoom(Call& call, std::string_view roomId);
// The owner always; others while the room is open, to everybody or to them as invited guests.
bool MayEnterRoom(Call& call, std::string_view roomId);
// Each phone of an account opens the room with a password of its own.
bool IsOpenedWith(Call& call, std::string_view roomId, std::string_view password);
// The right password makes the caller an invited guest until the room closes.
bool TryRoomPassword(Call& call, const std::string& roomId, std::string_view password);

}  // namespace Zorvan
