#pragma once

#include <string>

namespace Zorvan {

// A chosen user, on the way from one dialog to the next.
struct UserInfoData {
  std::string SelectUserName;
  std::string SelectUserId;
  std::string SelectUserThumbnailAddress;
};

}  // namespace Zorvan
