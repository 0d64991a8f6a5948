#pragma once

#include "app/social/records/UserScrollData.h"

namespace Zorvan {

// The row for an entry of any of the server's lists of users.
template <class TEntry>
UserScrollData ToUserRow(const TEntry& entry, Callback<void()> updateScroll) {
  return {.Data = {.UserId = entry.UserId,
                   .CharacterId = entry.CharacterId,
                   .UserName = entry.CharacterName,
                   .UserThumbnailAddress = entry.IconPath},
          .UpdateScroll = std::move(updateScroll)};
}

}  // namespace Zorvan
