#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Zorvan {

struct Call;

// What the game server asks of the push service. A message is part of the call that sends it: a
// refused call sends none.
namespace PushService {

// The device gets the account's messages for as long as this session lasts.
void Register(Call& call, std::string_view token, const std::string& sessionHash);

// These come from the caller's character, and in the language of each receiver.
void TellOfRoomInvitation(Call& call, std::string_view guestId);
// From a stranger, as a rule, so nothing that rings by itself: the app decides.
void TellOfFriendRequest(Call& call, std::string_view receiverId);
// To whoever has asked the caller.
void TellOfFriendship(Call& call, std::string_view receiverId);
// Once for each stream, as soon as somebody can come to it.
void TellFansOfStream(Call& call);
// Only a friend's makes itself heard.
void TellOfPresent(Call& call, std::string_view receiverId);
// To whoever has asked the performer for it.
void TellOfPhoto(Call& call, std::string_view receiverId);
// What waits in the box from now on. `how` it was won stands before its name: "the badge".
void TellOfPrize(Call& call, std::string_view receiverId, std::int32_t masterItemId,
                 const std::string& how, const std::string& howEn);

}  // namespace PushService

}  // namespace Zorvan
