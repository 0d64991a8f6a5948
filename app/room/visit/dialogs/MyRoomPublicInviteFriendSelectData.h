#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Zorvan {

struct MyRoomPublicInviteFriendSelectData {
  std::string CharacterId;
  std::string UserName;
  std::string UserThumbnailAddress;

  bool operator==(const MyRoomPublicInviteFriendSelectData&) const = default;
};

// In the order in which they were picked.
using InviteFriendSet = std::vector<MyRoomPublicInviteFriendSelectData>;
using InviteFriendsAction = std::function<void(const InviteFriendSet&)>;

}  // namespace Zorvan
