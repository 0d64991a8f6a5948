/*
 * Names the stored preference that holds a waiting inviter's character id.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr Text FriendInviteCharacterId{"Friend.Invite.CharacterId"};

}  // namespace Zorvan::Prefs
