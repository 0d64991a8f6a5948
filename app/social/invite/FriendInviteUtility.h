#pragma once

#include <string>

#include "app/core/device/LinkSharing.h"
#include "engine/core/Task.h"

namespace Zorvan {

// A user's personal link. Whoever opens it sends them a friend request, the next time that their
// own room starts.
namespace FriendInviteUtility {

std::string GetInviteLink();
LinkSharing::Outcome OpenLineApp(const std::string& message, const std::string& url);

// Whose link opened the app; empty when no invitation waits. It outlasts a restart.
std::string InviteCharacterId();
void SetInviteFromUrl(const std::string& customUrl);
// Any answer ends the invitation. Without one the task fails, with no dialog, and it waits on.
Task<> SendInviteFriendRequest(CancelToken token = {});

}  // namespace FriendInviteUtility

}  // namespace Zorvan
